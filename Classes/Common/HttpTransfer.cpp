#include "Classes/Common/HttpTransfer.h"

#include <csignal>
#include <mutex>

namespace ZR {

namespace {

CURL* OpenHandle() {
    static std::once_flag once;
    std::call_once(once, [] {
        curl_global_init(CURL_GLOBAL_ALL);
        // A connection that the server closes must not end the game.
        std::signal(SIGPIPE, SIG_IGN);
    });
    return curl_easy_init();
}

}  // namespace

HttpTransfer::HttpTransfer(const std::string& url, Limits limits)
    : m_Handle(OpenHandle(), &curl_easy_cleanup) {
    Set(CURLOPT_URL, url.c_str());
    Set(CURLOPT_CONNECTTIMEOUT, long(limits.connect.count()));
    Set(CURLOPT_TIMEOUT, long(limits.whole.count()));
    Set(CURLOPT_NOSIGNAL, 1L);
    // Servers name the address of the next request and redirect at will: never to a local file.
    Set(CURLOPT_PROTOCOLS_STR, "http,https");
    Set(CURLOPT_REDIR_PROTOCOLS_STR, url.starts_with("http://") ? "http,https" : "https");
    // A desktop's proxy doesn't lead to the local game server.
    if (url.starts_with("http://127.0.0.1")) Set(CURLOPT_PROXY, "");
    // On a kept connection the library repeats a post by itself when the server has just closed
    // it: a purchase could then be made twice.
    Set(CURLOPT_FRESH_CONNECT, 1L);
    Set(CURLOPT_FORBID_REUSE, 1L);
}

// What the library's blocking call does, but it can be woken.
CURLcode HttpTransfer::Perform(const std::stop_token& stop) {
    const std::unique_ptr<CURLM, decltype(&curl_multi_cleanup)> driver(curl_multi_init(),
                                                                       &curl_multi_cleanup);
    if (!m_Handle || !driver) return CURLE_FAILED_INIT;
    const std::stop_callback wake(stop, [&driver] { curl_multi_wakeup(driver.get()); });
    curl_multi_add_handle(driver.get(), m_Handle.get());
    int running = 1;
    while (running > 0 && !stop.stop_requested()) {
        if (curl_multi_perform(driver.get(), &running) != CURLM_OK) break;
        if (running > 0) curl_multi_poll(driver.get(), nullptr, 0, 1000, nullptr);
    }
    CURLcode result = CURLE_ABORTED_BY_CALLBACK;
    int left = 0;
    while (const CURLMsg* message = curl_multi_info_read(driver.get(), &left))
        if (message->msg == CURLMSG_DONE) result = message->data.result;
    curl_multi_remove_handle(driver.get(), m_Handle.get());
    return result;
}

int HttpTransfer::Status() const {
    long status = 0;
    curl_easy_getinfo(m_Handle.get(), CURLINFO_RESPONSE_CODE, &status);
    return int(status);
}

curl_off_t HttpTransfer::Length() const {
    curl_off_t length = -1;
    curl_easy_getinfo(m_Handle.get(), CURLINFO_CONTENT_LENGTH_DOWNLOAD_T, &length);
    return length;
}

std::string HttpTransfer::Header(const char* name) const {
    constexpr int kLastRequest = -1;
    curl_header* header = nullptr;
    const bool isThere =
        curl_easy_header(m_Handle.get(), name, 0, CURLH_HEADER, kLastRequest, &header) == CURLHE_OK;
    return isThere ? header->value : "";
}

}  // namespace ZR

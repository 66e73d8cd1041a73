#include "Classes/Common/HttpWorker.h"

#include <curl/curl.h>

#include <algorithm>
#include <csignal>
#include <cstring>
#include <memory>
#include <utility>

#include "engine/log.h"

namespace ZR {

namespace {

constexpr long kTransferSeconds = 100;
constexpr long kConnectSeconds = 20;

std::atomic<bool> s_IsStepped = false;

// Those that were made while stepped. Never destroyed, for the workers that die last.
std::vector<HttpWorker*>& SteppedWorkers() {
    static auto& workers = *new std::vector<HttpWorker*>;
    return workers;
}

using EasyHandle = std::unique_ptr<CURL, decltype(&curl_easy_cleanup)>;

// Counted by the library: each worker takes its share back at its end.
void* OpenTransfers() {
    curl_global_init(CURL_GLOBAL_ALL);
    // A connection that the server closes must not end the game.
    std::signal(SIGPIPE, SIG_IGN);
    return curl_multi_init();
}

struct Incoming {
    const HttpWorker::Options& options;
    std::string reply = {};
};

// Of a piece, the log shows only the size: half a secret would not be known for one.
std::size_t AppendReply(const char* data, std::size_t size, std::size_t count, void* target) {
    auto& [options, reply] = *static_cast<Incoming*>(target);
    options.log("received " + std::to_string(size * count) + " bytes");
    const std::size_t room = options.maxReply - reply.size();
    const std::size_t taken = std::min(room, size * count);
    reply.append(data, taken);
    return taken;  // less than was offered ends the transfer
}

void SetOptions(CURL* handle, const HttpWorker::Post& post, Incoming& incoming) {
    curl_easy_setopt(handle, CURLOPT_URL, post.url.c_str());
    if (!post.onlyGet) {
        curl_easy_setopt(handle, CURLOPT_POST, 1L);
        curl_easy_setopt(handle, CURLOPT_POSTFIELDSIZE, long(post.body.size()));
        curl_easy_setopt(handle, CURLOPT_POSTFIELDS, post.body.c_str());
    }
    curl_easy_setopt(handle, CURLOPT_TIMEOUT, kTransferSeconds);
    curl_easy_setopt(handle, CURLOPT_CONNECTTIMEOUT, kConnectSeconds);
    curl_easy_setopt(handle, CURLOPT_NOSIGNAL, 1L);
    curl_easy_setopt(handle, CURLOPT_FOLLOWLOCATION, 1L);
    // Servers name the address of the next request and redirect at will: never to a local file.
    curl_easy_setopt(handle, CURLOPT_PROTOCOLS_STR, "http,https");
    curl_easy_setopt(handle, CURLOPT_REDIR_PROTOCOLS_STR, "http,https");
    // A desktop's proxy doesn't lead to the local game server.
    if (post.url.starts_with("http://127.0.0.1")) curl_easy_setopt(handle, CURLOPT_PROXY, "");
    // On a kept connection the library repeats a post by itself when the server has just closed
    // it: a purchase could then be made twice.
    curl_easy_setopt(handle, CURLOPT_FRESH_CONNECT, 1L);
    curl_easy_setopt(handle, CURLOPT_FORBID_REUSE, 1L);
    const std::string& encodings = incoming.options.encodings;
    if (!encodings.empty()) curl_easy_setopt(handle, CURLOPT_ACCEPT_ENCODING, encodings.c_str());
    curl_easy_setopt(handle, CURLOPT_WRITEFUNCTION, &AppendReply);
    curl_easy_setopt(handle, CURLOPT_WRITEDATA, &incoming);
}

float Share(curl_off_t part, curl_off_t whole) {
    return whole > 0 ? float(part) / float(whole) : 0;
}

// The value that belongs to the name ending at `at`, as begin and end: "name=value&" or
// "name":"value". An empty range when no value follows.
std::pair<std::size_t, std::size_t> ValueBehind(const std::string& text, std::size_t at) {
    if (text.compare(at, 1, "=") == 0) {
        return {at + 1, std::min(text.find('&', at), text.size())};
    }
    if (text.compare(at, 1, "\"") != 0) return {at, at};
    std::size_t begin = std::min(text.find_first_not_of(" :\t\r\n", at + 1), text.size());
    const bool quoted = text.compare(begin, 1, "\"") == 0;
    if (quoted) ++begin;
    std::size_t end = begin;
    while (end < text.size() && !std::strchr(quoted ? "\"" : ",}", text[end]))
        end += text[end] == '\\' ? 2 : 1;
    return {begin, std::min(end, text.size())};
}

}  // namespace

HttpWorker::HttpWorker(Options options)
    : m_Options(std::move(options)), m_Transfers(OpenTransfers()), m_IsStepped(s_IsStepped) {
    if (m_IsStepped) SteppedWorkers().push_back(this);
}

HttpWorker::~HttpWorker() {
    if (m_IsStepped) std::erase(SteppedWorkers(), this);
    {
        std::lock_guard guard(m_Lock);
        m_Stopping = true;
    }
    m_Wake.notify_all();
    curl_multi_wakeup(m_Transfers);
    if (m_Thread.joinable()) m_Thread.join();
    curl_multi_cleanup(m_Transfers);
    curl_global_cleanup();
}

void HttpWorker::Send(Request request) {
    std::lock_guard guard(m_Lock);
    if (!m_IsStepped && !m_Thread.joinable()) m_Thread = std::thread(&HttpWorker::Run, this);
    m_Requests.push_back(std::move(request));
    m_Wake.notify_one();
}

bool HttpWorker::HandOver() {
    Reply reply;
    {
        std::lock_guard guard(m_Lock);
        if (m_Replies.empty()) return false;
        reply = std::move(m_Replies.front());
        m_Replies.pop_front();
    }
    reply.receive(reply.response);
    return true;
}

std::vector<float> HttpWorker::TakeProgress() {
    std::lock_guard guard(m_Lock);
    return std::exchange(m_Progress, {});
}

void HttpWorker::SetStepped(bool stepped) {
    s_IsStepped = stepped;
}

void HttpWorker::StepAll() {
    for (HttpWorker* worker : SteppedWorkers()) {
        std::unique_lock lock(worker->m_Lock);
        while (!worker->m_Requests.empty())
            worker->ServeNext(lock);
    }
}

void HttpWorker::Run() {
    std::unique_lock lock(m_Lock);
    while (true) {
        m_Wake.wait(lock, [this] { return m_Stopping || !m_Requests.empty(); });
        if (m_Stopping) return;
        ServeNext(lock);
    }
}

void HttpWorker::ServeNext(std::unique_lock<std::mutex>& lock) {
    Request request = std::move(m_Requests.front());
    m_Requests.pop_front();
    lock.unlock();
    Response response = Exchange(request.write());
    lock.lock();
    m_Replies.push_back({std::move(request.receive), std::move(response)});
}

HttpWorker::Response HttpWorker::Exchange(const Post& post) {
    if (post.body.size() > kMaxBody) {
        m_Options.log("request of " + std::to_string(post.body.size()) +
                      " bytes is too long, not sent");
        return {.error = "the request is too long"};
    }
    const EasyHandle handle(curl_easy_init(), &curl_easy_cleanup);
    if (!handle) return {.error = curl_easy_strerror(CURLE_FAILED_INIT)};
    Incoming incoming{m_Options};
    SetOptions(handle.get(), post, incoming);
    if (m_Options.reportProgress) {
        const curl_xferinfo_callback onProgress = [](void* worker, curl_off_t total, curl_off_t now,
                                                     curl_off_t sendTotal, curl_off_t sent) {
            const float share = total > 0 ? Share(now, total) : Share(sent, sendTotal);
            static_cast<HttpWorker*>(worker)->NoteProgress(share * 10);
            return 0;
        };
        curl_easy_setopt(handle.get(), CURLOPT_NOPROGRESS, 0L);
        curl_easy_setopt(handle.get(), CURLOPT_XFERINFOFUNCTION, onProgress);
        curl_easy_setopt(handle.get(), CURLOPT_XFERINFODATA, this);
    }
    const auto result = CURLcode(Transfer(handle.get()));
    long status = 0;
    curl_easy_getinfo(handle.get(), CURLINFO_RESPONSE_CODE, &status);
    Response response{std::move(incoming.reply), int(status)};
    if (result != CURLE_OK) {
        response.error = curl_easy_strerror(result);
        m_Options.log("curl_easy_perform::fail (" + response.error + ")");
    }
    if (m_Options.logsReplies) m_Options.log("stream::" + MaskSecrets(response.body));
    return response;
}

// What the library's blocking call does, but it can be ended at once from another thread.
int HttpWorker::Transfer(void* handle) {
    curl_multi_add_handle(m_Transfers, handle);
    int running = 1;
    while (running > 0 && !m_Stopping) {
        if (curl_multi_perform(m_Transfers, &running) != CURLM_OK) break;
        if (running > 0) curl_multi_poll(m_Transfers, nullptr, 0, 1000, nullptr);
    }
    CURLcode result = CURLE_ABORTED_BY_CALLBACK;
    int left = 0;
    while (const CURLMsg* message = curl_multi_info_read(m_Transfers, &left))
        if (message->msg == CURLMSG_DONE) result = message->data.result;
    curl_multi_remove_handle(m_Transfers, handle);
    return result;
}

void HttpWorker::WriteToLog(const std::string& line) {
    ink::log("%s", line.c_str());
}

void HttpWorker::NoteProgress(float progress) {
    std::lock_guard guard(m_Lock);
    m_Progress.push_back(progress);
}

bool IsWebAddress(std::string_view text) {
    return text.starts_with("http://") || text.starts_with("https://");
}

std::string MaskSecrets(std::string_view text) {
    static constexpr std::string_view kSecrets[] = {"sessionId", "token",   "Token", "password",
                                                    "Password",  "userpwd", "cardNo"};
    std::string masked(text);
    for (const std::string_view name : kSecrets) {
        std::size_t at = 0;
        while ((at = masked.find(name, at)) != std::string::npos) {
            at += name.size();
            const auto [begin, end] = ValueBehind(masked, at);
            if (begin == end) continue;
            masked.replace(begin, end - begin, "***");
            at = begin;
        }
    }
    return masked;
}

}  // namespace ZR

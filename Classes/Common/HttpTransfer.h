#pragma once

#include <curl/curl.h>

#include <chrono>
#include <memory>
#include <stop_token>
#include <string>

namespace ZR {

// HttpTransfer is one exchange with a web server, set up as all of the game's are: only http and
// https, also behind a redirect, but from https never to http; with checked certificates, on a
// connection of its own. HttpWorker and the resource download add what is theirs.
class HttpTransfer {
  public:
    struct Limits {
        std::chrono::seconds connect;
        std::chrono::seconds whole;
    };

    HttpTransfer(const std::string& url, Limits limits);

    template <class Value>
    void Set(CURLoption option, Value value) {
        curl_easy_setopt(m_Handle.get(), option, value);
    }
    // Blocks until the transfer has ended, or another thread asks it to stop.
    CURLcode Perform(const std::stop_token& stop);

    // Of the last answer, from the moment its head is there.
    int Status() const;                          // 0 when no server has answered
    curl_off_t Length() const;                   // -1 when it names none
    std::string Header(const char* name) const;  // "" when it has none

  private:
    std::unique_ptr<CURL, decltype(&curl_easy_cleanup)> m_Handle;
};

}  // namespace ZR

#pragma once

#include <condition_variable>
#include <cstdint>
#include <deque>
#include <functional>
#include <mutex>
#include <stop_token>
#include <string>
#include <string_view>
#include <thread>
#include <vector>

namespace ZR {

// HttpWorker posts requests on a thread of its own, strictly one after another, and hands the
// replies over on the main thread, at most one a call. The clients of the game server and of the
// publisher's platform are both built on it, and so is the downloader of pictures.
//
// Every request yields exactly one response. When the transfer fails, its body is what had arrived
// until then, as a rule the empty text; with an HTTP error status it is the error page.
class HttpWorker {
  public:
    struct Post {
        std::string url;  // http or https; anything else fails
        std::string body;
        bool onlyGet = false;  // fetches a page instead
    };
    struct Response {
        std::string body = {};
        int status = 0;          // of HTTP; 0 when no server has answered
        std::string error = {};  // why the transfer broke off; "" when it didn't
        // Seconds that the server's clock is ahead of the steady one; 0 when it isn't told.
        std::int64_t clockOffset = 0;

        // The body is what was asked for, and all of it.
        bool Succeeded() const { return error.empty() && status == 200; }
    };
    struct Request {
        // Called on the worker's thread when the request's turn comes: it may use its own copies
        // and the clock, nothing else.
        std::function<Post()> write;
        // Called on the main thread by HandOver.
        std::function<void(const Response& response)> receive;
    };

    static constexpr std::size_t kMaxBody = 10'239;
    static constexpr std::size_t kMaxReply = 1'048'575;

    struct Options {
        std::string encodings = {};   // compressions offered to the server, "" for none
        bool reportProgress = false;  // then somebody has to call TakeProgress every frame
        // Where the client's lines go, from the worker's thread; the program's log by default.
        std::function<void(const std::string& line)> log = &WriteToLog;
        std::size_t maxReply = kMaxReply;  // a longer one is cut, and its transfer has failed
        bool logsReplies = true;           // not for files, which are no texts
    };

    explicit HttpWorker(Options options);
    // Breaks off the running transfer and waits for the thread; what is still queued is dropped.
    ~HttpWorker();
    HttpWorker(const HttpWorker&) = delete;
    HttpWorker& operator=(const HttpWorker&) = delete;

    // Queues a request; the first one starts the thread. May be called from any thread.
    void Send(Request request);
    // Gives the oldest waiting reply to its receiver. False when none was waiting.
    bool HandOver();
    // How far the transfers came since the last call, 0 to 10 each, in order.
    std::vector<float> TakeProgress();

    // For runs that have to be the same every time: a worker that is made while this is set has no
    // thread, and its requests wait until StepAll exchanges them.
    static void SetStepped(bool stepped);
    static void StepAll();

  private:
    struct Reply {
        std::function<void(const Response&)> receive;
        Response response;
    };

    void Run();
    void ServeNext(std::unique_lock<std::mutex>& lock);
    Response Exchange(const Post& post);
    void NoteProgress(float progress);
    static void WriteToLog(const std::string& line);

    const Options m_Options;
    const bool m_IsStepped;

    std::mutex m_Lock;  // guards the three queues; never held during a transfer or a handler
    std::condition_variable m_Wake;
    std::deque<Request> m_Requests;
    std::deque<Reply> m_Replies;
    std::vector<float> m_Progress;
    std::stop_source m_Stop;
    std::thread m_Thread;
};

// Whether the text begins as http or https addresses do; no other is ever opened.
bool IsWebAddress(std::string_view text);

}  // namespace ZR

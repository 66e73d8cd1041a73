/*
 * Sends web requests one after another, away from the caller's thread. Send queues a request and
 * starts the thread when needed; Run waits for work, and ServeNext takes the oldest request, lets
 * Exchange carry it out and queues the reply. HandOver then runs the receiver on the thread that
 * calls it. m_Lock guards the requests, replies and progress, and is free during a transfer. A
 * stepped worker has no thread: StepAll serves its queue on the spot.
 */
#include "Classes/Common/HttpWorker.h"

#include <algorithm>
#include <atomic>
#include <utility>

#include "Classes/Common/HttpTransfer.h"
#include "Classes/Common/MaskSecrets.h"
#include "engine/clock.h"
#include "engine/log.h"

namespace ZR {

namespace {

using namespace std::chrono_literals;

constexpr HttpTransfer::Limits kLimits{.connect = 20s, .whole = 100s};

// Read when a worker is made; a later change doesn't affect existing workers.
std::atomic<bool> s_IsStepped = false;

// Those that were made while stepped. Never destroyed, for the workers that die last.
std::vector<HttpWorker*>& SteppedWorkers() {
    static auto& workers = *new std::vector<HttpWorker*>;
    return workers;
}

struct Incoming {
    const HttpWorker::Options& options;
    std::string reply = {};
};

// Of a piece, the log shows only the size: half a secret would not be known for one.
std::size_t AppendReply(const char* data, std::size_t size, std::size_t count, void* target) {
    auto& [options, reply] = *static_cast<Incoming*>(target);
    options.log("received " + std::to_string(size * count) + " bytes");
    // With a limit of 100 and 90 bytes stored, an offer of 20 is cut to 10.
    const std::size_t room = options.maxReply - reply.size();
    const std::size_t taken = std::min(room, size * count);
    reply.append(data, taken);
    return taken;  // less than was offered ends the transfer
}

void SetOptions(HttpTransfer& transfer, const HttpWorker::Post& post, Incoming& incoming) {
    if (!post.onlyGet) {
        transfer.Set(CURLOPT_POST, 1L);
        transfer.Set(CURLOPT_POSTFIELDSIZE, long(post.body.size()));
        // The library keeps just the pointer to the body, so the post, like the incoming buffer,
        // must outlive the transfer.
        transfer.Set(CURLOPT_POSTFIELDS, post.body.c_str());
    }
    transfer.Set(CURLOPT_FOLLOWLOCATION, 1L);
    const std::string& encodings = incoming.options.encodings;
    if (!encodings.empty()) transfer.Set(CURLOPT_ACCEPT_ENCODING, encodings.c_str());
    transfer.Set(CURLOPT_WRITEFUNCTION, &AppendReply);
    transfer.Set(CURLOPT_WRITEDATA, &incoming);
}

float Share(curl_off_t part, curl_off_t whole) {
    return whole > 0 ? float(part) / float(whole) : 0;
}

}  // namespace

HttpWorker::HttpWorker(Options options) : m_Options(std::move(options)), m_IsStepped(s_IsStepped) {
    if (m_IsStepped) SteppedWorkers().push_back(this);
}

HttpWorker::~HttpWorker() {
    if (m_IsStepped) std::erase(SteppedWorkers(), this);
    {
        // Taking the lock keeps the stop from falling between Run's check and its sleep, where the
        // wake-up would be lost. The stop also interrupts a running transfer. The lock must be
        // free again before the join, as the thread needs it to finish. Requests still queued are
        // dropped.
        std::lock_guard guard(m_Lock);
        m_Stop.request_stop();
    }
    m_Wake.notify_all();
    if (m_Thread.joinable()) m_Thread.join();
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
    // Called without the lock, so that the receiver may call Send on this same worker.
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
    // The list has no lock of its own, so stepped workers belong to one thread. A request's write
    // runs inside this loop and must not make or destroy a stepped worker.
    for (HttpWorker* worker : SteppedWorkers()) {
        std::unique_lock lock(worker->m_Lock);
        while (!worker->m_Requests.empty())
            worker->ServeNext(lock);
    }
}

void HttpWorker::Run() {
    std::unique_lock lock(m_Lock);
    while (true) {
        m_Wake.wait(lock, [this] { return m_Stop.stop_requested() || !m_Requests.empty(); });
        if (m_Stop.stop_requested()) return;
        ServeNext(lock);
    }
}

// Expects the lock held and a request waiting, and returns with the lock held. The request is
// written when its turn comes, not when it is queued.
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
        // The receiver still gets this answer, though nothing was sent.
        return {.error = "the request is too long"};
    }
    HttpTransfer transfer(post.url, kLimits);
    Incoming incoming{m_Options};
    SetOptions(transfer, post, incoming);
    if (m_Options.reportProgress) {
        const curl_xferinfo_callback onProgress = [](void* worker, curl_off_t total, curl_off_t now,
                                                     curl_off_t sendTotal, curl_off_t sent) {
            // The download counts as soon as its length is known, the upload until then. Halfway
            // through either, 5 is noted.
            const float share = total > 0 ? Share(now, total) : Share(sent, sendTotal);
            static_cast<HttpWorker*>(worker)->NoteProgress(share * 10);
            return 0;
        };
        transfer.Set(CURLOPT_NOPROGRESS, 0L);
        transfer.Set(CURLOPT_XFERINFOFUNCTION, onProgress);
        transfer.Set(CURLOPT_XFERINFODATA, this);
    }
    const CURLcode result = transfer.Perform(m_Stop.get_token());
    // A failed transfer still passes on the status and whatever part of the body came. The clock
    // offset is the server's time less the steady clock: 1000 at 400 seconds gives 600, so 450
    // later means 1050. Without a readable date it stays unset.
    Response response{std::move(incoming.reply), transfer.Status()};
    // Now, as the reply may wait for long until the main thread takes it.
    if (const auto date = curl_getdate(transfer.Header("Date").c_str(), nullptr); date > 0)
        response.clockOffset = date - ink::steadyClock() / ink::kSecond;
    // This covers failed transfers; an answer such as 404 leaves the error empty and shows in the
    // status.
    if (result != CURLE_OK) {
        response.error = curl_easy_strerror(result);
        m_Options.log("curl_easy_perform::fail (" + response.error + ")");
    }
    if (m_Options.logsReplies) m_Options.log("stream::" + MaskSecrets(response.body));
    return response;
}

void HttpWorker::WriteToLog(const std::string& line) {
    ink::log("%s", line.c_str());
}

// Runs in the middle of a transfer and takes the lock itself, so Exchange must be called without
// it.
void HttpWorker::NoteProgress(float progress) {
    std::lock_guard guard(m_Lock);
    m_Progress.push_back(progress);
}

bool IsWebAddress(std::string_view text) {
    return text.starts_with("http://") || text.starts_with("https://");
}

}  // namespace ZR

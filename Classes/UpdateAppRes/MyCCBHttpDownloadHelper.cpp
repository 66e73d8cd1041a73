/*
 * Runs downloads one after another on a worker thread and brings their results to the main thread.
 * DoDownLoad queues a request and starts the worker if need be; the worker hands each request to a
 * CCBHttpDownload, whose delegate passes progress and outcome on through MainQueue. There the
 * result is stored before its event is posted, as the event doesn't carry it.
 */
#include "Classes/UpdateAppRes/MyCCBHttpDownloadHelper.h"

#include <system_error>
#include <thread>

#include "Classes/UpdateAppRes/CBFileUtils.h"
#include "Classes/UpdateAppRes/CCBHttpDownload.h"
#include "Classes/UpdateAppRes/ThreadQueue.h"
#include "Classes/kernel/KGlobalObject.h"
#include "Classes/kernel/Post.h"
#include "Classes/services/MainQueue.h"
#include "engine/log.h"

namespace ZR {

namespace {

// Called on the worker; events and the game's state are the main thread's.
class MyCCBHttpDownloadDelegate : public CCBHttpDownloadDelegate {
  public:
    using CCBHttpDownloadDelegate::downloadProgress;

    void downloadFinished(ResDownLoadResponInfo response) override { HandOver(response, true); }
    void downloadFailed(ResDownLoadResponInfo response, int) override { HandOver(response, false); }
    void downloadProgress(const ResDownLoadResponInfo&, double fraction) override {
        MainQueue::Add([fraction] { Post(EVENT_DO_RES_DOWNLOAD_PROGRESS, fraction); });
    }

  private:
    // The request is copied into the function, because that runs on the main thread when the
    // worker may have moved on.
    static void HandOver(const ResDownLoadRequestInfo& request, bool isStored) {
        MainQueue::Add([request, isStored] {
            Game().m_pResDownLoadResponInfo.Make() = {request, isStored};
            if (request.m_Name != kResourceListName) return Post(EVENT_DO_RES_DOWNLOAD_CALLBACK);
            Post(isStored ? EVENT_DO_REQUEST_SERVER_RES_INFO_SUC
                          : EVENT_DO_REQUEST_SERVER_RES_INFO_FAIL);
        });
    }
};

}  // namespace

struct MyCCBHttpDownloadHelper::Worker {
    void networkThread(const std::stop_token& stop) {
        MyCCBHttpDownloadDelegate delegate;
        // await comes back empty once a stop is asked for, which ends the loop.
        while (const std::optional<ResDownLoadRequestInfo> request = requests.await(stop)) {
            CCBHttpDownload download(folder, stop);
            download.setDelegate(&delegate);
            download.getHttpData({*request}, true);
        }
    }

    const std::string folder = CBFileUtils::GetInstance()->getAppResourcePath();
    ThreadQueue<ResDownLoadRequestInfo> requests;
    // Declared last: the thread starts when the folder and the queue exist, and is stopped and
    // joined before they go.
    std::jthread thread{[this](const std::stop_token& stop) { networkThread(stop); }};
};

MyCCBHttpDownloadHelper::MyCCBHttpDownloadHelper() = default;
// Defined here because unique_ptr needs the whole Worker to delete it.
MyCCBHttpDownloadHelper::~MyCCBHttpDownloadHelper() = default;

void MyCCBHttpDownloadHelper::DoDownLoad(const ResDownLoadRequestInfo& request) {
    ink::log("DoDownLoad %s", request.m_Url.c_str());
    try {
        if (!m_pWorker) m_pWorker = std::make_unique<Worker>();
    } catch (const std::system_error&) {  // no thread; the loading layer must not wait for ever
        return MyCCBHttpDownloadDelegate().downloadFailed({request}, 0);
    }
    m_pWorker->requests.push(request);
}

void MyCCBHttpDownloadHelper::DoRelaseThread() {
    m_pWorker.reset();
}

}  // namespace ZR

#pragma once

#include <memory>

#include "Classes/Common/Singleton.h"
#include "Classes/records/ResDownLoadInfo.h"

namespace ZR {

// MyCCBHttpDownloadHelper downloads the files that CCUpdataAppResHelper asks for, one after another
// on a worker thread, and tells of them on the main thread, by events. The list has its own for
// success and failure; any other file ends with EVENT_DO_RES_DOWNLOAD_CALLBACK and its result in
// KGlobalObject.
class MyCCBHttpDownloadHelper : public Singleton<MyCCBHttpDownloadHelper> {
  public:
    MyCCBHttpDownloadHelper();
    ~MyCCBHttpDownloadHelper();

    // Returns at once; starts the worker when there is none.
    void DoDownLoad(const ResDownLoadRequestInfo& request);
    // Breaks off the running download, drops the waiting ones and joins, as Destory does.
    void DoRelaseThread();

  private:
    struct Worker;
    std::unique_ptr<Worker> m_pWorker;
};

}  // namespace ZR

#pragma once

#include <memory>

#include "Classes/kernel/Singleton.h"
#include "Classes/records/ResDownLoadInfo.h"

namespace ZR {

// MyCCBHttpDownloadHelper downloads the files that CCUpdataAppResHelper asks for, one after another
// on a worker thread, and tells of them on the main thread: the list ends with event 182 or 183,
// any other file with 184 and its result in KGlobalObject; 185 is the progress.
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

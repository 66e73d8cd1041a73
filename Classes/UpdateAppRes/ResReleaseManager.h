#pragma once

#include <atomic>
#include <string>
#include <thread>

#include "Classes/UpdateAppRes/ZipReader.h"
#include "engine/object.h"

namespace ZR {

// Hears on the main thread how a package is unpacked. Each ends with one of the first two.
class ResReleaseManagerDelegate {
  public:
    virtual ~ResReleaseManagerDelegate() = default;

    virtual void releaseFinished() = 0;
    virtual void releaseFailed(int code) = 0;
    virtual void releaseProgress(const char* /*percent*/) {}
    virtual void releaseProgress(float /*fraction*/) {}  // a little above 1 at the end
};

// The game's own: it tells CCUpdataAppResHelper by events.
class MyCCResReleaseManagerDelegate : public ResReleaseManagerDelegate {
  public:
    using ResReleaseManagerDelegate::releaseProgress;
    void releaseFinished() override;
    void releaseFailed(int code) override;
    void releaseProgress(float fraction) override;
};

// ResReleaseManager unpacks packages into the resource folder for CCUpdataAppResHelper, one at a
// time, each on a thread of its own that a timer watches. What lies under "Resources/" is taken,
// without that folder.
//
// A package is deleted only when all its files are in place. One that is empty or no zip file at
// all stays, and counts as finished. The manager's end breaks off the work after the present file.
class ResReleaseManager : public ink::Object {
  public:
    enum Result { RELEASED, NO_THREAD, DAMAGED, BAD_NAME, NOT_WRITTEN, BROKEN_OFF };

    ResReleaseManagerDelegate* getDelegate() const { return m_pDelegate; }
    void setDelegate(ResReleaseManagerDelegate* delegate) { m_pDelegate = delegate; }

    // `fromApk` empties the resource folder first and takes "assets/" instead. False, and a failure
    // for the delegate, when the thread can't start.
    bool releaseAppResource2Local(const std::string& zipPath, bool fromApk);

  private:
    Result release2Local(const std::stop_token& stop);
    Result releaseEntry(ZipReader& zip, const ZipReader::Entry& entry, const std::string& name);
    void dispatchReleaseCallback(float);

    ResReleaseManagerDelegate* m_pDelegate = nullptr;

    // Fixed while the thread runs.
    std::string m_ZipPath;
    std::string m_Folder;
    bool m_bFromApk = false;

    // Written by the thread, read by the timer.
    std::atomic<int> m_TotalCount = 1;
    std::atomic<int> m_ReleasedCount = 0;
    std::atomic<Result> m_Result = RELEASED;
    std::atomic<bool> m_bDone = false;

    std::jthread m_Thread;  // last, so that it ends first
};

}  // namespace ZR

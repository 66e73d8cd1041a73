#pragma once

#include <atomic>
#include <cstdint>
#include <optional>
#include <stop_token>
#include <string>

#include "Classes/UpdateAppRes/PartialFile.h"
#include "Classes/records/ResDownLoadInfo.h"
#include "engine/object.h"

namespace ZR {

class HttpTransfer;

// Hears how a download goes, on the thread that runs it.
class CCBHttpDownloadDelegate {
  public:
    virtual ~CCBHttpDownloadDelegate() = default;

    virtual void downloadFinished(ResDownLoadResponInfo response) = 0;
    virtual void downloadFailed(ResDownLoadResponInfo response, int code) = 0;
    // From 0 to 1 over the bytes that were still missing, once for each hundredth.
    virtual void downloadProgress(const ResDownLoadResponInfo&, double /*fraction*/) {}

    // Only from the scheduled result pass.
    virtual void downloadFileSize(double) {}
    virtual void downloadProgress(const char* /*percent*/, const char* /*size*/,
                                  const char* /*speed*/) {}
};

// CCBHttpDownload fetches one file into the resource folder: it asks for the size, streams what its
// partial copy still lacks to the disk, and puts the copy in place when it is whole.
// MyCCBHttpDownloadHelper makes one for each request, on its worker.
class CCBHttpDownload : public ink::Object {
  public:
    // Beside the HTTP library's own codes, which are above 0.
    enum : int { NO_HANDLE = -1, NOT_BEGUN = -2, WRONG_SIZE = -4 };

    // The stop breaks off a running transfer, which then has failed.
    explicit CCBHttpDownload(std::string resourceFolder, std::stop_token stop = {});

    CCBHttpDownloadDelegate* getDelegate() const { return m_pDelegate; }
    void setDelegate(CCBHttpDownloadDelegate* delegate) { m_pDelegate = delegate; }

    // Runs the download on this thread; true when the file is stored. The delegate hears exactly
    // one downloadFinished or downloadFailed.
    bool getHttpData(ResDownLoadResponInfo response, bool clearFirst);
    bool getHttpDataAgain() { return getHttpData(m_Info, true); }
    const std::string& getSavedLocalFileName() const { return m_SavedFileName; }  // "" until stored
    int getErrorCode() const { return m_ErrorCode; }

    // The result pass, for a main-thread timer that watches getHttpData run on another thread: it
    // reports the progress as texts and, at the end, tries again or reports the result.
    void dispatchResponseDataCallbacks(float);

  private:
    void clearOldData();
    bool download();
    void getFileSize();
    bool checkFileValidation();
    int transfer();
    bool isContent(const HttpTransfer& answer) const;
    bool writeData(const HttpTransfer& answer, std::string_view block);
    void noteProgress(std::int64_t total, std::int64_t now);
    std::int64_t missingBytes() const { return m_FileSize - m_DownloadedSize - m_WrittenSize; }
    bool saveDownloadFile();
    bool dispatchResult();
    void dispatchProgress();
    void log(const std::string& line) const;

    const std::string m_Folder;
    const std::stop_token m_Stop;
    CCBHttpDownloadDelegate* m_pDelegate = nullptr;
    int m_RetryCount = 0;  // of the result pass

    // The download's own, until m_bFinished hands them to the result pass.
    ResDownLoadResponInfo m_Info;
    std::optional<PartialFile> m_Partial;
    std::string m_SavedFileName;
    int m_ErrorCode = 0;
    std::int64_t m_FileSize = 0;        // on the server
    std::int64_t m_DownloadedSize = 0;  // in the partial copy before the transfer
    std::int64_t m_WrittenSize = 0;     // added by it
    int m_ToldPercent = 0;

    // What the result pass reads meanwhile.
    std::atomic<bool> m_bFinished = false;
    std::atomic<std::int64_t> m_TotalToDownload = 0;
    std::atomic<std::int64_t> m_NowDownloaded = 0;
    std::atomic<std::int64_t> m_StartTime = 0;
};

}  // namespace ZR

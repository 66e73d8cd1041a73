/*
 * Downloads one file by continuing a partial copy on disk. A run checks the address, asks the
 * server for the size, opens the copy, requests the bytes behind its end, appends them as they
 * arrive, and stores the copy when no byte is missing. The three sizes for the file, the earlier
 * part and the newly written part decide whether to request, stop or store. Another thread may
 * watch: it reads atomic counters during the run, and the remaining fields once the finished flag
 * is set.
 */
#include "Classes/UpdateAppRes/CCBHttpDownload.h"

#include <algorithm>
#include <cmath>
#include <ctime>
#include <utility>

#include "Classes/Common/HttpTransfer.h"
#include "Classes/Common/ResourceNames.h"
#include "engine/log.h"
#include "engine/scheduler.h"

namespace ZR {

namespace {

using namespace std::chrono_literals;

// A large file on a slow line arrives over several attempts.
constexpr HttpTransfer::Limits kLimits{.connect = 45s, .whole = 180s};
constexpr int kWholeFile = 200;
constexpr int kPartOfFile = 206;
constexpr int kMostRetries = 5;

std::string SpeedText(std::int64_t bytesASecond) {
    constexpr std::int64_t kKilo = 1024;
    constexpr std::int64_t kMega = kKilo * kKilo;
    // The bounds themselves fall to the smaller unit and fractions are cut: 1024 gives "1024b/s",
    // 1536 gives "1k/s".
    if (bytesASecond > kMega) return std::to_string(bytesASecond / kMega) + "m/s";
    if (bytesASecond > kKilo) return std::to_string(bytesASecond / kKilo) + "k/s";
    return std::to_string(bytesASecond) + "b/s";
}

}  // namespace

CCBHttpDownload::CCBHttpDownload(std::string resourceFolder, std::stop_token stop)
    : m_Folder(std::move(resourceFolder)), m_Stop(std::move(stop)) {}

bool CCBHttpDownload::getHttpData(ResDownLoadResponInfo response, bool clearFirst) {
    if (clearFirst) clearOldData();
    m_Info = std::move(response);
    const bool isStored = download();
    // The copy is closed before the delegate hears of the result. After a failure its bytes stay
    // on disk for the next attempt.
    if (m_Partial) m_Partial->Close();
    if (m_pDelegate && isStored) m_pDelegate->downloadFinished(m_Info);
    // The code passed here is 0 for whatever reason; getErrorCode() has the actual one.
    if (m_pDelegate && !isStored) m_pDelegate->downloadFailed(m_Info, 0);
    // This has to come last: setting the flag hands the plain fields over to the result pass,
    // which may read and change them from then on.
    m_bFinished = true;
    return isStored;
}

void CCBHttpDownload::clearOldData() {
    // The flag falls first, so that the result pass keeps off the fields being reset. The retry
    // count is left alone, or repeated attempts would never reach their limit.
    m_bFinished = false;
    m_Partial.reset();
    m_SavedFileName.clear();
    m_ErrorCode = 0;
    m_FileSize = m_DownloadedSize = 0;
    m_TotalToDownload = m_NowDownloaded = 0;
}

bool CCBHttpDownload::download() {
    m_WrittenSize = m_ToldPercent = 0;
    // This code remains when the run ends before a transfer, be it for a refused address, an
    // unknown size or an unusable copy.
    m_ErrorCode = NOT_BEGUN;
    if (!IsSafeDownload(m_Folder, m_Info.m_SubDir, m_Info.m_Url)) {
        log("[ERROR]- download url invalid - " + m_Info.m_Url);
        return false;
    }
    log("try to download " + m_Info.m_Url);
    if (!checkFileValidation()) {
        ink::log("can't get download file size, donwload nothing, exit download thread now");
        return false;
    }
    // A copy that is already whole needs no request and goes straight to storing.
    m_ErrorCode = missingBytes() == 0 ? 0 : transfer();
    if (m_ErrorCode != 0) {
        ink::log("try to get url (%s) data error : %d", m_Info.m_Url.c_str(), m_ErrorCode);
        return false;
    }
    // A transfer may end without an error and still be short: of 1000 bytes with 600 in the copy
    // and 300 written, 100 are missing. The error code stays 0 then, and the result pass tells
    // this case by the sizes.
    if (missingBytes() != 0) {
        ink::log("download file (%s) finished but error!!!", m_Info.m_Url.c_str());
        return false;
    }
    return saveDownloadFile();
}

void CCBHttpDownload::getFileSize() {
    HttpTransfer head(m_Info.m_Url, kLimits);
    head.Set(CURLOPT_NOBODY, 1L);
    CURLcode result = head.Perform(m_Stop);
    // An error page has a length, too.
    if (result == CURLE_OK && head.Status() != kWholeFile) result = CURLE_HTTP_RETURNED_ERROR;
    m_FileSize = result == CURLE_OK ? head.Length() : 0;
    if (result != CURLE_OK) {
        log("get file size(" + m_Info.m_Url + "), failed : " + std::to_string(result));
    }
}

// Learns the size, and leaves an open partial copy that may be the beginning of this very file.
bool CCBHttpDownload::checkFileValidation() {
    getFileSize();
    // Zero covers a failed request as well as an empty file; neither is downloaded.
    if (m_FileSize <= 0) return false;
    PartialFile& copy = m_Partial.emplace(m_Folder + m_Info.m_SubDir + FilePart(m_Info.m_Url));
    // The list's version is always the same, so no note could tell two lists apart.
    if (m_Info.m_Name == kResourceListName) copy.Delete();
    // The note ties the copy to address, version and size, as bytes of another edition must not be
    // continued.
    if (!copy.Open(m_Info.m_Url + "\n" + m_Info.m_Version + "\n" + std::to_string(m_FileSize))) {
        log("[ERROR] create or read temp file faied");
        return false;
    }
    // A copy of 1200 bytes can't be the beginning of a file of 1000. One of exactly 1000 is kept
    // as complete.
    if (copy.Size() > m_FileSize) {
        log("[ERROR] file size wrong, we need clear it then re-download again");
        if (!copy.Empty()) return false;
    }
    m_DownloadedSize = copy.Size();
    return true;
}

int CCBHttpDownload::transfer() {
    // The library hands its callback a single pointer, and the callback needs both the download
    // and the answer's status and headers.
    struct Running {
        CCBHttpDownload& download;
        HttpTransfer get;
    } running{*this, HttpTransfer(m_Info.m_Url, kLimits)};
    HttpTransfer& get = running.get;
    const curl_write_callback onData = [](char* data, std::size_t size, std::size_t count,
                                          void* target) {
        auto& [download, answer] = *static_cast<Running*>(target);
        // Returning fewer bytes than were offered makes the library abort the transfer.
        return download.writeData(answer, {data, size * count}) ? size * count : 0;
    };
    get.Set(CURLOPT_FOLLOWLOCATION, 1L);
    get.Set(CURLOPT_WRITEFUNCTION, onData);
    get.Set(CURLOPT_WRITEDATA, &running);
    if (m_DownloadedSize > 0) {
        // With 600 bytes in the copy this asks for "600-", everything from offset 600 to the end.
        get.Set(CURLOPT_RANGE, (std::to_string(m_DownloadedSize) + "-").c_str());
    }

    m_StartTime = std::time(nullptr);
    const CURLcode result = get.Perform(m_Stop);
    if (result == CURLE_FAILED_INIT) return NO_HANDLE;
    // Without any answer, or with the right bytes, the library's own result tells the most.
    // Otherwise writeData has refused the body, and the codes below name the reason better than a
    // write error would.
    if (get.Status() == 0 || isContent(get)) return result;
    // A server that knows no ranges can only be asked for the whole file.
    if (get.Status() == kWholeFile) m_Partial->Empty();
    const bool isError = get.Status() != kWholeFile && get.Status() != kPartOfFile;
    return isError ? CURLE_HTTP_RETURNED_ERROR : CURLE_RANGE_ERROR;
}

// Whether the answer's bytes are those that follow the partial copy.
bool CCBHttpDownload::isContent(const HttpTransfer& answer) const {
    if (answer.Status() == kWholeFile) return m_DownloadedSize == 0;
    // The closing "-" matters: without it, an answer starting at 6000 would pass for one starting
    // at 600.
    const std::string asked = "bytes " + std::to_string(m_DownloadedSize) + "-";
    return answer.Status() == kPartOfFile && answer.Header("Content-Range").starts_with(asked);
}

bool CCBHttpDownload::writeData(const HttpTransfer& answer, std::string_view block) {
    // An answer without an end must not fill the disk. The next attempt drops what is too long.
    if (missingBytes() < 0) return false;
    // Asked for each block, so the body of an error page or a wrong range never gets into the
    // copy.
    if (!isContent(answer) || !m_Partial->Append(block)) return false;
    m_WrittenSize += std::int64_t(block.size());
    noteProgress(m_FileSize - m_DownloadedSize, m_WrittenSize);
    return true;
}

// A fast line brings thousands of blocks a frame, and the bar has only a hundred steps.
void CCBHttpDownload::noteProgress(std::int64_t total, std::int64_t now) {
    // The total is what was missing at the start. With 600 of 1000 bytes in the copy it is 400,
    // and 300 new bytes make 75 percent. It is above 0, since a transfer runs just when something
    // is missing.
    m_TotalToDownload = total;
    m_NowDownloaded = now;
    const double fraction = std::min(double(now) / double(total), 1.0);
    // Rounding up lets the first bytes show as 1, and 100 can be told shortly before the end.
    const int percent = int(std::ceil(fraction * 100));
    if (std::exchange(m_ToldPercent, percent) != percent && m_pDelegate) {
        m_pDelegate->downloadProgress(m_Info, fraction);
    }
}

bool CCBHttpDownload::saveDownloadFile() {
    if (!m_Partial->Store()) {
        // Without this code the result pass would take the run for a success, as all bytes have
        // arrived.
        m_ErrorCode = CURLE_WRITE_ERROR;
        return false;
    }
    m_SavedFileName = m_Folder + m_Info.m_SubDir + FilePart(m_Info.m_Url);
    ink::log("download file (%s) finished successfully", m_Info.m_Url.c_str());
    return true;
}

void CCBHttpDownload::log(const std::string& line) const {
    ink::log("当前文件<%p>::%s", static_cast<const void*>(this), line.c_str());
}

// --- The scheduled result pass ------------------------------------------------------------------

void CCBHttpDownload::dispatchResponseDataCallbacks(float) {
    if (m_bFinished) {
        // The timer is stopped before the result is handled, so the same result isn't handled
        // twice.
        ink::Scheduler::instance().unschedule(this,
                                              &CCBHttpDownload::dispatchResponseDataCallbacks);
        if (!dispatchResult()) return;
    }
    if (m_pDelegate) dispatchProgress();
}

// False when a broken transfer has been tried again.
bool CCBHttpDownload::dispatchResult() {
    if (m_pDelegate) m_pDelegate->downloadFileSize(double(m_FileSize));
    if (m_ErrorCode == CURLE_OPERATION_TIMEDOUT || m_ErrorCode == CURLE_PARTIAL_FILE) {
        // Counts 1 to 5 start another attempt; the sixth failure resets the count and is reported.
        // An attempt runs to its end inside this call, on the timer's thread, and tells the
        // delegate its own result.
        if (++m_RetryCount <= kMostRetries) {
            log("download file timeout or partially try to download it again");
            getHttpDataAgain();
            return false;
        }
        m_RetryCount = 0;
    }
    if (m_ErrorCode == 0 && missingBytes() != 0) {
        log("download file size error try to download it again");
        if (missingBytes() > 0) {
            getHttpDataAgain();
            return true;
        }
        // Too many bytes can't be mended by continuing, so the copy goes and the run counts as
        // failed.
        m_Partial->Delete();
        m_ErrorCode = WRONG_SIZE;
    }
    // Without an error and with the right size, the download has stored the file itself.
    if (m_pDelegate && m_ErrorCode == 0) m_pDelegate->downloadFinished(m_Info);
    if (m_pDelegate && m_ErrorCode != 0) m_pDelegate->downloadFailed(m_Info, m_ErrorCode);
    return true;
}

void CCBHttpDownload::dispatchProgress() {
    const std::int64_t now = m_NowDownloaded;
    const std::int64_t total = m_TotalToDownload;
    // At least one second, so that the first moments don't divide by zero. The speed is the
    // average since the transfer began.
    const std::int64_t seconds = std::max<std::int64_t>(std::time(nullptr) - m_StartTime, 1);
    char percent[32];
    std::snprintf(percent, sizeof percent, "%.2f%%",
                  total > 0 ? double(now) / double(total) * 100 : 0.0);
    const std::string size = std::to_string(now) + "/" + std::to_string(total) + "b";
    // The texts live just for this call; a delegate that needs them longer has to copy them.
    m_pDelegate->downloadProgress(percent, size.c_str(), SpeedText(now / seconds).c_str());
}

}  // namespace ZR

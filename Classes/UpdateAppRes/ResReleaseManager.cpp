/*
 * Unpacks a package on its own thread while a timer on the main thread reports to the delegate.
 * releaseAppResource2Local sets the fields and starts both; release2Local checks the names, writes
 * the entries and deletes the package; dispatchReleaseCallback reads the atomic counters, and
 * after the last report joins the thread and tells the outcome. Since the delegate may start the
 * next package from there, the old run is wound up before that call.
 */
#include "Classes/UpdateAppRes/ResReleaseManager.h"

#include <algorithm>
#include <system_error>

#include "Classes/Common/ResourceNames.h"
#include "Classes/UpdateAppRes/CBFileUtils.h"
#include "Classes/kernel/Post.h"
#include "engine/files.h"
#include "engine/log.h"
#include "engine/scheduler.h"

namespace ZR {

namespace {
constexpr float kPollSeconds = 0.03f;
}

void MyCCResReleaseManagerDelegate::releaseFinished() {
    Post(EVENT_DO_RES_UNZIP_CALLBACK_SUC);
}

void MyCCResReleaseManagerDelegate::releaseFailed(int) {
    Post(EVENT_DO_RES_UNZIP_CALLBACK_FAIL);
}

void MyCCResReleaseManagerDelegate::releaseProgress(float fraction) {
    Post(EVENT_DO_RES_UNZIP_PROGRESS, fraction);
}

bool ResReleaseManager::releaseAppResource2Local(const std::string& zipPath, bool fromApk) {
    ink::log("will release : %s to local", zipPath.c_str());
    // The assignment stops and joins an older thread, so this can wait for the entry in hand.
    m_Thread = {};  // whatever still runs reads what is set below
    m_ZipPath = zipPath;
    m_Folder = CBFileUtils::GetInstance()->getAppResourcePath();
    m_bFromApk = fromApk;
    m_ReleasedCount = 0;
    m_bDone = false;
    try {
        m_Thread = std::jthread([this](const std::stop_token& stop) {
            m_Result = release2Local(stop);
            // Set after the result, because the timer takes the result as final once it sees this.
            m_bDone = true;
        });
    } catch (const std::system_error&) {
        ink::log("failed to create release resource to local thread");
        if (m_pDelegate) m_pDelegate->releaseFailed(NO_THREAD);
        return false;
    }
    ink::Scheduler::instance().schedule(this, &ResReleaseManager::dispatchReleaseCallback,
                                        kPollSeconds);
    return true;
}

ResReleaseManager::Result ResReleaseManager::release2Local(const std::stop_token& stop) {
    if (m_bFromApk) CBFileUtils::delete_file(m_Folder);
    ZipReader zip(m_ZipPath);
    m_TotalCount = zip.Count();
    if (m_TotalCount == 0) {
        ink::log("[WARNING] zip file is empty!!!");
        return RELEASED;
    }
    std::optional<std::vector<ZipReader::Entry>> entries = zip.List();
    if (!entries) return DAMAGED;

    const std::string top = m_bFromApk ? "assets/" : "Resources/";
    // The total still counts the dropped entries: with 8 of 10 under the folder, the last fraction
    // is 9 / 10.
    std::erase_if(*entries, [&](const auto& entry) { return !entry.name.starts_with(top); });
    const auto isSafe = [&](const ZipReader::Entry& entry) {
        // The folder's own entry would leave an empty name, so it is let through apart;
        // "Resources/ui/a.png" is checked as "ui/a.png".
        return entry.name == top || IsSafeResourceName(m_Folder, entry.name.substr(top.size()));
    };
    // All names are checked before the first file is written.
    if (!std::ranges::all_of(*entries, isSafe)) return BAD_NAME;

    for (const ZipReader::Entry& entry : *entries) {
        if (stop.stop_requested()) return BROKEN_OFF;
        const Result result = releaseEntry(zip, entry, entry.name.substr(top.size()));
        if (result != RELEASED) return result;
        ++m_ReleasedCount;
    }
    CBFileUtils::delete_file(m_ZipPath);  // here, because a large one takes longer than a frame
    ++m_ReleasedCount;
    return RELEASED;
}

ResReleaseManager::Result ResReleaseManager::releaseEntry(ZipReader& zip,
                                                          const ZipReader::Entry& entry,
                                                          const std::string& name) {
    if (!CBFileUtils::createDirs(m_Folder + FolderPart(name))) return NOT_WRITTEN;
    // A name that ends with a slash is a folder, and is done once that exists.
    if (FilePart(name).empty()) return RELEASED;
    const std::optional<std::string> content = zip.Read(entry);
    if (!content) {
        ink::logError("zip", "read unzip file size is wrong");
        return DAMAGED;
    }
    const std::string path = m_Folder + name;
    if (ink::writeFileSafely(path, *content)) return RELEASED;
    ink::log("[ERROR]save real file (%s) failed", path.c_str());
    return NOT_WRITTEN;
}

void ResReleaseManager::dispatchReleaseCallback(float) {
    const bool isDone = m_bDone;  // first, so that the last report has the final count
    const int total = m_TotalCount;
    // The total is 0 for an empty package.
    const float fraction = total > 0 ? float(m_ReleasedCount) / float(total) : 0;
    if (m_pDelegate) {
        // The count includes the package's deletion, so 101 / 100 is possible and is shown as
        // "100%".
        const std::string percent = std::to_string(int(std::min(fraction, 1.f) * 100)) + "%";
        m_pDelegate->releaseProgress(percent.c_str());
        m_pDelegate->releaseProgress(fraction);
    }
    if (!isDone) return;
    // Unscheduled before the delegate hears of the end, or the timer of a package it starts then
    // would be lost.
    ink::Scheduler::instance().unschedule(this, &ResReleaseManager::dispatchReleaseCallback);
    m_Thread.join();
    const Result result = m_Result;
    if (result != RELEASED) ink::log("%s is not unpacked : %d", m_ZipPath.c_str(), result);
    if (!m_pDelegate) return;
    if (result != RELEASED) return m_pDelegate->releaseFailed(result);
    m_pDelegate->releaseFinished();
}

}  // namespace ZR

/*
 * Picks the folder for downloaded resources, handles files and folders in it, and reads zip
 * packages into maps of name to content. The path is settled once by trying places in turn and
 * then merely handed out. Packages can be read at once on the caller's thread, or in the
 * background: the main thread queues a name and remembers the callback, one worker reads the
 * packages in order, and a scheduled pass on the main thread pairs each result with the oldest
 * waiting callback. That pairing rests on one result per request.
 */
#include "Classes/UpdateAppRes/CBFileUtils.h"

#include <sys/stat.h>

#include <algorithm>
#include <cstdio>
#include <filesystem>

#include "Classes/Common/ResourceNames.h"
#include "Classes/UpdateAppRes/ZipReader.h"
#include "engine/files.h"
#include "engine/log.h"
#include "engine/scheduler.h"

namespace fs = std::filesystem;

namespace ZR {

namespace {

constexpr const char* kPackageName = "liusha";
constexpr const char* kResourceFolder = ".quorvel_pemt_res/";
constexpr mode_t kFolderMode = 0755;

fs::file_type TypeOf(fs::path path) {
    if (!path.has_filename()) path = path.parent_path();  // a closing "/" would follow a link
    std::error_code error;
    return fs::symlink_status(path, error).type();
}

// Works through the folder depth first and leaves the folder itself to the caller. Links match
// neither branch and stay, so nothing outside the tree is reached. A folder that can't be listed
// ends the loop at once, because the iterator becomes the end on an error.
void EmptyFolder(const fs::path& folder) {
    std::error_code error;
    std::error_code stays;
    for (fs::directory_iterator entry(folder, error), end; entry != end; entry.increment(error)) {
        const fs::path& path = entry->path();
        const fs::file_type type = TypeOf(path);
        if (type == fs::file_type::directory) {
            EmptyFolder(path);
            // A subfolder that still holds a kept file or a link isn't empty, so this removal
            // fails and the folder stays with it.
            fs::remove(path, stays);
        } else if (type == fs::file_type::regular && !IsPlayersFile(path) &&
                   path.string().find("UserDefault.xml") == std::string::npos) {
            fs::remove(path, stays);
        }
    }
}

// The reader is returned even when nothing was found or opened; here the cause is just logged.
ZipReader OpenResource(const std::string& zipName) {
    const std::string path = ink::Files::instance().find(zipName).value_or("").string();
    ink::log("try to load zip file : %s", path.c_str());
    ZipReader zip(path);
    if (path.empty()) {
        ink::log("[[[break]]] the zipName is '%s'", zipName.c_str());
    } else if (!zip) {
        ink::log("[[[break]]] at the unzOpen(%s)", path.c_str());
    }
    return zip;
}

}  // namespace

// --- The resource folder ------------------------------------------------------------------------

void CBFileUtils::checkAppResourcePath() {
    const std::string writable = ink::Files::instance().writablePath();
    m_AppResourcePath = getFirstChoice();
    // Each line steps in when the folder before it can't be made. After a success the second call
    // finds the folder there and changes nothing.
    if (!createDirs(m_AppResourcePath)) m_AppResourcePath = writable + kResourceFolder;
    if (!createDirs(m_AppResourcePath)) m_AppResourcePath = writable;
    ink::log("we use resource path : %s", m_AppResourcePath.c_str());
}

std::string CBFileUtils::getFirstChoice() const {
    if (!checkFilePath(m_SdCardPath)) return getSdCardPath() + kResourceFolder;
    // With the default card this gives "/mnt/sdcard/liusha/.quorvel_pemt_res/". The closing "/"
    // has to survive, since file names are appended directly to the path.
    return (fs::path(m_SdCardPath) / kPackageName / kResourceFolder).string();
}

bool CBFileUtils::isHasAppResourcePath() const {
    return checkFilePath(getFirstChoice());
}

std::string CBFileUtils::getSdCardPath() const {
    return checkFilePath(m_SdCardPath) ? m_SdCardPath : ink::Files::instance().writablePath();
}

std::string CBFileUtils::getAppPath() {
    std::error_code error;
    // The link leads to the running program; if it can't be read, the result is empty.
    return fs::read_symlink("/proc/self/exe", error).string();
}

bool CBFileUtils::isResInApk() {
    return ink::Files::instance().exists("img/choose_role.plist");
}

// --- Files and folders --------------------------------------------------------------------------

bool CBFileUtils::checkFilePath(const std::string& path) {
    std::error_code error;
    return fs::exists(path, error);
}

bool CBFileUtils::is_dir(const std::string& path) {
    return TypeOf(path) == fs::file_type::directory;
}

bool CBFileUtils::is_file(const std::string& path) {
    return TypeOf(path) == fs::file_type::regular;
}

std::string CBFileUtils::get_file_path(const std::string& folder, const std::string& name) {
    return folder + (folder.ends_with('/') ? "" : "/") + name;
}

bool CBFileUtils::createDirs(const std::string& path) {
    if (path.empty()) {
        ink::log("create dirs is empty");
        return false;
    }
    // The added "/" makes the last folder end like the others: "a\b" becomes "a/b/", and the loop
    // makes "a", then "a/b". The search starts at 1 so that a leading "/" doesn't yield an empty
    // prefix. A doubled "/" just asks for the same folder again.
    std::string whole = path + "/";
    std::ranges::replace(whole, '\\', '/');
    for (auto end = whole.find('/', 1); end != std::string::npos; end = whole.find('/', end + 1)) {
        const std::string prefix = whole.substr(0, end);
        std::error_code error;
        // Asked afterwards: it may have been there, or a file may stand in its place.
        if (::mkdir(prefix.c_str(), kFolderMode) != 0 && !fs::is_directory(prefix, error)) {
            ink::log("failed to create dir (%s)", prefix.c_str());
            return false;
        }
    }
    return true;
}

// The folder itself remains. A link or a missing path is left alone and gives 0 as well.
int CBFileUtils::delete_file(const std::string& path) {
    if (is_file(path)) return std::remove(path.c_str());
    if (is_dir(path)) EmptyFolder(path);
    return 0;
}

// --- Packages -----------------------------------------------------------------------------------

int CBFileUtils::getFileNumInZip(const std::string& path) {
    const ZipReader zip(path);
    if (!zip) ink::log("can not open downloaded zip file %s", path.c_str());
    return zip.Count();
}

bool CBFileUtils::readRov2ZipFileDataIntoMap(const std::string& zipName, ZipFiles& data) {
    data.clear();
    ZipReader zip = OpenResource(zipName);
    const auto entries = zip.List();
    if (!entries) {
        ink::log("[[[break]]] at the unzGetCurrentFileInfo()");
        return false;
    }
    for (const ZipReader::Entry& entry : *entries) {
        std::optional<std::string> content = zip.Read(entry);
        if (!content) {
            ink::logError("zip", "the file size is wrong");
            // What was read before the bad entry stays in the map, so the result has to be checked
            // before the map is taken as complete.
            return false;
        }
        data.emplace(entry.name, std::move(*content));
    }
    return true;
}

bool CBFileUtils::readRov2ZipFileDataIntoMapForWin32(
    const std::string& zipName, const std::map<std::string, std::string>& files, ZipFiles& data) {
    ZipReader zip = OpenResource(zipName);
    // A package that can't be listed counts as one without entries, so each wanted name then fails
    // on its own.
    const auto entries = zip.List().value_or(std::vector<ZipReader::Entry>());
    bool isComplete = true;
    for (const auto& [key, name] : files) {
        const auto entry = std::ranges::find(entries, name, &ZipReader::Entry::name);
        auto content = entry != entries.end() ? zip.Read(*entry) : std::nullopt;
        if (!content) {
            ink::logError("zip", "read file failed!");
            isComplete = false;
        }
        // Names already in the map keep their content, as it isn't cleared first. A failed one
        // gets an empty string, and the loop goes on to the next.
        data.emplace(name, std::move(content).value_or(""));
    }
    return isComplete;
}

void CBFileUtils::readZipFileAsync(const std::string& zipName, ink::Callback<ZipFiles&> callback) {
    if (!m_ZipReader.joinable()) {
        m_ZipReader = std::jthread([this](const std::stop_token& stop) { zipReaderThread(stop); });
    }
    ink::Scheduler::instance().schedule(this, &CBFileUtils::readZipFileAsyncCallback, 0);
    // The owner is taken before the callback is moved from, which holds because a braced list is
    // evaluated from left to right.
    m_Waiting.push_back({callback.owner(), std::move(callback)});
    m_ZipRequests.push(zipName);
}

void CBFileUtils::zipReaderThread(const std::stop_token& stop) {
    while (const std::optional<std::string> zipName = m_ZipRequests.await(stop)) {
        ZipFiles data;
        readRov2ZipFileDataIntoMap(*zipName, data);
        // A failed read is pushed too, with whatever it got. Without it, later results would go to
        // the wrong callbacks.
        m_ZipResults.push(std::move(data));
    }
}

void CBFileUtils::readZipFileAsyncCallback(float) {
    std::optional<ZipFiles> data = m_ZipResults.pop();
    if (!data) return;
    // Takes one result per call. The entry is moved out of the queue first, because the callback
    // may ask for another package and so change the queue. The local keeps the owner until the
    // call is over.
    const Waiting waiting = std::move(m_Waiting.front());
    m_Waiting.pop_front();
    // Unscheduling comes before the callback: a request made inside it schedules the pass anew,
    // and a later unschedule would stop that one.
    if (m_Waiting.empty()) {
        ink::Scheduler::instance().unschedule(this, &CBFileUtils::readZipFileAsyncCallback);
    }
    waiting.callback(*data);
}

}  // namespace ZR

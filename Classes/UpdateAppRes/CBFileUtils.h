#pragma once

#include <deque>
#include <map>
#include <string>
#include <thread>

#include "Classes/Common/Singleton.h"
#include "Classes/UpdateAppRes/ThreadQueue.h"
#include "engine/callback.h"

namespace ZR {

// CBFileUtils knows the private folder into which resource updates are downloaded and unpacked, and
// has the helpers for its files and packages. The static ones may be called from any thread.
class CBFileUtils : public Singleton<CBFileUtils>, public ink::Object {
  public:
    // Chooses the folder and makes it: on the memory card where there is one, else in the writable
    // folder, and when even that fails it is the writable folder itself. Once, at start-up.
    void checkAppResourcePath();
    const std::string& getAppResourcePath() const { return m_AppResourcePath; }  // ends in "/"
    bool isHasAppResourcePath() const;  // the first choice is there already
    std::string getSdCardPath() const;  // the writable folder when there is no card
    void setSdCardPath(std::string path) { m_SdCardPath = std::move(path); }  // for tests

    static std::string getAppPath();
    static bool isResInApk();

    static bool checkFilePath(const std::string& path);  // something is there
    static bool is_dir(const std::string& path);         // a link is neither
    static bool is_file(const std::string& path);
    static bool is_special_dir(const std::string& name) { return name == "." || name == ".."; }
    static std::string get_file_path(const std::string& folder, const std::string& name);
    // Makes every missing folder of the path; a backslash ends one, too. An empty path gives false.
    static bool createDirs(const std::string& path);
    // Deletes a file, or empties a folder but for links and the player's own files. 0, or -1 when
    // the file stays.
    static int delete_file(const std::string& path);

    // --- Packages, read into memory ---

    using ZipFiles = std::map<std::string, std::string>;  // the contents by the entries' names

    static int getFileNumInZip(const std::string& path);  // 0 when it can't be read
    // Every entry of a resource; none when it can't be opened. A damaged or huge one ends the
    // reading, and gives false.
    static bool readRov2ZipFileDataIntoMap(const std::string& zipName, ZipFiles& data);
    // The entries that the values of `files` name. One that can't be read stays empty, and gives
    // false.
    static bool readRov2ZipFileDataIntoMapForWin32(const std::string& zipName,
                                                   const std::map<std::string, std::string>& files,
                                                   ZipFiles& data);
    // Reads every entry on another thread. The callback's owner is kept until it has been called,
    // on the main thread.
    void readZipFileAsync(const std::string& zipName, ink::Callback<ZipFiles&> callback);

  private:
    struct Waiting {
        ink::Ref<ink::Object> target;
        ink::Callback<ZipFiles&> callback;
    };

    std::string getFirstChoice() const;
    void zipReaderThread(const std::stop_token& stop);
    void readZipFileAsyncCallback(float);

    std::string m_SdCardPath = "/mnt/sdcard";
    std::string m_AppResourcePath;

    std::deque<Waiting> m_Waiting;  // the main thread's; in the order of both queues
    ThreadQueue<std::string> m_ZipRequests;
    ThreadQueue<ZipFiles> m_ZipResults;
    std::jthread m_ZipReader;  // last, so that it ends first
};

}  // namespace ZR

#include "Classes/UpdateAppRes/CBFileUtils.h"

#include <filesystem>

#include "engine/files.h"
#include "engine/log.h"

namespace fs = std::filesystem;

namespace ZR {

namespace {
constexpr const char* kCardFolder = "/mnt/sdcard";
constexpr const char* kPackageName = "liusha";
constexpr const char* kResourceFolder = ".quorvel_pemt_res/";
}  // namespace

void CBFileUtils::checkAppResourcePath() {
    const std::string writable = ink::Files::instance().writablePath();
    std::error_code error;
    if (fs::exists(kCardFolder, error)) {
        m_AppResourcePath = (fs::path(kCardFolder) / kPackageName / kResourceFolder).string();
        if (!createDirs(m_AppResourcePath)) m_AppResourcePath.clear();
    }
    if (m_AppResourcePath.empty()) m_AppResourcePath = writable + kResourceFolder;
    if (!createDirs(m_AppResourcePath)) m_AppResourcePath = writable;
    ink::log("we use resource path : %s", m_AppResourcePath.c_str());
}

bool CBFileUtils::createDirs(const std::string& path) {
    if (path.empty()) {
        ink::log("create dirs is empty");
        return false;
    }
    std::error_code error;
    fs::create_directories(path, error);
    if (error) ink::log("failed to create dir (%s)", path.c_str());
    return !error;
}

}  // namespace ZR

/*
 * Decides which names from the net may become paths. IsSafeDownload joins the sub-folder with the
 * address's file part and passes the result to IsSafeResourceName, which checks signs, endings,
 * path parts and finally reserved files.
 */
#include "Classes/Common/ResourceNames.h"

#include <algorithm>

#include "Classes/Common/HttpWorker.h"
#include "engine/files.h"

namespace fs = std::filesystem;

namespace ZR {

namespace {

bool IsForbidden(unsigned char sign) {
    constexpr unsigned char kDelete = 0x7f;
    // The parameter is unsigned so that UTF-8 bytes from 0x80 on don't count as negative and fall
    // below the space.
    return sign < ' ' || sign == kDelete || sign == '\\';
}

bool IsRecordFile(std::string_view name) {
    const auto endings = {"", "-journal", "-wal", "-shm"};
    return std::ranges::any_of(endings, [name](const char* ending) {
        return name == std::string(kResRecordName) + ending;
    });
}

}  // namespace

bool IsSafeResourceName(const std::string& folder, std::string_view name) {
    if (name.ends_with('/')) name.remove_suffix(1);
    if (std::ranges::any_of(name, IsForbidden) || name.ends_with(kPartialEnding) ||
        name.ends_with(ink::kUnfinishedEnding)) {
        return false;
    }
    // With slashes around it, one search finds a part anywhere: "a/.." becomes "/a/../" and is
    // refused, "a..b" passes. An empty name becomes "//", and a leading slash gives the same pair.
    const std::string framed = "/" + std::string(name) + "/";
    for (const char* part : {"//", "/./", "/../"}) {
        if (framed.find(part) != std::string::npos) return false;
    }
    const std::string_view top = name.substr(0, name.find('/'));
    return !IsRecordFile(top) && !IsPlayersFile(fs::path(folder) / top);
}

bool IsSafeDownload(const std::string& folder, const std::string& subDir, const std::string& url) {
    const std::string file = FilePart(url);
    return IsWebAddress(url) && !file.empty() && IsSafeResourceName(folder, subDir + file);
}

bool IsPlayersFile(const fs::path& path) {
    // Their locks, their copies in the making and those put aside go on behind the name.
    const auto isNamed = [name = path.filename().string()](const char* file) {
        return name.starts_with(file);
    };
    const auto files = {"settings.json", "server.json", "protected.dat", "protected.key"};
    if (std::ranges::none_of(files, isNamed)) return false;
    std::error_code error;
    // With the error argument a folder that doesn't exist yields false instead of an exception.
    return fs::equivalent(path.parent_path(), ink::Files::instance().writablePath(), error);
}

std::string FolderPart(const std::string& name) {
    return name.substr(0, name.size() - FilePart(name).size());
}

std::string FilePart(const std::string& name) {
    const std::size_t slash = name.rfind('/');
    return slash == std::string::npos ? name : name.substr(slash + 1);
}

}  // namespace ZR

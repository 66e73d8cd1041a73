#include "engine/files.h"

#include <fcntl.h>
#include <sys/file.h>
#include <sys/stat.h>
#include <unistd.h>

#include <cerrno>
#include <cstdlib>
#include <cstring>
#include <fstream>
#include <iterator>
#include <tuple>
#include <utility>

#include "engine/log.h"

namespace fs = std::filesystem;

namespace ink {

namespace {

// The folder that the desktop sets aside for a program's data. An empty variable counts as none.
fs::path userFolder(const std::string& program) {
    const char* data = std::getenv("XDG_DATA_HOME");
    if (data && *data) return fs::path(data) / program;
    const char* home = std::getenv("HOME");
    if (home && *home) return fs::path(home) / ".local/share" / program;
    return fs::temp_directory_path() / program;
}

bool writeAll(int file, std::string_view content) {
    while (!content.empty()) {
        const ssize_t written = ::write(file, content.data(), content.size());
        if (written < 0 && errno != EINTR) return false;
        content.remove_prefix(written > 0 ? static_cast<std::size_t>(written) : 0);
    }
    return ::fsync(file) == 0;
}

// Opens the copy in the making. It always has the same name, so that the next write takes over what
// a kill has left; the lock keeps two programs from sharing it.
int openFresh(const std::string& path) {
    while (true) {
        const int file = ::open(path.c_str(), O_WRONLY | O_CREAT | O_NOFOLLOW | O_CLOEXEC, 0600);
        if (file < 0) return file;
        ::flock(file, LOCK_EX);
        struct stat opened {};
        struct stat named {};
        ::fstat(file, &opened);
        if (::stat(path.c_str(), &named) == 0 && named.st_ino == opened.st_ino) return file;
        ::close(file);  // meanwhile the other program has put it in its place
    }
}

// What can't be read may hold something that the writer doesn't know of. It is tried, since some
// containers refuse to tell.
bool mayReplace(const fs::path& path) {
    const int file = ::open(path.c_str(), O_RDONLY | O_NONBLOCK | O_CLOEXEC);
    if (file >= 0) ::close(file);
    return file >= 0 || errno != EACCES;
}

void keepOwner(int fresh, const fs::path& path) {
    struct stat earlier {};
    if (::stat(path.c_str(), &earlier) == 0)
        std::ignore = ::fchown(fresh, earlier.st_uid, earlier.st_gid);
}

}  // namespace

Files& Files::instance() {
    static Files files;
    return files;
}

void Files::setRoots(std::vector<fs::path> roots) {
    roots_ = std::move(roots);
}

void Files::setSearchFolders(std::vector<std::string> folders) {
    folders_ = std::move(folders);
}

std::optional<fs::path> Files::find(std::string_view name) const {
    std::error_code ignored;
    if (fs::path(name).is_absolute()) {
        return fs::is_regular_file(name, ignored) ? std::optional(fs::path(name)) : std::nullopt;
    }
    for (const fs::path& root : roots_) {
        for (const std::string& folder : folders_) {
            if (fs::path path = root / folder / name; fs::is_regular_file(path, ignored)) {
                return path;
            }
        }
        if (fs::path path = root / name; fs::is_regular_file(path, ignored)) return path;
    }
    return std::nullopt;
}

std::optional<std::string> Files::read(std::string_view name) const {
    const auto path = find(name);
    std::ifstream file;
    if (path) file.open(*path, std::ios::binary);
    if (!file.is_open()) return std::nullopt;
    std::string content(std::istreambuf_iterator<char>(file), {});
    return file.bad() ? std::nullopt : std::optional(std::move(content));
}

std::string Files::writablePath() const {
    const fs::path path = writable_.empty() ? userFolder(program_) : writable_;
    std::error_code error;
    if (fs::create_directories(path, error)) fs::permissions(path, fs::perms::owner_all, error);
    if (error) {
        logError("files", "can't make the folder %s: %s", path.c_str(), error.message().c_str());
    }
    return (path / "").string();
}

void Files::setWritablePath(fs::path path) {
    writable_ = std::move(path);
}

fs::path followLinks(fs::path path) {
    constexpr int mostLinks = 40;  // they may go round in circles
    std::error_code error;
    for (int links = 0; links < mostLinks && fs::is_symlink(path, error); ++links)
        path = path.parent_path() / fs::read_symlink(path, error);
    return path;
}

bool writeFileSafely(const fs::path& name, std::string_view content) {
    const fs::path path = followLinks(name);
    const std::string fresh = path.string() + kUnfinishedEnding;
    const int file = mayReplace(path) ? openFresh(fresh) : -1;
    if (file >= 0) keepOwner(file, path);
    const bool done = file >= 0 && ::ftruncate(file, 0) == 0 && writeAll(file, content) &&
                      std::rename(fresh.c_str(), path.c_str()) == 0;
    if (!done) {
        logError("files", "can't write %s: %s", path.c_str(), std::strerror(errno));
        if (file >= 0) ::unlink(fresh.c_str());
    }
    if (file >= 0) ::close(file);
    return done;
}

}  // namespace ink

#pragma once

#include <filesystem>
#include <optional>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

namespace ink {

// Files finds the game's resources. A relative name is looked up root by root (real resources
// before painted ones): in the search folders in their order, and last in the root itself. All
// functions may be called from any thread once the start-up has set roots and folders.
class Files {
  public:
    static Files& instance();

    void setRoots(std::vector<std::filesystem::path> roots);
    const std::vector<std::filesystem::path>& roots() const { return roots_; }
    void setSearchFolders(std::vector<std::string> folders);

    // The place of a resource, or nothing. Absolute names stand for themselves.
    std::optional<std::filesystem::path> find(std::string_view name) const;
    bool exists(std::string_view name) const { return find(name).has_value(); }
    // The whole file, or nothing when it is missing or can't be read.
    std::optional<std::string> read(std::string_view name) const;

    // The folder the game may write to, ending in "/"; made when first asked for. By default the
    // user's data folder for a program of this name; tests set one of their own.
    std::string writablePath() const;
    void setProgramName(std::string name) { program_ = std::move(name); }
    void setWritablePath(std::filesystem::path path);

  private:
    std::vector<std::filesystem::path> roots_;
    std::vector<std::string> folders_;
    std::string program_ = "game";
    std::filesystem::path writable_;
};

// What a name leads to by way of links, whether it is there already or not.
std::filesystem::path followLinks(std::filesystem::path path);

// Ends the name under which the next function writes. A file called so may be lost.
inline constexpr const char* kUnfinishedEnding = ".unfinished";

// Writes a file so that a kill at any moment leaves the old or the new content, never a part. Of a
// link it writes what that names. A file keeps its owner, and one that can't be read stays as it
// is.
bool writeFileSafely(const std::filesystem::path& path, std::string_view content);

}  // namespace ink

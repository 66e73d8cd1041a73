#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <vector>

namespace ZR {

// ZipReader is an open zip package, for whoever counts, unpacks or reads one. It believes no number
// in the package, and hands out only what is whole and has the right checksum.
class ZipReader {
  public:
    struct Entry {
        std::string name;  // as it stands there: not fit to be a path
        std::uint64_t size;
        std::uint64_t place;  // of its line in the package's directory
    };

    explicit ZipReader(const std::string& path);
    explicit operator bool() const { return m_Handle != nullptr; }  // it could be opened

    // How many entries the package says it has; 0 when it isn't open.
    int Count() const;
    // All of them in their order, or nothing when the directory ends early.
    std::optional<std::vector<Entry>> List();
    // Nothing when the entry is damaged or doesn't fit in memory.
    std::optional<std::string> Read(const Entry& entry);

  private:
    std::optional<Entry> CurrentEntry();

    std::unique_ptr<void, int (*)(void*)> m_Handle;
};

}  // namespace ZR

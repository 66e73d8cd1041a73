#pragma once

#include <cstdint>
#include <cstdio>
#include <memory>
#include <string>
#include <string_view>

namespace ZR {

// PartialFile is what has arrived of a download so far: "a.png.temp" beside the place of "a.png".
// It outlives a failure and the program, so a note beside it says what it is the beginning of.
class PartialFile {
  public:
    explicit PartialFile(const std::string& storedPath);

    // Opens it for appending, as the beginning of what the note describes. What was begun under
    // another note is dropped; a copy without one is taken on trust.
    bool Open(const std::string& note);
    std::int64_t Size() const;
    bool Append(std::string_view block);
    bool Empty();
    void Close() { m_pFile.reset(); }

    // Puts it in the place of the stored file. A kill leaves the old one or the whole new one.
    bool Store();
    void Delete();

  private:
    struct Closer {
        void operator()(std::FILE* file) const { std::fclose(file); }
    };

    std::string m_StoredPath;
    std::string m_Path;
    std::string m_NotePath;
    std::unique_ptr<std::FILE, Closer> m_pFile;
};

}  // namespace ZR

#include "Classes/UpdateAppRes/PartialFile.h"

#include <unistd.h>

#include <cerrno>
#include <filesystem>

#include "Classes/Common/ResourceNames.h"
#include "Classes/UpdateAppRes/CBFileUtils.h"
#include "engine/files.h"
#include "engine/log.h"

namespace ZR {

// No download may end as a partial one does, so the note's name is nobody else's.
PartialFile::PartialFile(const std::string& storedPath)
    : m_StoredPath(std::filesystem::absolute(storedPath).string()),
      m_Path(m_StoredPath + kPartialEnding),
      m_NotePath(m_Path + kPartialEnding) {}

bool PartialFile::Open(const std::string& note) {
    if (!CBFileUtils::createDirs(FolderPart(m_Path))) return false;
    m_pFile.reset(std::fopen(m_Path.c_str(), "abe"));
    if (!m_pFile) return false;
    std::setbuf(m_pFile.get(), nullptr);  // a full disk is heard of at once, and Size is true
    const std::optional<std::string> earlier = ink::Files::instance().read(m_NotePath);
    if (earlier == note) return true;
    // In this order: the new note must never stand beside the old bytes.
    return (!earlier || Empty()) && ink::writeFileSafely(m_NotePath, note);
}

std::int64_t PartialFile::Size() const {
    std::error_code error;
    const std::uintmax_t size = std::filesystem::file_size(m_Path, error);
    return error ? 0 : std::int64_t(size);
}

bool PartialFile::Append(std::string_view block) {
    return std::fwrite(block.data(), 1, block.size(), m_pFile.get()) == block.size();
}

bool PartialFile::Empty() {
    return ::ftruncate(::fileno(m_pFile.get()), 0) == 0;
}

bool PartialFile::Store() {
    if (!m_pFile || ::fsync(::fileno(m_pFile.get())) != 0 ||
        std::rename(m_Path.c_str(), m_StoredPath.c_str()) != 0) {
        ink::log("当前文件<%p>::rename failed : %d", static_cast<void*>(this), errno);
        return false;
    }
    CBFileUtils::delete_file(m_NotePath);
    return true;
}

void PartialFile::Delete() {
    Close();
    CBFileUtils::delete_file(m_Path);
    CBFileUtils::delete_file(m_NotePath);
}

}  // namespace ZR

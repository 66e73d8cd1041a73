/*
 * Opens a package through minizip, walks its directory into a list of entries and unpacks single
 * entries into strings. Listing and reading share one handle, whose current position each step
 * moves. Reading therefore jumps to the entry's stored place first, so entries can be read in
 * whatever order the caller likes.
 */
#include "Classes/UpdateAppRes/ZipReader.h"

#include <minizip/unzip.h>

#include <algorithm>
#include <array>
#include <climits>
#include <new>

namespace ZR {

namespace {

// The system promises more memory than it has, and ends the program that takes it at its word.
constexpr std::uint64_t kLargestEntry = 1 << 30;

// Turns a size that can't be had into false, so that a package claiming too much fails one entry
// and not the program. Exactly 1 << 30 bytes still passes; one more is refused before any memory
// is asked for.
bool Reserve(std::string& content, std::uint64_t size) {
    if (size > kLargestEntry) return false;
    try {
        content.reserve(size);
        return true;
    } catch (const std::bad_alloc&) {
        return false;
    }
}

}  // namespace

ZipReader::ZipReader(const std::string& path) : m_Handle(unzOpen64(path.c_str()), &unzClose) {}

int ZipReader::Count() const {
    unz_global_info64 info{};
    if (unzGetGlobalInfo64(m_Handle.get(), &info) != UNZ_OK) return 0;
    // Compared as 64 bits before the cast; otherwise a huge count could turn negative.
    return int(std::min<ZPOS64_T>(info.number_entry, INT_MAX));
}

std::optional<std::vector<ZipReader::Entry>> ZipReader::List() {
    std::vector<Entry> entries;
    for (int left = Count(); left > 0; --left) {
        const auto step = entries.empty() ? &unzGoToFirstFile : &unzGoToNextFile;
        std::optional<Entry> entry = step(m_Handle.get()) == UNZ_OK ? CurrentEntry() : std::nullopt;
        if (!entry) return std::nullopt;
        entries.push_back(std::move(*entry));
    }
    return entries;
}

std::optional<ZipReader::Entry> ZipReader::CurrentEntry() {
    unz_file_info64 info{};
    std::string name;
    const auto ask = [&] {
        return unzGetCurrentFileInfo64(m_Handle.get(), &info, name.data(), name.size(), nullptr, 0,
                                       nullptr, 0) == UNZ_OK;
    };
    if (!ask()) return std::nullopt;
    // The first ask had an empty buffer and learned only the length; the second fills the name.
    name.resize(info.size_filename);  // 16 bits in the file
    if (!ask()) return std::nullopt;
    return Entry{std::move(name), info.uncompressed_size, unzGetOffset64(m_Handle.get())};
}

std::optional<std::string> ZipReader::Read(const Entry& entry) {
    void* const zip = m_Handle.get();
    std::string content;
    if (!Reserve(content, entry.size) || unzSetOffset64(zip, entry.place) != UNZ_OK ||
        unzOpenCurrentFile(zip) != UNZ_OK) {
        return std::nullopt;
    }
    std::array<char, 1 << 16> block;
    int count = 0;
    while ((count = unzReadCurrentFile(zip, block.data(), block.size())) > 0)
        content.append(block.data(), count);
    // Closing compares the checksum only after the last byte was read, so the size check below
    // catches a stream that stops early.
    const bool hasItsChecksum = unzCloseCurrentFile(zip) == UNZ_OK;
    if (count < 0 || !hasItsChecksum || content.size() != entry.size) return std::nullopt;
    return content;
}

}  // namespace ZR

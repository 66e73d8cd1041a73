#pragma once

#include <filesystem>
#include <string>
#include <string_view>

// What downloaded files may be called. Lists, addresses and packages come from the
// net, and none of their names becomes a path without passing here.

namespace ZR {

inline constexpr const char* kResRecordName = "res.db";
// Ends the names of a partial download and of its note.
inline constexpr const char* kPartialEnding = ".temp";

// Whether a file of this name may be written into the folder: the name stays inside it and
// is none that the update or the player needs. That of a folder may end in "/".
bool IsSafeResourceName(const std::string& folder, std::string_view name);

// Whether the address is one of the web, and its file may be stored in that sub-folder.
bool IsSafeDownload(const std::string& folder, const std::string& subDir, const std::string& url);

// The settings and the saved players. They lie in the writable folder, which is the resource folder
// when no other can be made.
bool IsPlayersFile(const std::filesystem::path& path);

// "ui/icons/a.png" and "http://host/a.png" alike: up to the last "/", with it, and what follows.
std::string FolderPart(const std::string& name);
std::string FilePart(const std::string& name);

}  // namespace ZR

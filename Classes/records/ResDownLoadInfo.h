#pragma once

#include <string>

namespace ZR {

// Client_ResConfigInfo is one file of the resource set, as the server's list or the local record
// knows it.
struct Client_ResConfigInfo {
    std::string m_Name;  // its path inside the resource folder
    int m_Version = 0;
    std::string m_Url = {};  // the record keeps none
};

// The name under which the resource list itself is asked for.
inline constexpr const char* kResourceListName = "-resource_list_***.txt";

// ResDownLoadRequestInfo is a resource file to be fetched.
struct ResDownLoadRequestInfo {
    std::string m_Name;
    std::string m_Url;     // its last part names the stored file
    std::string m_SubDir;  // inside the resource folder; ends in "/" or is empty
    std::string m_Version;
};

// ResDownLoadResponInfo is what came of it.
struct ResDownLoadResponInfo : ResDownLoadRequestInfo {
    int m_Success = 0;  // 1 when the file is stored
};

}  // namespace ZR

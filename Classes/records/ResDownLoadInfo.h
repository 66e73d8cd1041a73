#pragma once

#include <string>

namespace ZR {

// ResDownLoadRequestInfo is a resource file to be fetched.
struct ResDownLoadRequestInfo {
    std::string m_FileName;
    std::string m_Url;
    std::string m_Folder;
    std::string m_Version;
};

// ResDownLoadResponInfo is what came of it.
struct ResDownLoadResponInfo : ResDownLoadRequestInfo {
    int m_Success = 0;  // 1 when the file is stored
};

}  // namespace ZR

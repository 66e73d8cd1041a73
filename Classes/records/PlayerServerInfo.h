#pragma once

#include <string>

namespace ZR {

// PlayerServerInfo is a game server that the player can choose.
struct PlayerServerInfo {
    int m_ServerId = 0;  // 0 means none
    std::string m_Url;
    std::string m_Name;
    int m_Status = 0;  // 1 to 3, picks the picture
    int m_New = 0;
    std::string m_CreateTime;  // the newest stands first
};

}  // namespace ZR

#pragma once

#include <string>
#include <vector>

namespace ZR {

// AnnouncementInfo is a notice of the game's makers.
struct AnnouncementInfo {
    std::string m_Subject;
    std::string m_Body;
    std::string m_PublishTime;
    std::string m_Footer;
};

// ChatInfo is a line of the world channel.
struct ChatInfo {
    std::string m_SenderId = {};
    std::string m_ReceiverId = {};
    std::string m_Message = {};
    int m_SendTime = 0;
    std::string m_Name = {};

    bool operator==(const ChatInfo&) const = default;
};

// TalkLayerInfo is the world channel as far as the chat has read it.
struct TalkLayerInfo {
    int m_NowTime = 0;                        // on the server, at its latest reply
    int m_RemainTimesToWorld = 0;             // lines that the player may still write today
    std::vector<ChatInfo> m_ChatMessageInfo;  // oldest first
};

// MarQueeInfo is a player's lucky find that runs through the top bar: a weapon from a card pack
// (type 2) or a soul (type 3). Only the fields of its type are filled.
struct MarQueeInfo {
    int m_Type = 0;

    std::string m_Username2;
    int m_CardPackDefId = 0;
    int m_SoulEquipmentDefId = 0;
    int m_Stars2 = 0;

    std::string m_Username3;
    int m_Source = 0;
    int m_SoulDefId = 0;
    int m_Stars3 = 0;
};

}  // namespace ZR

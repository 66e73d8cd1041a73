#include "Classes/view/menu/MarQueeText.h"

#include "Classes/Common/LookUpTools.h"

namespace ZR {

namespace {

constexpr int kWeaponFound = 2;
constexpr int kSoulFound = 3;

std::string CardPack(int pack) {
    // The server counts the packs in another order than the table of names.
    switch (pack) {
        case 1:
            return Tools::GetGiftNameByKey("Card_Name_1");
        case 2:
            return Tools::GetGiftNameByKey("Card_Name_3");
        case 3:
            return Tools::GetGiftNameByKey("Card_Name_2");
        default:
            return "";
    }
}

std::string SoulSource(int source) {
    switch (source) {
        case 1:
            return "聚魂鼎";
        case 2:
            return "水果机";
        case 3:
            return "领奖码";
        case 4:
            return "每日登录";
        default:
            return "";
    }
}

}  // namespace

std::string MarQueeText(const MarQueeInfo& news) {
    if (news.m_Type == kWeaponFound) {
        const char* grade = news.m_Stars2 == 4 ? "玄" : news.m_Stars2 == 5 ? "神" : "";
        return news.m_Username2 + "鸿运当头，在" + CardPack(news.m_CardPackDefId) + "中获得" +
               grade + "*" + Tools::GetEquipmentNameByDefID(news.m_SoulEquipmentDefId) + "。";
    }
    if (news.m_Type == kSoulFound) {
        return news.m_Username3 + "众望所归，通过" + SoulSource(news.m_Source) + "获得了" +
               std::to_string(news.m_Stars3) + "星" + Tools::GetWuhunNameByDefID(news.m_SoulDefId) +
               "武魂。";
    }
    return "";
}

}  // namespace ZR

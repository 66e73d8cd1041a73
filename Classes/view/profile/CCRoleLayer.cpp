/*
 * Asks the server for the player's figures and draws them on a panel laid out elsewhere. The
 * constructor ties labels and bars to their layout names, Initialization sends the request, and
 * UpdateUserInfo writes the reply into the shared player and user records before UpdateLayer draws
 * from them. Later changes come as events without data, for which updatePlayPhy reads the records
 * again. m_pPhysicalTimer is empty until the first drawing, and so tells whether there has been
 * one.
 */
#include "Classes/view/profile/CCRoleLayer.h"

#include <cmath>

#include "Classes/Common/GeometryTools.h"
#include "Classes/Common/LookUpTools.h"
#include "Classes/Common/PopupActions.h"
#include "Classes/Common/SpriteTools.h"
#include "Classes/Common/TextTools.h"
#include "Classes/dispatch/BuyStamina.h"
#include "Classes/dispatch/Purse.h"
#include "Classes/dispatch/ScreenRegistry.h"
#include "Classes/dispatch/ServerReply.h"
#include "Classes/dispatch/ServerRequest.h"
#include "Classes/records/ReadSoul.h"
#include "Classes/records/UserInfo.h"

namespace ZR {

namespace {

constexpr int kFontSize = 18;
// High enough to keep the figures in front of the bars they lie on.
constexpr int kOverBars = 99;
constexpr ink::Point kPortraitPlace{0.237f, 0.46f};  // parts of the panel's size

// Bound only to be given the common font size; drawTTF writes nothing to them.
constexpr const char* kCaptions[] = {
    "m_pRoleName",         "m_pGrade",         "m_pExperience",       "m_pVIP",
    "m_pPhysicalValue",    "m_pBattleStone",   "m_pTotalAttackPower", "m_pTotalDefence",
    "m_pAverageCrit",      "m_pAverageDodge",  "m_pAverageBlock",     "m_pStonePlace",
    "m_pWeaponsColleRate", "m_pStoneColleRate"};
// The labels drawTTF writes to. A name used there must stand here too: looking up an unknown one
// in m_Labels would insert an empty reference, not fail.
constexpr const char* kValues[] = {
    "m_pNameNumber",         "m_pGradeNumber",        "m_pExperienceNumber",
    "m_pVIPNumber",          "m_pIngotNumber",        "m_pMoneyNumber",
    "m_pWoodNumber",         "m_pHoreNumber",         "m_pBattleStoneNumber",
    "m_pAttackPowerNumber",  "m_pTotalDefenceNumber", "m_pAverageCritNumber",
    "m_pAverageDodgeNumber", "m_pAverageBlockNumber", "m_pStonePlaceNumber",
    "m_pWeaponsColleNumber", "m_pStoneColleNumber"};

// Both events share a handler, as neither says which figure has changed.
const bool registered = RegisterScreen<CCRoleLayer>({
    .name = "CCRoleLayer",
    .replies = {{PACK_USER_INFO, &CCRoleLayer::UpdateUserInfo}},
    .events = {{EVENT_UPDATE_BASE_MENU, &CCRoleLayer::updatePlayPhy},
               {EVENT_UPDATE_PLAYER_INFO, &CCRoleLayer::updatePlayPhy}},
    .replacesOlder = true,
});

// Spreads one reply over two records: level, purse and stamina go to the player's data, strength
// and collection to the user info.
void ReadUserInfo(const ink::Json& data) {
    ReadRecord(data, GetPlayerData(),
               {{"vipLevel", &PlayerData::m_VipLevel},
                {"level", &PlayerData::m_Level},
                {"exp", &PlayerData::m_Exp},
                {"expToCurrent", &PlayerData::m_ExpCurrent},
                {"expToNext", &PlayerData::m_ExpNextNum},
                {"money", &PlayerData::m_Money},
                {"gold", &PlayerData::m_Gold},
                {"wood", &PlayerData::m_Wood},
                {"mineral", &PlayerData::m_Mineral},
                {"hp", &PlayerData::m_Hp},
                {"hpMax", &PlayerData::m_HpMax},
                {"miningPoint", &PlayerData::m_MiningPoint},
                {"miningPointMax", &PlayerData::m_MiningPointMax}});
    // Make has to come before the plain dereferences of m_pUserInfo, the next one here and those
    // in UpdateLayer and drawTTF.
    ReadFightingValues(data, Game().m_pUserInfo.Make());
    ReadRecord(data, *Game().m_pUserInfo,
               {{"soulNumber", &UserInfo::m_SoulNumber},
                {"supportSoulNumber", &UserInfo::m_SupportSoulNumber},
                {"stonefighterNumber", &UserInfo::m_StonefighterNumber},
                {"soulCollectionNumber", &UserInfo::m_SoulCollectionNumber},
                {"soulDefNumber", &UserInfo::m_SoulDefNumber},
                {"soulEquipmentDefNumber", &UserInfo::m_SoulEquipmentDefNumber},
                {"userEquipmentNumber", &UserInfo::m_UserEquipmentNumber}});
}

// Rounds to the nearest whole percent, so 0.996 already reads "100%". Halves go to the even number
// in the default rounding mode: 0.125 gives "12%" and 0.375 gives "38%".
std::string Percentage(float share) {
    return std::to_string(int(std::nearbyint(share * 100))) + "%";
}

}  // namespace

CCRoleLayer::CCRoleLayer() {
    // Each lookup makes the map entry that the layout's label is bound to. std::map doesn't move
    // its entries when others are added, so references to them stay good. The keys are views of
    // the literals in the tables, which outlive the map.
    for (const char* name : kCaptions)
        Bind().member(name, m_Labels[name]);
    for (const char* name : kValues)
        Bind().member(name, m_Labels[name]);

    BindClose("OnMenuItemClosePanel", m_pBgSprite);
    Bind().menuItem("OnMenuItemAddPhysical", {this, &BuyStamina});
}

void CCRoleLayer::Initialization() {
    const float fontSize = Tools::GetFontSize(kFontSize);
    for (const auto& [name, label] : m_Labels)
        label->setFontSize(fontSize);
    // The panel is filled only by the reply to this.
    RequestUserInfo();
}

// --- The figures --------------------------------------------------------------------------------

void CCRoleLayer::RequestUserInfo() {
    ServerRequest(PACK_USER_INFO, LookUp("getUserInfo")).User().WithGuideStep().Send();
}

void CCRoleLayer::UpdateUserInfo(const std::string& text) {
    const ServerReply reply(text);
    // A refused reply leaves the records as they were and closes the panel, which has nothing to
    // show.
    if (!reply.AcceptData()) return Tools::RunLayerCloseAction(m_pBgSprite.get(), this);
    ReadUserInfo(reply.Data());
    UpdateLayer();
}

// Meant to run once for a panel: it adds a portrait and bars to the layout's sprites, and a second
// run would add another portrait on top. Later changes go through updatePlayPhy.
void CCRoleLayer::UpdateLayer() {
    const PlayerData& player = GetPlayerData();
    const UserInfo& info = *Game().m_pUserInfo;
    Tools::RunLayerShowUpAction(m_pBgSprite.get());
    drawTTF();
    AddPortrait();

    const auto addBar = [](const ink::Ref<ink::Sprite>& place, int part, int whole) {
        return Tools::AddProgressBar(*place, Tools::GaugeShare(part, whole));
    };
    // Experience counts within the level. With 1500 in all, a level that began at 1200 and the
    // next at 2000, the bar shows 300 of 800.
    addBar(m_pExperienceBar, player.m_Exp - player.m_ExpCurrent,
           player.m_ExpNextNum - player.m_ExpCurrent);
    // The only bar kept, because it is the only one moved later.
    m_pPhysicalTimer = addBar(m_pPhysicalBar, player.m_Hp, player.m_HpMax);
    addBar(m_pWeaponsBar, info.m_UserEquipmentNumber, info.m_SoulEquipmentDefNumber);
    addBar(m_pStoneBar, info.m_SoulCollectionNumber, info.m_SoulDefNumber);
    for (const char* name : {"m_pExperienceNumber", "m_pWeaponsColleNumber", "m_pStoneColleNumber"})
        m_Labels[name]->setZ(kOverBars);
}

// Only replaces texts and adds no nodes, so it can be repeated whenever the records change. Both
// records must be filled first.
void CCRoleLayer::drawTTF() {
    const PlayerData& player = GetPlayerData();
    const UserInfo& info = *Game().m_pUserInfo;
    const auto write = [this](const char* label, const std::string& text) {
        m_Labels[label]->setText(text);
    };
    const auto number = [](int value) { return std::to_string(value); };
    const auto range = [](int low, int high) {
        return std::to_string(low) + " - " + std::to_string(high);
    };

    write("m_pNameNumber", player.m_Name);
    write("m_pGradeNumber", number(player.m_Level));
    // The same subtraction as for the bar, so the two agree: "300/800" in that example.
    write("m_pExperienceNumber", number(player.m_Exp - player.m_ExpCurrent) + "/" +
                                     number(player.m_ExpNextNum - player.m_ExpCurrent));
    write("m_pVIPNumber", number(player.m_VipLevel));
    write("m_pIngotNumber", number(player.m_Gold));
    write("m_pMoneyNumber", number(player.m_Money));
    write("m_pWoodNumber", number(player.m_Wood));
    write("m_pHoreNumber", number(player.m_Mineral));

    write("m_pBattleStoneNumber", number(info.m_SoulNumber));
    // A lowest attack of 120 and a highest of 150 read "120 - 150".
    write("m_pAttackPowerNumber", range(info.m_AttackMin, info.m_AttackMax));
    write("m_pTotalDefenceNumber", range(info.m_DefenseMin, info.m_DefenseMax));
    write("m_pAverageCritNumber", number(info.m_CriticalHit));
    write("m_pAverageDodgeNumber", number(info.m_Dodge));
    write("m_pAverageBlockNumber", number(info.m_Block));
    write("m_pStonePlaceNumber", number(info.m_StonefighterNumber));
    // Uses the share its bar is drawn from: 30 pieces out of 120 make 0.25, written "25%".
    write("m_pWeaponsColleNumber",
          Percentage(Tools::GaugeShare(info.m_UserEquipmentNumber, info.m_SoulEquipmentDefNumber)));
    write("m_pStoneColleNumber",
          Percentage(Tools::GaugeShare(info.m_SoulCollectionNumber, info.m_SoulDefNumber)));
}

void CCRoleLayer::AddPortrait() {
    const int avatar = GetPlayerData().m_AvatarId;
    const auto portrait = ink::Sprite::create(Tools::GetRoleImageName(avatar));
    Tools::AddAt(*m_pBgSprite, portrait, kPortraitPlace);
}

void CCRoleLayer::updatePlayPhy() {
    // An event may come before the reply has been drawn. There is no bar to move then, and
    // UpdateLayer will draw from the records anyway.
    if (!m_pPhysicalTimer) return;
    const PlayerData& player = GetPlayerData();
    // The share is a fraction and the bar wants hundredths: 45 of 60 gives 75.
    m_pPhysicalTimer->setPercentage(100 * Tools::GaugeShare(player.m_Hp, player.m_HpMax));
    // All the values are written again, since gold or VIP level may be what changed.
    drawTTF();
}

}  // namespace ZR

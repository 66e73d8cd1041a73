#include "Classes/view/arena/ArenaRecord.h"

#include <algorithm>
#include <cstdio>

#include "Classes/Common/StringUtil.h"
#include "Classes/Common/ZBase64.h"
#include "Classes/dispatch/Purse.h"
#include "Classes/kernel/KGlobalObject.h"
#include "Classes/kernel/ServerConstants.h"
#include "Classes/records/Find.h"
#include "Classes/widgets/MessageWindow.h"

namespace ZR {

namespace {

constexpr int kFreeFights = 15;  // a day

void ParseJJCRewardInfos(const ink::Json& list) {
    JJCSelectRoleInfos& arena = GetArena();
    arena.m_RewardInfos.clear();
    ReadRecords(list, arena.m_RewardInfos,
                {{"conditionValue", &JJCRewardInfo::m_ConditionValue},
                 {"rewardType", &JJCRewardInfo::m_RewardType},
                 {"amount", &JJCRewardInfo::m_Amount}});
    for (JJCRewardInfo& prize : arena.m_RewardInfos)
        prize.m_Status =
            arena.m_WinTimesToday >= prize.m_ConditionValue ? PRIZE_EARNED : PRIZE_OUT_OF_REACH;
    for (const int number : StringUtil::SplitNumbers(arena.m_ReceivedRewardToday)) {
        if (auto* prize = ElementAt(arena.m_RewardInfos, number - 1))
            prize->m_Status = PRIZE_CLAIMED;
    }
}

}  // namespace

JJCSelectRoleInfos& GetArena() {
    return Game().m_pJJCSelectRoleInfos.Make();
}

void ParseJJCSelectInitInfos(const ink::Json& data) {
    JJCSelectRoleInfos& arena = GetArena();
    const ink::Json own = data["fightPlayerInfo"];
    if (ReadRecord(own, arena,
                   {{"point", &JJCSelectRoleInfos::m_Point},
                    {"winTimesToday", &JJCSelectRoleInfos::m_WinTimesToday},
                    {"receivedRewardToday", &JJCSelectRoleInfos::m_ReceivedRewardToday},
                    {"ranking", &JJCSelectRoleInfos::m_Ranking},
                    {"winRate", &JJCSelectRoleInfos::m_WinRate}}))
        arena.m_RemainTimes = std::max(0, kFreeFights - own.integer("playTimesToday"));
    ParseJJCSelectEnemyInfos(data["fightPlayerList"]);
    ParseJJCRewardInfos(data["rewardInfo"]);
}

void ParseJJCSelectEnemyInfos(const ink::Json& list) {
    std::vector<JJCEnemyInfo>& enemies = GetArena().m_EnemyInfos;
    enemies.clear();
    for (const ink::Json& entry : list) {
        JJCEnemyInfo enemy;
        if (!ReadEnemy(entry, enemy)) return;
        enemy.m_UserId = entry.text("userId");
        enemy.m_Type = entry.integer("type");
        enemies.push_back(enemy);
    }
}

bool ReadEnemy(const ink::Json& block, JJCEnemyInfo& enemy) {
    if (!ReadRecord(block, enemy,
                    {{"level", &JJCEnemyInfo::m_Level},
                     {"ranking", &JJCEnemyInfo::m_Ranking},
                     {"point", &JJCEnemyInfo::m_Point},
                     {"winRate", &JJCEnemyInfo::m_WinRate},
                     {"avatarId", &JJCEnemyInfo::m_AvatarId}}))
        return false;
    enemy.m_Name = ZBase64::Decode(block.text("name"));
    return true;
}

std::string GetWinRateText(float winRate) {
    char text[48];
    std::snprintf(text, sizeof text, "%.0f%%", winRate * 100);
    return text;
}

std::string Disclose(const JJCEnemyInfo& enemy, const std::string& figure) {
    return enemy.m_Type == ENEMY_STRANGER ? "???" : figure;
}

FightsOffer GetFightsOffer() {
    return {GetConstants().m_PlayTimes, GetConstants().m_BuyPlayTimesGold};
}

void OfferFights(Screen& screen, ink::Callback<> buy) {
    const FightsOffer offer = GetFightsOffer();
    const auto confirmed = [offer, buy] {
        if (CheckGold(offer.gold)) buy();
    };
    ShowConfirmView(screen,
                    "您的挑战次数不足，是否花费" + std::to_string(offer.gold) + "元宝购买" +
                        std::to_string(offer.fights) + "次挑战？",
                    {&screen, confirmed}, {}, PlayClick);
}

ServerRequest MakeFightsPurchase(PackId pack) {
    return ServerRequest(pack, "buyFightPlayerTimes").User();
}

void ParseJJCBuyTimes(const ink::Json& data) {
    ReadPurse(data, {{"balanceAmount", &PlayerData::m_Gold}});
    ReadRecord(data, GetArena(), {{"playTimes", &JJCSelectRoleInfos::m_RemainTimes}});
}

}  // namespace ZR

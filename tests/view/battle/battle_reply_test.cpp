#include <gtest/gtest.h>

#include "Classes/Common/ZBase64.h"
#include "Classes/dispatch/BattleKind.h"
#include "Classes/kernel/KGlobalObject.h"
#include "Classes/records/BattleInfo.h"
#include "Classes/records/JJCInfo.h"
#include "Classes/view/battle/BattleReply.h"
#include "tests/player/player.h"

using namespace ZR;

namespace {

class BattleReply : public testing::Test {
  protected:
    void readFight(const std::string& data) {
        ParseDetailBattleInfo(ink::Json::parse(data), battle);
    }

    Player player;
    BattleData battle;
};

}  // namespace

TEST_F(BattleReply, LineUpsPutDefendersBehindInTheOrderOfTheReply) {
    Game().m_SoulDragonBoneDataMap["of the last battle"] = {};
    ParseInitBattleInfo(ink::Json::parse(R"({
        "attackUserStageSoulDragonBoneInfo": {
            "soulIdList": [{"stageSoulDragonBoneDefId": 7, "orderId": "5", "maxWeaponStar": 3},
                           {"stageSoulDragonBoneDefId": 7, "orderId": 1}],
            "zhongJunZhang": {"level": 4}},
        "defenseUserStageSoulDragonBoneInfo": {
            "soulIdList": [{"stageSoulDragonBoneDefId": "z", "orderId": 2},
                           {"stageSoulDragonBoneDefId": "y", "orderId": 1}, null,
                           {"stageSoulDragonBoneDefId": "x"}],
            "stonefighterIdList": [{"stageStoneFighterDefId": "s", "x": 2, "y": 5, "level": 9}],
            "zhongJunZhang": {"level": 9}},
        "defenseUserInfo": {"avatarId": 5}})"),
                        battle);
    auto& souls = Game().m_SoulDragonBoneDataMap;
    ASSERT_EQ(souls.size(), 3u);
    EXPECT_EQ(CountMySoulDragonBone(), 1);
    EXPECT_EQ(souls["7"].m_MaxWeaponStar, 3);
    EXPECT_EQ(souls["7"].m_Hp, 100);
    EXPECT_GT(souls["z"].m_OrderId, souls["7"].m_OrderId);
    EXPECT_EQ(souls["y"].m_OrderId, souls["z"].m_OrderId + 1);
    const StoneSpriteInfo& statue = battle.m_StoneSpriteInfoMap["s"];
    EXPECT_EQ(std::tuple(statue.m_Side, statue.m_X, statue.m_Y), std::tuple(2, 2, 5));
    EXPECT_EQ(Game().m_pBattleZhongJunZhangInfo->m_AttackLevel, 4);
    EXPECT_EQ(Game().m_pBattleZhongJunZhangInfo->m_DefenseLevel, 9);
    EXPECT_EQ(Game().m_BattleAvatarId, 5);
}

TEST_F(BattleReply, TimelinesAndDuelsEndAtANull) {
    battle.m_StoneSpriteInfoMap["of the line-up"] = {};
    readFight(R"({"fight": {"finishTime": 4321,
        "vsData": [[{"attack": {"hp": 5, "isBlock": true}, "defense": {"isDodge": 1}}], [{}, null]],
        "fightData": {"": [{}],
                      "a": [{"eventId": 2, "x": "7.5", "endTime": 1604.98},
                            {"isCriticalHit": true, "stoneFighter": {"stoneFighterId": 9, "hp": 3}}],
                      "b": [{}, null]}}})");
    EXPECT_EQ(battle.m_ResultCountdown, 5);
    EXPECT_EQ(battle.m_Winner, -1);
    EXPECT_EQ(battle.m_StoneSpriteInfoMap.size(), 1u);
    ASSERT_EQ(Game().m_VSDataMap.size(), 1u);
    EXPECT_TRUE(Game().m_VSDataMap[0][0].m_AttackIsBlock &&
                Game().m_VSDataMap[0][0].m_DefenseIsDodge);
    ASSERT_EQ(battle.m_FightDataMap.size(), 1u);
    const auto& events = battle.m_FightDataMap["a"];
    EXPECT_FLOAT_EQ(events[0].m_X, 7.5f);
    EXPECT_FLOAT_EQ(events[0].m_EndTime, 1604.98f);
    EXPECT_EQ(events[0].m_StoneFighterHp, -1);
    EXPECT_EQ(events[1].m_FightDataId, events[0].m_FightDataId + 1);
    EXPECT_EQ(events[1].m_StoneFighterId, "9");
    EXPECT_TRUE(events[1].m_IsCriticalHit);

    readFight(R"({"fight": {"finishTime": 2000000000}})");
    EXPECT_EQ(battle.m_ResultCountdown, kLongestFightSeconds);
}

TEST_F(BattleReply, RewardsGoByTheKindOfBattle) {
    PlayerData& me = Game().m_pPlayerData.Make();
    Game().m_BattleType = BATTLE_KIND_GAUNTLET;
    readFight(R"({"reward": {"exp": 9, "bonusMoney": 300, "soul": [{"soulDefId": 4, "amount": 1}],
                             "stoneFighter": [{"stoneFighterDefId": 2, "amount": 3, "level": 7}]},
                  "achievementReward": [[], [{"rewardType": 2, "achievementDefId": 8}]],
                  "result": {"rank": 2}, "user": {"hp": 41, "levelUp": true}})");
    const WinData& won = *Game().m_pWinData;
    EXPECT_EQ(won.m_SoulDefIds, std::vector{4});
    EXPECT_EQ(won.m_StoneLevels, std::vector{7});
    EXPECT_EQ(Game().m_pAchievementInfo->m_AchievementRewards.size(), 1u);
    EXPECT_EQ(Game().m_pBattleResultInfo->m_Rank, 2);
    EXPECT_TRUE(Game().m_LevelUp);

    Game().m_BattleType = BATTLE_KIND_ARENA;
    readFight(R"({"reward": 12, "playTimesToday": 3, "name": ")" + ZBase64::Encode("子龙") + "\"}");
    const JJCSelectRoleInfos& arena = *Game().m_pJJCSelectRoleInfos;
    EXPECT_EQ(std::tuple(arena.m_Reward, arena.m_RemainTimes, arena.m_Name),
              std::tuple(12, 3, std::string("子龙")));
    EXPECT_EQ(won.m_Exp, 9);
    EXPECT_EQ(me.m_Hp, 41);
    EXPECT_FALSE(Game().m_LevelUp);
    EXPECT_TRUE(Game().m_pAchievementInfo->m_AchievementRewards.empty());

    CleanBattleWinData();
    EXPECT_TRUE(won.m_SoulDefIds.empty() && won.m_Exp == 0);
    EXPECT_EQ(won.m_BonusMoney, 300);
}

TEST_F(BattleReply, QueuesNoEndlessRowOfAchievements) {
    std::string lists = R"([{"achievementDefId": 8}])";
    for (int more = 0; more < 300; ++more)
        lists += R"(, [{"achievementDefId": 8}])";
    readFight(R"({"achievementReward": [)" + lists + "]}");
    EXPECT_EQ(Game().m_pAchievementInfo->m_AchievementRewards.size(), 50u);
}

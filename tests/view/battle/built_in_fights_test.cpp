#include "Classes/records/BattleInfo.h"
#include "Classes/records/HomeStatus.h"
#include "Classes/records/SoulInfo.h"
#include "Classes/view/battle/BattleReply.h"
#include "Classes/view/battle/TutorialFights.h"
#include "engine/files.h"
#include "tests/view/battle/battle_stage.h"

using namespace ZR;

TEST(BuiltInFights, EachTutorialWaitsForItsTipAndEndsInAVictory) {
    const struct {
        int number;
        int choice;
        int soul;
        std::vector<std::string> walls;
        bool duel = false;
    } cases[] = {
        {1, 2, 62, {"2_80_100", "2_0_100"}},
        {2, 3, 117, {"2_80_100", "1_80_100"}, true},
        {3, -1, 6, {"2_80_100", "2_80_100", "1_80_100", "2_80_100", "2_80_100"}},
    };
    for (const auto& test : cases) {
        SCOPED_TRACE(test.number);
        BattleStage stand;
        Game().m_GuideSoulChoice = test.choice;
        Game().m_SoulInfos.resize(2);
        Game().m_SoulInfos[0].m_SoulDefId = 182;
        Game().m_SoulInfos[0].m_OrderId = 2;
        Game().m_SoulInfos[1].m_SoulDefId = 6;
        Game().m_SoulInfos[1].m_OrderId = 1;
        stand.open(BATTLE_KIND_GUIDE, test.number);
        stand.player.wait(0.7);
        stand.player.tap(ink::Point{500, 300});
        stand.player.wait(3);
        ASSERT_EQ(stand.count(EVENT_GC_SHOW_TIP), 1u);
        ASSERT_EQ(stand.count(EVENT_READY_BATTLE_DATA), 0u);
        stand.shoot();
        ASSERT_TRUE(stand.player.waitFor([&] { return stand.count(EVENT_SHOW_BATTLE_WIN_LAYER); }));

        std::vector<std::string> walls;
        for (const EVENT& event : stand.player.posted(EVENT_UPDATE_PLAYER_HP))
            walls.push_back(event.Text(0));
        EXPECT_EQ(walls, test.walls);
        EXPECT_EQ(stand.count(EVENT_SHOW_BATTLE_PK_LAYER), test.duel);
        EXPECT_EQ(stand.count(EVENT_PAUSE_BATTLE_CD), 1u);
        EXPECT_EQ(!stand.field().FindStoneSpriteByID("stone001"), test.number == 1);
        EXPECT_EQ(Game().m_SoulDragonBoneDataMap["a1"].m_SoulDefId, test.soul);
        EXPECT_EQ(Game().m_pBattleResultInfo->m_Rank, 1);
    }
}

// Who comes from the title may have played as somebody else before.
TEST(BuiltInFights, ANewPlayerInheritsNothing) {
    Player player;
    Game().m_GuideSoulChoice = 3;
    Game().m_pBattleZhongJunZhangInfo.Make().m_AttackLevel = 50;
    Game().m_pBattleResultInfo.Make().m_Rank = 4;
    Game().m_LevelUp = true;
    Game().m_pKeepLogingPrizeStateInfo.Make().m_AwaitsClaim = true;
    player.enterCity();
    BattleData battle;
    InitGuideDetailDataInfo(1, battle);
    EXPECT_EQ(Game().m_SoulDragonBoneDataMap["a1"].m_SoulDefId, Game().m_SoulInfos[0].m_SoulDefId);
    EXPECT_FALSE(Game().m_pBattleZhongJunZhangInfo);
    EXPECT_EQ(Game().m_pBattleResultInfo->m_Rank, 1);
    EXPECT_FALSE(Game().m_LevelUp);
    EXPECT_FALSE(Game().m_pKeepLogingPrizeStateInfo->m_AwaitsClaim);
}

TEST(BuiltInFights, TheGroundIsDrawnOnRequestAndOnlyOnce) {
    BattleStage stand;
    stand.open(BATTLE_KIND_GUIDE, 4);
    const ink::Node& wall = stand.field().GetWall(1).GetSprite();
    const std::size_t before = wall.children().size();
    Post(EVENT_SHOW_GROUND_INFO_VIEW);
    Post(EVENT_SHOW_GROUND_INFO_VIEW);
    stand.player.wait(2);
    EXPECT_EQ(wall.children().size(), before + 4);
    EXPECT_EQ(stand.count(EVENT_GC_SHOW_TIP), 0u) << "there is no fourth tutorial";
}

TEST(BuiltInFights, TheIntroLeadsThroughTheDemoToTheCity) {
    BattleStage stand;
    Post(EVENT_DO_CG_OVER);
    ASSERT_TRUE(stand.player.waitFor([&] { return stand.count(EVENT_SHOW_READY); }));
    EXPECT_EQ(stand.screen().GetFireAngle(), 15);
    EXPECT_TRUE(Game().m_SoulDragonBoneDataMap.empty());
    ASSERT_TRUE(stand.player.waitFor([&] { return stand.count(EVENT_SHOW_BASE_SCENCE); }));
    EXPECT_EQ(stand.count(EVENT_SHOW_BATTLE_PK_LAYER), 2u);
    EXPECT_EQ(stand.count(EVENT_SHOW_BATTLE_SKILL_ANI_LAYER), 3u);
    EXPECT_EQ(stand.count(EVENT_SHOW_BATTLE_WIN_LAYER), 0u);
    EXPECT_EQ(stand.player.posted(EVENT_UPDATE_PLAYER_HP).back().Text(0), "2_86553_111500");
    for (const auto& [id, soul] : Game().m_SoulDragonBoneDataMap)
        EXPECT_EQ(soul.m_Hp > 0, soul.m_Side == SIDE_ATTACK) << id;
}

TEST(BuiltInFights, TheDemosTimelinesHaveNoGaps) {
    BattleStage stand;
    BattleData demo;
    const std::string reply = ink::Files::instance().read("demo/fight.json").value();
    ParseDetailBattleInfo(ink::Json::parse(reply)["data"], demo);
    std::map<int, int> events;
    for (const auto& [id, timeline] : demo.m_FightDataMap) {
        float time = timeline.front().m_ExecTime;
        for (const FightDataInfo& event : timeline) {
            EXPECT_EQ(event.m_ExecTime, std::exchange(time, event.m_EndTime)) << id;
            ++events[event.m_EventId];
        }
    }
    EXPECT_EQ(events, (std::map<int, int>{{1, 10}, {2, 72}, {3, 2}, {4, 27}, {5, 2}, {6, 3}}));
    EXPECT_EQ(demo.m_StoneSpriteInfoMap.size(), 36u);
}

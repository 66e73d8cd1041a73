#include <gtest/gtest.h>

#include "Classes/dispatch/BattleKind.h"
#include "Classes/kernel/KGlobalObject.h"
#include "Classes/records/BattleInfo.h"
#include "Classes/records/ConstantInfo.h"
#include "tests/player/player.h"
#include "tests/random_player/entrances.h"

using namespace ZR;

namespace {

constexpr const char* kDuel = "CCBattlePKLayer";
constexpr const char* kSkill = "CCBattleSkillLayer";
using Events = std::vector<unsigned>;

// The demo is sure to bring duels and skills.
bool addEntranceThroughDemo(const char* screen) {
    return addEntrance(screen, [screen](Player& player, server::Dice&) {
        Post(EVENT_SHOW_BATTLE_SCENCE, static_cast<int>(BATTLE_KIND_DEMO), -1);
        player.waitForScreen(screen);
    });
}
const bool entrances = addEntranceThroughDemo(kDuel) && addEntranceThroughDemo(kSkill);

class CutScenes : public testing::Test {
  protected:
    CutScenes() {
        Game().m_pConstantInfo.Make().m_FightSoulDragonBoneSpMax = 20;
        own = {.m_SoulDragonBoneId = "own",
               .m_SoulDefId = 60,
               .m_Side = 1,
               .m_Hp = 100,
               .m_HpMax = 100,
               .m_Sp = 20,
               .m_Attack = 9176};
        enemy = {.m_SoulDragonBoneId = "enemy",
                 .m_SoulDefId = 4,
                 .m_Side = 2,
                 .m_Hp = 200,
                 .m_HpMax = 200,
                 .m_Defense = 895};
    }

    static VSData exchange(int ownHp, int enemyHp) {
        return {.m_AttackSoulDragonBoneId = "own",
                .m_AttackHp = ownHp,
                .m_DefenseSoulDragonBoneId = "enemy",
                .m_DefenseHp = enemyHp};
    }
    void cast(int skill, int side, int aim, const std::string& caster = "own") {
        Game().m_SkillCasterKey = caster;
        Game().m_SkillSoulDefId = 60;
        Game().m_SkillParamA = side;
        Game().m_SkillParamB = skill;
        Game().m_SkillParamC = aim;
        Game().m_SkillWallHealth = "2_70_100";
        Post(EVENT_SHOW_BATTLE_SKILL_ANI_LAYER);
    }
    // What was posted since the last look, but for the events that open the cut-scenes.
    Events news() {
        Events ids;
        for (; seen < player.posted().size(); ++seen) {
            const unsigned id = player.posted()[seen].id;
            if (id != EVENT_SHOW_BATTLE_PK_LAYER && id != EVENT_SHOW_BATTLE_SKILL_ANI_LAYER) {
                ids.push_back(id);
            }
        }
        return ids;
    }

    Player player;
    SoulDragonBoneData& own = Game().m_SoulDragonBoneDataMap["own"];
    SoulDragonBoneData& enemy = Game().m_SoulDragonBoneDataMap["enemy"];
    std::size_t seen = player.posted().size();
};

TEST_F(CutScenes, ADuelPlaysItsExchangesOneByOneAndHandsTheBattleBack) {
    Game().m_VSDataMap[3] = {exchange(80, 50), exchange(60, 0), exchange(40, 0)};
    Post(EVENT_SHOW_BATTLE_PK_LAYER, 3);
    player.wait(6);
    EXPECT_TRUE(player.reads("关羽") && player.reads("9176") && player.reads("895"));
    EXPECT_EQ(player.text(kDuel, "m_pLevel1Lable"), "0");
    EXPECT_EQ(player.text(kDuel, "m_pLevel2Lable"), "???");
    EXPECT_EQ(news(), Events{});
    player.wait(0.3);  // 2.52 of opening and 3.6 for an exchange
    EXPECT_EQ(news(), Events{EVENT_UPDATE_WUHUN_INFO});
    EXPECT_EQ(player.node(kDuel, "m_pHP2Sprite")->scaleX(), 0.25f);
    EXPECT_EQ(own.m_Hp, 80);
    player.wait(4.6);
    EXPECT_EQ(news(), Events{EVENT_UPDATE_WUHUN_INFO});
    EXPECT_EQ(enemy.m_Hp, 0);
    player.wait(0.3);
    EXPECT_FALSE(player.screen(kDuel));
    EXPECT_EQ(news(), (Events{EVENT_CLEAN_BATTLE_DEAD_BALL, EVENT_RESUM_BATTLE_PK}));
}

TEST_F(CutScenes, OfAnEndlessDuelOnlyTheEndIsPlayed) {
    Game().m_VSDataMap[3].assign(300, exchange(80, 50));
    Game().m_VSDataMap[3].push_back(exchange(60, 0));
    Post(EVENT_SHOW_BATTLE_PK_LAYER, 3);
    player.wait(45);
    EXPECT_FALSE(player.screen(kDuel));
    EXPECT_EQ(own.m_Hp, 60);
    EXPECT_EQ(enemy.m_Hp, 0);
}

TEST_F(CutScenes, OnlyAWinnerGetsNoTombstoneAndTheTutorialsDuelEndsOnce) {
    const struct {
        int ownHp, enemyHp;
        bool ownStands, enemyStands;
    } cases[] = {
        {1, 0, true, false}, {0, 1, false, true}, {0, 0, false, false}, {1, 1, false, false}};
    for (const auto& one : cases) {
        SCOPED_TRACE(testing::Message() << one.ownHp << " against " << one.enemyHp);
        Game().m_VSDataMap[0] = {exchange(one.ownHp, one.enemyHp)};
        Post(EVENT_SHOW_BATTLE_PK_LAYER, -1);
        player.wait(7);
        EXPECT_EQ(player.node(kDuel, "m_pWuhun1Sprite")->isVisible(), one.ownStands);
        EXPECT_EQ(player.node(kDuel, "m_pWuhun2Sprite")->isVisible(), one.enemyStands);
        player.wait(1);
        EXPECT_EQ(news(), (Events{EVENT_UPDATE_WUHUN_INFO, EVENT_CLEAN_BATTLE_DEAD_BALL,
                                  EVENT_RESUM_BATTLE_GC}));
    }
}

TEST_F(CutScenes, NeverLeaveTheBattlePaused) {
    Game().m_VSDataMap[1] = {};
    for (const int emptyOrAbsent : {1, 2}) {
        Post(EVENT_SHOW_BATTLE_PK_LAYER, emptyOrAbsent);
        player.wait(0.02);
        EXPECT_EQ(news(), (Events{EVENT_CLEAN_BATTLE_DEAD_BALL, EVENT_RESUM_BATTLE_PK}));
    }
    cast(1, 1, 1, "nobody");
    player.wait(0.02);
    EXPECT_EQ(news().back(), EVENT_RESUM_BATTLE_SKILL);
    EXPECT_FALSE(player.screen(kDuel) || player.screen(kSkill));

    Game().m_VSDataMap[1] = {exchange(80, 50), exchange(60, 0)};
    Post(EVENT_SHOW_BATTLE_PK_LAYER, 1);
    player.wait(1);
    player.screen(kDuel)->onResolveCCBCCMenuItemSelector("OnMenuItemCloseClicked")(nullptr);
    player.wait(0.02);
    EXPECT_EQ(news().back(), EVENT_RESUM_BATTLE_PK);
    EXPECT_EQ(enemy.m_Hp, 0);

    Game().m_SoulDragonBoneDataMap.erase("enemy");
    Post(EVENT_SHOW_BATTLE_PK_LAYER, 1);
    player.wait(11.2);
    EXPECT_EQ(news().back(), EVENT_RESUM_BATTLE_PK);
}

TEST_F(CutScenes, ASkillLandsByItsAimLastsByItsFramesAndEmptiesTheGauge) {
    const struct {
        int skill, side, aim;
        float place;
        int frames;
    } cases[] = {{1, 1, 1, 0.69f, 13},  {1, 1, 2, 0.31f, 13}, {1, 2, 1, 0.31f, 13},
                 {-4, 2, 2, 0.69f, 13}, {2, 1, 1, 0.5f, 12},  {3, 2, 1, 0.5f, 12},
                 {4, 1, 1, 0.5f, 12},   {5, 1, 1, 0.5f, 14},  {6, 2, 2, 0.5f, 12},
                 {7, 1, 1, 0.5f, 15},   {8, 1, 2, 0.5f, 13},  {9, 2, 1, 0.5f, 14},
                 {12, 1, 1, 0.5f, 14}};
    for (const auto& one : cases) {
        SCOPED_TRACE(one.skill);
        own.m_Sp = 20;
        cast(one.skill, one.side, one.aim);
        player.wait(1.2 + one.frames * 0.08 - 0.02);
        const ink::Node* stage = player.node(kSkill, "m_pBgColorLayer");
        ASSERT_TRUE(stage);
        EXPECT_FLOAT_EQ(stage->children().back()->position().x, 1136 * one.place);
        player.wait(0.08);
        EXPECT_EQ(news(), (Events{EVENT_UPDATE_PLAYER_HP, EVENT_UPDATE_BATTLE_SOUL_PP,
                                  EVENT_RESUM_BATTLE_SKILL}));
        EXPECT_EQ(own.m_Sp, 0);
    }
    EXPECT_EQ(player.posted(EVENT_UPDATE_PLAYER_HP).back().Text(0), "2_70_100");
    EXPECT_EQ(player.posted(EVENT_UPDATE_BATTLE_SOUL_PP).back().Text(0), "own");
}

}  // namespace

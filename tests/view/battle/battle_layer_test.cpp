#include "Classes/Common/GeometryTools.h"
#include "Classes/records/ActivityInfo.h"
#include "Classes/records/JJCInfo.h"
#include "tests/random_player/entrances.h"
#include "tests/view/battle/battle_stage.h"

using namespace ZR;

namespace {

const bool entrance = addEntrance("CCBattleLayer", [](Player&, server::Dice& dice) {
    Game().m_StageDefId = dice.between(1, 8);
    Post(EVENT_SHOW_BATTLE_SCENCE, dice.between(BATTLE_KIND_NORMAL_STAGE, BATTLE_KIND_ARENA),
         dice.between(1, 3));
});

}  // namespace

TEST(BattleLayer, EachKindSendsItsOwnTwoRequests) {
    using Parameters = std::map<std::string, std::string>;  // "" for one that must be absent
    struct Request {
        const char* act;
        Parameters parameters;
    };
    const Parameters stage = {{"stageDefId", "4"}};
    const struct {
        int kind;
        int guideStep;
        Request lineUps, fight;
    } cases[] = {
        {1, 40, {"stageSoulDragonBoneDefShow", stage}, {"fightNormalStage", stage}},
        {2, 39, {"stageSoulDragonBoneDefShow", stage}, {"newBieGuideCenter", stage}},
        {3, 39, {"bossStageSoulDragonBoneDefShow", stage}, {"fightBossStage", stage}},
        {6,
         40,
         {"pvpStageSoulDragonBoneShow", {{"defenseUserId", "77"}, {"stageDefId", ""}}},
         {"pvpFightStage", {{"defenseUserId", "77"}, {"stoneFighterPieceDefId", "12"}}}},
        {7,
         40,
         {"guoGuanZhanJiangStageSoulDragonBoneDefShow", {{"stageDefId", ""}}},
         {"guoGuanZhanJiangFightStage", {{"stageDefId", "4"}, {"isGameOver", "1"}}}},
        {8,
         40,
         {"fightPlayerPrepareShow",
          {{"vsUserId", "88"}, {"revengeType", "1"}, {"deleteFightPlayerLogId", ""}}},
         {"fightPlayer", {{"personType", "2"}, {"type", "3"}, {"deleteFightPlayerLogId", "5"}}}},
    };
    BattleStage stand;
    Game().m_DefenseUserId = "77";
    Game().m_StoneFighterPieceDefId = 12;
    Game().m_pGGZJInfo.Make().m_IsGameOver = 1;
    JJCSelectRoleInfos& arena = Game().m_pJJCSelectRoleInfos.Make();
    arena.m_VsUserId = "88";
    arena.m_PersonType = 2;
    arena.m_Type = 3;
    arena.m_RevengeType = true;
    arena.m_DeleteFightPlayerLogId = "5";
    stand.player.holdReplies(false);
    stand.player.server.trouble("*", {.reply = R"({"code": 1})"});
    const auto expectSent = [&](const Request& expected) {
        const server::Request sent = stand.player.server.last(expected.act);
        EXPECT_EQ(sent.text("userId"), Game().m_pPlayerData->m_UserId) << expected.act;
        for (const auto& [key, value] : expected.parameters)
            EXPECT_EQ(sent.text(key), value) << expected.act << " " << key;
    };
    for (const auto& test : cases) {
        Game().m_GuideMode = true;
        Game().m_GuideStep = test.guideStep;
        stand.open(test.kind);
        stand.player.wait(0.2);
        expectSent(test.lineUps);
        stand.screen().GetArrow()->setRotation(-23.6f);
        stand.screen().StopArrow();
        Post(EVENT_READY_BATTLE_DATA);
        stand.player.wait(0.1);
        expectSent(test.fight);
        EXPECT_EQ(stand.player.server.last(test.fight.act).text("fireAngle"), "23");
    }
}

TEST(BattleLayer, EveryFailedReplyLeavesAWayOut) {
    constexpr const char* error = "对不起，数据加载错误，请稍后在试...";
    const struct {
        int kind;
        bool inFight;
        const char* reply;
        const char* screen;  // that offers the way out; else the error view with this text
        const char* text = nullptr;
    } cases[] = {
        {1, false, "nonsense", "CCReTryLayer"},
        {1, true, "nonsense", "CCReTryLayer"},
        {1, false, R"({"code": 103})", "CCTipLayer"},
        {2, false, R"({"code": 301})", nullptr, error},
        {1, false, R"({"code": 202})", nullptr, "体力不足，请稍后再试..."},
        {8, false, "nonsense", nullptr, error},
        {7, true, "nonsense", nullptr, error},
        {1, true, R"({"data": {"fight": {}}})", nullptr, error},
        {1, true, R"({"code": 1})", nullptr, error},
        {1, true, R"({"code": 1, "data": {"reward": {}}})", nullptr, error},
    };
    BattleStage stand;
    for (const auto& test : cases) {
        SCOPED_TRACE(std::to_string(test.kind) + test.reply);
        stand.open(test.kind);
        if (test.inFight) {
            stand.aim();
            stand.shoot();
        }
        stand.player.reply(PACK_BATTLE_INFO, test.reply);
        stand.player.wait(0.5);
        if (test.screen) {
            EXPECT_TRUE(stand.player.screen(test.screen));
        } else {
            EXPECT_TRUE(stand.player.reads(test.text));
            EXPECT_FALSE(stand.player.screen("CCLoadingLayer"));
            EXPECT_FALSE(stand.player.screen("GCPromptTalk"));
        }
    }
    EXPECT_EQ(stand.count(EVENT_START_BATTLE), 0u);
}

TEST(BattleLayer, ABattleThatDoesNotExistCanBeLeft) {
    BattleStage stand;
    for (const auto& [kind, tutorial] : {std::pair(4, -1), {4, 0}, {4, 4}, {9, 1}}) {
        SCOPED_TRACE(std::to_string(kind) + " " + std::to_string(tutorial));
        const std::size_t left = stand.count(EVENT_SHOW_WORLD_SCENCE);
        stand.open(kind, tutorial);
        stand.player.wait(2);
        stand.player.tap("MessageWindow", "m_pCloseMenu");
        stand.player.wait(0.1);
        EXPECT_EQ(stand.count(EVENT_SHOW_WORLD_SCENCE), left + 1);
    }
}

TEST(BattleLayer, RetryRepeatsTheShot) {
    BattleStage stand;
    stand.player.holdReplies(false);
    stand.player.server.trouble("stageSoulDragonBoneDefShow", {.reply = R"({"code": 1})"});
    stand.player.server.trouble("fightNormalStage", {.reply = ""});
    stand.open(BATTLE_KIND_NORMAL_STAGE);
    stand.player.wait(1);
    stand.shoot();
    ASSERT_TRUE(stand.player.waitForScreen("CCReTryLayer"));
    EXPECT_TRUE(stand.screen().Retry());
    stand.player.wait(0.1);
    EXPECT_EQ(stand.player.server.count("fightNormalStage"), 2);
    EXPECT_EQ(stand.player.server.count("stageSoulDragonBoneDefShow"), 1);
}

TEST(BattleLayer, StatuesStandOnTheServersCellsInEveryWindow) {
    for (const ink::Size window : kAllWindows) {
        BattleStage stand(window);
        stand.open(BATTLE_KIND_NORMAL_STAGE);
        stand.aim(R"({
            "attackUserStageSoulDragonBoneInfo": {"zhongJunZhang": {"level": 0},
              "stonefighterIdList": [
                {"stageStoneFighterDefId": "a", "stoneFighterDefId": 1, "level": 1, "x": 3, "y": 1},
                {"stageStoneFighterDefId": "nowhere", "stoneFighterDefId": 1, "x": 4, "y": 1}]},
            "defenseUserStageSoulDragonBoneInfo": {"zhongJunZhang": {"level": 20},
              "stonefighterIdList": [
                {"stageStoneFighterDefId": "b", "stoneFighterDefId": 1, "level": 1, "x": 1, "y": 6}]}
        })");
        // Feet stand on the lower edge of the cell, 12 below its centre.
        for (const auto& [id, foot] :
             {std::pair("a", ink::Point{91, 120}), std::pair("b", ink::Point{269, 0})}) {
            const ink::Point seen = stand.field().GetLayer().fromWindow(
                stand.field().FindStoneSpriteByID(id)->toWindow({0, 0}));
            EXPECT_LT((seen - foot * 2).length(), 1) << id << " in " << window.width;
        }
        EXPECT_FALSE(stand.field().FindStoneSpriteByID("nowhere"));
    }
}

TEST(BattleLayer, TheResultGoesByKindAndWinnerAndComesOnce) {
    const struct {
        int kind;
        int winner;
        EventId result;
        bool story = false;
    } cases[] = {
        {1, 1, EVENT_SHOW_BATTLE_WIN_LAYER},  {2, 1, EVENT_SHOW_BATTLE_WIN_LAYER, true},
        {3, 2, EVENT_SHOW_BATTLE_LOST_LAYER}, {6, 1, EVENT_SHOW_STRONG_PROMPT_LAYER},
        {8, 1, EVENT_SHOW_PK_WIN_LAYER},      {8, 2, EVENT_SHOW_PK_LOST_LAYER},
        {8, 3, EVENT_SHOW_BATTLE_WIN_LAYER},
    };
    BattleStage stand;
    for (const auto& test : cases) {
        SCOPED_TRACE(test.kind);
        const std::size_t results = stand.count(test.result);
        const std::size_t stories = stand.count(EVENT_SHOW_BATTLE_DIALOG_ED);
        const std::size_t pauses = stand.count(EVENT_PAUSE_BATTLE_CD);
        stand.fight(test.kind, R"("finishTime": 1999, "winner": )" + std::to_string(test.winner),
                    R"("reward": {"stoneFighterPiece": [{"stoneFighterPieceDefId": 3}]},)");
        stand.player.wait(1.9);
        EXPECT_EQ(stand.count(test.result), results);
        stand.player.wait(0.2);
        EXPECT_EQ(stand.count(EVENT_PAUSE_BATTLE_CD), pauses + 1);
        if (test.story) {  // the beaten boss has the last word
            EXPECT_EQ(stand.count(test.result), results);
            while (stand.player.screen("GCPromptTalk"))
                stand.player.tap(ink::Point{500, 300});
            stand.player.wait(0.1);
        }
        EXPECT_EQ(stand.count(test.result), results + 1);
        Post(EVENT_SHOW_PK_RESULT_VIEW);
        stand.player.wait(0.1);
        EXPECT_EQ(stand.count(test.result), results + 1);
        EXPECT_EQ(stand.count(EVENT_SHOW_BATTLE_DIALOG_ED), stories + test.story);
    }
    EXPECT_EQ(stand.player.posted(EVENT_SHOW_STRONG_PROMPT_LAYER).at(0).Int(0), 13);
}

TEST(BattleLayer, TellsOnWhichSideARectangleIsTouched) {
    const ink::Rect a(0, 0, 10, 10);
    EXPECT_EQ(Tools::CheckRectCrossDirector(a, {5, 5, 10, 10}), Tools::RECT_RIGHT);
    EXPECT_EQ(Tools::CheckRectCrossDirector(a, {0, 5, 10, 10}), Tools::RECT_ABOVE);
    EXPECT_EQ(Tools::CheckRectCrossDirector(a, {20, 20, 10, 10}), Tools::RECT_APART);
}

#include "tests/view/campaign/stage_map.h"

#include <gtest/gtest.h>

#include "Classes/Common/GuideTools.h"
#include "Classes/Common/LookUpTools.h"
#include "Classes/dispatch/BattleKind.h"
#include "Classes/kernel/KGlobalObject.h"
#include "Classes/kernel/Variables.h"
#include "Classes/records/ConstantInfo.h"
#include "Classes/records/SoulInfo.h"
#include "engine/window.h"
#include "tests/engine/mouse.h"
#include "tests/player/player.h"

using namespace ZR;

namespace {

constexpr const char* kMap = "CCLevelLayer";
constexpr const char* kLocked = "英雄！此关尚未开启哦!";
constexpr int kBoss = 3;  // his place in a row

// The first region's rows. The boss of row r is soul r + 1, and won stages are rated in turn.
std::string stages(int complete, int rows = 11) {
    std::string list;
    for (int stage = 1; stage <= rows * kStagesPerRow; ++stage) {
        const std::string place = std::to_string((stage + 3) / 4);
        list += stage == 1 ? "[" : stage % 4 == 1 ? ",[" : ",";
        list += R"({"stageDefId":)" + std::to_string(stage) + R"(,"placeDefId":)" + place +
                R"(,"soulDefIdOfBoss":)" + place + R"(,"backgroundId":)" + place + R"(,"rank":)" +
                std::to_string(stage <= complete ? stage % 5 % 4 + 1 : 0) + "}";
        if (IsBossStage(stage)) list += "]";
    }
    return R"({"code":1,"data":{"stageComplete":)" + std::to_string(complete) +
           R"(,"stageInfo":[)" + list + "]}}";
}

// How many sprites at or below the node show this picture.
int count(const ink::Node& node, const char* picture) {
    const auto* sprite = dynamic_cast<const ink::Sprite*>(&node);
    int sum = sprite && sprite->texture() == ink::Sprite(picture).texture();
    for (const auto& child : node.children())
        sum += count(*child, picture);
    return sum;
}

// A player beyond the guide, with a soul and ten points of stamina. A stage costs 5, an elite 8.
struct Campaigner : Player {
    explicit Campaigner(ink::Size window = {1136, 640})
        : Player({.window = window, .server = {}}), me(logIn()) {
        me.m_Hp = 10;
        Game().m_SoulInfos.resize(1);
        Game().m_GuideStep = Tools::kGuideFinished;
        Game().m_pConstantInfo.Make().m_FightUserHpCostOfStage = 5;
        Game().m_pConstantInfo->m_FightUserHpCostOfBossStage = 8;
    }

    void openMap(const std::string& reply) {
        server.trouble(Game().m_GuideMode ? "newBieGuideCenter" : "getStageInfo", {.reply = reply});
        SetVariable("castledefid", 1);
        open(kMap);
        wait(0.5);
    }
    void openSpecialTab(const std::string& reply = R"({"code":1,"data":[]})") {
        server.trouble("getStageInfo", {.reply = reply});
        tap(kMap, "m_pControlButtonSpicialDisable");
        wait(0.2);
    }

    ink::TableView& table() const { return *KGlobalObject::Live<CCLevelLayer>()->GetTableView(); }
    float scrolled() const { return table().contentOffset().y - table().minOffset().y; }
    // What the last event of a kind said, or "-" when there was none.
    std::string said(EventId event) const {
        const std::vector<EVENT> events = posted(event);
        return events.empty() ? "-" : events.back().Text(0) + events.back().Text(1);
    }

    PlayerData& me;
};

}  // namespace

TEST(StageMap, TheReplyFillsRowsAndBosses) {
    Campaigner player;
    player.openMap(stages(9));
    EXPECT_EQ(player.server.last("getStageInfo").number("castleDefId"), 1);
    EXPECT_EQ(player.server.last("getStageInfo").number("type"), 1);
    EXPECT_EQ(player.said(EVENT_GC_BEGIN_GUIDE), "-1");
    EXPECT_TRUE(player.reads("每次出战需要消耗5点体力"));
    EXPECT_EQ(LevelBoxSprite::PlaceNameDef("右北平"), "右\n北\n平");
    EXPECT_TRUE(player.reads(LevelBoxSprite::PlaceNameDef(Tools::GetStageNameByDefID(3))));

    ASSERT_EQ(Game().m_StageDataMap.size(), 11u);
    const std::vector<StageData>& third = Game().m_StageDataMap[2];
    EXPECT_EQ(Game().m_StageIndex, 10);
    EXPECT_EQ(third[0].m_StageState, STAGE_DONE);
    EXPECT_EQ(third[1].m_StageState, STAGE_OPEN);
    EXPECT_EQ(third[2].m_StageState, STAGE_LOCKED);
    EXPECT_EQ(third[kBoss].m_BackgroundId, 2);
    EXPECT_EQ(third[kBoss].m_CostHp, 5);
    ASSERT_EQ(Game().m_BossStageDatas.size(), 11u);
    EXPECT_EQ(Game().m_BossStageDatas[2].m_StageDefId, 12);
    EXPECT_EQ(Game().m_BossStageDatas[2].m_CostHp, 8);

    player.tap(kMap, "m_pCloseMenu");
    EXPECT_TRUE(player.waitUntilGone(kMap));
}

TEST(StageMap, ShortRowsAreLeftOutAndAnEmptyStageEndsTheList) {
    Campaigner player;
    player.openMap(R"({"code":1,"data":{"stageInfo":[
        [{},{},{}], [{"stageDefId":5},{},{},{},{}], [{},null,{},{}], [{},{},{},{}]]}})");
    ASSERT_EQ(Game().m_StageDataMap.size(), 1u);
    EXPECT_EQ(Game().m_StageDataMap.at(0).size(), 4u);
    EXPECT_EQ(Game().m_StageDataMap.at(0)[0].m_StageDefId, 5);
}

TEST(StageMap, OpensWithTheRowAboveTheOpenStageOnTop) {
    const struct {
        int complete, rows, top;
    } cases[] = {{7, 11, 0}, {8, 11, 1}, {24, 11, 5}, {43, 11, 6}, {44, 11, 0}, {15, 4, 0}};
    Campaigner player;
    for (const auto& c : cases) {
        player.openMap(stages(c.complete, c.rows));
        const float height = ink::Sprite("fuben1.png").contentSize().height;
        EXPECT_NEAR(player.scrolled(), c.top * height, 0.01) << c.complete;
        EXPECT_NEAR(player.table().viewSize().height, 5 * height, 0.01);
    }
}

TEST(StageMap, ATapStartsTheBattleOrTellsWhyNot) {
    const struct {
        const char* what;
        bool special;
        int row, place, stamina, souls;
        int kind, stage;  // kind 0: no battle
        const char* tip = "-";
        const char* offer = "-";
    } cases[] = {
        {"won stage", false, 0, 0, 10, 1, BATTLE_KIND_NORMAL_STAGE, 1},
        {"last stamina", false, 1, 2, 5, 1, BATTLE_KIND_NORMAL_STAGE, 7},
        {"open boss", false, 1, kBoss, 10, 1, BATTLE_KIND_BOSS_STAGE, 8},
        {"elite", true, 0, 0, 10, 1, BATTLE_KIND_ELITE_STAGE, 4},
        {"locked stage", false, 2, 0, 10, 1, 0, -1, kLocked},
        {"locked boss", false, 2, kBoss, 10, 1, 0, -1, kLocked},
        {"elite of the open boss", true, 0, 1, 10, 1, 0, -1, kLocked},
        {"no souls", false, 2, 0, 10, 0, 0, -1, "英雄！您还没有上阵武魂怎能冲锋杀敌?"},
        {"tired", false, 0, 0, 4, 1, 0, -1, "-", "2"},
    };
    for (const auto& c : cases) {
        SCOPED_TRACE(c.what);
        Campaigner player;
        player.openMap(stages(7));
        if (c.special) player.openSpecialTab();
        player.me.m_Hp = c.stamina;
        Game().m_SoulInfos.resize(c.souls);
        player.holdReplies();
        player.tap(stageButton(c.row, c.place));
        EXPECT_EQ(player.posted(EVENT_SHOW_BATTLE_SCENCE).size(), c.kind != 0);
        EXPECT_EQ(Game().m_BattleType, c.kind ? c.kind : -1);
        EXPECT_EQ(Game().m_StageDefId, c.stage);
        EXPECT_EQ(player.me.m_Hp, c.stamina) << "the server takes it";
        EXPECT_EQ(player.said(EVENT_SHOW_TIP_MSG), c.tip);
        EXPECT_EQ(player.said(EVENT_SHOW_PLAYER_INFO_OPERATE_LAYER), c.offer);
    }
}

TEST(StageMap, InTheGuideOnlyTheStageUnderTheArrowAnswers) {
    const struct {
        int step, complete;
        const char* arguments;
    } cases[] = {{6, 0, "41"},  {7, 1, "42"}, {16, 1, "42"},
                 {32, 2, "43"}, {33, 2, ""},  {32, 3, ""}};
    for (const auto& c : cases) {
        SCOPED_TRACE(c.step);
        Campaigner player({960, 640});
        Game().m_GuideMode = true;
        Game().m_GuideStep = c.step;
        player.openMap(stages(c.complete));
        EXPECT_FALSE(player.node(kMap, "m_pControlButtonSpicialDisable")->isVisible());
        EXPECT_EQ(count(player.table(), "yd-jiartow1.png"), 1);
        if (c.step == 32) player.savePicture("stage-map-guide-" + std::to_string(c.complete));

        player.tap(kMap, "m_pCloseMenu");
        player.tap(stageButton(0, (c.complete + 3) % 4));
        player.tap(stageButton(1, 0));
        EXPECT_EQ(player.said(EVENT_SHOW_BATTLE_SCENCE) + player.said(EVENT_SHOW_TIP_MSG), "--");
        player.holdReplies();
        player.tap(stageButton(0, c.complete));
        EXPECT_EQ(player.said(EVENT_SHOW_BATTLE_SCENCE), c.arguments);
    }
}

TEST(StageMap, TheSpecialTabShowsTheBossesWithTheirOwnRatings) {
    Campaigner player;
    player.openMap(stages(22));
    Game().m_EliteStageMap[12] = 1;  // of an earlier reply
    player.openSpecialTab(
        R"({"code":1,"data":[{"stageDefId":4,"rank":1},{"stageDefId":8,"rank":3}]})");
    EXPECT_EQ(player.server.last("getStageInfo").number("type"), 2);
    EXPECT_TRUE(player.reads("每次出战需要消耗8点体力"));
    EXPECT_EQ(count(player.table(), "taskSpecial.png"), 11);
    EXPECT_EQ(count(player.table(), "ui-stage-riddle.png"), 6);
    EXPECT_EQ(count(player.table(), "zdpj-s.png"), 1);
    EXPECT_EQ(count(player.table(), "zdpj-b.png"), 1);
    player.savePicture("stage-map-special");

    player.tap(kMap, "m_pControlButtonCommonDisable");
    player.wait(0.1);
    EXPECT_EQ(count(player.table(), "taskNormal.png"), 1);
    EXPECT_EQ(player.server.count("getStageInfo"), 2);
}

TEST(StageMap, OnlyTheOpenStagePulsesAlsoAfterScrolling) {
    Campaigner player;
    for (const int open : {2, kBoss}) {
        player.openMap(stages(open));
        for (const int top : {0, 6, 0}) {
            player.table().setContentOffset(top ? ink::Point{} : player.table().minOffset(), 0.3f);
            player.wait(0.4);
            for (int i = 0; i < 5 * kStagesPerRow; ++i)
                EXPECT_EQ(stageButton(top + i / 4, i % 4).hasActions(), top == 0 && i == open) << i;
        }
    }
}

TEST(StageMap, ScrollingBeginsWithAStepOfFivePoints) {
    Campaigner player;
    player.openMap(stages(0));
    const ink::Point stage = stageButton(0, 0).parent()->toWindow({});
    player.drag(stage, stage + ink::Point{0, 64}, 16);
    EXPECT_EQ(player.scrolled(), 0);
    player.drag(stage, stage + ink::Point{0, 10}, 2);
    EXPECT_GE(player.scrolled(), 10);
    EXPECT_EQ(player.said(EVENT_SHOW_BATTLE_SCENCE), "-");
}

TEST(StageMap, ASlowMouseScrollsAndAShakyClickTaps) {
    Campaigner player;
    player.openMap(stages(4));
    const auto mouse = [&](Uint32 type, ink::Point at) {
        pushMouse(type, static_cast<int>(at.x), 640 - static_cast<int>(at.y));
        ink::Window::instance().pumpEvents();
        player.wait(0.02);
    };
    const auto creepUpFromAStage = [&](int points) {
        ink::Point at = stageButton(1, 0).parent()->toWindow({});
        mouse(SDL_MOUSEBUTTONDOWN, at);
        for (int i = 0; i < points; ++i)
            mouse(SDL_MOUSEMOTION, at += {0, 1});
        mouse(SDL_MOUSEBUTTONUP, at);
    };
    creepUpFromAStage(20);
    EXPECT_NEAR(player.scrolled(), 20, 2);
    EXPECT_EQ(player.said(EVENT_SHOW_BATTLE_SCENCE), "-");
    player.holdReplies();
    creepUpFromAStage(6);
    EXPECT_EQ(Game().m_StageDefId, 5);
}

TEST(StageMap, AFailedReplyClosesAMapThatHasNothingToShow) {
    const struct {
        const char* reply;
        bool tells;
        bool closesAShownMap;
    } cases[] = {{"<html>", true, true},
                 {R"({"code":301})", true, false},
                 {R"({"code":1})", false, false},
                 {R"({"data":{}})", false, false}};
    for (const auto& c : cases) {
        SCOPED_TRACE(c.reply);
        Campaigner player;
        player.openMap(c.reply);
        EXPECT_FALSE(player.screen(kMap));
        EXPECT_EQ(player.posted(EVENT_SHOW_TIP_MSG).size(), c.tells);
        EXPECT_EQ(player.posted(EVENT_GC_BEGIN_GUIDE).size(), !c.tells);

        player.openMap(stages(4));
        player.openSpecialTab(c.reply);
        player.wait(0.3);
        EXPECT_EQ(!player.screen(kMap), c.closesAShownMap);
    }
}

TEST(StageMap, TheFirstAndTheLastRowAreWhollyInView) {
    for (const ink::Size window : kAllWindows) {
        for (const auto& [complete, row] : {std::pair{6, 0}, {39, 10}}) {
            Campaigner player(window);
            player.openMap(stages(complete));
            player.wait(1.1);
            player.savePicture("stage-map-" + std::to_string(row) + "-" +
                               std::to_string(static_cast<int>(window.width)));
            for (int place = 0; place < kStagesPerRow; ++place) {
                const ink::Node& item = stageButton(row, place);
                for (const float y : {0.05f, 0.95f})
                    EXPECT_TRUE(
                        item.isReachableAt(item.toWindow(item.contentSize().at({0.5f, y}))));
            }
        }
    }
}

// Single steps: touches that don't count, missing targets, and the types that no step makes.

#include <gtest/gtest.h>

#include "Classes/dispatch/GameEventProcessCenter.h"
#include "Classes/guide/GCPromptDialogBox.h"
#include "Classes/guide/GuideSteps.h"
#include "Classes/guide/NewHandGuideController.h"
#include "Classes/guide/StepEffects.h"
#include "Classes/records/UserGroundInfo.h"
#include "Classes/view/formation/CCPushStoneLayer.h"
#include "Classes/view/home/CCBaseBackLayer.h"
#include "tests/guide/novice.h"

using namespace ZR;

namespace {

constexpr const char* kReLogin = "系统将为您切换到登陆页面";

ink::TouchDispatcher& finger() {
    return ink::TouchDispatcher::instance();
}

// Where the arrow of that step points.
ink::Point comeTo(Novice& player, int step) {
    EXPECT_TRUE(player.comeIn());
    EXPECT_TRUE(player.playTo(step));
    return player.followArrow().value_or(ink::Point{});
}

int countOf(std::string_view name) {
    return int(std::ranges::count(GameEventProcessCenter::LiveScreens(), name,
                                  [](const ink::Ref<Screen>& one) { return one->ClassName(); }));
}

void addToScene(const ink::Ref<ink::Node>& node) {
    GameEventProcessCenter::g_pScene->addChild(node, Z_GUIDE_SWALLOW);
}

}  // namespace

TEST(StepLayer, TheSoulChoiceCanBeTakenBackAndReportsOnceTheCardHasGone) {
    Novice player(Novice::at(0));
    comeTo(player, 1);
    player.tap(ink::Point{190, 320});
    EXPECT_TRUE(player.reads("确定选择夏侯惇作为您的初始武魂吗？"));
    player.savePicture("guide-question");
    player.tap("MessageWindow", "m_pCancelMenu");
    player.tap(ink::Point{946, 320});
    player.tap("MessageWindow", "m_pOKMenu");
    player.tap(ink::Point{190, 320});
    player.wait(0.3);
    player.savePicture("guide-chosen");
    player.wait(0.8);
    EXPECT_FALSE(player.screen("MessageWindow"));
    EXPECT_EQ(player.server.count("newBieGuideSelectSoul"), 0);

    player.server.trouble("newBieGuideSelectSoul", server::Trouble::code(0));  // any code will do
    player.wait(0.2);
    EXPECT_EQ(player.server.last("newBieGuideSelectSoul").number("soulDefId"), 117);
    EXPECT_EQ(player.server.last("newBieGuideSelectSoul").number("guideStep"), 2);
    EXPECT_EQ(Novice::step(), 2);
    EXPECT_TRUE(player.reads("周瑜"));
}

TEST(StepLayer, ATouchThatSlidesOffOrIsCancelledLeavesTheArrowAndNothingPressed) {
    Novice player(Novice::at(32));
    ASSERT_TRUE(player.comeIn());
    for (const int step : {33, 34, 35, 36, 37}) {
        SCOPED_TRACE(step);
        ASSERT_TRUE(player.playTo(step));
        const ink::Point place = player.followArrow().value();
        player.drag(place, {568, 630});
        finger().press(place);
        finger().cancel();
        player.wait(1);
        EXPECT_EQ(Novice::step(), step);
        EXPECT_TRUE(Novice::arrow());
        if (const auto* ground = KGlobalObject::Live<CCPushStoneLayer>()) {
            EXPECT_FALSE(ground->GetControlButtonAdd()->isHighlighted());
            EXPECT_FALSE(ground->GetControlButtonReturn()->isHighlighted());
        }
    }
    EXPECT_TRUE(player.playTo(38));
}

TEST(StepLayer, StepsThatActAsTheTouchBeginsEndWithItEvenWhenItIsCancelled) {
    Novice player(Novice::at(23));
    ASSERT_TRUE(player.comeIn());
    for (const int step : {24, 25, 27}) {
        SCOPED_TRACE(step);
        ASSERT_TRUE(player.playTo(step));
        finger().press(player.followArrow().value());
        player.wait(1);
        finger().cancel();
        player.wait(0.1);
        EXPECT_EQ(Novice::step(), step + 1);
        EXPECT_EQ(countOf("GCPromptStep"), 1);
        EXPECT_EQ(countOf("CCSoulBallConfigLayer"), 1);
    }
}

TEST(StepLayer, AllThatIsHighlightedAroundTheBallsMayBeTapped) {
    Novice player(Novice::at(23));
    comeTo(player, 24);
    const ink::Rect highlight = player.layer()->GetTargetBox().value();
    player.tap(ink::Point{highlight.right() - 4, highlight.top() - 4});
    player.wait(1);
    EXPECT_EQ(Novice::step(), 25);
}

TEST(StepLayer, AShortDragDoesNotCountAndALongerOneBringsTheMarkerIntoView) {
    Novice player(Novice::at(32, {960, 640}));
    comeTo(player, 32);
    player.drag({500, 300}, {400, 300}, 100);
    player.wait(1);
    EXPECT_EQ(Novice::step(), 32);
    player.drag({500, 300}, {488, 300});
    player.wait(1);
    ASSERT_EQ(Novice::step(), 33);
    EXPECT_LT(player.layer()->GetTargetBox()->right(), 960);
    EXPECT_LT(Novice::arrow()->box.right(), player.layer()->GetTargetBox()->left() + 1);
}

TEST(StepLayer, NoTapReachesTheScreensBetweenTwoSteps) {
    Novice player(Novice::at(2));
    comeTo(player, 2);
    // The map's button can be tapped from the moment it begins to appear.
    const ink::Point place =
        middleOf(*player.node("CCBaseMenuBottomLayer", "m_pMenuBottomMap")->children()[0]);
    for (int frame = 0; frame < 100 && Novice::step() < 4; ++frame) {
        finger().press(place);
        finger().release(place);
        player.wait(0.02);
    }
    player.wait(1);
    EXPECT_EQ(player.posted(EVENT_SHOW_WORLD_SCENCE).size(), 1u);
    EXPECT_EQ(Novice::step(), 4);
    EXPECT_FALSE(player.seesTip());
}

TEST(StepLayer, AMissingParentScreenOrWidgetLeadsToTheLogin) {
    const std::pair<const char*, std::function<void(Novice&)>> cases[] = {
        {"parent", [](Novice&) { Post(EVENT_GC_BEGIN_GUIDE, 4); }},
        {"screen", [](Novice&) { Post(EVENT_GC_BEGIN_GUIDE, 21); }},
        {"screen, later",
         [](Novice& one) { one.screen("CCBaseMenuBottomLayer")->removeFromParent(); }},
        {"widget, later",
         [](Novice& one) {
             one.node("CCBaseMenuBottomLayer", "m_pMenuBottomMap")->setVisible(false);
         }},
        {"outside the window",
         [](Novice& one) { one.screen("CCBaseMenuBottomLayer")->setPosition(0, -200); }},
    };
    for (const auto& [what, takeAway] : cases) {
        SCOPED_TRACE(what);
        Novice player(Novice::at(12));
        comeTo(player, 13);
        takeAway(player);
        player.wait(3);
        EXPECT_TRUE(player.reads(kReLogin));
        EXPECT_EQ(countOf("CCTipLayer"), 1);
        if (Novice::step() == 13) {
            EXPECT_FALSE(Novice::arrow());
        }
        player.tap("CCTipLayer", "m_pOKMenu");
        EXPECT_TRUE(player.waitForScreen("CCLoginLayer"));
        EXPECT_FALSE(Novice::isGuided());
    }
}

TEST(StepLayer, AGroundWithoutTheGuidedCellLeadsToTheLogin) {
    Novice player(Novice::at(32));
    comeTo(player, 33);
    Game().m_pUserGroundInfo->m_Ground = "0_0";
    ASSERT_TRUE(player.playTo(35));
    player.tap(player.followArrow().value());
    player.wait(3);
    EXPECT_EQ(Novice::step(), 36);
    EXPECT_TRUE(player.reads(kReLogin));
}

TEST(StepLayer, TheGuideEventNeedsARunningGuideAndIgnoresTheAwaitedValue) {
    Player player;
    player.enterCity();
    int& next = Game().m_GuideStep = 7;
    Post(EVENT_GC_BEGIN_GUIDE, -1);
    Post(EVENT_GC_START_GUIDE);
    Post(EVENT_GC_BEGIN_GUIDE, 888);
    player.wait(1);
    EXPECT_EQ(next, 7);
    // No step has run, so no touch is kept back.
    player.tap("CCBaseMenuBottomLayer", "m_pMenuBottomMore");
    EXPECT_TRUE(player.node("CCBaseMenuBottomLayer", "m_pSideSprite")->isVisible());

    Post(EVENT_GC_BEGIN_GUIDE, 2);
    Post(EVENT_GC_STOP_GUIDE);
    player.wait(2);
    EXPECT_EQ(next, 3);
    EXPECT_FALSE(player.screen("GCPromptStep"));
}

TEST(StepLayer, TypesThatNoStepMakes) {
    Player player(Player::as("old"));
    player.enterCity();
    player.wait(0.1);
    const auto signals = [&] { return player.posted(EVENT_GC_BEGIN_GUIDE).size(); };
    const std::size_t before = signals();
    addToScene(getPromptStep(STEP_EMPTY, AT_NOTHING));
    player.screen("GCPromptStep")->removeFromParent();
    player.wait(0.02);
    EXPECT_EQ(signals(), before + 1);

    Post(EVENT_SHOW_BAIMUFANG_LAYER);
    player.wait(1);
    addToScene(getPromptStep(STEP_COLLECT, AT_LUMBER_MILL));
    const int wood = player.server.player().purse.wood;
    player.tap("CCBaimufangLayer", "m_pGainControlButton");
    player.wait(0.1);
    EXPECT_GT(player.server.player().purse.wood, wood);
    EXPECT_FALSE(player.screen("GCPromptStep"));

    Post(EVENT_SHOW_PUSH_STONE_LAYER);
    player.wait(1);
    addToScene(getPromptStep(STEP_FORMATION, AT_NOTHING));
    player.tap("CCPushStoneLayer", "m_pStone1");
    EXPECT_FALSE(player.node("CCPushStoneLayer", "m_pFunctionSpriteBg")->isVisible());
    EXPECT_TRUE(player.screen("GCPromptStep"));
}

TEST(StepLayer, ABuildingAppearsInABurstAndTakesTheLayerAway) {
    Player player;
    player.enterCity();
    ink::Sprite& mill =
        *KGlobalObject::Live<CCBaseBackLayer>()->GetBuildSprite(CCBaseBackLayer::LUMBER_MILL);
    ShowCityBuildings(false);
    EXPECT_FALSE(mill.isVisible());
    addToScene(getPromptStep(STEP_EMPTY, AT_NOTHING));
    playBaseBuildingAnimation(dynamic_cast<GCPromptStep&>(*player.screen("GCPromptStep")), mill);
    player.wait(0.1);
    EXPECT_TRUE(mill.isVisible());
    EXPECT_EQ(mill.opacity(), 0);
    player.wait(0.8);
    EXPECT_EQ(mill.opacity(), 255);
    EXPECT_TRUE(player.screen("GCPromptStep"));
    player.wait(0.2);
    EXPECT_FALSE(player.screen("GCPromptStep"));
}

TEST(StepLayer, ADesignerStartsTheGuideAtAnyStep) {
    Player player;
    player.enterCity();
    GC_CCDesignGuide({EVENT_GC_BEGIN_GUIDE, {"3"}});
    EXPECT_EQ(Game().m_GuideStep, 4);
    EXPECT_TRUE(player.screen("GCPromptStep"));
}

TEST(PromptDialogBox, BothButtonsCloseItAndTellTheGuide) {
    for (const char* button : {"m_pOKMenu", "m_pCloseMenu"}) {
        Player player;
        addToScene(GCPromptDialogBox::create());
        dynamic_cast<GCPromptDialogBox&>(*player.screen("GCPromptDialogBox"))
            .GCShowTip("主公请看！");
        player.wait(0.1);
        EXPECT_TRUE(player.reads("主公请看！"));
        player.savePicture("guide-box");
        player.tap("GCPromptDialogBox", button);
        EXPECT_FALSE(player.screen("GCPromptDialogBox"));
        EXPECT_EQ(player.posted(EVENT_GC_BEGIN_GUIDE).size(), 1u);
    }
}

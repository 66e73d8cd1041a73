#include <gtest/gtest.h>

#include "Classes/kernel/KGlobalObject.h"
#include "Classes/view/campaign/CCWorldTitleLayer.h"
#include "Classes/widgets/MessageWindow.h"
#include "engine/particles.h"
#include "tests/player/player.h"

using namespace ZR;

namespace {

constexpr const char* kWorld = "CCWorldTitleLayer";

std::string countries(std::initializer_list<int> ids) {
    std::string list;
    for (const int id : ids) {
        list += list.empty() ? "" : ",";
        list += R"({"searchSoulPointCost":5,"searchSoulCDTime":60,"castleDefId":)" +
                std::to_string(id) + "}";
    }
    return R"({"code":1,"data":[)" + list + "]}";
}

CCWorldTitleLayer& openWorld(Player& player, const std::string& reply) {
    player.server.trouble("getCastleDef", {.reply = reply});
    player.open(kWorld);
    player.wait(0.5);
    return *KGlobalObject::Live<CCWorldTitleLayer>();
}

bool burns(const ink::Node& card) {
    return std::ranges::any_of(card.children(), [](const auto& child) {
        return dynamic_cast<ink::ParticleSystem*>(child.get()) != nullptr;
    });
}

struct WorldMapTest : testing::Test {
    WorldMapTest() { player.logIn(); }
    Player player;
};

}  // namespace

TEST_F(WorldMapTest, CountriesStandOnTheirMarkersAndTheLastOneBurns) {
    const CCWorldTitleLayer& world = openWorld(player, countries({1, 14, 3}));
    EXPECT_TRUE(player.server.last("getCastleDef").has("vipLevel"));
    EXPECT_FALSE(player.screen("CCLoadingLayer"));
    EXPECT_EQ(player.posted(EVENT_GC_BEGIN_GUIDE).size(), 1u);

    const auto card = [&](int index) { return world.GC_GetWorldTitleCountry(index); };
    ASSERT_TRUE(card(2));
    EXPECT_FALSE(card(3));
    EXPECT_EQ(card(0)->position(), player.node(kWorld, "m_pCountry0")->position());
    EXPECT_EQ(card(1)->position(), ink::Point{});
    EXPECT_EQ(card(2)->position(), player.node(kWorld, "m_pCountry2")->position());
    EXPECT_FALSE(burns(*card(0)));
    EXPECT_TRUE(burns(*card(2)));
    EXPECT_EQ(Game().m_WorldTitleInfos[2].m_SearchSoulCDTime, 60);
}

TEST(WorldMap, EveryCountryIsInViewAndOpensItsOwnRegionInEveryWindow) {
    for (const ink::Size window : kAllWindows) {
        Player player({.window = window, .server = {}});
        player.logIn();
        const std::string size = std::to_string(static_cast<int>(window.width));
        openWorld(player, countries({1, 2, 3, 4}));
        player.wait(1);
        player.savePicture("world-map-" + size);

        const auto& world =
            openWorld(player, countries({1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 12, 13}));
        player.savePicture("world-map-whole-" + size);
        player.holdReplies();
        for (int i = 0; i < kRegionCount; ++i) {
            const ink::Rect card = world.GC_GetWorldTitleCountry(i)->GetCollisionRect();
            EXPECT_EQ(card.intersection({{}, window}), card) << size << " " << i;
            player.tap(card.centre());
            ASSERT_TRUE(player.waitForScreen("CCLevelLayer"));
            EXPECT_EQ(Game().m_StageChapter, i + 1);
            player.screen("CCLevelLayer")->removeFromParent();
            Post(EVENT_REMOVE_NET_INDICATOR);
            player.wait(0.1);
        }
    }
}

TEST_F(WorldMapTest, OnlyAStepOfFivePointsCancelsATap) {
    const ink::Point card =
        openWorld(player, countries({1})).GC_GetWorldTitleCountry(0)->GetCollisionRect().centre();
    player.drag(card, card + ink::Point{0, 5}, 1);
    EXPECT_TRUE(player.posted(EVENT_SHOW_DUPLICATE_LAYER).empty());
    player.drag(card, card + ink::Point{-128, -128}, 32);
    EXPECT_EQ(player.posted(EVENT_SHOW_DUPLICATE_LAYER).size(), 1u);
}

TEST_F(WorldMapTest, TheGuideSelectsACardAndHandsInTheEndOfItsTouch) {
    CCWorldTitleLayer& world = openWorld(player, countries({1, 2}));
    ink::Touch touch(world.GC_GetWorldTitleCountry(1)->GetCollisionRect().centre());
    EXPECT_FALSE(world.GC_TouchWorldTitleCountry(0, &touch));
    EXPECT_FALSE(world.GC_TouchWorldTitleCountry(2, &touch));
    EXPECT_TRUE(world.GC_TouchWorldTitleCountry(1, &touch));
    world.ccTouchEnded(&touch);
    player.wait(0.02);
    EXPECT_EQ(player.posted(EVENT_SHOW_DUPLICATE_LAYER).at(0).Int(0), 2);
}

TEST(WorldMap, AfterABadReplyTheWayHomeIsOpen) {
    const struct {
        const char* reply;
        bool tells;
        bool guideGoesOn;
    } cases[] = {
        {R"({"code":301})", true, false},
        {R"({"code":1,"data":[{"castleDefId":1},null]})", false, false},
        {R"({"code":1})", false, true},
        {R"({"data":[{"castleDefId":1}]})", false, true},
    };
    for (const auto& c : cases) {
        SCOPED_TRACE(c.reply);
        Player player;
        player.logIn();
        EXPECT_FALSE(openWorld(player, c.reply).GC_GetWorldTitleCountry(0));
        EXPECT_EQ(player.posted(EVENT_GC_BEGIN_GUIDE).size(), c.guideGoesOn);
        Screen* tip = player.screen("CCTipLayer");
        EXPECT_EQ(tip != nullptr, c.tells);
        if (tip) tip->removeFromParent();
        player.tap(kWorld, "m_pControlButtonReturnHome");
        EXPECT_EQ(player.posted(EVENT_CHECK_CLIENT_RES_VALID).size(), 1u);
    }
}

TEST_F(WorldMapTest, AnUnreadableReplyIsAskedForAgain) {
    const CCWorldTitleLayer& world = openWorld(player, "<html>");
    player.server.trouble("getCastleDef", {.reply = countries({1})});
    player.tapText(kCaptionRetry);
    EXPECT_TRUE(player.waitFor([&] { return world.GC_GetWorldTitleCountry(0) != nullptr; }));
    EXPECT_TRUE(player.waitUntilGone("CCLoadingLayer"));
}

#include <gtest/gtest.h>

#include "Classes/dispatch/GameEventProcessCenter.h"
#include "Classes/kernel/KGlobalObject.h"
#include "Classes/kernel/Post.h"
#include "Classes/records/ActivityInfo.h"
#include "Classes/records/HomeStatus.h"
#include "Classes/view/activity/CCActivityLayer.h"
#include "tests/player/player.h"

using namespace ZR;

namespace {

constexpr const char* kBar = "CCActivityLayer";

// The home city after a login. The server says that something waits at the card packs, the fruit
// machine and the worship of the hero.
class City : public Player {
  public:
    explicit City(ink::Size window = {1136, 640}, int guideStep = 39)
        : Player({window, {}}), size(window) {
        logIn();
        Game().m_GuideStep = guideStep;
        Post(EVENT_SHOW_BASE_SCENCE);
        EXPECT_TRUE(waitFor([&] { return !posted(EVENT_REMOVE_NET_INDICATOR).empty(); }));
        wait(0.2);
    }

    // Open, with these activities, as if the server had just said so.
    void openWith(const std::vector<int>& types) {
        std::string list;
        for (const int type : types)
            list += (list.empty() ? "" : ",") + ("{\"type\":" + std::to_string(type) + "}");
        answer(R"({"code":1,"data":[)" + list + "]}");
    }
    void answer(const std::string& reply) {
        bar().UpdateActivityInfo(reply);
        wait(0.2);
    }
    void tapHandle() { tap(ink::Point{edge() - 30, size.height / 2}); }
    float edge() { return bar().GetActivityBg()->position().x; }
    bool isOpen() { return edge() > 100; }
    CCActivityLayer& bar() { return *KGlobalObject::Live<CCActivityLayer>(); }

    ink::Size size;
};

// The middle of the icon at that place of the list.
ink::Point iconAt(City& city, int place) {
    const auto at = [&](const char* marker) { return city.node(kBar, marker)->position(); };
    const ink::Point first = at("m_pSpritePosition1");
    const ink::Point down = at("m_pSpritePosition2") - first;
    const ink::Point left = at("m_pSpritePosition3") - first;
    const int column = place / 3;
    return city.bar().GetActivityBg()->toWindow(first + down * static_cast<float>(place % 3) +
                                                left * static_cast<float>(column));
}

}  // namespace

// The pictures are for people to look at: activities-960.png, activities-960-open.png and so on.
TEST(ActivityBar, OpensWithWhatTheServerOffers) {
    for (const ink::Size window : kAllWindows) {
        City city(window);
        const std::string name = "activities-" + std::to_string(static_cast<int>(window.width));
        city.wait(1.7);
        city.savePicture(name);
        city.tapHandle();
        city.click({city.edge() - 30, 320});  // while the list is on its way
        EXPECT_TRUE(city.waitFor([&] { return city.isOpen(); }));
        city.wait(0.5);
        city.savePicture(name + "-open");
        EXPECT_EQ(city.server.count("getEventMenuDef"), 1);
        city.tapHandle();
        city.wait(0.2);
        EXPECT_FALSE(city.isOpen());
    }
}

TEST(ActivityBar, ShowsUpToTwelveIcons) {
    City city;
    for (int count = 1; count <= 12; ++count) {
        city.openWith(std::vector<int>(count, 3));
        EXPECT_GE(iconAt(city, count - 1).x, 42) << count;  // half its width
        if (count == 1 || count == 3 || count == 12)
            city.savePicture("activities-" + std::to_string(count) + "-icons");
    }
}

TEST(ActivityBar, IconsOpenTheirActivities) {
    const struct {
        int type;
        EventId event;
    } activities[] = {
        {ACTIVITY_CARD_PACKS, EVENT_SHOW_TEAR_PACK_LAYER},
        {ACTIVITY_FRUIT_MACHINE, EVENT_SHOW_AUTO_MAT_LAYER},  // transparent under its mark
        {ACTIVITY_PROMOTION_CODE, EVENT_SHOW_GIFT_LAYER},
        {ACTIVITY_NOTICES, EVENT_SHOW_LOGIN_ANNOUNCEMENT_LAYER},
        {ACTIVITY_WORSHIP, EVENT_SHOW_CAN_BAI_LAYER},
        {ACTIVITY_WINE, EVENT_SHOW_QMZJ_LAYER},
        {ACTIVITY_WORD_WAR, EVENT_SHOW_WORDS_WAR_LAYER},
        {ACTIVITY_LOGIN_PRIZES, EVENT_SHOW_KEEP_LOGING_PRIZE_LAYER},
    };
    for (const auto& [type, event] : activities) {
        City city;
        city.openWith({11, type});  // the first one is unknown, and its place stays free
        city.tap(iconAt(city, 1));
        EXPECT_EQ(city.posted(event).size(), 1u) << type;
    }
}

TEST(ActivityBar, TheGauntletEndsWithTheHundredthStage) {
    City city;
    city.openWith({ACTIVITY_GAUNTLET});
    city.tap(iconAt(city, 0));
    EXPECT_TRUE(city.waitFor([&] { return !city.posted(EVENT_SHOW_GGZJ_LAYER).empty(); }));
    EXPECT_EQ(Game().m_pGGZJInfo->m_SoulIdList.size(), 1u);
    city.answer(R"({"code":1,"data":{"guoGuanZhanJiangInfo":{"stageComplete":99}}})");
    EXPECT_TRUE(city.posted(EVENT_SHOW_GGZJ_WIN_LAYER).empty());
    city.answer(R"({"code":1,"data":{"guoGuanZhanJiangInfo":{"stageComplete":100}}})");
    EXPECT_EQ(city.posted(EVENT_SHOW_GGZJ_WIN_LAYER).size(), 1u);
}

TEST(ActivityBar, ASpentActivityLosesItsMark) {
    City city;
    ink::Node* drawer = city.bar().GetActivityBg();
    ActivityStatusInfo& waiting = *Game().m_pActivityStatusInfo;
    waiting = {.m_FruitMachineStatus = 1, .m_WorshipHeroStatus = 1};
    const ink::Node* arrow = city.node(kBar, "m_pArrowSprite");

    ClearActivityMark(ACTIVITY_WORSHIP);  // nothing blinks on the closed bar
    EXPECT_EQ(waiting.m_WorshipHeroStatus, 1);
    city.openWith({ACTIVITY_CARD_PACKS, ACTIVITY_WORSHIP, ACTIVITY_FRUIT_MACHINE});
    EXPECT_FALSE(drawer->childByTag(ACTIVITY_CARD_PACKS));
    ASSERT_TRUE(drawer->childByTag(ACTIVITY_WORSHIP));
    ClearActivityMark(ACTIVITY_WORSHIP);
    EXPECT_FALSE(drawer->childByTag(ACTIVITY_WORSHIP));
    EXPECT_TRUE(drawer->childByTag(ACTIVITY_FRUIT_MACHINE));
    EXPECT_EQ(waiting.m_WorshipHeroStatus, 0);
    ClearActivityMark(ACTIVITY_FRUIT_MACHINE);
    city.savePicture("activities-spent");  // three icons, none of them missing
    EXPECT_TRUE(arrow->isVisible());
    city.tapHandle();
    city.wait(0.2);
    EXPECT_FALSE(arrow->isVisible());
}

TEST(ActivityBar, ADoubleClickOpensItAndNoIcon) {
    City city;
    city.wait(1.7);
    city.clickImpatiently();
    city.tapHandle();
    city.wait(0.5);
    EXPECT_TRUE(city.isOpen());
    EXPECT_FALSE(city.screen("CCWebViewLayer"));
}

TEST(ActivityBar, StaysClosedAndUsableAfterAFailure) {
    City city;
    for (const char* how : {"empty", "201"}) {
        server::Trouble trouble = *server::Trouble::read(how);
        trouble.times = 1;
        city.server.trouble("getEventMenuDef", trouble);
        city.tapHandle();
        ASSERT_TRUE(city.waitForScreen("CCTipLayer")) << how;
        city.screen("CCTipLayer")->removeFromParent();
        EXPECT_FALSE(city.isOpen()) << how;

        city.tapHandle();
        EXPECT_TRUE(city.waitFor([&] { return city.isOpen(); })) << how;
        Post(EVENT_CLOSE_ACTIVITY_LAYER);
        Post(EVENT_CLOSE_ACTIVITY_LAYER);
        city.wait(0.2);
        EXPECT_FLOAT_EQ(city.edge(), 0.15f * 504);
    }
}

TEST(ActivityBar, KeepsTapsBetweenItsIconsFromTheCity) {
    City city;
    const struct {
        int icons;
        float reach;
    } cases[] = {{2, 268}, {4, 349}, {7, 349}, {12, 511}};
    const auto claims = [&](float x, float y) {
        return city.bar().ccTouchBegan(ink::make<ink::Touch>(ink::Point{x, y}).get());
    };
    EXPECT_FALSE(claims(100, 320));
    for (const auto& [icons, reach] : cases) {
        city.openWith(std::vector<int>(icons, 3));
        EXPECT_TRUE(claims(reach - 1, 160)) << icons;
        EXPECT_FALSE(claims(reach + 1, 160)) << icons;
        EXPECT_FALSE(claims(50, 140)) << icons;  // below
    }
}

TEST(ActivityBar, IsHiddenDuringTheGuide) {
    for (const int step : {38, 39}) {
        City city({1136, 640}, step);
        EXPECT_EQ(city.bar().isVisible(), step == 39);
    }
}

TEST(ActivityBar, LeavesOutWhatHasNoPlace) {
    City city({960, 640});
    city.openWith(std::vector<int>(200, 1));
    EXPECT_TRUE(city.isOpen());
    EXPECT_LE(city.bar().GetActivityBg()->boundingBox().left(), 1);
    city.tapHandle();
    city.wait(0.2);
    EXPECT_FALSE(city.isOpen());
}

TEST(ActivityBar, NoMarkOutlivesItsIcon) {
    City city;
    Game().m_pActivityStatusInfo->m_CardPackStatus = 1;
    city.openWith({ACTIVITY_CARD_PACKS, ACTIVITY_CARD_PACKS});
    city.tapHandle();
    city.wait(0.2);
    city.openWith({ACTIVITY_NOTICES});
    ASSERT_FALSE(city.bar().GetActivityBg()->childByTag(ACTIVITY_CARD_PACKS));
    ClearActivityMark(ACTIVITY_CARD_PACKS);  // the bottom bar opens the packs too
}

TEST(ActivityBar, ATouchHandedInReachesOnlyTheCardPacks) {
    City city;
    const auto press = [&](int place) {
        const auto touch = ink::make<ink::Touch>(iconAt(city, place));
        const bool isTaken = city.bar().GC_TearPackMenuTouchBegin(touch.get());
        city.bar().GC_TearPackMenuTouchEnd(touch.get());
        city.wait(0.02);
        return isTaken;
    };
    EXPECT_FALSE(press(1));
    city.openWith({ACTIVITY_PROMOTION_CODE, ACTIVITY_CARD_PACKS});
    EXPECT_FALSE(press(0));
    EXPECT_TRUE(press(1));
    EXPECT_TRUE(city.posted(EVENT_SHOW_GIFT_LAYER).empty());
    EXPECT_EQ(city.posted(EVENT_SHOW_TEAR_PACK_LAYER).size(), 1u);
}

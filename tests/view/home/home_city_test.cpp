#include <gtest/gtest.h>

#include <random>

#include "Classes/dispatch/GameEventProcessCenter.h"
#include "Classes/kernel/KGlobalObject.h"
#include "Classes/kernel/Post.h"
#include "Classes/records/Buildings.h"
#include "Classes/records/ConstantInfo.h"
#include "Classes/records/HomeStatus.h"
#include "Classes/records/JuhundingSoulInfo.h"
#include "Classes/records/StoneSpriteInfo.h"
#include "Classes/records/UserGroundInfo.h"
#include "Classes/view/home/CCBaseBackLayer.h"
#include "engine/director.h"
#include "engine/text_field.h"
#include "tests/player/player.h"
#include "tests/server/local_time.h"

using namespace ZR;

namespace {

constexpr int kAfterGuide = 39;

// The home city as it stands after a login.
class HomeCity : public Player {
  public:
    explicit HomeCity(const char* kind = "new", ink::Size window = {1136, 640},
                      int guideStep = kAfterGuide)
        : Player(as(kind, window)), me(logIn()) {
        Game().m_GuideStep = guideStep;
        Post(EVENT_SHOW_BASE_SCENCE);
        EXPECT_TRUE(waitFor([&] { return !posted(EVENT_REMOVE_NET_INDICATOR).empty(); }));
        wait(0.2);
    }

    CCBaseBackLayer& town() const { return *KGlobalObject::Live<CCBaseBackLayer>(); }
    ink::Sprite& building(int index) const { return *town().GetBuildSprite(index); }
    void update() {
        Post(EVENT_UPDATE_BASE_INFO);
        wait(0.02);
    }
    // What stands on the wall.
    template <class T>
    std::vector<T*> onWall() const {
        std::vector<T*> found;
        for (const auto& child : building(CCBaseBackLayer::TOWN_WALL).children()) {
            if (auto* one = dynamic_cast<T*>(child.get())) found.push_back(one);
        }
        return found;
    }

    PlayerData& me;
};

bool shows(const ink::Sprite& sprite, const std::string& picture) {
    return sprite.texture() == ink::TextureCache::instance().load(picture).get();
}

}  // namespace

TEST(HomeCity, IsFreeToBeTappedWhenTheTestPlayerHasEntered) {
    for (const char* kind : {"new", "old"}) {
        Player player(Player::as(kind));
        EXPECT_NE(player.enterCity().m_AvatarId, 0);
        for (const auto& screen : GameEventProcessCenter::LiveScreens())
            EXPECT_LT(screen->z(), Z_DIALOG) << screen->ClassName();
        EXPECT_TRUE(player.screen("CCBaseMenuBottomLayer"));
    }
}

// The pictures are for people to look at: home-old-1136.png, home-old-1136-right.png and so on.
TEST(HomeCity, StandsInEveryWindow) {
    for (const ink::Size window : kAllWindows) {
        for (const char* kind : {"new", "old"}) {
            HomeCity city(kind, window);
            for (const char* bar : {"CCBaseMenuTopLayer", "CCBaseMenuBottomLayer"})
                EXPECT_TRUE(city.screen(bar)) << bar;
            for (const char* cover : {"CCLoadingLayer", "NetIndicator"})
                EXPECT_FALSE(city.screen(cover)) << cover;
            EXPECT_EQ(city.posted(EVENT_TALKING_DATA_ACCOUNT).at(0).Text(0),
                      "userId_" + city.me.m_UserId + "_level_" + std::to_string(city.me.m_Level));
            if (city.screen("GCWelcomDialog")) {
                city.savePicture("home-bubble");
                city.tap(ink::Point{500, 300});
            }
            city.wait(8);
            EXPECT_EQ(city.posted(EVENT_REQUEST_MARQUEE_INFO).size(), 1u);
            const std::string name =
                std::string("home-") + kind + "-" + std::to_string(static_cast<int>(window.width));
            city.savePicture(name);
            city.drag({800, 300}, {100, 300});
            city.savePicture(name + "-right");
        }
    }
}

TEST(HomeCity, BuildingsLookLikeTheirLevel) {
    HomeCity city;
    for (const auto& [level, number] : {std::pair{0, 1}, {2, 1}, {3, 2}, {8, 4}, {9, 5}, {30, 5}}) {
        Game().m_pZhongjunzhang->m_Level = level;
        Game().m_pWujinpu->m_Level = level;
        city.update();
        const std::string end = std::to_string(number);
        EXPECT_TRUE(
            shows(city.building(CCBaseBackLayer::HEADQUARTERS), "dabenying" + end + ".png"));
        EXPECT_TRUE(shows(city.building(CCBaseBackLayer::TOWN_WALL), "chengqiang" + end + ".png"));
        EXPECT_TRUE(shows(city.building(CCBaseBackLayer::HARDWARE_SHOP), "wujinpu" + end + ".png"));
        EXPECT_TRUE(shows(*city.town().GetBgSprite(), "bg_base" + end + ".jpg")) << level;
    }
    Juhunding& cauldron = *Game().m_pJuhunding;
    for (const auto& [status, points, number] :
         {std::tuple{7, 10, 3}, {7, 9, 1}, {0, 10, 1}, {99, 10, 1}}) {  // there is no picture 34
        cauldron = {status, 10, points, {}};
        city.update();
        EXPECT_TRUE(shows(city.building(CCBaseBackLayer::SOUL_CAULDRON),
                          "xianglu" + std::to_string(number) + ".png"))
            << status;
    }
}

TEST(HomeCity, BuildingsComeWithTheGuide) {
    for (const auto& [step, camp, cauldron] :
         {std::tuple{0, 0, 0}, {16, 0, 1}, {38, 0, 1}, {39, 1, 1}}) {
        const HomeCity city("new", {1136, 640}, step);
        EXPECT_TRUE(shows(city.building(CCBaseBackLayer::HEADQUARTERS), "dabenying1.png"));
        EXPECT_TRUE(shows(city.building(CCBaseBackLayer::SUPPLY_CAMP),
                          "zizhongying" + std::to_string(camp) + ".png"));
        EXPECT_TRUE(shows(city.building(CCBaseBackLayer::SOUL_CAULDRON),
                          "xianglu" + std::to_string(cauldron) + ".png"));
        EXPECT_EQ(city.building(CCBaseBackLayer::SUPPLY_CAMP).hasActions(), step >= kAfterGuide);
    }
}

TEST(HomeCity, ATapOpensABuilding) {
    HomeCity city;
    const struct {
        int building, guideNumber;
        EventId event;
    } cases[] = {
        {CCBaseBackLayer::HEADQUARTERS, 4, EVENT_SHOW_ZHONGJUNZHANG_LAYER},
        {CCBaseBackLayer::SUPPLY_CAMP, 1, EVENT_SHOW_ZIZHONGYING_LAYER},
        {CCBaseBackLayer::WEAPON_LIBRARY, 5, EVENT_SHOW_MAGIC_LIBRARY_LAYER},
        {CCBaseBackLayer::SOUL_INN, 7, EVENT_SHOW_ASTROLOGY_LAYER},
        {CCBaseBackLayer::LUMBER_MILL, 2, EVENT_SHOW_BAIMUFANG_LAYER},
        {CCBaseBackLayer::HARDWARE_SHOP, 3, EVENT_SHOW_WUJINPU_LAYER},
        {CCBaseBackLayer::SOUL_CAULDRON, 6, EVENT_SHOW_JUHUNDING_LAYER},
    };
    for (const auto& [building, guideNumber, event] : cases) {
        const ink::Point place = middleOf(city.building(building));
        const auto touch = ink::make<ink::Touch>(place);
        for (int number = 0; number <= 8; ++number)
            EXPECT_EQ(city.town().GC_TouchBuild(number, touch.get()), number == guideNumber);
        city.town().GC_OnMenuItemClicked(touch.get());
        city.wait(0.02);
        EXPECT_EQ(city.posted(event).size(), 1u) << building;
    }
}

TEST(HomeCity, TheSealedCauldronCountsDownAndOpensAtZero) {
    HomeCity city;
    const auto tapCauldron = [&] {
        city.tap(middleOf(city.building(CCBaseBackLayer::SOUL_CAULDRON)));
        return city.posted(EVENT_SHOW_JUHUNDING_LAYER).size();
    };
    Game().m_pJuhunding->m_CountDownOfSearchSoul = Countdown(2);
    city.wait(0.02);
    EXPECT_TRUE(city.reads("0时0分2秒"));
    EXPECT_EQ(tapCauldron(), 0u);
    EXPECT_TRUE(city.posted(EVENT_SHOW_SOUL_PROMPT_LAYER).empty());
    Game().m_pJuhundingSoulInfo.Make().m_SoulDefId = 66;
    EXPECT_EQ(tapCauldron(), 0u);
    ASSERT_EQ(city.posted(EVENT_SHOW_SOUL_PROMPT_LAYER).size(), 1u) << "it still waits";
    city.screen("CCSoulPromptLayer")->removeFromParent();
    Game().m_pJuhundingSoulInfo->m_SoulDefId = 0;
    city.wait(1);
    EXPECT_TRUE(city.reads("0时0分1秒"));
    city.wait(1);
    EXPECT_FALSE(city.reads("0时0分"));
    EXPECT_EQ(tapCauldron(), 1u);
}

TEST(HomeCity, TheMapIsDraggedToTheLeftOnly) {
    HomeCity city;
    const auto mapX = [&] { return city.town().GetBgSprite()->position().x; };
    const float start = mapX();
    const float end = 1136 - city.town().GetBgSprite()->contentSize().width / 2;
    const ink::Point hall = middleOf(city.building(CCBaseBackLayer::HEADQUARTERS));

    city.drag(hall, hall + ink::Point{16, 0}, 4);  // small steps stay a tap
    EXPECT_EQ(mapX(), start);
    EXPECT_EQ(city.posted(EVENT_SHOW_ZHONGJUNZHANG_LAYER).size(), 1u);
    city.screen("CCZhongjunzhangLayer")->removeFromParent();
    ASSERT_TRUE(city.waitUntilGone("NetIndicator"));

    city.drag(hall, hall - ink::Point{5, 0}, 1);
    EXPECT_EQ(mapX(), start - 5);
    city.drag({100, 300}, {900, 300});
    EXPECT_EQ(mapX(), start);
    city.drag({1000, 300}, {100, 300});
    EXPECT_EQ(mapX(), end);
    EXPECT_EQ(city.posted(EVENT_SHOW_ZHONGJUNZHANG_LAYER).size(), 1u);

    // What can be tapped moves along; the marker is the first thing on the wall.
    city.tap(middleOf(*city.building(CCBaseBackLayer::TOWN_WALL).children().front()));
    EXPECT_EQ(city.posted(EVENT_SHOW_PUSH_STONE_LAYER).size(), 1u);
}

TEST(HomeCity, EveryCellOfTheDrillGroundOpensTheFormation) {
    HomeCity city;
    city.drag({1000, 300}, {100, 300});
    const auto cells = city.onWall<GroundInfor>();
    ASSERT_EQ(cells.size(), 18u);
    for (const auto& cell : cells) {
        ink::Touch touch(cell->parent()->toWindow(cell->position()));
        EXPECT_TRUE(KGlobalObject::Live<CCBaseBackLayer>()->GC_TouchPush(&touch));
    }
}

TEST(HomeCity, TheDrillGroundShowsWeedsAndStatues) {
    HomeCity city;
    Game().m_pUserGroundInfo->m_Ground = "0_0_0_1_0_x";
    StoneSpriteInfo statue;
    statue.m_StoneFighterId = "77";
    statue.m_StoneFighterDefId = 3;
    statue.m_Level = 25;
    statue.m_X = 2;
    statue.m_Y = 1;
    StoneSpriteInfo outside = statue;
    outside.m_Y = 9;
    Game().m_StoneSpriteInfos = {statue, outside};
    Post(EVENT_GC_SHOW_BASE_HOME_STONE);  // takes away what stood there
    city.wait(0.02);

    const auto cells = city.onWall<GroundInfor>();
    const auto statues = city.onWall<StoneStateSprite>();
    ASSERT_EQ(cells.size(), 6u);
    ASSERT_EQ(statues.size(), 2u);
    const float row = 0.091f * city.building(CCBaseBackLayer::TOWN_WALL).contentSize().height;
    EXPECT_EQ(cells[3]->position().x, cells[0]->position().x);
    EXPECT_NEAR(cells[3]->position().y, cells[0]->position().y - row, 0.01);
    const std::vector<int> states{0, 4, 0, 1, 0, 0};
    for (std::size_t i = 0; i < cells.size(); ++i) {
        EXPECT_EQ(cells[i]->m_GroundState, states[i]) << i;
        EXPECT_EQ(cells[i]->childByTag(TAG_GROUND_WEED) != nullptr, i == 3) << i;
    }
    EXPECT_EQ(statues[0]->position().x, cells[1]->position().x);
    EXPECT_EQ(statues[0]->GetStoneId(), "77");
    EXPECT_FALSE(statues[0]->GetStoneLevelNumber()->isVisible());
    EXPECT_EQ(Game().m_pUserGroundInfo->m_Ground, "0_0_0_1_0_x");
}

TEST(HomeCity, BuildingsPulseUntilTheirYieldIsCollected) {
    HomeCity city;
    ink::Sprite& mill = city.building(CCBaseBackLayer::LUMBER_MILL);
    city.wait(0.3);
    EXPECT_NE(mill.scaleY(), 1);
    city.town().BuildStatusAction();  // changes nothing: it pulses already

    const char* screen = "CCBaimufangLayer";
    city.tap(middleOf(mill));
    ASSERT_TRUE(city.waitFor([&] {
        const ink::Node* window = city.node(screen, "m_pBgSprite");
        return window && window->isVisible();
    }));
    city.wait(0.3);
    city.tap(screen, "m_pGainControlButton");
    EXPECT_TRUE(city.waitFor([&] { return !mill.hasActions(); }));
    EXPECT_EQ(mill.scaleY(), 1);
    EXPECT_TRUE(city.building(CCBaseBackLayer::HARDWARE_SHOP).hasActions());

    city.tap(screen, "m_pGainQuickControlButton");  // gold brings the next
    city.wait(0.3);
    city.tap("MessageWindow", "m_pOKMenu");
    EXPECT_TRUE(city.waitFor([&] { return mill.hasActions(); }));
}

TEST(HomeCity, GreetsAPlayerOfLevelTenOnce) {
    HomeCity city("old");
    EXPECT_TRUE(city.reads("竞技场现在开放了"));
    city.tap(ink::Point{500, 300});
    EXPECT_FALSE(city.screen("GCWelcomDialog"));
    EXPECT_EQ(city.posted(EVENT_GC_BEGIN_GUIDE).size(), 2u);  // and one from the set-up
    Post(EVENT_RESET_BASE_SCENCE);
    EXPECT_TRUE(city.waitFor([&] { return city.posted(EVENT_REMOVE_NET_INDICATOR).size() > 1; }));
    EXPECT_FALSE(city.reads("竞技场现在开放了"));
}

TEST(HomeCity, TheGreetingWaitsBeneathTheLoginPrize) {
    HomeCity city("old");
    city.show(EVENT_SHOW_KEEP_LOGING_PRIZE_LAYER);
    city.press("CCKeepLogingPrizeLayer", "m_pControlButtonGetPrize");
    EXPECT_FALSE(city.screen("CCKeepLogingPrizeLayer"));
    city.tap("CCTipLayer", "m_pCloseMenu");  // refused: today's is taken
    city.wait(0.5);
    EXPECT_TRUE(city.screen("GCWelcomDialog"));
    city.tap(ink::Point{500, 300});
    EXPECT_FALSE(city.screen("GCWelcomDialog"));
}

TEST(HomeCity, AskingAgainAfterABadReplyBuildsOneTown) {
    HomeCity city;
    const std::size_t nodes = city.town().GetBgSprite()->children().size();
    city.town().UpdateBaseHome("<html>");
    city.wait(0.02);
    EXPECT_EQ(city.posted(EVENT_SHOW_RETRY_LAYER).size(), 1u);
    EXPECT_TRUE(city.town().Retry());
    EXPECT_TRUE(city.waitFor([&] { return city.posted(EVENT_REMOVE_NET_INDICATOR).size() > 2; }));
    city.wait(0.2);
    EXPECT_EQ(city.town().GetBgSprite()->children().size(), nodes);
    EXPECT_FALSE(city.screen("CCLoadingLayer"));
    EXPECT_TRUE(Game().m_BaseSetupSteps.empty());
}

TEST(HomeCity, APaymentWhileItLoadsDoesNotHideAFailure) {
    Player player;
    player.logIn();
    player.holdReplies();
    Post(EVENT_SHOW_BASE_SCENCE);
    ASSERT_TRUE(player.waitForScreen("CCLoadingLayer"));
    Post(EVENT_PAY_SUCESS_INFO);
    player.wait(0.1);
    player.reply(PACK_BASE_HOME, "<html>");
    EXPECT_TRUE(player.screen("CCReTryLayer"));
}

TEST(HomeCity, ANewDayBringsAFreshCityOnceThePlayerHasHisHandsFree) {
    Player::Options options = Player::as("old");
    options.server.clock = [] { return localTime(1, 23, 30); };
    Player player(options);
    player.enterCity();
    const auto arrivals = [&] { return player.server.count("getUserInfoForHome"); };
    const int before = arrivals();
    player.show(EVENT_SHOW_TALK_LAYER);
    player.minimise(std::chrono::hours(8));
    const ink::Point place{500, 300};
    ink::TouchDispatcher::instance().press(place);
    player.wait(3);
    EXPECT_EQ(arrivals(), before) << "in the middle of a drag";
    ink::TouchDispatcher::instance().release(place);
    player.tap("CCTalkLayer", "m_pChatInputBgSprite");
    player.type("hello");
    ink::TextInput::instance().press(ink::TextInput::Key::Return);
    player.wait(3);
    EXPECT_EQ(arrivals(), before) << "with a line that isn't sent";
    player.tap("CCTalkLayer", "m_pMenuSend");
    player.wait(3);
    EXPECT_EQ(arrivals(), before + 1);
    EXPECT_FALSE(player.screen("CCTalkLayer"));
    EXPECT_TRUE(player.screen("CCKeepLogingPrizeLayer"));
    player.wait(5);
    EXPECT_EQ(arrivals(), before + 1);
}

TEST(HomeCity, AClientAheadOfTheServerGetsTheNewDay) {
    Player::Options options = Player::as("old");
    options.server.clock = [] { return localTime(1, 23, 59); };
    Player player(options);
    player.enterCity();
    Game().m_pConstantInfo->m_ServerTimeOffset += 90;
    player.wait(70);
    EXPECT_TRUE(player.screen("CCKeepLogingPrizeLayer"));
}

// Taps and drags all over the city and whatever opens from it, while the server has its troubles.
TEST(HomeCity, NothingStaysBusyForEver) {
    HomeCity city("old");
    std::mt19937 dice(7);
    const auto upTo = [&](unsigned limit) { return static_cast<float>(dice() % limit); };
    for (const char* trouble : {"nonsense", "empty", "205", "201", "nodata", "late:50"}) {
        server::Trouble some = *server::Trouble::read(trouble);
        some.times = 3;
        city.server.trouble("*", some);
        for (int i = 0; i < 200; ++i) {
            const ink::Point place{upTo(1136), upTo(640)};
            if (i % 5 == 0) city.drag(place, {upTo(1136), upTo(640)}, 3);
            city.tap(place);
            city.wait(upTo(10) / 50);
            const std::string top = GameEventProcessCenter::LiveScreens().front()->ClassName();
            for (const char* close : {"m_pCloseMenu", "m_pMenuClose"}) {
                if (i % 4 == 0 && city.node(top, close)) city.tap(top, close);
            }
        }
        for (const char* cover : {"NetIndicator", "CCLoadingLayer"})
            EXPECT_TRUE(city.waitUntilGone(cover)) << trouble;
    }
}

#include <gtest/gtest.h>

#include "Classes/dispatch/GameEventProcessCenter.h"
#include "Classes/kernel/KGlobalObject.h"
#include "Classes/kernel/Post.h"
#include "Classes/records/HomeStatus.h"
#include "Classes/records/MessageInfo.h"
#include "Classes/records/SoulInfo.h"
#include "Classes/view/menu/CCBaseMenuBottomLayer.h"
#include "Classes/view/menu/CCBaseMenuTopLayer.h"
#include "Classes/view/menu/MarQueeText.h"
#include "engine/director.h"
#include "engine/sprite.h"
#include "tests/player/player.h"

using namespace ZR;

namespace {

constexpr const char* kTop = "CCBaseMenuTopLayer";
constexpr const char* kBottom = "CCBaseMenuBottomLayer";

// The home city's bars over a bare ground, for a player who has come some way.
class City : public Player {
  public:
    explicit City(ink::Size window = {1136, 640}) : Player({window, {}}), me(logIn()) {
        me.m_AvatarId = 2;
        me.m_Name = "常山赵子龙";
        me.m_Level = 28;
        me.m_VipLevel = 3;
        me.m_Exp = 1620;
        me.m_ExpCurrent = 1000;
        me.m_ExpNextNum = 2000;
        me.m_Money = 1284000;
        me.m_Gold = 1260;
        me.m_Wood = 36200;
        me.m_Mineral = 28750;
        me.m_Hp = 80;
        me.m_HpMax = 100;
        me.m_CountDownOfRecoverHp = Countdown(330);
        Game().m_GuideStep = 40;
        for (const auto& [id, ball] : {std::pair{3, 1}, {62, 2}, {117, 4}, {5, 9}})
            Game().m_SoulInfos.push_back(soul(id, ball));
        for (const int ball : {0, 1, 2, 3, 4, 6}) {
            Game().m_DragonBoneInfos.emplace_back();
            Game().m_DragonBoneInfos.back().m_OrderId = ball;
        }
    }

    void build() {
        ink::Scene* scene = GameEventProcessCenter::SwitchToEmptyScene();
        const auto ground = ink::Sprite::create("bg_base1.jpg");
        ground->setPosition(scene->contentSize().width / 2, scene->contentSize().height / 2);
        scene->addChild(ground);
        setUp();
    }
    void setUp() {
        Game().m_BaseSetupSteps = {0, 1, 2, 3};
        Post(EVENT_GC_SHOW_HIDE_NODE);
        wait(0.04);
    }
    void openMore() { press(kBottom, "m_pMenuBottomMore"); }

    static SoulInfo soul(int id, int ball) {
        SoulInfo info;
        info.m_SoulId = std::to_string(1000 + id);
        info.m_SoulDefId = id;
        info.m_Position = 1;
        info.m_OrderId = ball;
        info.m_MaxWeaponStar = 4;
        return info;
    }

    PlayerData& me;
};

bool isInWindow(const ink::Node& node) {
    const ink::Size window = ink::Director::instance().winSize();
    const ink::Size size = node.contentSize();
    const ink::Point low = node.toWindow({0, 0});
    const ink::Point high = node.toWindow({size.width, size.height});
    return low.x >= 0 && low.y >= 0 && high.x <= window.width && high.y <= window.height;
}

}  // namespace

// The pictures are for people to look at: bars-960.png, bars-960-more.png and so on.
TEST(MenuBars, FitEveryWindow) {
    for (const ink::Size window : kAllWindows) {
        City city(window);
        Game().m_pActivityStatusInfo.Make().m_FightStatus = 1;
        city.build();
        Post(EVENT_REQUEST_MARQUEE_INFO);
        EXPECT_TRUE(city.waitFor([&] { return !Game().m_MarQueeInfos.empty(); }));
        city.wait(4);
        const std::string name = "bars-" + std::to_string(static_cast<int>(window.width));
        city.savePicture(name);
        city.openMore();
        city.savePicture(name + "-more");
        for (const char* button :
             {"m_pMenuBottomMore", "m_pMenuBottomAthletics", "m_pMenuBottomAchieve",
              "m_pMenuBottomSystem", "m_pMenuBottomStrengthen"}) {
            const auto& items = city.node(kBottom, button)->children();
            EXPECT_TRUE(isInWindow(*items.at(0))) << button << " at " << window.width;
        }
    }
}

TEST(MenuBars, ShowWhatThePlayerHas) {
    City city;
    city.build();
    for (const char* text : {"常山赵子龙", "VIP3", "28", "1284000", "5分30秒", "曹操"})
        EXPECT_TRUE(city.reads(text)) << text;
    EXPECT_FLOAT_EQ(city.node(kTop, "m_pBloodSprite")->scaleX(), 0.8f);
    EXPECT_FLOAT_EQ(city.node(kBottom, "m_pExpSprite")->scaleX(), 0.62f);
    EXPECT_FALSE(city.node(kBottom, "m_pChain4")->isVisible());
    EXPECT_TRUE(city.node(kBottom, "m_pChain5")->isVisible());

    Game().m_SoulInfos.clear();
    city.me.m_Hp = 120;  // more than the cap
    city.me.m_ExpNextNum = city.me.m_ExpCurrent;
    Post(EVENT_UPDATE_BASE_MENU);
    city.wait(0.02);
    EXPECT_FALSE(city.reads("曹操"));
    EXPECT_FALSE(city.reads("5分30秒"));
    EXPECT_FLOAT_EQ(city.node(kTop, "m_pBloodSprite")->scaleX(), 1);
    EXPECT_FLOAT_EQ(city.node(kBottom, "m_pExpSprite")->scaleX(), 0);
}

TEST(MenuBars, ButtonsOpenTheirScreens) {
    const struct {
        const char* bar;
        const char* button;
        EventId event;
    } buttons[] = {
        {kTop, "m_pMenuHead", EVENT_SHOW_ROLE_INFO_LAYER},
        {kTop, "m_pVip", EVENT_SHOW_VIP_LAYER},
        {kTop, "m_pRaiders", EVENT_SHOW_RAIDER_LAYER},
        {kBottom, "m_pMenuBottomMap", EVENT_SHOW_WORLD_SCENCE},
        {kBottom, "m_pMenuBottomAthletics", EVENT_SHOW_JJC_SELECT_LAYER},
        {kBottom, "m_pMenuBottomStrengthen", EVENT_SHOW_STRONG_LAYER},
        {kBottom, "m_pMenuBottomSystem", EVENT_SHOW_SET_INFO_LAYER},
        {kBottom, "m_pMenuBottomRank", EVENT_SHOW_RANK_LAYER},
        {kBottom, "m_pMenuBottomSocial", EVENT_SHOW_TALK_LAYER},
        {kBottom, "m_pMenuBottomAchieve", EVENT_SHOW_ACHIEVEMENT_LAYER},
    };
    for (const auto& [bar, button, event] : buttons) {
        City city;
        city.build();
        city.openMore();
        city.tap(bar, button);
        EXPECT_EQ(city.posted(event).size(), 1u) << button;
    }
    City city;
    city.build();
    city.tap(ink::Point{300, 200});  // the city above the strip of souls
    city.tap(ink::Point{490, 60});   // the bar beside it
    EXPECT_TRUE(city.posted(EVENT_SHOW_SOUL_BALL_CONFIG_LAYER).empty());
    city.tap(ink::Point{10, 10});
    EXPECT_EQ(city.posted(EVENT_SHOW_SOUL_BALL_CONFIG_LAYER).size(), 1u);
}

TEST(MenuBars, TheSidePanelMovesOnceATap) {
    City city;
    city.build();
    ink::Node* panel = city.node(kBottom, "m_pSideSprite");
    const ink::Node& more = *city.node(kBottom, "m_pMenuBottomMore")->children().front();
    for (const float part : {0.2f, 0.8f})  // the second while it moves
        city.click(more.toWindow(more.contentSize().at({part, 0.5f})));
    city.wait(0.5);
    EXPECT_FLOAT_EQ(panel->position().y, 0.12f * 640);
    city.openMore();
    EXPECT_FLOAT_EQ(panel->position().y, -0.8f * 640);
}

TEST(MenuBars, TheArenaBlinksOnceThePlayerKnowsIt) {
    const struct {
        int level;
        int isKnown;
        bool blinks;
    } cases[] = {{9, 0, true}, {12, 0, false}, {12, 1, true}};
    for (const auto& [level, isKnown, blinks] : cases) {
        City city;
        city.me.m_Level = level;
        Game().m_pActivityStatusInfo.Make().m_FightPlayerStatus = 1;
        KGameRoot::s_pUserDefault->SetIntegerForKey(city.me.m_UserId, isKnown);
        city.build();
        EXPECT_EQ(city.node(kBottom, "m_pMenuBottomAthletics")->opacity() == 0, blinks)
            << level << " " << isKnown;
    }
}

// --- The marquee --------------------------------------------------------------------------------

namespace {

std::string newsOf(int count) {
    std::string list;
    for (int i = 1; i <= count; ++i) {
        list += (i > 1 ? "," : "") + std::string(R"({"type":3,"data":{"soulDefId":3,"stars":)") +
                std::to_string(i) + "}}";
    }
    return R"({"code":7,"data":[)" + list + "]}";
}

}  // namespace

TEST(MarQuee, RunsEachNewsThreeTimesAndGoesOnInALongerList) {
    City city;
    city.build();
    auto* bar = dynamic_cast<CCBaseMenuTopLayer*>(city.screen(kTop));
    const ink::Node* strip = city.node(kTop, "m_pMarQueeBg");
    bar->UpdateBaseMenuTop("<html>");
    city.wait(11);
    EXPECT_EQ(strip->scale(), 0);

    const ink::Node& text = *strip->children().back()->children().at(0);
    bar->UpdateBaseMenuTop(newsOf(2));
    for (const char* news : {"1星", "1星", "1星", "2星", "2星", "2星"}) {
        city.wait(5);
        EXPECT_TRUE(city.reads(news)) << news;
        const float halfWay = (strip->contentSize().width - text.contentSize().width) / 2;
        EXPECT_NEAR(text.position().x, halfWay, 5);
        Post(EVENT_UPDATE_BASE_MENU);  // doesn't start it anew
        city.wait(5);
    }
    city.wait(0.2);
    EXPECT_EQ(strip->scale(), 0);

    bar->UpdateBaseMenuTop(newsOf(3));
    city.wait(0.2);
    EXPECT_TRUE(city.reads("3星"));
}

TEST(MarQuee, TellsWhoFoundWhat) {
    MarQueeInfo weapon;
    weapon.m_Type = 2;
    weapon.m_Username2 = "玄德公";
    weapon.m_CardPackDefId = 2;
    weapon.m_Stars2 = 5;
    weapon.m_SoulEquipmentDefId = 3;
    MarQueeInfo soul;
    soul.m_Type = 3;
    soul.m_Username3 = "玄德公";
    soul.m_Source = 9;
    soul.m_Stars3 = 5;
    soul.m_SoulDefId = 3;
    const City city;
    EXPECT_EQ(MarQueeText(weapon), "玄德公鸿运当头，在黄金包中获得神*倚天剑。");
    EXPECT_EQ(MarQueeText(soul), "玄德公众望所归，通过获得了5星曹操武魂。");
    EXPECT_EQ(MarQueeText({}), "");
}

// --- The home set-up ----------------------------------------------------------------------------

TEST(HomeSetup, EndsWhateverIsMissingOrThereAlready) {
    City city;
    city.build();  // there is no home map, and perhaps no activity bar
    EXPECT_TRUE(city.screen(kTop));
    EXPECT_TRUE(city.screen(kBottom));
    EXPECT_EQ(city.posted(EVENT_REMOVE_NET_INDICATOR).size(), 1u);
    city.setUp();  // both bars stand
    EXPECT_EQ(city.posted(EVENT_REMOVE_NET_INDICATOR).size(), 2u);
    EXPECT_EQ(city.posted(EVENT_UPDATE_LOADING_LAYER).back().Int(0), 100);
    EXPECT_EQ(city.posted(EVENT_GC_START_GUIDE).size(), 0u);
}

TEST(HomeSetup, ButtonsComeWithTheGuide) {
    const struct {
        int step, level;
        bool map, arena, more, strengthen;
    } cases[] = {{2, 1, false, false, false, false},
                 {3, 1, true, false, false, false},
                 {6, 9, true, false, true, false},
                 {9, 10, true, true, true, true}};
    for (const auto& c : cases) {
        City city;
        Game().m_GuideStep = c.step;
        city.me.m_Level = c.level;
        city.build();
        // The step that the guide has run meanwhile shows buttons by a rule of its own.
        Game().m_GuideStep = c.step;
        KGlobalObject::Live<CCBaseMenuBottomLayer>()->GC_Set_Right_Bar_Visble(false);
        Post(EVENT_GC_SHOW_BASE_MENU_BOTTOM_LAYER);
        city.wait(0.02);
        const auto isShown = [&](const char* button) {
            return city.node(kBottom, button)->isVisible();
        };
        EXPECT_EQ(isShown("m_pMenuBottomMap"), c.map) << c.step;
        EXPECT_EQ(isShown("m_pMenuBottomAthletics"), c.arena) << c.step;
        EXPECT_EQ(isShown("m_pMenuBottomMore"), c.more) << c.step;
        EXPECT_EQ(isShown("m_pMenuBottomStrengthen"), c.strengthen) << c.step;
        EXPECT_EQ(city.posted(EVENT_GC_START_GUIDE).size(), 1u);
    }
}

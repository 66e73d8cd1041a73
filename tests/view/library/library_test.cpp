#include <gtest/gtest.h>

#include "Classes/kernel/KGlobalObject.h"
#include "Classes/records/Buildings.h"
#include "Classes/records/UpgradeInfo.h"
#include "Classes/widgets/CollectionTable.h"
#include "Classes/widgets/CountryStrip.h"
#include "server/rules/state.h"
#include "tests/player/player.h"
#include "tests/random_player/entrances.h"

using namespace ZR;

namespace {

constexpr const char* kLibrary = "CCMagicLibraryLayer";
constexpr const char* kCard = "CCWeaponIntroLayer";
constexpr const char* kPrompt = "CCRemoveWeedLayer";
constexpr const char* kPage = "getShenBingKuInfo";
constexpr const char* kDetail = "getShenBingKuEquipmentDetailInfo";

struct LibraryTest : testing::Test {
    void open() { player.show(EVENT_SHOW_MAGIC_LIBRARY_LAYER); }
    // In the list that fills a box of the layout.
    ink::Node& item(const char* box, int index) {
        const auto& list = dynamic_cast<ListView&>(*player.node(kLibrary, box)->children().back());
        return *list.GetItem(index);
    }
    ink::Node& weapon(int index) { return item("m_pDownBox", index); }
    int stars() const {
        const auto isStar = [](const ink::Ref<ink::Node>& child) {
            return child->contentSize() == ink::Sprite("xing.png").contentSize();
        };
        return int(std::ranges::count_if(player.node(kCard, "m_pWeaponBg")->children(), isStar));
    }

    Player player{Player::as("old")};
    PlayerData& me = player.enterCity();
};

const bool entrance = addEntrance(kCard, [](Player& player, server::Dice& dice) {
    player.show(EVENT_SHOW_MAGIC_LIBRARY_LAYER);
    Post(EVENT_SHOW_WEAPON_INTRO_LAYER, dice.below(40));
});

}  // namespace

TEST_F(LibraryTest, ShowsAGradeOfAKingdomWithTheOwnedWeaponsLit) {
    Post(EVENT_SHOW_MAGIC_LIBRARY_LAYER);
    open();
    EXPECT_TRUE(player.reads("魏国武器收集率:6/36"));
    EXPECT_EQ(weapon(1).color(), ink::kWhite);
    EXPECT_EQ(weapon(2).color(), (ink::Color{35, 35, 35}));
    player.savePicture("library");

    player.press(middleOf(item("m_pUpBar", 1)));
    EXPECT_TRUE(player.reads("蜀国武器收集率:6/30"));
    player.press(kLibrary, "m_pZhenMenu");
    EXPECT_TRUE(player.reads("魏国武器收集率:2/36"));
    EXPECT_EQ(weapon(2).color(), ink::kWhite);

    // A drag that begins on a weapon only scrolls.
    const ink::Point start = middleOf(weapon(7));
    player.drag(start, start + ink::Point{0, 150});
    player.wait(1);
    EXPECT_FALSE(player.screen(kCard));
    player.press(kLibrary, "m_pMenuClose");
    EXPECT_FALSE(player.screen(kLibrary));
}

TEST_F(LibraryTest, AWeaponOpensItsCardInTheGradeOfThePage) {
    open();
    player.press(kLibrary, "m_pXuanMenu");
    player.press(middleOf(weapon(1)));
    for (const char* text : {"攻击：20", "防御：12", "匣子是空的，剑早已不知去向。"})
        EXPECT_TRUE(player.reads(text)) << text;
    EXPECT_EQ(stars(), 4);
    player.savePicture("library-card");
    player.press(kLibrary, "m_pCangMenu");
    EXPECT_EQ(player.server.count(kPage), 2);
    player.press(kCard, "m_pCloseMenu");
    EXPECT_FALSE(player.screen(kCard));

    player.server.trouble(kDetail, {.reply = R"({"code": 1, "data": {"soulEquipmentName": "x"}})"});
    player.press(middleOf(weapon(1)));
    EXPECT_TRUE(player.reads("攻击：0"));
    EXPECT_FALSE(player.reads("真丈八蛇矛"));
    player.press(kCard, "m_pCloseMenu");
    player.server.trouble(kDetail, {.reply = "?"});
    player.press(middleOf(weapon(1)));
    EXPECT_FALSE(player.screen(kCard));
}

TEST_F(LibraryTest, AFailedFirstReplyClosesIt) {
    struct Case {
        const char* reply;
        std::size_t tips;
        std::size_t guideSteps;
    };
    player.wait(0.5);  // the city posts its own
    for (const Case& failure : {Case{"?", 1, 0}, Case{R"({"code": 100})", 1, 0},
                                Case{R"({"code": 1})", 0, 1}, Case{R"({"data": {}})", 0, 1}}) {
        SCOPED_TRACE(failure.reply);
        const std::size_t tips = player.posted(EVENT_SHOW_TIP_MSG).size();
        const std::size_t steps = player.posted(EVENT_GC_BEGIN_GUIDE).size();
        player.server.trouble(kPage, {.reply = failure.reply});
        open();
        EXPECT_FALSE(player.screen(kLibrary));
        EXPECT_EQ(player.posted(EVENT_SHOW_TIP_MSG).size() - tips, failure.tips);
        EXPECT_EQ(player.posted(EVENT_GC_BEGIN_GUIDE).size() - steps, failure.guideSteps);
    }
}

TEST_F(LibraryTest, ARefusedPageLeavesTheOldOneOpen) {
    open();
    auto& shu = dynamic_cast<ink::Sprite&>(item("m_pUpBar", 1));
    player.press(middleOf(shu));
    for (const ink::Node* page : {&item("m_pUpBar", 2), player.node(kLibrary, "m_pZhen_selected"),
                                  player.node(kLibrary, "m_pUpGrade_selected")}) {
        player.server.trouble("*", {.refusal = 3, .times = 1});
        player.press(middleOf(*page));
        player.press("CCTipLayer", "m_pCloseMenu");
        EXPECT_EQ(shu.texture(), ink::Sprite("jz-shuguo1.png").texture());
        EXPECT_TRUE(player.node(kLibrary, "m_pOrdinary_normal")->isVisible());
        EXPECT_TRUE(player.reads("蜀国武器收集率:6/30"));
    }
}

TEST_F(LibraryTest, ALaterReplyKeepsWhatItLacks) {
    open();
    player.server.trouble(
        kPage,
        {.reply = R"({"code": 1, "data": {"soulEquipmentInfo": [{"soulEquipmentDefId": 999}]}})"});
    player.press(kLibrary, "m_pCangMenu");
    EXPECT_TRUE(player.reads("999???"));
    player.server.trouble(kPage, {.reply = R"({"code": 1})"});
    player.press(kLibrary, "m_pShenMenu");
    EXPECT_TRUE(player.reads("魏国武器收集率:6/1"));
}

TEST_F(LibraryTest, TheSixthTabUpgradesTheBuilding) {
    open();
    const ink::Point kingdom = middleOf(item("m_pUpBar", 1));
    const ink::Point firstWeapon = middleOf(weapon(0));
    player.press(kLibrary, "m_pUpGradeMenu");
    player.press(kingdom);
    player.press(firstWeapon);
    EXPECT_EQ(player.server.count(kPage), 1);
    EXPECT_FALSE(player.screen(kCard));
    player.savePicture("library-upgrade");

    player.press(kLibrary, "m_pUpMenu");
    EXPECT_TRUE(player.reads("您是否要将神兵库升级至23级?"));
    player.press(kPrompt, "m_pOKMenu");
    EXPECT_EQ(Game().m_pShenbingku->m_Level, 23);
    EXPECT_TRUE(player.reads("1150"));
    EXPECT_TRUE(player.node(kLibrary, "m_pCountDownSprite")->isVisible());

    const int price = Game().m_pWeaponUpInfo->m_NeedGold;
    me.m_Gold = price;
    player.press(kLibrary, "m_pAccelerateMenu");
    player.press(kPrompt, "m_pCancelMenu");
    me.m_Gold = price - 1;
    player.press(kLibrary, "m_pAccelerateMenu");
    EXPECT_FALSE(player.screen(kPrompt));
    EXPECT_EQ(player.posted(EVENT_SHOW_PAY_MSG).size(), 1u);
}

TEST_F(LibraryTest, ACoolingIsEndedForGoldAndTheHighestLevelPraised) {
    open();
    player.press(kLibrary, "m_pUpGradeMenu");
    me.m_Wood = 0;
    player.press(kLibrary, "m_pUpMenu");
    player.press(kPrompt, "m_pOKMenu");
    EXPECT_EQ(player.server.count("upgradeForShenBingKuGold"), 1);
    player.press(kLibrary, "m_pAccelerateMenu");
    player.press(kPrompt, "m_pOKMenu");
    EXPECT_FALSE(player.node(kLibrary, "m_pCountDownSprite")->isVisible());
    EXPECT_EQ(me.m_Gold, player.server.player().purse.gold);

    player.server.trouble("getShenBingKuUpgradeInfo",
                          {.reply = R"({"code": 1, "data": {"level": 99}})"});
    player.press(kLibrary, "m_pUpGradeMenu");
    EXPECT_TRUE(player.reads("恭喜你已满级!"));
    player.savePicture("library-highest");
}

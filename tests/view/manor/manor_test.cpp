#include <gtest/gtest.h>

#include "Classes/kernel/KGlobalObject.h"
#include "Classes/records/Buildings.h"
#include "Classes/records/ConstantInfo.h"
#include "Classes/records/UpgradeInfo.h"
#include "Classes/view/manor/CCAstrologyLayer.h"
#include "tests/player/player.h"
#include "tests/random_player/entrances.h"

using namespace ZR;

namespace {

constexpr const char* kFrame = "CCAstrologyLayer";
constexpr const char* kUpgrade = "CCAstrologyUpLayer";
constexpr const char* kPrompt = "CCAstrologyPromptLayer";
constexpr const char* kInfo = "getJuXianZhuangUpgradeInfo";

struct ManorTest : testing::Test {
    ManorTest() : me(player.enterCity()) {}

    void openUpgrade() {
        player.show(EVENT_SHOW_ASTROLOGY_LAYER);
        player.node(kFrame, "m_pBgSprite")->setVisible(true);
        player.tapText("升  级");
        player.wait(0.1);
    }
    // The server tells this of the manor, whatever it is.
    void openUpgrade(const std::string& data) {
        player.server.trouble(kInfo, {.reply = R"({"code": 1, "data": {)" + data + "}}"});
        openUpgrade();
    }
    bool isCooling() const { return player.node(kUpgrade, "m_pCountDownSprite")->isVisible(); }
    bool canUpgrade() const {
        return dynamic_cast<ink::MenuItem&>(*player.node(kUpgrade, "m_pUpMenuItem")).isEnabled();
    }

    Player player{Player::as("old")};
    PlayerData& me;
};

// The upgrade tab never shows the panel itself.
const bool entrance = addEntrance(kUpgrade, [](Player& player, server::Dice&) {
    player.show(EVENT_SHOW_ASTROLOGY_LAYER);
    if (ink::Node* panel = player.node(kFrame, "m_pBgSprite")) {
        panel->setVisible(true);
        player.tap(kFrame, "m_pXuanMenu");
    }
});

}  // namespace

TEST_F(ManorTest, HoldsOneContentAndIsThereOnce) {
    Post(EVENT_SHOW_ASTROLOGY_LAYER);
    openUpgrade(R"("level": 1)");
    EXPECT_TRUE(player.node(kFrame, "m_pUpGrade_normal")->isVisible());
    EXPECT_FALSE(player.node(kFrame, "m_pSoulInn_normal")->isVisible());
    player.press(kFrame, "m_pXuanMenu");
    EXPECT_EQ(player.server.count(kInfo), 2);
    CloseUnlessShown(player.screen(kUpgrade)->GetFramePanel());
    player.press(kFrame, "m_pCangMenu");
    EXPECT_FALSE(player.screen(kUpgrade));
    player.press(kFrame, "m_pFunctionMenus");
    EXPECT_FALSE(player.screen(kFrame));
}

TEST_F(ManorTest, AContentClosesAFrameThatIsStillHidden) {
    openUpgrade(R"("level": 1)");
    ink::Sprite* panel = player.screen(kUpgrade)->GetFramePanel();
    panel->setVisible(false);
    CloseUnlessShown(panel);
    EXPECT_TRUE(player.waitUntilGone(kFrame));
}

TEST_F(ManorTest, IsUpgradedWithMaterialsOrGoldAndHurried) {
    openUpgrade();
    const UpgradeInfo& manor = *Game().m_pJuxianzhuangUpInfo;
    for (const bool forGold : {false, true}) {
        const PlayerData before = me;
        const UpgradeInfo price = manor;
        if (forGold) me.m_Wood = 0;
        player.press(kUpgrade, "m_pUpMenu");
        player.press(kPrompt, "m_pOKMenu");
        EXPECT_EQ(Game().m_pJuxianzhuang->m_Level, price.m_Level + 1);
        EXPECT_EQ(me.m_Wood, before.m_Wood - (forGold ? 0 : price.m_Wood));
        EXPECT_EQ(me.m_Gold, before.m_Gold - (forGold ? price.m_NeedGold : 0));
        EXPECT_TRUE(player.reads(std::to_string(50 * manor.m_Level)));
        EXPECT_GT(manor.m_CdMaxEndTimeOfLevelUp, 0);
        ASSERT_TRUE(isCooling());
        player.savePicture("manor-cooling");

        const int gold = me.m_Gold - manor.m_CdEndTimeOfLevelUpNeedGold;
        player.press(kUpgrade, "m_pAccelerateMenu");
        player.press(kPrompt, "m_pOKMenu");
        EXPECT_EQ(me.m_Gold, gold);
        EXPECT_FALSE(isCooling());
    }
    EXPECT_EQ(player.posted(EVENT_TALKING_DATA_PURCHASE).size(), 3u);
}

TEST_F(ManorTest, AsksByWhatThePlayerCanPay) {
    openUpgrade(R"("level": 3, "money": 9000, "wood": 500, "mineral": 400, "needGold": 50)");
    struct Case {
        int wood, gold;
        const char* screen;
        const char* text;
    };
    for (const Case& one : {Case{500, 0, kPrompt, "您是否要将聚贤庄升级至4级?"},
                            Case{499, 50, kPrompt, "您的材料不足，是否花费50元宝直接升级?"},
                            Case{499, 49, "CCTipLayer", "您的元宝不足，是否需要充值?"}}) {
        me.m_Wood = one.wood;
        me.m_Gold = one.gold;
        player.press(kUpgrade, "m_pUpMenu");
        EXPECT_TRUE(player.reads(one.text)) << one.text;
        player.press(one.screen, "m_pCancelMenu");
    }
    EXPECT_EQ(player.posted(EVENT_TALKING_DATA_EVENT).back().Text(1), "聚贤庄升级事件触发_1");
    player.savePicture("manor-upgrade");
}

TEST_F(ManorTest, CoolsDownByItself) {
    openUpgrade(R"("level": 3, "cdEndTimeOfLevelUp": 3, "cdMaxEndTimeOfLevelUp": 4)");
    player.wait(2.5);
    EXPECT_TRUE(player.reads("0时0分1秒"));
    EXPECT_FALSE(canUpgrade());
    player.wait(0.6);
    EXPECT_FALSE(isCooling());
    EXPECT_TRUE(canUpgrade());
}

TEST_F(ManorTest, PraisesAtTheHighestLevel) {
    Game().m_pConstantInfo->m_JuxianzhuangLevelLimit = 7;
    openUpgrade(R"("level": 7, "cdEndTimeOfLevelUp": 60)");
    EXPECT_TRUE(player.reads("恭喜你已满级!"));
    player.server.trouble("clearCoolingForJuXianZhuang", {.reply = R"({"code": 1, "data": {}})"});
    player.press(kUpgrade, "m_pAccelerateMenu");
    player.press(kPrompt, "m_pOKMenu");
    player.savePicture("manor-highest");
    player.press(kUpgrade, "m_pUpMenu");
    EXPECT_TRUE(player.reads("升级失败！！\n提示：您当前的建筑已为最大等级！！"));
    player.savePicture("prompt-highest");
}

TEST_F(ManorTest, AReplyWithoutACodeIsNoPurchase) {
    player.server.trouble(kInfo, {.reply = "{}"});
    openUpgrade();
    EXPECT_FALSE(player.node(kUpgrade, "m_pUpGradeBg")->isVisible());  // there is no level 0

    openUpgrade(R"("level": 3, "cdEndTimeOfLevelUp": 60)");
    player.server.trouble("clearCoolingForJuXianZhuang", {.reply = R"({"data": {}})"});
    player.press(kUpgrade, "m_pAccelerateMenu");
    player.press(kPrompt, "m_pOKMenu");
    EXPECT_EQ(player.server.count("clearCoolingForJuXianZhuang"), 1);
    EXPECT_TRUE(player.posted(EVENT_TALKING_DATA_PURCHASE).empty());
    EXPECT_TRUE(isCooling());
    EXPECT_FALSE(player.screen("NetIndicator"));

    player.server.trouble("clearCoolingForJuXianZhuang", {.reply = R"({"code": 1})"});
    player.press(kUpgrade, "m_pAccelerateMenu");
    player.press(kPrompt, "m_pOKMenu");
    EXPECT_EQ(player.posted(EVENT_TALKING_DATA_PURCHASE).size(), 1u);
    EXPECT_TRUE(isCooling());
}

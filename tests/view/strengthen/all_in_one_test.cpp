#include "Classes/dispatch/GameEventProcessCenter.h"
#include "Classes/records/StoneStorage.h"
#include "tests/view/strengthen/strengthen_stage.h"

using namespace ZR;

namespace {

// This screen tells every success.
struct AllInOneTest : StrengthenStage {
    AllInOneTest() : StrengthenStage({960, 640}) {
        screen = kAllInOne;
        GameEventProcessCenter::OpenScreen(kAllInOne);
        closeTips();
    }

    void closeTips() {
        player.wait(0.4);
        EXPECT_TRUE(player.screen("CCTipLayer"));
        for (int i = 0; i < 3 && player.screen("CCTipLayer"); ++i)
            closeTip();
    }
    void ask(const char* caption) {
        player.tapText(caption);
        closeTips();
    }
    void feed(const char* menu) {
        player.tap(kAllInOne, menu);
        closeTips();
    }
};

}  // namespace

TEST_F(AllInOneTest, UpgradesABoneAndFeedsASoul) {
    tapBall(2, kAllInOne);
    closeTips();
    player.savePicture("all-in-one-dragon-bone");
    press("升  级");
    player.tap(kStrongPrompt, "m_pOKMenu");
    closeTips();
    EXPECT_EQ(player.server.player().bones[1].level, 29);

    ask("武魂强化");
    const std::string chosen = idOnCell(0);
    tapCell(0);
    turn(1);
    closeTips();
    turn(-1);
    closeTips();
    EXPECT_NE(idOnCell(0), chosen);
    player.savePicture("all-in-one-souls");
    feed("m_pWeaponStrongMenu");
    EXPECT_EQ(sent("upgradeSoulForStrengthen", "eatSoulIdList"), chosen);
    EXPECT_TRUE(player.posted(EVENT_TALKING_DATA_EVENT).empty());

    player.tap(kAllInOne, "m_pMenuClose");
    EXPECT_FALSE(player.screen(kAllInOne));
}

TEST_F(AllInOneTest, BuildsOnlyWhatTheServerAllowsAndFeedsAStatue) {
    ask("石像打造");
    const StoneCreateInfo& store = *Game().m_pStoneCreateInfo;
    answer("addNewStoneFighter", R"({"code":306,"data":{}})");
    ask("打  造");
    EXPECT_FALSE(player.posted(EVENT_SHOW_TIP_MSG).back().Has(1));
    EXPECT_EQ(store.m_PageStoneFighterInfo.size(), 4u);
    ask("打  造");
    EXPECT_EQ(store.m_PageStoneFighterInfo.size(), 5u);
    player.savePicture("all-in-one-building");

    ask("石像强化");
    makeMain(0);
    closeTips();
    tapCell(1);
    player.savePicture("all-in-one-statues");
    feed("m_pStoneStrongMenu");
    EXPECT_EQ(sent("upgradeStrengthenUserStoneFighter", "mainStoneFighterId"), "9");
    EXPECT_EQ(player.posted(EVENT_TALKING_DATA_EVENT).back().Text(1), "StoneCreate_1");
    player.wait(2);
    EXPECT_EQ(digits(), "12");

    ask("石像强化");
    EXPECT_EQ(idsAt(middleOf("m_pStoneSprite")), "");
}

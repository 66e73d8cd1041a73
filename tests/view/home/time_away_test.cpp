#include <gtest/gtest.h>

#include "Classes/kernel/KGlobalObject.h"
#include "Classes/view/cauldron/CCJuHunDingLayer.h"
#include "engine/clock.h"
#include "server/rules/player.h"
#include "server/rules/state.h"
#include "tests/player/player.h"

using namespace ZR;
using namespace std::chrono_literals;

namespace {

constexpr const char* kCamp = "CCZizhongyingLayer";
constexpr const char* kSoul = "CCSoulPromptLayer";

// In the city of an old player, whose clocks only the test moves.
struct TimeAway : testing::Test {
    void expectServersStamina() { EXPECT_EQ(me.m_Hp, player.server.player().stamina.points); }
    void setStamina(int points) {
        player.server.edit([=](server::PlayerState& kept) {
            server::fillStamina(kept);
            server::payStamina(kept, server::staminaLimit(kept) - points);
        });
        player.enterCity();
    }

    Player player{Player::as("old")};
    PlayerData& me = player.enterCity();
};

}  // namespace

TEST_F(TimeAway, ARestThatIsOverCostsNoGold) {
    player.show(EVENT_SHOW_ZIZHONGYING_LAYER);
    player.press(kCamp, "m_pGainControlButton");
    player.press(kCamp, "m_pGainQuickControlButton");
    ASSERT_TRUE(player.screen("MessageWindow"));
    const int gold = player.server.player().purse.gold;
    player.minimise(1h);
    player.press("MessageWindow", "m_pOKMenu");
    EXPECT_EQ(player.server.player().purse.gold, gold);
    ASSERT_TRUE(player.screen(kCamp));
    EXPECT_FALSE(player.node(kCamp, "m_pGainBgSprite")->isVisible());
    player.press(kCamp, "m_pGainControlButton");
    EXPECT_EQ(player.server.count("getMoneyForZiZhongYing"), 2);
    EXPECT_EQ(me.m_Money, player.server.player().purse.money);
}

TEST_F(TimeAway, TheCauldronIsSealedFromTheDrawOn) {
    player.show(EVENT_SHOW_JUHUNDING_LAYER);
    const auto tapRegion = [this](int region) {
        const auto* map = KGlobalObject::Live<CCJuHunDingLayer>();
        player.press(*map->GC_GetJuHunDingCountry(region)->GetBgSprite());
    };
    tapRegion(1);
    player.press("CCRemoveWeedLayer", "m_pOKMenu", 1);
    player.press(kSoul, "m_pFunctionMenus", 3);
    player.minimise(100s);
    tapRegion(0);  // the soul still waits; no other is drawn
    player.press(kSoul, "m_pFunctionMenus", 2);
    player.press("CCRemoveWeedLayer", "m_pOKMenu", 1);
    EXPECT_FALSE(player.screen(kSoul));
    player.savePicture("cauldron-sealed");
    EXPECT_TRUE(player.reads("0时0分1"));
    player.minimise(30s);
    player.wait(0.1);
    EXPECT_FALSE(player.reads("0时0分"));
}

TEST_F(TimeAway, NoRequestExpiresWhenTheDesktopsClockIsPutRight) {
    ink::setWallClock([now = ink::wallClock() + 1200] { return now; });
    player.show(EVENT_SHOW_ROLE_INFO_LAYER);
    EXPECT_TRUE(player.screen("CCRoleLayer"));
    EXPECT_TRUE(player.posted(EVENT_SHOW_TIP_MSG).empty());
}

TEST_F(TimeAway, StaminaIsTheServers) {
    player.server.edit([](server::PlayerState& kept) { kept.vipLevel = 2; });
    setStamina(113);
    player.minimise(3s);
    player.wait(0.1);
    EXPECT_EQ(me.m_Hp, 113);

    setStamina(50);
    for (int i = 0; i < 6; ++i) {
        player.minimise(290s);
        player.wait(5);
    }
    EXPECT_EQ(me.m_Hp, 55);
    expectServersStamina();

    player.show(EVENT_SHOW_PLAYER_INFO_OPERATE_LAYER);
    player.minimise(10h);
    player.press("MessageWindow", "m_pOKMenu");
    EXPECT_TRUE(player.reads("您的体力已满，无需购买"));
    EXPECT_EQ(player.server.count("addHp"), 0);
    expectServersStamina();
}

#include <gtest/gtest.h>

#include "Classes/kernel/KGlobalObject.h"
#include "Classes/records/HomeStatus.h"
#include "Classes/records/SoulInfo.h"
#include "Classes/view/activity/CCActivityLayer.h"
#include "server/rules/weapons.h"
#include "tests/random_player/entrances.h"
#include "tests/view/card_packs/pack_table.h"

using namespace ZR;
using server::CardPack;

namespace {

bool liesOn(const PackTable& table, const char* card, const char* place) {
    return (table.middleOf(card) - table.middleOf(place)).length() < 1;
}

}  // namespace

TEST(CardPacks, TwoPacksInARowInEveryWindow) {
    for (const ink::Size window : kAllWindows) {
        PackTable table(window);
        const std::string name = "packs-" + std::to_string(int(window.width));
        SCOPED_TRACE(name);
        const auto weaponsBefore = table.server.player().weapons;
        table.show();
        table.savePicture(name);
        EXPECT_TRUE(table.reads("你是VIP-3用户，每日登陆可获得:"));
        EXPECT_EQ(table.text(kPacks, "m_pRewardTip2Lable"), "白金武器包x0(一定几率获得5☆武器)");
        EXPECT_EQ(table.text(kPacks, "m_pRewardTip4Lable"), "白银武器包x2(一定几率获得3☆武器)");

        for (const char* left : {"X1", "X0"}) {
            table.tap(table.front());
            EXPECT_TRUE(table.reads("请沿指示滑屏将卡包撕开"));
            table.tearDown();
            table.wait(0.2);
            EXPECT_TRUE(table.at("m_pTearLeft").isVisible());
            EXPECT_GT(table.at("m_pTearLeft").opacity(), 0);
            table.spread();
            EXPECT_TRUE(liesOn(table, "m_pCard1", "m_pCardPanel3"));
            EXPECT_TRUE(liesOn(table, "m_pCard2", "m_pCardPanel2"));
            table.savePicture(name + "-cards");
            const ink::Point place = table.middleOf("m_pControlButtonOK") + ink::Point{40, 0};
            table.confirm();
            table.click(place);
            EXPECT_EQ(table.server.count("buyCardPack"), 0);
            EXPECT_EQ(table.text(kPacks, "m_pPack1TipLable"), left);
            EXPECT_TRUE(table.reads("200元宝(买十赠一)"));
        }
        const server::PlayerState kept = table.server.player();
        EXPECT_EQ(packsOf(kept, CardPack::Silver), 0);
        EXPECT_NE(kept.weapons, weaponsBefore);
        EXPECT_EQ(table.me.m_Money, kept.purse.money);
        EXPECT_EQ(table.posted(EVENT_TALKING_DATA_EVENT).back().Text(1), "撕白银包事件触发_1");
    }
}

TEST(CardPacks, ATearNeverMendsAndOpensOnlyAtItsEnd) {
    PackTable table;
    table.show();
    table.swipe(-150);
    table.tap(table.front());
    table.wait(0.6);
    table.savePicture("packs-taken");
    const ink::Point place = table.front();
    const auto frame = [&] { return static_cast<ink::Sprite&>(table.at("m_pTear")).textureRect(); };
    table.tearDown(170);
    table.wait(0.3);
    table.savePicture("packs-tearing");
    const ink::Rect torn = frame();
    EXPECT_LT((table.front() - place).length(), 1);
    table.tearDown(40);
    EXPECT_EQ(frame(), torn);
    EXPECT_EQ(packsOf(table.server.player(), CardPack::Gold), 1);
    table.tearDown();
    table.wait(0.16);
    table.savePicture("packs-burst");
    EXPECT_EQ(packsOf(table.server.player(), CardPack::Gold), 0);
}

TEST(CardPacks, OwnedWeaponsTurnOverAndPay) {
    PackTable table;
    table.show();
    const int wood = table.me.m_Wood;
    SoulInfo& guanYu = Game().m_SoulInfos[0];
    guanYu.m_MaxWeaponStar = 2;
    table.tearInto({newCard(60, 5), ownedCard(61), newCard(66, 4), ownedCard(62)});
    table.wait(1.5);
    table.savePicture("packs-gathered");
    EXPECT_TRUE(table.reads("请拖拽卡牌依次撵开"));
    EXPECT_FALSE(table.reads("木材:150"));
    EXPECT_EQ(guanYu.m_MaxWeaponStar, 5);
    table.spread();
    table.savePicture("packs-shown");
    EXPECT_TRUE(table.reads("木材:150"));
    EXPECT_TRUE(table.reads("神青龙"));
    EXPECT_EQ(table.me.m_Wood, wood + 300);
    EXPECT_TRUE(table.at("m_pControlButtonOK").isVisible());
}

TEST(CardPacks, ACardCountsOnceAndOnlyClearOfThePile) {
    PackTable table;
    table.show();
    table.tearInto({newCard(60, 1), newCard(61, 2), newCard(62, 3)});
    table.wait(1);
    for (const float way : {-60, 150}) {
        table.pull("m_pCard1", way);
        table.wait(0.3);
        EXPECT_TRUE(liesOn(table, "m_pCard1", "m_pCardPanel1")) << way;
    }
    table.pull("m_pCard1", 500);
    const ink::Point flying = table.middleOf("m_pCardPanel3");
    table.drag(flying, flying + ink::Point{10, 0}, 1);
    table.wait(1);
    EXPECT_TRUE(liesOn(table, "m_pCard1", "m_pCardPanel3"));
    EXPECT_FALSE(table.at("m_pControlButtonOK").isVisible());
    table.pull("m_pCard2");
    table.wait(0.3);
    EXPECT_TRUE(table.at("m_pControlButtonOK").isVisible());
}

TEST(CardPacks, BuysTheFrontPack) {
    PackTable table;
    table.show();
    const int gold = table.me.m_Gold;
    table.swipe(150);
    EXPECT_EQ(table.text(kPacks, "m_pBuyTipLable1"), "120元宝");
    table.press(table.front());
    table.savePicture("packs-offer");
    EXPECT_TRUE(table.reads("您的白金武器包剩余数量不足，是否花费120元宝购买1个?"));
    table.press("MessageWindow", "m_pOKMenu");
    EXPECT_EQ(table.text(kPacks, "m_pPack3TipLable"), "X1");
    table.tap(kPacks, "m_pControlButtonBuy2");
    table.wait(0.1);
    table.savePicture("packs-platinum");
    EXPECT_EQ(table.text(kPacks, "m_pPack3TipLable"), "X12");
    EXPECT_EQ(table.me.m_Gold, gold - 120 - 1200);
    EXPECT_EQ(table.text(kPacks, "m_pOwnGoldLable"), std::to_string(table.me.m_Gold));
}

TEST(CardPacks, OnlyWhatLiesStillIsBoughtOrTaken) {
    PackTable table;
    table.show();
    const int gold = table.me.m_Gold;
    const ink::Point buyTen = table.middleOf("m_pControlButtonBuy2") + ink::Point{0, 18};
    table.drag(buyTen, buyTen + ink::Point{9, 0}, 1);
    table.wait(0.3);
    EXPECT_EQ(table.text(kPacks, "m_pBuyTipLable2"), "200元宝(买十赠一)");
    EXPECT_EQ(table.me.m_Gold, gold - 200);

    auto& mouse = ink::TouchDispatcher::instance();
    for (const double held : {0.0, 0.4}) {  // also when the turn ends under the finger
        table.drag(table.front(), table.front() + ink::Point{150, 0}, 1);
        mouse.press(buyTen);
        table.wait(held);
        mouse.release(buyTen);
        table.wait(0.4);
        EXPECT_EQ(table.me.m_Gold, gold - 200) << held;
    }

    mouse.press(table.front() - ink::Point{200, 0});
    table.wait(0.02);
    mouse.move(table.front());
    table.wait(0.4);
    mouse.release(table.front());
    table.wait(0.1);
    EXPECT_FALSE(table.at("m_pTear").isVisible());
}

TEST(CardPacks, ShortOfGoldLeadsToAVipScreenThatIsAskedFirst) {
    PackTable table;
    table.show();
    table.server.trouble("buyCardPack", server::Trouble::code(201));
    table.press(kPacks, "m_pControlButtonBuy1");
    table.press("CCTipLayer", "m_pOKMenu");
    table.press("CCPayLayer", "m_pMenuVipRight");
    table.tap(table.front());
    EXPECT_FALSE(table.at("m_pTear").isVisible());
    table.tap("CCVipLayer", "m_pMenuClose");
    EXPECT_TRUE(table.waitUntilGone("CCVipLayer"));
    EXPECT_EQ(table.text(kPacks, "m_pPack1TipLable"), "X2");
}

TEST(CardPacks, ARefusedPackIsWholeAgain) {
    PackTable table;
    table.show();
    table.server.trouble("cardPackReward", {.refusal = 3, .times = 1});
    table.tap(table.front());
    auto& finger = ink::TouchDispatcher::instance();
    finger.press(table.front() + ink::Point{0, 125});
    for (const float x : {0, 1, 2, 3}) {  // it stays at the end for a while
        finger.move(table.front() - ink::Point{x, 125});
        table.wait(0.1);
    }
    finger.release(table.front() - ink::Point{0, 125});
    EXPECT_EQ(table.server.count("cardPackReward"), 1);
    table.wait(0.3);
    table.press("CCTipLayer", "m_pCloseMenu");
    table.savePicture("packs-refused");
    table.tearDown();
    table.wait(0.3);
    EXPECT_EQ(table.server.count("cardPackReward"), 2);
    EXPECT_EQ(packsOf(table.server.player(), CardPack::Silver), 1);
}

TEST(CardPacks, AnOpeningWithoutCardsPaysNothingAndCanBeClosed) {
    PackTable table;
    table.show();
    table.tearInto({ownedCard(60), ownedCard(61), ownedCard(62)});
    table.spread();
    table.confirm();
    const int money = table.me.m_Money;
    table.server.trouble("cardPackReward", {.reply = R"({"code":1})"});
    table.tap(table.front());
    table.tearDown();
    table.wait(1);
    EXPECT_EQ(table.me.m_Money, money);
    EXPECT_TRUE(table.at("m_pTear").isVisible());
    table.press("CCTipLayer", "m_pCloseMenu");
    table.tap(kPacks, "m_pMenuClose");
    EXPECT_TRUE(table.waitUntilGone(kPacks));
}

TEST(CardPacks, TheActivityBarStopsMarkingThemWhenNoneIsLeft) {
    PackTable table;
    KGlobalObject::Live<CCActivityLayer>()->UpdateActivityInfo(R"({"code":1,"data":[{"type":1}]})");
    for (const int held : {1, 0}) {
        table.server.edit([&](server::PlayerState& kept) {
            kept.cardPacks = {{CardPack::Platinum, held}};
        });
        table.show();
        if (held > 0) {
            table.swipe(150);
            table.tap(table.front());
            table.wait(0.6);  // and puts it down untorn
        }
        table.tap(kPacks, "m_pMenuClose");
        ASSERT_TRUE(table.waitUntilGone(kPacks));
        EXPECT_EQ(Game().m_pActivityStatusInfo->m_CardPackStatus, held);
    }
}

namespace {

// Chance alone seldom tears a pack.
const bool entrance = addEntrance(kPacks, [](Player& player, server::Dice& dice) {
    player.show(EVENT_SHOW_TEAR_PACK_LAYER);
    const ink::Node* pack = player.node(kPacks, "m_pPack1");
    if (!pack || dice.chance(30)) return;
    player.tap(*pack);
    player.drag(pack->toWindow({90, 250}), pack->toWindow({90, 5}));
});

}  // namespace

#include <gtest/gtest.h>

#include "Classes/kernel/KGlobalObject.h"
#include "Classes/records/Buildings.h"
#include "Classes/records/ConstantInfo.h"
#include "Classes/records/SoulInnInfo.h"
#include "Classes/widgets/ListView.h"
#include "server/rules/state.h"
#include "tests/player/player.h"
#include "tests/random_player/entrances.h"

using namespace ZR;

namespace {

constexpr const char* kFrame = "CCAstrologyLayer";
constexpr const char* kInn = "CCSoulInnLayer";
constexpr const char* kCharge = "CCSoulInnChargeLayer";
constexpr const char* kList = "getSoulInnForJuXianZhuang";

// Places within a room.
constexpr ink::Point kHead{0.5f, 0.47f};
constexpr ink::Point kRecruit{0.25f, 0.125f};
constexpr ink::Point kGiveUp{0.75f, 0.125f};
constexpr ink::Point kOpen{0.5f, 0.125f};

ink::Node* roomOf(Player& player, int slot) {
    const ink::Node* box = player.node(kInn, "m_pBgSprite");
    return box ? dynamic_cast<ListView&>(*box->children().front()).GetItem(slot) : nullptr;
}

void tapRoom(Player& player, int slot, ink::Point place) {
    if (const ink::Node* room = roomOf(player, slot))
        player.tap(room->toWindow(room->contentSize().at(place)));
    player.wait(0.4);
}

void openInn(Player& player) {
    player.show(EVENT_SHOW_ASTROLOGY_LAYER);
}

struct InnTest : testing::Test {
    InnTest() : me(player.enterCity()) {
        player.server.edit([](server::PlayerState& saved) {
            saved.today.guestsCame = 2;
            const server::Cooldown stay{saved.loginTime + 5000, 5000};
            saved.guests = {{901, 1, stay}, {902, 140, stay}};
        });
    }

    void confirm() { player.press("CCAstrologyPromptLayer", "m_pOKMenu", 1); }
    // Guests with so many seconds left.
    void offer(const std::vector<int>& seconds) {
        std::string list;
        for (const int left : seconds) {
            list += (list.empty() ? "" : ",") + std::string(R"({"juXianZhuangSoulId": "901",
                "soulDefId": 1, "countDownOfExpiration": )") +
                    std::to_string(left) + "}";
        }
        player.server.trouble(
            kList, {.reply = R"({"code": 1, "data": {"juXianZhuangSoulInfo": [)" + list + "]}}"});
    }

    Player player{Player::as("new", {960, 640})};
    PlayerData& me;
};

const bool entrance = addEntrance(kCharge, [](Player& player, server::Dice& dice) {
    openInn(player);
    tapRoom(player, dice.below(2), dice.chance(70) ? kRecruit : kHead);
});

}  // namespace

TEST_F(InnTest, GuestsAreRecruitedForMaterialsOrElseForGold) {
    openInn(player);
    player.wait(1);
    player.savePicture("inn");
    tapRoom(player, 0, kRecruit);
    player.press(kCharge, "m_pSoulMaterialMenu");
    EXPECT_FALSE(player.screen(kCharge));
    EXPECT_TRUE(player.reads("您已成功收取于禁"));
    EXPECT_EQ(Game().m_SoulInnInfos.front().m_SoulDefId, 0);
    EXPECT_EQ(me.m_Money, 3800);
    confirm();

    tapRoom(player, 1, kHead);
    player.savePicture("inn-details");
    player.press("CCSoulInfoLayer", "m_pControlButtonCharge");
    player.savePicture("inn-recruit");
    EXPECT_EQ(player.node(kCharge, "m_pSoulWoodNumberlTTF")->color(), ink::kRed);
    const ink::Node& gold = *player.node(kCharge, "m_pSoulGoldNumberTTF");
    for (const int owned : {0, 200}) {
        me.m_Gold = owned;
        Post(EVENT_UPDATE_BASE_MENU);
        player.wait(0.1);
        EXPECT_EQ(gold.color() == ink::kRed, owned == 0);
    }
    player.press(kCharge, "m_pSoulMaterialMenu");
    confirm();
    EXPECT_EQ(me.m_Gold, 80);
    EXPECT_EQ(player.server.player().souls.back().kind, 140);
}

TEST_F(InnTest, AGuestIsGivenUpAndARoomOpened) {
    openInn(player);
    const ink::Ref<ink::Node> neighbour(roomOf(player, 0));
    tapRoom(player, 1, kGiveUp);
    confirm();
    EXPECT_EQ(roomOf(player, 0), neighbour.get());  // with its clock
    EXPECT_TRUE(player.reads("于禁") && !player.reads("大乔"));
    EXPECT_EQ(player.server.player().guests.size(), 1u);

    EXPECT_FALSE(roomOf(player, 5));
    tapRoom(player, 4, kOpen);
    confirm();
    EXPECT_EQ(me.m_Gold, 170);
    tapRoom(player, 5, kOpen);
    EXPECT_TRUE(player.reads("您是否开启第6个武魂客栈位置，若开启此位置需要花费35元宝？"));
}

TEST_F(InnTest, ShowsTheOpenRoomsAndOneMoreUpToTheLimit) {
    const struct {
        int rooms, limit, offers, shown;
        bool isLastLocked;
    } cases[] = {{0, 3, 0, 1, true},  {3, 3, 0, 3, false}, {0, 0, 2, 2, false},
                 {1, 9, 5, 2, false}, {-7, 9, 0, 1, true}, {1 << 30, 4, 0, 4, false}};
    for (const auto& one : cases) {
        Game().m_pJuxianzhuang->m_Slot = one.rooms;
        Game().m_pConstantInfo->m_JuXianZhuangSoulSlotLimit = one.limit;
        offer(std::vector(one.offers, 100));
        openInn(player);
        EXPECT_TRUE(roomOf(player, one.shown - 1) && !roomOf(player, one.shown)) << one.rooms;
        EXPECT_EQ(player.reads("开 启"), one.isLastLocked) << one.rooms;
    }
}

TEST_F(InnTest, OffersRunOutAlsoOutOfViewAndBeneathTheDialog) {
    Game().m_pJuxianzhuang->m_Slot = 12;
    offer({2, 90, 90, 90, 90, 90, 90, 90, 90, 90, 90, 1});
    openInn(player);
    tapRoom(player, 0, kRecruit);
    player.wait(2.5);
    EXPECT_FALSE(roomOf(player, 11));
    EXPECT_EQ(Game().m_SoulInnInfos.front().m_SoulDefId, 0);
    EXPECT_EQ(Game().m_SoulInnInfos.back().m_SoulDefId, 0);
    EXPECT_TRUE(player.reads("0时1分27秒") && player.reads("无"));

    player.server.trouble("getSoulGoldForJuXianZhuangInn", {.reply = R"({"code":1,"data":null})"});
    player.press(kCharge, "m_pFunctionMenu", 2);
    EXPECT_EQ(player.server.last("getSoulGoldForJuXianZhuangInn").text("soulDefId"), "1");
    EXPECT_TRUE(player.reads("您已成功收取于禁"));
}

TEST_F(InnTest, FailuresCloseTheManorWhileItIsHiddenOrNothingCanBeRead) {
    for (const char* reply : {"{}", R"({"code": 1})", R"({"code": 3})"}) {
        player.server.trouble(kList, {.reply = reply});
        openInn(player);
        EXPECT_FALSE(player.screen(kFrame)) << reply;
    }
    player.screen("CCTipLayer")->removeFromParent();
    player.server.mend(kList);
    openInn(player);
    tapRoom(player, 0, kRecruit);
    for (const std::string reply : {"{}", "?"}) {
        player.server.trouble("getSoulForJuXianZhuangInn", {.reply = reply});
        player.press(kCharge, "m_pSoulMaterialMenu");
        if (player.screen("CCTipLayer")) player.press("CCTipLayer", "m_pCloseMenu");
        EXPECT_EQ(player.screen(kFrame) != nullptr, reply == "{}");
        EXPECT_EQ(player.screen(kCharge) != nullptr, reply == "{}");
    }
}

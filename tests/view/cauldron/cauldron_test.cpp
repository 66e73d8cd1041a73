#include <gtest/gtest.h>

#include "Classes/kernel/KGlobalObject.h"
#include "Classes/records/Buildings.h"
#include "Classes/view/cauldron/CCJuHunDingLayer.h"
#include "server/rules/souls.h"
#include "tests/player/player.h"
#include "tests/random_player/entrances.h"

using namespace ZR;

namespace {

constexpr const char* kMap = "CCJuHunDingLayer";
constexpr const char* kSoul = "CCSoulPromptLayer";
constexpr const char* kPrompt = "CCRemoveWeedLayer";

struct CauldronTest : testing::Test {
    CauldronTest() : me(player.enterCity()) {}

    static JuHunDingCountry* card(int index) {
        return KGlobalObject::Live<CCJuHunDingLayer>()->GC_GetJuHunDingCountry(index);
    }
    void openMap() { player.show(EVENT_SHOW_JUHUNDING_LAYER); }
    void tapRegion(int index) { player.press(*card(index)->GetBgSprite()); }
    void confirm() { player.press(kPrompt, "m_pOKMenu", 1); }
    // Zhuge Liang, in the second region.
    void summon() {
        player.server.edit([](server::PlayerState& saved) { saved.cauldron.waitingSoul = 66; });
        openMap();
        tapRegion(1);
        confirm();
    }
    void answer(const char* act, const std::string& reply) {
        player.server.trouble(act, {.reply = reply});
    }
    std::string lastOf(EventId event) const {
        const std::vector<EVENT> events = player.posted(event);
        return events.empty() ? "" : events.back().Text(0);
    }

    Player player{Player::as("old", {960, 640})};
    PlayerData& me;
};

const bool entrance = addEntrance(kSoul, [](Player&, server::Dice& dice) {
    Post(EVENT_SHOW_JUHUNDING_LAYER);
    Post(EVENT_SHOW_SOUL_PROMPT_LAYER, dice.chance(50) ? 0 : 66);
});

}  // namespace

TEST_F(CauldronTest, ASummonedSoulIsTakenAndTheCauldronSealed) {
    const int stamina = me.m_Hp;
    const std::size_t souls = player.server.player().souls.size();
    openMap();
    EXPECT_TRUE(card(3) && !card(4));
    EXPECT_TRUE(player.reads("您每次招魂需要消耗体力5点"));
    player.savePicture("cauldron-map");
    tapRegion(1);
    EXPECT_TRUE(player.reads("在凉州招魂会消耗5点体力，并产生2分0秒冷却时间"));
    confirm();
    EXPECT_EQ(player.server.last("getSoulForJuHunDing").text("castleDefId"), "2");
    EXPECT_TRUE(player.reads("您的当前体力为:" + std::to_string(stamina - 5) + "点"));
    player.wait(0.4);
    player.savePicture("cauldron-smoke");

    player.press(kSoul, "m_pChargeMenu", 2);
    player.savePicture("cauldron-take");
    const ink::Node& gold = *player.node(kSoul, "m_pSoulGoldNumberTTF");
    for (const int owned : {0, 200}) {
        me.m_Gold = owned;
        Post(EVENT_UPDATE_BASE_MENU);
        player.wait(0.1);
        EXPECT_EQ(gold.color() == ink::kRed, owned == 0);
    }
    player.press(kSoul, "m_pMenuSkill", 0);
    EXPECT_FALSE(player.screen("CCSkillInfoLayer"));
    player.press(kSoul, "m_pSoulMaterialMenu", 1);
    confirm();
    EXPECT_FALSE(player.screen(kSoul) || player.screen(kMap));
    EXPECT_EQ(player.server.player().souls.size(), souls + 1);
    EXPECT_EQ(me.m_Money, player.server.player().purse.money);
    EXPECT_NEAR(Game().m_pJuhunding->m_CountDownOfSearchSoul.SecondsLeft(), 118, 1);
}

TEST_F(CauldronTest, ATapOnARegionNeedsStaminaAndASteadyFinger) {
    openMap();
    const ink::Point middle = card(0)->toWindow({0, 0});
    player.drag(middle, middle + ink::Point{0, 12});
    player.wait(0.3);
    EXPECT_EQ(KGlobalObject::Live<CCJuHunDingLayer>()->GetCastleDefId(), -1);

    me.m_Hp = 4;
    player.drag(middle, middle + ink::Point{10, 10});
    EXPECT_TRUE(player.waitForScreen("CCPlayerInforOperateLayer"));
    EXPECT_FALSE(player.screen(kPrompt));
}

TEST_F(CauldronTest, WithoutStaminaTheGoldSummonAsksForItsPriceFirst) {
    openMap();
    answer("getSoulGoldForJuHunDing", R"({"code": 202})");
    answer("getSoulGoldPriceForJuHunDing", R"({"code": 1, "data": {"gold": 15}})");
    me.m_Hp = 0;
    Game().m_GuideMode = true;
    Game().m_GuideStep = 20;
    player.server.edit([](server::PlayerState& saved) {
        saved.guideStep = 20;
        saved.collection.erase(182);
    });
    tapRegion(0);
    EXPECT_EQ(lastOf(EVENT_SHOW_REMOVE_WEED_LAYER), "1_30");
    EXPECT_TRUE(player.reads("您的招魂体力不足，是否花费15元宝进行一次招魂"));
    confirm();
    EXPECT_EQ(lastOf(EVENT_SHOW_REMOVE_WEED_LAYER), "1_21");

    answer("getSoulGoldForJuHunDing", R"({"code": 1, "data": {"soulDefId": 1}})");
    confirm();
    EXPECT_TRUE(player.reads("蔡琰"));           // the guide's own draw
    player.press(kSoul, "m_pFunctionMenus", 2);  // it can't be discarded
    EXPECT_EQ(player.server.player().souls.back().kind, 182);
    EXPECT_EQ(lastOf(EVENT_TALKING_DATA_PURCHASE), "花元宝收取武魂_1_30");
}

TEST_F(CauldronTest, AFailedFirstReplyClosesTheScreen) {
    for (const char* reply : {"?", "{}", R"({"code": 1})", R"({"code": 201})",
                              R"({"code": 641001})", R"({"code": 671001})"}) {
        answer("*", reply);
        Post(EVENT_SHOW_JUHUNDING_LAYER);
        player.show(EVENT_SHOW_SOUL_PROMPT_LAYER, 0);
        EXPECT_FALSE(player.screen(kMap)) << reply;
        // A summon may have been made; the tip leads to a fresh city.
        EXPECT_EQ(player.screen(kSoul) != nullptr, reply == std::string("?"));
    }
    EXPECT_EQ(player.posted(EVENT_SHOW_PAY_MSG).size(), 1u);
    EXPECT_EQ(player.posted(EVENT_SHOW_REMOVE_WEED_LAYER).size(), 2u);
}

TEST_F(CauldronTest, AStoredSoulIsShownAtTheInn) {
    summon();
    player.wait(3);
    player.savePicture("cauldron-soul");
    player.press(kSoul, "m_pFunctionMenus", 1);
    confirm();
    EXPECT_TRUE(player.screen("CCSoulInnLayer") && player.screen(kMap) && !player.screen(kSoul));
    EXPECT_TRUE(player.reads("诸葛亮"));
}

TEST_F(CauldronTest, AFullInnOffersARoomWhichIsCounted) {
    player.server.edit([](server::PlayerState& saved) { saved.innRooms = 0; });
    Game().m_pJuxianzhuang->m_Slot = 0;
    const int gold = me.m_Gold;
    summon();
    player.press(kSoul, "m_pFunctionMenus", 1);
    confirm();
    EXPECT_EQ(lastOf(EVENT_SHOW_REMOVE_WEED_LAYER), "5_31");
    confirm();
    EXPECT_FALSE(player.screen(kSoul) || player.screen(kMap));
    EXPECT_EQ(Game().m_pJuxianzhuang->m_Slot, 1);
    EXPECT_EQ(me.m_Gold, gold - 10);
    EXPECT_EQ(player.server.player().guests.at(0).kind, 66);
}

TEST_F(CauldronTest, AnUndecidedSoulComesBackUntilItIsDiscarded) {
    summon();
    player.press(kSoul, "m_pFunctionMenus", 3);
    EXPECT_FALSE(player.screen(kSoul));
    player.tapText("返回主城");
    ASSERT_TRUE(player.waitForScreen(kSoul));
    player.wait(1.5);
    EXPECT_EQ(player.server.last("juHunDingSoulShowInfo").text("soulDefId"), "66");
    player.press(kSoul, "m_pFunctionMenus", 3);

    // It can still go to the inn when there is no room for it elsewhere.
    player.server.edit([](server::PlayerState& saved) {
        while (hasRoom(saved, server::Position::Aid) ||
               hasRoom(saved, server::Position::Storehouse))
            gainSoul(saved, 1);
    });
    openMap();
    me.m_Hp = 0;  // it is paid for
    tapRegion(0);
    EXPECT_FALSE(player.screen(kPrompt) || player.screen("CCPlayerInforOperateLayer"));
    ASSERT_TRUE(player.screen(kSoul));
    player.wait(1);
    player.press(kSoul, "m_pFunctionMenus", 2);
    confirm();
    EXPECT_FALSE(player.screen(kSoul));
    EXPECT_EQ(player.server.player().cauldron.waitingSoul, 0);
    player.server.edit([](server::PlayerState& saved) { saved.souls.pop_back(); });
    openMap();
    tapRegion(0);
    EXPECT_TRUE(player.screen(kPrompt));
}

TEST_F(CauldronTest, AReplyWithoutCodeIsNoPurchaseButOneWithoutDataIs) {
    summon();
    me.m_Wood = 0;
    answer("getSoulGoldForJuHunDingSoul", "{}");
    player.press(kSoul, "m_pChargeMenu");
    player.press(kSoul, "m_pSoulMaterialMenu");
    EXPECT_EQ(lastOf(EVENT_SHOW_REMOVE_WEED_LAYER), "4_28");
    confirm();
    EXPECT_EQ(player.server.count("getSoulGoldForJuHunDingSoul"), 1);
    EXPECT_TRUE(player.screen(kSoul));
    EXPECT_TRUE(player.posted(EVENT_TALKING_DATA_PURCHASE).empty());
    answer("getSoulGoldForJuHunDingSoul", R"({"code": 1, "data": null})");
    player.press(kSoul, "m_pSoulMaterialMenu");
    confirm();
    EXPECT_FALSE(player.screen(kSoul));
}

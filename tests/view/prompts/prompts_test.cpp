#include <gtest/gtest.h>

#include "Classes/dispatch/GameEventProcessCenter.h"
#include "Classes/kernel/KGlobalObject.h"
#include "Classes/records/Buildings.h"
#include "Classes/records/JuhundingSoulInfo.h"
#include "Classes/records/UserGroundInfo.h"
#include "Classes/widgets/PromptHosts.h"
#include "tests/player/player.h"
#include "tests/random_player/entrances.h"

using namespace ZR;

namespace {

constexpr const char* kHome = "CCRemoveWeedLayer";
constexpr const char* kManor = "CCAstrologyPromptLayer";

// Stands for every screen beneath a prompt, and notes what it is told.
struct Beneath : Screen, InnHost, CauldronHost, DrawnSoulHost, WeedHost, LibraryHost {
    template <class Value>
    void Note(const char* what, Value value) {
        told += what + std::to_string(static_cast<int>(value));
    }
    void RequestJuXianZhuangKeZhanInfo(InnRequest request) override { Note("inn", request); }
    const SoulInnInfo* GetChosenOffer() const override { return &offer; }
    void VacateChosenSlot() override { told += "vacated"; }
    void RequestJuHunDingInfo(CauldronRequest request) override { Note("cauldron", request); }
    std::string GetCountryName1() const override { return "幽州"; }
    int GetSoulCDTime() const override { return 125; }
    void RequestJuhundingInfo(DrawnSoulRequest request) override { Note("soul", request); }
    std::string GetSoulName() const override { return "于禁"; }
    void OnWeedCleared(int cell) override { Note("weed", cell); }
    void UpdateBuildInfo(UpgradeRequest answered) override { Note("library", answered); }

    SoulInnInfo offer{
        .m_JuXianZhuangSoulId = "1", .m_SoulDefId = 3, .m_GetSoulOfGoldPriceList = 30};
    std::string told;
};

struct PromptsTest : testing::Test {
    PromptsTest() : me(player.logIn()) { GameEventProcessCenter::g_pScene->addChild(beneath); }

    // The manor's are raised by a number, those of the home city by two.
    const char* raise(const std::string& kind) {
        const bool isHome = kind.find('_') != std::string::npos;
        Post(isHome ? EVENT_SHOW_REMOVE_WEED_LAYER : EVENT_SHOW_ASTROLOGY_PROMPT_LAYER, kind);
        player.wait(0.3);
        return isHome ? kHome : kManor;
    }
    void confirm(const char* prompt) { player.press(prompt, "m_pOKMenu", 1); }
    void answer(const char* act, const std::string& reply) {
        player.server.trouble(act, {.reply = reply});
    }

    Player player;
    PlayerData& me;
    ink::Ref<Beneath> beneath = ink::make<Beneath>();
};

const bool entrance = addEntrance(kHome, [](Player&, server::Dice& dice) {
    constexpr const char* kinds[] = {"0_3_1", "8_22", "8_23", "8_24", "3_32", "6_29"};
    Game().m_pGroundTrash.Make();
    Game().m_pWeaponUpInfo.Make();
    Post(EVENT_SHOW_REMOVE_WEED_LAYER, kinds[dice.below(std::ssize(kinds))]);
});

}  // namespace

TEST_F(PromptsTest, HandTheAnswerBackWhenTheGoldIsEnough) {
    JuhundingSoulInfo& soul = Game().m_pJuhundingSoulInfo.Make();
    soul.m_Gold = 11;
    soul.m_GetSoulNeedGold = 12;
    soul.m_OpenSlotNeedGold = 13;
    Game().m_pSoulInnBagInfo.Make().m_OpenSlotNeedGold = 20;
    struct Case {
        const char* kind;
        const char* text;
        const char* told;
        int gold = 0;
    };
    for (const Case& one : std::vector<Case>{
             {"5", "您是否开启第1个武魂客栈位置，若开启此位置需要花费20元宝？", "inn2", 20},
             {"7", "您的材料不足,是否花费30元宝直接支付武魂收取费用？", "inn4", 30},
             {"8", "您确定要丢弃这个武魂吗？", "inn1"},
             {"15", "您已成功收取曹操", "vacated"},
             {"1_21", "您的招魂体力不足，是否花费11元宝进行一次招魂", "cauldron2", 11},
             {"1_30", "您的招魂体力不足，是否花费11元宝进行一次招魂", "cauldron2", 11},
             {"9_26", "您是否收取于禁?", "soul2"},
             {"4_28", "您的材料不足,是否花费12元宝直接支付武魂收取费用？", "soul3", 12},
             {"10_27", "该武魂暂存至武魂客栈 ,可以前往聚贤庄查看", "soul4"},
             {"6_29", "您确定要丢弃这个武魂吗？", "soul5"},
             {"5_31", "您的武魂客栈空间不足，是否花费13元宝增加一个客栈房间并暂存?", "soul6", 13},
         }) {
        SCOPED_TRACE(one.kind);
        beneath->told.clear();
        if (one.gold > 0) {
            me.m_Gold = one.gold - 1;
            confirm(raise(one.kind));
            EXPECT_EQ(beneath->told, "");
            player.press("CCTipLayer", "m_pCancelMenu");
        }
        me.m_Gold = one.gold;
        const char* prompt = raise(one.kind);
        EXPECT_TRUE(player.reads(one.text));
        confirm(prompt);
        EXPECT_EQ(beneath->told, one.told);
        EXPECT_FALSE(player.screen(prompt));
    }
}

TEST_F(PromptsTest, StayShutForAnUnknownKindOrAMissingRecord) {
    for (const char* kind : {"0", "5", "9", "11", "13", "0_3", "1_21", "2_21", "7_25", "8_22"})
        EXPECT_FALSE(player.screen(raise(kind))) << kind;
}

TEST_F(PromptsTest, TheCauldronSummonsOrIsLeft) {
    Game().m_pConstantInfo.Make().m_JuhundingGetSoulConsumeHp = 5;
    raise("3_32");
    player.savePicture("prompt-back");
    EXPECT_FALSE(player.node(kHome, "m_pCloseMenu"));
    raise("7_25");  // takes the place of the first
    EXPECT_FALSE(player.reads("返回"));
    EXPECT_TRUE(player.reads("在幽州招魂会消耗5点体力，并产生2分5秒冷却时间"));
    EXPECT_EQ(player.posted(EVENT_GC_BEGIN_GUIDE).size(), 1u);
    player.tap(kHome, "m_pOKMenu");
    EXPECT_EQ(player.posted(EVENT_SHOW_SOUL_PROMPT_LAYER).size(), 1u);

    GameEventProcessCenter::SwitchToEmptyScene()->addChild(beneath);
    confirm(raise("3_32"));
    EXPECT_FALSE(beneath->parent());
}

TEST_F(PromptsTest, AWeedIsClearedOnlyWithTheCopperAndTheServersConsent) {
    Game().m_pGroundTrash.Make().m_MoneyPrice = 500;
    me.m_Money = 499;
    confirm(raise("0_17_2"));
    EXPECT_TRUE(player.reads("对不起，您的铜钱不足！"));
    player.savePicture("prompt-weed");
    confirm(kHome);
    EXPECT_FALSE(player.screen(kHome));
    EXPECT_EQ(player.server.count("clearGroundTrash"), 0);

    me.m_Money = 500;
    raise("0_17_2");
    player.reply(PACK_GROUND_TRASH_PRICE, R"({"code": 1, "data": {"moneyPrice": 400}})");
    player.wait(0.3);
    EXPECT_TRUE(player.reads("是否花费400铜钱清除杂草"));
    answer("clearGroundTrash", "{}");
    confirm(kHome);
    EXPECT_EQ(beneath->told, "");
    answer("clearGroundTrash", R"({"code": 1})");
    confirm(kHome);
    EXPECT_EQ(player.server.last("clearGroundTrash").text("groundId"), "18");
    EXPECT_EQ(beneath->told, "weed17");
    EXPECT_EQ(me.m_Money, 100);
    EXPECT_FALSE(player.screen(kHome));
}

TEST_F(PromptsTest, TheLibraryIsUpgradedAndHurriedByItsPrompt) {
    Game().m_pWeaponUpInfo.Make().m_Level = 4;
    answer("upgradeForShenBingKuGold", R"({"code": 1, "data": {"level": 5, "needGold": 70,
        "cdEndTimeOfLevelUp": 60, "cdEndTimeOfLevelUpNeedGold": 9, "userGold": 30}})");
    answer("clearCoolingForShenBingKu", R"({"code": 1, "data": {"userGold": 21}})");
    raise("8_22");
    EXPECT_TRUE(player.reads("您是否要将神兵库升级至5级?"));
    confirm(raise("8_23"));
    EXPECT_EQ(Game().m_pShenbingku->m_Level, 5);
    raise("8_24");
    EXPECT_TRUE(player.reads("您是否花费70元宝结束建筑冷却时间？"));
    confirm(kHome);

    EXPECT_EQ(beneath->told, "library2library3");
    EXPECT_EQ(me.m_Gold, 21);
    EXPECT_TRUE(Game().m_pWeaponUpInfo->m_CdEndTimeOfLevelUp.IsOver());
    const std::vector<EVENT> purchases = player.posted(EVENT_TALKING_DATA_PURCHASE);
    ASSERT_EQ(purchases.size(), 2u);
    EXPECT_EQ(purchases[0].Text(0), "花元宝强制升级神兵库_1_70");
    EXPECT_EQ(purchases[1].Text(0), "清除神兵库升级冷却时间_1_9");
    EXPECT_FALSE(player.screen(kHome));

    answer("upgradeForShenBingKu", R"({"code": 1})");
    confirm(raise("8_22"));
    EXPECT_FALSE(player.screen(kHome)) << "it could be paid for again";
}

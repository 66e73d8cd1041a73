#include <gtest/gtest.h>

#include <set>

#include "Classes/Common/LookUpTools.h"
#include "Classes/kernel/KGlobalObject.h"
#include "Classes/records/OpponentInfo.h"
#include "Classes/records/SoulInfo.h"
#include "server/rules/achievements.h"
#include "server/rules/statues.h"
#include "tests/player/player.h"

using namespace ZR;

namespace {

constexpr const char* kList = "CCChipSnatchLayer";
constexpr const char* kPrompt = "CCStrongPromptLayer";
constexpr const char* kDefeat = "CCBattleLostLayer";
constexpr int kPiece = 2;

void openList(Player& player, int piece) {
    Post(EVENT_SHOW_CHIP_SNAT_LAYER, piece);
    player.wait(0.2);
}

const auto& rowsOf(Player& player) {
    return player.node(kList, "m_pRows")->children();
}

void snatchFrom(Player& player, int row) {
    const ink::Node& picture = *rowsOf(player).at(row);
    player.press(picture.toWindow(picture.contentSize().at({0.8f, 0.5f})));
}

void tapSlot(Player& player) {
    player.press("CCStoneCreateLayer", "m_pStoneCreateSprite2");
}

void openFromSlot(Player& player) {
    player.show(EVENT_SHOW_STRONG_LAYER);
    player.tapText("石像打造");
    player.wait(0.3);
    tapSlot(player);
}

void raid(Player& player) {
    snatchFrom(player, 0);
    player.wait(2);
    player.savePicture("raid-aiming");
    player.tap(ink::Point{480, 320});
    ASSERT_TRUE(player.waitFor([&] { return player.screen(kPrompt) || player.screen(kDefeat); }));
    player.wait(0.4);
}

}  // namespace

TEST(SnatchList, ABattleNeedsALineUpAndStamina) {
    Player player(Player::as("old", {960, 640}));
    PlayerData& me = player.enterCity();
    me.m_Hp = 4;
    openList(player, 12);
    player.savePicture("snatch-960");
    EXPECT_TRUE(player.reads(Tools::GetStonePieceNameByDefID(12)));
    EXPECT_TRUE(player.reads("每次抢夺消耗5点体力"));
    EXPECT_TRUE(player.reads("当前体力:4/" + std::to_string(me.m_HpMax)));
    me.m_Hp = 3;
    Post(EVENT_UPDATE_BASE_MENU);
    player.wait(0.02);
    EXPECT_TRUE(player.reads("当前体力:3/"));

    std::vector<SoulInfo> lineUp;
    lineUp.swap(Game().m_SoulInfos);
    snatchFrom(player, 0);
    EXPECT_TRUE(player.reads("英雄！您还没有上阵武魂怎能冲锋杀敌?"));
    player.press("CCTipLayer", "m_pCloseMenu");
    lineUp.swap(Game().m_SoulInfos);

    const std::size_t reports = player.posted(EVENT_TALKING_DATA_EVENT).size();
    snatchFrom(player, 0);
    EXPECT_TRUE(player.reads("您的体力值不足"));
    EXPECT_EQ(player.posted(EVENT_TALKING_DATA_EVENT).at(reports).Text(1), "Snatchdebris_1");
    player.tap(kPrompt, "m_pOKMenu");
    EXPECT_TRUE(player.posted(EVENT_SHOW_BATTLE_SCENCE).empty());

    me.m_Hp = 5;
    snatchFrom(player, 2);
    EXPECT_EQ(player.server.last("pvpStageSoulDragonBoneShow").text("defenseUserId"),
              Game().m_ChipSnatchInfos[2].m_UserId);
}

TEST(SnatchList, ShowsWhatHasAPlaceAndCanAlwaysBeClosed) {
    struct Case {
        const char* reply;
        std::size_t rows;
        std::size_t tips;  // so far
    };
    Player player;
    player.logIn();
    for (const auto [reply, rows, tips] :
         {Case{R"({"code":1,"data":[{},{},{},{},{},{},{},{}]})", 6, 0},
          Case{R"({"code":1,"data":[{},null]})", 0, 0}, Case{R"({"code":1})", 0, 0},
          Case{"{}", 0, 0}, Case{"<html>", 0, 1}, Case{R"({"code":100})", 0, 2}}) {
        SCOPED_TRACE(reply);
        player.holdReplies();
        openList(player, 1);
        player.reply(PACK_CHIP_SNAT_INFO, reply);
        EXPECT_EQ(rowsOf(player).size(), rows);
        EXPECT_EQ(player.posted(EVENT_SHOW_TIP_MSG).size(), tips);
        player.holdReplies(false);
        player.wait(0.4);
        if (player.screen("CCTipLayer")) player.tap("CCTipLayer", "m_pCloseMenu");
        player.wait(0.4);
        rows > 0 ? player.tapText("返  回") : player.tap(kList, "m_pMenuClose");
        EXPECT_TRUE(player.waitUntilGone(kList));
    }
}

// --- Whole raids, from the piece's slot in statue building on -----------------------------------

TEST(Raid, TheNoticeOfAWinTellsWhetherThePieceWasTaken) {
    Player player(Player::as("old"));
    const PlayerData& me = player.enterCity();
    player.server.edit([](server::PlayerState& state) {
        for (server::Bone& bone : state.bones)
            bone.level = 999;
    });
    std::set<bool> outcomes;
    for (int raids = 0; raids < 8 && outcomes.size() < 2; ++raids) {
        const int owned = server::piecesOwned(player.server.player(), kPiece);
        openFromSlot(player);
        player.savePicture("raid-list");
        const int stamina = me.m_Hp;
        raid(player);
        const bool taken = server::piecesOwned(player.server.player(), kPiece) > owned;
        outcomes.insert(taken);
        EXPECT_EQ(player.reads("您成功的打败了对方，抢夺到了战利品"), taken);
        EXPECT_EQ(me.m_Hp, stamina - 5);
        player.savePicture(taken ? "raid-won" : "raid-escaped");
        player.tap(kPrompt, "m_pCloseMenu");
        ASSERT_TRUE(player.waitForScreen("CCBaseBackLayer"));
        player.wait(1);
    }
    EXPECT_EQ(outcomes.size(), 2u);
}

TEST(Raid, ADefeatLeadsHome) {
    Player player(Player::as("new", {1024, 768}));
    player.enterCity().m_Level = 50;
    player.server.edit([](server::PlayerState& state) {
        state.level = 50;
        payAchievements(state);  // their popups would cover the defeat
    });
    openFromSlot(player);
    player.savePicture("raid-list-1024");
    raid(player);
    player.savePicture("raid-lost");
    player.tap(kDefeat, "m_pControlButtonGoHome");
    EXPECT_TRUE(player.waitForScreen("CCBaseBackLayer"));
}

TEST(Raid, StatueBuildingTakesNoTouchUntilTheListIsClosed) {
    Player player(Player::as("old"));
    player.enterCity().m_Hp = 0;
    openFromSlot(player);
    snatchFrom(player, 0);
    player.tap(kPrompt, "m_pOKMenu");  // too little stamina
    tapSlot(player);
    EXPECT_EQ(player.posted(EVENT_SHOW_CHIP_SNAT_LAYER).size(), 1u);
    player.tap(kList, "m_pMenuClose");
    tapSlot(player);
    EXPECT_EQ(player.posted(EVENT_SHOW_CHIP_SNAT_LAYER).size(), 2u);
}

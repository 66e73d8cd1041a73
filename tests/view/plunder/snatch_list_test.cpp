#include <gtest/gtest.h>

#include "Classes/Common/LookUpTools.h"
#include "Classes/kernel/KGlobalObject.h"
#include "Classes/records/OpponentInfo.h"
#include "Classes/records/SoulInfo.h"
#include "server/rules/state.h"
#include "tests/player/player.h"

using namespace ZR;

namespace {

constexpr const char* kList = "CCChipSnatchLayer";

KGlobalObject& game() {
    return *KGlobalObject::GetInstance();
}

void openList(Player& player, int piece) {
    Post(EVENT_SHOW_CHIP_SNAT_LAYER, piece);
    player.wait(0.2);
}

const auto& rowsOf(Player& player) {
    return player.node(kList, "m_pRows")->children();
}

void snatchFrom(Player& player, int row) {
    const ink::Node& picture = *rowsOf(player).at(row);
    player.tap(picture.toWindow(picture.contentSize().at({0.8f, 0.5f})));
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

    std::vector<SoulInfo> lineUp;
    lineUp.swap(game().m_SoulInfos);
    snatchFrom(player, 0);
    EXPECT_TRUE(player.reads("英雄！您还没有上阵武魂怎能冲锋杀敌?"));
    player.tap("CCTipLayer", "m_pCloseMenu");
    player.wait(0.4);
    lineUp.swap(game().m_SoulInfos);

    const std::size_t reports = player.posted(EVENT_TALKING_DATA_EVENT).size();
    snatchFrom(player, 0);
    EXPECT_TRUE(player.reads("您的体力值不足"));
    EXPECT_EQ(player.posted(EVENT_TALKING_DATA_EVENT).at(reports).Text(1), "Snatchdebris_1");
    player.tap("CCStrongPromptLayer", "m_pOKMenu");
    EXPECT_TRUE(player.posted(EVENT_SHOW_BATTLE_SCENCE).empty());

    me.m_Hp = 5;
    snatchFrom(player, 2);
    EXPECT_EQ(player.server.last("pvpStageSoulDragonBoneShow").text("defenseUserId"),
              game().m_ChipSnatchInfos[2].m_UserId);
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

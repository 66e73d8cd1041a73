#include <gtest/gtest.h>

#include "Classes/kernel/KGlobalObject.h"
#include "Classes/records/AceRankInfo.h"
#include "Classes/widgets/ListView.h"
#include "Classes/widgets/MessageWindow.h"
#include "server/rules/state.h"
#include "tests/player/player.h"
#include "tests/random_player/entrances.h"

using namespace ZR;

namespace {

constexpr const char* kFrame = "CCRankLayer";
constexpr const char* kAttack = "CCAttackRankLayer";
constexpr const char* kArena = "CCAthleticsRankLayer";
constexpr const char* kLists[] = {kAttack, "CCDeffenceRankLayer", "CCAceRankLayer", kArena};
constexpr const char* kTabs[] = {"m_pOrdinaryMenu", "m_pCangMenu", "m_pZhenMenu", "m_pPKMenu"};

void openRankings(Player& player, int index = 0) {
    Post(EVENT_SHOW_RANK_LAYER, index);
    player.wait(0.2);
}

ListView* tableOf(Player& player, const char* list) {
    const auto& children = player.node(list, "m_pBgSprite")->children();
    return children.empty() ? nullptr : dynamic_cast<ListView*>(children.back().get());
}

// Twenty rows without a twelfth place.
std::string rankingWith(int ownPlace) {
    std::string rows;
    for (int place = 1; place <= 20; ++place)
        rows += R"(,{"ranking":)" + std::to_string(place == 12 ? 11 : place) + "}";
    return R"({"code":1,"data":{"top":[)" + rows.substr(1) + R"(],"owner":{"orderId":)" +
           std::to_string(ownPlace) + "}}}";
}

const bool entrances = [] {
    for (int tab = 0; tab < 4; ++tab) {
        addEntrance(kLists[tab], [tab](Player& player, server::Dice&) {
            openRankings(player);
            if (player.screen(kFrame)) player.tap(kFrame, kTabs[tab]);
        });
    }
    return true;
}();

}  // namespace

TEST(RankingScreens, EachTabShowsItsOwnListAlone) {
    Player player(Player::as("old"));
    player.enterCity();
    openRankings(player);
    const char* captions[] = {"最大攻击:", "最大防御:", "铜钱:", "竞技积分:"};
    for (int tab = 0; tab < 4; ++tab) {
        player.tap(kFrame, kTabs[tab]);
        player.wait(0.2);
        for (int list = 0; list < 4; ++list)
            EXPECT_EQ(player.screen(kLists[list]) != nullptr, list == tab);
        EXPECT_EQ(player.server.count("rankingList"), tab + 1);  // the open tab asks nothing
        EXPECT_EQ(player.server.last("rankingList").number("rankType"), tab + 1);
        const AceRankInfo& ranking = *Game().m_pAceRankInfo;
        EXPECT_TRUE(player.reads(captions[tab]));
        EXPECT_TRUE(player.reads(ranking.m_Top[0].m_Name));
        EXPECT_TRUE(player.reads(std::to_string(ranking.m_OrderId)));
        player.savePicture("ranking-" + std::to_string(tab + 1));
    }
    player.drag({300, 200}, {300, 420});
    player.wait(1);
    EXPECT_FALSE(tableOf(player, kArena)->GetItem(0));
    player.tap(kFrame, "m_pMenuClose");
    EXPECT_TRUE(player.waitUntilGone(kFrame));
}

TEST(RankingScreens, TheButtonScrollsToThePlayersRow) {
    struct Case {
        int ownPlace;
        int lowestRow;  // from 0
    };
    Player player;
    player.logIn();
    openRankings(player);
    for (const auto [ownPlace, lowestRow] :
         {Case{9, 8}, Case{11, 11}, Case{1, 3}, Case{20, 19}, Case{250, 19}, Case{-1, 19},
          Case{12, 3}, Case{0, 3}}) {
        SCOPED_TRACE(ownPlace);
        player.reply(PACK_ATTACK_RANK, rankingWith(ownPlace));
        player.tap(kAttack, "m_pMyPageButton");
        player.wait(1.1);
        const ListView& table = *tableOf(player, kAttack);
        const ink::Node* row = table.GetItem(lowestRow);
        ASSERT_TRUE(row);
        const float height = row->toWindow({}).y - table.toWindow({}).y;
        EXPECT_NEAR(height, lowestRow == 3 ? -28 : 0, 1);
    }
}

TEST(RankingScreens, WithoutPointsTheArenasListSaysSoOverItsTabs) {
    Player player(Player::as("new", {960, 640}));
    player.enterCity().m_Level = 10;
    openRankings(player, 4);
    EXPECT_TRUE(player.node(kFrame, "m_pAthletics_normal")->isVisible());
    player.press(kArena, "m_pMyPageButton");
    player.savePicture("ranking-no-points");
    player.tap(kFrame, kTabs[0]);
    player.tapText(kCaptionOK);
    player.wait(0.4);
    EXPECT_FALSE(player.reads(kCaptionOK));
    EXPECT_TRUE(tableOf(player, kArena)->GetItem(0));
}

TEST(RankingScreens, TheArenasTabComesWithLevelTen) {
    Player player(Player::as("new", {1024, 768}));
    player.enterCity().m_Level = 9;
    openRankings(player);
    player.tap(kAttack, "m_pMyPageButton");
    player.wait(1.1);
    player.savePicture("ranking-end");
    EXPECT_FALSE(player.reads("竞技排行"));
    player.tap(kFrame, kTabs[3]);
    player.wait(0.2);
    EXPECT_FALSE(player.screen(kArena));
}

TEST(RankingScreens, AFailureClosesTheFrameAndAnEmptyReplyLeavesIt) {
    struct Case {
        const char* reply;
        bool closes;
    };
    Player player;
    player.logIn();
    player.holdReplies();
    for (const auto [reply, closes] :
         {Case{"<html>", true}, Case{R"({"code":201})", true}, Case{"{}", false},
          Case{R"({"code":1})", false}, Case{R"({"code":1,"data":{"top":[{},null]}})", false}}) {
        SCOPED_TRACE(reply);
        const std::size_t tips = player.posted(EVENT_SHOW_TIP_MSG).size();
        openRankings(player);
        player.reply(PACK_ATTACK_RANK, reply);
        EXPECT_EQ(player.posted(EVENT_SHOW_TIP_MSG).size(), tips + closes);
        ASSERT_EQ(player.screen(kFrame) == nullptr, closes);
        EXPECT_TRUE(closes || !tableOf(player, kAttack));
    }
}

TEST(RankingScreens, TheAddFriendPromptOnlyCloses) {
    Player player;
    player.logIn();
    openRankings(player);
    player.tap(tableOf(player, kAttack)->GetItem(0)->toWindow({616, 47}));  // the row's button
    player.wait(0.1);
    EXPECT_FALSE(player.screen("CCRankPromptLayer"));
    for (const char* button : {"m_pOKMenu", "m_pCancelMenu", "m_pCloseMenu"}) {
        player.show(EVENT_SHOW_RANK_PROMPT_LAYER, 0, 0);
        player.tap("CCRankPromptLayer", button);
        EXPECT_TRUE(player.waitUntilGone("CCRankPromptLayer"));
    }
    EXPECT_TRUE(player.screen(kFrame));
}

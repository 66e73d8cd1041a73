// Game and server are killed in the middle of a deal, and start again from the server's file.

#include <gtest/gtest.h>

#include "Classes/dispatch/BattleKind.h"
#include "Classes/kernel/KGlobalObject.h"
#include "Classes/kernel/Post.h"
#include "Classes/view/cauldron/CCJuHunDingLayer.h"
#include "server/web/saved_shape.h"
#include "tests/player/player.h"
#include "tests/server/local_time.h"

using namespace ZR;
namespace fs = std::filesystem;

namespace {

enum class Moment { RequestOnItsWay, ReplyOnItsWay, ReplyShown };

struct Deal {
    const char* act;
    void (*approach)(Player&);
    void (*strike)(Player&);  // the tap that sends the request
};

const Deal kFight{"fightNormalStage",
                  [](Player& player) {
                      Game().m_StageDefId = 1;
                      Post(EVENT_SHOW_BATTLE_SCENCE, BATTLE_KIND_NORMAL_STAGE);
                      player.wait(4);
                  },
                  [](Player& player) {
                      player.tap({568, 256});
                  }};
const Deal kPurchase{"addHp", [](Player&) { Post(EVENT_SHOW_PLAYER_INFO_OPERATE_LAYER); },
                     [](Player& player) { player.tap("MessageWindow", "m_pOKMenu"); }};
const Deal kSummon{"getSoulForJuHunDing",
                   [](Player& player) {
                       Post(EVENT_SHOW_JUHUNDING_LAYER);
                       player.wait(1);
                       const auto* cauldron = KGlobalObject::Live<CCJuHunDingLayer>();
                       player.tap(*cauldron->GC_GetJuHunDingCountry(0)->GetBgSprite());
                   },
                   [](Player& player) { player.tap("CCRemoveWeedLayer", "m_pOKMenu", 1); }};

class Killed : public testing::Test {
  protected:
    ~Killed() override { fs::remove_all(folder_); }

    // Answers the player as the server had him last. The next start finds the file as it was at
    // that moment, whatever game and server might do while they end in good order.
    Json::Value playUntilKilled(const Deal& deal, Moment moment) {
        fs::remove_all(folder_);
        Player player(keptIn("first.json", 0));
        player.enterCity();
        deal.approach(player);
        player.wait(1);
        player.holdReplies(moment == Moment::RequestOnItsWay);
        deal.strike(player);
        if (moment == Moment::ReplyOnItsWay) {  // it comes in the next frame
            player.waitFor([&] { return player.server.count(deal.act) == 1; });
        } else {
            player.wait(1);
        }
        EXPECT_EQ(player.server.count(deal.act), moment == Moment::RequestOnItsWay ? 0 : 1);
        fs::copy_file(folder_ / "first.json", folder_ / "left.json");
        return server::savePlayer(player.server.player());
    }

    // A minute later no stamina has grown yet.
    Player::Options keptIn(const char* file, int minute) const {
        Player::Options options = Player::as("old");
        options.server.stateFile = folder_ / file;
        options.server.clock = [=] { return localTime(1, 9, minute); };
        return options;
    }

    const fs::path folder_ =
        fs::temp_directory_path() / ("liusha-killed-" + std::to_string(getpid()));
};

}  // namespace

TEST_F(Killed, NothingIsLostAndNothingGivenTwice) {
    for (const Deal& deal : {kFight, kPurchase, kSummon}) {
        std::map<Moment, Json::Value> after;
        for (const Moment moment :
             {Moment::RequestOnItsWay, Moment::ReplyOnItsWay, Moment::ReplyShown}) {
            SCOPED_TRACE(deal.act + (" at moment " + std::to_string(int(moment))));
            const Json::Value left = playUntilKilled(deal, moment);

            Player player(keptIn("left.json", 1));
            const PlayerData& me = player.enterCity();
            const server::PlayerState state = player.server.player();
            after[moment] = server::savePlayer(state);
            after[moment]["loginTime"] = left["loginTime"];
            EXPECT_EQ(after[moment], left);
            EXPECT_EQ(
                std::tie(me.m_Money, me.m_Gold, me.m_Hp, me.m_Exp),
                std::tie(state.purse.money, state.purse.gold, state.stamina.points, state.exp));
        }
        EXPECT_NE(after[Moment::ReplyOnItsWay], after[Moment::RequestOnItsWay]) << deal.act;
        EXPECT_EQ(after[Moment::ReplyOnItsWay], after[Moment::ReplyShown]) << deal.act;
    }
}

TEST_F(Killed, ASoulThatWasPaidForAndNeverSeenIsOfferedInTheCity) {
    const server::PlayerState left =
        server::loadPlayer(playUntilKilled(kSummon, Moment::ReplyOnItsWay));
    Player player(keptIn("left.json", 1));
    player.enterCity();
    Post(EVENT_SHOW_BASE_SCENCE);  // this time with its pop-ups
    ASSERT_TRUE(player.waitForScreen("CCSoulPromptLayer"));
    for (const auto& [screen, menu, tag] : {std::tuple{"CCSoulPromptLayer", "m_pChargeMenu", 2},
                                            {"CCSoulPromptLayer", "m_pSoulMaterialMenu", 1},
                                            {"CCRemoveWeedLayer", "m_pOKMenu", 1}}) {
        player.wait(2);
        player.tap(screen, menu, tag);
    }
    EXPECT_TRUE(player.waitUntilGone("CCSoulPromptLayer"));
    const server::PlayerState state = player.server.player();
    ASSERT_EQ(state.souls.size(), left.souls.size() + 1);
    EXPECT_EQ(state.souls.back().kind, left.cauldron.waitingSoul);
    EXPECT_EQ(state.cauldron.waitingSoul, 0);
}

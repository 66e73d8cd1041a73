// The arena's screens, against the server where they can be.

#include <gtest/gtest.h>

#include "Classes/Common/LookUpTools.h"
#include "Classes/dispatch/BattleStart.h"
#include "Classes/dispatch/Purse.h"
#include "Classes/dispatch/ServerReply.h"
#include "Classes/kernel/KGlobalObject.h"
#include "Classes/records/OpponentInfo.h"
#include "Classes/records/SoulInfo.h"
#include "Classes/view/arena/ArenaRecord.h"
#include "Classes/view/arena/BattlefieldSprite.h"
#include "Classes/widgets/ListView.h"
#include "Classes/widgets/MessageWindow.h"
#include "engine/director.h"
#include "server/rules/refusal.h"
#include "server/rules/rivals.h"
#include "tests/player/player.h"
#include "tests/random_player/entrances.h"

using namespace ZR;

namespace {

constexpr const char* kArena = "CCJJCSelectLayer";
constexpr const char* kVersus = "CCJJCConfirmLayer";
constexpr const char* kPrizes = "CCJJCRewardLayer";
constexpr const char* kLog = "CCBattlefieldLayer";
constexpr const char* kWon = "CCPKWinLayer";
constexpr const char* kLost = "CCPKLostLayer";
constexpr const char* kOffer = "您的挑战次数不足，是否花费20元宝购买15次挑战？";

ink::Point middle() {
    return ink::Director::instance().winSize().at({0.5f, 0.4f});
}

void openArena(Player& player) {
    Post(EVENT_SHOW_JJC_SELECT_LAYER);
    player.wait(0.6);
}

// An old hand in the city.
struct Fighter : Player {
    explicit Fighter(ink::Size window = {1136, 640}) : Player(as("old", window)) { enterCity(); }

    void chooseFront() { press(middle()); }
    const server::Rivals& rivals() { return server::rivalsOf(server.player(), 1); }
    void offerOnly(const server::Rival& rival) {
        server.edit([&](server::PlayerState& state) {
            state.arena.offers[server::Difficulty::Normal] = {rival.userId};
        });
    }
    // From the arena over the log, where the attack is the newest entry, to the versus screen.
    void avenge(const server::Rival& attacker) {
        server.edit([&](server::PlayerState& state) {
            state.arena.lastLogId = 77;
            const server::Time newest = state.loginTime + 600;
            state.arena.log = {{77, server::ArenaFight::Kind::Beaten, attacker.userId, 0, newest}};
        });
        press(kArena, "m_pMenuReport");
        savePicture("arena-log");
        const auto& list = dynamic_cast<ListView&>(*node(kLog, "m_pDownBox")->children().at(0));
        press(*list.GetItem(0)->children().back()->children().at(0));
    }
    // From the beginning of a battle to the screen that it ends on.
    std::string fight() {
        wait(4);
        EXPECT_FALSE(screen(kArena) || screen(kVersus) || screen(kWon) || screen(kLost));
        tap(middle());
        EXPECT_TRUE(waitFor([&] { return screen(kWon) || screen(kLost); }));
        wait(0.4);
        return screen(kWon) ? kWon : kLost;
    }
};

TEST(Arena, TwoFightsInARowOnOneSceneAndHome) {
    Fighter player;
    player.offerOnly(player.rivals().front());
    openArena(player);
    EXPECT_FALSE(player.node(kArena, "m_pRole2")->isVisible());
    player.chooseFront();
    player.press(kVersus, "m_pMenuBattle");
    player.savePicture("arena-lightning");
    ASSERT_EQ(player.fight(), kWon);
    EXPECT_EQ(player.text(kWon, "m_pRivalName"), player.rivals().front().name);
    EXPECT_EQ(player.text(kWon, "m_pGetScore"), "15");
    EXPECT_EQ(player.text(kWon, "m_pSurplusTimes"), "14");
    player.savePicture("arena-won");

    player.offerOnly(player.rivals().back());
    player.press(kWon, "m_pControlButtonCertain");
    EXPECT_EQ(player.text(kArena, "m_pMyMarkNumberLabel"), "1335");
    player.chooseFront();
    player.press(kVersus, "m_pMenuBattle");
    ASSERT_EQ(player.fight(), kLost);
    EXPECT_EQ(player.posted(EVENT_SHOW_BATTLE_SCENCE).size(), 1u);
    EXPECT_EQ(player.text(kLost, "m_pGetScore"), "2");
    player.savePicture("arena-lost");

    player.press(kLost, "m_pControlButtonCertain");
    EXPECT_EQ(player.text(kArena, "m_pRemainTimesLabel"), "13");
    player.press(kArena, "m_pMenuGoHome");
    EXPECT_TRUE(player.waitForScreen("CCBaseBackLayer"));
}

TEST(Arena, AFightEndsWithTheAchievementThatItCompletes) {
    Fighter player;
    player.server.edit([](server::PlayerState& state) { state.arena.wins = 99; });
    player.offerOnly(player.rivals().front());
    openArena(player);
    player.chooseFront();
    player.press(kVersus, "m_pMenuBattle");
    ASSERT_EQ(player.fight(), kWon);
    ASSERT_TRUE(player.reads("恭喜您获得了“百战百胜”成就"));
    player.savePicture("arena-achievement");
    EXPECT_EQ(GetPlayerData().m_Money, player.server.player().purse.money);
    player.press("CCHaveGiftLayer", "m_pCloseMenu");
    player.press(kWon, "m_pControlButtonCertain");
    EXPECT_TRUE(player.screen(kArena));
}

TEST(Arena, AfterTheLastFightTheLoserBuysMoreAndFightsAgain) {
    Fighter player;
    player.server.edit([](server::PlayerState& state) { state.today.arenaFights = 14; });
    player.offerOnly(player.rivals().back());
    openArena(player);
    player.chooseFront();
    player.press(kVersus, "m_pMenuBattle");
    ASSERT_EQ(player.fight(), kLost);
    player.press(kLost, "m_pControlButtonGoToBattle");
    EXPECT_TRUE(player.reads(kOffer));
    player.press(*dynamic_cast<MessageWindow&>(*player.screen(kLost)->children().back())
                      .GetOKMenu()
                      ->children()
                      .at(0));
    EXPECT_EQ(player.text(kLost, "m_pSurplusTimes"), "15");
    EXPECT_EQ(GetPlayerData().m_Gold, 12780);
    player.tap(kLost, "m_pControlButtonGoToBattle");
    ASSERT_EQ(player.fight(), kLost);
    EXPECT_EQ(player.text(kLost, "m_pSurplusTimes"), "14");
}

TEST(Arena, ALostRevengeLeavesTheLogAndOffersNoSecondTry) {
    Fighter player;
    const server::Rival& attacker = player.rivals().back();
    openArena(player);
    player.avenge(attacker);
    EXPECT_FALSE(player.screen(kLog));
    EXPECT_EQ(player.text(kVersus, "m_pRightNameLabel"), attacker.name);
    player.press(kVersus, "m_pMenuBattle");
    ASSERT_EQ(player.fight(), kLost);
    const std::vector<server::ArenaFight> log = player.server.player().arena.log;
    EXPECT_EQ(std::ranges::count(log, 77, &server::ArenaFight::id), 0);
    player.press(kLost, "m_pControlButtonGoToBattle");
    EXPECT_TRUE(player.screen(kLost));
}

TEST(Arena, AWonRevengeIsLoggedAndTheNextFightIsAChallengeAgain) {
    Fighter player;
    const server::Rival& attacker = player.rivals().front();
    openArena(player);
    player.avenge(attacker);  // before any difficulty was chosen
    player.press(kVersus, "m_pMenuBattle");
    ASSERT_EQ(player.fight(), kWon);
    EXPECT_EQ(player.text(kWon, "m_pGetScore"), "15");
    EXPECT_EQ(player.text(kWon, "m_pSurplusTimes"), "14");

    player.offerOnly(player.rivals().back());
    player.press(kWon, "m_pControlButtonCertain");
    player.press(kArena, "m_pMenuReport");
    EXPECT_TRUE(player.reads("进行了复仇，获得"));
    player.savePicture("arena-log-avenged");
    player.press(kLog, "m_pMenuClose");
    player.chooseFront();
    player.press(kVersus, "m_pMenuBattle");
    ASSERT_EQ(player.fight(), kLost);
    EXPECT_EQ(player.server.last("fightPlayer").number("revengeType"), 0);
}

TEST(Arena, ARevengeWithoutFightsLeftIsRefusedWithItsReason) {
    Fighter player;
    player.server.edit([](server::PlayerState& state) { state.today.arenaFights = 15; });
    openArena(player);
    player.avenge(player.rivals().front());
    EXPECT_TRUE(player.reads(Tools::GetErrorMessageTextByKey(server::DailyLimit)));
    player.press("CCTipLayer", "m_pCloseMenu");
    EXPECT_FALSE(player.screen(kVersus));
    player.chooseFront();
    EXPECT_TRUE(player.reads(kOffer));
}

TEST(Arena, TheCarouselTurnsByButtonAndSwipeAndTheFrontIsChosen) {
    Fighter player;
    openArena(player);
    player.drag({200, 60}, {209, 60}, 1);  // a click on a button that slips
    player.wait(0.6);
    EXPECT_EQ(player.node(kArena, "m_pRole1")->scale(), 1);
    player.tap(kArena, "m_pMenuTurnLeft");
    player.press(kArena, "m_pMenuTurnLeft");  // too early
    EXPECT_EQ(player.node(kArena, "m_pRole2")->scale(), 1);
    EXPECT_EQ(player.node(kArena, "m_pRole1")->color(), (ink::Color{150, 150, 150}));
    for (int swipe = 0; swipe < 2; ++swipe) {
        player.drag(middle(), middle() + ink::Point{80, 0}, 5);
        player.wait(0.3);
    }
    EXPECT_FALSE(player.screen(kVersus));
    player.chooseFront();
    EXPECT_EQ(GetArena().m_SelectIndex, 4);
    EXPECT_EQ(player.text(kVersus, "m_pRightNameLabel"), player.text(kArena, "m_pRoleName5"));

    Game().m_SoulInfos.clear();
    player.press(kVersus, "m_pMenuBattle");
    EXPECT_TRUE(player.reads("英雄！您还没有上阵武魂怎能冲锋杀敌?"));
    EXPECT_TRUE(player.node(kVersus, "m_pMenuBack")->isVisible());
}

TEST(Arena, TheHardListHidesAStrangerAndAFailedOneChangesNothing) {
    Fighter player;
    openArena(player);
    player.press(kArena, "m_pMenuHardLevel");
    EXPECT_TRUE(player.reads("???"));
    player.savePicture("arena-hard");

    player.server.trouble("getFightPlayerIdList", server::Trouble::code(3));
    player.press(kArena, "m_pMenuEasyLevel");
    player.screen("CCTipLayer")->removeFromParent();
    EXPECT_TRUE(player.node(kArena, "m_pMenuItemHardLevelSelected")->isVisible());
    GetArena().m_EnemyInfos[0].m_Type = ENEMY_STRANGER;
    player.chooseFront();
    EXPECT_EQ(GetArena().m_Type, DIFFICULTY_HARD);
    EXPECT_TRUE(player.reads("等级：???") && player.reads("胜率：???"));
}

TEST(Arena, WithoutFightsLeftTheFrontCardOffersMoreForGold) {
    Fighter player;
    player.server.edit([](server::PlayerState& state) { state.today.arenaFights = 15; });
    openArena(player);
    for (const int gold : {20, 19}) {
        GetArena().m_RemainTimes = 0;
        GetPlayerData().m_Gold = gold;
        player.chooseFront();
        ASSERT_TRUE(player.reads(kOffer));
        player.tapText(kCaptionOK);
        player.wait(0.5);
        EXPECT_EQ(player.posted(EVENT_SHOW_PAY_MSG).size(), gold == 20 ? 0u : 1u);
    }
    EXPECT_EQ(player.text(kArena, "m_pRemainTimesLabel"), "15");
    ASSERT_EQ(player.posted(EVENT_TALKING_DATA_PURCHASE).size(), 1u);
    EXPECT_EQ(player.posted(EVENT_TALKING_DATA_PURCHASE)[0].Text(0), "竞技次数_15_20");
}

TEST(Arena, APrizeIsClaimedOnceAndTheOthersSayWhyNot) {
    Fighter player;
    player.server.edit([](server::PlayerState& state) {
        state.today.arenaWins = 8;
        state.today.arenaPrizes = {1};
    });
    openArena(player);
    player.press(kArena, "m_pMenuReword");
    EXPECT_FALSE(player.node(kPrizes, "m_pBubble1")->hasActions());
    EXPECT_TRUE(player.node(kPrizes, "m_pBubble2")->hasActions());
    player.savePicture("arena-prizes");
    player.press(kPrizes, "m_pBubble2");
    EXPECT_EQ(GetPlayerData().m_Money, 868000);
    EXPECT_FALSE(player.node(kPrizes, "m_pBubble2")->hasActions());
    EXPECT_EQ(player.posted(EVENT_TALKING_DATA_REWARD).at(0).Text(0), "0");

    player.press(kPrizes, "m_pBubble2");
    EXPECT_TRUE(player.reads("今日已领取该奖励"));
    player.screen(kPrizes)->children().back()->removeFromParent();
    player.press(kPrizes, "m_pBubble3");
    EXPECT_TRUE(player.reads("对不起，该奖励需要您在竞技场中胜利12次！继续加油吧。"));
}

TEST(Arena, TheRankingOpensOnItsOwnTabAndGivesTheTouchesBack) {
    Fighter player;
    openArena(player);
    player.press(kArena, "m_pMenuRank");
    EXPECT_TRUE(player.screen("CCAthleticsRankLayer"));
    player.savePicture("arena-ranking");
    player.chooseFront();
    EXPECT_FALSE(player.screen(kVersus));
    player.press("CCRankLayer", "m_pMenuClose");
    player.press(kArena, "m_pMenuHelp");
    EXPECT_EQ(player.posted(EVENT_SHOW_RAIDER_LAYER).at(0).Text(0), "6");
}

TEST(Arena, AFirstReplyThatBringsNothingClosesItsScreen) {
    struct Case {
        const char* screen;
        PackId pack;
        const char* reply;
    };
    for (const auto& [screen, pack, reply] : {
             Case{kArena, PACK_JJC_SELECT_INFO, R"({"code":1})"},
             Case{kArena, PACK_JJC_SELECT_INFO, "nonsense"},
             Case{kVersus, PACK_JJC_CONFIRM_INFO, "nonsense"},
             Case{kLog, PACK_BATTLEFIELD_INFO, R"({"code":1})"},
             Case{kLog, PACK_BATTLEFIELD_INFO, R"({"data":{}})"},
         }) {
        SCOPED_TRACE(std::string(screen) + reply);
        Player player;
        player.holdReplies();
        player.open(screen);
        player.reply(pack, reply);
        player.wait(0.3);
        EXPECT_FALSE(player.screen(screen));
        EXPECT_TRUE(player.reads(kBadNetwork));
    }
}

TEST(FightLog, IsSortedAndLeavesOutWhatItCantTell) {
    Player player;
    player.holdReplies();
    player.open(kLog);
    player.reply(PACK_BATTLEFIELD_INFO, R"({"code":1,"data":{"currentTime":"900","fightPlayerLog":[
        {"type":2,"createTime":"100"},{"type":6,"createTime":"500"},null,{"type":3,"createTime":"300"}]}})");
    const auto& log = Game().m_BattlefieldInfos;
    ASSERT_EQ(log.size(), 2u);
    EXPECT_EQ(log[0].m_Type, 3);
}

TEST(FightLog, ARowReadsAsOneSentence) {
    struct Case {
        int type;
        int age;
        const char* sentence;
    };
    const Player player;
    for (const auto& [type, age, sentence] : {
             Case{1, 30, "1分钟前：甲成功的战胜了你。"},
             Case{2, 3600, "60分钟前：甲挑战你但被你击败。"},
             Case{3, 3601, "1小时前：你挑战甲成功，获得15积分"},
             Case{4, 86400, "24小时前：你挑战甲失败，获得15积分"},
             Case{5, 86401, "1天前：你成功的对甲进行了复仇，获得15积分"},
         }) {
        const auto row = ink::make<BattlefieldSprite>(
            BattlefieldInfo{type, "", "甲", 15, 0, "1000", ""}, 1000 + age, nullptr);
        std::string read;
        float end = row->children().at(0)->boundingBox().left();
        for (const ink::Ref<ink::Node>& label : row->children()) {
            read += dynamic_cast<ink::Label&>(*label).text();
            EXPECT_NEAR(label->boundingBox().left(), end, 0.01);
            end = label->boundingBox().right();
        }
        EXPECT_EQ(read, sentence);
    }
}

TEST(Arena, TheVersusScreenComesAndGoesInEveryWindow) {
    for (const ink::Size window : kAllWindows) {
        const std::string width = std::to_string(int(window.width));
        Fighter player(window);
        openArena(player);
        player.savePicture("arena-" + width);
        player.chooseFront();
        ASSERT_TRUE(player.reads("等级：35级"));
        player.savePicture("arena-versus-" + width);
        player.press(kVersus, "m_pMenuBack");
        EXPECT_FALSE(player.screen(kVersus));
    }
}

// The random player comes to these screens through the arena.
Entrance overArena(EventId event) {
    return [event](Player& player, server::Dice& dice) {
        player.server.edit([&](server::PlayerState& state) {
            state.level = std::max(state.level, 10);
            state.today.arenaWins = dice.below(16);
            state.today.arenaFights =
                dice.between(13, event == EVENT_SHOW_JJC_CONFIRM_LAYER ? 14 : 15);
        });
        openArena(player);
        if (!GetArena().m_EnemyInfos.empty())
            GetArena().m_VsUserId = GetArena().m_EnemyInfos[0].m_UserId;
        GetArena().m_Type = DIFFICULTY_NORMAL;
        if (event == EVENT_SHOW_PK_WIN_LAYER || event == EVENT_SHOW_PK_LOST_LAYER) {
            EnterBattle(BATTLE_KIND_ARENA);
            player.wait(2);
        }
        Post(event);
    };
}

const bool entrances = addEntrance(kVersus, overArena(EVENT_SHOW_JJC_CONFIRM_LAYER)) &&
                       addEntrance(kPrizes, overArena(EVENT_SHOW_JJC_REWARD_LAYER)) &&
                       addEntrance(kLog, overArena(EVENT_SHOW_BATTLEFIELD_LAYER)) &&
                       addEntrance(kWon, overArena(EVENT_SHOW_PK_WIN_LAYER)) &&
                       addEntrance(kLost, overArena(EVENT_SHOW_PK_LOST_LAYER));

}  // namespace

#include <fstream>

#include "Classes/Common/StringUtil.h"
#include "Classes/dispatch/Achievements.h"
#include "Classes/dispatch/RewardTools.h"
#include "Classes/kernel/Variables.h"
#include "Classes/records/HomeStatus.h"
#include "Classes/view/gifts/CCGiftLayer.h"
#include "server/rules/data.h"
#include "server/rules/rewards.h"
#include "server/rules/vip.h"
#include "tests/random_player/entrances.h"
#include "tests/resources.h"
#include "tests/server/local_time.h"
#include "tests/view/gifts/winner.h"

using namespace ZR;

namespace {

constexpr const char* kBoard = "CCKeepLogingPrizeLayer";
constexpr const char* kPopup = "CCHaveGiftLayer";
constexpr const char* kCodes = "CCGiftLayer";

void queueAchievement(int id, int type, int amount) {
    auto& queue = Game().m_pAchievementInfo.Make().m_AchievementRewards;
    queue.push_back({{type, amount, 0, id}});
}

const bool entrance = addEntrance(kPopup, [](Player&, server::Dice& dice) {
    for (int i = dice.between(1, 3); i > 0; --i)
        queueAchievement(100 + i, dice.below(11), 100);
    ShowAchievementRewards();
});

int codeBoxes(Player& player) {
    return int(std::ranges::count_if(
        player.node(kCodes, "m_pBgSprite")->children(),
        [](auto& node) { return dynamic_cast<ink::EditBox*>(node.get()) != nullptr; }));
}

// An option of the login cards in the painter's catalogue, day by day.
std::vector<std::string> paintedOnCards(const std::string& option) {
    std::ifstream catalogue(resourceFolder() / "catalogue/rewards.txt");
    std::string word;
    while (catalogue >> word && !word.starts_with("lxdl-No{1..")) {
    }
    while (catalogue >> word && !word.starts_with(option)) {
    }
    return StringUtil::Split(word.substr(option.size()), "|");
}

void enterCode(Player& player, const std::string& code) {
    player.tap(kCodes, "m_pChatInputBgSprite");
    player.type(code);
    player.tapText("兑  换");
    player.wait(0.4);
}

}  // namespace

TEST(HomePopups, PrizeDailyGiftAndLevelGiftsComeInTurn) {
    for (const ink::Size window : kAllWindows) {
        Winner player(window);
        player.server.skip(std::chrono::hours(24));
        player.server.edit([](server::PlayerState& kept) {
            kept.lastLoginPrize.day = 5;
            gainVipExperience(kept, server::vipLevel(5).exp - kept.vipExp);
        });
        Post(EVENT_SHOW_BASE_SCENCE);
        ASSERT_TRUE(player.waitForScreen(kBoard));
        player.wait(2);
        player.keepPicture("login-prizes");
        player.clickImpatiently();  // he sees them all the same
        player.tap(kBoard, "m_pControlButtonGetPrize");
        player.wait(1.5);
        EXPECT_EQ(player.server.last("loginTaskReward").text("days"), "6");
        EXPECT_EQ(player.posted(EVENT_TALKING_DATA_REWARD).at(0).Text(0), "50");

        EXPECT_TRUE(player.reads("铜钱*5000"));
        player.keepPicture("gift-of-the-day");
        for (const char* title : {"您是VIP-5,恭喜您获得了！", "您达成了VIP-4,恭喜您获得了",
                                  "您达成了VIP-5,恭喜您获得了"}) {
            ASSERT_TRUE(player.reads(title)) << title;
            player.dismiss(kPopup);
        }
        EXPECT_FALSE(player.screen(kPopup));
        player.expectPursesAgree();
    }
}

TEST(LoginPrizes, ARefusedClaimLeadsOutOfAnyBoardAndSaysWhy) {
    Winner player;
    const KeepLogingPrizeStateInfo states[] = {{0, 7}, {9, 7}, {3, -1}, {11, 2'000'000}};
    const auto claim = [&] {
        player.tap(kBoard, "m_pControlButtonGetPrize");  // refused: today's is taken
        player.wait(0.1);
        EXPECT_FALSE(player.screen(kBoard));
        EXPECT_TRUE(player.reads("奖励已经领取过了。"));
        player.dismiss("CCTipLayer");
    };
    for (const KeepLogingPrizeStateInfo& state : states) {
        Game().m_pKeepLogingPrizeStateInfo.Make() = state;
        player.show(EVENT_SHOW_KEEP_LOGING_PRIZE_LAYER);
        player.keepPicture("login-prizes-odd");
        claim();
    }
    Game().m_pKeepLogingPrizeStateInfo.Clear();
    player.show(EVENT_SHOW_KEEP_LOGING_PRIZE_LAYER);
    claim();
    player.expectPursesAgree();
}

TEST(LoginPrizes, AServerThatNeverAnswersTheClaimKeepsNobodyOut) {
    Winner player;
    player.server.edit([](server::PlayerState& kept) { kept.lastLoginPrize.date = ""; });
    player.server.trouble("loginTaskReward", *server::Trouble::read("empty"));
    for (const char* arrival : {"the first", "the next arrival"}) {
        Post(EVENT_SHOW_BASE_SCENCE);
        ASSERT_TRUE(player.waitForScreen(kBoard)) << arrival;
        player.tap(kBoard, "m_pControlButtonGetPrize");
        player.dismiss("CCTipLayer");
        player.wait(1);
        EXPECT_FALSE(player.screen(kBoard)) << arrival;
    }
}

TEST(LoginPrizes, ABoardLeftOpenOverMidnightPaysWhatItShows) {
    std::atomic<server::Time> now = localTime(1, 23, 59);
    Winner player(kAllWindows[0], [&] { return server::Time(now); });
    player.server.edit([](server::PlayerState& kept) { kept.lastLoginPrize = {5, "2014-04-30"}; });
    const int gold = GetPlayerData().m_Gold;
    Post(EVENT_SHOW_BASE_SCENCE);
    for (const char* day : {"6", "7"}) {  // yesterday's, and then today's
        ASSERT_TRUE(player.waitForScreen(kBoard));
        now = localTime(2, 0, 1);
        player.wait(5);  // the new day would have come long ago
        EXPECT_EQ(player.text(kBoard, "m_pDayLable"), day);
        player.tap(kBoard, "m_pControlButtonGetPrize");
        ASSERT_TRUE(player.waitUntilGone(kBoard));
        EXPECT_EQ(GetPlayerData().m_Gold, gold + 50);
    }
    EXPECT_EQ(player.server.player().purse.gold, gold + 50);
}

TEST(HomePopups, WhoComesHomeAtMidnightSeesTheNewDaysGifts) {
    Winner player(kAllWindows[0], [] { return localTime(2, 0); });
    player.server.edit([](server::PlayerState& kept) { kept.today.vipGiftTaken = false; });
    Post(EVENT_SHOW_BASE_SCENCE);
    ASSERT_TRUE(player.waitForScreen(kPopup));
    player.wait(6);
    EXPECT_TRUE(player.screen(kPopup));
}

TEST(LoginPrizes, TheCardsShowWhatTheServerPays) {
    const Player player;
    const std::map<std::string, std::string> goods{
        {"铜钱", "coins"}, {"元宝", "ingot"},        {"木材", "wood"},
        {"矿石", "ore"},   {"白银包", "pack-white"}, {"黄金包", "pack-gold"}};
    const server::Rewards prizes = server::readRewards(server::sample("gifts")["loginPrizes"]);
    ASSERT_FALSE(prizes.empty());
    for (std::size_t day = 0; day < prizes.size(); ++day) {
        const server::Reward& prize = prizes[day];
        const std::string info = Tools::GetPrizeInfo(int(prize.kind), prize.which, prize.amount);
        const std::string name = info.substr(0, info.find('X'));
        EXPECT_EQ(paintedOnCards("of=").at(day), goods.at(name));
        EXPECT_EQ(paintedOnCards("label=").at(day),
                  prize.amount == 1 ? name : name + std::to_string(prize.amount));
    }
}

TEST(PromotionCodes, AGiftIsCreditedOnceAndThereIsOneBoxOrNone) {
    Winner player;
    player.show(EVENT_SHOW_GIFT_LAYER);
    player.keepPicture("codes");
    enterCode(player, "");
    EXPECT_EQ(player.server.count("addPromotionCodeEvent"), 0);

    enterCode(player, "shangyuan");
    player.wait(1);
    player.keepPicture("gift-of-eight");
    EXPECT_EQ(codeBoxes(player), 0);
    player.dismiss(kPopup);
    player.show(EVENT_SHOW_HAVE_GIFT_LAYER);
    EXPECT_TRUE(player.reads("元宝*15"));
    player.dismiss(kPopup);
    player.expectPursesAgree();

    enterCode(player, "shangyuan");
    EXPECT_TRUE(player.reads("这个领奖码已经用过了。"));
    EXPECT_EQ(codeBoxes(player), 0);
    player.dismiss("CCTipLayer");
    player.reply(PACK_GIFT_LAYER, R"({"code":1,"data":[]})");
    ASSERT_TRUE(player.waitForScreen(kPopup));
    player.dismiss(kPopup);

    player.server.trouble("addPromotionCodeEvent", *server::Trouble::read("nonsense"));
    enterCode(player, std::string(30, 'x'));
    EXPECT_EQ(player.server.last("addPromotionCodeEvent").text("code").size(), 25u);
    EXPECT_EQ(codeBoxes(player), 1);
    player.dismiss("CCTipLayer");
    EXPECT_FALSE(player.screen(kCodes));  // the code may have been used
}

TEST(PromotionCodes, TheListOfEvents) {
    Winner player;
    player.server.edit([](server::PlayerState& kept) { kept.promotionsUsed = {2}; });
    player.show(EVENT_SHOW_GIFT_LAYER);
    KGlobalObject::Live<CCGiftLayer>()->RequestGiftInfo(CCGiftLayer::REQUEST_EVENTS);
    player.wait(0.2);
    player.keepPicture("codes-events");
    EXPECT_FALSE(player.reads("2014年1月30日截止"));
    player.drag({568, 100}, {568, 440}, 100);
    EXPECT_TRUE(player.reads("2014年1月30日截止"));
}

TEST(GiftPopup, AchievementsComeInTurnAndLeaveAWaitingGiftAlone) {
    Winner player;
    const PlayerData before = GetPlayerData();
    Game().m_pGiftLayerInfo->Receive() = {{REWARD_WOOD, 30}};
    queueAchievement(101, REWARD_MONEY, 500);
    queueAchievement(103, REWARD_GOLD, 10);
    ShowAchievementRewards();
    player.wait(1.5);
    player.keepPicture("gift-of-an-achievement");
    for (const char* title : {"恭喜您获得了“初出茅庐”成就", "恭喜您获得了“平定幽州”成就"}) {
        ASSERT_TRUE(player.reads(title)) << title;
        player.dismiss(kPopup);
    }
    SetVariable("AchieveIndex", kAchievementGift);
    player.show(EVENT_SHOW_HAVE_GIFT_LAYER);
    EXPECT_FALSE(player.screen(kPopup));

    Game().m_PushQueueInfos = {POPUP_VIP_REWARD};
    player.show(EVENT_SHOW_PUSH_QUEUE_INFOS_LAYER);
    EXPECT_EQ(GetPlayerData().m_Money, before.m_Money + 500);
    EXPECT_EQ(GetPlayerData().m_Gold, before.m_Gold + 10);
    EXPECT_EQ(GetPlayerData().m_Wood, before.m_Wood + 30);
}

TEST(GiftPopup, AnAchievementThatTheHomeReplyHasCountedIsNotAddedAgain) {
    Winner player;
    queueAchievement(101, REWARD_MONEY, 500);
    Post(EVENT_SHOW_BASE_SCENCE);
    player.wait(2);
    player.show(EVENT_SHOW_HAVE_GIFT_LAYER);
    player.dismiss(kPopup);  // this goes on to the achievements that wait
    player.expectPursesAgree();
}

TEST(RewardLines, EachPlaceHasItsCaptions) {
    const Player player;
    using enum Tools::RewardPlace;
    const std::tuple<HaveGiftInitInfo, Tools::RewardPlace, std::string> cases[] = {
        {{REWARD_MINERAL, 5}, ReceivedGift, "icon-kuangshi.png 矿石*5"},
        {{REWARD_MINERAL, 5}, VipLevelGift, "icon-kuangshi.png 5"},
        {{REWARD_CARD_PACK, 5, 2}, ReceivedGift, "icon-kabao2.png 黄金包*5"},
        {{REWARD_CARD_PACK, 5, 2}, VipLevelGift, "icon-kabao1.png 白金包×5"},
        {{REWARD_CARD_PACK, 5, 3}, FruitMachine, "icon-kabao1.png 5"},
        {{REWARD_CARD_PACK, 5, 4}, ReceivedGift, " "},
        {{REWARD_SOUL, 1, 60}, VipLevelGift, "TWH60.png 关羽"},
        {{REWARD_STATUE, 2, 1}, ReceivedGift, "sxx-dao1.png 刀兵*2"},
        {{REWARD_STATUE, 2, 1}, FruitMachine, "sxx-dao1.png "},
        {{REWARD_NOTHING}, FruitMachine, "icon-xxcy.png "},
        {{REWARD_NOTHING}, ReceivedGift, " "}};
    for (const auto& [line, place, expected] : cases) {
        const Tools::RewardLook look = Tools::GetRewardLook(line, place);
        EXPECT_EQ(look.picture + " " + look.text, expected);
    }
    EXPECT_EQ(Tools::GetRewardLook({REWARD_SOUL, 1, 9999}, ReceivedGift).text, "");
    EXPECT_EQ(Tools::GetPrizeInfo(REWARD_WOOD, 0, 20), "木材X20");
    EXPECT_EQ(Tools::GetPrizeInfo(REWARD_CARD_PACK, 3, 1), "白金包X1");
}

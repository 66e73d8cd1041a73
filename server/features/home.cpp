// The home city at a glance: everything the game needs to draw the town after the login.

#include "server/features/replies.h"
#include "server/features/soul_replies.h"
#include "server/rules/activities.h"
#include "server/rules/arena.h"
#include "server/rules/campaign.h"
#include "server/rules/cauldron.h"
#include "server/rules/data.h"
#include "server/rules/gauntlet.h"
#include "server/rules/gifts.h"
#include "server/rules/news.h"
#include "server/rules/player.h"
#include "server/rules/statues.h"
#include "server/rules/vip.h"
#include "server/rules/weapons.h"
#include "server/web/command.h"

namespace server {

namespace {

Json::Value userInfo(const PlayerState& player, Time now) {
    Json::Value data;
    data["name"] = encoded(player.name);
    tellFigures(data, player);
    data["expCurrent"] = experienceAt(player.level);
    data["expNextNum"] = experienceAt(player.level + 1);
    data["hpCurrent"] = staminaLimit(player);  // this reply's name for it
    data["countDownOfRecoverHp"] = secondsToNextStamina(player, now);
    return data;
}

void tellBuildings(Json::Value& data, const PlayerState& player, Time now) {
    const auto tell = [&](const char* key, BuildingKind kind, const char* readyKey = nullptr) {
        const Building& building = player.building(kind);
        data[key]["level"] = building.level;
        data[key]["cdEndTimeOfLevelUp"] = leftText(building.upgradeRest, now);
        if (!readyKey) return;
        data[key]["cdEndTimeOfReceiving"] = leftText(building.collectRest, now);
        data["getResource"][readyKey] = int(!building.collectRest.runs(now));
    };
    tell("zhongJunZhangInfo", BuildingKind::Headquarters);
    tell("baiMuFangInfo", BuildingKind::LumberMill, "getWoodStatus");
    tell("wuJinPuInfo", BuildingKind::HardwareShop, "getMineralStatus");
    tell("ziZhongYingInfo", BuildingKind::SupplyCamp, "getMoneyStatus");
    tell("juXianZhuangInfo", BuildingKind::SoulManor);
    tell("shenBingKuInfo", BuildingKind::WeaponLibrary);

    Json::Value& camp = data["ziZhongYingInfo"];
    camp["received"] = int(player.building(BuildingKind::SupplyCamp).collectRest.runs(now));
    camp["lastReceiveTime"] = std::to_string(player.building(BuildingKind::SupplyCamp).collected);
    camp["forceReceiveTimes"] = player.today.moneyForced;
    data["juXianZhuangInfo"]["slot"] = player.innRooms;
}

Json::Value cauldronInfo(const PlayerState& player, Time now) {
    const Cauldron& cauldron = player.cauldron;
    Json::Value data;
    data["status"] = cauldronStatus(player);
    data["searchSoulPoint"] = cauldron.searchPoints;
    data["haveSoulPoint"] = cauldron.points;
    data["countDownOfSearchSoul"] = cauldron.rest.left(now);
    return data;
}

// What pops up over the city. Telling the VIP gifts uses them up.
void tellGifts(Json::Value& data, PlayerState& player, Time now) {
    const bool isReady = isReadyForGifts(player);
    const auto levelGift = [](int level) {
        return listOf(rewardsOf({.gold = vipLevel(level).gold}), rewardReply);
    };
    data["loginTaskReward"]["days"] = isReady ? showLoginPrize(player, now) : 0;
    data["loginTaskReward"]["loginTaskRewardAmount"] = loginPrizeDays();
    data["cardPackReward"] = listOf(isReady ? takeDailyGift(player) : Rewards(), rewardReply);
    data["memcacheQueueInfo"]["vipGift"] =
        listOf(isReady ? takeUntoldVipLevels(player) : std::vector<int>(), levelGift);
}

// Where something waits for the player: these icons and buttons move.
Json::Value flags(const PlayerState& player, Time now) {
    Json::Value data;
    const auto flag = [&](const char* key, bool waits) {
        data[key] = int(waits && isReadyForGifts(player));
    };
    flag("cardPackStatus", hasPacks(player));
    flag("fruitMachineStatus", freeSpins(player) > 0);
    flag("worshipHeroStatus", canWorship(player, now));
    flag("drinkStatus", isWineReady(player, now));
    flag("sheZhanQunRuStatus", canDebate(player));
    flag("guoGuanZhanJiangStatus", goesOnForFree(player.gauntlet));
    flag("fightStatus", campaignWaits(player));
    flag("fightPlayerStatus", arenaWaits(player));
    return data;
}

Json::Value getUserInfoForHome(Call& call) {
    PlayerState& player = call.player();
    rewindNews(player);  // the city gets a new top bar
    Json::Value data;
    data["userInfo"] = userInfo(player, call.now());
    tellBuildings(data, player, call.now());
    data["juHunDingInfo"] = cauldronInfo(player, call.now());
    data["juHunDingSoulInfo"] = player.cauldron.waitingSoul;

    data["userGroundInfo"]["ground"] = joinNumbers(player.weeds);
    data["stoneFighterInfo"] = listOf(groundStatues(player), statueReply);
    data["soulInfo"] = lineUpReply(player);
    data["dragonBoneInfo"] = listOf(player.bones, boneReply);
    data["stageComplete"] = player.campaign.stageComplete;

    // After the figures: the pop-up of the day's gift adds it to them.
    tellGifts(data, player, call.now());
    data["dynamicButtonInfo"] = flags(player, call.now());
    return data;
}

// After a purchase outside the game.
Json::Value getUserGold(Call& call) {
    Json::Value data;
    tellPurse(data, call.player(), {Resource::Gold});
    return data;
}

const Commands commands{
    {"getUserInfoForHome", getUserInfoForHome},
    {"getUserGold", getUserGold},
};

}  // namespace

}  // namespace server

// The home city at a glance: everything the game needs to draw the town after the login.

#include "Classes/Common/ZBase64.h"
#include "server/command.h"
#include "server/cooldown.h"
#include "server/souls.h"

namespace server {

using ZR::ZBase64;

namespace {

Json::Value userInfo(Player& player) {
    Json::Value data;
    data["name"] = ZBase64::Encode(player["name"].asString());
    player.tellFigures(data);
    const int level = player["level"].asInt();
    data["expCurrent"] = Player::experienceAt(level);
    data["expNextNum"] = Player::experienceAt(level + 1);
    const Player::Stamina stamina = player.stamina();
    data["hp"] = stamina.points;
    data["hpCurrent"] = stamina.limit;  // this reply's name for it
    data["countDownOfRecoverHp"] = stamina.secondsToNext;
    return data;
}

Json::Value building(Call& call, const char* name) {
    Json::Value& kept = call.player()[name];
    Json::Value data;
    data["level"] = kept["level"];
    data["cdEndTimeOfLevelUp"] = Cooldown(kept["upgrade"], call.now()).leftText();
    return data;
}

Cooldown collectRest(Call& call, const char* name) {
    return {call.player()[name]["collect"], call.now()};
}

Json::Value producer(Call& call, const char* name) {
    Json::Value data = building(call, name);
    data["cdEndTimeOfReceiving"] = collectRest(call, name).leftText();
    return data;
}

Json::Value supplyCamp(Call& call) {
    Json::Value data = building(call, "supplyCamp");
    data["received"] = 0;
    data["lastReceiveTime"] = std::to_string(call.player()["supplyCamp"]["collected"].asInt64());
    data["forceReceiveTimes"] = call.player().today("forcedMoney").asInt();
    return data;
}

Json::Value cauldron(Call& call) {
    Json::Value& kept = call.player()["cauldron"];
    Json::Value data;
    for (const char* member : {"status", "searchSoulPoint", "haveSoulPoint"})
        data[member] = kept[member];
    data["countDownOfSearchSoul"] = Cooldown(kept["search"], call.now()).left();
    return data;
}

Json::Value statuesOnGround(Player& player) {
    Json::Value statues(Json::arrayValue);
    for (const Json::Value& statue : player["statues"]) {
        if (statue["onGround"].asInt() == 1) statues.append(statue);
    }
    return statues;
}

Json::Value getUserInfoForHome(Call& call) {
    Player& player = call.player();
    Json::Value data;
    data["userInfo"] = userInfo(player);
    data["zhongJunZhangInfo"] = building(call, "headquarters");
    data["baiMuFangInfo"] = producer(call, "lumberMill");
    data["wuJinPuInfo"] = producer(call, "hardwareShop");
    data["ziZhongYingInfo"] = supplyCamp(call);
    data["shenBingKuInfo"] = building(call, "weaponLibrary");
    data["juXianZhuangInfo"] = player["soulManor"];
    data["juHunDingInfo"] = cauldron(call);
    data["juHunDingSoulInfo"] = player["cauldron"]["soulDefId"].asInt();

    data["userGroundInfo"]["ground"] = player["ground"];
    data["stoneFighterInfo"] = statuesOnGround(player);
    data["soulInfo"] = lineUp(call);
    data["dragonBoneInfo"] = player["dragonBones"];
    data["stageComplete"] = player["stageComplete"];

    // No rewards wait yet.
    data["loginTaskReward"]["days"] = 0;
    data["loginTaskReward"]["loginTaskRewardAmount"] = 0;
    data["cardPackReward"] = Json::arrayValue;
    data["memcacheQueueInfo"]["vipGift"] = Json::arrayValue;

    Json::Value& ready = data["getResource"];
    ready["getWoodStatus"] = int(collectRest(call, "lumberMill").left() == 0);
    ready["getMineralStatus"] = int(collectRest(call, "hardwareShop").left() == 0);
    ready["getMoneyStatus"] = int(collectRest(call, "supplyCamp").left() == 0);
    data["dynamicButtonInfo"] = call.data().sample("activities")["waiting"];
    return data;
}

// After a purchase outside the game.
Json::Value getUserGold(Call& call) {
    Json::Value data;
    data["userGold"] = call.player().purse(Resource::Gold);
    return data;
}

const Commands commands{
    {"getUserInfoForHome", getUserInfoForHome},
    {"getUserGold", getUserGold},
};

}  // namespace

}  // namespace server

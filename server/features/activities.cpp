// The activity bar and its four small games: fruit machine, worship, wine and debate.

#include "server/rules/activities.h"

#include "server/features/replies.h"
#include "server/rules/data.h"
#include "server/web/command.h"

namespace server {

namespace {

Json::Value getEventMenuDef(Call&) {
    return sample("activities")["menu"];
}

// --- The fruit machine --------------------------------------------------------------------------

Json::Value spinsReply(const PlayerState& player) {
    constexpr int limitedDaily = 1;
    Json::Value data;
    data["playTime"]["limitType"] = limitedDaily;
    data["playTime"]["remainTimes"] = freeSpins(player);
    return data;
}

Json::Value getFruitMachineContentDef(Call& call) {
    Json::Value data = spinsReply(call.player());
    data["fruitMachine"] = listOf(fruitMachineCells(), rewardReply);
    data["description"] = encoded(sample("activities")["fruitMachine"]["description"].asString());
    return data;
}

template <auto run>
Json::Value runFruitMachine(Call& call) {
    const Spin spin = run(call.player(), call.dice());
    Json::Value data = spinsReply(call.player());
    data["reward"] = rewardReply(spin.prize);
    data["reward"]["fruitMachineContentDefId"] = spin.cell;
    // Without the prize: the game adds that when its light has stopped.
    const bool isGold = spin.prize.kind == RewardKind::Gold;
    data["userGold"] = call.player().purse.gold - (isGold ? spin.prize.amount : 0);
    return data;
}

// --- Worship ------------------------------------------------------------------------------------

Json::Value worshipHeroInit(Call& call) {
    Json::Value data;
    data["worshipDays"] = call.player().worship.days;
    data["worshipTimes"] = call.player().today.worships;
    data["cdTime"] = call.player().worship.rest.left(call.now());
    return data;
}

Json::Value runWorshipHero(Call& call) {
    const int daysBefore = call.player().worship.days;
    const int money = worship(call.player(), call.now());
    Json::Value data = worshipHeroInit(call);
    data["worshipDays"] = daysBefore;  // the screen adds a day that this visit completes
    data["isFinshed"] = int(money > 0);
    data["moneyAmount"] = money;
    return data;
}

// --- Wine ---------------------------------------------------------------------------------------

Json::Value drinkInit(Call& call) {
    const auto [first, second] = cups(call.player(), call.now());
    Json::Value data;
    data["firstDrinkStatus"] = int(first);
    data["secondDrinkStatus"] = int(second);
    return data;
}

Json::Value runDrink(Call& call) {
    drink(call.player(), call.now());
    return drinkInit(call);
}

// --- The debate ---------------------------------------------------------------------------------

Json::Value sheZhanQunRuInit(Call& call) {
    const Bout bout = nextBout(call.player());
    Json::Value data;
    data["nextSheZhanQunRuDef"]["gold"] = bout.stake;
    data["nextSheZhanQunRuDef"]["goldRewardMax"] = bout.mostGold;
    data["remainTimes"] = boutsLeft(call.player());
    return data;
}

Json::Value runSheZhanQunRu(Call& call) {
    const int gold = debate(call.player(), call.dice());
    Json::Value data = sheZhanQunRuInit(call);
    data["rewardTotalGold"] = gold;
    tellPurse(data, call.player(), {Resource::Gold});
    return data;
}

const Commands commands{
    {"getEventMenuDef", getEventMenuDef},
    {"getFruitMachineContentDef", getFruitMachineContentDef},
    {"runFruitMachine", runFruitMachine<spinForFree>},
    {"runFruitMachineByGold", runFruitMachine<spinForGold>},
    {"worshipHeroInit", worshipHeroInit},
    {"runWorshipHero", runWorshipHero},
    {"drinkInit", drinkInit},
    {"runDrink", runDrink},
    {"sheZhanQunRuInit", sheZhanQunRuInit},
    {"runSheZhanQunRu", runSheZhanQunRu},
};

}  // namespace

}  // namespace server

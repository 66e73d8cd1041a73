#include "server/rules/activities.h"

#include <algorithm>

#include "server/rules/data.h"
#include "server/rules/player.h"

namespace server {

namespace {

const Json::Value& numbers(const char* activity) {
    return sample("activities")[activity];
}

int spinsLeftOfToday(const PlayerState& player) {
    return std::max(0, numbers("fruitMachine")["freeSpins"].asInt() - player.today.spins);
}

Spin spin(PlayerState& player, Dice& dice) {
    const Json::Value& cells = numbers("fruitMachine")["cells"];
    std::vector<int> weights;
    for (const Json::Value& cell : cells)
        weights.push_back(cell["weight"].asInt());
    const int index = dice.weighted(weights);
    const Reward prize = readReward(cells[index]);
    book(player, prize);
    return {index + 1, prize};
}

int visitsADay() {
    return numbers("worship")["visits"].asInt();
}

// Of a constant like "12:00".
int minuteOfDay(const std::string& name) {
    const std::string time = sample("constants")[name].asString();
    return std::stoi(time) * 60 + std::stoi(time.substr(time.find(':') + 1));
}

}  // namespace

// --- The fruit machine --------------------------------------------------------------------------

Rewards fruitMachineCells() {
    return readRewards(numbers("fruitMachine")["cells"]);
}

int freeSpins(const PlayerState& player) {
    return spinsLeftOfToday(player) + player.fruitPlays;
}

Spin spinForFree(PlayerState& player, Dice& dice) {
    if (freeSpins(player) < 1) throw Refusal{DailyLimit};
    if (spinsLeftOfToday(player) > 0)
        ++player.today.spins;
    else
        --player.fruitPlays;
    return spin(player, dice);
}

Spin spinForGold(PlayerState& player, Dice& dice) {
    if (freeSpins(player) > 0) return spinForFree(player, dice);
    pay(player, {.gold = numbers("fruitMachine")["gold"].asInt()});
    return spin(player, dice);
}

// --- Worship ------------------------------------------------------------------------------------

bool canWorship(const PlayerState& player, Time now) {
    return player.today.worships < visitsADay() && !player.worship.rest.runs(now);
}

int worship(PlayerState& player, Time now) {
    const Json::Value& shrine = numbers("worship");
    if (player.worship.rest.runs(now)) throw Refusal{Cooling};
    useDaily(player.today.worships, visitsADay());
    if (player.today.worships < visitsADay()) {
        player.worship.rest.start(now, shrine["restSeconds"].asInt());
        return 0;
    }
    const int days = std::min(player.worship.days++, shrine["daysThatCount"].asInt());
    const int money = shrine["money"].asInt() + days * shrine["moneyPerDay"].asInt();
    book(player, Reward{RewardKind::Money, money});
    return money;
}

// --- Wine ---------------------------------------------------------------------------------------

std::array<Cup, 2> cups(const PlayerState& player, Time now) {
    const std::tm clock = calendar(now);
    const int minute = clock.tm_hour * 60 + clock.tm_min;
    const auto cup = [&](int index, const std::string& hours) {
        if (minute < minuteOfDay(hours + "StartTime") || minute > minuteOfDay(hours + "EndTime"))
            return Cup::NotReady;
        return player.today.cupsDrunk.contains(index) ? Cup::Drunk : Cup::Ready;
    };
    return {cup(0, "drinkFirst"), cup(1, "drinkSecond")};
}

bool isWineReady(const PlayerState& player, Time now) {
    return std::ranges::count(cups(player, now), Cup::Ready) > 0;
}

void drink(PlayerState& player, Time now) {
    const auto both = cups(player, now);
    const auto ready = std::ranges::find(both, Cup::Ready);
    if (ready == both.end())
        throw Refusal{std::ranges::count(both, Cup::Drunk) > 0 ? AlreadyReceived : NotOpen};
    if (player.stamina.points >= staminaLimit(player)) throw Refusal{AlreadyFull};
    player.today.cupsDrunk.insert(int(ready - both.begin()));
    fillStamina(player);
}

// --- The debate ---------------------------------------------------------------------------------

Bout nextBout(const PlayerState& player) {
    const Json::Value& bout = entryOrLast(numbers("bouts"), player.today.bouts);
    return {bout["stake"].asInt(), bout["mostGold"].asInt()};
}

int boutsLeft(const PlayerState& player) {
    return std::max(0, int(numbers("bouts").size()) - player.today.bouts);
}

bool canDebate(const PlayerState& player) {
    return boutsLeft(player) > 0 && canPay(player, {.gold = nextBout(player).stake});
}

int debate(PlayerState& player, Dice& dice) {
    const Bout bout = nextBout(player);
    useDaily(player.today.bouts, int(numbers("bouts").size()));
    pay(player, {.gold = bout.stake});
    const int gold = dice.between(bout.stake / 2, bout.mostGold);
    book(player, Reward{RewardKind::Gold, gold});
    return gold;
}

}  // namespace server

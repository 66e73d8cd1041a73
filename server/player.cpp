#include "server/player.h"

#include <algorithm>

#include "server/clock.h"

namespace server {

namespace {

struct Currency {
    const char* name;
    Code shortage;
};

const Currency& currency(Resource resource) {
    static constexpr Currency all[] = {{"gold", TooLittleGold},
                                       {"money", TooLittleMoney},
                                       {"wood", TooLittleWood},
                                       {"mineral", TooLittleMineral}};
    return all[int(resource)];
}

}  // namespace

Player::Player(Json::Value state, const Data& data, std::int64_t now)
    : state_(std::move(state)), data_(data), now_(now) {}

Json::Value& Player::operator[](const char* member) {
    if (!state_.isMember(member))
        state_[member] = data_.sample("players")[state_["kind"].asString()][member];
    return state_[member];
}

int Player::purse(Resource resource) {
    return (*this)["purse"][currency(resource).name].asInt();
}

void Player::earn(Resource resource, int amount) {
    Json::Value& stock = (*this)["purse"][currency(resource).name];
    stock = int(std::clamp<std::int64_t>(std::int64_t(stock.asInt()) + amount, 0, 999'999'999));
}

void Player::pay(Resource resource, int amount) {
    if (purse(resource) < amount) throw Refusal{currency(resource).shortage};
    earn(resource, -amount);
}

Player::Stamina Player::stamina() {
    const Json::Value& kept = (*this)["stamina"];
    const int limit = (*this)["vipLevel"].asInt() > 0 ? 120 : 100;
    const int points = kept["points"].asInt();
    if (points >= limit) return {points, limit, 0};
    const std::int64_t step = std::max(1, data_.sample("constants")["autoRecoverHpTime"].asInt());
    const std::int64_t passed = std::max<std::int64_t>(0, now_ - kept["since"].asInt64());
    if (points + passed / step >= limit) return {limit, limit, 0};
    return {int(points + passed / step), limit, int(step - passed % step)};
}

void Player::setStamina(int points) {
    const Stamina before = stamina();
    const int step = data_.sample("constants")["autoRecoverHpTime"].asInt();
    // The running point goes on where it was.
    const int begun = before.secondsToNext > 0 ? step - before.secondsToNext : 0;
    (*this)["stamina"]["points"] = points;
    (*this)["stamina"]["since"] = Json::Int64(now_ - begun);
}

void Player::tellFigures(Json::Value& reply) {
    for (const char* member : {"vipLevel", "level", "exp", "miningPoint", "miningPointMax"})
        reply[member] = (*this)[member];
    for (const char* resource : {"money", "gold", "wood", "mineral"})
        reply[resource] = (*this)["purse"][resource];
}

Json::Value& Player::today(const char* what) {
    Json::Value& day = state_["today"];
    const std::string date = Clock::date(now_);
    if (day["date"] != date) {
        day = Json::Value(Json::objectValue);
        day["date"] = date;
    }
    return day[what];
}

}  // namespace server

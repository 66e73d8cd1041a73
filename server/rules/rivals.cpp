/*
 * Builds a server's rivals from dice seeded with its id, so that the same id and data give the
 * same list. makeRivals makes each player, weighs him with mightOf and names him, then sorts by
 * might and adds arena records by how near each comes to the strongest. All of this shares one
 * Dice: a roll more, or in another place, changes what is rolled after it. rivalsOf keeps the
 * finished lists and hands out references to them.
 */
#include "server/rules/rivals.h"

#include <algorithm>
#include <cmath>
#include <map>
#include <mutex>
#include <set>
#include <string>

#include "server/rules/army.h"
#include "server/rules/arrange.h"
#include "server/rules/data.h"
#include "server/rules/player.h"
#include "server/rules/souls.h"
#include "server/rules/stages.h"
#include "server/rules/statues.h"

namespace server {

namespace {

constexpr int firstRivalId = 900001;  // far beyond those of players
constexpr int lastMaleAvatar = 3;

const Json::Value& numbers() {
    static const Json::Value& rivals = sample("rivals");
    return rivals;
}

// Nobody has just what is usual.
int scattered(double usual, Dice& dice) {
    const int scatter = numbers()["scatterPercent"].asInt();
    // With a scatter of 20 percent, a usual 50 becomes 40 to 60.
    return int(std::lround(usual * dice.between(100 - scatter, 100 + scatter) / 100));
}

void addLineUp(PlayerState& player, int balls, double stars, int level, Dice& dice) {
    for (int ball = 1; ball <= balls; ++ball) {
        // The fraction is the chance of one more star: 3.3 gives 4 stars in about 30 of 100
        // throws, otherwise 3.
        std::vector<int> kinds = soulKindsWithStars(int(stars + dice.below(100) / 100.0));
        // Keeps a kind from being drawn twice; it relies on putOnBall having placed the earlier
        // ones.
        std::erase_if(kinds, [&](int kind) { return standsReady(player, kind); });
        Soul& soul = gainSoul(player, dice.pick(kinds));
        soul.level = std::min(level, highestLevel(soul));
        player.bones.push_back({ball, level});
        putOnBall(player, soul.id, ball);
    }
}

std::string nickname(int avatar, Dice& dice) {
    if (dice.chance(numbers()["wholeNamePercent"].asInt()))
        return dice.pick(sample("names")).asString();
    const std::vector<Row>& rows =
        table(avatar <= lastMaleAvatar ? "NickNameMan" : "NickNameWomen");
    constexpr std::size_t surname = 0, givenName = 4;
    // A statement of its own: C++ leaves open which operand of + is evaluated first, and the rolls
    // must keep their order.
    const std::string name = dice.pick(rows).text(surname);
    return name + dice.pick(rows).text(givenName);
}

void addArenaRecord(Rival& rival, double standing, Dice& dice) {
    const auto figure = [&](const char* name) {
        const Json::Value& span = numbers()["arena"][name];
        return scattered(std::lerp(span[0].asDouble(), span[1].asDouble(), standing), dice);
    };
    rival.arena.points = figure("points");
    rival.arena.fights = figure("fights");
    // Scatter may lift the percentage above 100, which would give more wins than fights. 40 fights
    // at 55 percent make 22 wins.
    rival.arena.wins = rival.arena.fights * std::min(figure("winPercent"), 100) / 100;
}

Rivals makeRivals(int serverId) {
    const int count = numbers()["count"].asInt();
    const int lowest = numbers()["levels"][0].asInt();
    const int highest = numbers()["levels"][1].asInt();
    Dice dice(serverId);
    std::set<std::string> names;
    Rivals rivals;
    // A negative count would turn into a huge size here.
    rivals.reserve(std::max(count, 0));
    for (int number = 0; number < count; ++number) {
        // Spreads the levels evenly: with levels 10 to 29 and 40 rivals, each level comes twice,
        // and the last rival has 29.
        Rival rival{madeUpPlayer(lowest + (highest - lowest + 1) * number / count, dice)};
        rival.userId = firstRivalId + number;
        rival.might = mightOf(rival);
        rival.name = nickname(rival.avatar, dice);
        // Tables that run out of names must not make this endless.
        for (int tries = 1; !names.insert(rival.name).second; ++tries)
            rival.name =
                nickname(rival.avatar, dice) + (tries < count ? "" : std::to_string(tries));
        rivals.push_back(std::move(rival));
    }
    std::ranges::stable_sort(rivals, {}, &Rival::might);
    // Needs the sorted list, where the strongest stands at the back and gets a standing of 1.
    for (Rival& rival : rivals)
        addArenaRecord(rival, double(rival.might) / rivals.back().might, dice);
    return rivals;
}

}  // namespace

int mightOf(const PlayerState& player) {
    const Army army = armyOf(player);
    const Json::Value& weight = numbers()["might"];
    const auto weigh = [&](const Values& values) {
        return values.hp * weight["hp"].asDouble() + values.attack * weight["attack"].asDouble() +
               values.defense * weight["defense"].asDouble();
    };
    double might = army.wall * weight["wall"].asDouble();
    for (const Ball& ball : army.balls)
        might += weigh({ball.strength.hp, ball.strength.attackMax, ball.strength.defenseMax});
    // A statue's values are weighed like a ball's, and then once more by the weight for statues.
    for (const Statue& statue : army.statues)
        might += weigh(statueValues(statue.kind, statue.level)) * weight["statue"].asDouble();
    return int(might);
}

PlayerState madeUpPlayer(int level, Dice& dice) {
    const auto usual = [&](const char* name) {
        return figureBetween(numbers()["players"], "level", level, name);
    };
    const auto some = [&](const char* name) { return std::max(1, scattered(usual(name), dice)); };
    PlayerState player;
    player.level = level;
    player.exp = experienceAt(level);
    player.avatar = dice.between(1, avatarCount);
    player.purse.money = some("money");
    for (Building& building : player.buildings)
        building.level = std::min(some("buildings"), level);
    addLineUp(player, int(usual("balls")), usual("stars"), some("soulLevel"), dice);
    // Rolled before the call, since the order of two rolls among its arguments would be open.
    const int statues = some("statues");
    layOutStatues(player, statues, some("statueLevel"), int(usual("statueKinds")), dice);
    for (int pieces = some("pieces"); pieces > 0; --pieces)
        gainPieces(player, dice.between(1, pieceCount));
    return player;
}

const Rivals& rivalsOf(const PlayerState& player, int serverId) {
    static std::mutex lock;
    static std::map<int, Rivals> byServer;
    static std::map<std::pair<int, std::string>, Rivals> withoutName;
    const std::lock_guard guard(lock);
    // References into a std::map stay valid when entries are added, and none is erased here, so
    // callers may read a list after the lock is released.
    Rivals& rivals = byServer[serverId];
    if (rivals.empty()) rivals = makeRivals(serverId);
    if (std::ranges::count(rivals, player.name, &Rival::name) == 0) return rivals;
    // Other players must still meet the rival under his own name, so this player gets a copy, made
    // once for each server and name.
    const auto [entry, isNew] = withoutName.try_emplace({serverId, player.name}, rivals);
    if (isNew) std::ranges::find(entry->second, player.name, &Rival::name)->name += "二世";
    return entry->second;
}

const Rival& findRival(const Rivals& rivals, int userId) {
    const auto found = std::ranges::find(rivals, userId, &Rival::userId);
    if (found == rivals.end()) throw Refusal{BadRequest};
    return *found;
}

}  // namespace server

#include "server/rules/arena.h"

#include <algorithm>
#include <cstdlib>

#include "server/rules/data.h"
#include "server/rules/player.h"
#include "server/rules/ranking.h"

namespace server {

namespace {

using Kind = ArenaFight::Kind;

constexpr std::size_t opponentsOffered = 5;

const Json::Value& numbers() {
    return sample("arena");
}

const Json::Value& numbersOf(Difficulty difficulty) {
    return numbers()["difficulties"][int(difficulty) - int(Difficulty::Easy)];
}

// Any five of the fitting ones; where there are too few, the nearest fill up.
std::vector<int> drawOpponents(const PlayerState& player, const Rivals& rivals,
                               Difficulty difficulty, Dice& dice) {
    const Json::Value& percent = numbersOf(difficulty)["might"];
    const int might = mightOf(player);
    const int least = might * percent[0].asInt() / 100;
    const int most = might * percent[1].asInt() / 100;
    std::vector<const Rival*> drawn;
    for (const Rival& rival : rivals)
        drawn.push_back(&rival);
    dice.shuffle(drawn);
    std::ranges::stable_sort(drawn, {}, [&](const Rival* rival) {
        return std::max({0, least - rival->might, rival->might - most});
    });
    std::vector<int> ids;
    for (std::size_t i = 0; i < std::min(opponentsOffered, drawn.size()); ++i)
        ids.push_back(drawn[i]->userId);
    return ids;
}

void note(Arena& arena, Kind kind, const PlayerState& rival, int points, Time time) {
    std::vector<ArenaFight>& log = arena.log;
    log.insert(std::ranges::upper_bound(log, time, {}, &ArenaFight::time),
               {++arena.lastLogId, kind, rival.userId, points, time});
    // What was noted first goes, not the earliest: after a clock that was ahead that is the newest.
    if (std::ssize(log) > numbers()["logEntries"].asInt())
        log.erase(std::ranges::min_element(log, {}, &ArenaFight::id));
}

ArenaBattle fightFor(PlayerState& player, const Rival& rival, Difficulty difficulty, Kind ifWon,
                     int angle, Time now) {
    requireReadyForArena(player);
    Battle battle = attack(player, armyOf(rival), angle);
    const bool won = battle.won();
    const int points = (won ? numbersOf(difficulty)["points"] : numbers()["pointsOfLoss"]).asInt();
    ++player.today.arenaFights;
    player.today.arenaWins += won;
    Arena& arena = player.arena;
    ++arena.fights;
    arena.wins += won;
    arena.points += points;
    arena.offers.clear();
    note(arena, won ? ifWon : Kind::Lost, rival, points, now);
    return {std::move(battle), points};
}

std::vector<const PlayerState*> neighboursInRank(const PlayerState& player, const Rivals& rivals) {
    const Ranking ranking(rivals, player, Ranking::ArenaPoints);
    const int own = ranking.placeOf(player);
    const int reach = numbers()["attacks"]["places"].asInt();
    std::vector<const PlayerState*> neighbours;
    int place = 0;
    for (const Ranking::Entry& entry : ranking.entries()) {
        if (++place != own && std::abs(place - own) <= reach) neighbours.push_back(entry.who);
    }
    return neighbours;
}

}  // namespace

void requireArenaOpen(const PlayerState& player) {
    requireLevel(player, numbers()["level"].asInt());
}

int freeArenaFights() {
    return numbers()["freeFights"].asInt();
}

int arenaFightsLeft(const PlayerState& player) {
    return freeArenaFights() + player.today.arenaFightsBought - player.today.arenaFights;
}

void requireArenaFight(const PlayerState& player) {
    requireArenaOpen(player);
    if (arenaFightsLeft(player) <= 0) throw Refusal{DailyLimit};
}

void buyArenaFights(PlayerState& player) {
    requireArenaOpen(player);
    if (arenaFightsLeft(player) > 0) return;  // he was offered them yesterday
    pay(player, {.gold = constant("buyPlayTimesGold")});
    player.today.arenaFightsBought += constant("playTimes");
}

bool arenaWaits(const PlayerState& player) {
    return player.level >= numbers()["level"].asInt() && arenaFightsLeft(player) > 0;
}

std::vector<Opponent> offerOpponents(PlayerState& player, const Rivals& rivals,
                                     Difficulty difficulty, Dice& dice) {
    requireArenaOpen(player);
    std::vector<int>& ids = player.arena.offers[difficulty];
    if (ids.empty()) ids = drawOpponents(player, rivals, difficulty, dice);
    std::vector<Opponent> opponents;
    for (const int id : ids)
        opponents.push_back({&findRival(rivals, id), false});
    if (difficulty == Difficulty::Hard) {
        const auto might = [](const Opponent& opponent) { return opponent.rival->might; };
        std::ranges::max_element(opponents, {}, might)->isStranger = true;
    }
    return opponents;
}

void requireReadyForArena(const PlayerState& player) {
    requireArenaFight(player);
    requireLineUp(player);
}

ArenaBattle challenge(PlayerState& player, const Rival& rival, Difficulty difficulty, int angle,
                      Time now) {
    return fightFor(player, rival, difficulty, Kind::Won, angle, now);
}

ArenaBattle takeRevenge(PlayerState& player, const Rival& rival, int logId, int angle, Time now) {
    const auto isAnswered = [&](const ArenaFight& entry) {
        return entry.id == logId && entry.kind == Kind::Beaten && entry.rival == rival.userId;
    };
    if (std::erase_if(player.arena.log, isAnswered) == 0) throw Refusal{NotOwned};
    return fightFor(player, rival, Difficulty::Normal, Kind::Avenged, angle, now);
}

void sufferAttacks(PlayerState& player, const Rivals& rivals, Time now, Dice& dice) {
    requireArenaOpen(player);
    const int interval = numbers()["attacks"]["hours"].asInt() * secondsPerHour;
    const Time longest = Time(interval) * numbers()["attacks"]["most"].asInt();
    std::vector<const PlayerState*> neighbours = neighboursInRank(player, rivals);
    Time& until = player.arena.attackedUntil;
    for (until = std::clamp(until, now - longest, now); until + interval <= now;
         until += interval) {
        const PlayerState& rival = *dice.pick(neighbours);
        const int angle = dice.between(-fight::widestAngle(), fight::widestAngle());
        const Time time = until + dice.below(interval);
        const bool held =
            fight::simulate(armyOf(rival), armyOf(player), angle, time).winner == fight::Defender;
        note(player.arena, held ? Kind::Held : Kind::Beaten, rival, 0, time);
    }
}

std::vector<ArenaPrize> arenaPrizes() {
    std::vector<ArenaPrize> prizes;
    for (const Json::Value& entry : numbers()["prizes"])
        prizes.push_back({entry["wins"].asInt(), readReward(entry)});
    return prizes;
}

Reward claimArenaPrize(PlayerState& player, int number) {
    requireArenaOpen(player);
    const std::vector<ArenaPrize> prizes = arenaPrizes();
    if (number < 1 || number > std::ssize(prizes)) throw Refusal{BadRequest};
    const ArenaPrize& prize = prizes[number - 1];
    if (player.today.arenaWins < prize.wins) throw Refusal{NothingToCollect};
    if (!player.today.arenaPrizes.insert(number).second) throw Refusal{AlreadyReceived};
    book(player, prize.reward);
    return prize.reward;
}

}  // namespace server

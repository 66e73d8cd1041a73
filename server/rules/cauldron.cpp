#include "server/rules/cauldron.h"

#include <algorithm>
#include <iterator>
#include <utility>

#include "server/rules/campaign.h"
#include "server/rules/data.h"
#include "server/rules/player.h"
#include "server/rules/souls.h"

namespace server {

namespace {

const Json::Value& numbers() {
    return sample("cauldron");
}

// The weights are those of one star, two stars and so on.
int drawKind(const std::vector<int>& weights, Dice& dice) {
    const std::vector<int> kinds = soulKindsWithStars(dice.weighted(weights) + 1);
    return dice.pick(kinds);
}

std::vector<int> weightsIn(int region) {
    std::vector<int> weights = readNumbers(numbers()["firstRegion"]);
    const std::vector<int> last = readNumbers(numbers()["lastRegion"]);
    for (std::size_t i = 0; i < weights.size(); ++i)
        weights[i] = weights[i] * (regionCount - region) + last.at(i) * (region - 1);
    return weights;
}

void keep(PlayerState& player, int kind, Payment payment) {
    requireRoomForSoul(player);
    pay(player, soulPrice(kind, payment));
    gainSoul(player, kind);
}

int leaveCauldron(PlayerState& player) {
    if (player.cauldron.waitingSoul == 0) throw Refusal{NotOwned};
    return std::exchange(player.cauldron.waitingSoul, 0);
}

int mostRooms() {
    return constant("JuXianZhuangSoulSlotLimit");
}

auto isThereAt(Time now) {
    return [now](const Guest& guest) { return guest.stay.runs(now); };
}

bool hasFreeRoom(const PlayerState& player, Time now) {
    return std::ssize(guestsAt(player, now)) < player.innRooms;
}

// Who has left is only forgotten for others: the machine's clock may be ahead, and he still there.
void lodge(PlayerState& player, int kind, Time now) {
    const auto gone = std::ranges::find_if_not(player.guests, isThereAt(now));
    if (std::ssize(player.guests) >= mostRooms() && gone != player.guests.end())
        player.guests.erase(gone);
    Guest guest{.id = ++player.lastId, .kind = kind, .stay = {}};
    guest.stay.start(now, numbers()["inn"]["hours"].asInt() * secondsPerHour);
    int rooms = player.innRooms;
    const auto waiting = std::ranges::find_if(
        player.guests, [&](const Guest& other) { return other.stay.runs(now) && rooms-- == 0; });
    player.guests.insert(waiting, guest);
}

int leaveInn(PlayerState& player, int id, Time now) {
    const auto guest = std::ranges::find(player.guests, id, &Guest::id);
    if (guest == player.guests.end() || !isThereAt(now)(*guest)) throw Refusal{NotOwned};
    const int kind = guest->kind;
    player.guests.erase(guest);
    return kind;
}

}  // namespace

Resources soulPrice(int kind, Payment payment) {
    const Json::Value& price = entryOrLast(numbers()["prices"], soulKind(kind).stars - 1);
    if (payment == Payment::Gold) return {.gold = price["gold"].asInt()};
    return {.money = price["money"].asInt(),
            .wood = price["wood"].asInt(),
            .mineral = price["mineral"].asInt()};
}

// --- The cauldron -------------------------------------------------------------------------------

int cauldronStatus(const PlayerState& player) {
    return std::min(player.level / numbers()["levelsPerStatus"].asInt(),
                    numbers()["highestStatus"].asInt());
}

int summon(PlayerState& player, int regionNumber, Time now, Dice& dice) {
    Cauldron& cauldron = player.cauldron;
    if (cauldron.waitingSoul != 0) return cauldron.waitingSoul;
    requireOpenRegion(player, regionNumber);
    if (cauldron.rest.runs(now)) throw Refusal{Cooling};
    payStamina(player, constant("juhundingGetSoulConsumeHp"));
    cauldron.rest.start(now, region(regionNumber).summonRest);
    return cauldron.waitingSoul = drawKind(weightsIn(regionNumber), dice);
}

void takeSummoned(PlayerState& player, Payment payment) {
    keep(player, leaveCauldron(player), payment);
}

void lodgeSummoned(PlayerState& player, Time now) {
    const int kind = leaveCauldron(player);
    if (!hasFreeRoom(player, now)) throw Refusal{InnFull};
    lodge(player, kind, now);
}

// The soul comes first, or else somebody who waits for a room would take this one.
void lodgeSummonedInNewRoom(PlayerState& player, Time now) {
    lodge(player, leaveCauldron(player), now);
    buyRoom(player);
}

void releaseSummoned(PlayerState& player) {
    leaveCauldron(player);
}

// --- The inn ------------------------------------------------------------------------------------

std::vector<Guest> guestsAt(const PlayerState& player, Time now) {
    std::vector<Guest> guests;
    std::ranges::copy_if(player.guests, std::back_inserter(guests), isThereAt(now));
    // A clock that was ahead may have lodged more; they wait for a room.
    if (std::ssize(guests) > player.innRooms) guests.resize(player.innRooms);
    return guests;
}

void lookIntoInn(PlayerState& player, Time now, Dice& dice) {
    const Json::Value& inn = numbers()["inn"];
    for (int& came = player.today.guestsCame;
         came < inn["guestsADay"].asInt() && hasFreeRoom(player, now); ++came)
        lodge(player, drawKind(readNumbers(inn["guests"]), dice), now);
}

void recruitGuest(PlayerState& player, int id, Payment payment, Time now) {
    keep(player, leaveInn(player, id, now), payment);
}

void dismissGuest(PlayerState& player, int id, Time now) {
    leaveInn(player, id, now);
}

int nextRoomGold(const PlayerState& player) {
    const Json::Value& gold = numbers()["inn"]["roomGold"];
    return gold["base"].asInt() + gold["perRoom"].asInt() * player.innRooms;
}

void buyRoom(PlayerState& player) {
    if (player.innRooms >= mostRooms()) throw Refusal{HighestLevel};
    pay(player, {.gold = nextRoomGold(player)});
    ++player.innRooms;
}

}  // namespace server

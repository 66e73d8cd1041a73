#include "server/rules/arrange.h"

#include <algorithm>

#include "server/rules/bones.h"
#include "server/rules/data.h"
#include "server/rules/player.h"
#include "server/rules/refusal.h"
#include "server/rules/souls.h"

namespace server {

namespace {

void requireRoom(const PlayerState& player, Position position) {
    if (position == Position::Ball || hasRoom(player, position)) return;
    throw Refusal{position == Position::Aid ? AidAreaFull : StorehouseFull};
}

void requireNoTwinOnOtherBalls(const PlayerState& player, const Soul& comer, int ball) {
    for (const Soul& soul : soulsAt(player, Position::Ball)) {
        if (soul.kind == comer.kind && soul.ball != ball) throw Refusal{SameSoulTwice};
    }
}

void requireWelcome(PlayerState& player, const SoulPlace& from, const SoulPlace& to) {
    if (!from.soul || from.position == to.position) return;
    // One for one is fine even in a storehouse that rewards have overfilled.
    if (!to.soul) requireRoom(player, to.position);
    if (to.position == Position::Ball)
        requireNoTwinOnOtherBalls(player, findSoul(player, *from.soul), to.ball);
}

void moveSoul(PlayerState& player, const SoulPlace& from, const SoulPlace& to) {
    if (!from.soul) return;
    Soul& soul = findSoul(player, *from.soul);
    soul.position = to.position;
    soul.ball = to.ball;
}

}  // namespace

SoulPlace placeOnBall(const PlayerState& player, int ball) {
    if (!isOpen(player, ball)) throw Refusal{BallLocked};
    const Soul* soul = soulOnBall(player, ball);
    return {Position::Ball, ball, soul ? std::optional(soul->id) : std::nullopt};
}

SoulPlace placeOfSoul(PlayerState& player, int id) {
    const Soul& soul = findSoul(player, id);
    return {soul.position, soul.ball, id};
}

void exchangePlaces(PlayerState& player, const SoulPlace& one, const SoulPlace& other) {
    requireWelcome(player, one, other);
    requireWelcome(player, other, one);
    moveSoul(player, one, other);
    moveSoul(player, other, one);
    // Who comes stands where the other stood, or last. Else he could be on another page than the
    // one on which he was put down.
    const auto entry = [&](int id) { return std::ranges::find(player.souls, id, &Soul::id); };
    if (one.soul && other.soul) {
        std::iter_swap(entry(*one.soul), entry(*other.soul));
    } else if (const auto comer = one.soul ? one.soul : other.soul) {
        std::rotate(entry(*comer), entry(*comer) + 1, player.souls.end());
    }
}

void putOnBall(PlayerState& player, int id, int ball) {
    exchangePlaces(player, placeOfSoul(player, id), placeOnBall(player, ball));
}

Bone& buyBall(PlayerState& player, int ball) {
    if (ball != ballCount || isOpen(player, ball)) throw Refusal{BadRequest};
    pay(player, {.gold = constant("soulDragonBoneSlotFiveGoldPrice")});
    return openBall(player, ball);
}

}  // namespace server

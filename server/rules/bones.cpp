#include "server/rules/bones.h"

#include <algorithm>
#include <utility>

#include "server/rules/data.h"
#include "server/rules/guide.h"
#include "server/rules/refusal.h"

namespace server {

Values boneValues(int level) {
    const auto value = [level](const char* name) {
        const Json::Value& numbers = sample("souls")["bone"][name];
        return numbers["base"].asInt() + numbers["perLevel"].asInt() * level;
    };
    return {value("hp"), value("attack"), value("defense")};
}

bool isOpen(const PlayerState& player, int ball) {
    return std::ranges::count(player.bones, ball, &Bone::ball) > 0;
}

const Bone& boneOf(const PlayerState& player, int ball) {
    const auto found = std::ranges::find(player.bones, ball, &Bone::ball);
    if (found == player.bones.end()) throw Refusal{BallLocked};
    return *found;
}

Bone& boneOf(PlayerState& player, int ball) {
    return const_cast<Bone&>(boneOf(std::as_const(player), ball));
}

Bone& openBall(PlayerState& player, int ball) {
    if (ball < 1 || ball > ballCount) throw Refusal{BadRequest};
    const auto place = std::ranges::lower_bound(player.bones, ball, {}, &Bone::ball);
    return isOpen(player, ball) ? *place : *player.bones.insert(place, {.ball = ball});
}

void openDueBalls(PlayerState& player) {
    if (player.guideStep >= secondBallStep) openBall(player, 2);
    if (player.level >= constant("soulDragonBoneSlotThreeEnableLevel")) openBall(player, 3);
    if (player.level >= constant("souldragonboneSlotFourEnableLevel")) openBall(player, 4);
}

}  // namespace server

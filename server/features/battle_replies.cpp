#include "server/features/battle_replies.h"

#include <cmath>
#include <string>

#include "server/features/replies.h"
#include "server/rules/achievements.h"
#include "server/rules/data.h"

namespace server {

namespace {

using fight::Side;
using Armies = std::array<const Army*, 2>;

constexpr Side sides[] = {fight::Attacker, fight::Defender};
constexpr const char* sideKeys[] = {"attack", "defense"};

enum EventId { Appears = 1, Moves, HitsWall, HitsStatue, Duels, CastsSkill, Dodges = 10 };

int number(Side side) {
    return side + 1;
}

// Whole units and milliseconds are finer than the screen, and keep the reply short.
int whole(double value) {
    return int(std::lround(value));
}

std::string ballId(Side side, int index) {
    return std::to_string(10 * number(side) + index + 1);
}

// The game draws statues in the order of their ids, and lower rows have to cover upper ones.
std::string statueId(Side side, const Statue& statue) {
    return std::to_string(100 * number(side) + 10 * statue.cell.row +
                          fieldColumn(side, statue.cell.column));
}

Json::Value lineUpOf(Side side, const Army& army) {
    Json::Value data;
    Json::Value& balls = data["soulIdList"] = Json::arrayValue;
    for (const Ball& ball : army.balls) {
        Json::Value entry;
        entry["stageSoulDragonBoneDefId"] = ballId(side, int(balls.size()));
        entry["orderId"] = ball.soul.ball;
        entry["soulDefId"] = ball.soul.kind;
        entry["maxWeaponStar"] = ball.weaponGrade;
        balls.append(std::move(entry));
    }
    Json::Value& statues = data["stonefighterIdList"] = Json::arrayValue;
    for (const Statue& statue : army.statues) {
        Json::Value& entry = statues.append({});
        entry["stageStoneFighterDefId"] = statueId(side, statue);
        entry["stoneFighterDefId"] = statue.kind;
        entry["level"] = statue.level;
        entry["x"] = fieldColumn(side, statue.cell.column);
        entry["y"] = statue.cell.row;
    }
    data["zhongJunZhang"]["level"] = army.headquarters;
    return data;
}

Json::Value describe(Side side, int index, const Ball& ball) {
    Json::Value data;
    data["soulDragonBoneId"] = ballId(side, index);
    data["side"] = number(side);
    data["orderId"] = ball.soul.ball;
    data["soulDefId"] = ball.soul.kind;
    data["levelOfSoul"] = ball.soul.level;
    data["hpMax"] = ball.strength.hp;
    data["attack"] = (ball.strength.attackMin + ball.strength.attackMax) / 2;
    data["defense"] = (ball.strength.defenseMin + ball.strength.defenseMax) / 2;
    return data;
}

Json::Value describe(Side side, const Statue& statue) {
    Json::Value data;
    data["stoneFighterId"] = statueId(side, statue);
    data["side"] = number(side);
    data["stoneFighterDefId"] = statue.kind;
    data["level"] = statue.level;
    data["xOfGround"] = fieldColumn(side, statue.cell.column);
    data["yOfGround"] = statue.cell.row;
    return data;
}

std::string groundOf(Side side, const Army& army) {
    Weeds weeds;
    for (int i = 0; i < std::ssize(weeds); ++i) {
        const Cell cell = Cell::numbered(i);
        weeds[i] = army.weeds[Cell{fieldColumn(side, cell.column), cell.row}.number()];
    }
    return joinNumbers(weeds);
}

void tell(Json::Value& data, fight::Luck luck) {
    data["isCriticalHit"] = luck.critical;
    data["isBlock"] = luck.blocked;
    data["isDodge"] = luck.dodged;
}

Json::Value describe(const fight::Duel& duel) {
    Json::Value exchanges;
    for (const fight::Duel::Exchange& exchange : duel.exchanges) {
        Json::Value& entry = exchanges.append({});
        for (const Side side : sides) {
            Json::Value& duellist = entry[sideKeys[side]];
            duellist["soulDragonBoneId"] = ballId(side, duel.balls[side]);
            duellist["hp"] = exchange[side].health;
            tell(duellist, exchange[side].luck);
        }
    }
    return exchanges;
}

// Adds to an event what its kind has to say.
struct EventWriter {
    Json::Value& data;
    const fight::Event& event;
    Side enemy;
    const Army& enemyArmy;

    EventId operator()(fight::Appear) const { return flight(Appears); }
    EventId operator()(fight::Move) const { return flight(Moves); }
    EventId operator()(fight::Dodge) const { return Dodges; }

    EventId operator()(fight::WallHit hit) const {
        struck(hit.combo);
        data["hp"] = hit.wallHealth;
        data["isCriticalHit"] = hit.critical;
        return HitsWall;
    }
    EventId operator()(fight::StatueHit hit) const {
        struck(hit.combo);
        data["stoneFighter"]["stoneFighterId"] = statueId(enemy, enemyArmy.statues[hit.statue]);
        data["stoneFighter"]["hp"] = hit.statueHealth;
        tell(data, hit.luck);
        return HitsStatue;
    }
    EventId operator()(fight::DuelStart start) const {
        data["vsDataId"] = start.duel;
        return Duels;
    }
    EventId operator()(fight::SkillCast cast) const {
        data["sideOfWall"] = number(cast.wall);
        data["hp"] = cast.wallHealth;
        data["soulSkillDefId"] = cast.skill;
        data["soulSkillType"] = cast.wall == enemy ? 1 : 2;
        return CastsSkill;
    }

    EventId flight(EventId id) const {
        data["hp"] = event.health;
        data["sp"] = event.skillPoints;
        return id;
    }
    void struck(int combo) const {
        data["sideOfWall"] = number(enemy);
        data["combos"] = combo;
        data["soulDragonBone"]["hp"] = event.health;
        data["soulDragonBone"]["sp"] = event.skillPoints;
    }
};

Json::Value describe(const fight::Timeline& timeline, Side enemy, const Army& enemyArmy) {
    Json::Value events;
    for (const fight::Event& event : timeline) {
        Json::Value& data = events.append({});
        data["eventId"] = std::visit(EventWriter{data, event, enemy, enemyArmy}, event.what);
        data["execTime"] = whole(event.begin);
        data["endTime"] = whole(event.end);
        data["x"] = whole(event.place.x);
        data["y"] = whole(event.place.y);
    }
    return events;
}

Json::Value describe(const Armies& armies, const fight::Outcome& outcome) {
    Json::Value data;
    // A list that is left out would keep what the game had from the battle before.
    for (const char* list : {"soulDragonBoneData", "stoneFighterData", "vsData"})
        data[list] = Json::arrayValue;
    for (const Side side : sides) {
        const Army& army = *armies[side];
        const Side enemy = enemyOf(side);
        for (int i = 0; i < int(army.balls.size()); ++i) {
            data["soulDragonBoneData"].append(describe(side, i, army.balls[i]));
            data["fightData"][ballId(side, i)] =
                describe(outcome.timelines[side][i], enemy, *armies[enemy]);
        }
        for (const Statue& statue : army.statues)
            data["stoneFighterData"].append(describe(side, statue));
        data["groundData"][sideKeys[side]] = groundOf(side, army);
        Json::Value& wall = data["wallsData"][sideKeys[side]];
        wall["hp"] = wall["hpMax"] = army.wall;
    }
    for (const fight::Duel& duel : outcome.duels)
        data["vsData"].append(describe(duel));
    data["winner"] = number(outcome.winner);
    data["finishTime"] = whole(outcome.finishTime);
    return data;
}

Json::Value describe(const fight::Scores& scores) {
    Json::Value data;
    data["rank"] = int(scores.rating);
    data["scoreOfTime"] = scores.time;
    data["scoreOfStoneFighter"] = scores.statues;
    data["scoreOfWall"] = scores.wall;
    return data;
}

Json::Value describe(const Spoils& spoils) {
    Json::Value data;
    data["exp"] = spoils.exp;
    data["money"] = spoils.counted.money;
    data["wood"] = spoils.counted.wood;
    data["mineral"] = spoils.counted.mineral;
    for (const Reward& reward : spoils.card) {
        const auto addTo = [&](const std::string& list) -> Json::Value& {
            Json::Value& entry = data[list].append({});
            entry[list + "DefId"] = reward.which;
            entry["amount"] = reward.amount;
            return entry;
        };
        if (reward.kind == RewardKind::Money) data["bonusMoney"] = reward.amount;
        if (reward.kind == RewardKind::FruitPlay) data["fruitMachinePlayTimes"] = reward.amount;
        if (reward.kind == RewardKind::Soul) addTo("soul");
        if (reward.kind == RewardKind::Piece) addTo("stoneFighterPiece");
        if (reward.kind == RewardKind::Statue) addTo("stoneFighter")["level"] = reward.level;
        if (reward.kind == RewardKind::CardPack) addTo("cardPack");
    }
    return data;
}

// The game shows each list of rewards in a pop-up of its own.
Json::Value achievementReply(const Achievement& achievement) {
    Json::Value list;
    list.append(rewardReply(achievement.reward))["achievementDefId"] = achievement.id;
    return list;
}

}  // namespace

Json::Value armiesReply(const Army& attacker, const Army& defender) {
    Json::Value data;
    data["attackUserStageSoulDragonBoneInfo"] = lineUpOf(fight::Attacker, attacker);
    data["defenseUserStageSoulDragonBoneInfo"] = lineUpOf(fight::Defender, defender);
    data["defenseUserInfo"]["avatarId"] = defender.avatar;
    return data;
}

Json::Value battleReply(PlayerState& player, const Battle& battle, const Spoils& spoils) {
    Json::Value data;
    data["fight"] = describe({&battle.attacker, &battle.defender}, battle.outcome);
    data["result"] = describe(battle.outcome.scores);
    data["reward"] = describe(spoils);
    data["achievementReward"] = listOf(payAchievements(player), achievementReply);
    data["user"]["hp"] = player.stamina.points;
    data["user"]["levelUp"] = spoils.newLevel;
    return data;
}

}  // namespace server

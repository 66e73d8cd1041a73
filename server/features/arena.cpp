// The arena: standing and opponents, its battles, the day's prizes and the fight log.

#include "server/rules/arena.h"

#include "server/features/battle_replies.h"
#include "server/features/replies.h"
#include "server/features/soul_replies.h"
#include "server/rules/data.h"
#include "server/rules/ranking.h"
#include "server/rules/souls.h"
#include "server/web/command.h"

namespace server {

namespace {

Ranking arenaRanking(Call& call) {
    return {call.rivals(), call.player(), Ranking::ArenaPoints};
}

const Rival& opponent(Call& call) {
    requireArenaOpen(call.player());
    return findRival(call.rivals(), call.number("vsUserId"));
}

Difficulty difficulty(Call& call) {
    return Difficulty(call.number("type", int(Difficulty::Easy), int(Difficulty::Hard)));
}

Json::Value standingReply(const PlayerState& who, const Ranking& ranking) {
    Json::Value data;
    data["userId"] = std::to_string(who.userId);
    data["name"] = encoded(who.name);
    data["avatarId"] = who.avatar;
    data["level"] = who.level;
    data["ranking"] = ranking.placeOf(who);
    data["point"] = who.arena.points;
    data["winRate"] = double(who.arena.wins) / std::max(1, who.arena.fights);
    return data;
}

Json::Value opponentsReply(Call& call, Difficulty difficulty) {
    const Ranking ranking = arenaRanking(call);
    return listOf(offerOpponents(call.player(), call.rivals(), difficulty, call.dice()),
                  [&](const Opponent& opponent) {
                      Json::Value data = standingReply(*opponent.rival, ranking);
                      data["type"] = int(opponent.isStranger);
                      return data;
                  });
}

Json::Value getFightPlayerHomeInfo(Call& call) {
    const PlayerState& player = call.player();
    Json::Value data;
    data["fightPlayerList"] = opponentsReply(call, Difficulty::Normal);
    Json::Value& own = data["fightPlayerInfo"];
    own = standingReply(player, arenaRanking(call));
    // The game takes this from the free fights, so bought ones count against it.
    own["playTimesToday"] = freeArenaFights() - arenaFightsLeft(player);
    own["winTimesToday"] = player.today.arenaWins;
    own["receivedRewardToday"] = joinNumbers(player.today.arenaPrizes);
    data["rewardInfo"] = listOf(arenaPrizes(), [](const ArenaPrize& prize) {
        Json::Value entry = rewardReply(prize.reward);
        entry["conditionValue"] = prize.wins;
        return entry;
    });
    return data;
}

Json::Value getFightPlayerIdList(Call& call) {
    return opponentsReply(call, difficulty(call));
}

// The game offers a revenge also when no fight is left. Here it tells the refusal's own text; in
// the battle it would speak of a loading error.
Json::Value getFightPlayerVsInfo(Call& call) {
    requireArenaFight(call.player());
    const Rival& rival = opponent(call);
    Json::Value data;
    data["userInfo"] = standingReply(rival, arenaRanking(call));
    data["soulInfo"] = listOf(soulsAt(rival, Position::Ball),
                              [](const Soul& soul) { return kindReply(soul.kind); });
    return data;
}

Json::Value fightPlayerPrepareShow(Call& call) {
    requireReadyForArena(call.player());
    return armiesReply(armyOf(call.player()), armyOf(opponent(call)));
}

Json::Value fightPlayer(Call& call) {
    PlayerState& player = call.player();
    const Rival& rival = opponent(call);
    const int angle = call.number("fireAngle");
    const auto [battle, points] =
        call.number("revengeType") == 1
            ? takeRevenge(player, rival, call.number("deleteFightPlayerLogId"), angle, call.now())
            : challenge(player, rival, difficulty(call), angle, call.now());
    Json::Value data = battleReply(player, battle);
    data["reward"] = points;
    data["name"] = encoded(rival.name);
    data["playTimesToday"] = arenaFightsLeft(player);  // unlike the home info's
    return data;
}

Json::Value buyFightPlayerTimes(Call& call) {
    buyArenaFights(call.player());
    Json::Value data;
    data["balanceAmount"] = call.player().purse.gold;
    data["playTimes"] = arenaFightsLeft(call.player());
    return data;
}

Json::Value getReward(Call& call) {
    return listOf(Rewards{claimArenaPrize(call.player(), call.number("type"))}, rewardReply);
}

Json::Value getFightPlayerLog(Call& call) {
    sufferAttacks(call.player(), call.rivals(), call.now(), call.dice());
    Json::Value data;
    data["currentTime"] = std::to_string(call.now());
    data["fightPlayerLog"] = listOf(call.player().arena.log, [&](const ArenaFight& fight) {
        Json::Value entry;
        entry["fightPlayerLogId"] = std::to_string(fight.id);
        entry["type"] = int(fight.kind);
        entry["status"] = int(fight.kind == ArenaFight::Kind::Beaten);
        entry["createTime"] = std::to_string(fight.time);
        entry["data"]["userId"] = std::to_string(fight.rival);
        entry["data"]["name"] = encoded(findRival(call.rivals(), fight.rival).name);
        entry["data"]["point"] = fight.points;
        return entry;
    });
    return data;
}

const Commands commands{
    {"getFightPlayerHomeInfo", getFightPlayerHomeInfo},
    {"getFightPlayerIdList", getFightPlayerIdList},
    {"getFightPlayerVsInfo", getFightPlayerVsInfo},
    {"fightPlayerPrepareShow", fightPlayerPrepareShow},
    {"fightPlayer", fightPlayer},
    {"buyFightPlayerTimes", buyFightPlayerTimes},
    {"getReward", getReward},
    {"getFightPlayerLog", getFightPlayerLog},
};

}  // namespace

}  // namespace server

// The one place that knows under which keys the state is saved; data/players.json uses the same.
// A key keeps its name and meaning for good: saved games rely on it.

#include "server/web/saved_shape.h"

#include <algorithm>
#include <stdexcept>

#include "server/rules/data.h"
#include "server/rules/gauntlet.h"
#include "server/rules/guide.h"
#include "server/rules/stages.h"
#include "server/rules/vip.h"
#include "server/web/fields.h"

namespace server {

// These stand outside an unnamed namespace, where Fields wouldn't find them.

static void shape(Fields field, Cooldown& cooldown) {
    field("ends", cooldown.ends);
    field("seconds", cooldown.seconds);
}

static void shape(Fields field, Resources& resources) {
    field("money", resources.money);
    field("gold", resources.gold);
    field("wood", resources.wood);
    field("mineral", resources.mineral);
}

static void shape(Fields field, Stamina& stamina) {
    field("points", stamina.points);
    field("since", stamina.since);
}

// --- The city -----------------------------------------------------------------------------------

static void shape(Fields field, Building& building) {
    field("level", building.level);
    field("upgrade", building.upgradeRest);
    field("collect", building.collectRest);
    field("collected", building.collected);
    field("upgradeRestGold", building.shownUpgradeRestGold);
    field("collectGold", building.shownCollectGold);
}

// --- Souls --------------------------------------------------------------------------------------

static void shape(Fields field, Soul& soul) {
    field("soulId", soul.id);
    field("soulDefId", soul.kind);
    field("level", soul.level);
    field("exp", soul.exp);
    field("position", soul.position);
    field("orderId", soul.ball);
}

static void shape(Fields field, Bone& bone) {
    field("orderId", bone.ball);
    field("level", bone.level);
}

static void shape(Fields field, Cauldron& cauldron) {
    field("searchSoulPoint", cauldron.searchPoints);
    field("haveSoulPoint", cauldron.points);
    field("search", cauldron.rest);
    field("soulDefId", cauldron.waitingSoul);
}

static void shape(Fields field, Guest& guest) {
    field("juXianZhuangSoulId", guest.id);
    field("soulDefId", guest.kind);
    field("stay", guest.stay);
}

// --- Statues ------------------------------------------------------------------------------------

static void shape(Fields field, Statue& statue) {
    field("stoneFighterId", statue.id);
    field("stoneFighterDefId", statue.kind);
    field("level", statue.level);
    field("exp", statue.exp);
    field("x", statue.cell.column);
    field("y", statue.cell.row);
}

static void shapeGround(Fields field, Weeds& weeds) {
    std::string ground = joinNumbers(weeds);
    field("ground", ground);
    std::vector<int> cells = splitNumbers(ground);
    cells.resize(weeds.size());
    std::ranges::copy(cells, weeds.begin());
}

// --- Battles ------------------------------------------------------------------------------------

static void shape(Fields field, Campaign& campaign) {
    field("stageComplete", campaign.stageComplete);
    field("stageRatings", campaign.ratings);
    field("eliteRatings", campaign.eliteRatings);
    field("stageWins", campaign.wins);
    field("tutorialsWon", campaign.tutorialsWon);
    field("lastFightPaid", campaign.lastCounted);
    field("lastFightBonus", campaign.lastBonus);
}

static void shape(Fields field, Gauntlet& gauntlet) {
    field("stageComplete", gauntlet.stageComplete);
    field("isGameOver", gauntlet.defeated);
}

static void shape(Fields field, ArenaFight& fight) {
    field("id", fight.id);
    field("type", fight.kind);
    field("userId", fight.rival);
    field("point", fight.points);
    field("time", fight.time);
}

static void shape(Fields field, Arena& arena) {
    field("point", arena.points);
    field("fights", arena.fights);
    field("wins", arena.wins);
    field("offers", arena.offers);
    field("log", arena.log);
    field("lastLogId", arena.lastLogId);
    field("attackedUntil", arena.attackedUntil);
}

// --- Messages -----------------------------------------------------------------------------------

static void shape(Fields field, Feedback& feedback) {
    field("question", feedback.question);
    field("asked", feedback.asked);
}

// --- Activities and gifts -----------------------------------------------------------------------

static void shape(Fields field, Worship& worship) {
    field("days", worship.days);
    field("rest", worship.rest);
}

static void shape(Fields field, LoginPrize& prize) {
    field("day", prize.day);
    field("date", prize.date);
}

// --- The player ---------------------------------------------------------------------------------

static void shape(Fields field, Today& today) {
    field("date", today.date);
    field("chatLines", today.chatLines);
    field("chatLinesBought", today.chatLinesBought);
    field("addHp", today.staminaBought);
    field("forcedMoney", today.moneyForced);
    field("spins", today.spins);
    field("worships", today.worships);
    field("cupsDrunk", today.cupsDrunk);
    field("bouts", today.bouts);
    field("vipGiftTaken", today.vipGiftTaken);
    field("packsCredited", today.packsCredited);
    field("arenaFights", today.arenaFights);
    field("arenaFightsBought", today.arenaFightsBought);
    field("arenaWins", today.arenaWins);
    field("arenaPrizes", today.arenaPrizes);
    field("guestsCame", today.guestsCame);
}

static void shape(Fields field, PlayerState& player) {
    field("kind", player.kind);
    field("userId", player.userId);
    field("name", player.name);
    field("avatarId", player.avatar);
    field("guideStep", player.guideStep);
    field("loginTime", player.loginTime);
    field("newsRequests", player.newsRequests);
    field("lastId", player.lastId);

    field("level", player.level);
    field("exp", player.exp);
    field("vipLevel", player.vipLevel);
    field("vipExp", player.vipExp);
    field("untoldVipLevels", player.untoldVipLevels);
    field("purse", player.purse);
    field("stamina", player.stamina);
    field("miningPoint", player.miningPoints);
    field("miningPointMax", player.miningPointLimit);
    field("today", player.today);
    field("dayBefore", player.dayBefore);
    field("feedback", player.feedback);

    field("headquarters", player.building(BuildingKind::Headquarters));
    field("lumberMill", player.building(BuildingKind::LumberMill));
    field("hardwareShop", player.building(BuildingKind::HardwareShop));
    field("supplyCamp", player.building(BuildingKind::SupplyCamp));
    field("soulManor", player.building(BuildingKind::SoulManor));
    field("weaponLibrary", player.building(BuildingKind::WeaponLibrary));

    field("souls", player.souls);
    field("collection", player.collection);
    field("dragonBones", player.bones);
    field("cauldron", player.cauldron);
    field.at("soulManor")("slot", player.innRooms);
    field.at("soulManor")("guests", player.guests);

    field("statues", player.statues);
    field("pieces", player.pieces);
    shapeGround(field, player.weeds);
    field("statuesBuilt", player.statuesBuilt);

    field("weapons", player.weapons);
    field("cardPacks", player.cardPacks);
    field("fruitPlays", player.fruitPlays);
    field("worship", player.worship);
    field("lastLoginPrize", player.lastLoginPrize);
    field("earlierLoginPrize", player.earlierLoginPrize);
    field("shownLoginPrize", player.shownLoginPrize);
    field("promotionsUsed", player.promotionsUsed);
    field("achievementsPaid", player.achievementsPaid);

    field("fights", player.fights);
    shape(field, player.campaign);  // its keys stand among the player's own
    field("gauntlet", player.gauntlet);
    field("arena", player.arena);
}

// --- All players --------------------------------------------------------------------------------

static void shape(Fields field, ChatLine& line) {
    field("time", line.time);
    field("userId", line.sender);
    field("name", line.name);
    field("text", line.text);
}

static void shape(Fields field, SharedState& shared) {
    field("chat", shared.chat);
}

// --- Loading and saving -------------------------------------------------------------------------

namespace {

constexpr int mostLevels = 999;  // nothing gets near them

// The rules count up to these figures and reckon with them: one beyond all reach would keep them
// busy for ever, or end the server.
void bound(PlayerState& player) {
    const auto keep = [](int& figure, int least, int most) {
        figure = std::clamp(figure, least, most);
    };
    keep(player.vipLevel, 0, highestVipLevel);
    keep(player.innRooms, 0, constant("JuXianZhuangSoulSlotLimit"));
    keep(player.campaign.stageComplete, 0, stageCount);
    keep(player.gauntlet.stageComplete, 0, gauntletStages);
    keep(player.level, 1, mostLevels);
    const auto keepLevels = [&](auto& owned) {
        for (auto& one : owned)
            keep(one.level, 1, mostLevels);
    };
    keepLevels(player.buildings);
    keepLevels(player.souls);
    keepLevels(player.bones);
    keepLevels(player.statues);
}

// Fills in what follows from the rest: older games don't have it, and first values needn't.
void complete(PlayerState& player) {
    player.guideStep = std::min(player.guideStep, lastGuideStep);
    for (Soul& soul : player.souls) {
        if (soul.ball > 0) soul.position = Position::Ball;
        player.collection.insert(soul.kind);
        player.lastId = std::max(player.lastId, soul.id);
    }
    for (const Statue& statue : player.statues)
        player.lastId = std::max(player.lastId, statue.id);
}

void loadFirstValues(PlayerState& player, const std::string& kind) {
    const Json::Value& first = sample("players")[kind];
    if (!first) throw std::runtime_error("there is no kind of player \"" + kind + "\"");
    if (first.isMember("like")) loadFirstValues(player, first["like"].asString());
    shape(Fields::loadingFrom(first), player);
}

template <class State>
Json::Value save(State& state) {
    Json::Value saved(Json::objectValue);
    shape(Fields::savingTo(saved), state);
    return saved;
}

}  // namespace

PlayerState firstState(const std::string& kind) {
    Json::Value saved;
    saved["kind"] = kind;
    return loadPlayer(saved);
}

PlayerState loadPlayer(const Json::Value& saved) {
    PlayerState player;
    loadFirstValues(player, saved["kind"].asString());
    shape(Fields::loadingFrom(saved), player);
    bound(player);
    complete(player);
    return player;
}

Json::Value savePlayer(PlayerState player) {
    return save(player);
}

SharedState loadShared(const Json::Value& saved) {
    SharedState shared;
    shape(Fields::loadingFrom(saved), shared);
    return shared;
}

Json::Value saveShared(SharedState shared) {
    return save(shared);
}

}  // namespace server

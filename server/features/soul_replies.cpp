#include "server/features/soul_replies.h"

#include "server/features/replies.h"
#include "server/rules/cauldron.h"
#include "server/rules/data.h"
#include "server/rules/line_up.h"
#include "server/rules/souls.h"
#include "server/rules/weapons.h"
#include "server/web/json_text.h"

namespace server {

namespace {

// A soul's combination lists the other members.
Json::Value combinationReply(const PlayerState& player, Combination combination, int kind) {
    std::erase(combination.members, kind);
    Json::Value data;
    data["groupName"] = combination.nameKey;
    data["effectType"] = int(combination.effect);
    data["effectValue"] = combination.percent;
    data["groupSoulsInfo"] = listOf(combination.members, [&](int member) {
        Json::Value entry = kindReply(member);
        entry["exist"] = int(standsReady(player, member));
        return entry;
    });
    return data;
}

// Some screens read the two texts, others the object.
void tellSkills(Json::Value& data, const Soul& soul) {
    const std::vector<int>& skills = soulKind(soul.kind).skills;
    const std::size_t open = openSkills(soul.kind, soul.level).size();
    std::vector<int> states;
    for (const int skill : skills) {
        const std::size_t place = states.size();
        states.push_back(place < open);
        data["soulSkillStatus"][keyAt(place, std::to_string(skill))] = states.back();
    }
    data["soulSkillDefIdStr"] = joinNumbers(skills);
    data["soulSkillStatusStr"] = joinNumbers(states);
}

}  // namespace

void tellStrength(Json::Value& data, const Strength& strength) {
    data["hpMax"] = strength.hp;
    data["attackMin"] = strength.attackMin;
    data["attackMax"] = strength.attackMax;
    data["defenseMin"] = strength.defenseMin;
    data["defenseMax"] = strength.defenseMax;
    data["block"] = strength.block;
    data["dodge"] = strength.dodge;
    data["criticalHit"] = strength.criticalHit;
}

Json::Value kindReply(int kind) {
    Json::Value data;
    data["soulDefId"] = kind;
    return data;
}

Json::Value soulReply(const PlayerState& player, const Soul& soul) {
    Json::Value data;
    data["soulId"] = std::to_string(soul.id);
    data["soulDefId"] = soul.kind;
    data["stars"] = soulKind(soul.kind).stars;
    data["position"] = int(soul.position);
    data["orderId"] = soul.ball;
    data["level"] = soul.level;
    data["exp"] = soul.exp;
    data["nextLevelExp"] = experienceToNextLevel(soul);
    data["maxWeaponStar"] = bestWeaponGrade(player, soul.kind);
    tellStrength(data, soulStrength(player, soul));
    return data;
}

Json::Value soulList(const PlayerState& player, const std::vector<Soul>& souls) {
    return listOf(souls, [&](const Soul& soul) { return soulReply(player, soul); });
}

Json::Value soulInFull(const PlayerState& player, const Soul& soul) {
    Json::Value data = soulReply(player, soul);
    data["soulName"] = soulKind(soul.kind).nameKey;
    data["souldescription"] = soulKind(soul.kind).descriptionKey;
    tellSkills(data, soul);
    data["soulGroupInfo"] = listOf(combinationsOf(soul.kind), [&](const Combination& combination) {
        return combinationReply(player, combination, soul.kind);
    });
    return data;
}

void tellSoulPrices(Json::Value& data, int kind, const char* goldKey) {
    const Resources materials = soulPrice(kind, Payment::Materials);
    data["moneyPrice"] = materials.money;
    data["woodPrice"] = materials.wood;
    data["mineralPrice"] = materials.mineral;
    data[goldKey] = soulPrice(kind, Payment::Gold).gold;
}

Json::Value soulOnOffer(const PlayerState& player, int kind) {
    Json::Value data = soulInFull(player, {.kind = kind});
    tellSoulPrices(data, kind, "getSoulNeedGold");
    data["openSlotNeedGold"] = nextRoomGold(player);
    tellPurse(data["userProperty"], player);
    data["hp"] = player.stamina.points;
    return data;
}

Json::Value lineUpReply(const PlayerState& player) {
    return soulList(player, soulsAt(player, Position::Ball));
}

}  // namespace server

#include "server/features/replies.h"

#include "Classes/Common/ZBase64.h"
#include "server/rules/bones.h"
#include "server/rules/cauldron.h"
#include "server/rules/data.h"
#include "server/rules/line_up.h"
#include "server/rules/souls.h"
#include "server/rules/statues.h"
#include "server/rules/weapons.h"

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
        Json::Value entry;
        entry["soulDefId"] = member;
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

std::string encoded(const std::string& text) {
    return ZR::ZBase64::Encode(text);
}

std::string leftText(const Cooldown& cooldown, Time now) {
    return std::to_string(cooldown.left(now));
}

std::string lengthText(const Cooldown& cooldown, Time now) {
    return std::to_string(cooldown.length(now));
}

void tellFigures(Json::Value& data, const PlayerState& player) {
    data["level"] = player.level;
    data["exp"] = player.exp;
    data["vipLevel"] = player.vipLevel;
    data["money"] = player.purse.money;
    data["gold"] = player.purse.gold;
    data["wood"] = player.purse.wood;
    data["mineral"] = player.purse.mineral;
    data["hp"] = player.stamina.points;
    data["miningPoint"] = player.miningPoints;
    data["miningPointMax"] = player.miningPointLimit;
}

void tellPurse(Json::Value& data, const PlayerState& player,
               std::initializer_list<Resource> resources) {
    static constexpr const char* keys[] = {"userMoney", "userGold", "userWood", "userMineral"};
    for (const Resource resource : resources)
        data[keys[int(resource)]] = player.purse[resource];
}

Json::Value rewardReply(const Reward& reward) {
    Json::Value data;
    data["rewardType"] = int(reward.kind);
    data["amount"] = reward.amount;
    data["paramId"] = reward.which;
    return data;
}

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
    return listOf(soulsAt(player, Position::Ball),
                  [&](const Soul& soul) { return soulReply(player, soul); });
}

Json::Value boneReply(const Bone& bone) {
    constexpr int elements = 3;
    constexpr int levelsPerGrade = 10;
    const Values values = boneValues(bone.level);
    Json::Value data;
    data["dragonBoneId"] = std::to_string(bone.ball);
    data["orderId"] = bone.ball;
    data["element"] = (bone.ball - 1) % elements + 1;
    data["level"] = bone.level;
    data["grade"] = (bone.level - 1) / levelsPerGrade + 1;
    data["exp"] = 0;  // levels are bought whole
    data["hpMax"] = values.hp;
    data["attack"] = values.attack;
    data["defense"] = values.defense;
    return data;
}

Json::Value statueReply(const Statue& statue) {
    Json::Value data;
    data["stoneFighterId"] = std::to_string(statue.id);
    data["stoneFighterDefId"] = statue.kind;
    data["level"] = statue.level;
    data["exp"] = statue.exp;
    data["onGround"] = int(statue.onGround());
    data["x"] = statue.cell.column;
    data["y"] = statue.cell.row;
    return data;
}

Json::Value storePageReply(const PlayerState& player, int pageId, int pageSize) {
    const std::vector<Statue> stored = storedStatues(player);
    const Page page(stored, pageId, pageSize);
    Json::Value data;
    data["pageStoneFighterInfo"] = listOf(page.entries, statueReply);
    data["pageInfo"] = page.info();
    data["pageInfo"]["stoneFighterStorageMaxCapacityPage"] = storePlaces;
    data["pageInfo"]["stoneFighterCount"] = int(stored.size());
    return data;
}

}  // namespace server

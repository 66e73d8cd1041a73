#include "server/features/replies.h"

#include "Classes/Common/ZBase64.h"
#include "server/rules/bones.h"
#include "server/rules/data.h"
#include "server/rules/statues.h"

namespace server {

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

void tellValues(Json::Value& data, const Values& values) {
    data["hpMax"] = values.hp;
    data["attack"] = values.attack;
    data["defense"] = values.defense;
}

Json::Value boneReply(const Bone& bone) {
    constexpr int elements = 3;
    constexpr int levelsPerGrade = 10;
    Json::Value data;
    data["dragonBoneId"] = std::to_string(bone.ball);
    data["orderId"] = bone.ball;
    data["element"] = (bone.ball - 1) % elements + 1;
    data["level"] = bone.level;
    data["grade"] = (bone.level - 1) / levelsPerGrade + 1;
    data["exp"] = 0;  // levels are bought whole
    tellValues(data, boneValues(bone.level));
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

Json::Value statueInFull(const Statue& statue) {
    Json::Value data = statueReply(statue);
    tellValues(data, statueValues(statue.kind, statue.level));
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

Json::Value regionReply(const Region& region) {
    Json::Value data;
    data["castleDefId"] = region.number;
    data["searchSoulPointCost"] = constant("juhundingGetSoulConsumeHp");
    data["searchSoulCDTime"] = region.summonRest;
    return data;
}

}  // namespace server

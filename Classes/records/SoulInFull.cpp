#include "Classes/records/SoulInFull.h"

#include "Classes/Common/StringUtil.h"
#include "Classes/records/ReadSoul.h"

namespace ZR {

namespace {

CombinationInfo ReadCombination(const ink::Json& block) {
    CombinationInfo group;
    ReadRecord(block, group,
               {{"groupName", &CombinationInfo::m_GroupName},
                {"effectType", &CombinationInfo::m_EffectType},
                {"effectValue", &CombinationInfo::m_EffectValue}});
    for (const ink::Json& member : block["groupSoulsInfo"]) {
        if (group.m_GroupSoulNum == CombinationInfo::kMostSouls) break;
        group.m_GroupSoulDefId[group.m_GroupSoulNum] = member.integer("soulDefId");
        group.m_GroupSoulExist[group.m_GroupSoulNum] = member.integer("exist");
        ++group.m_GroupSoulNum;
    }
    return group;
}

}  // namespace

void ReadSoulInFull(const ink::Json& data, SoulInFull& soul) {
    ReadFightingValues(data, soul);
    ReadRecord(data, soul,
               {{"soulDefId", &SoulInFull::m_SoulDefId},
                {"level", &SoulInFull::m_Level},
                {"stars", &SoulInFull::m_Stars},
                {"maxWeaponStar", &SoulInFull::m_MaxWeaponStar},
                {"hpMax", &SoulInFull::m_HpMax},
                {"soulName", &SoulInFull::m_SoulName},
                {"souldescription", &SoulInFull::m_Souldescription},
                {"soulSkillDefIdStr", &SoulInFull::m_SoulSkillDefIdStr},
                {"soulSkillStatusStr", &SoulInFull::m_SoulSkillStatusStr}});

    soul.m_SkillInfos.clear();
    for (const ink::Json& skill : data["soulSkillStatus"])
        soul.m_SkillInfos.push_back({StringUtil::IntValue(skill.name()), skill.integer()});
    soul.m_SoulGroupInfo.clear();
    for (const ink::Json& group : data["soulGroupInfo"])
        soul.m_SoulGroupInfo.push_back(ReadCombination(group));
}

}  // namespace ZR

#include "Classes/widgets/BuildingUpgrade.h"

#include "Classes/dispatch/Purse.h"
#include "Classes/dispatch/Tracking.h"
#include "Classes/kernel/KGlobalObject.h"
#include "Classes/kernel/Post.h"
#include "Classes/records/Buildings.h"

namespace ZR {

namespace {

void ReadUpgradeInfo(const ink::Json& data, UpgradeInfo& info) {
    ReadRecord(data, info,
               {{"needGold", &UpgradeInfo::m_NeedGold},
                {"money", &UpgradeInfo::m_Money},
                {"wood", &UpgradeInfo::m_Wood},
                {"mineral", &UpgradeInfo::m_Mineral},
                {"cdEndTimeOfLevelUp", &UpgradeInfo::m_CdEndTimeOfLevelUp},
                {"cdMaxEndTimeOfLevelUp", &UpgradeInfo::m_CdMaxEndTimeOfLevelUp},
                {"level", &UpgradeInfo::m_Level},
                {"wallHpAdded", &UpgradeInfo::m_WallHpAdded},
                {"cdEndTimeOfLevelUpNeedGold", &UpgradeInfo::m_CdEndTimeOfLevelUpNeedGold}});
}

}  // namespace

const BuildingUpgrade kManorUpgrade{
    .commands = {LookUp("getJuXianZhuangUpgradeInfo"), "upgradeForJuXianZhuang",
                 "upgradeForJuXianZhuangGold", "clearCoolingForJuXianZhuang"},
    .find = []() -> UpgradeInfo* { return Game().m_pJuxianzhuangUpInfo; },
    .make = []() -> UpgradeInfo& { return Game().m_pJuxianzhuangUpInfo.Make(); },
    .levelInCity = []() -> int& { return Game().m_pJuxianzhuang.Make().m_Level; },
    .levelLimit = &ConstantInfo::m_JuxianzhuangLevelLimit,
    .pictures = "juxianzhuang",
    .name = "聚贤庄",
};

const BuildingUpgrade kLibraryUpgrade{
    .commands = {LookUp("getShenBingKuUpgradeInfo"), "upgradeForShenBingKu",
                 "upgradeForShenBingKuGold", "clearCoolingForShenBingKu"},
    .find = []() -> UpgradeInfo* { return Game().m_pWeaponUpInfo; },
    .make = []() -> UpgradeInfo& { return Game().m_pWeaponUpInfo.Make(); },
    .levelInCity = []() -> int& { return Game().m_pShenbingku.Make().m_Level; },
    .levelLimit = &ConstantInfo::m_ShenbingkuLevelLimit,
    .pictures = "wuqiku",
    .name = "神兵库",
};

ServerRequest BuildingUpgrade::MakeRequest(PackId pack, UpgradeRequest request) const {
    return ServerRequest(pack, commands[static_cast<std::size_t>(request)]).User().WithGuideStep();
}

void BuildingUpgrade::TakeReply(UpgradeRequest asked, const ink::Json& data) const {
    if (!HasBlock(data)) return;
    UpgradeInfo& info = make();
    if (asked == UpgradeRequest::EndCooling) {
        info.m_CdEndTimeOfLevelUp = Countdown(data.integer("cdEndTimeOfLevelUp"));
    } else {
        ReadUpgradeInfo(data, info);
        levelInCity() = info.m_Level;
    }
    if (asked != UpgradeRequest::Info || !info.m_CdEndTimeOfLevelUp.IsOver())
        Post(EVENT_UPDATE_BASE_INFO);

    if (asked == UpgradeRequest::Upgrade || asked == UpgradeRequest::UpgradeForGold)
        ReadPurse(data, {kUserMoney, kUserWood, kUserMineral});
    if (asked == UpgradeRequest::UpgradeForGold || asked == UpgradeRequest::EndCooling)
        ReadPurse(data, {kUserGold});
    ReportPurchase(asked);
}

void BuildingUpgrade::ReportPurchase(UpgradeRequest asked) const {
    const std::string building = name;
    if (asked == UpgradeRequest::UpgradeForGold)
        RecordPurchase("花元宝强制升级" + building, make().m_NeedGold);
    if (asked == UpgradeRequest::EndCooling)
        RecordPurchase("清除" + building + "升级冷却时间", make().m_CdEndTimeOfLevelUpNeedGold);
}

bool BuildingUpgrade::IsAtHighestLevel() const {
    const ConstantInfo* rules = Game().m_pConstantInfo;
    const UpgradeInfo* info = find();
    return rules && info && info->m_Level >= rules->*levelLimit;
}

bool BuildingUpgrade::IsTooLateFor(UpgradeRequest request) const {
    return request == UpgradeRequest::EndCooling && make().m_CdEndTimeOfLevelUp.IsOver();
}

}  // namespace ZR

#include "Classes/view/buildings/BuildingReply.h"

#include "Classes/dispatch/Purse.h"

namespace ZR {

namespace {

// These replies tell the building's level and what depends on it.
bool TellsLevel(BuildingRequest asked) {
    return asked == BuildingRequest::Info || asked == BuildingRequest::Upgrade ||
           asked == BuildingRequest::UpgradeForGold;
}

void ReadUpgrading(BuildingRequest asked, const ink::Json& data, UpgradableBuilding& building) {
    using Building = UpgradableBuilding;
    if (TellsLevel(asked)) {
        ReadRecord(data, building,
                   {{"level", &Building::m_Level},
                    {"money", &Building::m_Money},
                    {"wood", &Building::m_Wood},
                    {"mineral", &Building::m_Mineral},
                    {"needGold", &Building::m_NeedGold}});
    }
    if (asked == BuildingRequest::Collect || asked == BuildingRequest::CollectForGold) return;
    // A cooldown that begins with this reply is told once: what remains is its full length.
    const bool running = asked == BuildingRequest::Info;
    ReadRecord(data, building,
               {{"cdEndTimeOfLevelUp", &Building::m_CdEndTimeOfLevelUp},
                {running ? "cdMaxEndTimeOfLevelUp" : "cdEndTimeOfLevelUp",
                 &Building::m_CdMaxEndTimeOfLevelUp}});
    if (asked == BuildingRequest::Upgrade)
        ReadPurse(data, {kUserMoney, kUserWood, kUserMineral});
    else if (!running)
        ReadPurse(data, {kUserGold});
}

void ReadProducing(BuildingRequest asked, const ink::Json& data, ProducingBuilding& building,
                   const Field<PlayerData>& yield) {
    using Building = ProducingBuilding;
    ReadUpgrading(asked, data, building);
    if (TellsLevel(asked)) {
        ReadRecord(data, building,
                   {{"cdEndTimeOfLevelUpNeedGold", &Building::m_CdEndTimeOfLevelUpNeedGold}});
    }
    // A new level and a new rest may have one of their own.
    constexpr const char* kPrice = "cdEndTimeOfReceivingNeedGold";
    if (asked == BuildingRequest::Info || data.has(kPrice))
        ReadRecord(data, building, {{kPrice, &Building::m_CdEndTimeOfReceivingNeedGold}});
    if (asked == BuildingRequest::Info) {
        ReadRecord(data, building,
                   {{"cdEndTimeOfReceiving", &Building::m_CdEndTimeOfReceiving},
                    {"cdMaxEndTimeOfReceiving", &Building::m_CdMaxEndTimeOfReceiving}});
    } else if (asked == BuildingRequest::Collect || asked == BuildingRequest::CollectForGold) {
        ReadRecord(data, building,
                   {{"cdEndTimeOfReceiving", &Building::m_CdEndTimeOfReceiving},
                    {"cdEndTimeOfReceiving", &Building::m_CdMaxEndTimeOfReceiving}});
        ReadPurse(data, {asked == BuildingRequest::Collect ? yield : kUserGold});
    }
}

}  // namespace

void ReadBuildingReply(BuildingRequest asked, const ink::Json& data, Zhongjunzhang& headquarters) {
    ReadUpgrading(asked, data, headquarters);
    if (!TellsLevel(asked)) return;
    ReadRecord(data, headquarters,
               {{"wallEndurance", &Zhongjunzhang::m_WallEndurance},
                {"wallEnduranceToNext", &Zhongjunzhang::m_WallEnduranceToNext},
                {"wallHpAdded", &Zhongjunzhang::m_WallHpAdded},
                {"cdEndTimeOfLevelUpNeedGold", &Zhongjunzhang::m_CdEndTimeOfLevelUpNeedGold}});
}

void ReadBuildingReply(BuildingRequest asked, const ink::Json& data, Baimufang& mill) {
    ReadProducing(asked, data, mill, kUserWood);
    if (!TellsLevel(asked)) return;
    ReadRecord(data, mill,
               {{"getWood", &Baimufang::m_GetWood}, {"woodToNext", &Baimufang::m_WoodToNext}});
}

void ReadBuildingReply(BuildingRequest asked, const ink::Json& data, Wujinpu& shop) {
    ReadProducing(asked, data, shop, kUserMineral);
    if (!TellsLevel(asked)) return;
    ReadRecord(
        data, shop,
        {{"getMineral", &Wujinpu::m_GetMineral}, {"mineralToNext", &Wujinpu::m_MineralToNext}});
}

void ReadBuildingReply(BuildingRequest asked, const ink::Json& data, Zizhongying& camp) {
    const bool looked = asked == BuildingRequest::Info;
    if (looked || asked == BuildingRequest::CollectForGold) {
        ReadRecord(data, camp,
                   {{"forceReceiveTimes", &Zizhongying::m_ForceReceiveTimes},
                    {"forcedGetNeedGold", &Zizhongying::m_ForcedGetNeedGold}});
    }
    if (asked == BuildingRequest::CollectForGold) return ReadPurse(data, {kUserMoney, kUserGold});
    ReadProducing(asked, data, camp, kUserMoney);
    if (looked || asked == BuildingRequest::Collect)
        ReadRecord(data, camp, {{"received", &Zizhongying::m_Received}});
    // While the camp rests, 1 says nothing more, and would outlast the rest.
    if (!camp.m_CdEndTimeOfReceiving.IsOver()) camp.m_Received = 0;
    if (TellsLevel(asked)) {
        ReadRecord(data, camp,
                   {{"getMoney", &Zizhongying::m_GetMoney},
                    {looked ? "getMoneyToNext" : "moneyToNext", &Zizhongying::m_GetMoneyToNext}});
    }
}

}  // namespace ZR

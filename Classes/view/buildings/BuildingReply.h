#pragma once

#include "Classes/records/Buildings.h"
#include "engine/json.h"

namespace ZR {

// What a building's screen asks of the server. The headquarters yield nothing: they know the first
// four.
enum class BuildingRequest {
    Info,
    Upgrade,
    UpgradeForGold,  // without the materials
    EndUpgradeCD,    // for gold
    Collect,
    CollectForGold,  // before the time; the supply camp's cooldown goes on all the same
};

// Reads the "data" of the reply to such a request into the building's record, and what it cost or
// brought into the player's purse.
void ReadBuildingReply(BuildingRequest asked, const ink::Json& data, Zhongjunzhang& headquarters);
void ReadBuildingReply(BuildingRequest asked, const ink::Json& data, Baimufang& mill);
void ReadBuildingReply(BuildingRequest asked, const ink::Json& data, Wujinpu& shop);
void ReadBuildingReply(BuildingRequest asked, const ink::Json& data, Zizhongying& camp);

}  // namespace ZR

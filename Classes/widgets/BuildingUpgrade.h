#pragma once

#include <array>

#include "Classes/dispatch/ServerRequest.h"
#include "Classes/records/ConstantInfo.h"
#include "Classes/records/UpgradeInfo.h"
#include "engine/json.h"

namespace ZR {

enum class UpgradeRequest { Info, Upgrade, UpgradeForGold, EndCooling };

// BuildingUpgrade is how the soul manor and the weapon library are upgraded: their commands, and
// what the replies change. UpgradePanel shows it; the prompts name its prices.
struct BuildingUpgrade {
    ServerRequest MakeRequest(PackId pack, UpgradeRequest request) const;
    // Takes the "data" of a good reply into the record and the purse, and tells the home city and
    // the analytics.
    void TakeReply(UpgradeRequest asked, const ink::Json& data) const;
    void ReportPurchase(UpgradeRequest asked) const;  // if that request costs gold
    bool IsAtHighestLevel() const;
    // The rest that the player wants to end for gold is over: he took his time with the answer.
    bool IsTooLateFor(UpgradeRequest request) const;

    std::array<Act, 4> commands;  // by UpgradeRequest
    UpgradeInfo* (*find)();       // null until the first reply
    UpgradeInfo& (*make)();
    int& (*levelInCity)();
    int ConstantInfo::*levelLimit;
    const char* pictures;  // "wuqiku" for wuqiku1.png to wuqiku5.png
    const char* name;      // in the analytics
};

extern const BuildingUpgrade kManorUpgrade;
extern const BuildingUpgrade kLibraryUpgrade;

}  // namespace ZR

#pragma once

#include <string>

#include "Classes/records/SoulInnInfo.h"
#include "Classes/widgets/BuildingUpgrade.h"

// What the prompts need of the screens beneath them. A screen derives from its interface, and is
// found by it while it is on the scene.
namespace ZR {

// --- The manor's prompts ------------------------------------------------------------------------

enum class InnRequest { List, GiveUp, OpenSlot, Recruit, RecruitForGold };

class InnHost {
  public:
    virtual ~InnHost() = default;
    virtual void RequestJuXianZhuangKeZhanInfo(InnRequest request) = 0;
    // As it was when the player tapped it, also when it has run out since; null before any tap.
    virtual const SoulInnInfo* GetChosenOffer() const = 0;
    virtual void VacateChosenSlot() = 0;
};

class ManorUpgradeHost {
  public:
    virtual ~ManorUpgradeHost() = default;
    virtual void RequestJuxianzhuangUpInfo(UpgradeRequest request) = 0;
};

// --- The home city's prompts --------------------------------------------------------------------

enum class CauldronRequest { Map, Summon, SummonForGold, GoldPrice };

class CauldronHost {
  public:
    virtual ~CauldronHost() = default;
    virtual void RequestJuHunDingInfo(CauldronRequest request) = 0;
    // Of the region last tapped.
    virtual std::string GetCountryName1() const = 0;
    virtual int GetSoulCDTime() const = 0;
};

enum class DrawnSoulRequest { Present, Take = 2, TakeForGold, Store, Discard, BuyRoomAndStore };

class DrawnSoulHost {
  public:
    virtual ~DrawnSoulHost() = default;
    virtual void RequestJuhundingInfo(DrawnSoulRequest request) = 0;
    virtual std::string GetSoulName() const = 0;
};

// For these two the prompt itself asks the server and changes records and purse.
class WeedHost {
  public:
    virtual ~WeedHost() = default;
    virtual void OnWeedCleared(int cell) = 0;  // from 0
};

class LibraryHost {
  public:
    virtual ~LibraryHost() = default;
    virtual void UpdateBuildInfo(UpgradeRequest answered) = 0;
};

// --- The prompts of strengthening ---------------------------------------------------------------

enum class DragonBoneRequest { Price, Upgrade };

class DragonBoneHost {
  public:
    virtual ~DragonBoneHost() = default;
    virtual void RequestStrongDragonInfo(DragonBoneRequest request) = 0;
};

}  // namespace ZR

#pragma once

#include <string>
#include <vector>

#include "Classes/records/StoragePage.h"

namespace ZR {

// StrongWeaponInfo is a soul that can be fed to another.
struct StrongWeaponInfo {
    std::string m_SoulId;
    int m_SoulDefId = 0;
    int m_StarLevel = 0;
};

// WeaponStrongInfo is the page of them that was last asked for.
struct WeaponStrongInfo : StoragePage {
    std::vector<StrongWeaponInfo> m_Soul;
};

}  // namespace ZR

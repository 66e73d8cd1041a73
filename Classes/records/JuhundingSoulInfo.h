#pragma once

#include "Classes/records/SoulInFull.h"

namespace ZR {

// JuhundingSoulInfo is the soul that waits in the cauldron, and what it costs to keep it. Once the
// player has decided, its definition id is 0.
struct JuhundingSoulInfo : SoulInFull {
    int m_Gold = 0;  // the price of a summons without stamina

    int m_MoneyPrice = 0;
    int m_WoodPrice = 0;
    int m_MineralPrice = 0;
    int m_GetSoulNeedGold = 0;   // instead of the materials
    int m_OpenSlotNeedGold = 0;  // for a room at the inn
};

}  // namespace ZR

#pragma once

#include <string>

#include "Classes/records/Countdown.h"

namespace ZR {

// SoulInnInfo is a soul that the inn offers for a while. Its place in the list is its slot.
struct SoulInnInfo {
    std::string m_JuXianZhuangSoulId;
    int m_SoulDefId = 0;  // 0 when the offer is gone
    int m_Expiration = 0;
    int m_GetSoulOfGoldPriceList = 0;  // one price, for all its name
    Countdown m_CountDownOfExpiration = {};
    int m_MoneyPrice = 0;
    int m_WoodPrice = 0;
    int m_MineralPrice = 0;
};

// SoulInnBagInfo says what more room costs in gold.
struct SoulInnBagInfo {
    int m_OpenSlotNeedGold = 0;
    int m_OpenSoulStorageNeedGold = 0;
};

}  // namespace ZR

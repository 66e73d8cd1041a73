#pragma once

#include <string>

namespace ZR {

// PacketData is the player's stock of one kind of card pack.
struct PacketData {
    std::string m_CardPackId;
    int m_CardPackDefId = 0;  // 1 silver, 2 gold, 3 platinum
    int m_Amount = 0;
    int m_GoldPrice = 0;  // of one
};

// VipCardPackReward is how many packs of a kind the player's VIP level brings a day.
struct VipCardPackReward {
    int m_CardPackDefId = 0;
    int m_Amount = 0;
};

// CardData is a weapon that was drawn from a pack.
struct CardData {
    int m_CardPackDefId = 0;
    int m_SoulEquipmentDefId = 0;
    bool m_Status = false;  // new to the player
    int m_SoulDefId = 0;
    int m_Stars = 0;  // 1 to 5
    int m_Attack = 0;
    int m_Defense = 0;
    // What the player gets instead of a weapon that isn't new.
    int m_Money = 0;
    int m_Wood = 0;
    int m_Mineral = 0;
};

}  // namespace ZR

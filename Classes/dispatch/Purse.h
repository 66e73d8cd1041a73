#pragma once

#include "Classes/records/PlayerData.h"
#include "Classes/records/ReadRecord.h"

// What the player can pay, and what replies say is left.
namespace ZR {

PlayerData& GetPlayerData();  // an empty one before the login

// IsEnough(&PlayerData::m_Wood, 300). The very amount is enough; a negative price is beyond reach.
bool IsEnough(int PlayerData::*stock, int price);
bool HasMaterials(int money, int wood, int mineral);
// The same for gold, with the offer to buy some when it isn't enough.
bool CheckGold(int price);

// What is won, as far as the server keeps it.
void Earn(int PlayerData::*stock, int amount);

// ReadPurse(data, {kUserGold}) takes over the stocks that a reply names.
inline constexpr Field<PlayerData> kUserGold{"userGold", &PlayerData::m_Gold};
inline constexpr Field<PlayerData> kUserMoney{"userMoney", &PlayerData::m_Money};
inline constexpr Field<PlayerData> kUserWood{"userWood", &PlayerData::m_Wood};
inline constexpr Field<PlayerData> kUserMineral{"userMineral", &PlayerData::m_Mineral};
void ReadPurse(const ink::Json& data, Fields<PlayerData> stocks);
// The gold that is left, if the reply tells it. A new day may have changed the price since the
// player saw it.
void ReadGoldLeft(const ink::Json& data);

}  // namespace ZR

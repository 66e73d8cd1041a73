#pragma once

#include <string>

#include "Classes/dispatch/Screen.h"
#include "Classes/dispatch/ServerRequest.h"
#include "Classes/records/JJCInfo.h"
#include "engine/json.h"

// The record that all screens of the arena share, what replies write into it, and buying fights.
namespace ZR {

// With this argument the arena opens over a fight's result, and starts the next on that scene.
inline constexpr int kContinueMode = 1;

JJCSelectRoleInfos& GetArena();  // made when it is first asked for

void ParseJJCSelectInitInfos(const ink::Json& data);
void ParseJJCSelectEnemyInfos(const ink::Json& list);
// The figures that a list and the versus screen are both told. Id and type stay.
bool ReadEnemy(const ink::Json& block, JJCEnemyInfo& enemy);

std::string GetWinRateText(float winRate);
// The figure, or "???" for a stranger's.
std::string Disclose(const JJCEnemyInfo& enemy, const std::string& figure);

// What one purchase brings and costs.
struct FightsOffer {
    int fights = 0;
    int gold = 0;
};
FightsOffer GetFightsOffer();
// Asks whether to buy more fights. `buy` is called when the player agrees and has the gold.
void OfferFights(Screen& screen, ink::Callback<> buy);
ServerRequest MakeFightsPurchase(PackId pack);
void ParseJJCBuyTimes(const ink::Json& data);

}  // namespace ZR

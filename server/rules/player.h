#pragma once

// The player's own figures: role, purse, stamina, level, and what time does to them.

#include "server/rules/refusal.h"
#include "server/rules/state.h"

namespace server {

// Brings a player up to the moment: stamina grows, a new day begins, balls that are due open, and
// no wait is longer than its length, whatever the machine's clock said when it began. It runs
// before and after every command, so that rules and commands read plain values.
void catchUp(PlayerState& player, Time now);

// Avatar and name. Asked again after a lost reply, it changes nothing and doesn't refuse: the
// player would never get in.
inline constexpr int avatarCount = 6;
void chooseRole(PlayerState& player, int avatar, const std::string& name);

// Souls and upgrades have two prices.
enum class Payment { Materials, Gold };
// pay(player, {.gold = 20}) refuses with the code of what is short.
bool canPay(const PlayerState& player, const Resources& price);
void pay(PlayerState& player, const Resources& price);
void earn(PlayerState& player, const Resources& gain);
// For what is paid for: nobody pays for what he can't hold.
void requireRoomFor(const PlayerState& player, const Resources& gain);

int staminaLimit(const PlayerState& player);
int secondsToNextStamina(const PlayerState& player, Time now);  // a whole wait when full
void requireStamina(const PlayerState& player, int points);
void payStamina(PlayerState& player, int points);
void gainStamina(PlayerState& player, int points);  // up to the limit
void fillStamina(PlayerState& player);

// Each purchase of a day costs more than the one before; the VIP level says how many there are.
struct StaminaOffer {
    int gold;
    int bought;
    int allowed;
};
StaminaOffer staminaOffer(const PlayerState& player);
void buyStamina(PlayerState& player);

// The experience at which a level begins.
constexpr int experienceAt(int level) {
    return 50 * level * (level - 1);
}
// Whether a new level was reached, which fills the stamina and may open a ball.
bool gainExperience(PlayerState& player, int experience);
void requireLevel(const PlayerState& player, int level);

// Counts one more of something in player.today, or refuses when the day's are used up.
void useDaily(int& used, int allowed);

}  // namespace server

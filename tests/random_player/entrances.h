#pragma once

#include <functional>
#include <string>
#include <vector>

#include "server/rules/dice.h"
#include "tests/player/player.h"

// An entrance takes the random player from the home city to a screen, however deep it lies.
using Entrance = std::function<void(Player& player, server::Dice& dice)>;

// For a screen that needs more than its opening event with small numbers; in the screen's tests:
//
//   const bool entrance = addEntrance("CCVipLayer", [](Player&, server::Dice& dice) {
//       Game().m_PayIndex = dice.below(3);
//       Post(EVENT_SHOW_VIP_LAYER);
//   });
bool addEntrance(const std::string& screen, Entrance entrance);

// By one of its added entrances; without any, by an event that opens it; without one, directly.
void enterScreen(const std::string& screen, Player& player, server::Dice& dice);

// The registered screens whose names contain one of the words; for no words, all of the game.
std::vector<std::string> screensNamed(const std::vector<std::string>& words = {});

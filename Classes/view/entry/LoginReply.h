#pragma once

#include "engine/json.h"

namespace ZR {

// What the title screen learns on the way into a game server. The "data" of a reply fills the game
// state; all answer false, and change nothing, when it holds nothing to go on with.
bool ReadConstants(const ink::Json& data);  // the server's rules
bool ReadAccount(const ink::Json& data);    // who the player is
bool ReadLogin(const ink::Json& data);      // that, and how far in the guide

}  // namespace ZR

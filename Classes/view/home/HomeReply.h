#pragma once

#include <string>

namespace ZR {

// The reply to "getUserInfoForHome" is the game's main state: the player's figures, the town, the
// line-up, and the pop-ups that wait. This reads it into the game state.
//
// False when there is nothing to draw: nothing has changed then, the loading screen is taken away,
// and the player reads why and can ask again or log in. After a good reply the loading screen waits
// for the town; `soulInCauldron` is the soul that waits there, 0 for none.
bool ReadHomeReply(const std::string& text, int& soulInCauldron);

}  // namespace ZR

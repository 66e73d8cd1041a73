#pragma once

// A player who has reached the arena's level is told so once on this device. The home city tells
// it; the bottom bar and the greeting's bubble ask.
namespace ZR {

bool IsArenaNews();  // it is open, and the player hasn't been told
void NoteArenaTold();

}  // namespace ZR

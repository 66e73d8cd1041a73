#pragma once

// The statues: in the store, on the defence ground, and in pieces.

#include <array>
#include <vector>

#include "server/rules/state.h"
#include "server/rules/strength.h"

namespace server {

inline constexpr int statueKinds = 10;
inline constexpr int highestStatueLevel = 50;
inline constexpr int storePlaces = 100;

Values statueValues(int kind, int level);

// Refuses an id that is not the player's.
Statue& findStatue(PlayerState& player, int id);
const Statue* statueAt(const PlayerState& player, Cell cell);  // null where none stands
// Both oldest first.
std::vector<Statue> storedStatues(const PlayerState& player);
std::vector<Statue> groundStatues(const PlayerState& player);

// A gained statue goes to the store. A reward overfills it; whatever may be refused asks first.
void requireRoomForStatue(const PlayerState& player);
Statue& gainStatue(PlayerState& player, int kind, int level = 1);
void loseStatue(PlayerState& player, int id);
// From the store or from another cell. Refuses a cell that is taken or has a weed.
void placeStatue(PlayerState& player, int id, Cell cell);

// A kind is built from five pieces; they are numbered through all kinds, from 1.
inline constexpr int piecesPerStatue = 5;
inline constexpr int pieceCount = statueKinds * piecesPerStatue;
void requirePiece(int piece);                             // refuses an unknown one
std::array<int, piecesPerStatue> piecesOfKind(int kind);  // refuses an unknown kind
int piecesOwned(const PlayerState& player, int piece);
void gainPieces(PlayerState& player, int piece, int amount = 1);

}  // namespace server

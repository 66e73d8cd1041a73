#include "server/rules/statues.h"

#include <algorithm>
#include <cmath>
#include <numeric>

#include "server/rules/data.h"
#include "server/rules/refusal.h"

namespace server {

namespace {

void requireKind(int kind) {
    if (kind < 1 || kind > statueKinds) throw Refusal{BadRequest};
}

std::vector<Statue> statuesWhere(const PlayerState& player, bool onGround) {
    std::vector<Statue> statues = player.statues;
    std::erase_if(statues, [=](const Statue& statue) { return statue.onGround() != onGround; });
    return statues;
}

}  // namespace

Values statueValues(int kind, int level) {
    requireKind(kind);
    const Json::Value& numbers = sample("statues");
    const double grown = 1 + numbers["growthPerLevel"].asDouble() * (level - 1);
    const auto value = [&](const char* name) {
        return int(std::lround(numbers["kinds"][kind - 1][name].asInt() * grown));
    };
    return {value("hp"), value("attack"), value("defense")};
}

Statue& findStatue(PlayerState& player, int id) {
    const auto found = std::ranges::find(player.statues, id, &Statue::id);
    if (found == player.statues.end()) throw Refusal{NotOwned};
    return *found;
}

const Statue* statueAt(const PlayerState& player, Cell cell) {
    const auto found = std::ranges::find(player.statues, cell, &Statue::cell);
    return found == player.statues.end() || !cell.exists() ? nullptr : &*found;
}

std::vector<Statue> storedStatues(const PlayerState& player) {
    return statuesWhere(player, false);
}

std::vector<Statue> groundStatues(const PlayerState& player) {
    return statuesWhere(player, true);
}

void requireRoomForStatue(const PlayerState& player) {
    if (storedStatues(player).size() >= storePlaces) throw Refusal{StatueStoreFull};
}

Statue& gainStatue(PlayerState& player, int kind, int level) {
    requireKind(kind);
    return player.statues.emplace_back(Statue{.id = ++player.lastId, .kind = kind, .level = level});
}

void loseStatue(PlayerState& player, int id) {
    if (std::erase_if(player.statues, [id](const Statue& statue) { return statue.id == id; }) == 0)
        throw Refusal{NotOwned};
}

void placeStatue(PlayerState& player, int id, Cell cell) {
    Statue& statue = findStatue(player, id);
    if (!cell.exists()) throw Refusal{BadRequest};
    if (statue.cell == cell) return;
    if (statueAt(player, cell) || player.weeds[cell.number()] != 0) throw Refusal{CellTaken};
    statue.cell = cell;
}

void requirePiece(int piece) {
    if (piece < 1 || piece > pieceCount) throw Refusal{BadRequest};
}

std::array<int, piecesPerStatue> piecesOfKind(int kind) {
    requireKind(kind);
    std::array<int, piecesPerStatue> pieces{};
    std::iota(pieces.begin(), pieces.end(), (kind - 1) * piecesPerStatue + 1);
    return pieces;
}

int piecesOwned(const PlayerState& player, int piece) {
    const auto found = player.pieces.find(piece);
    return found == player.pieces.end() ? 0 : found->second;
}

void gainPieces(PlayerState& player, int piece, int amount) {
    requirePiece(piece);
    player.pieces[piece] += amount;
}

}  // namespace server

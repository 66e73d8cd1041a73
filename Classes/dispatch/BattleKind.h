#pragma once

#include <vector>

#include "Classes/dispatch/ServerRequest.h"
#include "Classes/kernel/EventId.h"

namespace ZR {

// What a battle is fought for. Whoever starts one writes its kind into KGlobalObject::m_BattleType,
// where it stays until the next.
enum BattleKind {
    BATTLE_KIND_NORMAL_STAGE = 1,
    BATTLE_KIND_BOSS_STAGE = 2,
    BATTLE_KIND_ELITE_STAGE = 3,
    BATTLE_KIND_GUIDE = 4,   // the tutorial's built-in fights
    BATTLE_KIND_DEMO = 5,    // the built-in fight after the intro
    BATTLE_KIND_SNATCH = 6,  // for another player's statue piece
    BATTLE_KIND_GAUNTLET = 7,
    BATTLE_KIND_ARENA = 8,
};

// The player always attacks, from the left.
enum BattleSide { SIDE_ATTACK = 1, SIDE_DEFENSE = 2 };

// What a battle's request tells the server besides the player and the angle.
enum class BattleParameter {
    Stage,
    PieceHolder,
    Piece,
    GameOver,
    Opponent,
    Difficulty,
    Revenge,
    RevengedLogEntry,
};

struct BattleCommand {
    Act act = nullptr;  // none for the built-in fights
    std::vector<BattleParameter> parameters = {};
};

// BattleKindInfo is all that sets one kind of battle apart from the others.
struct BattleKindInfo {
    BattleCommand lineUps = {};
    BattleCommand fight = {};
    EventId won = EVENT_SHOW_BATTLE_WIN_LAYER;
    EventId lost = EVENT_SHOW_BATTLE_LOST_LAYER;
    EventId leave = EVENT_SHOW_WORLD_SCENCE;  // back to where a battle that breaks off came from
    bool hasStory = false;                    // the boss talks before, and after a victory
    bool mayRetry = true;                     // a request that the network lost may be sent again
};

// A number that is no kind counts as a normal stage below the range, as an elite one above it.
const BattleKindInfo& GetBattleKindInfo(int kind);

}  // namespace ZR

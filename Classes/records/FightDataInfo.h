#pragma once

#include <string>

namespace ZR {

enum FightEventId {
    FIGHT_EVENT_APPEAR = 1,
    FIGHT_EVENT_MOVE = 2,
    FIGHT_EVENT_COLLISION_WALL = 3,
    FIGHT_EVENT_COLLISION_STONE = 4,
    FIGHT_EVENT_PK = 5,
    FIGHT_EVENT_SKILL = 6,
    FIGHT_EVENT_EXPLOSION = 9,
    FIGHT_EVENT_DODGE = 10,
    FIGHT_EVENT_RESULT = 13,

    // Only in the tutorial's fights.
    FIGHT_EVENT_GC_FIRE = 99,
    FIGHT_EVENT_GC_COLLISION_ENEMY_WALL = 100,
    FIGHT_EVENT_GC_COLLISION_MY_WALL = 101,
    FIGHT_EVENT_GC_ARREST_HORSE = 102,
    FIGHT_EVENT_GC_SMASH_STONE = 103,
    FIGHT_EVENT_GC_SMASH_WALL = 104,
    FIGHT_EVENT_GC_PK_BEFORE = 105,
    FIGHT_EVENT_GC_PK_AFTER = 106,
    FIGHT_EVENT_GC_PK = 107,
    FIGHT_EVENT_GC_DELAY_TIME = 108,
    FIGHT_EVENT_GC_RESULT = 109,
};

// FightDataInfo is one event in the timeline of a soul ball. Places are in design points, times in
// milliseconds from the start of the fight.
struct FightDataInfo {
    unsigned m_FightDataId = ++s_LastId;  // never used twice in a run
    std::string m_SoulDragonBoneId;
    float m_X = 0;
    float m_Y = 0;
    int m_Hp = -1;  // after a wall hit or a skill: that of the wall
    int m_Sp = -1;
    int m_EventId = -1;
    float m_ExecTime = 0;
    float m_EndTime = 0;
    int m_SideOfWall = -1;        // the side that is struck or mended
    int m_SoulDragonBoneHp = -1;  // the ball after a hit
    int m_SoulDragonBoneSp = -1;
    std::string m_StoneFighterId;
    int m_StoneFighterHp = -1;
    bool m_IsCriticalHit = false;
    bool m_IsBlock = false;
    bool m_IsDodge = false;
    int m_VsDataId = -1;  // in KGlobalObject::m_VSDataMap
    int m_Combos = 0;
    int m_SoulSkillDefId = 0;
    int m_SoulSkillType = 0;

  private:
    static inline unsigned s_LastId = 0;
};

// WallData is the town wall of one side of a battle.
struct WallData {
    int m_Side = 0;
    int m_Hp = 0;
    int m_HpMax = 0;
    float m_Time = 0;  // of the event that left it so
};

// MoraleData is a sample of a side's morale. The format has it; no screen shows it.
struct MoraleData {
    int m_Side = 0;
    int m_Time = 0;
    int m_Value = 0;
};

}  // namespace ZR

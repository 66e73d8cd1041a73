#pragma once

#include <string>
#include <vector>

#include "Classes/records/StoragePage.h"

namespace ZR {

// The player's stored statues, a page at a time, as the three screens see them that place, build
// and strengthen statues. A statue's definition id is its kind, 1 to 10.

inline constexpr int kStatueKinds = 10;
inline constexpr int kPiecesPerStatue = 5;

// Placing: the page, and what the cells of the ground cost.
struct PushStoneInfo {
    std::string m_StoneFighterId;
    int m_Level = 0;
    int m_StoneFighterDefId = 0;
};

struct PushStoneInitInfo : StoragePage {
    std::vector<PushStoneInfo> m_PageStoneFighterInfo;
    int m_StoneFighterCount = 0;
    std::string m_MoneyPrice;  // copper for each cell in turn, joined by "_"
};

struct PushStoneDetailInfo {
    int m_Level = 0;
    int m_Attack = 0;
    int m_Defense = 0;
    int m_HpMax = 0;
    std::string m_StoneFighterSkillDefId;
};

// Building: the five pieces of the chosen kind, and the page.
struct StrongCreatPieceInfo {
    int m_StoneFighterPieceDefId = 0;
    int m_Amount = 0;
};

struct StrongCreatStoneInfo {
    int m_StoneFighterDefId = 0;
    int m_Level = 0;
};

struct StoneCreateInfo : StoragePage {
    std::vector<StrongCreatPieceInfo> m_StoneFighterPieceInfo;
    std::vector<StrongCreatStoneInfo> m_PageStoneFighterInfo;
    int m_StoneFighterCount = 0;
};

// Strengthening: the page, and the values of the statue that grows.
struct StrongStrongStoneInfo {
    std::string m_StoneFighterId;
    int m_StoneFighterDefId = 0;
    int m_Level = 0;
    int m_Exp = 0;
};

struct StoneStrongInfo : StoragePage {
    std::vector<StrongStrongStoneInfo> m_PageStoneFighterInfo;
    int m_Exp = 0;
    int m_Level = 0;
    int m_HpMax = 0;
    int m_Attack = 0;
    int m_Defense = 0;
};

}  // namespace ZR

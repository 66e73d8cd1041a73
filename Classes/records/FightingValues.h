#pragma once

namespace ZR {

// FightingValues are what a soul brings to a fight, or all souls of a line-up together.
struct FightingValues {
    int m_AttackMin = 0;
    int m_AttackMax = 0;
    int m_DefenseMin = 0;
    int m_DefenseMax = 0;
    int m_Block = 0;
    int m_Dodge = 0;
    int m_CriticalHit = 0;
};

}  // namespace ZR

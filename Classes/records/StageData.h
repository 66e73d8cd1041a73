#pragma once

namespace ZR {

// StageData is a stage of the campaign. Every fourth one is the boss that closes its row.
struct StageData {
    int m_StageDefId = 0;
    int m_PlaceDefId = 0;
    int m_StageState = 0;  // 0 done, 1 open, 2 locked
    int m_SoulDefIdOfBoss = 0;
    int m_CostHp = 0;
    int m_BackgroundId = 0;     // 1 or 2
    int m_Rank = 0;             // 1 S, 2 A, 3 B, 4 C, else none
    int m_ShowPromptArrow = 0;  // 1 when the guide points at it
};

// WorldTitleInfo is a country of the world map and of the soul cauldron's map.
struct WorldTitleInfo {
    int m_CastleDefId = 0;  // 1 to 13
    int m_SearchSoulPointCost = 0;
    int m_SearchSoulCDTime = 0;
};

}  // namespace ZR

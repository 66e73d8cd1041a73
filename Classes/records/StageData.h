#pragma once

namespace ZR {

// The campaign's stages are numbered from 1 through all regions. A row is three stages and a boss.
inline constexpr int kRegionCount = 13;
inline constexpr int kStagesPerRow = 4;
inline constexpr int kStagesPerRegion = 11 * kStagesPerRow;

constexpr bool IsBossStage(int stage) {
    return stage % kStagesPerRow == 0;
}

enum StageState {
    STAGE_DONE = 0,
    STAGE_OPEN = 1,  // the next one to fight
    STAGE_LOCKED = 2,
};

// StageData is a stage of the campaign. The stage map fills KGlobalObject's rows and bosses with
// them, and the victory screen finds the next stage there. Every row holds kStagesPerRow.
struct StageData {
    int m_StageDefId = 0;
    int m_PlaceDefId = 0;
    StageState m_StageState = STAGE_DONE;
    int m_SoulDefIdOfBoss = 0;
    int m_CostHp = 0;
    int m_BackgroundId = 0;          // 1 or 2
    int m_Rank = 0;                  // 1 S, 2 A, 3 B, 4 C, else none
    bool m_ShowPromptArrow = false;  // the guide points at it
};

// WorldTitleInfo is a country of the world map and of the soul cauldron's map.
struct WorldTitleInfo {
    int m_CastleDefId = 0;  // 1 to 13
    int m_SearchSoulPointCost = 0;
    int m_SearchSoulCDTime = 0;
};

}  // namespace ZR

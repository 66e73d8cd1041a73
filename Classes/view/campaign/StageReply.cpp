/*
 * Turns the server's stage replies into the records that the stage map lists. A common reply sets
 * the open stage, then fills the rows, then copies the bosses out of them, and each step reads
 * what the one before has written. An elite reply replaces only the ratings.
 */
#include "Classes/view/campaign/StageReply.h"

#include "Classes/Common/GuideTools.h"
#include "Classes/dispatch/BattleStart.h"
#include "Classes/dispatch/Purse.h"
#include "Classes/kernel/KGlobalObject.h"
#include "Classes/records/ReadRecord.h"
#include "Classes/records/StageData.h"

namespace ZR {

namespace {

// Stages are played in the order of their numbers: with 8 open, 7 is done and 9 is locked.
StageState StateOf(const StageData& stage, int openStage) {
    if (stage.m_StageDefId == openStage) return STAGE_OPEN;
    return stage.m_StageDefId < openStage ? STAGE_DONE : STAGE_LOCKED;
}

bool ReadRow(const ink::Json& block, std::vector<StageData>& row) {
    const KGlobalObject& game = Game();
    const bool isGuided = game.m_GuideMode && game.m_GuideStep < Tools::kGuideFinished;
    const bool isWhole = ReadRecords(block, row,
                                     {{"stageDefId", &StageData::m_StageDefId},
                                      {"placeDefId", &StageData::m_PlaceDefId},
                                      {"soulDefIdOfBoss", &StageData::m_SoulDefIdOfBoss},
                                      {"backgroundId", &StageData::m_BackgroundId},
                                      {"rank", &StageData::m_Rank}});
    for (StageData& stage : row) {
        // Brings any number from the server down to two backgrounds: 4 gives 1, and 5 gives 2.
        stage.m_BackgroundId = stage.m_BackgroundId % 2 + 1;
        stage.m_StageState = StateOf(stage, game.m_StageIndex);
        stage.m_ShowPromptArrow = isGuided && stage.m_StageState == STAGE_OPEN;
        stage.m_CostHp = GetBattleCost(BATTLE_KIND_NORMAL_STAGE);
    }
    return isWhole;
}

void ReadRows(const ink::Json& block) {
    // A reply without the block keeps the rows that are already there.
    if (!HasBlock(block)) return;
    auto& rows = Game().m_StageDataMap;
    rows.clear();
    for (const ink::Json& element : block) {
        std::vector<StageData> row;
        // A broken row ends the reading, but the rows before it stay.
        if (!ReadRow(element, row)) return;
        if (row.size() < kStagesPerRow) continue;
        row.resize(kStagesPerRow);
        // The key is the number of rows so far. A short row was skipped without using one up, so
        // the keys run on without a gap, as the list needs.
        rows.emplace(static_cast<int>(rows.size()), std::move(row));
    }
}

void UpdateBossStageData() {
    KGlobalObject& game = Game();
    game.m_BossStageDatas.clear();
    for (const auto& [key, row] : game.m_StageDataMap) {
        // Taken by value, because the state and the cost change for the elite stage and the common
        // row must keep its own.
        for (StageData stage : row) {
            if (!IsBossStage(stage.m_StageDefId)) continue;
            stage.m_StageState = StateOf(stage, game.m_OpenedStageIndex);
            stage.m_CostHp = GetBattleCost(BATTLE_KIND_ELITE_STAGE);
            game.m_BossStageDatas.push_back(stage);
        }
    }
}

}  // namespace

void ParseBarrierInfos(const ink::Json& data) {
    KGlobalObject& game = Game();
    // The open stage follows the last completed one: 12 completed opens 13. It has to be set
    // before the rows are read, since their states are worked out from it.
    game.m_StageIndex = game.m_OpenedStageIndex = data.integer("stageComplete") + 1;
    // A fight whose reply was lost has cost some. A server needn't tell it.
    if (data.has("hp")) GetPlayerData().m_Hp = data.integer("hp");
    ReadRows(data["stageInfo"]);
    UpdateBossStageData();
}

void ParseEliteStageInfo(const ink::Json& data) {
    std::map<int, int>& ratings = Game().m_EliteStageMap;
    // Ratings missing from the new reply are dropped. If a stage comes twice, the later rating
    // stands.
    ratings.clear();
    for (const ink::Json& stage : data) {
        if (HasBlock(stage)) ratings[stage.integer("stageDefId")] = stage.integer("rank");
    }
}

}  // namespace ZR

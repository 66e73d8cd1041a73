/*
 * Puts the soul ids and the stage's state from a gauntlet reply into the game's record, the ids
 * first.
 */
#include "Classes/dispatch/GauntletReply.h"

#include "Classes/kernel/KGlobalObject.h"
#include "Classes/records/ActivityInfo.h"
#include "Classes/records/ReadRecord.h"

namespace ZR {

void ParseGGZJ(const ink::Json& data) {
    if (!HasBlock(data)) return;
    GGZJInfo& gauntlet = Game().m_pGGZJInfo.Make();
    // The ids are appended below, so those of an earlier reply have to go first.
    gauntlet.m_SoulIdList.clear();
    for (const ink::Json& soul : data["soulIdList"]) {
        if (!HasBlock(soul)) return;
        gauntlet.m_SoulIdList.push_back(soul.integer("soulDefId"));
    }
    ReadRecord(
        data["guoGuanZhanJiangInfo"], gauntlet,
        {{"stageComplete", &GGZJInfo::m_StageComplete}, {"isGameOver", &GGZJInfo::m_IsGameOver}});
}

}  // namespace ZR

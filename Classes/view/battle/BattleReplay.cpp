/*
 * Turns each ball's recorded events into a sequence of actions and fits the queued duels and
 * skills in between. CreateBattleEvent needs the records in place; StartBattle then sets off the
 * sequences and the regular look at the queue. From ProcessPKOrSkillData on, m_CutScenePaused is
 * set and the shown entry stays at the front, until EndCutScene pops it, brings a skill's outcome
 * to the wall and lets balls and clock go on. The result countdown freezes everything and calls
 * the stored callback.
 */
#include "Classes/view/battle/BattleReplay.h"

#include "Classes/dispatch/FightingSouls.h"
#include "Classes/kernel/KGlobalObject.h"
#include "Classes/kernel/Post.h"
#include "Classes/records/ConstantInfo.h"
#include "Classes/records/Find.h"
#include "Classes/widgets/SkillFlash.h"

namespace ZR {

namespace {

constexpr int Z_SKILL_FLASH = 3;  // behind the balls

}  // namespace

// This drops the recorded timelines as well, so it has to run before new ones are filled in, not
// between that and CreateBattleEvent.
void BattleReplay::CleanFightEvent() {
    m_FightActionDict.clear();
    m_Field.RemoveBalls();
    m_Battle.m_FightDataMap.clear();
    m_AttackerBallCount = m_AppearedAttackerBalls = 0;
}

void BattleReplay::CreateBattleEvent() {
    for (const auto& [ballId, events] : m_Battle.m_FightDataMap) {
        std::vector<ink::ActionRef> steps;
        for (const FightDataInfo& event : events)
            steps.push_back(MakeStep(ballId, event));
        m_FightActionDict[ballId] = ink::sequence(std::move(steps));
    }
    for (const auto& [id, soul] : Game().m_SoulDragonBoneDataMap) {
        m_Field.AddBallWithStartPoint(BattleField::ToLayer(soul.m_StartX, soul.m_StartY),
                                      soul.m_Side, id);
    }
    Post(EVENT_INIT_BASE_BATTLE_INFO);
}

void BattleReplay::StartBattle() {
    scheduleOnce(&BattleReplay::RunFightEvent, 0);
    schedule(&BattleReplay::ProcessPKOrSkillData);
    Post(EVENT_START_BATTLE_CD);
}

void BattleReplay::RunFightEvent(float) {
    for (const auto& [id, ball] : m_Field.GetBalls()) {
        const auto sequence = m_FightActionDict.find(id);
        // A ball without a sequence is left alone and unmarked. One that has a sequence is marked
        // as it starts, so another run can't start it twice.
        if (sequence == m_FightActionDict.end() || std::exchange(ball->m_Started, true)) continue;
        ball->runAction(sequence->second);
        LightBallFire(*ball);
    }
}

// --- Pauses -------------------------------------------------------------------------------------

void BattleReplay::PauseBalls() {
    for (const auto& [id, ball] : m_Field.GetBalls()) {
        if (ball->isVisible()) ball->pause();
    }
}

void BattleReplay::ResumeBalls() {
    for (const auto& [id, ball] : m_Field.GetBalls()) {
        if (!ball->isVisible()) continue;
        ball->resume();
        LightBallFire(*ball);
    }
}

void BattleReplay::ResumBattleAll() {
    resume();
    ResumeBalls();
}

// --- Duels and skills ---------------------------------------------------------------------------

void BattleReplay::ProcessPKOrSkillData(float) {
    if (m_CutScenePaused || m_PKSkillQueue.empty()) return;
    // Set before anything is posted, since EndCutScene does nothing while the flag is false.
    m_CutScenePaused = true;
    PauseBalls();
    pause();
    Post(EVENT_PAUSE_BATTLE_CD);
    // A copy stays valid even if the entry is popped while the event is being handled.
    const PushData next = m_PKSkillQueue.front();
    if (next.type == PUSH_PK) {
        Post(EVENT_SHOW_BATTLE_PK_LAYER, next.value);
    } else {
        ProcessSkillData(static_cast<unsigned>(next.value));
    }
}

void BattleReplay::ProcessSkillData(unsigned serial) {
    const FightDataInfo* event = FindFightDataByID(serial);
    // The battle was paused before this call, so a serial that isn't found must still post the
    // resuming event.
    if (!event) return Post(EVENT_RESUM_BATTLE_SKILL);
    const std::string& casterId = event->m_SoulDragonBoneId;
    SoulDragonBoneData* caster = FindSoulDragonBoneData(casterId);
    const Ball* ball = m_Field.FindSoulBall(casterId);
    const std::optional<WallData> wall = WallAfter(*event);
    if (!caster || !ball || !wall) {
        // There is nothing to show: only what the cut-scene's end would have told.
        if (caster) caster->m_Sp = 0;
        Post(EVENT_UPDATE_BATTLE_SOUL_PP, casterId);
        return Post(EVENT_RESUM_BATTLE_SKILL);
    }

    KGlobalObject& game = Game();
    // Raised to the maximum before the display is told; without the constants the old value stays.
    if (game.m_pConstantInfo) caster->m_Sp = game.m_pConstantInfo->m_FightSoulDragonBoneSpMax;
    Post(EVENT_UPDATE_BATTLE_SOUL_PP, casterId);
    m_SkillEffectPos = ball->position();
    game.m_SkillWallHealth = WallText(*wall);
    game.m_SkillCasterKey = casterId;
    game.m_SkillSoulDefId = caster->m_SoulDefId;
    game.m_SkillParamA = caster->m_Side;
    game.m_SkillParamB = event->m_SoulSkillDefId;
    game.m_SkillParamC = event->m_SoulSkillType;
    Post(EVENT_SHOW_MASK_VIEW);
}

void BattleReplay::EffectSkillInitiateWithPosition() {
    AddSkillFlash(m_Field.GetLayer(), m_SkillEffectPos, Z_SKILL_FLASH,
                  {this, [] { Post(EVENT_REMOVE_MASK_VIEW); }});
}

void BattleReplay::EndCutScene() {
    // A call without a cut-scene ends here, before front() could be asked of an empty queue.
    if (!std::exchange(m_CutScenePaused, false)) return;
    const PushData shown = m_PKSkillQueue.front();
    m_PKSkillQueue.pop_front();
    if (shown.type == PUSH_SKILL) {
        const FightDataInfo* event = FindFightDataByID(static_cast<unsigned>(shown.value));
        // ProcessSkillData has asked WallAfter about this event before. Asking again does no harm:
        // at an equal time the same health is written once more.
        if (const auto wall = event ? WallAfter(*event) : std::nullopt) {
            Post(EVENT_UPDATE_PLAYER_HP, WallText(*wall));
            m_Field.GetWall(wall->m_Side).ShowDamage(wall->m_Hp, wall->m_HpMax);
        }
    }
    ResumBattleAll();
    Post(EVENT_RESUME_BATTLE_CD);
}

void BattleReplay::ProcessClearDeadBall() {
    for (const auto& [id, soul] : Game().m_SoulDragonBoneDataMap) {
        // OnBallDead passes over hidden balls, so calling this again repeats no explosion.
        if (soul.m_Hp < 1) m_Field.OnBallDead(id);
    }
}

// --- The clock ----------------------------------------------------------------------------------

void BattleReplay::StartBattleResultCD(ink::Callback<> over) {
    m_Over = std::move(over);
    schedule(&BattleReplay::CDBattleResultCallFun, 1);
}

void BattleReplay::CDBattleResultCallFun(float) {
    // The flag is tested first, so ticks during a cut-scene aren't counted. From 3, the third
    // counted tick ends the fight; from 1 or less, the first one does.
    if (m_CutScenePaused || --m_Battle.m_ResultCountdown > 0) return;
    unschedule(&BattleReplay::CDBattleResultCallFun);
    // A duel still in the queue must not open after the end, even if this node is resumed later.
    unschedule(&BattleReplay::ProcessPKOrSkillData);
    pause();
    PauseBalls();
    Post(EVENT_PAUSE_BATTLE_CD);
    m_Over();
}

// --- Look-ups -----------------------------------------------------------------------------------

const FightDataInfo* BattleReplay::FindFightDataByID(unsigned serial) const {
    for (const auto& [ballId, events] : m_Battle.m_FightDataMap) {
        // The pointer leads into m_FightDataMap and is good only until CleanFightEvent clears it.
        if (const auto* event = FindBy(events, &FightDataInfo::m_FightDataId, serial)) return event;
    }
    return nullptr;
}

std::optional<WallData> BattleReplay::WallAfter(const FightDataInfo& event) {
    WallData* wall = ElementAt(m_Battle.m_WallDataVec, event.m_SideOfWall == SIDE_ATTACK ? 0 : 1);
    if (!wall) return std::nullopt;
    // An older event doesn't overwrite a newer state: with the wall at time 12, an event that
    // ended at 9 leaves the health alone, and one that ended at 12 or later replaces it.
    if (event.m_EndTime >= wall->m_Time) {
        wall->m_Time = event.m_EndTime;
        wall->m_Hp = event.m_Hp;
    }
    return *wall;
}

// Side, health and greatest health, in this order: side 2 with 350 of 500 gives "2_350_500".
std::string WallText(const WallData& wall) {
    return std::to_string(wall.m_Side) + "_" + std::to_string(wall.m_Hp) + "_" +
           std::to_string(wall.m_HpMax);
}

}  // namespace ZR

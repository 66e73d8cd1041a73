#pragma once

#include <deque>
#include <functional>
#include <map>
#include <optional>
#include <string>

#include "Classes/records/SoulDragonBoneData.h"
#include "Classes/view/battle/BattleField.h"
#include "engine/action.h"

namespace ZR {

inline constexpr const char* kBattleHitSound = "sound/se_battle_hit1.mp3";

// BattleReplay plays a fight that is decided already. Each ball's timeline becomes one sequence of
// actions, and all start together. Duels and skills wait in a queue and are shown one at a time by
// their cut-scenes, while balls and clock stand still. The display hears of everything by events.
//
// It is a node that shows nothing, for the sake of timers that can be paused apart from the field.
class BattleReplay : public ink::Node {
  public:
    // Both outlive it: it is a child of the screen that owns them.
    BattleReplay(BattleField& field, BattleData& battle) : m_Field(field), m_Battle(battle) {}

    void CleanFightEvent();
    void CreateBattleEvent();  // the balls and their sequences, from the records
    void StartBattle();
    // Freezes the field and calls back when the fight's time has been played.
    void StartBattleResultCD(ink::Callback<> over);

    // Only balls that are seen stop and go on: those to come run towards their appearance.
    void PauseBalls();
    void ResumeBalls();
    void ResumBattleAll();
    void EndCutScene();

    void EffectSkillInitiateWithPosition();
    void ProcessClearDeadBall();  // those who fell in a duel

    // The tutorial's picture on how to aim.
    void ShowAimingTip(float delay);

  private:
    enum PUSHDATATYPE { PUSH_PK, PUSH_SKILL };
    struct PushData {
        PUSHDATATYPE type;
        int value;  // the duel's number, or the serial of the skill's event
    };

    // --- The timeline (BattleTimeline.cpp) ------------------------------------------------------
    // What an event adds to its ball's sequence; null for nothing.
    ink::ActionRef MakeStep(const std::string& ballId, const FightDataInfo& event);
    ink::ActionRef MakeTutorialStep(const FightDataInfo& event);
    ink::ActionRef MakeAppearance(const std::string& ballId, const FightDataInfo& event);
    ink::ActionRef Do(std::function<void()> step);

    void Appear(const std::string& ballId);
    void HitWall(const FightDataInfo& event);
    void HitStatue(const FightDataInfo& event);
    void Dodge(const std::string& ballId);
    void ShowBadges(const FightDataInfo& event);
    void HitTutorialWall(BattleSide side, int hp);
    void SmashTutorialStatue();

    // --- Queue and clock (BattleReplay.cpp) -----------------------------------------------------
    void RunFightEvent(float);
    void ProcessPKOrSkillData(float);
    void ProcessSkillData(unsigned serial);
    void CDBattleResultCallFun(float);

    const FightDataInfo* FindFightDataByID(unsigned serial) const;
    // The wall that an event strikes or mends, as it is afterwards; nothing without walls. A skill
    // is shown late: what has befallen the wall since then stays.
    std::optional<WallData> WallAfter(const FightDataInfo& event);

    BattleField& m_Field;
    BattleData& m_Battle;
    std::map<std::string, ink::ActionRef> m_FightActionDict;
    int m_AttackerBallCount = 0;
    int m_AppearedAttackerBalls = 0;
    std::deque<PushData> m_PKSkillQueue;
    bool m_CutScenePaused = false;  // for the front of the queue
    ink::Point m_SkillEffectPos;
    ink::Callback<> m_Over;
};

// A wall as EVENT_UPDATE_PLAYER_HP tells it to the display.
std::string WallText(const WallData& wall);

}  // namespace ZR

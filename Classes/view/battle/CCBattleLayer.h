#pragma once

#include <string>

#include "Classes/dispatch/Screen.h"
#include "Classes/view/battle/BattleReplay.h"
#include "Classes/view/battle_display/BattleArrow.h"
#include "engine/json.h"

namespace ZR {

// CCBattleLayer is the screen of every battle, and lives for one. It leads from the line-ups over
// the shot and the fight to the result:
//
//   line-ups -> the walls slide in, the arrow swings -> the display takes the player's tap
//   -> the fight, decided by the server for that angle -> BattleReplay plays it on the BattleField
//   -> the result screen of the battle's kind
//
// The tutorial and the demo go the same road with data of their own. The screen takes no touches;
// they are the display's (CCBattleUpLayer), which lies above it.
class CCBattleLayer : public Screen, public BattleArrow {
  public:
    CCBattleLayer();

    void UpdateBattleInfo(const std::string& text);  // the reply of either phase
    bool Retry() override;
    void DoInitGuideBaseBattleInfo();
    void ReadyBattleData();  // the shot has been taken: on to the fight
    void StartBattle();
    void ShowPKResultView();  // once

    ink::Sprite* GetArrow() const override { return &m_Field.GetArrow(); }
    void StopArrow() override;
    int GetFireAngle() const override { return m_FireAngle; }

    void ShowGroundInfoView() { m_Field.ShowGroundInfoView(m_Battle); }
    void ShowStoneSpriteInfoView() { m_Field.ShowStoneSpriteInfoView(m_Battle); }
    BattleField& GetField() { return m_Field; }
    BattleReplay& GetReplay() const { return *m_pReplay; }

  protected:
    void Initialization() override;

  private:
    enum class Phase { None, LineUps, Fight };

    void RequestBattleInfo(Phase phase);
    void OnLineUps(const ink::Json& data);
    void OnFight(const ink::Json& data);
    void OnUnreadable();
    void OnRefused(int code);
    void ShowErrorView(int code = 0);

    void DoChengqiangMove();
    void MoveArrow();
    void FireDemo();

    int m_BattleKind = -1;
    Phase m_RequestPhase = Phase::None;
    int m_FireAngle = 0;
    bool m_StoryTold = false;
    bool m_ResultShown = false;
    BattleData m_Battle;
    BattleField m_Field;
    ink::Ref<BattleReplay> m_pReplay;
};

}  // namespace ZR

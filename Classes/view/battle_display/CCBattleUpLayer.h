#pragma once

#include <array>
#include <map>
#include <optional>
#include <string>
#include <vector>

#include "Classes/dispatch/Screen.h"
#include "Classes/view/battle_display/SideBanner.h"
#include "Classes/view/battle_display/SoulSlot.h"

namespace ZR {

class MessageWindow;

// CCBattleUpLayer is the display that lies over the field for a whole battle: both lords with their
// walls, ten soul slots and the countdown. It also takes the touch that fires, stages the shot
// ("ready", "go"), and carries what may cover the battle: the error view and the guide's tip.
//
// Events drive nearly all of it. The battle screen switches its touch on once the walls stand.
class CCBattleUpLayer : public Screen {
  public:
    CCBattleUpLayer();

    // --- What it shows (CCBattleUpLayer.cpp) ----------------------------------------------------
    void InitBaseBattleInfo();  // after the line-up, and again after the fight's reply
    void UpdateWuhunInfo();
    void UpdateBattleSoulHP(const std::string& key);
    void UpdateBattleSoulPP(const std::string& key);
    void UpdatePlayerHP(int side, int hp, int hpMax);
    void FlashHead(int side);  // that side's wall was struck

    void StartCD();
    void PauseCD() { pause(); }
    void ResumeCD() { resume(); }

    // A skill's prelude: half a second of stillness, the flash, then its cut-scene.
    void ShowMaskView();
    void ShowSkillInitiateEffect(const std::string& key);
    void RemoveMaskView();

    // --- The shot and the overlays (BattleShot.cpp) ---------------------------------------------
    void StartReadyBattle();  // the opening dialogue is over
    void ShowReady();
    void ShowGo();
    void RemoveBattleReadySound();
    // The arrow that "go" leaves behind, out of which the balls come; null before that.
    ink::Sprite* GetArrowForAction() const { return m_pArrowForAction.get(); }

    void GCShowTip(const std::string& picture);
    void ShowErrorView(int code);  // closing it leaves the battle

    bool ccTouchBegan(ink::Touch* touch) override;
    void onExit() override;

  protected:
    void Initialization() override;

  private:
    static constexpr int kSlotsPerSide = 5;
    static constexpr const char* kReadySound = "sound/se_battle_ready.mp3";

    // A ball of the running battle, and the slot that shows it.
    struct Seat {
        const std::string& key;
        const SoulDragonBoneData& soul;
        SoulSlot& slot;
    };
    std::vector<Seat> Seats();  // in the order of m_BallOrder; a side's sixth ball has none
    std::optional<Seat> SeatOf(const std::string& key);
    SideBanner* BannerOf(int side);
    void CDCallFun(float);

    void Fire();
    void ReadyStartBattleCallFun(float);
    void RemoveReadyView();
    void GCRemoveConfirmView();

    std::array<SideBanner, 2> m_Banners;
    std::array<SoulSlot, 2 * kSlotsPerSide> m_Slots;
    std::vector<std::string> m_BallOrder;
    // The line-up and the fight call the balls by different keys; both stay good.
    std::map<std::string, SoulSlot*> m_SlotsByKey;

    ink::Bound<ink::Sprite> m_pCDSprite{Bind(), "m_pCDSprite"};
    ink::Bound<ink::Sprite> m_pChengqiangSprite{Bind(), "m_pChengqiangSprite"};
    ink::Bound<ink::Sprite> m_pJuedouSprite{Bind(), "m_pJuedouSprite"};
    ink::Ref<ink::DigitLabel> m_pCDLabel;
    int m_CDTime = 30;

    ink::Ref<ink::Node> m_pMaskLayer;
    bool m_ReadyShown = false;  // the one shot has been taken
    ink::Ref<ink::Node> m_pReadyLayer;
    std::optional<unsigned> m_ReadySoundId;
    ink::Ref<ink::Sprite> m_pArrowForAction;
    ink::Ref<ink::Node> m_pGuideTip;
    ink::Weak<MessageWindow> m_pErrorView;
};

}  // namespace ZR

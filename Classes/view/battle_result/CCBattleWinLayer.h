#pragma once

#include <array>
#include <string>

#include "Classes/widgets/BattleResultLayer.h"

namespace ZR {

// CCBattleWinLayer closes a won battle with a show: the scores count up, the rating is stamped, the
// resources count up, five cards are dealt. Whichever the player picks holds the rewards. Only then
// come the buttons: home, world map and the next battle. In the guide the show waits for the
// server to say what the fight paid.
class CCBattleWinLayer : public BattleResultLayer {
  public:
    CCBattleWinLayer();

    void UpdateBattleWinInfo(const std::string& reply);
    bool ccTouchBegan(ink::Touch* touch) override;

  protected:
    void Initialization() override;

  private:
    // A number on its way up.
    struct Counter {
        bool CountUp(int step);  // true when it is there

        ink::Ref<ink::Label> label;
        int shown = 0;
        int target = 0;
    };
    struct RewardSlot {
        ink::Ref<ink::Sprite> frame;
        ink::Ref<ink::Sprite> picture;
        ink::Ref<ink::Label> text;
    };

    void PrepareButtons();
    void RequestBattleInfo();

    // The show, in its order.
    void updateBg();
    void ShowRank();
    void ScoreUpAction(float);
    void AwardUpAction();
    void NumberUpAction(float);
    void PleaseChooseAction();
    void PickCard(const ink::Ref<ink::Sprite>& card);
    void CardRotateAction();
    void ShowRewards();

    void OnControlButtonGoBattleClicked();

    std::array<Counter, 3> m_Scores;  // time, statues, wall
    std::array<Counter, 4> m_Awards;  // experience, copper, wood, mineral
    ink::Bound<ink::Sprite> m_pBattleEvaluate{Bind(), "m_pBattleEvaluate"};
    std::array<ink::Ref<ink::Sprite>, 5> m_pCards;
    ink::Bound<ink::Sprite> m_pChooseCardSprite{Bind(), "m_pChooseCardSprite"};
    std::array<RewardSlot, 4> m_RewardSlots;
    ink::Ref<ink::ControlButton> m_pControlButtonGoHome;
    ink::Ref<ink::ControlButton> m_pControlButtonGoMap;
    ink::Ref<ink::ControlButton> m_pControlButtonGoBattle;

    bool m_MayChoose = false;
    ink::Ref<ink::Sprite> m_pPickedCard;
};

}  // namespace ZR

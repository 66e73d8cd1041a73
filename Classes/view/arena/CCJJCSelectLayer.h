#pragma once

#include <array>
#include <functional>
#include <map>

#include "Classes/dispatch/OneRequest.h"
#include "Classes/view/arena/OpponentCard.h"
#include "Classes/widgets/Carousel.h"
#include "engine/menu.h"

namespace ZR {

// CCJJCSelectLayer is the arena: the player's standing, five opponents on a carousel, the choice of
// difficulty and the ways to log, ranking and prizes. A tap on the opponent in front opens the
// versus screen. It comes over the city, or in continue mode over the result of the last fight.
class CCJJCSelectLayer : public Screen {
  public:
    CCJJCSelectLayer();

    // False too when there is no arena on the scene.
    static bool IsInContinueMode();
    int GetContinueFlag() const { return m_nContinueFlag; }
    void UpdateJJCSelectInfo(const std::string& text);

    bool ccTouchBegan(ink::Touch* touch) override;
    void ccTouchMoved(ink::Touch* touch) override;
    void ccTouchEnded(ink::Touch* touch) override;

  private:
    enum class Request { HomeInfo, Opponents, BuyFights };
    // The two items of a difficulty, of which one is seen.
    struct LevelSwitch {
        ink::Ref<ink::MenuItem> plain;
        ink::Ref<ink::MenuItem> selected;
    };

    void BindLevelSwitch(const std::string& name, int difficulty);
    void BindButton(const std::string& name, std::function<void()> pressed);
    void Initialization() override;

    void UpdateLayer(Request answered);
    void SetItemVisble(bool isVisible);
    void UpdateEnemyInfo();
    void FlipCards();

    void ChooseLevel(int difficulty);
    void ShowLevel(int difficulty);
    void OnEnemySelected();
    void RequestBuyFights();
    void GoHome();

    ink::Bound<ink::Sprite> m_pBgSprite{Bind(), "m_pBgSprite"};
    ink::Bound<ink::Sprite> m_pLabelBgSprite{Bind(), "m_pLabelBgSprite"};
    ink::Bound<ink::Sprite> m_pRemainTimesSprite{Bind(), "m_pRemainTimesSprite"};
    ink::Bound<ink::Label> m_pRemainTimesLabel{Bind(), "m_pRemainTimesLabel"};
    ink::Bound<ink::Label> m_pMyRankNumberLabel{Bind(), "m_pMyRankNumberLabel"};
    ink::Bound<ink::Label> m_pMyMarkNumberLabel{Bind(), "m_pMyMarkNumberLabel"};
    ink::Bound<ink::Label> m_pMyWinRateNumberLabel{Bind(), "m_pMyWinRateNumberLabel"};
    std::map<std::string, ink::Ref<ink::Menu>> m_Buttons;
    std::map<int, LevelSwitch> m_LevelSwitches;  // by difficulty
    std::array<OpponentCard, 5> m_Cards;
    ink::Ref<Carousel> m_pCarousel;

    OneRequest<Request> m_Request{*this};
    int m_nLevelType = DIFFICULTY_NORMAL;  // of the opponents that are shown
    int m_nAskedLevel = DIFFICULTY_NORMAL;
    int m_nContinueFlag = 0;
    bool m_bFlipping = false;
    bool m_bTouchFrontRole = false;
    bool m_bTouchButton = false;
};

}  // namespace ZR

#pragma once

#include <functional>

#include "Classes/widgets/BuildingUpgrade.h"
#include "Classes/widgets/NextLevelView.h"
#include "engine/menu.h"

namespace ZR {

// UpgradePanel is the upgrade tab of the soul manor and of the weapon library: the level, what the
// next one costs, and the cooling after an upgrade. Its buttons only ask; requests and replies are
// its screen's. CCAstrologyUpLayer and its layout show how it is used.
class UpgradePanel {
  public:
    // Raises the prompt for a request. For an upgrade, the player has been found able to pay.
    using Question = std::function<void(UpgradeRequest)>;
    // The side of the panel of which the height of "恭喜你已满级!" is a part.
    enum class PraiseBy { Height, Width };

    UpgradePanel(ink::Node& screen, ink::Bindings& names, const BuildingUpgrade& building,
                 Question ask);

    void Initialization(PraiseBy side);  // once the layout stands
    // After the building has taken the reply to this request.
    void Show(UpgradeRequest answered);
    void SetVisible(bool isVisible) { m_pUpGradeBg->setVisible(isVisible); }

  private:
    void ShowLevel(const UpgradeInfo& info);
    void BeginCooling();
    void CountDownCD();
    void EndCooling();
    void OnMenuItemUpGrade();
    void OnMenuItemAccelerate();

    ink::Node& m_Screen;
    const BuildingUpgrade& m_Building;
    Question m_Ask;
    NextLevelView m_NextLevel;

    ink::Ref<ink::Sprite> m_pUpGradeBg;
    ink::Ref<ink::Label> m_pCurrentLevelTTF;  // marks the place of the digits
    ink::Ref<ink::DigitLabel> m_pLevelAtlas;
    ink::Ref<ink::Label> m_pAddBloodLable;
    ink::Ref<ink::Label> m_pBuildInfoLable;
    ink::Ref<ink::Menu> m_pUpMenu;
    ink::Ref<ink::MenuItem> m_pUpMenuItem;
    ink::Ref<ink::Label> m_pLabelUp;

    ink::Ref<ink::Sprite> m_pCountDownSprite;  // holds all of the cooling
    ink::Ref<ink::Label> m_pCountDownTitle;
    ink::Ref<ink::Label> m_pCountDown;
    ink::Ref<ink::Sprite> m_pCDBar;
    ink::Ref<ink::ProgressBar> m_pCDProgress;
    ink::Ref<ink::Menu> m_pAccelerateMenu;
    ink::Ref<ink::Label> m_pAccelerateTTF;
};

}  // namespace ZR

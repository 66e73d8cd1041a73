#pragma once

#include <array>
#include <string>

#include "Classes/records/SoulInfo.h"
#include "Classes/view/strengthen/FeedRow.h"
#include "Classes/view/strengthen/LevelBar.h"
#include "Classes/view/strengthen/StorePanel.h"
#include "Classes/widgets/SoulSprites.h"
#include "engine/menu.h"

namespace ZR {

// SoulFeedPanel shows the soul on the selected ball beside the souls that can be fed to it. A tap
// puts one of them into the feed row, unless it has more stars than the soul that is to eat it.
class SoulFeedPanel : public StorePanel {
  public:
    struct Rules {
        FeedRow::SlotPlace slotPlace = [](ink::Size panel, int slot) {
            return ink::Point{0.069f * panel.width + 0.19f * panel.height * float(slot),
                              0.11f * panel.height};
        };
        bool checksTarget = true;  // that there is one, and that it can still grow
        Analytics analytics = {"武魂升级事件触发"};
        bool clicksOnPress = false;  // or on release
        bool warnsInGuide = false;
        float warningSlack = 10;  // a finger that moves further ends the warning
        bool glidesToTarget = false;
        bool showsGainAtOnce = false;  // the values, before the bar has climbed
    };

    SoulFeedPanel(PanelHost& host, PagedGrid& grid, LevelBar& bar, const Rules& rules);

    void Open(int ball) override;
    void SelectBall(int ball) override;

    bool ccTouchBegan(ink::Touch* touch) override;
    void ccTouchMoved(ink::Touch* touch) override;
    void ccTouchEnded(ink::Touch* touch) override;
    void ccTouchCancelled(ink::Touch*) override { ShowWarning(false); }

  private:
    bool ReadFirstPage(const ink::Json& data) override;
    std::optional<Page> ReadPage(const ink::Json& data) override;
    bool ReadGain(const ink::Json& data);

    void ShowTarget(const SoulInfo* soul);
    void ShowValues(const SoulInfo& soul);
    void ShowGrown(const SoulInfo& soul);
    void ShowWarning(bool shown);
    bool IsTooNoble(const MySoulTopSprite& food) const;
    void OnMenuItemWeaponRefine();

    const Rules m_Rules;
    LevelBar& m_Bar;
    FeedRow m_Row;
    ink::Bound<ink::Sprite> m_pWeaponSprite{m_Host.Bind(), "m_pWeaponSprite"};
    std::array<ink::Ref<ink::Label>, 3> m_Captions;
    ink::Bound<ink::Label> m_pWeaponLifeNumber{m_Host.Bind(), "m_pWeaponLifeNumber"};
    ink::Bound<ink::Label> m_pAttackNumber{m_Host.Bind(), "m_pAttackNumber"};
    ink::Bound<ink::Label> m_pDeffenseNumber{m_Host.Bind(), "m_pDeffenseNumber"};
    ink::Bound<ink::Menu> m_pWeaponStrongMenu{m_Host.Bind(), "m_pWeaponStrongMenu"};
    ink::Bound<ink::Sprite> m_pWarningSprite{m_Host.Bind(), "m_pWarningSprite"};

    int m_Ball = 0;
};

}  // namespace ZR

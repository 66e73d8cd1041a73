#pragma once

#include <array>
#include <optional>

#include "Classes/view/strengthen/FeedRow.h"
#include "Classes/view/strengthen/LevelBar.h"
#include "Classes/view/strengthen/StorePanel.h"
#include "Classes/widgets/StoneSprites.h"

namespace ZR {

// StoneFeedPanel lets one statue grow by eating others. The player drags it from the store onto the
// plinth, which makes it the main statue, and taps those it is to eat into the feed row.
class StoneFeedPanel : public StorePanel {
  public:
    struct Rules {
        FeedRow::SlotPlace slotPlace = [](ink::Size panel, int slot) {
            return ink::Point{0.069f + 0.12f * float(slot), 0.07f} * panel.width;
        };
        bool hasLevelCap = true;
        Analytics analytics = {};
        float dragThreshold = 0.01f;  // of the window's width
        // The level whose picture a statue gets on the plinth, and keeps when it goes back.
        int (*pictureLevel)(int level) = [](int level) { return level; };
        bool showsGrowth = true;  // the bar, and what a feeding has brought
    };

    StoneFeedPanel(PanelHost& host, PagedGrid& grid, LevelBar& bar, const Rules& rules);

    void Open(int ball) override;
    bool IsOnFirstStatue(const ink::Touch& touch) const;

    bool ccTouchBegan(ink::Touch* touch) override;
    void ccTouchMoved(ink::Touch* touch) override;
    void ccTouchEnded(ink::Touch* touch) override;
    void ccTouchCancelled(ink::Touch* touch) override;

  private:
    // A touch, and the statue on which it began, if any.
    struct Grip {
        ink::Ref<StoneStateSprite> statue;
        std::optional<ink::Point> firstMove = {};  // from which the way of a drag is measured
        bool isDragged = false;
    };

    bool ReadFirstPage(const ink::Json& data) override;
    std::optional<Page> ReadPage(const ink::Json& data) override;
    bool ReadMainStatue(const ink::Json& data);
    bool ReadGain(const ink::Json& data);

    void MakeMain(const ink::Ref<StoneStateSprite>& statue, ink::Point finger);
    void ShowMainLevel(int level);
    void ShowValues();
    void ForgetValues();
    void ShowHints(bool shown);
    void OnMenuItemStoneRefine();

    const Rules m_Rules;
    LevelBar& m_Bar;
    FeedRow m_Row;
    // The main statue's place.
    ink::Bound<ink::Sprite> m_pStoneSprite{m_Host.Bind(), "m_pStoneSprite"};
    std::array<ink::Ref<ink::Label>, 5> m_Values;
    std::array<ink::Ref<ink::Label>, 2> m_Hints;
    ink::Bound<ink::Node> m_pStoneStrongMenu{m_Host.Bind(), "m_pStoneStrongMenu"};

    ink::Ref<StoneStateSprite> m_pMainStone;
    std::optional<Grip> m_Grip;
    bool m_IsGrowing = false;  // no statue can be touched meanwhile
};

}  // namespace ZR

#pragma once

#include <array>
#include <optional>
#include <string>
#include <vector>

#include "Classes/view/formation/Formation.h"
#include "Classes/view/formation/PushStoneGround.h"
#include "Classes/widgets/MarkerGrid.h"
#include "Classes/widgets/StoneSprites.h"

namespace ZR {

// FormationBoard shows a Formation on the screen's panel: the ground on the left, a page of the
// storage on the right. The screen changes the formation through it, so the two never differ.
class FormationBoard {
  public:
    using Place = Formation::Place;

    explicit FormationBoard(ink::Bindings& names);

    const Formation& GetFormation() const { return m_Formation; }
    ink::Sprite* GetStoneBg() const { return m_pStoneBg.get(); }
    ink::Sprite* GetRightBar() const { return m_pRightBar.get(); }

    // Once, with the prices of the cells joined by "_".
    void ShowGround(const std::string& prices);
    int GetPrice(int cell) const { return m_Prices.at(cell); }
    // A page before or after the old one (step -1 or 1) pushes that aside; any other just stands
    // there.
    void ShowPage(const std::vector<PushStoneInfo>& page, int step);

    void Exchange(Place one, Place other);  // the statues fly
    void Remove(Place place);
    void ClearWeed(int cell);
    void Flicker(PushStoneGround::Flicker mode);
    void SetLifted(Place place, bool isLifted);  // a lifted statue is larger and wiggles

    // Rectangles and touches are in the window's points.
    ink::Rect GetCellRect(int cell) const;
    std::optional<int> CellUnder(ink::Point touch) const;
    ink::Rect GetStatueRect(Place place) const;
    ink::Rect GetPickRect(Place place) const;  // a finger may miss a statue by a little
    std::optional<Place> StatueUnder(ink::Point touch, bool stored) const;

  private:
    using StatueRef = ink::Ref<PushStoneStateSprite>;

    StatueRef& SpriteAt(Place place) { return m_Sprites[place.isStored].at(place.number); }
    ink::Node& ParentOf(Place place) const;
    ink::Point PositionOf(Place place) const;
    void AddStatues(bool stored);
    void FlyTo(Place place);

    Formation m_Formation;
    std::vector<int> m_Prices;

    MarkerGrid m_Slots;
    ink::Ref<ink::Sprite> m_pStoneBg;
    ink::Ref<ink::Sprite> m_pRightBar;
    ink::Ref<ink::Sprite> m_pRightBlock;  // holds the stored statues
    ink::Ref<ink::Sprite> m_pOldBlock;    // of the page before
    std::vector<ink::Ref<PushStoneGround>> m_Cells;
    // By cell, then by slot.
    std::array<std::vector<StatueRef>, 2> m_Sprites{std::vector<StatueRef>(kGroundCells)};
};

}  // namespace ZR

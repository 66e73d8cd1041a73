#pragma once

#include <array>

#include "Classes/dispatch/BattleKind.h"
#include "engine/layout.h"
#include "engine/sprite.h"

namespace ZR {

// BattleWall is one side's half of the field: the town wall, and all that hangs on it and so slides
// and shakes with it. That is the rampart that balls strike, the headquarters, and the ground on
// which the statues stand.
class BattleWall {
  public:
    explicit BattleWall(BattleSide side) : m_Side(side) {}
    void Bind(ink::Bindings& bindings);
    ink::Sprite& GetSprite() const { return *m_pChengqiangSprite; }

    void ShowLevel(int picture);  // 0 to 5
    void Rest();                  // in its place, at once
    void SlideIn(ink::Callback<ink::Node*> arrived = {});

    void Shake();
    void FlashHeadquarters();
    // Cracks, then breaches, then ruins. A wall that is mended doesn't become whole again.
    void ShowDamage(int hp, int hpMax);

    // Cells count from 0, from the upper left. A statue stands with its foot on its place.
    ink::Point PlaceOfStatue(int column, int row) const;
    ink::Point PlaceOfGround(int column, int row) const;

  private:
    bool IsLeft() const { return m_Side == SIDE_ATTACK; }
    ink::Point RestingPlace() const;

    BattleSide m_Side;
    ink::Ref<ink::Sprite> m_pChengqiangSprite;
    ink::Ref<ink::Sprite> m_pRampartSprite;
    ink::Ref<ink::Sprite> m_pZhongjunzhangSprite;
    std::array<ink::Ref<ink::Sprite>, 3> m_WallBrusts;
};

}  // namespace ZR

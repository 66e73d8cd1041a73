#pragma once

#include <array>
#include <optional>

#include "Classes/records/SoulInfo.h"
#include "engine/layout.h"
#include "engine/sprite.h"

namespace ZR {

// The soul of the line-up on a ball, counted from 0; null when there is none.
SoulInfo* FindBattleSoulByPos(int ball);

// BallColumn is the five balls beside the strengthening panels, counted from 0: a head on each that
// carries a soul, a chain on each that is locked, and all but the selected one in the shade. The
// layout shows the chains and hides the heads.
class BallColumn {
  public:
    struct Look {
        const char* openBall;
        bool hasMarks;
    };

    BallColumn(ink::Bindings& names, const Look& look);

    void SetVisible(bool visible);  // showing it draws it anew
    void Dim();                     // the selected one too
    void Select(int ball);
    int GetSelected() const { return m_Selected; }  // -1 until one is; the first looks so then

    // The open ball at this place, seen or not.
    std::optional<int> FindAt(ink::Point inWindow) const;

  private:
    struct Ball {
        ink::Ref<ink::Sprite> ball;
        ink::Ref<ink::Sprite> head;
        ink::Ref<ink::Sprite> chain;  // the first has none
        ink::Ref<ink::Sprite> mark;
    };

    void Light(int lit);

    const Look m_Look;
    std::array<Ball, kBallCount> m_Balls;
    int m_Selected = -1;
};

}  // namespace ZR

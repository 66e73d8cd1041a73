#pragma once

#include "Classes/dispatch/Screen.h"
#include "Classes/view/strengthen/BallColumn.h"
#include "Classes/widgets/TabRow.h"

namespace ZR {

enum StrongTab { TAB_DRAGON_BONE, TAB_SOUL, TAB_STONE_CREATE, TAB_STONE_STRONG };

// The first two are about what is on a ball.
inline bool UsesBalls(int tab) {
    return tab <= TAB_SOUL;
}

// CCStrongBgLayer is the frame of strengthening: four tabs over a panel that holds one content at a
// time, and the column of balls from which the first two take their subject. It stays hidden until
// the content it opens with has something to show.
class CCStrongBgLayer : public Screen, public FrameScreen {
  public:
    CCStrongBgLayer();

    ink::Sprite* GetBgSprite() const override { return m_pBgSprite.get(); }
    ink::Menu* GetMenuClose() const { return m_pMenuClose.get(); }  // for the guide
    int GetWeaponIndex() const { return m_Column.GetSelected(); }
    void DimBalls() { m_Column.Dim(); }

    bool ccTouchBegan(ink::Touch* touch) override;

  private:
    void Initialization() override;
    void OnTab(int tab);

    TabRow m_Tabs;
    BallColumn m_Column{Bind(), {.openBall = "taiji1.png", .hasMarks = true}};
    ink::Bound<ink::Sprite> m_pBgSprite{Bind(), "m_pBgSprite"};
    ink::Bound<ink::Node> m_pMotto{Bind(), "m_pMotto"};  // stands in for the column
    ink::Bound<ink::Menu> m_pMenuClose{Bind(), "m_pMenuClose"};
};

}  // namespace ZR

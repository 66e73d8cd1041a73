#pragma once

#include "Classes/view/strengthen/DragonBonePanel.h"
#include "Classes/view/strengthen/SoulFeedPanel.h"
#include "Classes/view/strengthen/StoneBuildPanel.h"
#include "Classes/view/strengthen/StoneFeedPanel.h"

// The four contents of the strengthening frame. Each hosts one panel, with its usual rules.
namespace ZR {

// StrongContent opens its panel, on the frame's ball, as soon as it stands in the frame.
class StrongContent : public PanelHost {
  public:
    void onEnter() override;

  protected:
    using PanelHost::PanelHost;
    virtual void Begin(int ball) = 0;
};

// CCStrongDragonLayer raises the level of a ball's dragon bone.
class CCStrongDragonLayer : public StrongContent, public DragonBoneHost {
  public:
    CCStrongDragonLayer() : StrongContent({PACK_STRONG_DRAGON_INFO}) {}

    void RequestStrongDragonInfo(DragonBoneRequest request) override {
        m_Panel.RequestStrongDragonInfo(request);
    }
    ink::Menu* GetDragonStrongMenu() const { return m_Panel.GetDragonStrongMenu(); }  // the guide's

  private:
    void Begin(int ball) override;

    LevelBar m_Bar{Bind()};
    DragonBonePanel m_Panel{*this, m_Bar, {}};
};

// CCStrongWeaponLayer feeds souls to the one on a ball; for all its name it has no weapons.
class CCStrongWeaponLayer : public StrongContent {
  public:
    CCStrongWeaponLayer() : StrongContent({PACK_STRONG_WEAPON_INFO}) {}

  private:
    void Begin(int ball) override;

    PagedGrid m_Grid{Bind(), *this};
    LevelBar m_Bar{Bind()};
    SoulFeedPanel m_Panel{*this, m_Grid, m_Bar, {}};
};

// CCStoneCreateLayer builds statues from their pieces.
class CCStoneCreateLayer : public StrongContent {
  public:
    CCStoneCreateLayer()
        : StrongContent({.pack = PACK_STONE_CREATE_INFO, .tellsMissingCode = true}) {}

    bool ccTouchBegan(ink::Touch* touch) override;

  private:
    void Begin(int ball) override { OpenPanel(m_Panel, ball); }

    PagedGrid m_Grid{Bind(), *this};
    StoneBuildPanel m_Panel{*this, m_Grid, {}};
};

// CCStoneStrongLayer feeds statues to a statue.
class CCStoneStrongLayer : public StrongContent {
  public:
    CCStoneStrongLayer() : StrongContent({PACK_STONE_STRONG_INFO}) {}

    bool GC_TouchEndRightPosition2Rect(ink::Touch* touch) const {
        return m_Panel.IsOnFirstStatue(*touch);
    }

  private:
    void Begin(int ball) override;

    PagedGrid m_Grid{Bind(), *this};
    LevelBar m_Bar{Bind()};
    StoneFeedPanel m_Panel{*this, m_Grid, m_Bar, {}};
};

}  // namespace ZR

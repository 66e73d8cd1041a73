#pragma once

#include "Classes/widgets/SoulGauges.h"
#include "engine/action.h"
#include "engine/label.h"

namespace ZR {

// DuelPanel is one side of a duel: a soul's picture, name, values and gauges, and what he does and
// suffers there. It is bound to the layout's nodes that carry the side's number.
class DuelPanel {
  public:
    void Bind(ink::Bindings& bindings, int side);
    // Hides the panel just above (side 1) or below the window's middle line.
    void Initialization(float middle);
    bool IsAttacker() const { return m_IsAttacker; }

    void Fill(const SoulDragonBoneData& soul);
    void ShowGauges(const SoulDragonBoneData& soul);

    void SlideIn(ink::Callback<ink::Node*> arrived = {});
    void Lunge();
    void Stagger(ink::ActionRef wound);  // the frames of the wound, shown on his picture
    void ShowTombstone(ink::Callback<ink::Node*> mourned);

  private:
    // A value under its caption.
    struct Value {
        ink::Ref<ink::Label> caption;
        ink::Ref<ink::Label> number;
    };

    bool m_IsAttacker = true;
    ink::Ref<ink::Sprite> m_pPanel;
    ink::Ref<ink::Sprite> m_pDragon;
    ink::Ref<ink::Sprite> m_pGaugeFrame;
    ink::Ref<ink::Sprite> m_pSoul;
    ink::Ref<ink::Label> m_pName;
    Value m_Level, m_Attack, m_Defense;
    SoulGauges m_Gauges;
    ink::Point m_PanelPlace;
    ink::Point m_SoulPlace;
};

}  // namespace ZR

#pragma once

#include "Classes/widgets/SoulGauges.h"
#include "engine/label.h"

namespace ZR {

// SoulSlot is one of the ten flags of the battle's display, with a soul's head, name and gauges. It
// is bound to the layout's nodes that end in its number.
class SoulSlot {
  public:
    void Bind(ink::Bindings& bindings, int number);
    void Initialization();  // leaves the bare flag

    // Shows a soul. A weapon badge from before stays: only the line-up tells of weapons.
    void Fill(const SoulDragonBoneData& soul);
    void Refresh(const SoulDragonBoneData& soul);
    void ShowHealth(const SoulDragonBoneData& soul);  // a dead soul turns grey
    void ShowSkillPoints(const SoulDragonBoneData& soul);
    void ShowSkillFlash();

  private:
    void SetSoulVisible(bool visible);

    ink::Ref<ink::Sprite> m_pFlag;
    ink::Ref<ink::Sprite> m_pHead;
    ink::Ref<ink::Label> m_pName;  // the shadow of its white copy
    ink::Ref<ink::Label> m_pNameCopy;
    SoulGauges m_Gauges;
};

}  // namespace ZR

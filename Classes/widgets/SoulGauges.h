#pragma once

#include <string>

#include "Classes/records/SoulDragonBoneData.h"
#include "engine/layout.h"
#include "engine/sprite.h"

namespace ZR {

// SoulGauges are the two bars of a fighting soul, health and skill points, in a slot of the
// battle's display and in a duel. Both are sprites of a layout, anchored at the end where they
// stay.
class SoulGauges {
  public:
    void Bind(ink::Bindings& bindings, std::string healthBar, std::string skillBar);

    void SetVisible(bool visible);
    void ShowHealth(const SoulDragonBoneData& soul);
    void ShowSkillPoints(const SoulDragonBoneData& soul);  // of the server's full gauge
    void ShowSkillPoints(const SoulDragonBoneData& soul, int full);

  private:
    ink::Ref<ink::Sprite> m_pHealth;
    ink::Ref<ink::Sprite> m_pSkillPoints;
};

}  // namespace ZR

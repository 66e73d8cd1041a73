#pragma once

#include "Classes/records/JJCInfo.h"
#include "engine/label.h"
#include "engine/layout.h"
#include "engine/sprite.h"

namespace ZR {

// OpponentCard is one of the five figures on the arena's carousel, with its shadow, the ring that
// it stands in and its name. The layout calls its parts "m_pRole1", "m_pRing1" and so on.
class OpponentCard {
  public:
    void Bind(ink::Bindings& names, int number);  // from 1

    // The ring has the colour of the difficulty. Without an opponent the card is hidden.
    void Show(const JJCEnemyInfo* enemy, int difficulty);
    void ShowRing(bool isShown) { m_pRing->setVisible(isShown); }
    const ink::Ref<ink::Sprite>& GetRole() const { return m_pRole; }

  private:
    ink::Ref<ink::Sprite> m_pRole;
    ink::Ref<ink::Sprite> m_pShadow;
    ink::Ref<ink::Sprite> m_pRing;
    ink::Ref<ink::Label> m_pName;
    ink::Ref<ink::Label> m_pRankLabel;
    ink::Ref<ink::Label> m_pRankNumberLabel;
};

}  // namespace ZR

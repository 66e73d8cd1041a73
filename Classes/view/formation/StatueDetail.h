#pragma once

#include <array>

#include "Classes/Common/PopupActions.h"
#include "Classes/records/StoneStorage.h"
#include "engine/label.h"
#include "engine/layout.h"
#include "engine/sprite.h"

namespace ZR {

// StatueDetail is the panel of the formation screen that describes one statue: its values, and how
// its kind looks as it grows.
class StatueDetail {
  public:
    explicit StatueDetail(ink::Bindings& names);

    void Show(int kind, const PushStoneDetailInfo& info);
    void Hide() { Tools::ShowTappable(*m_pStoneDetailBg, false); }
    bool IsShown() const { return m_pStoneDetailBg->isVisible(); }

  private:
    static constexpr int kTiers = 5;

    ink::Ref<ink::Sprite> m_pStoneDetailBg;
    ink::Ref<ink::Sprite> m_pCenterStone;
    ink::Ref<ink::Label> m_pStoneLabel;
    ink::Ref<ink::Label> m_pStoneDes;
    ink::Ref<ink::Label> m_pCurrentLevelNumber;
    ink::Ref<ink::Label> m_pAttackNumber;
    ink::Ref<ink::Label> m_pDefenseNumber;
    ink::Ref<ink::Label> m_pBloodNumber;
    std::array<ink::Ref<ink::Sprite>, kTiers> m_LevelStones;
};

}  // namespace ZR

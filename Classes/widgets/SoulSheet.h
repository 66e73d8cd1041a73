#pragma once

#include <array>
#include <vector>

#include "Classes/dispatch/Screen.h"
#include "Classes/records/SoulInFull.h"
#include "Classes/records/SoulInfo.h"
#include "engine/label.h"
#include "engine/menu.h"

namespace ZR {

// SoulSheet shows one soul in full, on the details and on the prompt of a drawn soul: its figure
// before the colour of its grade, its values, its skills and its combinations. The screen's panel
// holds the part "SoulSheet.ccbi"; name and description are the screen's own.
class SoulSheet {
  public:
    SoulSheet(Screen& screen, ink::Bindings& bindings);

    void Show(const SoulInFull& soul, int level);

    ink::Sprite& GetFigure() const { return *m_pCharacterSprite; }
    const ink::Ref<ink::Menu>& GetSkillMenu() const { return m_pMenuSkill; }

  private:
    static constexpr int kMostSkills = 4;

    void ShowCombinations(const std::vector<CombinationInfo>& combinations);
    void UpdateSkillImage();
    void ExplainSkill(int place) const;

    ink::Ref<ink::Sprite> m_pCharacterBg;
    ink::Ref<ink::Sprite> m_pCharacterSprite;
    ink::Ref<ink::Label> m_pLevelLable;
    std::array<ink::Ref<ink::Sprite>, kMostStars> m_pStars;
    std::array<ink::Ref<ink::Label>, 8> m_Values;
    ink::Ref<ink::Node> m_pCombinations;  // as large as the panel
    ink::Ref<ink::Label> m_pNoCombination;
    ink::Ref<ink::Menu> m_pMenuSkill;
    std::vector<SkillInfo> m_SkillInfos;
};

// The icon of a skill; "" for an unknown one.
std::string GetSkillPicture(int skill);

}  // namespace ZR

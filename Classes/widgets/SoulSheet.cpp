#include "Classes/widgets/SoulSheet.h"

#include <algorithm>

#include "Classes/Common/LabelTools.h"
#include "Classes/Common/LookUpTools.h"
#include "Classes/Common/TextTools.h"

namespace ZR {

namespace {

using std::to_string;

struct Value {
    const char* label;
    int SoulInFull::*member;
};

constexpr Value kValues[] = {
    {"m_pMinAttackLable", &SoulInFull::m_AttackMin},
    {"m_pMaxAttackLable", &SoulInFull::m_AttackMax},
    {"m_pMinDefenceLable", &SoulInFull::m_DefenseMin},
    {"m_pMaxDefenceLable", &SoulInFull::m_DefenseMax},
    {"m_pBloodLable", &SoulInFull::m_HpMax},
    {"m_pParryLable", &SoulInFull::m_Block},
    {"m_pDodgeLable", &SoulInFull::m_Dodge},
    {"m_pCritLable", &SoulInFull::m_CriticalHit},
};

constexpr int kSkills = 14;
constexpr ink::Color kNotLearnt{110, 110, 110};
constexpr ink::Color kCombinationName{0, 255, 0};
constexpr ink::Point kFirstCombination{0.55f, 0.47f};  // of the panel
constexpr float kLowestCombination = 80;               // the buttons lie below

std::string DescribeCombination(const CombinationInfo& group) {
    std::string text = "与";
    for (int i = 0; i < group.m_GroupSoulNum; ++i)
        text += (i > 0 ? "," : "") + Tools::GetWuhunNameByDefID(group.m_GroupSoulDefId[i], "");
    text += "组合";
    const std::string bonus = "加成" + to_string(group.m_EffectValue) + "%";
    if (group.m_EffectType == CombinationInfo::ATTACK) text += "攻击" + bonus;
    if (group.m_EffectType == CombinationInfo::DEFENSE) text += "防御" + bonus;
    return text;
}

ink::Ref<ink::Label> MakeLine(const std::string& text, ink::Color color) {
    const auto label = ink::Label::create(text, Tools::kUsualFont, Tools::GetFontSize(20));
    label->setDimensions({200 * Tools::GetFontScalRate(), 0});
    label->setHorizontalAlignment(ink::HAlign::Left);
    label->setAnchor({0, 0});
    label->setColor(color);
    return label;
}

}  // namespace

std::string GetSkillPicture(int skill) {
    return skill >= 1 && skill <= kSkills ? "skill" + to_string(skill) + ".png" : "";
}

SoulSheet::SoulSheet(Screen& screen, ink::Bindings& bindings) {
    bindings.member("m_pCharacterBg", m_pCharacterBg);
    bindings.member("m_pCharacterSprite", m_pCharacterSprite);
    bindings.member("m_pLevelLable", m_pLevelLable);
    bindings.member("m_pCombinations", m_pCombinations);
    bindings.member("m_pNoCombination", m_pNoCombination);
    bindings.member("m_pMenuSkill", m_pMenuSkill);
    for (int i = 0; i < kMostStars; ++i)
        bindings.member("m_pXing" + to_string(i + 1), m_pStars[i]);
    for (std::size_t i = 0; i < m_Values.size(); ++i)
        bindings.member(kValues[i].label, m_Values[i]);
    for (int i = 0; i < kMostSkills; ++i) {
        bindings.menuItem("OnMenuItemSkill" + to_string(i + 1) + "Clicked",
                          {&screen, [this, i] { ExplainSkill(i); }});
    }
}

void SoulSheet::Show(const SoulInFull& soul, int level) {
    const int grade = std::clamp(soul.m_Stars, 1, kMostStars);
    m_pCharacterBg->setPicture("ui-soul-stage" + to_string(grade) + ".jpg");
    m_pCharacterSprite->setPicture(Tools::GetWuhunImageNameByDefID(soul.m_SoulDefId));
    m_pLevelLable->setText(to_string(level));
    for (int i = 0; i < kMostStars; ++i)
        m_pStars[i]->setVisible(i < soul.m_Stars);
    for (std::size_t i = 0; i < m_Values.size(); ++i)
        m_Values[i]->setText(to_string(soul.*kValues[i].member));
    ShowCombinations(soul.m_SoulGroupInfo);
    m_SkillInfos = soul.m_SkillInfos;
    UpdateSkillImage();
}

void SoulSheet::ShowCombinations(const std::vector<CombinationInfo>& combinations) {
    m_pNoCombination->setVisible(combinations.empty());
    m_pCombinations->removeAllChildren();
    ink::Point place = m_pCombinations->contentSize().at(kFirstCombination);
    for (const CombinationInfo& group : combinations) {
        const auto head =
            MakeLine(Tools::GetGroupNameByKey(group.m_GroupName) + ":", kCombinationName);
        const auto body = MakeLine(DescribeCombination(group), ink::kWhite);
        head->setPosition(place);
        place.y -= body->contentSize().height;
        if (place.y < kLowestCombination) break;
        body->setPosition(place);
        place.y -= head->contentSize().height;
        m_pCombinations->addChild(head);
        m_pCombinations->addChild(body);
    }
}

void SoulSheet::UpdateSkillImage() {
    for (int i = 0; i < kMostSkills; ++i) {
        auto& item = dynamic_cast<ink::MenuItemImage&>(*m_pMenuSkill->childByTag(i));
        const SkillInfo skill = i < std::ssize(m_SkillInfos) ? m_SkillInfos[i] : SkillInfo{};
        const std::string picture = GetSkillPicture(skill.m_SkillId);
        item.setVisible(!picture.empty());
        if (picture.empty()) continue;
        item.setNormalImage(ink::Sprite::create(picture));
        item.setColor(skill.m_Status == 0 ? kNotLearnt : ink::kWhite);
    }
}

void SoulSheet::ExplainSkill(int place) const {
    PlayClick();
    if (place < std::ssize(m_SkillInfos))
        Post(EVENT_SHOW_SKILL_INFO_LAYER, m_SkillInfos[place].m_SkillId);
}

}  // namespace ZR

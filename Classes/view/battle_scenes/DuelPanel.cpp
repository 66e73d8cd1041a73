#include "Classes/view/battle_scenes/DuelPanel.h"

#include "Classes/Common/LookUpTools.h"
#include "Classes/Common/SpriteTools.h"
#include "Classes/Common/TextTools.h"
#include "Classes/dispatch/BattleKind.h"

namespace ZR {

void DuelPanel::Bind(ink::Bindings& bindings, int side) {
    m_IsAttacker = side == SIDE_ATTACK;
    const std::string sprite = std::to_string(side) + "Sprite";
    const std::string label = std::to_string(side) + "Lable";
    bindings.member("m_pBg" + sprite, m_pPanel);
    bindings.member("m_pLong" + sprite, m_pDragon);
    bindings.member("m_pHPBg" + sprite, m_pGaugeFrame);
    bindings.member("m_pWuhun" + sprite, m_pSoul);
    bindings.member("m_pName" + label, m_pName);
    m_Gauges.Bind(bindings, "m_pHP" + sprite, "m_pPP" + sprite);
    const auto bindValue = [&](const std::string& name, Value& value) {
        bindings.member(name + "Tip" + label, value.caption);
        bindings.member(name + label, value.number);
    };
    bindValue("m_pLevel", m_Level);
    bindValue("m_pMinAttack", m_Attack);
    bindValue("m_pMinDefend", m_Defense);
}

void DuelPanel::Initialization(float middle) {
    m_PanelPlace = m_pPanel->position();
    m_SoulPlace = m_pSoul->position();
    const float half = m_pPanel->contentSize().height / 2;
    m_pPanel->setPosition(m_PanelPlace.x, m_IsAttacker ? middle + half : middle - half);
    m_pPanel->setVisible(false);
}

void DuelPanel::Fill(const SoulDragonBoneData& soul) {
    ShowGauges(soul);
    m_pName->setText(Tools::GetWuhunNameByDefID(soul.m_SoulDefId, ""));
    const bool isLevelSecret = !m_IsAttacker && soul.m_LevelOfSoul == 0;
    m_Level.number->setText(isLevelSecret ? "???" : std::to_string(soul.m_LevelOfSoul));
    m_Attack.number->setText(std::to_string(soul.m_Attack));
    m_Defense.number->setText(std::to_string(soul.m_Defense));
    m_pSoul->setPicture(Tools::GetWuhunImageNameByDefID(soul.m_SoulDefId));
}

void DuelPanel::ShowGauges(const SoulDragonBoneData& soul) {
    m_Gauges.ShowHealth(soul);
    m_Gauges.ShowSkillPoints(soul);
}

void DuelPanel::SlideIn(ink::Callback<ink::Node*> arrived) {
    m_pPanel->setVisible(true);
    m_pPanel->runAction(
        ink::sequence({ink::delay(0.1f), ink::easeElasticOut(ink::moveTo(0.8f, m_PanelPlace)),
                       ink::call(std::move(arrived))}));
}

void DuelPanel::Lunge() {
    const float scale = Tools::GetFontScalRate();
    m_pSoul->runAction(
        ink::sequence({ink::moveBy(0.1f, {-5 * scale, 0}), ink::moveBy(0.05f, {30 * scale, 0}),
                       ink::moveBy(0.1f, {-25 * scale, 0})}));
}

void DuelPanel::Stagger(ink::ActionRef wound) {
    const float height = 6 * Tools::GetFontScalRate();
    const auto jump = [this](float by) { return ink::jumpTo(0.13f, m_SoulPlace, by, 3); };
    m_pSoul->runAction(ink::sequence({jump(height), jump(-height), jump(height), jump(-height)}));

    const auto mark = Tools::AddAt(*m_pSoul, ink::Sprite::create(), {0.5f, 0.5f});
    mark->setScale(1.5f);
    mark->runAction(std::move(wound));
}

void DuelPanel::ShowTombstone(ink::Callback<ink::Node*> mourned) {
    m_pSoul->setVisible(false);
    const auto stone = ink::Sprite::create("mb.png");
    stone->setPosition(m_SoulPlace);
    stone->setFlipX(m_IsAttacker);
    stone->setScale(0.001f);
    m_pPanel->addChild(stone);
    stone->runAction(ink::sequence({ink::easeElasticOut(ink::scaleTo(0.5f, 1)), ink::delay(0.8f),
                                    ink::call(std::move(mourned))}));
}

}  // namespace ZR

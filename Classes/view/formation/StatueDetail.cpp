#include "Classes/view/formation/StatueDetail.h"

#include "Classes/Common/LookUpTools.h"

namespace ZR {

namespace {

constexpr int kLevelsPerTier = 10;

}  // namespace

StatueDetail::StatueDetail(ink::Bindings& names) {
    names.member("m_pStoneDetailBg", m_pStoneDetailBg);
    names.member("m_pCenterStone", m_pCenterStone);
    names.member("m_pStoneLabel", m_pStoneLabel);
    names.member("m_pStoneDes", m_pStoneDes);
    names.member("m_pCurrentLevelNumber", m_pCurrentLevelNumber);
    names.member("m_pAttackNumber", m_pAttackNumber);
    names.member("m_pDefenseNumber", m_pDefenseNumber);
    names.member("m_pBloodNumber", m_pBloodNumber);
    for (int tier = 0; tier < kTiers; ++tier)
        names.member("m_pLevelStone" + std::to_string(tier + 1), m_LevelStones[tier]);
}

void StatueDetail::Show(int kind, const PushStoneDetailInfo& info) {
    Tools::ShowTappable(*m_pStoneDetailBg, true);
    m_pCurrentLevelNumber->setText(std::to_string(info.m_Level));
    m_pAttackNumber->setText(std::to_string(info.m_Attack));
    m_pDefenseNumber->setText(std::to_string(info.m_Defense));
    m_pBloodNumber->setText(std::to_string(info.m_HpMax));
    m_pStoneDes->setText(Tools::GetStoneDesByKey(Tools::GetStoneDescKeyByDefID(kind)));
    m_pStoneLabel->setText(Tools::GetStoneNameByDefID(kind) + "石像");
    m_pCenterStone->setPicture(Tools::GetBigStoneImageName(kind, info.m_Level));
    for (int tier = 0; tier < kTiers; ++tier)
        m_LevelStones[tier]->setPicture(Tools::GetStoneImageName(kind, tier * kLevelsPerTier + 1));
}

}  // namespace ZR

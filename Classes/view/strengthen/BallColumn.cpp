/*
 * Binds the column's sprites to the layout's names and redraws them from the game's records: a
 * dragon bone whose m_OrderId is ball + 1 opens a ball, and a soul with that m_OrderId puts a head
 * on it. SetVisible refreshes the pictures and ends in Select, which passes the colouring on to
 * Light. FindAt turns a touch into the index that an owner can hand to Select.
 */
#include "Classes/view/strengthen/BallColumn.h"

#include <algorithm>

#include "Classes/Common/LookUpTools.h"
#include "Classes/Common/SpriteTools.h"
#include "Classes/kernel/KGlobalObject.h"
#include "Classes/records/Find.h"

namespace ZR {

namespace {

constexpr ink::Color kShade{166, 166, 166};

bool HasBone(int ball) {
    const auto& bones = Game().m_DragonBoneInfos;
    return FindBy(bones, &DragonBoneInfo::m_OrderId, ball + 1) != nullptr;
}

}  // namespace

SoulInfo* FindBattleSoulByPos(int ball) {
    return FindBy(Game().m_SoulInfos, &SoulInfo::m_OrderId, ball + 1);
}

BallColumn::BallColumn(ink::Bindings& names, const Look& look) : m_Look(look) {
    for (int i = 0; i < kBallCount; ++i) {
        const std::string number = std::to_string(i + 1);
        names.member("m_pBall" + number, m_Balls[i].ball);
        names.member("m_pLeftWeapon" + number, m_Balls[i].head);
        // The chains are named one behind the balls: m_pChain1 hangs on index 1. Index 0 keeps a
        // null chain, so SetVisible tests it first.
        if (i > 0) names.member("m_pChain" + std::to_string(i), m_Balls[i].chain);
        if (look.hasMarks) names.member("m_pPageMark" + number, m_Balls[i].mark);
    }
}

void BallColumn::SetVisible(bool visible) {
    for (int i = 0; i < kBallCount; ++i) {
        const auto& [ball, head, chain, mark] = m_Balls[i];
        const SoulInfo* soul = FindBattleSoulByPos(i);
        if (HasBone(i)) ball->setPicture(m_Look.openBall);
        if (soul) head->setPicture(Tools::GetWuhunHeadImageNameByDefID(soul->m_SoulDefId));
        ball->setVisible(visible);
        head->setVisible(visible && soul);
        if (chain) chain->setVisible(visible && !HasBone(i));
        if (mark) mark->setVisible(visible);
    }
    Select(m_Selected);
}

void BallColumn::Dim() {
    // No index is -1, so all are shaded, while m_Selected and the marks stay as they were.
    Light(-1);
}

void BallColumn::Select(int ball) {
    m_Selected = ball;
    // With -1 the first ball is lit, but m_Selected stays -1, so GetSelected still tells that none
    // was chosen.
    const int lit = std::max(ball, 0);
    Light(lit);
    for (int i = 0; m_Look.hasMarks && i < kBallCount; ++i)
        m_Balls[i].mark->setPicture(i == lit ? "qh-huawen.png" : "qh-huawen1.png");
}

void BallColumn::Light(int lit) {
    for (int i = 0; i < kBallCount; ++i) {
        m_Balls[i].ball->setColor(i == lit ? ink::kWhite : kShade);
        m_Balls[i].head->setColor(i == lit ? ink::kWhite : kShade);
    }
}

std::optional<int> BallColumn::FindAt(ink::Point inWindow) const {
    for (int i = 0; i < kBallCount; ++i) {
        // Index 0 answers even without a bone; index 3 needs a bone whose m_OrderId is 4.
        if (Tools::IsOn(*m_Balls[i].ball, inWindow) && (i == 0 || HasBone(i))) return i;
    }
    return std::nullopt;
}

}  // namespace ZR

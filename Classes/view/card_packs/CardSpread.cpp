#include "Classes/view/card_packs/CardSpread.h"

#include <algorithm>
#include <string>
#include <utility>

#include "Classes/Common/ActionUtil.h"
#include "Classes/view/card_packs/CardFace.h"

namespace ZR {

namespace {

constexpr int kLastCard = CardSpread::kCards - 1;  // it stays where the pile was
constexpr float kScaleInPack = 0.5f;
constexpr float kGatherSeconds = 0.1f;
constexpr float kFlightSeconds = 0.2f;
constexpr float kFlipSeconds = 0.2f;  // for each half of the turn
constexpr float kFadeSeconds = 0.2f;
constexpr ink::Point kArrowWay{35, 0};

}  // namespace

CardSpread::CardSpread(ink::Bindings& bind) {
    for (int i = 0; i < kCards; ++i) {
        bind.member("m_pCard" + std::to_string(i + 1), m_Cards[i]);
        bind.member("m_pCardPanel" + std::to_string(i + 1), m_Panels[i]);
    }
    bind.member("m_pArrowSpriteLeft", m_Arrows[0]);
    bind.member("m_pArrowSpriteRight", m_Arrows[1]);
}

void CardSpread::Measure(ink::Callback<> shown) {
    m_Shown = std::move(shown);
    for (int i = 0; i < kCards; ++i) {
        m_Places[i] = {m_Panels[i]->boundingBox().origin, m_Panels[0]->contentSize()};
        m_Cards[i]->setOpacityPassedOn(true);
    }
    m_CardStart = m_Cards[0]->position();
    m_ArrowStarts = {m_Arrows[0]->position(), m_Arrows[1]->position()};
}

// --- Out of the pack ----------------------------------------------------------------------------

void CardSpread::PutBehindPack() {
    for (const ink::Ref<ink::Sprite>& card : m_Cards) {
        card->setPosition(m_CardStart);
        card->setScale(kScaleInPack);
        card->setOpacity(255);
        card->setVisible(true);
    }
}

void CardSpread::UpdateCardInfo(std::vector<CardData> drawn) {
    m_Drawn = std::move(drawn);
    if (m_Drawn.size() > kCards) m_Drawn.resize(kCards);
    for (std::size_t i = 0; i < m_Drawn.size(); ++i)
        ShowCardFace(*m_Cards[i], m_Drawn[i]);
}

void CardSpread::Gather(ink::Callback<> gathered) {
    for (const ink::Ref<ink::Sprite>& card : m_Cards) {
        card->runAction(ink::together(
            {ink::moveTo(kGatherSeconds, m_Places[0].centre()), ink::scaleTo(kGatherSeconds, 1)}));
    }
    const auto arrived = [this, gathered] {
        m_Current = 0;
        for (const ink::Ref<ink::Sprite>& panel : m_Panels)
            panel->setVisible(true);
        ShowArrows(true);
        gathered();
    };
    m_Cards[kLastCard]->runAction(
        ink::sequence({ink::delay(kGatherSeconds), ink::call({this, arrived})}));
}

void CardSpread::ShowArrows(bool shown) {
    for (std::size_t i = 0; i < m_Arrows.size(); ++i) {
        ink::Sprite& arrow = *m_Arrows[i];
        arrow.stopAllActions();
        arrow.setPosition(m_ArrowStarts[i]);
        arrow.setVisible(shown);
        if (!shown) continue;
        arrow.runAction(ink::repeatForever(ink::sequence(
            {ink::moveBy(0.3f, kArrowWay), ink::delay(0.3f), ink::place(m_ArrowStarts[i])})));
    }
}

// --- Dragging -----------------------------------------------------------------------------------

ink::Sprite* CardSpread::GetLooseCard() const {
    return m_Current < 0 || m_Current == kLastCard || m_IsFlying ? nullptr
                                                                 : m_Cards[m_Current].get();
}

void CardSpread::Drag(ink::Point finger, float way) {
    ink::Sprite* card = GetLooseCard();
    if (!card || !card->boundingBox().contains(finger)) return;
    way = CheckMoveOffsetX(way);
    if (way == 0) return;
    card->setPosition(card->position() + ink::Point{way, 0});
    m_Offset += way;
    m_IsDragged = true;
}

float CardSpread::CheckMoveOffsetX(float way) const {
    const float farthest = GetTargetPlace().centre().x;
    return farthest > 0 ? std::clamp(m_Offset + way, 0.0f, farthest) - m_Offset : 0;
}

void CardSpread::Drop() {
    const ink::Sprite* card = GetLooseCard();
    if (!card || !std::exchange(m_IsDragged, false)) return;
    if (card->boundingBox().intersects(m_Places[0])) return ShrinkCardSprite();
    Fly(ink::easeBounceOut(ink::moveTo(kFlightSeconds, GetTargetPlace().centre())),
        {this, &CardSpread::OnExpansionCardSpriteMoveDone});
}

void CardSpread::ShrinkCardSprite() {
    m_Offset = 0;
    Fly(ink::easeBounceOut(ink::moveTo(kGatherSeconds, m_Places[0].centre())));
}

void CardSpread::ExpansionCardSpriteStress(int offset) {
    if (!GetLooseCard()) return;
    Fly(ink::moveTo(kFlightSeconds, m_Places[0].centre() + ink::Point{float(offset), 0}),
        {this, [this] {
             if (m_IsDragged) ShrinkCardSprite();
         }});
}

void CardSpread::Fly(ink::ActionRef flight, ink::Callback<ink::Node*> landed) {
    m_IsFlying = true;
    m_Cards[m_Current]->runAction(
        ink::sequence({std::move(flight), ink::call({this, [this] { m_IsFlying = false; }}),
                       ink::call(std::move(landed))}));
}

void CardSpread::OnExpansionCardSpriteMoveDone() {
    m_Offset = 0;
    if (++m_Current == kLastCard) FlipOwnedCards();
}

// --- The end ------------------------------------------------------------------------------------

void CardSpread::FlipOwnedCards() {
    bool turnsAny = false;
    for (std::size_t i = 0; i < m_Drawn.size(); ++i) {
        if (m_Drawn[i].m_Status) continue;
        turnsAny = true;
        m_Cards[i]->runAction(ink::sequence(
            {ActionUtil::CreatFlipAnimation(SHIP_ALONG_X, 0, kFlipSeconds),
             ink::call({this, [this, i] { ShowCardResources(*m_Cards[i], m_Drawn[i]); }}),
             ActionUtil::CreatFlipAnimation(SHIP_ALONG_X, 1, kFlipSeconds)}));
    }
    const auto rest = [this] {
        ShowArrows(false);
        m_Shown();
    };
    if (!turnsAny) return rest();
    m_Cards[0]->runAction(ink::sequence({ink::delay(2 * kFlipSeconds), ink::call({this, rest})}));
}

void CardSpread::Clear(ink::Callback<> cleared) {
    if (std::exchange(m_Current, -1) < 0) return;
    for (int i = 0; i < kCards; ++i) {
        m_Panels[i]->setVisible(false);
        m_Cards[i]->runAction(ink::fadeOut(kFadeSeconds));
    }
    const auto faded = [this, cleared] {
        for (const ink::Ref<ink::Sprite>& card : m_Cards) {
            card->stopAllActions();
            card->setVisible(false);
            ShowCardBack(*card);
        }
        cleared();
    };
    m_Cards[0]->runAction(ink::sequence({ink::delay(kFadeSeconds), ink::call({this, faded})}));
}

}  // namespace ZR

#pragma once

#include <array>
#include <vector>

#include "Classes/records/CardPackData.h"
#include "engine/action.h"
#include "engine/layout.h"
#include "engine/sprite.h"

namespace ZR {

// CardSpread is the three cards of an opened pack. They gather on the left of three places; the
// player drags the top one to the right place and the next to the middle, and then those that are
// owned already turn over. It is a member of CCTearPackLayer and binds its own part of the layout.
// All places are those of the panel.
class CardSpread : public ink::Object {
  public:
    static constexpr int kCards = 3;

    explicit CardSpread(ink::Bindings& bind);

    // The layout stands. `shown` is told whenever a pack's cards have all come to rest.
    void Measure(ink::Callback<> shown);

    void PutBehindPack();
    void UpdateCardInfo(std::vector<CardData> drawn);  // more than three have no place
    void Gather(ink::Callback<> gathered);
    // Only a finger on the top card moves it, and only while that lies still.
    void Drag(ink::Point finger, float way);
    void Drop();
    void Clear(ink::Callback<> cleared);

    float GetCurExpandOffsetX() const { return m_Offset; }
    // Tugs at the top card, as a hint.
    void ExpansionCardSpriteStress(int offset);

  private:
    ink::Sprite* GetLooseCard() const;
    ink::Rect GetTargetPlace() const { return m_Places[kCards - 1 - m_Current]; }
    float CheckMoveOffsetX(float way) const;
    void Fly(ink::ActionRef flight, ink::Callback<ink::Node*> landed = {});
    void ShrinkCardSprite();
    void OnExpansionCardSpriteMoveDone();
    void FlipOwnedCards();
    void ShowArrows(bool shown);

    std::array<ink::Ref<ink::Sprite>, kCards> m_Cards;  // the first lies on top
    std::array<ink::Ref<ink::Sprite>, kCards> m_Panels;
    std::array<ink::Ref<ink::Sprite>, 2> m_Arrows;
    std::array<ink::Rect, kCards> m_Places;
    std::array<ink::Point, 2> m_ArrowStarts;
    ink::Point m_CardStart;
    ink::Callback<> m_Shown;

    std::vector<CardData> m_Drawn;
    int m_Current = -1;  // the top card of the pile; -1 while there is no pile
    float m_Offset = 0;  // how far it has been dragged
    bool m_IsDragged = false;
    bool m_IsFlying = false;
};

}  // namespace ZR

#pragma once

#include "engine/label.h"
#include "engine/sprite.h"

namespace ZR {

// StonePieceSprite is the place of one of a statue's five pieces: its picture with the number that
// the player has, or an empty place.
class StonePieceSprite : public ink::Node {
  public:
    // For that entry of the pieces last told; one that is missing is an empty place.
    static ink::Ref<StonePieceSprite> SpriteModelWithFile(int index);

    // One has been used. The last leaves an empty place, or its picture with a 0.
    void UpdateAmount(bool showsZero = false);
    int GetStonePieceAmount() const { return m_StonePieceAmount; }

  private:
    void ShowPiece(int piece);
    void ShowAmount();
    void ShowEmpty();

    ink::Ref<ink::Label> m_pPieceNumber;
    int m_StonePieceAmount = 0;
};

// StrongSprite is one kind of statue in the strip from which the player chooses what to build.
class StrongSprite : public ink::Sprite {
  public:
    static constexpr const char* kGround = "qianghua5.png";

    static ink::Ref<StrongSprite> SpriteModelWithFile(int index, bool isChosen);

    void SetChosen(bool isChosen);  // the others are dark
    // In the strip.
    ink::Rect GetCollisionRect() const { return parent()->toParent().apply(boundingBox()); }

  private:
    ink::Ref<ink::Sprite> m_pStatue;
};

}  // namespace ZR

#pragma once

#include <string_view>

#include "engine/label.h"
#include "engine/sprite.h"

// Pictures with a little more to them. No screen shows one at present.
namespace ZR {

// CardSprite is a card with three values, each hidden until it is set. A card that is turned over
// takes them mirrored.
class CardSprite : public ink::Sprite {
  public:
    CardSprite();
    // Null without such a picture.
    static ink::Ref<CardSprite> SpriteModelWithFile(std::string_view file);
    static ink::Ref<CardSprite> SpriteModelWithTexture(ink::Ref<ink::Texture> texture);
    // In the sprite's place, and as visible as it.
    static ink::Ref<CardSprite> SpriteModelWithSprite(const ink::Sprite& sprite);
    static ink::Ref<CardSprite> SpriteModelWithNull() { return ink::make<CardSprite>(); }

    void SetMoney(std::string_view text) { Show(*m_pMoneyLabel, text); }
    void SetMood(std::string_view text) { Show(*m_pMoodLabel, text); }
    void SetDiamond(std::string_view text) { Show(*m_pDiamondLabel, text); }
    void SetFlipMoney(std::string_view text) { ShowFlipped(*m_pMoneyLabel, text); }
    void SetFlipMood(std::string_view text) { ShowFlipped(*m_pMoodLabel, text); }
    void SetFlipDiamond(std::string_view text) { ShowFlipped(*m_pDiamondLabel, text); }
    void UpdateTexture(ink::Ref<ink::Texture> texture) { setTexture(std::move(texture)); }

  private:
    ink::Ref<ink::Label> AddValue(float y);
    static void Show(ink::Label& label, std::string_view text);
    static void ShowFlipped(ink::Label& label, std::string_view text);

    ink::Ref<ink::Label> m_pMoneyLabel;
    ink::Ref<ink::Label> m_pMoodLabel;
    ink::Ref<ink::Label> m_pDiamondLabel;
};

// PacketSprite is an item with its count in the lower right corner.
class PacketSprite : public ink::Sprite {
  public:
    explicit PacketSprite(ink::Ref<ink::Texture> texture);
    // Null without such a picture.
    static ink::Ref<PacketSprite> SpriteModelWithFile(std::string_view file);
    static ink::Ref<PacketSprite> SpriteModelWithTexture(ink::Ref<ink::Texture> texture);
    static ink::Ref<PacketSprite> SpriteModelWithSprite(const ink::Sprite& sprite);

    void SetCount(std::string_view text) { m_pCountLabel->setText(text); }

  private:
    ink::Ref<ink::Label> m_pCountLabel;
};

// DragonBallSprite is a dragon box that can burst open.
class DragonBallSprite : public ink::Sprite {
  public:
    static ink::Ref<DragonBallSprite> SpriteModelWithFirstSpriteFrame();
    void ShowDragonBoxAnimation(int repeat);  // so many times, or an AnimationKeepType
};

}  // namespace ZR

/*
 * Builds sprites with labels or an animation on them through static makers. For cards and packets
 * the file makers look the picture up and pass it to the texture makers, where a missing picture
 * becomes a null result that the caller has to test for. The dragon box takes its picture from a
 * sheet of frames instead, and its animation plays from the same sheet.
 */
#include "Classes/widgets/ItemSprites.h"

#include "Classes/Common/ActionUtil.h"

namespace ZR {

namespace {

constexpr const char* kFont = "ç";  // no font is called so: the standard one serves
constexpr float kFontSize = 14;
constexpr const char* kDragonBox = "dragonBox";

ink::Ref<ink::Texture> FindPicture(std::string_view file) {
    ink::TextureCache& pictures = ink::TextureCache::instance();
    return pictures.exists(file) ? pictures.load(file) : nullptr;
}

}  // namespace

// --- CardSprite ---------------------------------------------------------------------------------

CardSprite::CardSprite()
    : m_pMoneyLabel(AddValue(100)), m_pMoodLabel(AddValue(70)), m_pDiamondLabel(AddValue(50)) {}

ink::Ref<CardSprite> CardSprite::SpriteModelWithFile(std::string_view file) {
    return SpriteModelWithTexture(FindPicture(file));
}

ink::Ref<CardSprite> CardSprite::SpriteModelWithTexture(ink::Ref<ink::Texture> texture) {
    if (!texture) return nullptr;
    // The constructor takes no picture, so the card is made bare and gets its texture afterwards;
    // SpriteModelWithNull stops after the first step.
    ink::Ref<CardSprite> card = ink::make<CardSprite>();
    card->setPicture(std::move(texture));
    return card;
}

// The position is copied as it stands, so the card has to be added to the sprite's own parent to
// appear in the same place. Adding it is left to the caller.
ink::Ref<CardSprite> CardSprite::SpriteModelWithSprite(const ink::Sprite& sprite) {
    ink::Ref<CardSprite> card = SpriteModelWithTexture(sprite.texture());
    if (!card) return nullptr;
    card->setPosition(sprite.position());
    card->setAnchor(sprite.anchor());
    card->setVisible(sprite.isVisible());
    return card;
}

// Runs from the member initialisers; the base sprite is complete by then, so addChild already
// works. The anchor puts the label's left edge at x 0 and its middle at y.
ink::Ref<ink::Label> CardSprite::AddValue(float y) {
    ink::Ref<ink::Label> label = ink::Label::create("", kFont, kFontSize);
    label->setVisible(false);
    label->setAnchor({0, 0.5f});
    label->setPosition(0, y);
    addChild(label, 1);
    return label;
}

// Nothing in the class hides a value again once it has been shown.
void CardSprite::Show(ink::Label& label, std::string_view text) {
    label.setVisible(true);
    label.setText(text);
}

// The mirroring stays with the label, and the plain setters don't undo it, so keep to one family
// of setters for a card.
void CardSprite::ShowFlipped(ink::Label& label, std::string_view text) {
    label.setFlipX(true);
    Show(label, text);
}

// --- PacketSprite -------------------------------------------------------------------------------

PacketSprite::PacketSprite(ink::Ref<ink::Texture> texture)
    : ink::Sprite(std::move(texture)), m_pCountLabel(ink::Label::create("X 10", kFont, kFontSize)) {
    // The label's lower right corner sits on that of the picture, so a longer count grows to the
    // left. The width comes from the texture, which the base class has taken by now.
    m_pCountLabel->setAnchor({1, 0});
    m_pCountLabel->setPosition(contentSize().width, 0);
    addChild(m_pCountLabel, 1);
}

ink::Ref<PacketSprite> PacketSprite::SpriteModelWithFile(std::string_view file) {
    return SpriteModelWithTexture(FindPicture(file));
}

ink::Ref<PacketSprite> PacketSprite::SpriteModelWithTexture(ink::Ref<ink::Texture> texture) {
    return texture ? ink::make<PacketSprite>(std::move(texture)) : nullptr;
}

// Takes the texture alone; unlike the card's maker it leaves place, anchor and visibility as they
// are by default.
ink::Ref<PacketSprite> PacketSprite::SpriteModelWithSprite(const ink::Sprite& sprite) {
    return SpriteModelWithTexture(sprite.texture());
}

// --- DragonBallSprite ---------------------------------------------------------------------------

ink::Ref<DragonBallSprite> DragonBallSprite::SpriteModelWithFirstSpriteFrame() {
    ActionUtil::CreatFrames(kDragonBox);
    ink::Ref<DragonBallSprite> box = ink::make<DragonBallSprite>();
    box->setFrame(ActionUtil::GetSpriteFrame("dragonBox-1.png"));
    return box;
}

void DragonBallSprite::ShowDragonBoxAnimation(int repeat) {
    runAction(ActionUtil::PlaySheet(kDragonBox, 8, repeat));
}

}  // namespace ZR

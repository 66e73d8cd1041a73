#include <gtest/gtest.h>

#include "Classes/Common/ActionUtil.h"
#include "Classes/dispatch/GameEventProcessCenter.h"
#include "Classes/widgets/ItemSprites.h"
#include "Classes/widgets/TextWidgets.h"
#include "tests/player/player.h"

using namespace ZR;

namespace {

const ink::Label& LabelOf(const ink::Node& parent, std::size_t index) {
    return dynamic_cast<const ink::Label&>(*parent.children().at(index));
}

}  // namespace

TEST(ItemSprites, ACardTakesASpritesPlaceAndShowsWhatIsSet) {
    const Player player;
    EXPECT_FALSE(CardSprite::SpriteModelWithFile("nothing.png"));
    EXPECT_FALSE(PacketSprite::SpriteModelWithFile("nothing.png"));

    const auto sprite = ink::Sprite::create("jin.png");
    sprite->setPosition(10, 20);
    sprite->setVisible(false);
    const auto card = CardSprite::SpriteModelWithSprite(*sprite);
    EXPECT_EQ(card->position(), sprite->position());
    EXPECT_FALSE(card->isVisible());
    card->SetFlipMood("3");
    EXPECT_FALSE(LabelOf(*card, 0).isVisible());
    EXPECT_TRUE(LabelOf(*card, 1).isVisible() && LabelOf(*card, 1).isFlippedX());

    const auto packet = PacketSprite::SpriteModelWithSprite(*sprite);
    packet->SetCount("X 2");
    EXPECT_TRUE(packet->isVisible());
    EXPECT_EQ(LabelOf(*packet, 0).boundingBox().right(), sprite->contentSize().width);
}

TEST(ItemSprites, TheDragonBoxCyclesThroughItsFrames) {
    Player player;
    const auto box = DragonBallSprite::SpriteModelWithFirstSpriteFrame();
    const ink::Point first = box->textureRect().origin;
    GameEventProcessCenter::g_pScene->addChild(box);
    box->ShowDragonBoxAnimation(ANIMATION_KEEP_FOREVER);
    player.wait(0.36);
    EXPECT_NE(box->textureRect().origin, first);
    player.wait(0.34);
    EXPECT_EQ(box->textureRect().origin, first);
}

TEST(TextWidgets, DetailsStandInAColumnBesideTheName) {
    const Player player;
    const auto cell = CombinationInfoCell::CreateWithName("A");
    cell->AddDeatilWithColor("一", ink::kRed);
    cell->AddDeatilWithColor("二", ink::kYellow);
    const float x = LabelOf(*cell, 0).contentSize().width + 4;
    EXPECT_EQ(LabelOf(*cell, 1).position(), (ink::Point{x, 0}));
    EXPECT_EQ(LabelOf(*cell, 2).position(), (ink::Point{x, -20}));
}

TEST(TextWidgets, ARunGoesOnWhereTheLastOneWithATextEnded) {
    const Player player;
    const auto label = MultimediaLable::CreateWithCapacity(3);
    label->SetLableString(0, "一二三四五六七八九十", ink::kRed, 12, "");
    label->SetLableString(2, "cd", ink::kYellow, 12, "");
    label->SetLableString(3, "none", ink::kYellow, 12, "");
    const auto parent = ink::Node::create();
    label->ShowMultimediaLable(*parent);
    const ink::Label& rest = LabelOf(*parent->children()[0], 1);
    EXPECT_EQ(rest.text(), "九十");
    EXPECT_EQ(LabelOf(*parent->children()[2], 0).position(),
              (ink::Point{rest.contentSize().width, -12}));
}

#include "Classes/Common/GuideLayer.h"
#include "Classes/Common/MastLayer.h"
#include "Classes/Common/SpriteTools.h"
#include "tests/engine/picture.h"

using ink::Color;

namespace {

class SpriteTools : public PictureStage {};

// The mask is a strip whose left half is solid; it is stretched over the face.
TEST_F(SpriteTools, MaskCutsAPictureToItsShape) {
    save("face.png", checkered({{{255, 0, 0}, {255, 0, 0}}}, 20));
    SDL_Surface* half = SDL_CreateRGBSurfaceWithFormat(0, 2, 1, 32, SDL_PIXELFORMAT_ARGB8888);
    static_cast<Uint32*>(half->pixels)[0] = 0xFFFFFFFF;
    save("half.png", half);

    const auto face = ink::Sprite::create("face.png");
    const auto cut = ZR::Tools::CreateMaskedSprite(face.get(), "half.png");
    cut->setPosition(100, 100);
    scene->addChild(cut);
    const ink::Snapshot seen = ink::Window::instance().snapshot();
    EXPECT_EQ(seen.at({90, 100}), (Color{255, 0, 0}));
    EXPECT_EQ(seen.at({110, 100}), ink::kBlack);
    EXPECT_EQ(cut->contentSize(), face->contentSize());
    EXPECT_FALSE(ZR::Tools::CreateMaskedSprite(nullptr, "half.png"));
}

TEST_F(SpriteTools, MastLayerShowsItsChildrenInsideOnly) {
    const auto window = ZR::MastLayer::Create({100, 50});
    window->setPosition(40, 0);
    const auto child = ink::ColorLayer::create(ink::kRed, 255);
    child->setPosition(-200, -200);
    window->addChild(child);
    scene->addChild(window);
    const ink::Snapshot seen = ink::Window::instance().snapshot();
    for (const ink::Point inside : {ink::Point{41, 1}, ink::Point{138, 48}}) {
        EXPECT_EQ(seen.at(inside), ink::kRed);
    }
    for (const ink::Point outside : {ink::Point{38, 10}, ink::Point{142, 10}, ink::Point{60, 52}}) {
        EXPECT_EQ(seen.at(outside), ink::kBlack);
    }
}

TEST_F(SpriteTools, GuideLayerDarkensAllButItsRectangle) {
    save("Icon-Small.png", checkered({{ink::kWhite}}, 20));
    scene->addChild(ink::ColorLayer::create(ink::kWhite, 255));
    const auto guide = ink::make<ZR::GuideLayer>(ink::Size{100, 50}, ink::kBlack, 0);
    guide->ShowGuideView({300, 200});
    scene->addChild(guide);
    const ink::Snapshot seen = ink::Window::instance().snapshot();
    EXPECT_EQ(seen.at({350, 225}), ink::kWhite);
    EXPECT_NEAR(seen.at({200, 150}).r, 215, 3);  // under the icon
    for (const ink::Point around : {ink::Point{295, 225}, {405, 225}, {350, 255}, {215, 150}})
        EXPECT_NEAR(seen.at(around).r, 51, 3);
}

}  // namespace

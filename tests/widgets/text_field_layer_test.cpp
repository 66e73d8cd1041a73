#include <gtest/gtest.h>

#include "Classes/dispatch/GameEventProcessCenter.h"
#include "Classes/widgets/TextFieldTTFDefaultTest.h"
#include "tests/player/player.h"

using namespace ZR;

TEST(TextFieldLayer, ATapOpensItAndOneBesideHandsTheTextOver) {
    Player player;
    const auto layer = ink::make<TextFieldTTFDefaultTest>();
    layer->setPosition(100, 0);
    GameEventProcessCenter::g_pScene->addChild(layer);
    std::vector<std::string> handed;
    layer->SetFunctionHandler({layer.get(), [&](std::string text) { handed.push_back(text); }});
    player.wait(0.1);
    const ink::Point field{668, 370};
    const ink::TextInput& keyboard = ink::TextInput::instance();

    player.drag(field - ink::Point{6, 0}, field, 1);
    EXPECT_FALSE(keyboard.focused());
    player.drag(field - ink::Point{5, 0}, field, 1);
    ASSERT_TRUE(keyboard.focused());
    const ink::TextField& input = *keyboard.focused();
    player.type("abc");
    player.tap(ink::Point{568, 370});
    EXPECT_EQ(handed, std::vector<std::string>{"abc"});
    EXPECT_EQ(input.text() + input.placeholder(), "");
    EXPECT_EQ(input.position(), (ink::Point{568, 370}));
}

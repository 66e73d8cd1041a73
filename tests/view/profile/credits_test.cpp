#include <gtest/gtest.h>

#include "engine/menu.h"
#include "engine/sound.h"
#include "tests/player/player.h"

using namespace ZR;

TEST(Credits, OneEntryShinesAndShowsItsPortrait) {
    constexpr const char* kCredits = "CCMakerInfoLayer";
    Player player;
    Post(EVENT_SHOW_MAKER_INFO_LAYER);
    player.wait(1.1);
    const auto bright = [&] {
        std::vector<int> tags;
        for (const auto& item : player.node(kCredits, "m_pMenuMaker")->children()) {
            if (dynamic_cast<ink::MenuItemImage&>(*item).normalImage()->opacity() == 255)
                tags.push_back(item->tag());
        }
        return tags;
    };
    EXPECT_EQ(bright(), (std::vector{-1, 1}));
    EXPECT_TRUE(player.reads("出品人:"));

    for (const int entry : {11, 7, 7})
        player.tap(kCredits, "m_pMenuMaker", entry);
    player.wait(1.1);
    EXPECT_EQ(bright(), (std::vector{-1, 7}));
    EXPECT_TRUE(player.reads("角色设计:"));
    EXPECT_EQ(dynamic_cast<ink::Sprite&>(*player.node(kCredits, "m_pPassiveSprite")).texture(),
              ink::TextureCache::instance().load("WH325.png").get());
    EXPECT_EQ(ink::Sound::instance().record().back(), "playEffect sound/maker_diaochan.mp3");
    player.savePicture("credits");

    player.tap(kCredits, "m_pMenuMaker", -1);
    player.wait(0.1);
    EXPECT_FALSE(player.screen(kCredits));
    EXPECT_EQ(player.posted(EVENT_DO_REMOVE_UNUSED_TEXTURE).size(), 1u);
}

TEST(ModifyInfo, ATapTakesTheShadeAway) {
    Player player;
    Post(EVENT_SHOW_MODIFY_INFO_LAYER);
    ASSERT_TRUE(player.waitForScreen("CCModifyInfoLayer"));
    player.wait(0.1);
    player.tap(ink::Point{10, 10});
    EXPECT_FALSE(player.screen("CCModifyInfoLayer"));
}

#include <gtest/gtest.h>

#include "Classes/Common/LookUpTools.h"
#include "Classes/kernel/KGlobalObject.h"
#include "Classes/records/StoneSpriteInfo.h"
#include "Classes/records/StoneStorage.h"
#include "Classes/widgets/StoneSprites.h"
#include "engine/director.h"
#include "engine/layer.h"
#include "tests/player/player.h"

using namespace ZR;

TEST(StoneSprites, PicturesByKindAndLevel) {
    for (const auto& [kind, level, stem] : {std::tuple{1, 10, "dao1"},
                                            {1, 11, "dao2"},
                                            {3, 25, "dun3"},
                                            {3, 0, "dun0"},
                                            {0, 30, "xiong1"},
                                            {12, 35, "xiong1"}}) {
        const std::string name = std::string(stem) + ".png";
        EXPECT_EQ(Tools::GetStoneImageName(kind, level), "sxx-" + name);
        EXPECT_EQ(Tools::GetBigStoneImageName(kind, level), "sxd-" + name);
    }
}

TEST(StoneSprites, AnEmptyPlaceShowsNothingAndCanBeTapped) {
    const Player player;
    const auto place = StoneStateSprite::SpriteModelWithNameAndLevel(0, 1, 2);
    place->setPosition(100, 100);
    EXPECT_TRUE(place->children().empty());
    EXPECT_EQ(place->GetCollisionRect().centre(), (ink::Point{100, 100}));
    EXPECT_GT(place->GetCollisionRect().size.width, 0);

    const auto inBattle = StoneStateSprite::SpriteModelWithNameAndLevel(3, 25);
    EXPECT_EQ(inBattle->GetStoneDefId(), -1);
    EXPECT_FALSE(inBattle->GetStoneLevelBg());
}

TEST(StoneSprites, AHurtStatueTurnsWhiteAgainAndADeadOneGoes) {
    Player player;
    const auto scene = ink::Scene::create();
    ink::Director::instance().runScene(scene);
    const auto statue = StoneStateSprite::SpriteModelWithNameAndLevel(3, 25);
    scene->addChild(statue);
    player.wait(0.02);
    statue->ShowHurtAnimation();
    player.wait(0.12);
    EXPECT_EQ(statue->GetStone()->color(), (ink::Color{255, 110, 110}));
    statue->ShowHurtAnimation();
    player.wait(0.2);
    EXPECT_EQ(statue->GetStone()->color(), ink::kWhite);
    statue->ShowDeadAnimation();
    player.wait(0.3);
    EXPECT_TRUE(statue->parent());
    player.wait(0.1);
    EXPECT_FALSE(statue->parent());
}

TEST(StoneSprites, CaptionsFollowAStatueBetweenGroundAndStorage) {
    const Player player;
    StoneSpriteInfo onGround;
    onGround.m_StoneFighterId = "5";
    onGround.m_StoneFighterDefId = 2;
    onGround.m_Level = 12;
    onGround.m_X = 3;
    onGround.m_Y = 4;
    Game().m_StoneSpriteInfos = {onGround};
    Game().m_pPushStoneInitInfo.Make().m_PageStoneFighterInfo = {{"6", 31, 4}};

    using Statue = PushStoneStateSprite;
    const auto guard = Statue::SpriteModelWithNameAndLevel(0, Statue::ON_GROUND);
    EXPECT_EQ(guard->GetXOfGround(), 3);
    EXPECT_EQ(guard->GetYOfGround(), 4);
    EXPECT_FALSE(guard->GetStoneLevelBg()->isVisible());

    const auto stored = Statue::SpriteModelWithNameAndLevel(0, Statue::IN_STORAGE);
    EXPECT_EQ(stored->GetStoneId(), "6");
    EXPECT_EQ(stored->GetXOfGround(), -1);
    EXPECT_TRUE(stored->GetStoneLevelBg()->isVisible());
    stored->update(Statue::ON_GROUND);
    EXPECT_FALSE(stored->GetStoneLevelBg()->isVisible());
    EXPECT_LT(stored->GetStoneLevelNumber()->position().y, 0);  // under its feet
    EXPECT_EQ(stored->GetStoneLevelNumber()->color(), ink::kYellow);

    EXPECT_FALSE(Statue::SpriteModelWithNameAndLevel(1, Statue::ON_GROUND));
    EXPECT_FALSE(Statue::SpriteModelWithNameAndLevel(1, Statue::IN_STORAGE));
}

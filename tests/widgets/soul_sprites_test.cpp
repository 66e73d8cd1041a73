#include <gtest/gtest.h>

#include "Classes/Common/LookUpTools.h"
#include "Classes/dispatch/GameEventProcessCenter.h"
#include "Classes/kernel/KGlobalObject.h"
#include "Classes/records/SoulInnInfo.h"
#include "Classes/records/WeaponStrongInfo.h"
#include "Classes/widgets/SoulSprites.h"
#include "tests/player/player.h"

using namespace ZR;

TEST(SoulSprites, FilledAndEmptyPlacesAreTouchedAroundTheirPosition) {
    const Player player;
    Game().m_pWeaponStrongInfo.Make().m_Soul = {{"a", 3, 5}};
    const auto head = MySoulTopSprite::SpriteModelWithFile(1, 3, "a", 0);
    const auto empty = MySoulTopSprite::SpriteModelWithFile(0, 0, "", 1);
    for (const auto& place : {head, empty}) {
        place->setPosition(100, 200);
        EXPECT_EQ(place->GetCollisionRect().origin, (ink::Point{61, 161}));
    }
    EXPECT_EQ(head->boundingBox().origin, head->GetCollisionRect().origin);
    EXPECT_EQ(head->GetNameLabel()->text(), "曹操");
    EXPECT_EQ(head->GetStarLevel(), 5);
    EXPECT_TRUE(empty->children().empty());
    EXPECT_EQ(empty->GetStarLevel(), -1);
}

TEST(SoulSprites, ALockedPlaceNamesItsPrice) {
    Player player;
    Game().m_pSoulInnBagInfo.Make().m_OpenSlotNeedGold = 20;
    const auto locked = MySoulTopSprite::SpriteModelWithNotSoul(6);
    locked->setPosition(100, 100);
    GameEventProcessCenter::g_pScene->addChild(locked);
    player.press(ink::Point{100, 100});
    EXPECT_TRUE(player.reads("您在我的武魂已经解锁7个位置，是否花费20元宝解锁这个位置"));
}

TEST(LookUps, FindTextsByTheKeysOfReplies) {
    const Player player;
    EXPECT_EQ(Tools::GetWuhunNameByKey("soul_name_3"), "曹操");
    EXPECT_EQ(Tools::GetWuhunDesByKey("soul_description_3"), Tools::GetWuhunDesByDefID(3));
    EXPECT_EQ(Tools::GetEquipmentNameByKey("soulEquipmentName_3"), "倚天剑");
    EXPECT_NE(Tools::GetEquipmentDesByKey("soulEquipmentDescription_3"), "");
    EXPECT_NE(Tools::GetStoneDesByKey(Tools::GetStoneDescKeyByDefID(1)), "");
    EXPECT_EQ(Tools::GetGroupNameByKey("soulGroup_1"), "桃园结义");
    EXPECT_EQ(Tools::GetWuhunNameByKey("soul_name_9999"), "");
}

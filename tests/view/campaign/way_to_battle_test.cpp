#include <gtest/gtest.h>

#include "Classes/view/campaign/CCWorldTitleLayer.h"
#include "tests/player/player.h"
#include "tests/view/campaign/stage_map.h"

using namespace ZR;

namespace {

// From the home city to the stage map of the last region that is open.
void marchOut(Player& player, const std::string& who) {
    player.enterCity();
    player.tap("CCBaseMenuBottomLayer", "m_pMenuBottomMap");
    ASSERT_TRUE(player.waitForScreen("CCWorldTitleLayer"));
    player.wait(1.5);
    player.savePicture("campaign-world-" + who);
    const int last = static_cast<int>(Game().m_WorldTitleInfos.size()) - 1;
    const auto* card = KGlobalObject::Live<CCWorldTitleLayer>()->GC_GetWorldTitleCountry(last);
    ASSERT_TRUE(card);
    player.tap(*card->GetBgSprite());
    player.wait(1.7);
    player.savePicture("campaign-stages-" + who);
}

}  // namespace

TEST(WayToBattle, FromTheCityToTheOpenStage) {
    for (const char* who : {"new", "old"}) {
        SCOPED_TRACE(who);
        Player player(Player::as(who));
        ASSERT_NO_FATAL_FAILURE(marchOut(player, who));
        const int open = Game().m_StageIndex;
        const int inRegion = (open - 1) % kStagesPerRegion;
        player.tap(stageButton(inRegion / kStagesPerRow, inRegion % kStagesPerRow));
        ASSERT_TRUE(player.waitForScreen("CCBattleUpLayer"));
        EXPECT_EQ(player.server.last("stageSoulDragonBoneDefShow").number("stageDefId"), open);
        EXPECT_FALSE(player.screen("CCTipLayer"));
    }
}

TEST(WayToBattle, FromTheCityToAnEliteStage) {
    Player player(Player::as("old", {1024, 768}));
    ASSERT_NO_FATAL_FAILURE(marchOut(player, "elite"));
    player.tap("CCLevelLayer", "m_pControlButtonSpicialDisable");
    player.wait(0.2);
    player.savePicture("campaign-elites");
    player.tap(stageButton(0, 1));
    ASSERT_TRUE(player.waitForScreen("CCBattleUpLayer"));
    EXPECT_EQ(player.server.last("bossStageSoulDragonBoneDefShow").number("stageDefId"),
              3 * kStagesPerRegion + 2 * kStagesPerRow);
    EXPECT_FALSE(player.screen("CCTipLayer"));
}

#include <gtest/gtest.h>

#include "Classes/dispatch/BattleKind.h"
#include "Classes/dispatch/GameEventProcessCenter.h"
#include "Classes/kernel/KGlobalObject.h"
#include "Classes/records/ActivityInfo.h"
#include "Classes/records/PromptKinds.h"
#include "tests/player/player.h"

using namespace ZR;

namespace {

constexpr const char* kPrompt = "CCStrongPromptLayer";

struct StrongPromptTest : testing::Test {
    void raise(int kind) { player.show(EVENT_SHOW_STRONG_PROMPT_LAYER, kind, 0); }

    Player player;
};

}  // namespace

TEST_F(StrongPromptTest, TellsByKindAndAlwaysHasTheX) {
    Game().m_pBaiErGeInfo.Make().m_MoneyAmount = 500;
    const struct {
        int kind;
        const char* text;
        bool hasButtons;
    } cases[] = {
        {STRONG_PROMPT_UPGRADE_DRAGON_BONE, "铜钱：0", true},
        {STRONG_PROMPT_NEGOTIATION_GOLD, "此次谈判获得0元宝", true},
        {STRONG_PROMPT_WORSHIP_COPPER, "武圣显灵！获得铜钱500.", true},
        {STRONG_PROMPT_WORSHIP_NOT_YET, "现在还不能参拜，请稍后再来……", false},
    };
    for (const auto& [kind, text, hasButtons] : cases) {
        raise(kind);
        EXPECT_TRUE(player.reads(text)) << text;
        EXPECT_EQ(player.node(kPrompt, "m_pOKMenu") != nullptr, hasButtons) << text;
        player.tap(kPrompt, "m_pCloseMenu");
        EXPECT_FALSE(player.screen(kPrompt));
    }
    EXPECT_TRUE(player.posted(EVENT_SHOW_WORLD_SCENCE).empty());
    raise(15);
    EXPECT_FALSE(player.screen(kPrompt));
}

TEST_F(StrongPromptTest, OnlyTheXLeavesABattle) {
    player.logIn();
    struct Battle : Screen {};
    const auto battle = ink::make<Battle>();
    battle->SetClass("CCBattleLayer", {});
    GameEventProcessCenter::g_pScene->addChild(battle);
    Game().m_BattleType = BATTLE_KIND_SNATCH;

    raise(STRONG_PROMPT_LACK_STAMINA);
    player.tap(kPrompt, "m_pOKMenu");
    EXPECT_TRUE(player.posted(EVENT_SHOW_BASE_SCENCE).empty());
    raise(STRONG_PROMPT_SNATCH_WON);
    player.tap(kPrompt, "m_pCloseMenu");
    EXPECT_EQ(player.posted(EVENT_SHOW_BASE_SCENCE).size(), 1u);
}

#include <gtest/gtest.h>

#include <algorithm>

#include "Classes/dispatch/BattleKind.h"
#include "Classes/dispatch/GameEventProcessCenter.h"
#include "Classes/kernel/KGlobalObject.h"
#include "Classes/records/ConstantInfo.h"
#include "Classes/view/battle/BattleSprites.h"
#include "Classes/view/battle_display/BattleArrow.h"
#include "Classes/view/battle_display/CCBattleUpLayer.h"
#include "engine/sound.h"
#include "tests/player/player.h"
#include "tests/random_player/entrances.h"

using namespace ZR;

namespace {

// The display never comes without its battle.
const bool entrance = addEntrance("CCBattleUpLayer", [](Player& player, server::Dice& dice) {
    enterScreen("CCBattleLayer", player, dice);
});

// A battle screen with nothing but an arrow that stands still.
class BareField : public Screen, public BattleArrow {
  public:
    BareField() {
        SetClass("BareField", {.takesTouches = false});
        setPosition(200, 170);
        arrow->setPosition(14, 144);
        addChild(arrow);
    }
    ink::Sprite* GetArrow() const override { return arrow.get(); }
    void StopArrow() override { ++stops; }
    int GetFireAngle() const override { return 23; }

    ink::Ref<ink::Sprite> arrow = ink::Sprite::create();
    int stops = 0;
};

class BattleDisplay : public testing::Test {
  protected:
    BattleDisplay() { open(); }

    void open() {
        display = static_cast<CCBattleUpLayer*>(player.open("CCBattleUpLayer"));
        field = ink::make<BareField>();
        GameEventProcessCenter::g_pScene->addChild(field, -1);
    }
    template <class... Values>
    void post(EventId event, const Values&... values) {
        Post(event, values...);
        player.wait(0.02);
    }
    SoulDragonBoneData& addBall(const std::string& key, int side, int order, int soul) {
        return Game().m_SoulDragonBoneDataMap[key] = {.m_SoulDragonBoneId = key,
                                                      .m_OrderId = order,
                                                      .m_SoulDefId = soul,
                                                      .m_Side = side,
                                                      .m_Hp = 100,
                                                      .m_HpMax = 100};
    }
    ink::Node& part(const std::string& name, int number) {
        return *display->Member(name + std::to_string(number));
    }
    std::string nameIn(int slot) {
        auto& label = static_cast<ink::Label&>(part("m_pNameLable", slot));
        return label.isVisible() ? label.text() : "-";
    }
    std::string seconds() {
        return static_cast<ink::DigitLabel&>(*display->Member("m_pCDSprite")->children().back())
            .text();
    }
    static long sounds(std::string_view command) {
        return std::ranges::count_if(ink::Sound::instance().record(), [&](const std::string& line) {
            return line.starts_with(command);
        });
    }
    std::size_t count(EventId event) { return player.posted(event).size(); }

    static constexpr ink::Point kAnywhere{500, 120};
    Player player;
    CCBattleUpLayer* display = nullptr;
    ink::Ref<BareField> field;
};

TEST_F(BattleDisplay, SeatsEachSideInOrderAndKeepsTheBadgesOfTheLineUp) {
    addBall("a", 1, 3, 62);
    addBall("b", 1, 1, 60).m_MaxWeaponStar = 5;
    addBall("c", 1, 2, 9999);
    for (int i = 0; i < 6; ++i)
        addBall("enemy" + std::to_string(i), 2, 20 - i, 60 + i);
    post(EVENT_INIT_BASE_BATTLE_INFO);
    std::string names;
    for (int slot = 1; slot <= 10; ++slot)
        names += nameIn(slot) + ",";
    EXPECT_EQ(names, "关羽,,赵云,-,-,刘备,黄忠,马超,赵云,张飞,");
    EXPECT_EQ(count(EVENT_SHOW_STONE_SPRITE_INFO_VIEW), 1u);

    Game().m_SoulDragonBoneDataMap.clear();
    addBall("fighting", 1, 1, 61);
    post(EVENT_INIT_BASE_BATTLE_INFO);
    EXPECT_EQ(nameIn(1), "张飞");
    EXPECT_EQ(part("m_pWuhunSprite", 1).children().size(), 1u);
}

TEST_F(BattleDisplay, GaugesFollowTheRecordsAndTheDeadTurnGrey) {
    Game().m_pConstantInfo.Make().m_FightSoulDragonBoneSpMax = 40;
    SoulDragonBoneData& ball = addBall("b", 2, 6, 4);
    post(EVENT_INIT_BASE_BATTLE_INFO);
    ball.m_Hp = 25;
    ball.m_Sp = 20;
    post(EVENT_UPDATE_BATTLE_SOUL_HP, "nobody");
    post(EVENT_UPDATE_BATTLE_SOUL_PP, "b");
    EXPECT_EQ(part("m_pXietiaoSprite", 6).scaleX(), 1);
    EXPECT_EQ(part("m_pTiliSprite", 6).scaleX(), 0.5f);
    post(EVENT_UPDATE_WUHUN_INFO);
    EXPECT_EQ(part("m_pXietiaoSprite", 6).scaleX(), 0.25f);
    EXPECT_EQ(part("m_pTiliSprite", 6).scaleX(), 1);
    EXPECT_EQ(part("m_pWuhunSprite", 6).color(), ink::kWhite);

    ball.m_Hp = -7;
    post(EVENT_UPDATE_BATTLE_SOUL_HP, "b");
    EXPECT_EQ(part("m_pXietiaoSprite", 6).scaleX(), 0);
    EXPECT_EQ(part("m_pWuhunSprite", 6).color(), (ink::Color{100, 100, 100}));
    EXPECT_EQ(part("m_pQizhiSprite", 6).childByTag(999)->color(), (ink::Color{166, 166, 166}));
}

TEST_F(BattleDisplay, AWallCanBeMendedUntilItHasFallen) {
    const float full = part("m_pHPSprite", 2).contentSize().width;
    const std::pair<const char*, float> steps[] = {{"2_500_1000", 0.5f}, {"2_750_1000", 0.75f},
                                                   {"3_1_1000", 0.75f},  {"2_1", 0.75f},
                                                   {"2_0_1000", 0},      {"2_300_1000", 0}};
    for (const auto& [wall, share] : steps) {
        post(EVENT_UPDATE_PLAYER_HP, wall);
        EXPECT_EQ(part("m_pHPSprite", 2).contentSize().width, full * share) << wall;
    }
    EXPECT_EQ(part("m_pHPSprite", 1).contentSize().width, full);
}

TEST_F(BattleDisplay, CountsDownOnlyWhileTheFightRuns) {
    player.wait(2);
    EXPECT_EQ(seconds(), "30");
    post(EVENT_START_BATTLE_CD);
    player.wait(2.1);
    post(EVENT_PAUSE_BATTLE_CD);
    player.wait(3);
    EXPECT_EQ(seconds(), "28");
    post(EVENT_RESUME_BATTLE_CD);
    player.wait(31);
    EXPECT_EQ(seconds(), "0");
}

TEST_F(BattleDisplay, TheFirstTouchAfterTheWallsFiresAndGoLeavesTheArrow) {
    player.tap(kAnywhere);
    EXPECT_EQ(field->stops, 0);
    display->setTouchEnabled(true);
    ink::Sound::instance().clearRecord();
    player.tap(kAnywhere);
    player.tap(kAnywhere);
    EXPECT_EQ(field->stops, 1);
    EXPECT_EQ(sounds("playEffect sound/se_battle_ready.mp3 loop"), 1);
    player.wait(0.8);
    EXPECT_EQ(count(EVENT_READY_BATTLE_DATA), 0u);
    player.wait(0.3);
    EXPECT_EQ(count(EVENT_READY_BATTLE_DATA), 1u);

    post(EVENT_SHOW_GO);
    ASSERT_TRUE(display->GetArrowForAction());
    EXPECT_EQ(display->GetArrowForAction()->position(), (ink::Point{214, 314}));
    EXPECT_EQ(display->GetArrowForAction()->rotation(), -23);
    EXPECT_EQ(sounds("stopEffect"), 1);
    EXPECT_EQ(count(EVENT_START_BATTLE), 1u);
}

TEST_F(BattleDisplay, GoNeedsNoReadyViewAndTheDrumsEndWithTheDisplay) {
    ink::Sound::instance().clearRecord();
    post(EVENT_REMOVE_BATTLE_READY_SOUND);
    post(EVENT_SHOW_GO);
    EXPECT_EQ(count(EVENT_START_BATTLE), 1u);
    EXPECT_EQ(sounds("stopEffect"), 0);
    post(EVENT_SHOW_READY);
    display->removeFromParent();
    EXPECT_EQ(sounds("stopEffect"), 1);
}

TEST_F(BattleDisplay, TheTutorialsArrowIsFiredByDismissingItsTip) {
    Game().m_BattleGuideArrowShown = true;
    display->setTouchEnabled(true);
    player.tap(kAnywhere);
    EXPECT_EQ(field->stops, 0);
    post(EVENT_GC_SHOW_TIP, "aluba1.png");
    player.tap(kAnywhere);
    player.tap(kAnywhere);
    EXPECT_EQ(count(EVENT_RESUM_BATTLE_GC), 1u);
    EXPECT_EQ(field->stops, 1);
    EXPECT_FALSE(Game().m_BattleGuideArrowShown);
}

TEST_F(BattleDisplay, TheErrorViewTakesTheTouchAndLeadsOutOfTheBattle) {
    const struct {
        int kind, code;
        const char* text;
        EventId leave;
    } cases[] = {
        {BATTLE_KIND_NORMAL_STAGE, 202, "体力不足，请稍后再试...", EVENT_SHOW_BASE_SCENCE},
        {BATTLE_KIND_ARENA, 301, "对不起，数据加载错误，请稍后在试...", EVENT_SHOW_BASE_SCENCE},
        {BATTLE_KIND_SNATCH, 0, "对不起，数据加载错误，请稍后在试...", EVENT_SHOW_WORLD_SCENCE},
    };
    player.logIn();
    player.holdReplies();
    for (const auto& one : cases) {
        open();
        Game().m_BattleType = one.kind;
        post(EVENT_GC_SHOW_TIP, "aluba1.png");
        post(EVENT_SHOW_ERROR_VIEW, one.code);
        display->setTouchEnabled(true);  // the walls arrive late
        player.tap(kAnywhere);
        EXPECT_EQ(field->stops, 0);
        EXPECT_TRUE(player.reads(one.text));
        const std::size_t before = count(one.leave);
        player.tap("MessageWindow", "m_pCloseMenu");
        EXPECT_EQ(count(one.leave), before + 1) << one.kind;
    }
}

TEST_F(BattleDisplay, ASkillsPreludeRunsWhileTheCountdownIsPaused) {
    addBall("caster", 1, 1, 60);
    post(EVENT_INIT_BASE_BATTLE_INFO);
    Game().m_SkillCasterKey = "caster";
    const ink::Node& flag = part("m_pQizhiSprite", 1);
    const std::size_t parts = flag.children().size();
    post(EVENT_PAUSE_BATTLE_CD);
    post(EVENT_SHOW_MASK_VIEW);
    player.wait(0.4);
    EXPECT_EQ(flag.children().size(), parts);
    player.wait(0.2);
    EXPECT_EQ(flag.children().size(), parts + 1);
    player.wait(1.5);
    EXPECT_EQ(flag.children().size(), parts);
    post(EVENT_REMOVE_MASK_VIEW);
    EXPECT_TRUE(player.screen("CCBattleSkillLayer"));
}

TEST(BattleSprites, NeedTheirPictures) {
    Player player;
    EXPECT_TRUE(Ball::SpriteModelWithFile("ball_1.png"));
    EXPECT_FALSE(Ball::SpriteModelWithFile("no-such-ball.png"));
    EXPECT_TRUE(GroundSprite::SpriteModelWithType(0)->children().empty());
    EXPECT_GT(GroundSprite::SpriteModelWithType(7)->GetGroundSize().width, 0);
}

}  // namespace

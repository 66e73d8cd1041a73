#include <gtest/gtest.h>

#include "Classes/dispatch/GameEventProcessCenter.h"
#include "Classes/guide/GCPromptTalk.h"
#include "Classes/kernel/KGlobalObject.h"
#include "engine/window.h"
#include "tests/player/player.h"

using namespace ZR;

namespace {

constexpr ink::Point kAnywhere{500, 400};
constexpr ink::Color kGround{90, 130, 100};

void startScene(Player& player) {
    player.logIn().m_Name = "赵小云";
    GameEventProcessCenter::SwitchToEmptyScene()->addChild(ink::ColorLayer::create(kGround, 255));
    player.wait(0.04);
}

void tellStory(Player& player, int stage, EventId part) {
    Game().m_StageDefId = stage;
    Post(part);
    player.wait(0.04);
}

void tapTimes(Player& player, int times) {
    for (int i = 0; i < times; ++i)
        player.tap(kAnywhere);
}

// All but the box.
std::vector<ink::Rect> portraits(const Player& player) {
    std::vector<ink::Rect> found;
    for (const auto& child : player.screen("GCPromptTalk")->children()) {
        if (child->z() < 0 && dynamic_cast<ink::Sprite*>(child.get()))
            found.push_back(child->boundingBox());
    }
    return found;
}

}  // namespace

TEST(PromptTalk, ABossTalksBeforeAndAfterAndOnlyTheOpeningStartsTheBattle) {
    for (const ink::Size window : kAllWindows) {
        Player player({.window = window, .server = {}});
        startScene(player);
        tellStory(player, 8, EVENT_SHOW_BATTLE_DIALOG_OP);
        tapTimes(player, 1);  // past the narrator
        ASSERT_EQ(portraits(player).size(), 1u);
        EXPECT_EQ(portraits(player)[0].right(), player.screen("GCPromptTalk")->contentSize().width);
        player.savePicture("story-" + std::to_string(int(window.width)));

        tapTimes(player, 1);
        EXPECT_TRUE(player.reads("赵小云:"));
        EXPECT_TRUE(player.reads("正想领教。"));
        ASSERT_EQ(portraits(player).size(), 1u);
        EXPECT_EQ(portraits(player)[0].left(), 0);
        player.savePicture("story-answer");
        EXPECT_TRUE(player.posted(EVENT_START_READY_BATTLE).empty());
        tapTimes(player, 1);
        EXPECT_FALSE(player.screen("GCPromptTalk"));

        tellStory(player, 8, EVENT_SHOW_BATTLE_DIALOG_ED);
        EXPECT_TRUE(player.screen("GCPromptTalk"));
        tapTimes(player, 1);
        EXPECT_FALSE(player.screen("GCPromptTalk"));
        player.wait(0.04);
        const auto started = player.posted(EVENT_START_READY_BATTLE);
        ASSERT_EQ(started.size(), 1u);
        EXPECT_EQ(started[0].Text(0), "2");
        EXPECT_EQ(started[0].Text(1), "8");
    }
}

TEST(PromptTalk, AMissingDialogueShowsNothingAndPostsItsEvent) {
    Player player;
    startScene(player);
    tellStory(player, 7, EVENT_SHOW_BATTLE_DIALOG_OP);
    EXPECT_FALSE(player.screen("GCPromptTalk"));
    EXPECT_EQ(player.posted(EVENT_START_READY_BATTLE).size(), 1u);

    {  // also when it is started before it has a scene
        const auto talk = GCPromptTalk::CreateWithType(GCPromptTalk::TALK_GUIDE);
        talk->PushDialogIDWithColom("nothing", GCPromptTalk::COLUMN_OPENING);
        talk->GCPushGoEventID(EVENT_START_READY_BATTLE, "", "");
        GameEventProcessCenter::g_pScene->addChild(talk);
    }
    EXPECT_EQ(ink::Window::instance().snapshot().at(kAnywhere), kGround);
    player.wait(0.1);
    EXPECT_EQ(player.posted(EVENT_START_READY_BATTLE).size(), 2u);
}

TEST(PromptTalk, TheGuidesDialogueFlashesAndIsWipedAway) {
    Player player;
    startScene(player);
    {
        const auto talk = GCPromptTalk::CreateWithType(GCPromptTalk::TALK_GUIDE);
        talk->setProFade(true);
        talk->PushDialogIDWithColom("yindao_1.3.1", GCPromptTalk::COLUMN_ENDING);
        GameEventProcessCenter::g_pScene->addChild(talk);
    }
    const auto seenAt = [](ink::Point place) {
        return ink::Window::instance().snapshot().at(place);
    };
    EXPECT_TRUE(player.reads("旁白:"));
    EXPECT_TRUE(portraits(player).empty());

    tapTimes(player, 4);
    player.wait(0.02);
    EXPECT_EQ(seenAt(kAnywhere).r, 255);
    player.wait(0.3);
    const ink::Color dimmed = seenAt({300, 500});
    EXPECT_NEAR(dimmed.g, kGround.g / 5.0, 1);

    tapTimes(player, 1);
    player.wait(0.35);
    player.savePicture("story-wipe");
    EXPECT_EQ(seenAt({800, 500}), kGround);
    EXPECT_NEAR(seenAt({300, 500}).g, dimmed.g, 1);
    player.wait(0.7);
    EXPECT_FALSE(player.screen("GCPromptTalk"));
}

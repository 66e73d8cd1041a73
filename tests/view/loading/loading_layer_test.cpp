#include <gtest/gtest.h>

#include "Classes/dispatch/ServerReply.h"
#include "Classes/dispatch/ServerRequest.h"
#include "Classes/kernel/Post.h"
#include "Classes/view/loading/CCLoadingLayer.h"
#include "tests/player/player.h"

using namespace ZR;

namespace {

class Loading : public testing::Test {
  protected:
    template <class... Values>
    void post(EventId event, const Values&... values) {
        Post(event, values...);
        player.wait(0.02);
    }
    bool isShown() const { return player.screen("CCLoadingLayer") != nullptr; }
    float barWidth() const {
        return player.node("CCLoadingLayer", "m_pLoadingBar")->contentSize().width;
    }

    Player player;
};

TEST_F(Loading, BarFollowsTheProgressAndTheLayerGoesWhenItIsFull) {
    post(EVENT_SHOW_LOADING_LAYER, 50.f);
    const float full = 712;
    EXPECT_EQ(barWidth(), 0);
    for (const auto& [value, width] : {std::pair{25.f, full / 2}, {-1.f, 0.f}, {80.f, full}}) {
        post(EVENT_UPDATE_LOADING_LAYER, value, 0);
        EXPECT_EQ(barWidth(), width) << value;
    }
    player.wait(1);
    EXPECT_TRUE(isShown());  // it was told to stay
    post(EVENT_UPDATE_LOADING_LAYER, 50.f);
    EXPECT_TRUE(isShown());
    player.wait(0.12);
    EXPECT_FALSE(isShown());
}

TEST_F(Loading, AMaximumOfZeroLeavesTheBarEmpty) {
    post(EVENT_SHOW_LOADING_LAYER);
    post(EVENT_RESET_LOADING_PROGRESS_VALUE_MAX);
    post(EVENT_UPDATE_LOADING_LAYER, 0.f, 0);
    EXPECT_EQ(barWidth(), 0);
}

TEST_F(Loading, ATipHasTwoLinesWhateverItsText) {
    post(EVENT_SHOW_LOADING_LAYER);
    for (const auto& [text, first, second] :
         {std::tuple{"甲 乙#丙", "甲", "乙"}, {"甲", "甲", ""}, {"", "", ""}}) {
        post(EVENT_UPDATA_LOADING_LAYER_TIP, text);
        EXPECT_EQ(player.text("CCLoadingLayer", "m_pTipLabel1"), first);
        EXPECT_EQ(player.text("CCLoadingLayer", "m_pTipLabel2"), second);
    }
}

// The earlier scene and its loading layer still live while the new one gets its own.
TEST_F(Loading, ANewSceneGetsOneLayerOfItsOwn) {
    post(EVENT_SHOW_LOADING_LAYER);
    post(EVENT_SHOW_LOADING_SCENCE);
    post(EVENT_SHOW_LOADING_LAYER);
    ASSERT_TRUE(isShown());
    post(EVENT_REMOVE_LOADING_LAYER);
    EXPECT_FALSE(isShown());
}

TEST_F(Loading, AFailedReplyDoesNotLeaveThePlayerLockedOut) {
    post(EVENT_SHOW_LOADING_LAYER);
    EXPECT_FALSE(ServerReply("no json").Accept());
    player.wait(0.02);
    EXPECT_FALSE(isShown());
}

TEST_F(Loading, GoesWhenTheScreenThatWaitedHasGone) {
    ServerRequest(PACK_BASE_HOME, "getUserInfoForHome").Loading().Send();
    player.wait(0.02);
    EXPECT_TRUE(player.waitUntilGone("CCLoadingLayer"));
    EXPECT_EQ(player.posted(EVENT_SHOW_LOADING_LAYER).size(), 1u);
}

}  // namespace

#include "tests/view/gifts/winner.h"

using namespace ZR;

TEST(HangUp, TheSecondPanelWorksOnlyWhenTheFirstIsHidden) {
    constexpr const char* kScreen = "CCHangUpLayer";
    enum { kLeft = 1, kRight, kClose };
    Winner player;
    player.show(EVENT_SHOW_HUNG_UP_LAYER);
    player.keepPicture("hang-up");
    player.tap(kScreen, "m_pSecondMenu", kLeft);
    ASSERT_TRUE(player.screen(kScreen));

    player.tap(kScreen, "m_pFirstMenu", kClose);
    player.keepPicture("hang-up-second");
    player.tap(kScreen, "m_pSecondMenu", kRight);
    EXPECT_TRUE(player.reads("您在地点挂机1小时1分钟可获得："));
    player.tap(kScreen, "m_pFirstMenu", kLeft);
    player.tap(kScreen, "m_pSecondMenu", kLeft);
    EXPECT_FALSE(player.screen(kScreen));
}

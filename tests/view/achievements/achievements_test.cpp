#include "Classes/view/achievements/AchieveSprites.h"
#include "tests/view/gifts/winner.h"

using namespace ZR;

namespace {

constexpr const char* kScreen = "CCAchievementLayer";

void turn(Player& player, const char* button) {
    player.tapText(button);
    player.wait(0.2);
}

}  // namespace

TEST(Achievements, PagesAndTabs) {
    for (const ink::Size window : kAllWindows) {
        Winner player(window);
        player.show(EVENT_SHOW_ACHIEVEMENT_LAYER);
        EXPECT_EQ(player.server.last("getAchievementDef").text("type"), "1");
        EXPECT_TRUE(player.reads("88/88"));
        turn(player, "上一页");
        for (const char* page : {"2", "3", "3"}) {
            turn(player, "下一页");
            EXPECT_EQ(player.text(kScreen, "m_pPageNumberTTF"), page);
        }
        EXPECT_TRUE(player.reads("166/572"));

        turn(player, "争锋");
        EXPECT_EQ(player.server.last("getAchievementDef").text("achievementType"), "5");
        EXPECT_EQ(player.server.last("getAchievementDef").text("type"), "");
        EXPECT_EQ(player.text(kScreen, "m_pPageNumberTTF"), "1");
        turn(player, "下一页");
        EXPECT_TRUE(player.reads("87/100"));
        player.keepPicture("achievements");

        player.drag({600, window.height / 2 + 226}, {300, window.height / 2 + 226}, 3);
        player.tap(kScreen, "m_pMenuClose");
        EXPECT_TRUE(player.waitUntilGone(kScreen));
    }
}

TEST(Achievements, ADraggedListKnowsItsPage) {
    Winner player;
    player.show(EVENT_SHOW_ACHIEVEMENT_LAYER);
    for (const auto& [way, page] : {std::pair(110.0f, "2"), {320.0f, "3"}}) {  // of nine rows
        player.drag({500, 180}, {500, 180 + way});
        player.wait(2);
        EXPECT_EQ(player.text(kScreen, "m_pPageNumberTTF"), page);
    }
    for (const char* page : {"2", "1"}) {
        turn(player, "上一页");
        EXPECT_EQ(player.text(kScreen, "m_pPageNumberTTF"), page);
    }
    EXPECT_TRUE(player.reads("1/1"));
}

TEST(Achievements, OnlyWhatWasPaidIsStamped) {
    const Player player;
    const auto parts = [](int status, int count) {
        const AchieveContentInfo achievement{
            .m_AchievementDefId = 101, .m_Status = status, .m_ConditionValue = 7};
        return ink::make<AchieveSprite>(achievement,
                                        std::vector{AchieveContentMolecularInfo{0, count}})
            ->children()
            .size();
    };
    EXPECT_EQ(parts(0, 7), parts(0, 6));
    EXPECT_EQ(parts(1, 7), parts(0, 6) + 1);
}

TEST(Achievements, RowsAndLaterFailures) {
    Winner player;
    player.show(EVENT_SHOW_ACHIEVEMENT_LAYER);
    player.reply(PACK_ACHIVE_INFO, R"({"code":1,"data":{"achievementDefInfo":[
        {"achievementDefId":101,"status":1,"conditionType":9,"conditionValue":7},
        {"achievementDefId":999,"conditionType":9,"conditionValue":8}]}})");
    for (const char* text : {"7/7", "0/8", "???"})
        EXPECT_TRUE(player.reads(text)) << text;
    turn(player, "下一页");
    EXPECT_EQ(player.text(kScreen, "m_pPageNumberTTF"), "1");

    player.reply(PACK_ACHIVE_INFO, R"({"code":1})");
    player.wait(0.3);
    EXPECT_TRUE(player.reads("7/7"));
    EXPECT_TRUE(player.posted(EVENT_SHOW_TIP_MSG).empty());
    player.reply(PACK_ACHIVE_INFO, "<html>");
    player.wait(0.3);
    EXPECT_FALSE(player.screen(kScreen));
}

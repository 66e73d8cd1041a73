#include <gtest/gtest.h>

#include "Classes/kernel/KGlobalObject.h"
#include "Classes/records/MessageInfo.h"
#include "Classes/widgets/ListView.h"
#include "engine/text_field.h"
#include "server/rules/state.h"
#include "tests/player/player.h"

using namespace ZR;
using namespace std::chrono_literals;

namespace {

constexpr const char* kFeedback = "CCContactGMLayer";
constexpr const char* kNotices = "CCAnnouncementLayer";
constexpr const char* kMail = "CCStationLettersLayer";
constexpr ink::Point kQuestion{568, 400};

struct MessagesTest : testing::Test {
    MessagesTest() { player.enterCity(); }

    bool shows(const char* screen, const char* member) const {
        return player.node(screen, member)->isVisible();
    }

    Player player;
};

}  // namespace

TEST_F(MessagesTest, AQuestionIsSentCleanAndFindsItsAnswerLater) {
    player.show(EVENT_SHOW_CONTACT_GM_LAYER);
    EXPECT_FALSE(shows(kFeedback, "m_pDealingLabel"));
    player.tap(kQuestion);
    player.type("尼玛，石像碎片在哪里找？");
    player.press(kFeedback, "m_pMenuSubmit");
    EXPECT_EQ(player.server.player().feedback.question, "***，石像碎片在哪里找？");
    EXPECT_FALSE(player.reads("石像碎片"));
    player.press(kFeedback, "m_pMenuClose");

    player.show(EVENT_SHOW_CONTACT_GM_LAYER);
    EXPECT_TRUE(player.reads("石像碎片"));
    EXPECT_TRUE(shows(kFeedback, "m_pDealingLabel"));
    player.savePicture("feedback-waiting");
    player.server.skip(1min);
    player.show(EVENT_SHOW_CONTACT_GM_LAYER);
    EXPECT_FALSE(shows(kFeedback, "m_pDealingLabel"));
    EXPECT_TRUE(player.reads("我们"));
    player.savePicture("feedback");
}

TEST_F(MessagesTest, AQuestionIsFullAt280Bytes) {
    player.show(EVENT_SHOW_CONTACT_GM_LAYER);
    player.tap(kQuestion);
    for (int i = 0; i < 100; ++i)
        player.type("问");
    EXPECT_EQ(ink::TextInput::instance().focused()->text().size(), 282u);
}

TEST_F(MessagesTest, FeedbackAndNoticesTakeFailuresDifferently) {
    struct Case {
        const char* reply;
        bool isTold;
        bool keepsFeedback;
        bool keepsNotices;
    };
    for (const Case& given : {Case{"<html>", true, false, false},
                              {R"({"code": 201})", true, false, true},
                              {"{}", false, true, true},
                              {R"({"code": 1})", false, true, true}}) {
        SCOPED_TRACE(given.reply);
        player.server.trouble("getFeedback", {.reply = given.reply});
        player.server.trouble("getNoticeDef", {.reply = given.reply});
        const std::size_t tips = player.posted(EVENT_SHOW_TIP_MSG).size();
        player.show(EVENT_SHOW_CONTACT_GM_LAYER);
        player.show(EVENT_SHOW_ANNOUNCEMENT_LAYER);
        EXPECT_EQ(player.posted(EVENT_SHOW_TIP_MSG).size() - tips, given.isTold ? 2u : 0u);
        EXPECT_EQ(player.screen(kNotices) != nullptr, given.keepsNotices);
        ASSERT_EQ(player.screen(kFeedback) != nullptr, given.keepsFeedback);
        EXPECT_TRUE(!given.keepsFeedback || shows(kFeedback, "m_pBgSprite"));
    }
}

TEST_F(MessagesTest, NoticesScrollAndANullElementLeavesThemOnShow) {
    player.show(EVENT_SHOW_ANNOUNCEMENT_LAYER);
    EXPECT_TRUE(player.reads("琉砂之夜，群英再临"));
    player.savePicture("notices");
    player.drag({560, 60}, {560, 620});
    player.wait(2);
    EXPECT_TRUE(player.reads("世界频道公约"));
    player.savePicture("notices-end");

    player.reply(PACK_ANN_INFO, R"({"code": 1, "data": [{}, null, {}]})");
    EXPECT_EQ(Game().m_AnnouncementInfos.size(), 1u);
    EXPECT_TRUE(player.reads("世界频道公约"));
    player.drag({560, 500}, {560, 100});
    player.drag({560, 100}, {560, 500});  // over rows whose notices are gone
    player.press(kNotices, "m_pMenuClose");
    EXPECT_FALSE(player.screen(kNotices));
}

TEST_F(MessagesTest, MailHasTwoTabsAndEightOfTenLettersInView) {
    player.show(EVENT_SHOW_STATION_LETTERS_LAYER);
    player.savePicture("mail");
    const auto& list = dynamic_cast<ListView&>(*player.node(kMail, "m_pLeftBar")->children().at(0));
    EXPECT_NEAR(list.minOffset().y, -list.viewSize().height / 4, 0.1);
    player.drag({560, 200}, {560, 300});
    player.wait(1);
    EXPECT_TRUE(list.GetItem(9));
    player.press(kMail, "m_pCangMenu");
    EXPECT_TRUE(shows(kMail, "m_pCang_normal"));
    EXPECT_FALSE(shows(kMail, "m_pOrdinary_normal"));
    player.tap(kMail, "m_pCangMenu", 1);
    EXPECT_FALSE(player.screen(kMail));
}

TEST_F(MessagesTest, PlainPanelsGoWithTheirButtons) {
    const ink::Point close{805, 480};
    player.show(EVENT_SHOW_SOCIAL_LAYER);
    player.savePicture("social");
    player.tap(close);
    EXPECT_FALSE(player.screen("CCSocialLayer"));

    const std::size_t homecomings = player.posted(EVENT_SHOW_BASE_SCENCE).size();
    for (const int button : {1, 2}) {
        player.show(EVENT_SHOW_PLAYER_LETTER_LAYER);
        player.savePicture("letter");
        player.press("CCPlayerLetterLayer", "m_CloseMenu", button);
        EXPECT_FALSE(player.screen("CCPlayerLetterLayer"));
        EXPECT_EQ(player.posted(EVENT_SHOW_BASE_SCENCE).size(), homecomings + button - 1);
    }

    ASSERT_TRUE(player.open("CCTaskLayer"));
    player.savePicture("tasks");
    player.tap(close);
    EXPECT_FALSE(player.screen("CCTaskLayer"));
}

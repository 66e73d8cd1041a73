#include <gtest/gtest.h>

#include "Classes/Common/GeometryTools.h"
#include "Classes/Common/StringUtil.h"
#include "Classes/Common/TextTools.h"

using namespace ZR;

TEST(TextTools, WalksUtf8EvenWhenBroken) {
    EXPECT_EQ(Tools::utf8_len("琉砂a"), 3u);
    EXPECT_EQ(Tools::utf8_char_at("琉砂a", 2), 6);
    EXPECT_EQ(Tools::utf8_char_at("琉砂a", 3), -1);
    EXPECT_EQ(Tools::utf8_char_at("\x80\x80", 1), 1);
    EXPECT_EQ(StringUtil::InsertLinefeedToText("\x80\xE4"), "\x80\n\xE4");
}

TEST(TextTools, ChecksWhatIsTyped) {
    for (const char* name : {"", "abc123"})
        EXPECT_TRUE(Tools::CheckUseName(name)) << name;
    for (const char* name : {"a_b", "a b", "琉"})
        EXPECT_FALSE(Tools::CheckUseName(name)) << name;
    EXPECT_TRUE(Tools::CheckChineseText("曹操 孟德"));
    for (const char* name : {"曹a", "曹_", "曹！"}) {
        EXPECT_FALSE(Tools::CheckChineseText(name)) << name;
    }
}

TEST(TextTools, EscapesUrls) {
    EXPECT_EQ(Tools::UrlEncode("a 中&"), "a%20%E4%B8%AD&");
    EXPECT_EQ(Tools::UrlDecode("%41%2A%20%e4+%4%"), "%41* \xE4 %4%");
}

TEST(TextTools, WritesTimes) {
    EXPECT_EQ(Tools::GetTimeWithSecond(125), "0时2分5秒");
    EXPECT_EQ(Tools::GetTimeWithSecond(90000), "25时0分0秒");
}

TEST(GeometryTools, MeasuresTouches) {
    EXPECT_EQ(Tools::Abs(-3.9f), 3);
    ink::Rect rect(10, 10, 100, 50);
    Tools::ZoomRect(rect, 1.2f, 2);
    EXPECT_NEAR(rect.left(), 0, 1e-4);
    EXPECT_EQ(rect.bottom(), -15);
    EXPECT_NEAR(Tools::AngForTwoPostion({1, -1}, {0, 0}), 135, 0.01);
    EXPECT_NEAR(Tools::AngForTwoPostion({-1, -1}, {0, 0}), 225, 0.01);
    EXPECT_EQ(Tools::AngForTwoPostion({1, 1}, {1, 1}), 0);
}

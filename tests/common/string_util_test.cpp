#include <gtest/gtest.h>

#include "Classes/Common/StringUtil.h"

using ZR::StringUtil;
using Parts = std::vector<std::string>;

TEST(StringUtil, SplitsWithoutEmptyParts) {
    EXPECT_EQ(StringUtil::Split(",a,,b,", ","), (Parts{"a", "b"}));
    EXPECT_EQ(StringUtil::Split("", ","), Parts{""});
    EXPECT_EQ(StringUtil::Split(",,,", ","), Parts{});
    EXPECT_EQ(StringUtil::Split("a_b,,c_d", ",_", 2), (Parts{"a", "b", "c_d"}));
    EXPECT_EQ(StringUtil::Split("a,,b,", ",", 0, true), (Parts{"a", ",,", "b", ","}));
    EXPECT_EQ(StringUtil::Tokenise("a \"b c\" d", " ", "\""), (Parts{"a", "b c", "d"}));
}

TEST(StringUtil, ReadsLinesOfAnyEnd) {
    std::string_view rest("a\r\n\r\nb\rc\0d", 10);
    Parts lines;
    while (const auto line = StringUtil::GetLine(rest))
        lines.emplace_back(*line);
    EXPECT_EQ(lines, (Parts{"a", "b", "c"}));
}

TEST(StringUtil, ConvertsNumbers) {
    EXPECT_EQ(StringUtil::IntValue(" 42abc"), 42);
    EXPECT_EQ(StringUtil::IntValue("abc"), 0);
    EXPECT_EQ(StringUtil::IntValue("-7"), -7);
    EXPECT_EQ(StringUtil::UIntValue("-1"), 4294967295u);
    EXPECT_EQ(StringUtil::valueOf(0.1f), "0.100000");
    EXPECT_EQ(StringUtil::valueOf(-5), "-5");
}

TEST(StringUtil, ChangesAndComparesTexts) {
    std::string text = " \tx\r\n";
    StringUtil::Trim(text);
    EXPECT_EQ(text, "x\r\n");
    EXPECT_EQ(StringUtil::ReplaceAll("aa", "a", "ba"), "baba");
    EXPECT_EQ(StringUtil::ReplaceAll("aa", "", "b"), "aa");
    EXPECT_EQ(StringUtil::InsertLinefeedToText("铁甲a"), "铁\n甲\na");
    EXPECT_TRUE(StringUtil::StartsWith("Abc", "ab", true));
    EXPECT_FALSE(StringUtil::StartsWith("a", "ab"));
    EXPECT_FALSE(StringUtil::EndsWith("abc", ""));
    EXPECT_TRUE(StringUtil::Match("aab", "*AB", false));
    EXPECT_FALSE(StringUtil::Match("aaab", "*aab"));
}

TEST(StringUtil, HandlesPaths) {
    EXPECT_EQ(StringUtil::NormalizeFilePath("a/./b/../c"), "a/c");
    EXPECT_EQ(StringUtil::NormalizeFilePath("../x/../y"), "../y");
    EXPECT_EQ(StringUtil::NormalizeFilePath("..\\A\\.\\B", true), "../a/b");
    std::string base, extension, path;
    StringUtil::SplitFullFilename("dir\\sub/f.b.png", base, extension, path);
    EXPECT_EQ((Parts{base, extension, path}), (Parts{"f.b", "png", "dir/sub/"}));
}

TEST(StringUtil, ReadsLocalTimes) {
    std::int64_t first = 0, second = 0;
    StringUtil::ParseTime("2014-03-05 08:30:00", first);
    StringUtil::ParseTime("2014-03-05 08:31:01", second);
    EXPECT_NEAR(first, 1'394'008'200, 14 * 3600);  // UTC, give or take the time zone
    EXPECT_EQ(second - first, 61);
}

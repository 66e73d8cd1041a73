#include <gmock/gmock.h>

#include "Classes/Common/LabelTools.h"

using namespace ZR::Tools;
using testing::ElementsAre;

namespace {

TEST(LabelTools, CutsWhatFitsOffTheFront) {
    for (const auto& [width, line, rest] :
         {std::tuple{50.f, "琉砂", "夜"}, {60.f, "琉砂夜", ""}, {19.f, "", "琉砂夜"}}) {
        std::string text = "琉砂夜";
        EXPECT_EQ(CutForWidth(text, width, 20, "Helvetica"), line);
        EXPECT_EQ(text, rest);
    }
}

TEST(LabelTools, LinesNarrowerThanACharacterAndBrokenTextsEnd) {
    EXPECT_THAT(CutIntoLines("琉a", 1, 20), ElementsAre("琉", "a"));
    EXPECT_THAT(CutIntoLines("\x80\xE7", 5, 20), ElementsAre("\x80", "\xE7"));
    const float one = HeightForStringWithWidth("琉", 100, 20, "Helvetica");
    EXPECT_GT(one, 0);
    EXPECT_EQ(HeightForStringWithWidth("琉砂", 10, 20, "Helvetica"), 2 * one);
}

}  // namespace

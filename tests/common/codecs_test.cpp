#include <gtest/gtest.h>

#include "Classes/Common/CMD5.h"
#include "Classes/Common/ZBase64.h"

using namespace ZR;

TEST(CMD5, GivesThePublishedDigests) {
    CMD5 digest;
    digest.GenerateMD5("");
    EXPECT_EQ(digest.ToString(), "d41d8cd98f00b204e9800998ecf8427e");
    digest.GenerateMD5("message digest");
    EXPECT_EQ(digest.ToString(), "f96b697d7cb7938d525a2f31aaf161d0");
    EXPECT_EQ(CMD5(digest.ToString()), digest);
    EXPECT_EQ(digest + digest, CMD5());
}

TEST(ZBase64, HasItsOwnSignsAndLineBreaks) {
    EXPECT_EQ(ZBase64::Encode("\xFB\xEF\xFF"), "..__");
    const std::string line(76, 'A');
    EXPECT_EQ(ZBase64::Encode(std::string(57, '\0')), line + "\r\n");
    EXPECT_EQ(ZBase64::Encode(std::string(58, '\0')), line + "\r\nAA==");
    EXPECT_EQ(ZBase64::Encode(std::string(59, '\0')), line + "\r\nAAA=");
}

TEST(ZBase64, ReadsBackWhatItWrites) {
    std::string bytes;
    for (int i = 0; i < 120; ++i) {
        EXPECT_EQ(ZBase64::Decode(ZBase64::Encode(bytes)), bytes);
        bytes += static_cast<char>(i * 7);
    }
}

TEST(ZBase64, StaysInsideBrokenTexts) {
    EXPECT_EQ(ZBase64::Decode("+/AA"), std::string(3, '\0'));
    EXPECT_EQ(ZBase64::Decode("QUI"), "AB");
    EXPECT_EQ(ZBase64::Decode("Q"), "@");
}

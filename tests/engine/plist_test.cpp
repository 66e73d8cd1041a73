#include "engine/plist.h"

#include <gtest/gtest.h>

using namespace ink;

TEST(Plist, ReadsEveryKindOfValue) {
    const auto list = Plist::parse(R"(<?xml version="1.0" encoding="UTF-8"?>
<!DOCTYPE plist PUBLIC "-//X//DTD PLIST 1.0//EN" "http://localhost/x.dtd">
<plist version="1.0"><!-- <dict> -->
<dict>
    <key>frames</key>
    <dict><key>a&amp;b.png</key><string>{{1,2},{3,4}}</string><key>none</key><dict/></dict>
    <key>list</key><array><integer>7</integer><real>-1.5</real><true/><false/><string/></array>
    <key>name</key><string>琉砂<!-- x --> &lt;&amp;lt;&unknown;&#22812;&#x66f2;</string>
</dict>
</plist>)");
    ASSERT_TRUE(list);
    EXPECT_EQ((*list)["frames"]["a&b.png"].text(), "{{1,2},{3,4}}");
    EXPECT_EQ((*list)["frames"].members().size(), 2U);
    const Plist& values = (*list)["list"];
    ASSERT_EQ(values.items().size(), 5U);
    EXPECT_EQ(values[0].number(), 7);
    EXPECT_EQ(values[1].number(), -1.5F);
    EXPECT_TRUE(values[2].flag());
    EXPECT_FALSE(values[3].flag());
    EXPECT_EQ(values[4].number(3), 3);
    EXPECT_EQ((*list)["name"].text(), "琉砂 <&lt;&unknown;夜曲");
    EXPECT_TRUE((*list)["missing"]["deeper"][9].empty());
}

TEST(Plist, RefusesBrokenFiles) {
    std::string deep;
    for (int i = 0; i < 100000; ++i) {
        deep += "<array>";
    }
    for (const std::string& xml :
         {std::string(), std::string("text"), std::string("<plist>"), std::string("</dict>"),
          std::string("<array><array></array>"), std::string("<dict><key>a</key>"),
          std::string("<dict><key>a</key></dict>"), std::string("<dict><string>a</string></dict>"),
          std::string("<array><true/></dict>"), std::string("<dict><key>a</key><string>b</string"),
          deep}) {
        EXPECT_FALSE(Plist::parse(xml)) << xml.substr(0, 40);
    }
}

#include "engine/json.h"

#include <gtest/gtest.h>

using namespace ink;

TEST(Json, ReadsNumbersAndTextsBothWays) {
    struct {
        const char* value;
        int integer;
        double real;
        const char* text;
    } const cases[] = {
        {"481", 481, 481, "481"},
        {"\"481\"", 481, 481, "481"},
        {"-1.50", -1, -1.5, "-1.50"},
        {"\" 2.5 \"", 2, 2.5, " 2.5 "},
        {"1e3", 1000, 1000, "1e3"},
        {"true", 1, 1, "true"},
        {"false", 0, 0, "false"},
        {"null", 0, 0, ""},
        {"\"\"", 0, 0, ""},
        {"\"nan\"", 0, 0, "nan"},
        {"\"吕布\"", 0, 0, "吕布"},
        {"2147487745", -2147479551, 2147487745, "2147487745"},
        {"123456789012345678901234567890", -1, 123456789012345678901234567890.0,
         "123456789012345678901234567890"},
        {"[1]", 0, 0, ""},
    };
    for (const auto& [value, integer, real, text] : cases) {
        const Json reply = Json::parse(std::string("{\"Key\": ") + value + "}");
        EXPECT_EQ(reply.integer("kEY"), integer) << value;
        EXPECT_DOUBLE_EQ(reply.real("key"), real) << value;
        EXPECT_EQ(reply.flag("key"), real != 0) << value;
        EXPECT_EQ(reply.text("key"), text) << value;
    }
}

TEST(Json, WalksInTheOrderOfTheText) {
    Json list;
    {
        const Json reply = Json::parse(R"({"data": {"z": 1, "a": [], "m": null, "B": "x"}})");
        list = reply["data"];
    }
    std::string seen;
    for (const Json& element : list) {
        seen += element.name() + (element.isNull() ? "-" : element.text()) + " ";
    }
    EXPECT_EQ(seen, "z1 a m- Bx ");
    EXPECT_TRUE(list.has("m"));
    EXPECT_FALSE(list["none"]["deeper"][3]);
    EXPECT_FALSE(list["none"].isNull());
}

TEST(Json, RefusesWhatIsNoReply) {
    for (const std::string& text :
         {std::string(), std::string("<html>"), std::string("{\"a\":1"), std::string("12"),
          std::string("{} x"), std::string(100000, '['), std::string("{\"a\":\"\\ud800\"}")}) {
        EXPECT_FALSE(Json::parse(text)) << text.substr(0, 20);
    }
    EXPECT_EQ(Json::parse("\xEF\xBB\xBF[\"\xFF\", 7] \n")[1].integer(), 7);
}

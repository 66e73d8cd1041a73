#include <gtest/gtest.h>

#include "Classes/widgets/ListView.h"
#include "tests/player/player.h"
#include "tests/random_player/entrances.h"

using namespace ZR;

namespace {

constexpr const char* kBook = "CCSoulIllustrationsLayer";
constexpr const char* kPage = "getSoulCollectionForJuXianZhuang";
constexpr ink::Color kDark{35, 35, 35};

void openBook(Player& player) {
    player.show(EVENT_SHOW_ASTROLOGY_LAYER);
    if (player.screen("CCAstrologyLayer")) player.tap("CCAstrologyLayer", "m_pZhenMenu");
    player.wait(0.1);
}

struct SoulBookTest : testing::Test {
    SoulBookTest() {
        player.enterCity();
        openBook(player);
    }

    ink::Node* item(const char* box, int index) const {
        return dynamic_cast<ListView&>(*player.node(kBook, box)->children().front()).GetItem(index);
    }
    ink::Node* card(int index) const { return item("m_pDownBox", index); }
    void turnTo(int country) {
        player.tap(*item("m_pUpBar", country - 1));
        player.wait(0.1);
    }

    Player player{Player::as("old", {1024, 768})};
};

const bool entrance = addEntrance(kBook, [](Player& player, server::Dice&) { openBook(player); });

}  // namespace

TEST_F(SoulBookTest, ShowsAKingdomWithTheUncollectedDark) {
    turnTo(2);
    player.savePicture("soul-book");
    EXPECT_EQ(player.server.count(kPage), 2);
    EXPECT_TRUE(player.reads("蜀国武魂收集率:14/30"));
    EXPECT_EQ(card(9)->color(), ink::kWhite);
    EXPECT_EQ(card(10)->color(), kDark);

    player.press(*card(10));
    EXPECT_EQ(player.server.last("juHunDingSoulShowInfo").text("soulDefId"), "70");
    EXPECT_FALSE(player.node("CCSoulInfoLayer", "m_pControlButtonCharge")->isVisible());
}

TEST_F(SoulBookTest, ARefusedKingdomIsNotLit) {
    player.server.trouble(kPage, {.refusal = 3, .times = 1});
    turnTo(2);
    const auto& wei = dynamic_cast<ink::Sprite&>(*item("m_pUpBar", 0));
    EXPECT_EQ(wei.texture(), ink::Sprite("jz-weiguo1.png").texture());
}

TEST_F(SoulBookTest, KeepsWhatAReplyDoesNotTell) {
    const std::pair<const char*, const char*> replies[] = {
        {R"({"soulDefInfo": [{"soulDefId": 1}], "soulCollectionInfo": {"souls": "1_9"}})", "2/1"},
        {R"({"soulDefInfo": []})", "2/0"},
        {R"({"soulCollectionInfo": {"souls": ""}})", "0/0"},
    };
    for (const auto& [data, rate] : replies) {
        player.reply(PACK_JUXIANZHUANG_TUJIAN_INFO,
                     R"({"code": 1, "data": )" + std::string(data) + "}");
        EXPECT_TRUE(player.reads("魏国武魂收集率:" + std::string(rate))) << data;
    }
}

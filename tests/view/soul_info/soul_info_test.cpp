#include <gtest/gtest.h>

#include "tests/player/player.h"
#include "tests/random_player/entrances.h"

using namespace ZR;

namespace {

constexpr const char* kInfo = "CCSoulInfoLayer";
constexpr const char* kSkill = "CCSkillInfoLayer";

struct SoulInfoTest : testing::Test {
    SoulInfoTest() { player.enterCity(); }

    void open(int id, int source) { player.show(EVENT_SHOW_SOUL_INFO_LAYER, id, source); }
    void openWith(const std::string& reply) {
        player.server.trouble("juHunDingSoulShowInfo", {.reply = reply});
        open(1, 2);
    }
    ink::Node& skill(int place) const {
        return *player.node(kInfo, "m_pMenuSkill")->childByTag(place);
    }
    bool shows(const char* member) const { return player.node(kInfo, member)->isVisible(); }

    Player player{Player::as("old", {1024, 768})};
};

const bool entrance = addEntrance(kInfo, [](Player&, server::Dice& dice) {
    Post(EVENT_SHOW_SOUL_INFO_LAYER, dice.between(1, 36), dice.between(1, 2));
});

}  // namespace

TEST_F(SoulInfoTest, ShowsAnOwnSoulWithItsSkillsInTheOrderOfOpening) {
    open(1, 1);
    player.savePicture("soul-details");
    for (const char* text : {"温酒斩将", "桃园结义:", "与刘备,张飞组合攻击加成15%"})
        EXPECT_TRUE(player.reads(text)) << text;
    EXPECT_EQ(player.text(kInfo, "m_pNameLable") + player.text(kInfo, "m_pLevelLable"), "关羽35");
    EXPECT_TRUE(shows("m_pXing5") && shows("m_pWeaponSprite"));

    for (const char* name : {"神龙狂怒", "一击必杀", "剑雨倾城", "铜墙铁壁"}) {
        player.press(skill(int(player.posted(EVENT_SHOW_SKILL_INFO_LAYER).size())));
        EXPECT_TRUE(player.reads(name)) << name;
        player.savePicture("soul-skill");
        player.tap(kSkill, "m_pMenuClose");
        ASSERT_TRUE(player.waitUntilGone(kSkill));
    }
    player.tap(kInfo, "m_pControlButtonCancle");
    EXPECT_TRUE(player.waitUntilGone(kInfo));
}

TEST_F(SoulInfoTest, LeavesOutWhatHasNoPlace) {
    std::string groups = R"({"effectType": 3, "groupSoulsInfo": [{"soulDefId": 1}, {"soulDefId": 2},
        {"soulDefId": 3}, {"soulDefId": 4}, {"soulDefId": 5}]})";
    for (int i = 0; i < 20; ++i)
        groups += R"(, {"groupName": "soulGroup_2"})";
    openWith(R"({"code": 1, "data": {"level": 77, "stars": 2, "soulGroupInfo": [)" + groups +
             R"(], "soulSkillStatus": {"15": 1, "2": 0, "3": 1, "0": 1, "5": 1}}})");
    EXPECT_EQ(player.text(kInfo, "m_pLevelLable"), "1");
    EXPECT_TRUE(player.reads("与于禁,夏侯恩,曹操,文聘组合"));
    EXPECT_EQ(player.node(kInfo, "m_pCombinations")->children().size(), 8u);
    EXPECT_TRUE(shows("m_pXing2") && !shows("m_pXing3") && !shows("m_pWeaponSprite"));
    EXPECT_FALSE(skill(0).isVisible() || skill(3).isVisible());
    EXPECT_EQ(skill(1).color(), (ink::Color{110, 110, 110}));
    EXPECT_EQ(skill(2).color(), ink::kWhite);
}

TEST_F(SoulInfoTest, ClosesOnAFailureWhoseTipHasNoCode) {
    for (const char* reply : {"{}", "?", R"({"code": 104})"}) {
        openWith(reply);
        EXPECT_FALSE(player.screen(kInfo)) << reply;
    }
    const std::vector<EVENT> tips = player.posted(EVENT_SHOW_TIP_MSG);
    ASSERT_EQ(tips.size(), 2u);
    EXPECT_FALSE(tips.back().Has(1));
}

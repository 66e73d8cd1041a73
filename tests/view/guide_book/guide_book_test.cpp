#include <gtest/gtest.h>

#include "Classes/kernel/KGlobalObject.h"
#include "Classes/view/guide_book/CCRaiderLayer.h"
#include "tests/player/player.h"

using namespace ZR;

namespace {

constexpr const char* kBook = "CCRaiderLayer";

const ink::Node& page() {
    return KGlobalObject::Live<CCRaiderLayer>()->GetTextNode();
}

}  // namespace

TEST(GuideBook, EveryTopicCanBeReadToItsLastLine) {
    Player player;
    player.enterCity();
    player.press("CCBaseMenuTopLayer", "m_pRaiders");
    for (const auto& [name, first] : {std::pair<std::string, std::string>{"JJC", "【如何进入】"},
                                      {"Tip", "【看准第二下】"},
                                      {"LevelUp", "【多攻城】"},
                                      {"RaiseAbility", "【强化武魂】"},
                                      {"Construction", "【中军帐】"},
                                      {"BattleRule", "【出手】"},
                                      {"GetResource", "【铜钱】"}}) {
        SCOPED_TRACE(name);
        player.tap(kBook, "m_pMenu" + name);
        EXPECT_TRUE(player.node(kBook, "m_pMenuItem" + name + "Selected")->isVisible());
        EXPECT_EQ(dynamic_cast<ink::Label&>(*page().children().at(0)).text(), first);
        player.drag({600, 300}, {600, 100});
        EXPECT_EQ(page().position().y, 420);
        player.savePicture("book-" + name);

        player.drag({600, 20}, {600, 620});
        EXPECT_GE(page().position().y, 420);
        const auto& last = dynamic_cast<ink::Label&>(*page().children().back());
        const std::string written = last.text().substr(0, last.text().find_last_not_of('\n') + 1);
        EXPECT_GE(page().position().y + last.position().y, last.contentSizeOf(written).height);
        for (const auto& label : page().children())
            EXPECT_LE(label->contentSize().width, 640);
    }
    player.tap(kBook, "m_pMenuClose");
    EXPECT_TRUE(player.waitUntilGone(kBook));
}

TEST(GuideBook, OnlyTheArenaOpensItAtAnotherTopic) {
    for (const int topic : {6, 3}) {
        Player player;
        player.show(EVENT_SHOW_RAIDER_LAYER, topic);
        EXPECT_EQ(player.reads("积分与排名"), topic == 6);
        EXPECT_EQ(player.node(kBook, "m_pMenuItemGetResourceSelected")->isVisible(), topic != 6);
    }
}

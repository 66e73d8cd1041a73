#pragma once

#include <gtest/gtest.h>

#include <string>

#include "Classes/kernel/KGlobalObject.h"
#include "Classes/view/strengthen/PagedGrid.h"
#include "Classes/widgets/SoulSprites.h"
#include "Classes/widgets/StoneSprites.h"
#include "server/rules/state.h"
#include "tests/player/player.h"

inline constexpr const char* kFrame = "CCStrongBgLayer";
inline constexpr const char* kDragon = "CCStrongDragonLayer";
inline constexpr const char* kSouls = "CCStrongWeaponLayer";
inline constexpr const char* kBuild = "CCStoneCreateLayer";
inline constexpr const char* kStatues = "CCStoneStrongLayer";
inline constexpr const char* kAllInOne = "CCStrongLayer";
inline constexpr const char* kStrongPrompt = "CCStrongPromptLayer";

// The old hand in his city, and the hands with which he works the strengthening screens.
struct StrengthenStage : testing::Test {
    explicit StrengthenStage(ink::Size window = {1136, 640})
        : player(Player::as("old", window)), me(player.enterCity()) {}

    void openFrame() {
        player.show(ZR::EVENT_SHOW_STRONG_LAYER);
        screen = kDragon;
    }
    void openTab(const char* caption, const char* content) {
        if (!player.screen(kFrame)) openFrame();
        player.tapText(caption);
        player.wait(0.3);
        screen = content;
    }
    void press(const char* caption) {
        player.tapText(caption);
        player.wait(0.3);
    }
    void tapBall(int number, const char* host = kFrame) {
        player.tap(host, "m_pBall" + std::to_string(number));
        player.wait(0.1);
    }
    void turn(int step) {
        player.press(*player.node(screen, "m_pTurnPageMenu")->children().at(step > 0));
    }

    ink::Point middleOf(const char* member) const {
        return ::middleOf(*player.node(screen, member));
    }
    ink::Point cell(int index) const {
        const ink::Point first = middleOf("m_pRightPosition1");
        const ink::Point across = middleOf("m_pRightPosition2") - first;
        const ink::Point down = middleOf("m_pRightPosition3") - first;
        const int row = index / 4;
        return first + across * float(index % 4) + down * float(row);
    }
    void tapCell(int index) {
        player.tap(cell(index));
        player.wait(0.15);
    }
    void makeMain(int index) {
        player.drag(cell(index), middleOf("m_pStoneSprite"));
        player.wait(0.2);
    }
    // The ids of all heads and statues that stand at a place, joined by "+".
    std::string idsAt(ink::Point place, const ink::Node* node = nullptr) const {
        if (!node) node = player.screen(screen);
        std::string ids;
        if ((node->parent()->toWindow(node->position()) - place).length() < 1) {
            if (auto* head = dynamic_cast<const ZR::MySoulTopSprite*>(node)) ids = head->GetSouId();
            if (auto* statue = dynamic_cast<const ZR::StoneSprite*>(node))
                ids = statue->GetStoneId();
        }
        for (const ink::Ref<ink::Node>& child : node->children()) {
            const std::string more = idsAt(place, child.get());
            ids += (ids.empty() || more.empty() ? "" : "+") + more;
        }
        return ids;
    }
    std::string idOnCell(int index) const { return idsAt(cell(index)); }
    std::string text(const char* member) const { return player.text(screen, member); }
    // What the level's digits show.
    std::string digits() const {
        for (const auto& child : player.node(screen, "m_pGradeSprite")->parent()->children()) {
            const auto* label = dynamic_cast<ink::DigitLabel*>(child.get());
            if (label && label->isVisible()) return label->text();
        }
        return "";
    }
    // The reply says no more than that it worked. The page is not read anew, which could mend it.
    void feedWithBareReply(ZR::PackId pack) {
        player.holdReplies();
        player.tapText("强  化");
        player.reply(pack, R"({"code":1})");
        player.wait(0.3);
    }
    std::string sent(const char* act, const char* parameter) {
        return player.server.last(act).text(parameter);
    }
    void answer(const char* act, const std::string& reply) {
        player.server.trouble(act, {.reply = reply, .times = 1});
    }
    void closeTip() { player.press("CCTipLayer", "m_pCloseMenu"); }

    Player player;
    ZR::PlayerData& me;
    const char* screen = kDragon;  // with the panel that is worked
};

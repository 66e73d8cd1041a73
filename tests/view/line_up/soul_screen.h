#pragma once

#include <gtest/gtest.h>

#include <map>
#include <string>
#include <vector>

#include "Classes/kernel/KGlobalObject.h"
#include "Classes/records/SoulInfo.h"
#include "Classes/widgets/SoulSprites.h"
#include "server/rules/line_up.h"
#include "server/rules/souls.h"
#include "tests/player/player.h"

// What the tests of the two screens that arrange souls share. The old hand has the souls 1 to 5 on
// his balls, 6 to 13 and 16 in the aid area and 31 more in the storehouse, from 14 on.
struct SoulScreenTest : testing::Test {
    using Balls = std::map<int, int>;  // the soul's id by its ball

    explicit SoulScreenTest(const char* screen) : screenName(screen) {}

    ink::Node& node(const std::string& member) const { return *player.node(screenName, member); }
    void press(const std::string& member) { player.press(screenName, member); }
    std::vector<ZR::MySoulTopSprite*> headsOf(int soul, const char* screen = nullptr) const {
        std::vector<ZR::MySoulTopSprite*> heads;
        collect(*player.screen(screen ? screen : screenName), std::to_string(soul), heads);
        return heads;
    }
    ZR::MySoulTopSprite& head(int soul) const { return *headsOf(soul).at(0); }

    // The line-up, on which the game, the city's bar and the server have to agree, down to the
    // souls' values.
    Balls lineUp() const {
        const server::PlayerState saved = player.server.player();
        Balls known, kept, shownAttack, attack;
        for (const ZR::SoulInfo& soul : ZR::Game().m_SoulInfos) {
            known[soul.m_OrderId] = std::stoi(soul.m_SoulId);
            shownAttack[soul.m_OrderId] = soul.m_AttackMax;
        }
        for (const server::Soul& soul : soulsAt(saved, server::Position::Ball)) {
            kept[soul.ball] = soul.id;
            attack[soul.ball] = soulStrength(saved, soul).attackMax;
            const auto heads = headsOf(soul.id, "CCBaseMenuBottomLayer");
            EXPECT_TRUE(heads.size() == 1 && heads[0]->GetOrderId() == soul.ball) << soul.id;
        }
        EXPECT_EQ(known, kept);
        EXPECT_EQ(shownAttack, attack);
        EXPECT_EQ(known.size(), ZR::Game().m_SoulInfos.size());
        return known;
    }
    server::Position positionOf(int soul) const {
        server::PlayerState kept = player.server.player();
        return findSoul(kept, soul).position;
    }

    const char* screenName;
    Player player{Player::as("old")};
    ZR::PlayerData& me = player.enterCity();

  private:
    static void collect(const ink::Node& parent, const std::string& soul,
                        std::vector<ZR::MySoulTopSprite*>& heads) {
        for (const auto& child : parent.children()) {
            auto* head = dynamic_cast<ZR::MySoulTopSprite*>(child.get());
            if (head && head->GetSouId() == soul) heads.push_back(head);
            collect(*child, soul, heads);
        }
    }
};

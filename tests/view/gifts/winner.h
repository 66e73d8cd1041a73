#pragma once

#include <gtest/gtest.h>

#include "Classes/dispatch/Purse.h"
#include "Classes/kernel/KGlobalObject.h"
#include "server/rules/state.h"
#include "tests/player/player.h"

// Winner is an old hand in his city, with fixed dice, who is about to be given things.
class Winner : public Player {
  public:
    explicit Winner(ink::Size window = kAllWindows[0], server::Clock::Source clock = {})
        : Player(options(window, std::move(clock))), width_(int(window.width)) {
        enterCity();
    }

    void keepPicture(const std::string& name) { savePicture(name + "-" + std::to_string(width_)); }
    // By its X.
    void dismiss(const char* window) {
        wait(0.3);
        press(window, "m_pCloseMenu");
    }

    // The client credits rewards by itself.
    void expectPursesAgree() {
        const ZR::PlayerData& mine = ZR::GetPlayerData();
        const server::Resources kept = server.player().purse;
        EXPECT_EQ(std::tie(mine.m_Money, mine.m_Gold, mine.m_Wood, mine.m_Mineral),
                  std::tie(kept.money, kept.gold, kept.wood, kept.mineral));
    }

  private:
    static Options options(ink::Size window, server::Clock::Source clock) {
        Options options = as("old", window);
        options.server.seed = 3;
        options.server.clock = std::move(clock);
        return options;
    }

    int width_;
};

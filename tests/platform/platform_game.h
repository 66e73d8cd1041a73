#pragma once

#include <gtest/gtest.h>

#include <algorithm>
#include <string>
#include <vector>

#include "Classes/dispatch/GameEventProcessCenter.h"
#include "Classes/kernel/Post.h"
#include "engine/log.h"
#include "tests/player/player.h"

// The game with its platform started and its scene gone: events open nothing and are only noted.
class PlatformGame : public testing::Test {
  protected:
    PlatformGame() {
        ZR::GameEventProcessCenter::g_pScene = {};
        ink::setLogListener([this](std::string_view line, bool) { (log += line) += '\n'; });
        ZR::Post(ZR::EVENT_SDK_INIT);
        player.wait(0.1);
        forget();
    }
    ~PlatformGame() override { ink::setLogListener({}); }

    // The events since the last forget(), as "id argument".
    std::vector<std::string> events() const {
        std::vector<std::string> lines;
        for (std::size_t i = forgotten_; i < player.posted().size(); ++i) {
            const ZR::EVENT& event = player.posted()[i];
            lines.push_back(std::to_string(event.id) + (event.Has(0) ? " " : "") + event.Text(0));
        }
        return lines;
    }
    void forget() { forgotten_ = player.posted().size(); }
    bool waitForEvent(const std::string& event) {
        return player.waitFor([&] {
            const std::vector<std::string> all = events();
            return std::find(all.begin(), all.end(), event) != all.end();
        });
    }

    std::string log;
    Player player;

  private:
    std::size_t forgotten_ = 0;
};

#include <gtest/gtest.h>

#include "Classes/dispatch/ScreenRegistry.h"
#include "engine/layout.h"
#include "tests/player/player.h"

// Every screen's layout names only what the screen knows, all that it needs, and pictures that
// exist.
TEST(Layouts, FitTheirScreens) {
    const Player player;
    for (const auto& screen : ZR::ScreenRegistry::Instance().Entries()) {
        if (screen.layout.empty()) continue;
        for (const std::string& fault :
             ink::checkLayout(screen.layout, screen.create, screen.name)) {
            ADD_FAILURE() << fault;
        }
    }
}

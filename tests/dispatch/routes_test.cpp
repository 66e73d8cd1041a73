#include <gtest/gtest.h>

#include "Classes/dispatch/EventTables.h"
#include "Classes/dispatch/ScreenRegistry.h"
#include "tests/player/player.h"

using namespace ZR;

// Screens and services register themselves, so nothing else notices one that has dropped out. The
// tables would hide a handler that somebody registered for one of their events.
TEST(Routes, EveryEventHasEitherATableOrAHandler) {
    Player player(Player::as("old"));
    player.enterCity();
    player.holdReplies();
    for (unsigned id = 0; id < kEventCount; ++id) {
        const bool hasHandler = !ScreenRegistry::Instance().Routes(EventId(id)).empty();
        EXPECT_NE(HandleByTables(EVENT{id}), hasHandler) << "event " << id;
    }
}

TEST(Routes, EveryPackHasAReceiver) {
    for (unsigned id = 0; id < kPackCount; ++id) {
        if (id == 12 || id == 26) continue;  // unused, but by the screens of tests
        EXPECT_FALSE(ScreenRegistry::Instance().Routes(PackId(id)).empty()) << "pack " << id;
    }
}

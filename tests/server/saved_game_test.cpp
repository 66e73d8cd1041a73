#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <climits>
#include <filesystem>

#include "server/rules/activities.h"
#include "server/rules/army.h"
#include "server/rules/buildings.h"
#include "server/rules/campaign.h"
#include "server/rules/cauldron.h"
#include "server/rules/fight.h"
#include "server/rules/gauntlet.h"
#include "server/rules/gifts.h"
#include "server/rules/messages.h"
#include "server/rules/player.h"
#include "server/rules/souls.h"
#include "server/rules/vip.h"
#include "server/web/command.h"
#include "server/web/saved_shape.h"
#include "tests/server/local_time.h"
#include "tests/server/visitor.h"
#include "tests/temp_folder.h"
#include "tests/unreadable.h"

using namespace server;
namespace fs = std::filesystem;

namespace {

class SavedGameTest : public testing::Test {
  protected:
    SavedGameTest() {
        options.stateFile = folder.path() / "game.json";
        options.prepare = [](PlayerState& player) { player.stamina.points = 50; };
    }

    // Buys stamina once for 20 of the first 200 gold.
    void play() const {
        GameServer server(options);
        Visitor visitor(server);
        visitor.login();
        EXPECT_EQ(visitor.code("addHp"), 1);
    }

    int savedGold() const {
        GameServer server(options);
        Visitor(server).login();
        return server.player().purse.gold;
    }

    const TempFolder folder;
    Options options;
};

Json::Value scribble(Call& call) {
    call.shared().chat.push_back({call.now(), 1, "somebody", "hello"});
    if (call.has("refused")) throw Refusal{BadRequest};
    Json::Value data;
    data["lines"] = int(call.shared().chat.size());
    return data;
}

const Commands commands{{"scribble", scribble}};

}  // namespace

// As the first release wrote it: only what had been touched, nulls, ids as texts, no positions.
TEST_F(SavedGameTest, OneOfTheFirstReleaseStillLoads) {
    folder.put("game.json", R"({"players": {"1/tester": {
        "kind": "new", "userId": "10001", "avatarId": 4, "name": "卧龙", "guideStep": 2147483647,
        "purse": {"gold": 7, "mineral": 8, "money": 9, "wood": 10},
        "lumberMill": {"collect": {"ends": null}, "collectGold": 4, "level": 3, "upgrade": null},
        "soulManor": {"level": 1, "slot": 5},
        "today": {"addHp": null, "date": "2014-05-01"},
        "statistics": {"stonefighterNumber": 1},
        "gauntlet": {"isGameOver": 1, "stageComplete": 2},
        "ground": "0_2_1_0_0_0_2_0_0_0_0_0_0_0_1_0_0_0",
        "statues": [{"exp": 0, "level": 1, "onGround": 1, "stoneFighterDefId": 1,
                     "stoneFighterId": "1", "x": 3, "y": 2}],
        "dragonBones": [{"attack": 5, "dragonBoneId": "1", "level": 2, "orderId": 1}],
        "souls": [{"exp": 0, "level": 1, "orderId": 1, "soulDefId": 6, "soulId": "1"},
                  {"exp": 0, "level": 1, "orderId": 0, "soulDefId": 83, "soulId": "9"}]}}})");
    GameServer server(options);
    const ink::Json login = Visitor(server).login();
    EXPECT_EQ(login.text("userId"), "10001");
    EXPECT_EQ(login.integer("guideStep"), 40);

    PlayerState player = server.player();
    EXPECT_EQ(player.name, "卧龙");
    EXPECT_EQ(player.purse, (Resources{9, 7, 10, 8}));
    EXPECT_EQ(player.building(BuildingKind::LumberMill).level, 3);
    EXPECT_EQ(player.innRooms, 5);
    EXPECT_EQ(player.gauntlet.stageComplete, 2);  // the defeat was on another day
    EXPECT_EQ(player.weeds[1], 2);
    EXPECT_EQ(player.statues.at(0).cell, (Cell{3, 2}));
    EXPECT_EQ(player.bones.at(0).level, 2);
    EXPECT_EQ(soulsAt(player, Position::Ball).at(0).kind, 6);
    EXPECT_EQ(player.collection, (std::set{6, 83}));
    EXPECT_GT(gainSoul(player, 1).id, 9);
    EXPECT_FALSE(player.pieces.empty());  // first values for what came later
}

// Some of these once kept the server busy for ever, others ended it.
TEST_F(SavedGameTest, AbsurdFiguresAreBounded) {
    for (const int absurd : {INT_MAX, -71, INT_MIN}) {
        SCOPED_TRACE(absurd);
        PlayerState player = firstState("old");
        player.level = player.vipLevel = player.innRooms = absurd;
        player.campaign.stageComplete = player.gauntlet.stageComplete = absurd;
        for (Building& building : player.buildings)
            building.level = absurd;
        for (Soul& soul : player.souls)
            soul.level = absurd;
        for (Bone& bone : player.bones)
            bone.level = absurd;
        for (Statue& statue : player.statues)
            statue.level = absurd;
        player = loadPlayer(savePlayer(player));

        EXPECT_EQ(openRegions(player).size(), absurd > 0 ? 13u : 1u);
        EXPECT_EQ(player.innRooms, absurd > 0 ? 60 : 0);
        EXPECT_EQ(player.statues[0].level, absurd > 0 ? 999 : 1);
        gainExperience(player, 1);
        gainVipExperience(player, 1);
        EXPECT_EQ(player.vipLevel, absurd > 0 ? 12 : 3);
        fight::simulate(armyOf(player), armyOf(player), 20, 1);
        fight::simulate(gauntletArmy(player.gauntlet.stageComplete), armyOf(player), 20, 1);
    }
}

TEST_F(SavedGameTest, OneOfAnotherShapeIsPutAside) {
    const char* const broken[] = {"{", "[]", R"({"players": 5})", R"({"players": {"1/a": {}}})",
                                  R"({"players": {"1/a": {"kind": "new", "souls": 3}}})"};
    for (const char* text : broken) {
        SCOPED_TRACE(text);
        folder.put("game.json", text);
        EXPECT_EQ(savedGold(), 200);
    }
    EXPECT_EQ(fs::file_size(folder.path() / "game.json.broken"), 1u);
    EXPECT_TRUE(fs::exists(folder.path() / "game.json.broken5"));
}

TEST_F(SavedGameTest, OneThatCannotBeReadStaysWhereItIs) {
    play();
    fs::remove(options.stateFile.string() + ".lock");
    {
        const Unreadable unreadable(options.stateFile);
        EXPECT_THAT([&] { GameServer server(options); }, testing::ThrowsMessage<std::runtime_error>(
                                                             testing::HasSubstr("can't be read")));
    }
    EXPECT_EQ(savedGold(), 180);
}

TEST_F(SavedGameTest, ALinkToOneStaysALink) {
    const fs::path link = options.stateFile;
    fs::create_symlink("elsewhere.json", link);
    play();
    EXPECT_TRUE(fs::is_symlink(link));
    options.stateFile = folder.path() / "elsewhere.json";
    EXPECT_EQ(savedGold(), 180);
}

TEST_F(SavedGameTest, NeedsNoFolderInItsName) {
    const fs::path before = fs::current_path();
    fs::current_path(folder.path());
    options.stateFile = "game.json";
    play();
    EXPECT_EQ(savedGold(), 180);
    fs::current_path(before);
}

TEST_F(SavedGameTest, IsPutAsideOnlyByAServerThatRuns) {
    play();
    Options anew = options;
    anew.beginAnew = true;
    {
        const GameServer holdsTheFile(options);
        EXPECT_THROW(GameServer{anew}, std::runtime_error);
    }
    const GameServer holdsThePort;
    anew.port = std::stoi(holdsThePort.url().substr(holdsThePort.url().rfind(':') + 1));
    EXPECT_THROW(GameServer{anew}, std::runtime_error);
    EXPECT_EQ(savedGold(), 180);

    options.beginAnew = true;
    EXPECT_EQ(savedGold(), 200);
    EXPECT_EQ(savedGold(), 200);
    options.beginAnew = false;
    for (const auto& [kept, gold] : {std::pair{"game.json.kept", 180}, {"game.json.kept2", 200}}) {
        options.stateFile = folder.path() / kept;
        EXPECT_EQ(savedGold(), gold) << kept;
    }
}

// Once the machine's clock is put right, they are as if it had always been so.
TEST_F(SavedGameTest, AClockThatWasAheadLengthensNoWait) {
    const Time now = localTime(1, 9);
    const auto waitsOfGameBegunAt = [now](Time time) {
        PlayerState player = firstState("old");
        Dice dice(1);
        catchUp(player, time);
        collect(player, BuildingKind::SupplyCamp, time);
        upgrade(player, BuildingKind::LumberMill, Payment::Gold, time);
        summon(player, 1, time, dice);
        worship(player, time);
        askGameMaster(player, "?", time);
        catchUp(player, now);
        EXPECT_NE(answerOfGameMaster(player, now + secondsPerHour), "");
        return std::vector{player.building(BuildingKind::SupplyCamp).collectRest.ends,
                           player.building(BuildingKind::LumberMill).upgradeRest.ends,
                           player.cauldron.rest.ends, player.worship.rest.ends,
                           player.stamina.since};
    };
    EXPECT_EQ(waitsOfGameBegunAt(now + 8 * secondsPerHour), waitsOfGameBegunAt(now));
}

// After an empty battery, or in a virtual machine that has just been woken.
TEST_F(SavedGameTest, ACommandAtTheWrongTimeTakesNothingAway) {
    const Time now = localTime(10, 9);
    for (const int days : {-3, 3}) {
        SCOPED_TRACE(days);
        PlayerState player = firstState("old");
        Dice dice(1);
        const auto playAt = [&](Time time) {
            player = loadPlayer(savePlayer(player));
            catchUp(player, time);
            lookIntoInn(player, time, dice);
            showLoginPrize(player, time);
            claimLoginPrize(player);
        };
        player.lastLoginPrize = {2, "2014-05-09"};
        player.arena.log = {{.id = 1, .time = now - secondsPerHour}};
        playAt(now);
        const std::vector<Guest> guests = guestsAt(player, now);
        EXPECT_FALSE(guests.empty());
        player.today.arenaWins = 7;

        playAt(now + days * secondsPerDay);
        catchUp(player, now);
        EXPECT_EQ(player.today.arenaWins, 7);
        const Time later = now + 20 * secondsPerHour;
        playAt(later);
        EXPECT_GE(player.lastLoginPrize.day, 4);
        EXPECT_EQ(player.arena.log.at(0).time, now - secondsPerHour);
        for (const Guest& guest : guests)
            EXPECT_EQ(std::ranges::count(guestsAt(player, later), guest), 1);
    }
}

TEST_F(SavedGameTest, WhatCannotBeWrittenIsRefused) {
    GameServer server(options);
    Visitor visitor(server);
    visitor.login();
    const fs::path unfinished = options.stateFile.string() + ink::kUnfinishedEnding;
    fs::create_directory(unfinished);
    EXPECT_EQ(visitor.code("addHp"), OutOfService);
    fs::remove(unfinished);
    EXPECT_EQ(visitor.data("addHp").integer("gold"), 180);
}

TEST_F(SavedGameTest, WhatPlayersShareIsKeptUnlessRefused) {
    int lines = 0;
    for (const char* user : {"one", "another"}) {
        GameServer server(options);
        Visitor visitor(server);
        visitor.login(user);
        EXPECT_EQ(visitor.code("scribble", {"refused=1"}), BadRequest);
        EXPECT_EQ(visitor.data("scribble").integer("lines"), ++lines);
    }
}

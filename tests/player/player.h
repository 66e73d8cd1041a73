#pragma once

#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "Classes/dispatch/Screen.h"
#include "Classes/records/PlayerData.h"
#include "engine/geometry.h"
#include "server/game_server.h"
#include "tests/temp_folder.h"

// Player plays the whole game in a test: the real client in a window that nobody sees, against a
// real local game server. It begins on an empty scene, so events open their screens at once. Time
// moves only while it waits. It taps, drags and types what it names by screen and layout member:
//
//   Player player;
//   player.open("CCSetInfoLayer");
//   player.tap("CCSetInfoLayer", "m_pMenuClose");
//   EXPECT_TRUE(player.waitUntilGone("CCSetInfoLayer"));
class Player {
  public:
    struct Options {
        ink::Size window{1136, 640};
        server::Options server;
    };

    Player() : Player(Options{}) {}
    explicit Player(const Options& options);
    ~Player();
    Player(const Player&) = delete;
    Player& operator=(const Player&) = delete;

    server::GameServer server;

    // Logs in on the server without the screens that lead there. What else is known of the player
    // is for the test to fill in.
    ZR::PlayerData& logIn();
    // Starts as the program does: platform, start screen and all that follows.
    void launch();
    // Puts one screen on an otherwise empty scene.
    ZR::Screen* open(std::string_view screen);

    // Lets the game run for so long, or until something holds; false when it never did. Replies of
    // the server come in real time, so a wait for them costs some.
    void wait(double seconds);
    bool waitFor(const std::function<bool()>& condition);
    bool waitForScreen(std::string_view screen);
    bool waitUntilGone(std::string_view screen);

    // The newest screen of that class on the scene, or null.
    ZR::Screen* screen(std::string_view name) const;
    // A node that the screen's layout bound to a member name, or null.
    ink::Node* node(std::string_view screen, std::string_view member) const;
    // Whether any label that is seen shows this text.
    bool reads(std::string_view text) const;

    // The events so far, or those of one kind, oldest first; also those whose screens aren't built.
    const std::vector<ZR::EVENT>& posted() const { return events_; }
    std::vector<ZR::EVENT> posted(ZR::EventId event) const;

    // A tap into the middle of a node; of a menu, onto its first item, or the one with that tag.
    // A node that isn't there fails the test.
    void tap(std::string_view screen, std::string_view member, int itemTag = ink::kNoTag);
    void tapText(std::string_view text);  // into the middle of the label that shows it
    void tap(ink::Point inWindow);
    void drag(ink::Point from, ink::Point to, int frames = 10);
    void type(std::string_view text);  // into the box that is open for typing

    // Writes what is seen now to <build>/pictures/<name>.png, for people to look at.
    void savePicture(std::string_view name) const;

  private:
    TempFolder folder_;
    std::vector<ZR::EVENT> events_;
};

#pragma once

#include <chrono>
#include <functional>
#include <memory>
#include <set>
#include <string>
#include <string_view>
#include <vector>

#include "Classes/dispatch/Screen.h"
#include "Classes/kernel/DATA_PACK.h"
#include "Classes/kernel/Post.h"
#include "Classes/records/PlayerData.h"
#include "engine/geometry.h"
#include "server/game_server.h"
#include "tests/temp_folder.h"

class RequestWatch;

// The windows that the layouts were made for.
inline constexpr ink::Size kAllWindows[] = {{1136, 640}, {960, 640}, {1024, 768}};

ink::Point middleOf(const ink::Node& node);  // in the window

// Player plays the whole game in a test: the real client in a window that nobody sees, against a
// real local game server. It begins on an empty scene, so events open their screens at once. Each
// run is like the last: chance has a fixed seed, time moves only while it waits, for the server's
// clock as for the game's, and a reply comes in the frame after its request however busy the
// machine is. It taps, drags and types what it names by screen and layout member:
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

    // For a player of this kind of the server's data: `Player player(Player::as("old"))`.
    static Options as(std::string kind, ink::Size window = {1136, 640});

    Player() : Player(Options{}) {}
    explicit Player(const Options& options);
    ~Player();
    Player(const Player&) = delete;
    Player& operator=(const Player&) = delete;

    server::GameServer server;

    // Logs in on the server without the screens that lead there. What else is known of the player
    // is for the test to fill in. Here and in enterCity() today's login prize and VIP gift are
    // over.
    ZR::PlayerData& logIn();
    // Logs in and arrives in the home city: with the server's constants, a role, the guide behind
    // him and no pop-up in the way.
    ZR::PlayerData& enterCity();
    // Starts as the program does: platform, start screen and all that follows.
    void launch();
    // Puts one screen on an otherwise empty scene.
    ZR::Screen* open(std::string_view screen);

    // Lets the game run for so long, or until something holds; false when it still doesn't after
    // three minutes of the game's time.
    void wait(double seconds);
    bool waitFor(const std::function<bool()>& condition);
    bool waitForScreen(std::string_view screen);
    bool waitUntilGone(std::string_view screen);
    // Has the window minimised for so long: time passes without a frame.
    void minimise(std::chrono::seconds time);

    // While held, requests stay on their way: neither the server sees them nor does a reply come.
    void holdReplies(bool held = true) { holdsReplies_ = held; }
    // Hands a written reply to the live screen that takes this pack, and lets a frame pass.
    void reply(ZR::PackId pack, const std::string& text);

    // The newest screen of that class on the scene, or null.
    ZR::Screen* screen(std::string_view name) const;
    // A node that the screen's layout bound to a member name, or null.
    ink::Node* node(std::string_view screen, std::string_view member) const;
    // What such a label reads. One that isn't there fails the test.
    std::string text(std::string_view screen, std::string_view member) const;
    // Whether any label that is seen shows this text.
    bool reads(std::string_view text) const;

    // The requests so far that were sent as commands.
    const std::set<std::string>& commands() const;

    // The events so far, or those of one kind, oldest first.
    const std::vector<ZR::EVENT>& posted() const { return events_; }
    std::vector<ZR::EVENT> posted(ZR::EventId event) const;
    void forgetPosted() { events_ = std::vector<ZR::EVENT>(); }

    // A tap into the middle of a node; of a menu, onto its first item, or the one with that tag.
    // A node that isn't there fails the test.
    void tap(std::string_view screen, std::string_view member, int itemTag = ink::kNoTag);
    void tapText(std::string_view text);  // into the middle of the label that shows it
    void tap(const ink::Node& node);
    void tap(ink::Point inWindow);
    // Taps like any tap(), or posts an event, and waits until what that opens has popped up.
    template <class... Target>
    void press(const Target&... target) {
        tap(target...);
        wait(kPopUpTime);
    }
    template <class... Arguments>
    void show(ZR::EventId event, const Arguments&... arguments) {
        ZR::Post(event, arguments...);
        wait(kPopUpTime);
    }
    // From now on each tap is a row of four clicks.
    void clickImpatiently() { isImpatient_ = true; }
    // Taps and drags look first: what the last one has changed is seen before the next begins
    // there. This is a click of a hand that doesn't.
    void click(ink::Point inWindow);
    void drag(ink::Point from, ink::Point to, int frames = 10);
    void type(std::string_view text);  // into the box that is open for typing

    // Writes what is seen now to <build>/pictures/<name>.png, for people to look at.
    void savePicture(std::string_view name) const;

  private:
    static constexpr double kPopUpTime = 0.5;

    void look(ink::Point inWindow);

    TempFolder folder_;
    std::vector<ZR::EVENT> events_;
    bool holdsReplies_ = false;
    bool isImpatient_ = false;
    bool skipsPopUps_ = false;
    std::unique_ptr<RequestWatch> watch_;
};

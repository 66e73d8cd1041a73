#include "tests/random_player/random_player.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <cstdio>
#include <map>

#include "Classes/dispatch/GameEventProcessCenter.h"
#include "Classes/kernel/KGlobalObject.h"
#include "engine/director.h"
#include "engine/log.h"
#include "engine/text_field.h"
#include "engine/touch.h"
#include "engine/window.h"
#include "tests/random_player/entrances.h"
#include "tests/resources.h"

using namespace ZR;

namespace {

constexpr std::int64_t kFirstDay = 1'700'000'000;
constexpr int kHour = 3600;
constexpr int kDay = 24 * kHour;
constexpr int kStepsOfRound = 50;
constexpr int kStepsAstray = 15;  // away from the screens of the plan, until he is brought back
constexpr int kStepsByArrowAlone = 200;
constexpr int kStepsPerDrawing = 25;
constexpr std::size_t kStepsInReport = 20;
constexpr double kPopUpTime = 0.3;

std::string textOf(ink::Point place) {
    return std::to_string(int(place.x)) + "," + std::to_string(int(place.y));
}

}  // namespace

RandomPlayer::RandomPlayer(const Plan& plan)
    : plan_(plan),
      dice_(plan.seed),
      watchdog_([this](std::string_view cause) { report(cause, diary_.size()); }),
      player_(setUp()) {
    // Trouble that he asks for may never meet a reply; only the server knows what it has spoiled.
    ink::setLogListener([this](std::string_view line, bool) {
        if (line.starts_with("spoiled by seed")) ++spoiledReplies_;
    });
}

RandomPlayer::~RandomPlayer() {
    ink::setLogListener({});
}

Player::Options RandomPlayer::setUp() {
    const char* drawn = dice_.chance(65) ? "old" : "new";
    if (plan_.screens.empty() && dice_.chance(15)) drawn = "novice";
    const std::string kind = plan_.kind.empty() ? drawn : plan_.kind;
    const ink::Size window = dice_.pick(kAllWindows);
    who_ = "the " + kind + " player, window " + textOf({window.width, window.height});

    const std::int64_t start = kFirstDay + dice_.below(kDay);
    Player::Options options = Player::as(kind, window);
    isNovice_ = kind == "novice";
    if (isNovice_) {
        constexpr int reportedSteps[] = {0, 0, 2, 5, 6, 12, 15, 16, 20, 23, 28, 31, 32};
        options = Novice::at(dice_.pick(reportedSteps), window);
    }
    options.server.seed = plan_.seed;
    options.server.clock = [start] { return start; };
    return options;
}

// --- The game -----------------------------------------------------------------------------------

void RandomPlayer::play() {
    const bool fromLaunch = isNovice_ || (plan_.screens.empty() && dice_.chance(25));
    if (isNovice_) {
        note("logs in and meets the guide");
        ASSERT_TRUE(player_.comeIn());
    } else if (fromLaunch) {
        note("launches the game");
        player_.launch();
    } else {
        Post(EVENT_SDK_INIT);
    }
    for (int left = plan_.steps; left > 0;) {
        if (!fromLaunch) enter();
        left -= playRound(std::min(left, kStepsOfRound));
        const std::size_t played = diary_.size();
        if (findWayOut()) continue;
        report("a lock-up", played);
        ADD_FAILURE() << "seed " << plan_.seed << " ends in a lock-up";
        return;
    }
}

void RandomPlayer::enter() {
    if (!isInCity()) {
        note("enters the city");
        mendServer();
        if (Novice::isGuided()) Post(EVENT_GC_STOP_GUIDE);
        player_.enterCity();
    }
    const std::vector<std::string> screens = plan_.screens.empty() ? screensNamed() : plan_.screens;
    const std::string& screen = dice_.pick(screens);
    hasSeenHome_ = screen != "CCBeginLayer";
    if (dice_.chance(20)) makeTrouble();  // for its very first request
    note("goes to " + screen);
    enterScreen(screen, player_, dice_);
    wait(kPopUpTime);
}

// Answers how many of the steps he has taken.
int RandomPlayer::playRound(int steps) {
    const auto isLive = [this](const std::string& name) { return player_.screen(name); };
    int astray = 0;
    for (int step = 1; step <= steps; ++step) {
        if (lateSteps_ > 0 && --lateSteps_ == 0) player_.holdReplies(false);
        if (dice_.chance(plan_.trouble)) makeTrouble();
        act();
        if (step % kStepsPerDrawing == 0) checkDrawing();
        if (plan_.screens.empty() || isNovice_) continue;
        astray = std::ranges::any_of(plan_.screens, isLive) ? 0 : astray + 1;
        if (astray >= kStepsAstray) return step;
        if (astray > 0 && isInCity()) enter();
    }
    return steps;
}

// Where only what changes is drawn, a frame must look as if it were drawn whole.
void RandomPlayer::checkDrawing() {
    ink::Window& window = ink::Window::instance();
    for (int frame = 0; frame < 3; ++frame) {
        window.draw();
        wait(0.02);
    }
    const ink::Snapshot changed = window.snapshot();
    window.drawAllAnew();
    if (changed.pixels == window.snapshot().pixels) return;
    const std::string picture = "random-" + std::to_string(plan_.seed) + "-changed.png";
    changed.save(pictureFolder() / picture);
    report("a trace of an older frame, see " + picture, diary_.size());
    ADD_FAILURE() << "seed " << plan_.seed << " leaves a trace of an older frame";
}

void RandomPlayer::act() {
    if (ink::TextInput::instance().focused() && dice_.chance(40)) return type();
    if (Novice::isGuided() && dice_.chance(30) && followGuide()) return;
    const int lot = dice_.below(100);
    if (lot < 68) {
        tap(anyTarget());
        // Mostly he sees what a tap has opened before he taps again.
        wait(dice_.chance(75) ? kPopUpTime : 0.02 * dice_.below(8));
    } else if (lot < 74) {
        tap({{{0, 0}, ink::Director::instance().winSize()}, "the window"});
    } else if (lot < 80) {
        tapTwice();
    } else if (lot < 86) {
        doubleClick();
    } else if (lot < 93) {
        drag();
    } else if (lot < 98) {
        const int seconds = dice_.between(1, dice_.chance(80) ? 3 : 20);
        note("waits " + std::to_string(seconds) + " s");
        wait(seconds);
    } else {
        const int seconds = dice_.below(dice_.chance(50) ? kHour : kDay);
        note("minimises the window for " + std::to_string(seconds) + " s");
        player_.minimise(std::chrono::seconds(seconds));
    }
}

// False when a tip stands before it.
bool RandomPlayer::followGuide() {
    if (player_.seesTip()) return false;
    note("follows the guide in step " + std::to_string(Novice::step()));
    player_.takeTurn();
    look();
    return true;
}

// --- The server ---------------------------------------------------------------------------------

void RandomPlayer::makeTrouble() {
    static constexpr const char* kinds[] = {"empty", "lost", "nonsense", "nodata", "2",
                                            "104",   "201",  "202",      "206"};
    const int lot = dice_.below(100);
    if (lot < 15) {
        note("replies come late");
        lateSteps_ = dice_.between(1, 5);
        return player_.holdReplies();
    }
    // A spoiled version at the start demands a newer client, and rightly lets nobody in.
    const bool spoils = lot < 70 && hasSeenHome_;
    const std::string kind =
        spoils ? "spoil:" + std::to_string(dice_.below(1'000'000)) : dice_.pick(kinds);
    server::Trouble trouble = server::Trouble::read(kind).value();
    trouble.times = dice_.chance(80) ? 1 : 3;
    note("trouble for the next " + std::to_string(trouble.times) + ": " + kind);
    player_.server.trouble("*", trouble);
}

void RandomPlayer::mendServer() {
    player_.server.mend("*");
    player_.holdReplies(false);
    lateSteps_ = 0;
}

// --- Fingers ------------------------------------------------------------------------------------

Target RandomPlayer::anyTarget() {
    const std::vector<Target> targets = findTargets();
    std::vector<int> weights;
    for (const Target& target : targets)
        weights.push_back(10'000 / (target.doubt * target.doubt));
    return targets[dice_.weighted(weights)];
}

ink::Point RandomPlayer::placeOn(const Target& target) {
    const auto part = [this] { return float(dice_.between(10, 90)) / 100; };
    return target.area.origin + target.area.size.at({part(), part()});
}

void RandomPlayer::tap(const Target& target) {
    const ink::Point place = placeOn(target);
    note("taps " + target.name + " at " + textOf(place));
    player_.click(place);
    ++touches_;
    look();
}

void RandomPlayer::tapTwice() {
    const Target first = anyTarget();
    for (const Target& target : {first, dice_.chance(50) ? first : anyTarget()}) {
        const ink::Point place = placeOn(target);
        note("taps, twice in a frame, " + target.name + " at " + textOf(place));
        ink::TouchDispatcher::instance().press(place);
        ink::TouchDispatcher::instance().release(place);
        ++touches_;
    }
    wait(kPopUpTime);
}

void RandomPlayer::doubleClick() {
    const Target target = anyTarget();
    const ink::Point place = placeOn(target);
    note("double-clicks " + target.name + " at " + textOf(place));
    player_.click(place);
    player_.wait(0.02 * dice_.below(15));
    player_.click(place);
    touches_ += 2;
    wait(kPopUpTime);
}

// A little, as a shaky tap does, or far: to scroll, or to carry something somewhere.
void RandomPlayer::drag() {
    const Target target = anyTarget();
    const ink::Point from = placeOn(target);
    const int reach = dice_.chance(25) ? 12 : 400;
    const auto way = [&] { return float(dice_.between(-reach, reach)); };
    const ink::Point to = dice_.chance(30) ? placeOn(anyTarget()) : from + ink::Point{way(), way()};
    note("drags " + target.name + " from " + textOf(from) + " to " + textOf(to));
    player_.drag(from, to, dice_.between(1, 12));
    ++touches_;
    look();
}

void RandomPlayer::type() {
    using Key = ink::TextInput::Key;
    static const std::string texts[] = {
        "赵云",   "7",    "0",        "-1", "99999999999",        " ",
        "abc123", "%s%n", "a&b=c+\"", "😀",  std::string(300, 'W')};
    static constexpr Key keys[] = {Key::Backspace, Key::Home, Key::Return, Key::Escape};
    if (dice_.chance(60)) {
        const std::string& text = dice_.pick(texts);
        note("types " + text.substr(0, 20));
        ink::TextInput::instance().type(text);
    } else {
        const Key key = dice_.pick(keys);
        note("presses key " + std::to_string(int(key)));
        for (int times = key == Key::Backspace ? dice_.between(1, 12) : 1; times > 0; --times)
            ink::TextInput::instance().press(key);
    }
    wait(0.02);
}

void RandomPlayer::wait(double seconds) {
    for (; seconds > 0; seconds -= kPopUpTime) {
        player_.wait(std::min(seconds, kPopUpTime));
        look();
    }
}

void RandomPlayer::look() {
    watchdog_.feed();
    hasSeenHome_ = hasSeenHome_ || isAtHome();
    for (const ink::Ref<Screen>& screen : GameEventProcessCenter::LiveScreens())
        reached_.insert(screen->ClassName());
}

// --- The way out --------------------------------------------------------------------------------

// Always the target that promises most, which it does less with every try: buttons in front come
// first and often, but in the end everything has its turn.
bool RandomPlayer::findWayOut(int patience) {
    note("looks for a way out");
    mendServer();
    wait(1);
    const int guideStep = Game().m_GuideStep;
    std::map<std::string, std::map<std::uint64_t, int>> triesByScene;
    for (int step = 1; step <= patience; ++step) {
        const bool wasAtHome = isAtHome();
        const bool wasGuided = Game().m_GuideMode;
        std::map<std::uint64_t, int>& tries = triesByScene[liveScreenNames()];
        std::vector<Target> targets = findTargets();
        dice_.shuffle(targets);
        const Target& best = *std::ranges::min_element(
            targets, {}, [&](const Target& one) { return one.doubt * (tries[one.key] + 1); });
        ++tries[best.key];
        // A boss's arrow stands too far from his head to be followed blindly.
        const bool trustsArrow = step < kStepsByArrowAlone || step % 2 == 0;
        if (!wasGuided || !trustsArrow || !followGuide()) tap(best);
        wait(2 * kPopUpTime);  // sooner, a tap at the same place would be a double-click
        if (wasAtHome && !isAtHome()) return true;
        if (wasGuided && Game().m_GuideStep > guideStep) return true;
        if (step % 20 == 0) drag();
    }
    return false;
}

// --- What happened ------------------------------------------------------------------------------

void RandomPlayer::note(const std::string& step) {
    watchdog_.feed();
    diary_.push_back(step + "   [" + liveScreenNames() + "]");
    ink::log("random player: %s", diary_.back().c_str());
}

void RandomPlayer::report(std::string_view cause, std::size_t steps) const {
    std::printf("\nSeed %u (%s) ends in %s. The last steps, with the screens before each:\n",
                plan_.seed, who_.c_str(), std::string(cause).c_str());
    for (std::size_t i = steps - std::min(steps, kStepsInReport); i < steps; ++i)
        std::printf("%5zu  %s\n", i + 1, diary_[i].c_str());
    std::fflush(stdout);
    const std::string picture = "random-" + std::to_string(plan_.seed);
    std::printf("Live screens: %s\nPicture: %s.png\n", liveScreenNames().c_str(),
                (pictureFolder() / picture).c_str());
    std::fflush(stdout);
    player_.savePicture(picture);
}

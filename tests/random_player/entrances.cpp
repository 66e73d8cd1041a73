#include "tests/random_player/entrances.h"

#include <algorithm>
#include <map>

#include "Classes/dispatch/EventTables.h"
#include "Classes/dispatch/GameEventProcessCenter.h"
#include "Classes/dispatch/ScreenRegistry.h"
#include "engine/log.h"
#include "engine/widget.h"

using namespace ZR;

namespace {

std::map<std::string, std::vector<Entrance>>& addedEntrances() {
    static std::map<std::string, std::vector<Entrance>> entrances;
    return entrances;
}

// Kinds, indexes and ids are all small. Joined ones read as their first number, too.
void postWithArguments(EventId event, server::Dice& dice) {
    const auto number = [&] { return std::to_string(dice.below(dice.chance(70) ? 4 : 10)); };
    std::string first = number();
    for (int joined = dice.chance(50) ? 2 : 0; joined > 0; --joined)
        first += "_" + number();
    const std::string second = number();
    if (dice.chance(20)) {
        ink::log("random player: event %u", event);
        Post(event);
    } else {
        ink::log("random player: event %u with %s, %s", event, first.c_str(), second.c_str());
        Post(event, first, second);
    }
}

bool hasWidget(const ink::Node& node) {
    return node.isVisible() &&
           (dynamic_cast<const ink::Widget*>(&node) ||
            std::ranges::any_of(node.children(), [](auto& child) { return hasWidget(*child); }));
}

// One without a button, as the busy indicator, is taken away by whoever opened it.
void openDirectly(const std::string& name, Player& player) {
    const ink::Weak<Screen> screen = GameEventProcessCenter::OpenScreen(name);
    player.wait(1);
    if (screen && !hasWidget(*screen)) screen->removeFromParent();
}

}  // namespace

bool addEntrance(const std::string& screen, Entrance entrance) {
    addedEntrances()[screen].push_back(std::move(entrance));
    return true;
}

void enterScreen(const std::string& screen, Player& player, server::Dice& dice) {
    const std::vector<Entrance>& added = addedEntrances()[screen];
    const std::vector<EventId> events = EventsThatOpen(screen);
    if (!added.empty()) {
        dice.pick(added)(player, dice);
    } else if (!events.empty()) {
        postWithArguments(dice.pick(events), dice);
    } else if (!player.screen(screen)) {
        openDirectly(screen, player);
    }
}

std::vector<std::string> screensNamed(const std::vector<std::string>& words) {
    std::vector<std::string> names;
    for (const ScreenRegistry::Entry& entry : ScreenRegistry::Instance().Entries()) {
        const auto isInName = [&](const auto& word) { return entry.name.find(word) != word.npos; };
        // Tests register screens, too.
        const bool isOfGame = entry.name.starts_with("CC") || entry.name.starts_with("GC");
        if (words.empty() ? isOfGame : std::ranges::any_of(words, isInName))
            names.push_back(entry.name);
    }
    std::ranges::sort(names);  // the order of registration is the linker's
    return names;
}

/*
 * Gives commands their view of a request and keeps the register in which they are found. A Call
 * gathers what a command changes, the player, the shared state and a new session, in its own
 * members. Nothing is stored here: Game::keep takes these over once the command has succeeded. The
 * register fills as the features' Commands constants are constructed.
 */
#include "server/web/command.h"

#include <algorithm>
#include <climits>
#include <cstdio>
#include <map>
#include <random>
#include <stdexcept>

#include "Classes/Common/ZBase64.h"
#include "server/rules/data.h"
#include "server/rules/player.h"
#include "server/web/game.h"

namespace server {

namespace {

// Created on first use, because Commands constants in other source files are constructed in no
// fixed order and may need it before this file's own globals exist.
std::map<std::string, Commands::Entry>& known() {
    static std::map<std::string, Commands::Entry> entries;
    return entries;
}

// Not by the game's dice, which can be foreseen.
std::string newSessionId() {
    std::random_device random;
    // Four times eight hex digits and the closing zero.
    char id[33];
    std::snprintf(id, sizeof id, "%08x%08x%08x%08x", random(), random(), random(), random());
    return id;
}

}  // namespace

// The user stays empty until login() or Game::findPlayer fills in the account.
Call::Call(Game& game, int serverId, const Request& request)
    : game_(game), request_(request), now_(game.clock().now()), change_{{serverId, ""}} {}

std::string Call::decoded(const char* parameter) const {
    return ZR::ZBase64::Decode(text(parameter));
}

// A number too large for an int becomes the nearest limit instead of wrapping round into a valid
// range.
int Call::number(const char* parameter) const {
    return int(std::clamp<long long>(request_.number(parameter), INT_MIN, INT_MAX));
}

int Call::number(const char* parameter, int least, int most) const {
    const int value = number(parameter);
    if (value < least || value > most) throw Refusal{BadRequest};
    return value;
}

std::vector<int> Call::numbers(const char* parameter) const {
    return splitNumbers(text(parameter));
}

Dice& Call::dice() {
    return game_.dice_;
}

SharedState& Call::shared() {
    // Read on first use, then the same copy for the rest of the call, so earlier changes aren't
    // lost.
    if (!change_.shared) change_.shared = game_.saved_.shared(serverId());
    return *change_.shared;
}

std::string Call::login(const std::string& user) {
    change_.account.user = user;
    change_.player = game_.saved_.player(change_.account);
    if (!change_.player) change_.player = game_.newPlayer();
    catchUp(player(), now_);
    return newSession_ = newSessionId();
}

// Only looks, whereas login() would create the player.
bool Call::hasAccount(const std::string& user) const {
    return game_.saved_.player({serverId(), user}).has_value();
}

int Call::servers() const {
    return game_.options().servers;
}

std::string Call::address(int serverId) const {
    return game_.address(serverId);
}

const std::filesystem::path& Call::files() const {
    return game_.options().files;
}

std::string Call::filesAddress() const {
    return game_.filesAddress();
}

Commands::Commands(std::initializer_list<Entry> entries) {
    for (const Entry& entry : entries) {
        // A second command of the same name throws while the program is starting, so a clash can't
        // go unnoticed.
        if (!known().emplace(entry.act, entry).second)
            throw std::logic_error(std::string("two commands answer ") + entry.act);
    }
}

const Commands::Entry* Commands::find(const std::string& act) {
    const auto found = known().find(act);
    return found == known().end() ? nullptr : &found->second;
}

}  // namespace server

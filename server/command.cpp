#include "server/command.h"

#include <map>

#include "server/game.h"

namespace server {

namespace {

std::map<std::string, Commands::Entry>& known() {
    static std::map<std::string, Commands::Entry> entries;
    return entries;
}

}  // namespace

Call::Call(Game& game, int serverId, const Request& request)
    : game_(game), request_(request), serverId_(serverId), now_(game.clock().now()) {}

const Data& Call::data() const {
    return game_.data();
}

std::string Call::login(const std::string& user) {
    return game_.login(*this, user);
}

int Call::servers() const {
    return game_.options().servers;
}

std::string Call::address(int serverId) const {
    return game_.address(serverId);
}

Commands::Commands(std::initializer_list<Entry> entries) {
    for (const Entry& entry : entries)
        known().emplace(entry.act, entry);
}

const Commands::Entry* Commands::find(const std::string& act) {
    const auto found = known().find(act);
    return found == known().end() ? nullptr : &found->second;
}

}  // namespace server

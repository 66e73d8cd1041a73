#include "server/web/saved_game.h"

#include <fcntl.h>
#include <sys/file.h>
#include <unistd.h>

#include <stdexcept>

#include "engine/files.h"
#include "engine/log.h"
#include "server/rules/data.h"
#include "server/rules/refusal.h"
#include "server/web/json_text.h"
#include "server/web/saved_shape.h"

namespace server {

namespace fs = std::filesystem;

namespace {

std::string keyOf(const Account& account) {
    return std::to_string(account.serverId) + "/" + account.user;
}

void checkShape(const Json::Value& state) {
    for (const Json::Value* part : {&state, &state["players"], &state["shared"]}) {
        if (!part->isObject() && !part->isNull()) throw std::runtime_error("it has another shape");
    }
    for (const Json::Value& player : state["players"]) {
        if (!player.isNull()) loadPlayer(player);
    }
    for (const Json::Value& shared : state["shared"])
        loadShared(shared);
}

// Never over one that was put aside before.
fs::path putAside(const fs::path& file, const char* ending) {
    fs::path aside = file.string() + ending;
    for (int number = 2; fs::exists(aside); ++number)
        aside = file.string() + ending + std::to_string(number);
    fs::rename(file, aside);
    return aside;
}

Json::Value read(const fs::path& file) {
    if (file.empty() || !fs::exists(file)) return Json::objectValue;
    if (!fs::is_regular_file(file)) throw std::runtime_error(file.string() + " is no file");
    if (!ink::Files::instance().read(file.string()))
        throw std::runtime_error(file.string() + " can't be read; does another user own it?");
    sample("players");  // when these are broken, the saved game is not to blame
    try {
        Json::Value state = readJson(file);
        checkShape(state);
        return state;
    } catch (const std::exception& fault) {
        ink::log("the saved game can't be used (%s); it is kept as %s", fault.what(),
                 putAside(file, ".broken").c_str());
        return Json::objectValue;
    }
}

}  // namespace

// The state file itself is replaced by every save, so the lock has a file of its own.
SavedGame::Lock::Lock(const fs::path& file) {
    if (file.empty()) return;
    fs::create_directories(file.parent_path());
    descriptor_ = open((file.string() + ".lock").c_str(), O_CREAT | O_RDWR | O_CLOEXEC, 0600);
    if (descriptor_ < 0) throw std::runtime_error(file.string() + " can't be written");
    if (flock(descriptor_, LOCK_EX | LOCK_NB) != 0) {
        close(descriptor_);
        throw std::runtime_error("another one keeps its players in " + file.string() +
                                 "; close that game first");
    }
}

SavedGame::Lock::~Lock() {
    if (descriptor_ >= 0) close(descriptor_);
}

SavedGame::SavedGame(fs::path file)
    : file_(file.empty() ? std::move(file) : ink::followLinks(fs::absolute(file))),
      lock_(file_),
      state_(read(file_)) {}

std::optional<PlayerState> SavedGame::player(const Account& account) const {
    const Json::Value& saved = state_["players"][keyOf(account)];
    if (saved.isNull()) return std::nullopt;
    return loadPlayer(saved);
}

int SavedGame::playerCount() const {
    return int(state_["players"].size());
}

SharedState SavedGame::shared(int serverId) const {
    return loadShared(state_["shared"][std::to_string(serverId)]);
}

void SavedGame::keep(const Change& change) {
    if (!change.player && !change.shared) return;
    Json::Value state = state_;
    if (change.player) state["players"][keyOf(change.account)] = savePlayer(*change.player);
    if (change.shared)
        state["shared"][std::to_string(change.account.serverId)] = saveShared(*change.shared);
    if (state != state_) replace(std::move(state));
}

void SavedGame::beginAnew() {
    if (playerCount() == 0) return;
    ink::log("the players until now are kept; go on with them by --state %s",
             putAside(file_, ".kept").c_str());
    state_ = Json::objectValue;
}

void SavedGame::replace(Json::Value state) {
    if (!file_.empty() && !ink::writeFileSafely(file_, writeJson(state, " ") + '\n'))
        throw Refusal{OutOfService};
    state_ = std::move(state);
}

}  // namespace server

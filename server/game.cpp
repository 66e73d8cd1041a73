#include "server/game.h"

#include <cstdio>
#include <exception>
#include <fstream>
#include <random>
#include <stdexcept>

#include "engine/log.h"
#include "server/command.h"

namespace server {

namespace fs = std::filesystem;

namespace {

// Every game server of the list has players of its own.
std::string accountPrefix(int serverId) {
    return std::to_string(serverId) + "/";
}

std::string newSessionId() {
    std::random_device random;
    char id[33];
    std::snprintf(id, sizeof id, "%08x%08x%08x%08x", random(), random(), random(), random());
    return id;
}

Json::Value readState(const fs::path& file) {
    if (file.empty() || !fs::exists(file)) return Json::objectValue;
    try {
        return readJson(file);
    } catch (const std::exception& fault) {
        ink::log("%s; it is kept as .broken", fault.what());
        fs::rename(file, file.string() + ".broken");
        return Json::objectValue;
    }
}

}  // namespace

Game::Game(Options options)
    : options_(std::move(options)),
      data_(options_.root),
      clock_(options_.clock),
      state_(readState(options_.stateFile)) {}

std::string Game::address(int serverId) const {
    return host_ + "/s" + std::to_string(serverId) + "/Server/server/index.php?";
}

std::string Game::answer(int serverId, const Request& request) {
    std::lock_guard guard(lock_);
    Json::Value reply;
    try {
        Call call(*this, serverId, request);
        Json::Value data = run(call);
        if (call.player_) keep(call.account_, *call.player_);
        reply["code"] = Done;
        if (!data.isNull()) reply["data"] = std::move(data);
    } catch (const Refusal& refusal) {
        reply["code"] = refusal.code;
    } catch (const std::exception& fault) {
        ink::log("%s: %s", request.text("act").c_str(), fault.what());
        reply["code"] = BadRequest;
    }
    return writeJson(reply);
}

Json::Value Game::run(Call& call) {
    const Request& request = call.request_;
    const std::string act = request.text("act");
    if (!request.isSignedWith(options_.signingKey)) {
        ink::log("%s: the signature is wrong; do game and server share one key?", act.c_str());
        throw Refusal{BadRequest};
    }
    const Commands::Entry* entry = Commands::find(act);
    if (!entry) {
        ink::log("%s: no such command", act.c_str());
        throw Refusal{BadRequest};
    }
    if (entry->whom == For::Players) findPlayer(call);
    return entry->command(call);
}

void Game::findPlayer(Call& call) {
    const std::string session = call.request_.text("sessionId");
    const auto found = accountOf_.find(session);
    if (found == accountOf_.end() || !found->second.starts_with(accountPrefix(call.serverId())))
        throw Refusal{SessionOver};
    call.account_ = found->second;
    if (sessionOf_[call.account_] != session) throw Refusal{LoggedInElsewhere};
    if (!clock_.accepts(call.request_.number("requestTimestamp"))) throw Refusal{BadTime};

    Player& player = call.player_.emplace(state_["players"][call.account_], data_, call.now());
    if (call.request_.has("userId") && call.text("userId") != player["userId"].asString())
        throw Refusal{BadRequest};
    // Some requests report how far the guide has come.
    if (call.number("guideStep") > player["guideStep"].asInt())
        player["guideStep"] = call.number("guideStep");
}

std::string Game::login(Call& call, const std::string& user) {
    call.account_ = accountPrefix(call.serverId()) + user;
    const Json::Value& state = state_["players"][call.account_];
    Player& player = call.player_.emplace(state, data_, call.now());
    if (state.isNull()) {
        player["kind"] = options_.newPlayers;
        player["userId"] = std::to_string(10000 + state_["players"].size());
        player["stamina"]["since"] = Json::Int64(call.now());
    }
    std::string session = newSessionId();
    accountOf_[session] = call.account_;
    sessionOf_[call.account_] = session;
    return session;
}

void Game::sell(int serverId, const std::string& user, int gold) {
    std::lock_guard guard(lock_);
    const std::string account = accountPrefix(serverId) + user;
    if (!state_["players"].isMember(account)) return;
    Player player(state_["players"][account], data_, clock_.now());
    player.earn(Resource::Gold, gold);
    keep(account, player);
}

void Game::keep(const std::string& account, const Player& player) {
    Json::Value& kept = state_["players"][account];
    if (kept == player.state()) return;
    kept = player.state();
    if (!options_.stateFile.empty()) save();
}

// Writes beside the state file first: a kill or a full disk leaves the old one as it was.
void Game::save() const {
    try {
        const fs::path fresh = options_.stateFile.string() + ".new";
        fs::create_directories(fresh.parent_path());
        std::ofstream stream(fresh);
        stream << writeJson(state_, "  ") << std::endl;
        if (!stream) throw std::runtime_error(fresh.string() + " can't be written");
        fs::rename(fresh, options_.stateFile);
    } catch (const std::exception& fault) {
        ink::log("the players' state is not kept: %s", fault.what());
    }
}

}  // namespace server

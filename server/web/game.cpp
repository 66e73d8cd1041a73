/*
 * Takes a request from signature to stored result under one lock. answer() makes a Call, run()
 * checks it and executes the command, and keep() stores what changed and opens a new session if
 * there was a login. Refusals and faults become reply codes on the way. Sessions live only in two
 * maps in memory, so after a restart players have to log in again.
 */
#include "server/web/game.h"

#include <exception>
#include <random>

#include "engine/log.h"
#include "server/rules/guide.h"
#include "server/rules/player.h"
#include "server/web/command.h"
#include "server/web/json_text.h"
#include "server/web/saved_shape.h"

namespace server {

Game::Game(Options options)
    : options_(std::move(options)),
      clock_(options_.clock),
      saved_(options_.stateFile),
      dice_(options_.seed ? *options_.seed : std::random_device()()) {}

// Has to come before addresses are handed out, since they begin with the host.
void Game::open(std::string host) {
    host_ = std::move(host);
    if (options_.beginAnew) saved_.beginAnew();
}

std::string Game::address(int serverId) const {
    return host_ + "/s" + std::to_string(serverId) + "/Server/server/index.php?";
}

std::string Game::answer(int serverId, const Request& request) {
    std::lock_guard guard(lock_);
    Json::Value reply;
    try {
        Call call(*this, serverId, request);
        Json::Value data = run(call);
        // Skipped when the command throws, so the changes to its copy of the player are dropped
        // and the saved one stays as it was.
        keep(call);
        reply["code"] = Done;
        if (!data.isNull()) reply["data"] = std::move(data);
    } catch (const Refusal& refusal) {
        reply["code"] = refusal.code;
    } catch (const std::exception& fault) {
        ink::log("%s: %s", request.text("act").c_str(), fault.what());
        reply["code"] = BadRequest;
    }
    return writeReply(reply);
}

// Catches up before and after the change, as run() and keep() do around a command. If the change
// throws, nothing is saved.
bool Game::edit(const Account& account, const std::function<void(PlayerState&)>& change) {
    std::lock_guard guard(lock_);
    std::optional<PlayerState> player = saved_.player(account);
    if (!player) return false;
    catchUp(*player, clock_.now());
    change(*player);
    catchUp(*player, clock_.now());
    saved_.keep({account, std::move(player)});
    return true;
}

Account Game::lastLogin() {
    std::lock_guard guard(lock_);
    return lastLogin_;
}

Json::Value Game::run(Call& call) {
    const Request& request = call.request_;
    const std::string act = request.text("act");
    // Comes before anything else, also for commands that need no login.
    if (!request.isSignedWith(options_.signingKey)) {
        ink::log("%s: the signature is wrong; do game and server share one key?", act.c_str());
        throw Refusal{BadRequest};
    }
    const Commands::Entry* entry = Commands::find(act);
    if (!entry) {
        ink::log("%s: no such command", act.c_str());
        throw Refusal{BadRequest};
    }
    // Commands for anyone skip the checks of session and time, and have no player unless they log
    // one in.
    if (entry->whom != For::Players) return entry->command(call);
    findPlayer(call);
    PlayerState& player = call.player();
    // Taken before the request's own step is noted, so that a rise by either the request or the
    // command is seen below.
    const int guideStep = player.guideStep;
    noteGuideStep(player, call.number("guideStep"));  // any request may bring one
    catchUp(player, call.now());
    Json::Value data = entry->command(call);
    // Supplies once per request, even if the step rose by two, and not if the guide was already
    // done before.
    if (guideStep < guideDoneStep && player.guideStep > guideStep) supplyForGuideStep(player);
    return data;
}

void Game::findPlayer(Call& call) {
    const std::string session = call.text("sessionId");
    const auto found = accountOf_.find(session);
    // A session counts only on the game server where it was opened.
    if (found == accountOf_.end() || found->second.serverId != call.serverId())
        throw Refusal{SessionOver};
    const Account& account = found->second;
    // Older sessions stay in accountOf_, so a player who was displaced by a later login gets this
    // answer and not SessionOver.
    if (sessionOf_[account] != session) throw Refusal{LoggedInElsewhere};
    if (!clock_.accepts(call.request_.number("requestTimestamp"))) throw Refusal{BadTime};

    // Replaces the empty account that the Call began with; from here on call.player() has a value
    // to give.
    call.change_ = {account, saved_.player(account)};
    if (call.has("userId") && call.text("userId") != std::to_string(call.player().userId))
        throw Refusal{BadRequest};
}

PlayerState Game::newPlayer() const {
    PlayerState player = firstState(options_.newPlayers);
    // With 1000 as the first id and 5 players saved, the next is 1005. The count rises only when
    // keep() saves the newcomer.
    player.userId = options_.firstUserId + saved_.playerCount();
    if (options_.prepare) options_.prepare(player);
    return player;
}

void Game::keep(Call& call) {
    if (call.change_.player) {
        catchUp(call.player(), call.now());
        if (options_.watch) options_.watch(call.player());
    }
    // Saved before the session opens, so a failure here leaves no session for a player who isn't
    // stored.
    saved_.keep(call.change_);
    if (call.newSession_.empty()) return;
    lastLogin_ = accountOf_[call.newSession_] = call.change_.account;
    // Overwrites the account's earlier session, which findPlayer then turns away.
    sessionOf_[lastLogin_] = call.newSession_;
}

}  // namespace server

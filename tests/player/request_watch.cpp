#include "tests/player/request_watch.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <stdexcept>
#include <utility>

#include "Classes/Common/HttpWorker.h"
#include "Classes/kernel/KGameRoot.h"
#include "server/web/saved_shape.h"

using namespace ZR;

RequestWatch::RequestWatch(const server::GameServer& server)
    : server_(server), net_(*std::exchange(KGameRoot::s_pNetSystem, this)) {}

RequestWatch::~RequestWatch() {
    KGameRoot::s_pNetSystem = &net_;
}

void RequestWatch::SendPacket(DATA_PACK* pack, int guideStep, const std::string& url) {
    sent_.push_back(*pack);
    net_.SendPacket(pack, guideStep, url);
}

void RequestWatch::RegisterDataPack(unsigned id, PackHandler handler, unsigned userValue) {
    net_.RegisterDataPack(id, std::move(handler), userValue);
}

void RequestWatch::exchange() {
    if (sent_.empty()) return HttpWorker::StepAll();
    const Json::Value before = savedPlayer();
    const int orders = server_.count("CREATE");
    HttpWorker::StepAll();
    const Json::Value after = savedPlayer();
    const std::vector<DATA_PACK> sent = std::exchange(sent_, {});
    if (before["userId"] != after["userId"]) return;  // another one has logged in
    if (server_.count("CREATE") != orders) return;    // the platform's client has paid

    const auto belongings = {"purse",  "souls",   "dragonBones", "statues",
                             "pieces", "weapons", "cardPacks"};
    const bool hasTraded = std::ranges::any_of(
        belongings, [&](const char* kind) { return before[kind] != after[kind]; });
    // The city's own request pays the gifts of the day; it is what a lost answer leads to. And any
    // request may bring a step of the guide, which gives what is due by then.
    const bool mayTrade =
        before["guideStep"] != after["guideStep"] ||
        std::ranges::any_of(sent, [](const DATA_PACK& one) {
            return one.mayChangePlayer || one.params.front() == "act=getUserInfoForHome";
        });
    for (const DATA_PACK& one : sent) {
        const std::string& act = one.params.front();
        if (one.mayChangePlayer) commands_.insert(act);
        EXPECT_TRUE(!hasTraded || mayTrade || !one.raisedIndicator)
            << act << " is sent as a look-up, but changes what the player has";
    }
}

Json::Value RequestWatch::savedPlayer() const try {
    return server::savePlayer(server_.player());
} catch (const std::logic_error&) {
    return {};
}

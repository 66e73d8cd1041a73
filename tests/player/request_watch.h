#pragma once

#include <json/value.h>

#include <set>
#include <string>
#include <vector>

#include "Classes/kernel/INetSystem.h"
#include "server/game_server.h"

// RequestWatch holds every request that the game sends in a test against what the server then does
// to the saved player. When a command's answer is lost, he is led to a fresh city; a look-up is
// simply sent again, and could have him pay twice. So one that takes or gives anything fails the
// test.
class RequestWatch : public ZR::INetSystem {
  public:
    explicit RequestWatch(const server::GameServer& server);
    ~RequestWatch() override;

    void exchange();  // lets the server answer what was sent
    const std::set<std::string>& commands() const { return commands_; }

    void Tick() override { net_.Tick(); }
    void SendPacket(ZR::DATA_PACK* pack, int guideStep, const std::string& url) override;
    void RegisterDataPack(unsigned id, ZR::PackHandler handler, unsigned userValue) override;
    void ProcessDataPack() override { net_.ProcessDataPack(); }

  private:
    Json::Value savedPlayer() const;  // null before the first login

    const server::GameServer& server_;
    ZR::INetSystem& net_;
    std::vector<ZR::DATA_PACK> sent_;  // since the last exchange
    std::set<std::string> commands_;
};

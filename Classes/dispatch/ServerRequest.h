#pragma once

#include <string_view>

#include "Classes/kernel/DATA_PACK.h"

namespace ZR {

// The value at which the loading layer's bar is full.
inline constexpr float kLoaded = 100;

// Act is what a request asks for, by its name on the server. A plain text is a command, which may
// change what the player has; what only tells him something is said to be a LookUp("getVipInfo").
struct Act {
    constexpr Act(const char* command) : name(command) {}

    const char* name;
    bool isCommand = true;
};

constexpr Act LookUp(const char* name) {
    Act act = name;
    act.isCommand = false;
    return act;
}

// ServerRequest is one request to the game server. It raises the network indicator, which takes
// every touch until the reply is there; a quiet one leaves the player in peace. When the answer to
// a command is lost, nobody here knows what the server has done: no screen hears of it, and the
// player is led to a fresh city.
//
//   ServerRequest(PACK_VIP_INFO, LookUp("getVipInfo")).User().Send();
//   ServerRequest(PACK_OPERATE_PLAYER_INFO, "addHp").User().Send();
class ServerRequest {
  public:
    ServerRequest(PackId pack, Act act);

    template <class Value>
    ServerRequest& Add(std::string_view key, const Value& value) {
        m_Pack.Add(key, value);
        return *this;
    }
    ServerRequest& User();  // the player's id
    ServerRequest& Quiet();
    // Covers the whole scene with the loading layer instead, up to kLoaded. The reader of the reply
    // fills it, see CCLoadingLayer.
    ServerRequest& Loading();
    // While the guide runs, its step travels along once.
    ServerRequest& WithGuideStep();
    // A command whose screen has a way of its own out of a lost answer.
    ServerRequest& WithOwnWayOut();
    // To another server than the chosen one.
    ServerRequest& To(std::string_view url);
    void Send();

  private:
    DATA_PACK m_Pack;
    std::string m_Url;
    bool m_ReportsGuideStep = false;
};

}  // namespace ZR

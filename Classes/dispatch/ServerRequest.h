#pragma once

#include <string_view>

#include "Classes/kernel/DATA_PACK.h"

namespace ZR {

// The value at which the loading layer's bar is full.
inline constexpr float kLoaded = 100;

// ServerRequest is one command to the game server. It raises the network indicator, which takes
// every touch until the reply is there; a quiet one leaves the player in peace.
//
//   ServerRequest(PACK_VIP_INFO, "getVipInfo").User().Send();
class ServerRequest {
  public:
    ServerRequest(PackId pack, std::string_view act);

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
    // To another server than the chosen one.
    ServerRequest& To(std::string_view url);
    void Send();

  private:
    DATA_PACK m_Pack;
    std::string m_Url;
    bool m_ReportsGuideStep = false;
};

}  // namespace ZR

#pragma once

#include <functional>
#include <string>

#include "Classes/kernel/DATA_PACK.h"
#include "Classes/kernel/KClass.h"

namespace ZR {

// The reply is lent for the length of the call; the user value is the one given at registration.
using PackHandler = std::function<void(const DATA_PACK* reply, unsigned userValue)>;

// INetSystem is the client of the game server. Requests are served one after the other on a thread
// of its own; every request yields exactly one reply, and its tick hands at most one reply a frame
// to the handlers of its pack id. All calls belong to the main thread.
class INetSystem : public KClass {
  public:
    static inline const KRuntimeClass classINetSystem{"INetSystem", &classKClass};
    const KRuntimeClass& GetRuntimeClass() const override { return classINetSystem; }

    // Adds the standard parameters to the pack and queues a copy of it. With the flag set, a guide
    // step that was not yet reported travels along. Without a URL of its own the request goes to
    // the chosen game server.
    virtual void SendPacket(DATA_PACK* pack, int reportGuideStep = 0,
                            const std::string& url = "") = 0;
    virtual void RegisterDataPack(unsigned id, PackHandler handler, unsigned userValue = 0) = 0;
    virtual void ProcessDataPack() = 0;
};

}  // namespace ZR

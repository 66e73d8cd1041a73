#pragma once

#include <array>
#include <functional>
#include <string>
#include <vector>

#include "Classes/Common/CMD5.h"
#include "Classes/Common/HttpWorker.h"
#include "Classes/quorvel_sdk1.0.8/NetPacks.h"

namespace http_net {

using ZR::CMD5;  // for signed requests; those of this release are not

// qvl_NetSystem posts the platform's requests to the account and billing servers, one after
// another, and gives each reply to the handlers of its pack id on the main thread, one a frame.
//
// The game is told before each request (notify 513, on the worker's thread), for it then covers the
// screen. So every request ends: in a handler, or in notify 514 when no handler can have the reply.
class qvl_NetSystem {
  public:
    using Handler = std::function<void(const DATA_PACK& reply)>;

    qvl_NetSystem();

    // From any thread. An id beyond the known ones is ignored.
    void SendPacket(const DATA_PACK& pack);
    void RegisterDataPack(unsigned id, Handler handler);
    void Tick();

  private:
    void Receive(const std::string& text);
    void ReportConnectionError() const;

    std::array<std::vector<Handler>, kPackCount> m_Handlers;
    ZR::HttpWorker m_Worker;
};

}  // namespace http_net

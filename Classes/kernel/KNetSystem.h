#pragma once

#include <array>
#include <memory>
#include <string>
#include <utility>
#include <vector>

#include "Classes/Common/HttpWorker.h"
#include "Classes/kernel/INetSystem.h"

namespace ZR {

// KNetSystem signs the requests of the screens, posts them to the game server through a worker
// thread and gives each reply to the handlers of its pack id. A request that the server refuses for
// its time has done nothing: it goes out once more, with the time that came with the refusal.
class KNetSystem : public INetSystem {
  public:
    static inline const KRuntimeClass classKNetSystem{"KNetSystem", &classINetSystem,
                                                      &CreateNew<KNetSystem>};
    const KRuntimeClass& GetRuntimeClass() const override { return classKNetSystem; }

    void Release() override;  // breaks off the running request; open ones get no reply any more
    void Tick() override;

    void SendPacket(DATA_PACK* pack, int reportGuideStep = 0, const std::string& url = "") override;
    void RegisterDataPack(unsigned id, PackHandler handler, unsigned userValue = 0) override;
    void ProcessDataPack() override;

  private:
    void AddGuideStep(DATA_PACK& pack) const;
    void Exchange(const std::string& url, const DATA_PACK& request, bool isRepeated = false);
    void Deliver(const DATA_PACK& reply) const;

    std::array<std::vector<std::pair<PackHandler, unsigned>>, kPackCount> m_Handlers;
    std::unique_ptr<HttpWorker> m_pWorker;  // from the first request on
};

// The body of a request: the parameters in the order of their keys, then the signature over them.
// They are signed as they are; on the wire "%", "&" and "+" inside values are escaped.
std::string WriteSignedForm(std::vector<std::string> params, const std::string& signingKey);

}  // namespace ZR

#include "Classes/dispatch/OneRequest.h"
#include "Classes/dispatch/ScreenRegistry.h"
#include "Classes/dispatch/ServerReply.h"
#include "Classes/records/PromptKinds.h"
#include "Classes/widgets/PromptHosts.h"
#include "Classes/widgets/UpgradePanel.h"

namespace ZR {

namespace {

void Ask(UpgradeRequest request) {
    AstrologyPromptKind kind = ASTROLOGY_PROMPT_UPGRADE_MANOR;
    if (request == UpgradeRequest::UpgradeForGold) kind = ASTROLOGY_PROMPT_UPGRADE_MANOR_FOR_GOLD;
    if (request == UpgradeRequest::EndCooling) kind = ASTROLOGY_PROMPT_END_COOLING;
    Post(EVENT_SHOW_ASTROLOGY_PROMPT_LAYER, kind);
}

// CCAstrologyUpLayer is the manor's fourth tab, on which the building is upgraded. The manor's
// prompt asks the player and calls it back.
class CCAstrologyUpLayer : public Screen, public ManorUpgradeHost {
  public:
    void RequestJuxianzhuangUpInfo(UpgradeRequest request) override {
        m_Request.Send(request, kManorUpgrade.MakeRequest(PACK_JUXIANZHUANG_UP_INFO, request));
    }

    void UpdateJuxianzhuangUpInfo(const std::string& text) {
        const UpgradeRequest asked = m_Request.Finish();
        const ServerReply reply(text);
        if (!reply.Accept()) return;
        if (!reply.Data()) return kManorUpgrade.ReportPurchase(asked);
        m_Panel.SetVisible(true);
        kManorUpgrade.TakeReply(asked, reply.Data());
        m_Panel.Show(asked);
    }

  private:
    void Initialization() override {
        m_Panel.Initialization(UpgradePanel::PraiseBy::Height);
        RequestJuxianzhuangUpInfo(UpgradeRequest::Info);
    }

    OneRequest<UpgradeRequest> m_Request{*this};
    UpgradePanel m_Panel{*this, Bind(), kManorUpgrade, Ask};
};

const bool registered = RegisterScreen<CCAstrologyUpLayer>({
    .name = "CCAstrologyUpLayer",
    .touch = {.swallows = false},
    .replies = {{PACK_JUXIANZHUANG_UP_INFO, &CCAstrologyUpLayer::UpdateJuxianzhuangUpInfo}},
    .replacesOlder = true,
});

}  // namespace

}  // namespace ZR

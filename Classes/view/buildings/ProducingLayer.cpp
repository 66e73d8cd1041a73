/*
 * Adds collecting to a building's screen: a button asks for the yield, and a cooldown panel takes
 * that button's place while the building rests. Replies come to Read, which lets the derived
 * screen take its data first and then sets the ready flag that the town shows. The panel calls
 * back into ShowGainRest whenever it appears or goes.
 */
#include "Classes/view/buildings/ProducingLayer.h"

#include "Classes/Common/LabelTools.h"
#include "Classes/dispatch/HomeHosts.h"
#include "Classes/widgets/FloatingGain.h"

namespace ZR {

ProducingLayer::ProducingLayer(const BuildingKind& kind, const Yield& yield,
                               ProducingBuilding& building)
    : BuildingLayer(kind, building),
      m_Yield(yield),
      m_Building(building),
      m_GainRest(*this, building.m_CdEndTimeOfReceiving, building.m_CdMaxEndTimeOfReceiving,
                 [this] { ShowGainRest(); }) {
    m_GainRest.Bind(Bind(), "m_pGain");

    using Layer = ProducingLayer;
    Bind().control("OnControlButtonGainClicked", {this, &Layer::OnControlButtonGainClicked});
    Bind().control("OnControlButtonGainQuickClicked",
                   {this, &Layer::OnControlButtonGainQuickClicked});
}

void ProducingLayer::Initialization() {
    BuildingLayer::Initialization();
    Tools::FitButton(*m_pGainControlButton);
    Tools::FitButton(*m_pGainQuickControlButton);
    // Hide calls ShowGainRest even if nothing was shown, so the level and the button start out
    // visible and usable.
    m_GainRest.Hide();
}

void ProducingLayer::UpdateBuildInfo() {
    BuildingLayer::UpdateBuildInfo();
    m_pBloodLable->setText(std::to_string(Amount()));
    m_GainRest.Update(false);
}

// While the building rests, the view of it covers the level and the button.
void ProducingLayer::ShowGainRest() {
    m_pLevelAtlas->setVisible(!m_GainRest.IsShown());
    m_pGainControlButton->setTouchesRefused(m_GainRest.IsShown());
}

void ProducingLayer::Read(BuildingRequest asked, const ink::Json& data) {
    ReadReply(asked, data);
    const bool isForGold = asked == BuildingRequest::CollectForGold;
    // Where gold merely ends the wait, nothing has been collected yet: the yield becomes ready and
    // no gain rises. Otherwise a paid request goes on below like a plain collection.
    if (isForGold && m_Yield.goldBringsTheNext) return SetReady(true);
    if (asked != BuildingRequest::Collect && !isForGold) return;
    SetReady(false);
    ShowFloatingGain(*m_pUpGradeBg, m_pGainControlButton->position(), m_Yield.picture, Amount());
}

void ProducingLayer::SetReady(bool isReady) {
    // The flag is written before the town is looked for, so it is kept even when that screen isn't
    // there to start or stop its sign.
    Game().m_pBuildStatusInfo.Make().*m_Yield.isReady = isReady ? 1 : 0;
    auto* town = GameEventProcessCenter::FindScreen<CityHost>();
    if (!town) return;
    if (isReady) {
        town->BuildStatusAction();
    } else {
        town->StopBuildAction();
    }
}

std::string ProducingLayer::PriceOf(BuildingRequest request) const {
    if (request == BuildingRequest::EndUpgradeCD) return m_Building.m_CdEndTimeOfLevelUpNeedGold;
    if (request == BuildingRequest::CollectForGold)
        return m_Building.m_CdEndTimeOfReceivingNeedGold;
    return BuildingLayer::PriceOf(request);
}

void ProducingLayer::OnControlButtonGainClicked() {
    PlayClick();
    Request(BuildingRequest::Collect);
}

void ProducingLayer::OnControlButtonGainQuickClicked() {
    PlayClick();
    Ask("是否花费", BuildingRequest::CollectForGold, "元宝结束收取冷却时间？", &m_GainRest);
}

}  // namespace ZR

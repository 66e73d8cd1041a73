#include "Classes/view/buildings/BuildingLayer.h"

#include "Classes/Common/LabelTools.h"
#include "Classes/Common/PopupActions.h"
#include "Classes/Common/StringUtil.h"
#include "Classes/Common/TextTools.h"
#include "Classes/dispatch/ContinueGuide.h"
#include "Classes/dispatch/Purse.h"
#include "Classes/dispatch/ServerReply.h"
#include "Classes/dispatch/Tracking.h"
#include "Classes/widgets/MessageWindow.h"

namespace ZR {

BuildingLayer::BuildingLayer(const BuildingKind& kind, UpgradableBuilding& building)
    : m_Kind(kind),
      m_Building(building),
      m_UpgradeRest(*this, building.m_CdEndTimeOfLevelUp, building.m_CdMaxEndTimeOfLevelUp,
                    [this] { EnableUpgrade(); }),
      m_NextLevel(Bind(),
                  {"m_pNextLevelBuildSprite", "m_pUpgradeCondition1Lable",
                   "m_pUpgradeCondition2Lable", "m_pUpgradeCondition3Lable"},
                  kind.pictures) {
    m_UpgradeRest.Bind(Bind(), "m_pUpdate");

    using Layer = BuildingLayer;
    Bind().menuItem("OnMenuItemCloseClicked", {this, &Layer::OnMenuItemCloseClicked});
    Bind().control("OnControlButtonUpdateClicked", {this, &Layer::OnControlButtonUpdateClicked});
    Bind().control("OnControlButtonUpdateQuickClicked",
                   {this, &Layer::OnControlButtonUpdateQuickClicked});
}

void BuildingLayer::Initialization() {
    Tools::FitButton(*m_pControlButtonUpdate);
    Tools::FitButton(*m_pUpdateQuickControlButton);

    m_pLevelAtlas = AddLevelDigits(*m_pUpGradeBg, *m_pLevelLable);
    const float width = m_pUpGradeBg->contentSize().width;
    m_NextLevel.Initialization(*m_pUpGradeBg, {0.67f * width, 0.24f * width});

    m_UpgradeRest.Hide();
    m_pBgSprite->setVisible(false);
    Request(BuildingRequest::Info);
}

// --- Requests and replies -----------------------------------------------------------------------

void BuildingLayer::Request(BuildingRequest request) {
    const BuildingKind::Command& command = m_Kind.commands[static_cast<std::size_t>(request)];
    ServerRequest packet(m_Kind.pack, command.act);
    if (command.takesGuideStep) packet.WithGuideStep();
    m_Request.Send(request, packet.User());
}

void BuildingLayer::UpdateBuilding(const std::string& text) {
    const BuildingRequest asked = m_Request.Finish();
    const ServerReply reply(text, ServerReply::CODE_OPTIONAL);
    if (!reply.Accept({.offersGold = true})) return Fail(reply.Code());
    if (HasBlock(reply.Data())) Read(asked, reply.Data());
    UpdateBuildInfo();
    Post(EVENT_UPDATE_BASE_INFO);
    ContinueGuide();
    RecordIfPaid(asked);
}

void BuildingLayer::Fail(int code) {
    if (code != ServerReply::SHORT_OF_GOLD) ContinueGuide();
    CloseUnlessShown(m_pBgSprite.get());
}

void BuildingLayer::RecordIfPaid(BuildingRequest asked) const {
    const char* item = m_Kind.commands[static_cast<std::size_t>(asked)].purchase;
    if (item) RecordPurchase(item, PriceOf(asked));
}

std::string BuildingLayer::PriceOf(BuildingRequest request) const {
    return request == BuildingRequest::UpgradeForGold ? std::to_string(m_Building.m_NeedGold) : "";
}

// --- What is seen -------------------------------------------------------------------------------

void BuildingLayer::UpdateBuildInfo() {
    Tools::RunLayerShowUpAction(m_pBgSprite.get());
    m_pLevelAtlas->setText(std::to_string(m_Building.m_Level));
    m_UpgradeRest.Update(m_Kind.readsFullRestAgain);
    EnableUpgrade();
    m_NextLevel.Show(m_Building.m_Level, IsAtHighestLevel());
    ShowCosts();
}

bool BuildingLayer::IsAtHighestLevel() const {
    const ConstantInfo* rules = Game().m_pConstantInfo;
    return rules && m_Building.m_Level >= rules->*m_Kind.levelLimit;
}

void BuildingLayer::EnableUpgrade() {
    m_pControlButtonUpdate->setEnabled(!m_UpgradeRest.IsShown() && !IsAtHighestLevel());
}

void BuildingLayer::ShowCosts() {
    m_NextLevel.ShowCosts(m_Building.m_Money, m_Building.m_Wood, m_Building.m_Mineral);
}

// --- What can be pressed ------------------------------------------------------------------------

void BuildingLayer::Ask(const std::string& before, BuildingRequest request,
                        const std::string& after, const CooldownView* rest) {
    ShowConfirmView(*this, before + PriceOf(request) + after, {this, [this, request, rest] {
                                                                   if (!rest || rest->IsShown())
                                                                       Request(request);
                                                               }});
}

void BuildingLayer::OnMenuItemCloseClicked() {
    ClosePanel(m_pBgSprite.get(), m_Kind.closeSound);
}

void BuildingLayer::OnControlButtonUpdateClicked() {
    PlayClick();
    const bool lacksMaterials =
        !HasMaterials(m_Building.m_Money, m_Building.m_Wood, m_Building.m_Mineral);
    if (lacksMaterials) {
        Ask("升级所需材料不足，是否花费", BuildingRequest::UpgradeForGold, "元宝直接升级？");
    } else {
        Request(BuildingRequest::Upgrade);
    }
    if (lacksMaterials && !m_Kind.countsEveryPress) return;
    RecordEvent(m_Kind.upgradeEvent);
}

void BuildingLayer::OnControlButtonUpdateQuickClicked() {
    PlayClick();
    constexpr BuildingRequest request = BuildingRequest::EndUpgradeCD;
    if (m_Kind.checksGold && !CheckGold(StringUtil::IntValue(PriceOf(request)))) return;
    Ask("是否花费", request, std::string("元宝结束") + m_Kind.upgradeRest + "冷却时间？",
        &m_UpgradeRest);
}

}  // namespace ZR

#include "Classes/view/buildings/BuildingLayer.h"

#include <algorithm>

#include "Classes/Common/LabelTools.h"
#include "Classes/Common/PopupActions.h"
#include "Classes/Common/StringUtil.h"
#include "Classes/Common/TextTools.h"
#include "Classes/dispatch/GameEventProcessCenter.h"
#include "Classes/dispatch/ServerReply.h"
#include "Classes/dispatch/ServerRequest.h"
#include "Classes/records/PlayerData.h"
#include "Classes/records/ReadRecord.h"
#include "Classes/widgets/MessageWindow.h"

namespace ZR {

namespace {

constexpr int kPictures = 5;
constexpr ink::Color kShadow{110, 110, 110};  // over what isn't built yet
constexpr ink::Color kEnough{0, 255, 0};
constexpr ink::Color kTooLittle{255, 0, 0};
constexpr ink::Color kPraise{0xf3, 0xd4, 0x8a};

// The materials of an upgrade: what it costs, and what the player has.
struct Material {
    int UpgradableBuilding::*cost;
    int PlayerData::*stock;
};
constexpr std::array<Material, 3> kMaterials{
    {{&UpgradableBuilding::m_Mineral, &PlayerData::m_Mineral},
     {&UpgradableBuilding::m_Wood, &PlayerData::m_Wood},
     {&UpgradableBuilding::m_Money, &PlayerData::m_Money}}};

PlayerData& Player() {
    return KGlobalObject::GetInstance()->m_pPlayerData.Make();
}

bool IsEnough(const UpgradableBuilding& building, const Material& material) {
    return static_cast<unsigned>(Player().*material.stock) >=
           static_cast<unsigned>(building.*material.cost);
}

}  // namespace

BuildingLayer::BuildingLayer(const BuildingKind& kind, UpgradableBuilding& building)
    : m_Kind(kind),
      m_Building(building),
      m_UpgradeRest(*this, building.m_CdEndTimeOfLevelUp, building.m_CdMaxEndTimeOfLevelUp,
                    [this] { EnableUpgrade(); }) {
    Bind().member("m_pBgSprite", m_pBgSprite);
    Bind().member("m_pUpGradeBg", m_pUpGradeBg);
    Bind().member("m_pNextLevelBuildSprite", m_pNextLevelBuildSprite);
    Bind().member("m_pBuildInfoLable", m_pBuildInfoLable);
    Bind().member("m_pLevelLable", m_pLevelLable);
    Bind().member("m_pBloodLable", m_pBloodLable);
    Bind().member("m_pUpgradeCondition1Lable", m_pUpgradeConditionLables[0]);
    Bind().member("m_pUpgradeCondition2Lable", m_pUpgradeConditionLables[1]);
    Bind().member("m_pUpgradeCondition3Lable", m_pUpgradeConditionLables[2]);
    Bind().member("m_pMenuClose", m_pMenuClose);
    Bind().member("m_pControlButtonUpdate", m_pControlButtonUpdate);
    Bind().member("m_pUpdateQuickControlButton", m_pUpdateQuickControlButton);
    m_UpgradeRest.Bind(Bind(), "m_pUpdate");

    using Layer = BuildingLayer;
    Bind().menuItem("OnMenuItemCloseClicked", {this, &Layer::OnMenuItemCloseClicked});
    Bind().control("OnControlButtonUpdateClicked", {this, &Layer::OnControlButtonUpdateClicked});
    Bind().control("OnControlButtonUpdateQuickClicked",
                   {this, &Layer::OnControlButtonUpdateQuickClicked});
}

void BuildingLayer::Initialization() {
    for (const auto& label : {m_pBuildInfoLable, m_pBloodLable, m_pUpgradeConditionLables[0],
                              m_pUpgradeConditionLables[1], m_pUpgradeConditionLables[2]}) {
        Tools::ScaleFont(*label);
    }
    if (m_Kind.scalesLevelLabel) Tools::ScaleFont(*m_pLevelLable);
    m_UpgradeRest.ScaleFonts();

    m_Touches.Add(m_pMenuClose);
    AddButton(m_pControlButtonUpdate);
    AddButton(m_pUpdateQuickControlButton);

    const float scale = Tools::GetFontScalRate();
    m_pLevelAtlas = ink::DigitLabel::create("0", "shuzi-qh.png", static_cast<int>(10 * scale),
                                            static_cast<int>(15 * scale));
    m_pLevelAtlas->setAnchor({0, 0.5f});
    m_pLevelAtlas->setPosition(m_pLevelLable->position());
    m_pUpGradeBg->addChild(m_pLevelAtlas);

    m_UpgradeRest.Hide();
    m_pBgSprite->setVisible(false);
    Request(BuildingRequest::Info);
}

void BuildingLayer::AddButton(const ink::Ref<ink::ControlButton>& button) {
    Tools::FitButton(*button);
    m_Touches.Add(button);
}

// The server's replies reach the newest screen of a building alone. An older one, opened by an
// event that came twice, would wait for its first reply for ever and take every touch meanwhile.
void BuildingLayer::OnOpened(const EVENT&) {
    for (const ink::Ref<Screen>& screen : GameEventProcessCenter::LiveScreens()) {
        if (screen.get() != this && screen->ClassName() == ClassName()) screen->removeFromParent();
    }
}

// --- Requests and replies -----------------------------------------------------------------------

void BuildingLayer::Request(BuildingRequest request) {
    // The reply is read by the kind of the last request.
    if (m_IsWaiting || IsClosing()) return;
    m_IsWaiting = true;
    m_RequestType = request;
    const BuildingKind::Command& command = m_Kind.commands[static_cast<std::size_t>(request)];
    ServerRequest packet(m_Kind.pack, command.act);
    if (command.takesGuideStep) packet.WithGuideStep();
    packet.User().Send();
}

void BuildingLayer::UpdateBuilding(const std::string& text) {
    m_IsWaiting = false;
    const ServerReply reply(text, ServerReply::CODE_OPTIONAL);
    if (!reply.Accept({.offersGold = true})) return Fail(reply.Code());
    if (HasBlock(reply.Data())) Read(m_RequestType, reply.Data());
    UpdateBuildInfo();
    Post(EVENT_UPDATE_BASE_INFO);
    Post(EVENT_GC_BEGIN_GUIDE, -1);
    RecordPurchase();
}

// Without its first reply the screen has nothing to show.
void BuildingLayer::Fail(int code) {
    if (code != ServerReply::SHORT_OF_GOLD) Post(EVENT_GC_BEGIN_GUIDE, -1);
    if (m_RequestType == BuildingRequest::Info) Tools::RunLayerCloseAction(m_pBgSprite.get(), this);
}

void BuildingLayer::RecordPurchase() const {
    const char* item = m_Kind.commands[static_cast<std::size_t>(m_RequestType)].purchase;
    if (item) Post(EVENT_TALKING_DATA_PURCHASE, item + ("_1_" + PriceOf(m_RequestType)));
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
    ShowNextLevel();
    ShowCosts();
}

bool BuildingLayer::IsAtHighestLevel() const {
    const ConstantInfo* rules = KGlobalObject::GetInstance()->m_pConstantInfo;
    return rules && m_Building.m_Level >= rules->*m_Kind.levelLimit;
}

void BuildingLayer::EnableUpgrade() {
    m_pControlButtonUpdate->setEnabled(!m_UpgradeRest.IsShown() && !IsAtHighestLevel());
}

void BuildingLayer::ShowNextLevel() {
    const int picture = std::min(kPictures - 1, m_Building.m_Level / 2) + 1;
    m_pNextLevelBuildSprite->setPicture(m_Kind.pictures + std::to_string(picture) + ".png");
    m_pNextLevelBuildSprite->setColor(kShadow);

    const bool isHighest = IsAtHighestLevel();
    m_pNextLevelBuildSprite->setVisible(!isHighest);
    for (const auto& label : m_pUpgradeConditionLables)
        label->setVisible(!isHighest);
    if (m_pHighestLevelLable) m_pHighestLevelLable->setVisible(isHighest);
    if (isHighest && !m_pHighestLevelLable) AddPraise();
}

void BuildingLayer::AddPraise() {
    m_pHighestLevelLable = ink::Label::create("恭喜你已满级!", "Helvetica", Tools::GetFontSize(24));
    m_pHighestLevelLable->setColor(kPraise);
    const float width = m_pUpGradeBg->contentSize().width;
    m_pHighestLevelLable->setPosition(0.67f * width, 0.24f * width);
    m_pUpGradeBg->addChild(m_pHighestLevelLable);

    const ink::Size size = m_pHighestLevelLable->contentSize();
    const auto ribbon = ink::Sprite::create("manji.png");
    ribbon->setPosition(size.width / 2, size.height / 2);
    m_pHighestLevelLable->addChild(ribbon, -1);
}

void BuildingLayer::ShowCosts() {
    for (std::size_t i = 0; i < kMaterials.size(); ++i) {
        ink::Label& label = *m_pUpgradeConditionLables[i];
        label.setText(std::to_string(m_Building.*kMaterials[i].cost));
        label.setColor(IsEnough(m_Building, kMaterials[i]) ? kEnough : kTooLittle);
    }
}

// --- What can be pressed ------------------------------------------------------------------------

void BuildingLayer::Ask(const std::string& before, BuildingRequest request,
                        const std::string& after) {
    ShowConfirmView(*this, before + PriceOf(request) + after,
                    {this, [this, request] { Request(request); }});
}

void BuildingLayer::OnMenuItemCloseClicked() {
    ClosePanel(m_pBgSprite.get(), m_Kind.closeSound);
}

// Counted anew at every press: the purse may have been filled over this very screen.
bool BuildingLayer::LacksMaterials() const {
    return !std::all_of(kMaterials.begin(), kMaterials.end(),
                        [this](const Material& one) { return IsEnough(m_Building, one); });
}

void BuildingLayer::OnControlButtonUpdateClicked() {
    PlayClick();
    const bool lacksMaterials = LacksMaterials();
    if (lacksMaterials) {
        Ask("升级所需材料不足，是否花费", BuildingRequest::UpgradeForGold, "元宝直接升级？");
    } else {
        Request(BuildingRequest::Upgrade);
    }
    if (lacksMaterials && !m_Kind.countsEveryPress) return;
    const std::string event = m_Kind.upgradeEvent;
    Post(EVENT_TALKING_DATA_EVENT, event, event + "_1");
}

void BuildingLayer::OnControlButtonUpdateQuickClicked() {
    PlayClick();
    constexpr BuildingRequest request = BuildingRequest::EndUpgradeCD;
    if (m_Kind.checksGold &&
        StringUtil::UIntValue(PriceOf(request)) > static_cast<unsigned>(Player().m_Gold)) {
        return Post(EVENT_SHOW_PAY_MSG);
    }
    Ask("是否花费", request, std::string("元宝结束") + m_Kind.upgradeRest + "冷却时间？");
}

}  // namespace ZR

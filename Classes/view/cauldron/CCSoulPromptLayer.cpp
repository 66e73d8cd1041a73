#include "Classes/view/cauldron/CCSoulPromptLayer.h"

#include "Classes/Common/LabelTools.h"
#include "Classes/Common/LookUpTools.h"
#include "Classes/Common/PopupActions.h"
#include "Classes/Common/SpriteTools.h"
#include "Classes/Common/TextTools.h"
#include "Classes/dispatch/ContinueGuide.h"
#include "Classes/dispatch/Purse.h"
#include "Classes/dispatch/ScreenRegistry.h"
#include "Classes/dispatch/ServerReply.h"
#include "Classes/dispatch/Tracking.h"
#include "Classes/kernel/Variables.h"
#include "Classes/records/Buildings.h"
#include "Classes/view/cauldron/CCJuHunDingLayer.h"
#include "Classes/view/cauldron/DrawnSoul.h"
#include "Classes/widgets/LabelLine.h"
#include "Classes/widgets/PriceLabel.h"
#include "engine/action.h"
#include "engine/label.h"

namespace ZR {

namespace {

using enum DrawnSoulRequest;

constexpr int kInnFull = 671001;
constexpr ink::Point kSmokePlace{0.316f, 0.519f};  // of the panel
constexpr float kCostRoom = 150;                   // a third of the row
constexpr float kRise = 46;
constexpr float kRiseSeconds = 0.9f;

ServerRequest MakeRequest(Act act) {
    return ServerRequest(PACK_JUHUNDING_SOUL_INFO, act).User();
}

ServerRequest PresentRequest() {
    if (Game().m_GuideMode) return MakeRequest("newBieGuideCenter");
    const int waiting = GetVariable("soulPromptSoulDefId", 0);
    if (waiting != 0) return MakeRequest(LookUp("juHunDingSoulShowInfo")).Add("soulDefId", waiting);
    const auto* cauldron = KGlobalObject::Live<CCJuHunDingLayer>();
    return MakeRequest("getSoulForJuHunDing")
        .Add("castleDefId", cauldron ? cauldron->GetCastleDefId() : 1)
        .Add("vipLevel", GetPlayerData().m_VipLevel);
}

ServerRequest MakeRequest(DrawnSoulRequest request) {
    switch (request) {
        case Take:
            return MakeRequest("getSoulForJuHunDingSoul");
        case TakeForGold:
            return MakeRequest("getSoulGoldForJuHunDingSoul");
        case Store:
            return MakeRequest("saveSoulForJuXianZhuang");
        case Discard:
            return MakeRequest("giveUpSoulForJuHunDingSoul");
        case BuyRoomAndStore:
            return MakeRequest("expansionPackAndGetSoulForJuHunDing");
        case Present:
            break;
    }
    return PresentRequest().WithGuideStep();
}

void ShowCost(ink::Label& label, int PlayerData::*stock, int price) {
    ShowPrice(label, stock, price);
    const std::string owned = std::to_string(unsigned(GetPlayerData().*stock));
    Tools::WriteInRoom(label, label.text() + "/" + owned, kCostRoom);
}

const bool registered = RegisterScreen<CCSoulPromptLayer>({
    .name = "CCSoulPromptLayer",
    .replies = {{PACK_JUHUNDING_SOUL_INFO, &CCSoulPromptLayer::UpdateJuhundingSoulInfo}},
    .events = {{EVENT_UPDATE_BASE_MENU, &CCSoulPromptLayer::ShowPrices}},
    .replacesOlder = true,
});

}  // namespace

CCSoulPromptLayer::CCSoulPromptLayer()
    : m_TakePanel(Bind(), {{this, &CCSoulPromptLayer::OnMenuItemSoulMaterialCharge},
                           {this, &CCSoulPromptLayer::OnMenuItemSoulGoldCharge},
                           {this, &CCSoulPromptLayer::OnMenuItemSoulCancelCharge}}) {
    Bind().menuItem("OnMenuItemCharge", {this, &CCSoulPromptLayer::OnMenuItemCharge});
    Bind().menuItem("OnMenuItemTemporary", {this, &CCSoulPromptLayer::OnMenuItemTemporary});
    Bind().menuItem("OnMenuItemDiscard", {this, &CCSoulPromptLayer::OnMenuItemDiscard});
    Bind().menuItem("OnMenuItemClose", {this, &CCSoulPromptLayer::CloseAtOnce});
}

void CCSoulPromptLayer::Initialization() {
    RequestJuhundingInfo(Present);
}

// --- The server ---------------------------------------------------------------------------------

void CCSoulPromptLayer::RequestJuhundingInfo(DrawnSoulRequest request) {
    m_Request.Send(request, MakeRequest(request));
}

void CCSoulPromptLayer::UpdateJuhundingSoulInfo(const std::string& text) {
    const DrawnSoulRequest asked = m_Request.Finish();
    const ServerReply reply(text);
    if (reply.Code() == kInnFull) {
        AskAtHome(HOME_PROMPT_INN_ROOM_FOR_GOLD, HOME_OK_BUY_INN_ROOM);
    } else if (reply.Accept()) {
        TakeReply(asked, reply.Data());
    } else if (!reply.IsReadable()) {
        removeFromParent();
        ContinueGuide();
    } else if (reply.HasCode()) {
        removeFromParent();
    }
    if (parent()) CloseUnlessShown(m_pBg.get());
}

void CCSoulPromptLayer::TakeReply(DrawnSoulRequest asked, const ink::Json& data) {
    if (asked == Store || asked == Discard) return Conclude(asked);
    if (asked == Present) {
        if (!data) return;
        ReadDrawnSoul(data);
        updataLayer();
    } else if (asked == Take) {
        ReadPurse(data, {kUserMoney, kUserWood, kUserMineral});
        Conclude(asked);
    } else {
        ReadPurse(data, {kUserGold});
        if (asked == BuyRoomAndStore) ++Game().m_pJuxianzhuang.Make().m_Slot;
        Conclude(asked);
    }
    ContinueGuide();
    if (asked == TakeForGold) RecordPurchase("花元宝收取武魂", GetDrawnSoul().m_GetSoulNeedGold);
}

// The cauldron's map stays open only beneath the inn, whose frame closes it.
void CCSoulPromptLayer::Conclude(DrawnSoulRequest decision) {
    GetDrawnSoul().m_SoulDefId = 0;
    auto* cauldron = KGlobalObject::Live<CCJuHunDingLayer>();
    if (cauldron && decision != Store) cauldron->removeFromParent();
    Post(EVENT_UPDATE_BASE_INFO);
    removeFromParent();
    if (decision == Store) Post(EVENT_SHOW_ASTROLOGY_LAYER);
}

// --- The soul -----------------------------------------------------------------------------------

void CCSoulPromptLayer::updataLayer() {
    const JuhundingSoulInfo& soul = GetDrawnSoul();
    const std::string name = Tools::GetWuhunNameByKey(soul.m_SoulName);
    m_pCongratulation1->setText(name);
    LabelLine(*m_pCongratulation1).Append(*m_pCongratulation2);
    m_pCharacterContent->setText(Tools::GetWuhunDesByKey(soul.m_Souldescription));
    m_Sheet.Show(soul, 1);
    m_TakePanel.Show(soul.m_SoulDefId, name);
    ShowPrices();
    if (!m_pBg->isVisible()) RaiseFigure();
    Tools::RunLayerShowUpAction(m_pBg.get());
}

void CCSoulPromptLayer::ShowPrices() {
    const JuhundingSoulInfo& soul = GetDrawnSoul();
    ShowCost(*m_pGoldNumber, &PlayerData::m_Money, soul.m_MoneyPrice);
    ShowCost(*m_pWoodNumber, &PlayerData::m_Wood, soul.m_WoodPrice);
    ShowCost(*m_pMineNumber, &PlayerData::m_Mineral, soul.m_MineralPrice);
    m_TakePanel.ShowPrices(
        {soul.m_MoneyPrice, soul.m_WoodPrice, soul.m_MineralPrice, soul.m_GetSoulNeedGold});
}

// Out of the cauldron, through its smoke.
void CCSoulPromptLayer::RaiseFigure() {
    ink::Sprite& figure = m_Sheet.GetFigure();
    figure.setPosition(figure.position() - ink::Point{0, kRise});
    figure.setScale(0.6f);
    figure.setOpacity(0);
    figure.runAction(
        ink::easeOut(ink::together({ink::moveBy(kRiseSeconds, {0, kRise}),
                                    ink::scaleTo(kRiseSeconds, 1), ink::fadeIn(kRiseSeconds)}),
                     2));

    Tools::AddParticles(*m_pBg, "soulPlist.plist", m_pBg->contentSize().at(kSmokePlace))
        .setScale(Tools::GetFontScalRate() / 2);
}

// It covers the skills.
void CCSoulPromptLayer::ShowTakePanel(bool isShown) {
    Tools::ShowTappable(*m_pSoulLayer, isShown);
    m_Sheet.GetSkillMenu()->setEnabled(!isShown);
}

// --- Buttons ------------------------------------------------------------------------------------

void CCSoulPromptLayer::OnMenuItemCharge() {
    PlayClick();
    ShowTakePanel(true);
    RecordEvent("武魂收取事件触发");
}

void CCSoulPromptLayer::OnMenuItemTemporary() {
    PlayClick();
    if (!m_pSoulLayer->isVisible()) AskAtHome(HOME_PROMPT_SOUL_STORED, HOME_OK_STORE_SOUL);
    RecordEvent("武魂暂存事件触发");
}

// The guide needs this soul later on.
void CCSoulPromptLayer::OnMenuItemDiscard() {
    PlayClick();
    if (Game().m_GuideMode) return RequestJuhundingInfo(TakeForGold);
    if (!m_pSoulLayer->isVisible()) AskAtHome(HOME_PROMPT_DISCARD_SOUL, HOME_OK_DISCARD_SOUL);
    RecordEvent("武魂丢弃事件触发");
}

void CCSoulPromptLayer::OnMenuItemSoulMaterialCharge() {
    PlayClick();
    const JuhundingSoulInfo& soul = GetDrawnSoul();
    if (HasMaterials(soul.m_MoneyPrice, soul.m_WoodPrice, soul.m_MineralPrice)) {
        AskAtHome(HOME_PROMPT_COLLECT_SOUL, HOME_OK_COLLECT_SOUL);
    } else {
        AskAtHome(HOME_PROMPT_COLLECT_FOR_GOLD, HOME_OK_COLLECT_SOUL_FOR_GOLD);
    }
}

void CCSoulPromptLayer::OnMenuItemSoulGoldCharge() {
    PlayClick();
    if (CheckGold(GetDrawnSoul().m_GetSoulNeedGold))
        AskAtHome(HOME_PROMPT_COLLECT_SOUL, HOME_OK_COLLECT_SOUL_FOR_GOLD);
}

void CCSoulPromptLayer::OnMenuItemSoulCancelCharge() {
    PlayClick();
    ShowTakePanel(false);
}

}  // namespace ZR

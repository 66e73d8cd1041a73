/*
 * Leads the player through a purchase as a chain of windows and server requests. RequestHpPrice
 * brings the price, OnHpPrice stores it and shows the offer, OKCallback checks it and calls
 * RequestAddHp, and OnAddHp updates the player's data and removes the layer. Both requests share
 * one message number, so m_IsBuying decides how a reply is read. One window is kept at a time, in
 * m_pWindow.
 */
#include "Classes/view/profile/CCPlayerInforOperateLayer.h"

#include "Classes/Common/PopupActions.h"
#include "Classes/dispatch/BuyStamina.h"
#include "Classes/dispatch/Purse.h"
#include "Classes/dispatch/ScreenRegistry.h"
#include "Classes/dispatch/ServerReply.h"
#include "Classes/dispatch/ServerRequest.h"
#include "Classes/dispatch/Tracking.h"

namespace ZR {

namespace {

// The layer does the dimming itself; its windows are shown with shade 0, so that the background
// isn't darkened twice.
constexpr int kShade = 120;

using Dialog = CCPlayerInforOperateLayer;
const bool registered = RegisterScreen<Dialog>({
    .name = "CCPlayerInforOperateLayer",
    .touch = {.priority = TOUCH_BEFORE_GUIDE},
    .replies = {{PACK_OPERATE_PLAYER_INFO, &Dialog::UpdateOperatePlayerInfo}},
    .layout = kBuiltInCode,
    .replacesOlder = true,
});

}  // namespace

void CCPlayerInforOperateLayer::Initialization() {
    addChild(ink::ColorLayer::create(ink::kBlack, kShade));
}

void CCPlayerInforOperateLayer::OnOpened(const EVENT& event) {
    // Only the presence of the argument counts, not its value.
    event.Has(0) ? ShowLackingHPTip() : RequestHpPrice();
}

// --- Requests and replies -----------------------------------------------------------------------

void CCPlayerInforOperateLayer::RequestHpPrice() {
    // Set before sending, because UpdateOperatePlayerInfo picks the reader of the reply by it.
    m_IsBuying = false;
    ServerRequest(PACK_OPERATE_PLAYER_INFO, LookUp("getHpPrice")).User().WithGuideStep().Send();
}

void CCPlayerInforOperateLayer::RequestAddHp() {
    // While this is set, another press of OK only posts a message, so an impatient player doesn't
    // buy twice.
    m_IsBuying = true;
    ServerRequest(PACK_OPERATE_PLAYER_INFO, "addHp").User().WithGuideStep().Send();
}

void CCPlayerInforOperateLayer::UpdateOperatePlayerInfo(const std::string& reply) {
    m_IsBuying ? OnAddHp(reply) : OnHpPrice(reply);
}

void CCPlayerInforOperateLayer::OnHpPrice(const std::string& text) {
    const ServerReply reply(text);
    // Opened with an argument, the first question is still on screen, and a readable refusal
    // leaves it there for another try. Opened without one, there is no window yet and the layer
    // closes.
    if (!reply.AcceptData()) {
        // Without a window there would be nothing to close this with.
        if (!reply.IsReadable() || !m_pWindow) CloseCallback();
        return;
    }
    // Kept in members because they are needed after this reply: for the text, for MayBuy when OK
    // is pressed, and for the record of the purchase.
    m_GoldPrice = reply.Data().integer("goldPrice");
    m_AddHpTimes = reply.Data().integer("addHpTimes");
    m_VipAddHpTimes = reply.Data().integer("vipAddHpTimes");
    ShowLackingGoldTip();
}

void CCPlayerInforOperateLayer::OnAddHp(const std::string& text) {
    m_IsBuying = false;  // after a refusal the player may try again
    const ServerReply reply(text);
    if (!reply.Succeeded() && !reply.AcceptData({.offersGold = true})) {
        // Short of gold, the offer can't be taken up and the layer closes. After other refusals
        // the window stays.
        if (reply.Code() == ServerReply::SHORT_OF_GOLD) CloseCallback();
        return;
    }
    PlayerData& player = GetPlayerData();
    // The reply is read for the gold left and the maximum, not for stamina itself, so stamina is
    // then set to the maximum; this order matters.
    ReadRecord(reply.Data(), player,
               {{"gold", &PlayerData::m_Gold}, {"hpMax", &PlayerData::m_HpMax}});
    player.m_Hp = player.m_HpMax;
    // Posted only after the data has changed, since listeners read it from there: CCRoleLayer
    // redraws on the first and the last of these.
    for (const EventId event : {EVENT_UPDATE_BASE_MENU, EVENT_UPDATE_HP_INFO,
                                EVENT_UPDATE_BASE_INFO, EVENT_UPDATE_PLAYER_INFO})
        Post(event);
    RecordPurchase("恢复满体力", m_GoldPrice);
    removeFromParent();
}

// --- Windows ------------------------------------------------------------------------------------

void CCPlayerInforOperateLayer::ShowLackingHPTip() {
    ShowTipWithCloseAndOKButton("体力不足,是否花费元宝购买体力?",
                                &CCPlayerInforOperateLayer::RequestHpPrice);
}

void CCPlayerInforOperateLayer::ShowLackingGoldTip() {
    ShowTipWithCloseAndOKButton(GetPayTip(), &CCPlayerInforOperateLayer::OKCallback);
}

std::string CCPlayerInforOperateLayer::GetPayTip() const {
    // With 2 purchases made and 5 allowed, the price is offered; with 5 of 5, MayBuy is false and
    // the text names the limit instead.
    if (MayBuy()) {
        return "您今日已经恢复" + std::to_string(m_AddHpTimes) + "次体力,是否花费" +
               std::to_string(m_GoldPrice) + "元宝购买体力?";
    }
    return "您是VIP" + std::to_string(GetPlayerData().m_VipLevel) + "，您的体力恢复次数已达" +
           std::to_string(m_VipAddHpTimes) + "次上限！";
}

// The window stays while the server is asked.
void CCPlayerInforOperateLayer::ShowTipWithCloseAndOKButton(const std::string& text,
                                                            void (Dialog::*confirmed)()) {
    ShowWindow(text, {{.caption = kCaptionOK, .pressed = {this, confirmed}, .staysOpen = true},
                      {kCaptionCancel, {this, &Dialog::CloseCallback}, PlayClose}});
}

// It takes the place of the one before.
void CCPlayerInforOperateLayer::ShowWindow(const std::string& text,
                                           std::vector<MessageWindow::Button> buttons) {
    // Removed directly and not through CloseCallback, which would close this whole layer along
    // with it.
    if (m_pWindow) m_pWindow->removeFromParent();
    m_pWindow = MessageWindow::Show(*this, {.text = text,
                                            .buttons = std::move(buttons),
                                            .closed = {this, &Dialog::CloseCallback},
                                            .shade = 0,
                                            .textPlace = MessageWindow::TextPlace::Middle});
}

void CCPlayerInforOperateLayer::OKCallback() {
    // A purchase under way comes first. Then the limit is tested, and only below it is
    // TellFullStamina asked; at the limit, or with stamina full, OK just closes.
    if (m_IsBuying) {
        Post(EVENT_SHOW_TIP_MSG, "非常感谢");
    } else if (MayBuy() && !TellFullStamina()) {  // it may have grown while the window was open
        RequestAddHp();
    } else {
        CloseCallback();
    }
}

void CCPlayerInforOperateLayer::CloseCallback() {
    // The pointer is weak and is empty before the first window or once it has gone.
    if (m_pWindow) m_pWindow->Close();
    Tools::RunLayerCloseAction(nullptr, this);
}

}  // namespace ZR

#include "Classes/view/tips/CCTipLayer.h"

#include "Classes/Common/LabelTools.h"
#include "Classes/Common/TextTools.h"
#include "Classes/dispatch/BattleKind.h"
#include "Classes/dispatch/GameEventProcessCenter.h"
#include "Classes/dispatch/ScreenRegistry.h"
#include "Classes/dispatch/ServerReply.h"
#include "Classes/kernel/GameEntry.h"
#include "Classes/services/DeviceServices.h"
#include "engine/director.h"
#include "engine/label.h"

namespace ZR {

namespace {

// A message that only has to be read stands before near darkness, an offer before dusk.
constexpr int kReadingShade = 226;
constexpr int kOfferShade = 184;

}  // namespace

void CCTipLayer::ShowTipWithCloseButton(const std::string& text) {
    Build({.text = text,
           .closed = {this, &CCTipLayer::OnClosed},
           .shade = kReadingShade,
           .textPlace = TextPlace::Upper});
}

void CCTipLayer::ShowLostReplyTip(const std::string& text) {
    Build({.text = text,
           .closed = {this, [] { Post(EVENT_RESET_BASE_SCENCE); }},
           .shade = kReadingShade,
           .textPlace = TextPlace::Upper});
}

void CCTipLayer::ShowReLoginTip(const std::string& text) {
    Build({.text = text,
           .buttons = {{kCaptionOK, {this, &CCTipLayer::ReturnToLogin}}},
           .closed = {this,
                      [this] {
                          GiveBackInput();
                          ReturnToLogin();
                      }},
           .textPlace = TextPlace::Upper});
}

void CCTipLayer::ShowNetNotReachabilityTip(const std::string& text) {
    Build({.text = text,
           .buttons = {{.caption = kCaptionRetry,
                        .pressed = {this, &CCTipLayer::TryNetwork},
                        .staysOpen = true}},
           .hasClose = false,
           .textPlace = TextPlace::Middle});
}

void CCTipLayer::ShowPayTip(const std::string& text) {
    Build({.text = text,
           .buttons = {{kCaptionOK, {this, [] { Post(EVENT_SHOW_PAY_LAYER, 0); }}},
                       {kCaptionCancel, {this, &CCTipLayer::OnClosed}, PlayClose}},
           .closed = {this, &CCTipLayer::OnClosed},
           .shade = kOfferShade,
           .textPlace = TextPlace::Middle});
}

void CCTipLayer::ShowReDownLoadClientRes(const std::string& text) {
    Build({.text = text,
           .buttons = {{kCaptionRetry, {this, [] { Post(EVENT_RE_RES_DOWNLOAD); }}}},
           .closed = {this, &CCTipLayer::PutOffUpdate},
           .textPlace = TextPlace::Middle});
}

void CCTipLayer::OnClosed() {
    if (GameEventProcessCenter::FindScreen("CCBattleLayer")) LeaveBattle();
    GiveBackInput();
}

// To whoever was being typed into.
void CCTipLayer::GiveBackInput() {
    for (const ink::Ref<Screen>& screen : GameEventProcessCenter::LiveScreens()) {
        screen->OnTipClosed();
    }
}

// Whatever a battle has to say ends it.
void CCTipLayer::LeaveBattle() {
    Post(GetBattleKindInfo(Game().m_BattleType).leave);
}

void CCTipLayer::ReturnToLogin() {
    Post(EVENT_SHOW_LOGIN_SCENCE);
    Post(EVENT_GC_STOP_GUIDE);
}

// The server may go on failing. Only a run's first check updates, so this one lets the player pass;
// the next start fetches what is missing.
void CCTipLayer::PutOffUpdate() {
    Post(EVENT_REMOVE_LOADING_LAYER);
    Post(EVENT_CHECK_CLIENT_RES_VALID);
}

void CCTipLayer::TryNetwork() {
    if (!CCCheckNetwork::DoCheckNetwork()) return;
    Close();
    GameEntry::GetInstance()->EnterGame();
}

void CCTipLayer::ShowToast(const std::string& text) {
    const auto label = ink::Label::create(text, Tools::kUsualFont, Tools::GetFontSize(24));
    label->setColor(ink::kYellow);
    const ink::Size size = label->contentSize();
    const ink::Size screen = ink::Director::instance().winSize();
    addChild(ink::ColorLayer::create(ink::kBlack, 120));
    const auto ground = ink::ColorLayer::create(ink::kBlack, 200);
    ground->setContentSize(size);
    ground->setPosition((screen.width - size.width) / 2, (screen.height - size.height) / 2);
    label->setPosition(size.width / 2, size.height / 2);
    ground->addChild(label);
    addChild(ground);
    scheduleOnce(
        "CloseToast", [this](float) { CloseToast(); }, 0.5f);
}

void CCTipLayer::CloseToast() {
    removeFromParent();
    GiveBackInput();
}

// --- Events -------------------------------------------------------------------------------------

namespace {

void Show(void (CCTipLayer::*kind)(const std::string&), const std::string& text) {
    Screen* screen = GameEventProcessCenter::OpenScreen("CCTipLayer", Z_TIP);
    if (auto* tip = dynamic_cast<CCTipLayer*>(screen)) (tip->*kind)(text);
}

void ShowTipMsg(const EVENT& event) {
    const int code = event.Int(1, -1);
    if (Game().m_GuideMode) {
        // The guide can't go on after a failure; it takes up its thread at the next login.
        Show(&CCTipLayer::ShowReLoginTip, "网络不给力，系统将为您切换到登陆页面，请稍后重试!");
    } else if (ServerReply::EndsSession(code)) {
        Show(&CCTipLayer::ShowReLoginTip, event.Text(0));
    } else if (event.Text(1) == ServerReply::LOST &&
               !GameEventProcessCenter::FindScreen("CCLoginLayer")) {
        Show(&CCTipLayer::ShowLostReplyTip, event.Text(0));
    } else {
        Show(&CCTipLayer::ShowTipWithCloseButton, event.Text(0));
    }
}

// May be the first thing the player sees.
void ShowNetNotReachabilityMsg(const EVENT& event) {
    if (!GameEventProcessCenter::g_pScene) GameEventProcessCenter::SwitchToEmptyScene();
    Show(&CCTipLayer::ShowNetNotReachabilityTip, event.Text(0));
}

const bool registered =
    RegisterScreen<CCTipLayer>(
        {.name = "CCTipLayer", .touch = {.priority = TOUCH_TIP}, .layout = kBuiltInCode}) &&
    HandleEvent(
        EVENT_SHOW_SYSTEM_MSG,
        [](const EVENT& event) { Show(&CCTipLayer::ShowTipWithCloseButton, event.Text(0)); }) &&
    HandleEvent(EVENT_SHOW_TIP_MSG, ShowTipMsg) &&
    HandleEvent(EVENT_SHOW_NET_NOT_REACHABILITY_MSG, ShowNetNotReachabilityMsg) &&
    HandleEvent(
        EVENT_SHOW_PAY_MSG,
        [](const EVENT&) { Show(&CCTipLayer::ShowPayTip, "您的元宝不足，是否需要充值?"); }) &&
    HandleEvent(EVENT_SHOW_REDOWNLOAD_CLIENT_RES, [](const EVENT& event) {
        Show(&CCTipLayer::ShowReDownLoadClientRes, event.Text(0));
    });

}  // namespace

}  // namespace ZR

#include "Classes/view/tips/CCReTryLayer.h"

#include "Classes/dispatch/BackToTitle.h"
#include "Classes/dispatch/GameEventProcessCenter.h"
#include "Classes/dispatch/ScreenRegistry.h"
#include "Classes/dispatch/ServerReply.h"

namespace ZR {

void CCReTryLayer::Initialization() {
    Build({.text = kBadNetwork,
           .buttons = {{kCaptionRetry, {this, &CCReTryLayer::Repeat}}},
           .closed = {this, [] { BackToTitle(); }},
           .textPlace = TextPlace::Middle,
           .isAnimated = false});
}

void CCReTryLayer::Repeat() {
    if (Game().m_GuideMode) {
        Post(EVENT_SHOW_LOGIN_SCENCE);
        Post(EVENT_GC_STOP_GUIDE);
        return;
    }
    for (const ink::Ref<Screen>& screen : GameEventProcessCenter::LiveScreens()) {
        if (screen->Retry()) return;
    }
}

namespace {

const bool registered =
    RegisterScreen<CCReTryLayer>(
        {.name = "CCReTryLayer", .touch = {.priority = TOUCH_TIP}, .layout = kBuiltInCode}) &&
    HandleEvent(EVENT_SHOW_RETRY_LAYER,
                [](const EVENT&) { GameEventProcessCenter::OpenScreen("CCReTryLayer", Z_TIP); });

}  // namespace

}  // namespace ZR

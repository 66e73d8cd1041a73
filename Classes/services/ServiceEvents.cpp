// The events through which screens reach the platform, the device and the analytics service.

#include "Classes/Common/Settings.h"
#include "Classes/Common/StringUtil.h"
#include "Classes/dispatch/ScreenRegistry.h"
#include "Classes/kernel/Channel.h"
#include "Classes/services/CCTalkingDataHelper.h"
#include "Classes/services/DeviceServices.h"
#include "Classes/services/SdkHelper.h"

namespace ZR {

namespace {

// Each channel and platform has a notice of its own.
std::string NoticePage() {
    return std::to_string(kThirdPartyId) + "_" + std::to_string(kPlatformId) + "/notice.html";
}

void ReportPurchase(const EVENT& event) {
    auto items = StringUtil::Split(event.Text(0), "_");
    items.resize(3);
    CCTalkingDataHelper::OnPurchase(items[0], StringUtil::IntValue(items[1]),
                                    StringUtil::DoubleValue(items[2]));
}

bool HandlePlatformEvents() {
    const auto handle = [](EventId id, void (SdkHelper::*function)()) {
        HandleEvent(id, [function](const EVENT&) { (SdkHelper::GetInstance()->*function)(); });
    };
    handle(EVENT_SDK_INIT, &SdkHelper::SDKInit);
    handle(EVENT_SDK_LOGIN, &SdkHelper::SDKLogin);
    handle(EVENT_SDK_LOGOUT, &SdkHelper::SDKLogout);
    handle(EVENT_SDK_ENTER_PLATFORM, &SdkHelper::SDKEnterPlatform);
    HandleEvent(EVENT_SHOW_PAY_DETAIL_INFO, [](const EVENT& event) {
        SdkHelper::GetInstance()->ShowPayDetailInfo(event.Text(0));
    });
    // The platform of this release has nothing to do then.
    for (const EventId id : {EVENT_SDK_VERSION_UPDATE, EVENT_SDK_REGIST, EVENT_SDK_PAUSE,
                             EVENT_SDK_ENTER_BBS, EVENT_SDK_ENTER_USER_FEEDBACK})
        HandleEvent(id, [](const EVENT&) {});
    return true;
}

bool HandleDeviceEvents() {
    HandleEvent(EVENT_SHOW_LOGIN_ANNOUNCEMENT_LAYER, [](const EVENT&) {
        CCWebViewHelper::CreateWebView(Settings::Get().noticeUrl + NoticePage());
    });
    HandleEvent(EVENT_DO_UPDATE_APP_PACKET, [](const EVENT& event) {
        CCUpdateAppPacketHelper::DoUpdateAppPacket(event.Text(0));
    });
    // The notice makes room for the server list.
    constexpr int first = -1;
    HandleEvent(
        EVENT_SHOW_PLAYER_SERVER_LAYER, [](const EVENT&) { CCWebViewHelper::RemoveWebView(); },
        first);
    return true;
}

bool HandleAnalyticsEvents() {
    HandleEvent(EVENT_TALKING_DATA_START, [](const EVENT& event) {
        CCTalkingDataHelper::OnStart(event.Text(0), event.Text(1));
    });
    HandleEvent(EVENT_TALKING_DATA_ACCOUNT,
                [](const EVENT& event) { CCTalkingDataHelper::SetAccountInfo(event.Text(0)); });
    HandleEvent(EVENT_TALKING_DATA_EVENT, [](const EVENT& event) {
        CCTalkingDataHelper::OnEvent(event.Text(0), event.Text(1));
    });
    HandleEvent(EVENT_TALKING_DATA_REWARD, [](const EVENT& event) {
        CCTalkingDataHelper::OnReward(StringUtil::DoubleValue(event.Text(0)), event.Text(1));
    });
    HandleEvent(EVENT_TALKING_DATA_PURCHASE, &ReportPurchase);
    return true;
}

const bool handled = HandlePlatformEvents() && HandleDeviceEvents() && HandleAnalyticsEvents();

}  // namespace

}  // namespace ZR

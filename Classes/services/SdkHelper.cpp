#include "Classes/services/SdkHelper.h"

#include <cstdint>

#include "Classes/Common/StringUtil.h"
#include "Classes/dispatch/ServerReply.h"
#include "Classes/kernel/KGlobalObject.h"
#include "Classes/kernel/Post.h"
#include "Classes/quorvel_sdk1.0.8/PlatformLog.h"
#include "Classes/records/ConstantInfo.h"
#include "Classes/records/PlayerData.h"
#include "Classes/services/DeviceServices.h"
#include "Classes/services/MainQueue.h"
#include "engine/log.h"
#include "engine/scheduler.h"
#include "engine/touch.h"

namespace ZR {

namespace {

void EnterWithAccount() {
    const auto proof = sp_platform::QuorvelPlatform::getQuorvelSDK().getDoubleCheckData();
    KGlobalObject& global = Game();
    global.m_ThirdPartyToken = proof.token;
    global.m_ThirdPartyUserId = proof.userId;
    Post(EVENT_SHOW_PLAYER_SERVER_LAYER);
    Post(EVENT_REMOVE_NET_INDICATOR);
}

void HandleNotify(const quorvel_CallBackNotifyData& notify) {
    const bool succeeded = notify.notifyCode == GAME_NOTIFY_CODE_OK;
    const std::string reason = notify.message.empty() ? kBadNetwork : notify.message;
    switch (notify.notifyType) {
        case GAME_NOTIFY_PLATFORM_INIT:
            return ink::log("平台初始化");
        case GAME_NOTIFY_PLATFORM_INIT_OVER:
            return ink::log("平台初始化over");
        case GAME_NOTIFY_LOGIN_CHECK_RESULT:
            if (succeeded) return EnterWithAccount();
            Post(EVENT_SHOW_TIP_MSG, reason);
            return Post(EVENT_REMOVE_NET_INDICATOR);
        case GAME_NOTIFY_LOGOUT:
            CCCGHelper::DoCG(CCCGHelper::STOP);
            Post(EVENT_GC_STOP_GUIDE);
            return Post(EVENT_SHOW_LOGIN_SCENCE);
        case GAME_NOTIFY_REGIST_RESULT:
        case GAME_NOTIFY_CREATE_ORDER_RESULT:
            Post(EVENT_REMOVE_NET_INDICATOR);
            if (!succeeded) Post(EVENT_SHOW_TIP_MSG, reason);
            return;
        case GAME_NOTIFY_CONNECTION_CREATE:
            return Post(EVENT_SHOW_NET_INDICATOR);
        case GAME_NOTIFY_CONNECTION_ERROR:
            Post(EVENT_REMOVE_NET_INDICATOR);
            // It may have been an order, and paid.
            return Post(EVENT_SHOW_TIP_MSG, kBadNetwork, ServerReply::LOST);
        default:
            return;
    }
}

void SDKNotifyCallback(const quorvel_CallBackNotifyData& notify, const void*) {
    ink::log("SDKNotifyCallback:: notifyType:%d  notifyCode:%d", notify.notifyType,
             notify.notifyCode);
    MainQueue::Add([notify] { HandleNotify(notify); });
}

}  // namespace

SdkHelper::~SdkHelper() {
    if (m_pPlatform) sp_platform::QuorvelPlatform::release();
}

void SdkHelper::SDKInit() {
    m_pPlatform = &sp_platform::QuorvelPlatform::getQuorvelSDK();
    InitNotifyCallBack(&SDKNotifyCallback, this);
    ink::Scheduler::instance().schedule(this, &SdkHelper::SDKLoop, 0);
    INIT_QVL_PRINT_2([](const std::string& line) { ink::log("%s", line.c_str()); });
}

void SdkHelper::SDKLoop(float) {
    m_pPlatform->HttpLoop();
}

void SdkHelper::SDKLogin() {
    if (m_pPlatform) m_pPlatform->QVL_LoginView();
}

void SdkHelper::SDKLogout() {
    if (m_pPlatform) m_pPlatform->QVL_LoginOut();
}

void SdkHelper::SDKEnterPlatform() {
    if (m_pPlatform) m_pPlatform->QVL_EnterCenter();
}

void SdkHelper::ShowPayDetailInfo(const std::string& product) {
    const std::vector<std::string> items = StringUtil::Split(product, "_");
    if (!m_pPlatform || items.size() < 5) return;
    const int price = StringUtil::IntValue(items[1]);
    const int count = StringUtil::IntValue(items[3]);

    const KGlobalObject& global = Game();
    sp_platform::_Quorvel_Pay_Param order;
    if (global.m_pPlayerData) order.roleId = global.m_pPlayerData->m_UserId;
    if (global.m_pConstantInfo) order.serverCode = global.m_pConstantInfo->m_ServerId;
    order.productId = items[0];
    order.productName = items[4] + "元宝";
    order.unitPrice = float(price);
    order.amount = count;
    order.totalMoney = float(std::int64_t(price) * count);
    // One click pays once, however long the platform takes to begin or how soon it has done.
    Post(EVENT_SHOW_NET_INDICATOR);
    ink::TouchDispatcher::instance().ignoreDoubleClick();
    m_pPlatform->QVL_SubmitBuy(order);
}

}  // namespace ZR

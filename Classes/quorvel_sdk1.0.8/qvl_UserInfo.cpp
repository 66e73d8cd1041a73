/*
 * Guards one session of tokens, account and order with a lock, builds the login and order requests
 * from it and stores what the replies bring. The channel's login goes into the login check; the
 * userId saved from its reply goes into later orders. The lock is not recursive, so no method may
 * call Copy while holding it.
 */
#include "Classes/quorvel_sdk1.0.8/qvl_UserInfo.h"

namespace sp_platform {

qvl_UserInfo::Session qvl_UserInfo::Copy() const {
    std::lock_guard guard(m_Lock);
    return m_Session;
}

void qvl_UserInfo::setChannelLogin(const std::string& userId, const std::string& token) {
    std::lock_guard guard(m_Lock);
    m_Session.tokens.cpOrderId = userId;
    m_Session.tokens.cpToken = token;
}

void qvl_UserInfo::setPayData(const _Quorvel_Pay_Param& order) {
    std::lock_guard guard(m_Lock);
    m_Session.order = order;
}

http_net::DATA_PACK qvl_UserInfo::CreateLoginCheckPack() const {
    // Working on a copy keeps the lock free while the JSON is written.
    const Session session = Copy();
    LoginCheckData request;
    request.channelUserid = session.tokens.cpOrderId;
    request.channelUsername = session.user.userName;
    request.password = session.user.password;
    request.token = session.tokens.cpToken;
    request.clientType = session.user.clientType;
    return {http_net::PLATFORM_PACK_LOGIN_CHECK, request.commandId, WriteJson(request)};
}

http_net::DATA_PACK qvl_UserInfo::CreateCreateBuyPack(const _Quorvel_Pay_Param& order) {
    BillingCheckData request;
    {
        // Order and number change under one lock, so no other thread can pair the new order with
        // the old number.
        std::lock_guard guard(m_Lock);
        m_Session.order = order;
        m_Session.tokens.payOrderId.clear();
        request.userid = m_Session.user.userId;
    }
    // Taken from the parameter, not the session, which setPayData may change meanwhile from
    // another thread.
    request.roleid = order.roleId;
    request.amount = order.amount;
    request.commodity = order.productName;
    request.commodityId = order.productId;
    request.unitPrice = order.unitPrice;
    request.money = order.totalMoney;
    request.serverCode = order.serverCode;
    return {http_net::PLATFORM_PACK_CREATE_ORDER, request.commandId, WriteJson(request)};
}

void qvl_UserInfo::SaveLoginCheckData(const LoginCheckDataHandle& reply) {
    std::lock_guard guard(m_Lock);
    m_Session.user.userId = reply.userid;
    m_Session.user.userName = reply.username;
    m_Session.user.nickName = reply.nickName;
    m_Session.user.mobile = reply.mobile;
    m_Session.user.email = reply.email;
    m_Session.tokens.spToken = reply.token;
}

void qvl_UserInfo::SaveRegistData(const LoginCheckDataHandle& reply) {
    std::lock_guard guard(m_Lock);
    m_Session.user.userName = reply.username;
    // The registration reply's token serves as the password that the next login check sends.
    m_Session.user.password = reply.token;
}

// The billing server's view of the order counts from here on.
void qvl_UserInfo::SaveCreateBuyData(const BillingCheckDataHandle& reply) {
    std::lock_guard guard(m_Lock);
    m_Session.tokens.payOrderId = reply.orderNo;
    // roleId and serverCode are not taken from the reply and stay as they were.
    m_Session.order.productId = reply.commodityId;
    m_Session.order.productName = reply.commodity;
    m_Session.order.amount = reply.amount;
    m_Session.order.unitPrice = reply.unitPrice;
    m_Session.order.totalMoney = reply.money;
}

}  // namespace sp_platform

/*
 * Keeps the platform's single instance, made on first use, and drives its network replies and
 * events from the game's frame loop.
 */
#include "Classes/quorvel_sdk1.0.8/QuorvelPlatform.h"

#include <memory>

namespace sp_platform {

namespace {

std::unique_ptr<QuorvelPlatform> s_Platform;

}  // namespace

QuorvelPlatform& QuorvelPlatform::getQuorvelSDK() {
    if (!s_Platform) s_Platform.reset(new QuorvelPlatform);
    return *s_Platform;
}

// References from getQuorvelSDK dangle afterwards; the next call to it builds a new instance.
void QuorvelPlatform::release() {
    s_Platform.reset();
}

_Quorvel_Double_Check QuorvelPlatform::getDoubleCheckData() {
    // One copy, so that token and userId belong to the same login.
    const qvl_UserInfo::Session session = m_Platform.getUserInfo().Copy();
    return {kAppCode, session.tokens.spToken, session.user.userId};
}

void QuorvelPlatform::HttpLoop() {
    m_Net.Tick();
    m_Events.ProcessEvent();
}

}  // namespace sp_platform

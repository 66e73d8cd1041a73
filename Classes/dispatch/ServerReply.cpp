#include "Classes/dispatch/ServerReply.h"

#include "Classes/Common/LookUpTools.h"
#include "Classes/kernel/KGlobalObject.h"
#include "Classes/kernel/Post.h"
#include "Classes/records/ConstantInfo.h"
#include "engine/log.h"

namespace ZR {

ServerReply::ServerReply(const std::string& text, CodeRule rule)
    : m_Root(ink::Json::parse(text)), m_Data(m_Root["data"]), m_Code(m_Root.integer("code")) {
    if (rule == CODE_OPTIONAL && m_Root && !m_Root["code"]) m_Code = SUCCESS;
}

bool ServerReply::Accept(const Failure& failure) const {
    if (Succeeded() && (m_Data || !failure.needsData)) return true;
    if (failure.tipFirst) Tell(failure);
    Post(EVENT_REMOVE_NET_INDICATOR);
    Post(EVENT_REMOVE_LOADING_LAYER);
    if (!failure.tipFirst) Tell(failure);
    return false;
}

void ServerReply::Tell(const Failure& failure) const {
    if (!m_Root["code"] || Succeeded()) {
        ink::log("Invalid JSON Node");
        if (IsReadable() && !failure.tellsIncomplete) return;
        return Post(EVENT_SHOW_TIP_MSG, kBadNetwork);
    }
    if (failure.offersGold && m_Code == SHORT_OF_GOLD) return Post(EVENT_SHOW_PAY_MSG);
    ink::log("code error");
    // What we took for the server's time is wrong; the next login asks for it again.
    auto& rules = Game().m_pConstantInfo;
    if (m_Code == REQUEST_EXPIRED && rules) rules->m_ServerTimeOffset = 0;
    if (failure.tellsCode) {
        Post(EVENT_SHOW_TIP_MSG, Tools::GetErrorMessageTextByKey(m_Code), m_Code);
    } else {
        Post(EVENT_SHOW_TIP_MSG, Tools::GetErrorMessageTextByKey(m_Code));
    }
}

}  // namespace ZR

#include "Classes/dispatch/ServerReply.h"

#include "Classes/Common/LookUpTools.h"
#include "Classes/kernel/Post.h"
#include "engine/log.h"

namespace ZR {

namespace {

// Whatever covers the scene until the reply comes.
void UncoverScene() {
    Post(EVENT_REMOVE_NET_INDICATOR);
    Post(EVENT_REMOVE_LOADING_LAYER);
}

bool FailUnread() {
    ink::log("Invalid JSON Node");
    UncoverScene();
    Post(EVENT_SHOW_TIP_MSG, kBadNetwork);
    return false;
}

}  // namespace

ServerReply::ServerReply(const std::string& text, CodeRule rule)
    : m_Root(ink::Json::parse(text)), m_Data(m_Root["data"]), m_Code(m_Root.integer("code")) {
    if (m_Data.isNull()) m_Data = {};
    if (rule == CODE_OPTIONAL && m_Root && !m_Root["code"]) m_Code = SUCCESS;
}

bool ServerReply::Accept(const Failure& failure) const {
    if (Succeeded()) return true;
    if (!IsReadable()) return FailUnread();
    UncoverScene();
    if (failure.offersGold && m_Code == SHORT_OF_GOLD) {
        Post(EVENT_SHOW_PAY_MSG);
    } else if (HasCode()) {
        ink::log("code error");
        const std::string text = Tools::GetErrorMessageTextByKey(m_Code);
        failure.tellsCode ? Post(EVENT_SHOW_TIP_MSG, text, m_Code) : Post(EVENT_SHOW_TIP_MSG, text);
    }
    return false;
}

bool ServerReply::AcceptData(const Failure& failure) const {
    const bool isWhole = Succeeded() ? bool(m_Data) : HasCode();
    return isWhole ? Accept(failure) : FailUnread();
}

}  // namespace ZR

#include "Classes/services/CCTalkingDataHelper.h"

#include <map>

#include "Classes/Common/StringUtil.h"
#include "Classes/kernel/KGameRoot.h"
#include "Classes/kernel/KGlobalObject.h"
#include "Classes/records/PlayerData.h"
#include "engine/log.h"
#include "engine/numbers.h"

namespace ZR {

namespace {

constexpr int kAccountType = 12;
constexpr int kLastMaleAvatar = 3;

}  // namespace

void CCTalkingDataHelper::OnStart(const std::string&, const std::string& channelId) {
    ink::log("TDCCTalkingDataGA::onStart %s", channelId.c_str());  // the key stays a secret
}

void CCTalkingDataHelper::SetAccountInfo(const std::string& text) {
    const auto items = StringUtil::Split(text, "_");
    if (items.size() < 2) return;
    ink::log("TDCCAccount::setAccount %s", items[1].c_str());
    if (items.size() >= 4) ink::log("TDCCAccount::setLevel %d", StringUtil::IntValue(items[3]));
    const int server = KGameRoot::s_pUserDefault->GetIntegerForKey("lastServerID");
    ink::log("TDCCAccount::setGameServer %d", server);
    if (const auto& player = Game().m_pPlayerData)
        ink::log("TDCCAccount::setGender %d", player->m_AvatarId > kLastMaleAvatar ? 2 : 1);
    ink::log("TDCCAccount::setAccountType %d", kAccountType);
}

void CCTalkingDataHelper::OnEvent(const std::string& eventId, const std::string& label) {
    const auto items = StringUtil::Split(label, "_");
    std::map<std::string, std::string> values;
    for (std::size_t i = 0; i + 1 < items.size(); i += 2)
        values.emplace(items[i], items[i + 1]);
    std::string line;
    for (const auto& [name, value] : values)
        line += " " + name + "=" + value;
    ink::log("TDCCTalkingDataGA::onEvent %s%s", eventId.c_str(), line.c_str());
}

void CCTalkingDataHelper::OnReward(double amount, const std::string& reason) {
    ink::log("TDCCVirtualCurrency::onReward %s %s", ink::toText(amount).c_str(), reason.c_str());
}

void CCTalkingDataHelper::OnPurchase(const std::string& item, int count, double price) {
    ink::log("TDCCItem::onPurchase %s %d %s", item.c_str(), count, ink::toText(price).c_str());
}

void CCTalkingDataHelper::OnChargeRequest(const std::string& orderId, const std::string& productId,
                                          double money, double gold) {
    ink::log("TDCCVirtualCurrency::onChargeRequest %s %s %s CNY %s 自由渠道充值", orderId.c_str(),
             productId.c_str(), ink::toText(money).c_str(), ink::toText(gold).c_str());
}

void CCTalkingDataHelper::OnChargeSuccess(const std::string& orderId) {
    ink::log("TDCCVirtualCurrency::onChargeSuccess %s", orderId.c_str());
}

}  // namespace ZR

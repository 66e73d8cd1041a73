#pragma once

#include <string>

namespace ZR {

// CCTalkingDataHelper reports to the analytics service how the game is played. Screens post events
// 197 to 200 instead of calling it. A desktop has no such service: each report is a line of the log
// that begins with "TDCC".
class CCTalkingDataHelper {
  public:
    static void OnStart(const std::string& appKey, const std::string& channelId);
    // Names and values in turn, joined by "_": the second is the account, the fourth its level.
    static void SetAccountInfo(const std::string& text);
    // The label holds names and values in turn, joined by "_"; of equal names the first counts.
    static void OnEvent(const std::string& eventId, const std::string& label);
    static void OnReward(double amount, const std::string& reason);
    static void OnPurchase(const std::string& item, int count, double price);
    static void OnChargeRequest(const std::string& orderId, const std::string& productId,
                                double money, double gold);
    static void OnChargeSuccess(const std::string& orderId);
};

}  // namespace ZR

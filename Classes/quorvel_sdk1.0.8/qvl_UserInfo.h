#pragma once

#include <mutex>
#include <string>

#include "Classes/quorvel_sdk1.0.8/DataModels.h"
#include "Classes/quorvel_sdk1.0.8/NetPacks.h"

namespace sp_platform {

struct _Quorvel_Token_Param {
    std::string cpToken;     // the channel's login token
    std::string cpOrderId;   // the channel's user id, whatever the name says
    std::string spToken;     // the account server's token
    std::string payOrderId;  // the billing server's number of the order; empty until it has one
};

struct _Quorvel_User_Info {
    std::string clientType = "Unknown";
    std::string userId;
    std::string userName;
    std::string password;
    std::string nickName;
    std::string email;
    std::string mobile;
};

// One order, as the game hands it in and as the Java half gets and changes it.
struct _Quorvel_Pay_Param {
    std::string roleId;
    int amount = 0;
    std::string productName;
    std::string serverCode;
    std::string productId;
    float unitPrice = 0;
    float totalMoney = 0;

    static void Describe(auto& self, auto&& field) {
        field("roleId", self.roleId);
        field("serverCode", self.serverCode);
        field("productId", self.productId);
        field("productName", self.productName);
        field("amount", self.amount);
        field("unitPrice", self.unitPrice);
        field("totalMoney", self.totalMoney);
    }
};

// qvl_UserInfo remembers the player's account and the order in progress for the platform layer, and
// builds its requests from them. Both the main thread and Java's use it at any time.
class qvl_UserInfo {
  public:
    struct Session {
        _Quorvel_Token_Param tokens;
        _Quorvel_User_Info user;
        _Quorvel_Pay_Param order;
    };
    // All of it as it stands at one moment.
    Session Copy() const;

    void setChannelLogin(const std::string& userId, const std::string& token);
    void setPayData(const _Quorvel_Pay_Param& order);

    http_net::DATA_PACK CreateLoginCheckPack() const;
    // Begins a new order: the number of the one before is forgotten.
    http_net::DATA_PACK CreateCreateBuyPack(const _Quorvel_Pay_Param& order);

    // Only for replies that report success.
    void SaveLoginCheckData(const LoginCheckDataHandle& reply);
    void SaveRegistData(const LoginCheckDataHandle& reply);
    void SaveCreateBuyData(const BillingCheckDataHandle& reply);

  private:
    mutable std::mutex m_Lock;
    Session m_Session;
};

}  // namespace sp_platform

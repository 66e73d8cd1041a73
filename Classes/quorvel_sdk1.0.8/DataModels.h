/*
 * Defines the requests to the publisher's account and billing servers, the replies to them, and
 * how both map to JSON. A record names its JSON fields once, in Describe(), which serves for
 * writing and for reading. Login checks and new orders start with their command, act and channel
 * filled in, so the caller adds just the player's data. Replies build on ReplyModel and are made
 * by CreateBeanForJson(), which decides first whether the server agreed.
 */
#pragma once

#include <cstdint>
#include <string>

#include "Classes/quorvel_sdk1.0.8/JsonRecord.h"

// What the publisher's account and billing servers are asked, and what they answer.
namespace sp_platform {

// These numbers are part of the protocol and travel as commandId. With the reply flag set, the
// answer to 4097 (hex 1001) bears hex 80001001.
enum PlatformCommand : int {
    PLATFORM_CMD_LOGIN_CHECK = 4097,
    PLATFORM_CMD_REGIST = 4098,
    PLATFORM_CMD_CREATE_ORDER = 4101,
    PLATFORM_CMD_QUERY_ORDER = 4102,
};
// A reply bears the command of its request with this bit set.
inline constexpr std::uint32_t PLATFORM_REPLY_FLAG = 0x80000000;

// The game as the publisher's servers know it.
inline constexpr const char* kAppCode = "ORCHARD";
// JniLogic tells the Java side both the id and the code; the requests below carry the code alone.
inline constexpr int kChannelId = 3;
inline constexpr const char* kChannelCode = "QX";

// Password and token are written like the other fields, so the JSON of this record has to be
// masked before it goes into a log.
struct LoginCheckData {
    int commandId = PLATFORM_CMD_LOGIN_CHECK;
    std::string act = "LOGIN";
    std::string channelUserid;
    std::string channelUsername;
    std::string password;
    std::string appCode = kAppCode;
    std::string channelCode = kChannelCode;
    std::string version;
    std::string token;
    std::string clientType;

    // Self is deduced, const when a record is written and changeable when it is read, so one list
    // does for both directions. The quoted names are what the server sees: a member can be renamed
    // freely, its text can't.
    static void Describe(auto& self, auto&& field) {
        field("commandId", self.commandId);
        field("act", self.act);
        field("channelUserid", self.channelUserid);
        field("channelUsername", self.channelUsername);
        field("password", self.password);
        field("appCode", self.appCode);
        field("channelCode", self.channelCode);
        field("version", self.version);
        field("token", self.token);
        field("clientType", self.clientType);
    }
    bool operator==(const LoginCheckData&) const = default;
};

enum _Card_Type : int { CARD_TYPE_NONE = 0, CARD_TYPE_CM = 1, CARD_TYPE_CU = 2, CARD_TYPE_CT = 3 };

// A prepaid card. Orders of this release bear none.
struct _Quorvel_CardInfo {
    _Card_Type cardType = CARD_TYPE_NONE;
    std::string cardValue;
    std::string cardNo;
    std::string cardPassword;
    std::string reserved;

    static void Describe(auto& self, auto&& field) {
        // The type goes out as text, not as its number. Whatever is neither CU nor CT is written
        // as CM, and that includes CARD_TYPE_NONE.
        field("cardType", std::string(self.cardType == CARD_TYPE_CU   ? "CU"
                                      : self.cardType == CARD_TYPE_CT ? "CT"
                                                                      : "CM"));
        field("cardValue", self.cardValue);
        field("cardNo", self.cardNo);
        field("cardPassword", self.cardPassword);
        field("reserved", self.reserved);
    }
    bool operator==(const _Quorvel_CardInfo&) const = default;
};

struct BillingCheckData {
    int commandId = PLATFORM_CMD_CREATE_ORDER;
    std::string act = "CREATE";
    std::string userid;
    std::string roleid;
    int amount = 0;
    std::string commodity;
    std::string commodityId;
    float unitPrice = 0;
    float money = 0;
    std::string appCode = kAppCode;
    std::string serverCode;
    std::string channelCode = kChannelCode;
    _Quorvel_CardInfo cardInfo = {};

    static void Describe(auto& self, auto&& field) {
        field("commandId", self.commandId);
        field("act", self.act);
        field("userid", self.userid);
        field("roleid", self.roleid);
        field("amount", self.amount);
        field("commodity", self.commodity);
        field("commodityId", self.commodityId);
        field("unitPrice", self.unitPrice);
        field("money", self.money);
        field("appCode", self.appCode);
        field("serverCode", self.serverCode);
        field("channelCode", self.channelCode);
        // A card counts as present only if it has a number; otherwise an empty text is handed
        // over, even if other card fields are set. Object() is used because WriteJson() has
        // already made JSON of the card, which must not be written as an ordinary text.
        field.Object("cardInfo", self.cardInfo.cardNo.empty() ? "" : WriteJson(self.cardInfo));
    }
    bool operator==(const BillingCheckData&) const = default;
};

// Nothing in this release asks for the state of an order or changes an account.
struct QueryResultOrder {
    // Only the command is preset here; act stays empty until the caller fills it in.
    int commandId = PLATFORM_CMD_QUERY_ORDER;
    std::string act;
    std::string orderId;

    static void Describe(auto& self, auto&& field) {
        field("commandId", self.commandId);
        field("act", self.act);
        field("orderId", self.orderId);
    }
    bool operator==(const QueryResultOrder&) const = default;
};

struct ModefyUserInfoBean {
    // PlatformCommand has no number for this request, so the caller has to supply both commandId
    // and act.
    int commandId = 0;
    std::string act;
    std::string userId;
    std::string userName;
    std::string nickName;
    std::string password;
    std::string email;

    static void Describe(auto& self, auto&& field) {
        field("commandId", self.commandId);
        field("act", self.act);
        field("userId", self.userId);
        field("userName", self.userName);
        field("nickName", self.nickName);
        field("password", self.password);
        field("email", self.email);
    }
    bool operator==(const ModefyUserInfoBean&) const = default;
};

// Every reply says first whether it is a refusal; then the rest of it is not read.
struct ReplyModel {
    // Starts out as a failure, so a model that was never filled can't pass for a success.
    int errorCode = -1;  // 0 for success
    std::string errorMsg;
    int commandId = -1;
    bool operator==(const ReplyModel&) const = default;
};

struct LoginCheckDataHandle : ReplyModel {  // to the login check and to a registration
    std::string username;
    std::string userid;
    std::string nickName;
    std::string gender;
    std::uint32_t createdDate = 0;
    std::string mobile;
    std::string email;
    std::string token;
    std::string action;

    // The inherited errorCode and errorMsg are not listed, because CreateBeanForJson() reads them
    // itself. JSON written from a reply therefore lacks them.
    static void Describe(auto& self, auto&& field) {
        field("commandId", self.commandId);
        field("username", self.username);
        field("userid", self.userid);
        field("nickName", self.nickName);
        field("gender", self.gender);
        field("createdDate", self.createdDate);
        field("mobile", self.mobile);
        field("email", self.email);
        field("token", self.token);
        field("action", self.action);
    }
    // The comparison includes the ReplyModel part, so two replies with the same account but
    // different error codes are not equal.
    bool operator==(const LoginCheckDataHandle&) const = default;
};

struct BillingCheckDataHandle : ReplyModel {
    std::string orderNo;
    std::string commodity;
    std::string commodityId;
    int amount = 0;
    float unitPrice = 0;
    float money = 0;

    static void Describe(auto& self, auto&& field) {
        field("commandId", self.commandId);
        field("orderNo", self.orderNo);
        field("commodity", self.commodity);
        field("commodityId", self.commodityId);
        field("amount", self.amount);
        field("unitPrice", self.unitPrice);
        field("money", self.money);
    }
    bool operator==(const BillingCheckDataHandle&) const = default;
};

struct QueryResultOrderHandle : ReplyModel {
    std::string orderId;

    static void Describe(auto& self, auto&& field) {
        field("commandId", self.commandId);
        field("orderId", self.orderId);
    }
    bool operator==(const QueryResultOrderHandle&) const = default;
};

// Only the number 0 is a success: a reply that doesn't say so verifies nobody and sells nothing.
template <class Model>
Model CreateBeanForJson(const ink::Json& reply) {
    const JsonReader read(reply);
    const ink::Json code = read.Member("errorCode");
    Model model;
    // The type is tested as well as the value, so a missing errorCode or the text "0" is no
    // success. The value is compared as a real number, so that a fraction isn't cut down to 0
    // first.
    if (code.isNumber() && code.real() == 0) {
        // This replaces the whole model, and since Describe() doesn't name errorCode, that is back
        // at -1 afterwards. The 0 has to be set after it.
        model = ReadJson<Model>(reply);
        model.errorCode = 0;
    } else if (code.integer() != 0) {
        // A refusal keeps the server's number: 5 stays 5. If the value reads as 0 but was not
        // accepted above, the model keeps its -1. The other fields stay at their defaults either
        // way.
        model.errorCode = code.integer();
    }
    // Read last and for both outcomes; any earlier, the assignment of the model would wipe the
    // message out.
    read("errorMsg", model.errorMsg);
    return model;
}

}  // namespace sp_platform

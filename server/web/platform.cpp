#include "server/web/platform.h"

#include <atomic>
#include <cstdint>
#include <cstdlib>
#include <ctime>

#include "server/rules/player.h"
#include "server/rules/vip.h"
#include "server/web/game.h"
#include "server/web/json_text.h"

namespace server {

namespace {

constexpr std::string_view prefix = "key=";
constexpr std::uint32_t replyBit = 0x80000000;

enum Error { NoLogin = 1, NoAccount = 2, UnknownCommand = 3, BadOrder = 4 };

constexpr int mostPerOrder = 999;
constexpr int mostGoldPerProduct = 100'000;

Json::Value refuse(int code) {
    Json::Value reply;
    reply["errorCode"] = code;
    reply["errorMsg"] = code == NoLogin     ? "账号或令牌无效，请重新登录"
                        : code == NoAccount ? "请先登录账号，再来充值"
                        : code == BadOrder  ? "订单有误，请重新选择"
                                            : "平台繁忙，请稍后再试";
    return reply;
}

Json::Value checkLogin(const Json::Value& request) {
    const Json::Value& user = request["channelUserid"];
    if (user.asString().empty() || request["token"].asString().empty()) return refuse(NoLogin);
    Json::Value reply;
    reply["username"] = reply["nickName"] = reply["userid"] = user;
    reply["gender"] = reply["mobile"] = reply["email"] = "";
    reply["createdDate"] = Json::Int64(std::time(nullptr));
    reply["token"] = "account-" + user.asString();
    reply["action"] = "login";
    return reply;
}

Json::Value takeOrder(Game& game, const Json::Value& request) {
    static std::atomic<int> count = 0;
    if (request["userid"].asString().empty()) return refuse(NoAccount);
    const int amount = request["amount"].asInt();
    // Of a product that the shop doesn't know, the name says how much gold it is: "60元宝".
    const long long gold = std::strtoll(request["commodity"].asString().c_str(), nullptr, 10);
    if (amount < 1 || amount > mostPerOrder || gold < 0 || gold > mostGoldPerProduct)
        return refuse(BadOrder);
    Json::Value reply;
    reply["orderNo"] = "QX" + std::to_string(std::time(nullptr)) + std::to_string(++count);
    for (const char* member : {"commodity", "commodityId", "amount", "unitPrice"})
        reply[member] = request[member];
    reply["money"] = request["unitPrice"].asDouble() * amount;
    const Account buyer{std::atoi(request["serverCode"].asString().c_str()),
                        request["userid"].asString()};
    const Product* product = findProduct(request["commodityId"].asString());
    const bool delivered = game.edit(buyer, [&](PlayerState& player) {
        if (product) return deliver(player, *product, amount);
        earn(player, {.gold = int(gold) * amount});
    });
    return delivered ? reply : refuse(NoAccount);
}

}  // namespace

PlatformRequest::PlatformRequest(const std::string& body)
    : json(parseObject(body.starts_with(prefix) ? body.substr(prefix.size()) : "")),
      act(json["act"].isString() ? json["act"].asString() : "") {}

std::string answerPlatform(Game& game, const PlatformRequest& request, int errorCode) {
    Json::Value reply;
    try {
        reply = errorCode != 0            ? refuse(errorCode)
                : request.act == "LOGIN"  ? checkLogin(request.json)
                : request.act == "CREATE" ? takeOrder(game, request.json)
                                          : refuse(UnknownCommand);
    } catch (const Json::Exception&) {  // a member of a kind that nobody expects
        reply = refuse(UnknownCommand);
    } catch (const Refusal& refusal) {
        reply = refuse(refusal.code);
    }
    const Json::Value& command = request.json["commandId"];
    reply["commandId"] = (command.isUInt() ? command.asUInt() : 0) | replyBit;
    if (!reply.isMember("errorCode")) reply["errorCode"] = 0;
    if (!reply.isMember("errorMsg")) reply["errorMsg"] = "";
    return writeJson(reply);
}

}  // namespace server

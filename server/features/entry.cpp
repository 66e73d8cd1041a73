// The way into the game: the client's version, the list of game servers, a server's rules, the
// login and the choice of a role.

#include <algorithm>
#include <cctype>

#include "server/features/replies.h"
#include "server/rules/data.h"
#include "server/rules/player.h"
#include "server/web/command.h"

namespace server {

namespace {

Json::Value checkVersion(Call& call) {
    const Json::Value& newest = sample("version");
    Json::Value data;
    // While the sample names no version, every client is the newest.
    const std::string version = newest["versionId"].asString();
    data["versionId"] = version.empty() ? call.text("versionId") : version;
    data["url"] = encoded(newest["url"].asString());
    data["msg"] = encoded(newest["msg"].asString());
    return data;
}

Json::Value getServerList(Call& call) {
    Json::Value list(Json::arrayValue);
    for (const Json::Value& one : sample("servers")) {
        const int id = int(list.size()) + 1;
        if (id > call.servers()) break;
        Json::Value entry = one;
        entry["serverId"] = id;
        entry["name"] = encoded(one["name"].asString());
        entry["url"] = call.address(id);
        list.append(entry);
    }
    for (Json::Value& entry : list)
        entry["new"] = int(entry["serverId"] == int(list.size()));  // the last one opened
    Json::Value data;
    data["serverInfo"] = list;
    return data;
}

Json::Value getConstants(Call& call) {
    Json::Value data = sample("constants");
    data["serverId"] = std::to_string(call.serverId());
    data["initMessage"] = encoded(data["initMessage"].asString());
    data["currentTimeStamp"] = Json::Int64(call.now());
    return data;
}

Json::Value openSession(Call& call, const std::string& user) {
    Json::Value data;
    data["sessionId"] = call.login(user);
    PlayerState& player = call.player();
    player.loginTime = call.now();
    data["userId"] = std::to_string(player.userId);
    data["guideStep"] = player.guideStep;
    data["avatarId"] = player.avatar;
    return data;
}

Json::Value loginByThirdParty(Call& call) {
    constexpr std::size_t longestUser = 100;  // bytes
    const std::string user = call.text("userIdThirdParty");
    if (user.empty() || user.size() > longestUser || call.text("token").empty())
        throw Refusal{LoginAgain};
    return openSession(call, user);
}

// What the registration form takes: ASCII letters and digits, eight at most.
bool fitsTheForm(const std::string& entry, std::size_t shortest) {
    return entry.size() >= shortest && entry.size() <= 8 &&
           std::ranges::all_of(entry, [](unsigned char c) { return c < 128 && std::isalnum(c); });
}

// No command ever asks for the password, so it isn't kept. The name becomes a platform user's,
// since the platform's login is the only way back in; one that has a player is never given away.
Json::Value registerAccount(Call& call) {
    const std::string name = call.text("username");
    if (!fitsTheForm(name, 6) || !fitsTheForm(call.text("password"), 4)) throw Refusal{BadRequest};
    if (call.hasAccount(name)) throw Refusal{NameTaken};
    return openSession(call, name);
}

Json::Value createRole(Call& call) {
    chooseRole(call.player(), call.number("avatarId"), call.decoded("name"));
    return {};
}

// Every command notes the guide step that comes with it; this one brings nothing else.
Json::Value newBieGuideSkip(Call&) {
    return {};
}

const Commands commands{
    {"checkVersion", checkVersion, For::Anyone},
    {"getServerList", getServerList, For::Anyone},
    {"getConstants", getConstants, For::Anyone},
    {"loginByThirdParty", loginByThirdParty, For::Anyone},
    {"register", registerAccount, For::Anyone},
    {"createRole", createRole},
    {"newBieGuideSkip", newBieGuideSkip},
};

}  // namespace

}  // namespace server

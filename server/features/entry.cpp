// The way into the game: the client's version, the list of game servers, a server's rules, the
// login and the choice of a role.

#include "Classes/Common/ZBase64.h"
#include "server/command.h"

namespace server {

using ZR::ZBase64;

namespace {

Json::Value checkVersion(Call& call) {
    const Json::Value newest = call.data().sample("version");
    Json::Value data;
    // While the sample names no version, every client is the newest.
    const std::string version = newest["versionId"].asString();
    data["versionId"] = version.empty() ? call.text("versionId") : version;
    data["url"] = ZBase64::Encode(newest["url"].asString());
    data["msg"] = ZBase64::Encode(newest["msg"].asString());
    return data;
}

Json::Value getServerList(Call& call) {
    Json::Value list(Json::arrayValue);
    const Json::Value known = call.data().sample("servers");
    for (const Json::Value& one : known) {
        const int id = int(list.size()) + 1;
        if (id > call.servers()) break;
        Json::Value entry = one;
        entry["serverId"] = id;
        entry["name"] = ZBase64::Encode(one["name"].asString());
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
    Json::Value data = call.data().sample("constants");
    data["serverId"] = std::to_string(call.serverId());
    data["initMessage"] = ZBase64::Encode(data["initMessage"].asString());
    data["currentTimeStamp"] = Json::Int64(call.now());
    return data;
}

Json::Value loginByThirdParty(Call& call) {
    const std::string user = call.text("userIdThirdParty");
    if (user.empty() || call.text("token").empty()) throw Refusal{LoginAgain};
    Json::Value data;
    data["sessionId"] = call.login(user);
    call.player()["loginTime"] = Json::Int64(call.now());
    for (const char* member : {"userId", "guideStep", "avatarId"})
        data[member] = call.player()[member];
    return data;
}

// Asked again after a lost reply, it must not refuse: the player would never get in.
Json::Value createRole(Call& call) {
    const int avatar = call.number("avatarId");
    const std::string name = ZBase64::Decode(call.text("name"));
    if (avatar < 1 || avatar > 6) throw Refusal{BadRequest};
    if (name.empty()) throw Refusal{BadName};
    if (call.player()["avatarId"].asInt() == 0) {
        call.player()["avatarId"] = avatar;
        call.player()["name"] = name;
    }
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
    {"createRole", createRole},
    {"newBieGuideSkip", newBieGuideSkip},
};

}  // namespace

}  // namespace server

// The world chat, letters to the game master, and the notices.

#include "server/rules/messages.h"

#include "server/features/replies.h"
#include "server/rules/data.h"
#include "server/web/command.h"

namespace server {

namespace {

Json::Value lineReply(const ChatLine& line) {
    Json::Value entry;
    entry["senderId"] = std::to_string(line.sender);
    entry["receiverId"] = "0";  // everybody
    entry["message"] = encoded(line.text);
    entry["sendTime"] = Json::Int64(line.time);
    entry["name"] = encoded(line.name);
    return entry;
}

// A list makes the chat jump to its end, so a poll without news brings none.
Json::Value getChatMessageInfo(Call& call) {
    std::optional<Time> since;
    if (call.has("lastTime")) since = call.number("lastTime");
    const std::vector<ChatLine> lines = readChat(call.shared(), call.player(), since, call.now());
    Json::Value data;
    data["nowTime"] = Json::Int64(call.now());
    data["remainTimesToWorld"] = chatLinesLeft(call.player());
    if (!since || !lines.empty()) data["chatMessageInfo"] = listOf(lines, lineReply);
    return data;
}

Json::Value addChatMessageInfo(Call& call) {
    say(call.shared(), call.player(), call.decoded("msg"), call.now());
    return getChatMessageInfo(call);
}

Json::Value clearSendTimesToWorld(Call& call) {
    buyChatLines(call.player());
    Json::Value data;
    tellPurse(data, call.player(), {Resource::Gold});
    data["remainTimesToWorld"] = chatLinesLeft(call.player());
    return data;
}

Json::Value getFeedback(Call& call) {
    Json::Value data;
    data["question"] = encoded(call.player().feedback.question);
    data["answer"] = encoded(answerOfGameMaster(call.player(), call.now()));
    return data;
}

Json::Value sendFeedback(Call& call) {
    askGameMaster(call.player(), call.decoded("question"), call.now());
    return {};
}

Json::Value getNoticeDef(Call&) {
    return listOf(sample("messages")["notices"], [](Json::Value notice) {
        for (const char* key : {"subject", "body", "footer"})
            notice[key] = encoded(notice[key].asString());
        return notice;
    });
}

const Commands commands{
    {"getChatMessageInfo", getChatMessageInfo},
    {"addChatMessageInfo", addChatMessageInfo},
    {"clearSendTimesToWorld", clearSendTimesToWorld},
    {"getFeedback", getFeedback},
    {"sendFeedback", sendFeedback},
    {"getNoticeDef", getNoticeDef},
};

}  // namespace

}  // namespace server

/*
 * Serves the chat and the game master's answers. The shared chat holds only what players said;
 * readChat mixes in made-up lines, computed anew from the time at each reading, then sorts and
 * trims the result. say spends the day's lines, and buyChatLines adds to them. An answer isn't
 * stored either: it follows from the time at which the question was asked.
 */
#include "server/rules/messages.h"

#include <algorithm>

#include "engine/utf8.h"
#include "server/rules/data.h"
#include "server/rules/dice.h"
#include "server/rules/player.h"

namespace server {

namespace {

int chatNumber(const char* name) {
    return sample("messages")["chat"][name].asInt();
}

// Time is cut into turns, and in each one a made-up talker says a line: always the same, so that
// nothing has to be kept. Their ids lie below those of all players, and none bears the
// reader's name.
ChatLine madeUpLine(Time turn, const PlayerState& reader) {
    const Json::Value& names = sample("names");
    const Json::Value& lines = sample("messages")["chat"]["lines"];
    const int seconds = chatNumber("secondsPerLine");
    // The turn is the seed, so the draws below must keep their order, or the same turn would give
    // another line. With 30 seconds per line, turn 100 speaks at some second from 3000 to 3029.
    Dice dice{std::uint64_t(turn)};
    int talker = dice.below(int(names.size()));
    // Moving on by one finds another name only if the list has at least two.
    if (names[talker].asString() == reader.name) talker = (talker + 1) % int(names.size());
    return {turn * seconds + dice.below(seconds), talker + 1, names[talker].asString(),
            lines[int(turn % lines.size())].asString()};
}

void keepLast(std::vector<ChatLine>& lines, int count) {
    // Drops from the front, so the lines must stand in order of time.
    if (std::ssize(lines) > count) lines.erase(lines.begin(), lines.end() - count);
}

}  // namespace

std::vector<ChatLine> readChat(const SharedState& shared, const PlayerState& reader,
                               std::optional<Time> since, Time now) {
    const int most = chatNumber(since ? "kept" : "shownAtFirst");
    std::vector<ChatLine> lines = shared.chat;
    const Time turn = now / chatNumber("secondsPerLine");
    // One turn more than needed: the current turn's line may still lie ahead and be removed below.
    // With 20 lines wanted at turn 100, turns 80 to 100 give 21.
    for (Time earlier = std::max<Time>(turn - most, 0); earlier <= turn; ++earlier)
        lines.push_back(madeUpLine(earlier, reader));
    std::erase_if(lines, [&](const ChatLine& line) {
        // The start counts and the end doesn't, so a reader who passes the last reading's time
        // gets no line twice. A line said in this very second waits for the next reading.
        return line.time < since.value_or(0) || line.time >= now;
    });
    // Stable, so lines of the same second keep the order in which they were said, ahead of made-up
    // ones.
    std::ranges::stable_sort(lines, {}, &ChatLine::time);
    keepLast(lines, most);
    return lines;
}

int chatLinesLeft(const PlayerState& player) {
    const Today& today = player.today;
    return std::max(0, chatNumber("freeLines") + today.chatLinesBought - today.chatLines);
}

void say(SharedState& shared, PlayerState& player, const std::string& text, Time now) {
    // The limit is in bytes, so letters that take several bytes in UTF-8 use it up sooner.
    if (std::ssize(text) > chatNumber("mostBytes") || !ink::isReadable(text))
        throw Refusal{BadRequest};
    if (chatLinesLeft(player) == 0) throw Refusal{NoChatLineLeft};
    ++player.today.chatLines;
    shared.chat.push_back({now, player.userId, player.name, text});
    keepLast(shared.chat, chatNumber("kept"));
}

void buyChatLines(PlayerState& player) {
    if (chatLinesLeft(player) > 0) return;  // he was offered them yesterday
    pay(player, {.gold = chatNumber("gold")});
    player.today.chatLinesBought += chatNumber("boughtLines");
}

void askGameMaster(PlayerState& player, const std::string& question, Time now) {
    if (std::ssize(question) > sample("messages")["gameMaster"]["mostBytes"].asInt())
        throw Refusal{BadRequest};
    // An empty question leaves the previous one in place; a new one replaces it and starts the
    // wait again.
    if (!question.empty()) player.feedback = {question, now};
}

std::string answerOfGameMaster(const PlayerState& player, Time now) {
    const Json::Value& master = sample("messages")["gameMaster"];
    const Feedback& feedback = player.feedback;
    const Time waited = now - feedback.asked;  // below 0 the machine's clock is or was wrong
    // With a wait of 600 seconds, nothing comes at 599 and the answer at 600. A negative wait
    // counts as over, or a question dated in the future could stay unanswered for long.
    const bool isWaiting = waited >= 0 && waited < master["seconds"].asInt();
    if (feedback.question.empty() || isWaiting) return "";
    const Json::Value& answers = master["answers"];
    // Chosen by the time of asking, so the answer stays the same at every reading.
    return answers[int(feedback.asked % answers.size())].asString();
}

}  // namespace server

#pragma once

// The world channel, and questions to the game master. The numbers and all that is made up stand in
// data/messages.json.

#include <optional>
#include <string>
#include <vector>

#include "server/rules/state.h"

namespace server {

// What players and made-up talkers have said from a second on, oldest first; without one, the last
// few lines. The running second is left out: whoever asks again from `now` gets each line once.
std::vector<ChatLine> readChat(const SharedState& shared, const PlayerState& reader,
                               std::optional<Time> since, Time now);

int chatLinesLeft(const PlayerState& player);
// Takes one of the day's lines. Refuses what is not one short line of text.
void say(SharedState& shared, PlayerState& player, const std::string& text, Time now);
void buyChatLines(PlayerState& player);  // they last until the end of the day

// Takes the place of the last question, unless it is empty.
void askGameMaster(PlayerState& player, const std::string& question, Time now);
std::string answerOfGameMaster(const PlayerState& player, Time now);  // "" while there is none

}  // namespace server

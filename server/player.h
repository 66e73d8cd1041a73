#pragma once

#include <json/value.h>

#include <cstdint>
#include <string>

#include "server/data.h"

namespace server {

// What a reply's "code" says. The player reads the text of the same number in the game's table
// CodeMessageText; 2, 103 and 104 also send the player back to the title screen.
enum Code {
    Done = 1,
    LoginAgain = 2,
    BadRequest = 100,
    BadTime = 101,
    LoggedInElsewhere = 103,
    SessionOver = 104,
    BadName = 107,
    TooLittleGold = 201,
    TooLittleStamina = 202,
    TooLittleMoney = 203,
    TooLittleWood = 204,
    TooLittleMineral = 205,
    LevelTooLow = 206,
    HighestLevel = 207,
    Cooling = 208,
    NothingToCollect = 209,
    DailyLimit = 210,
    NotOwned = 211,
    NotOpen = 212,
    AlreadyReceived = 213,
};

// Thrown by a command that is not to be carried out. Nothing that it has changed remains.
struct Refusal {
    int code;
};

enum class Resource { Gold, Money, Wood, Mineral };

// Player is one player's state on one game server, a tree of plain JSON that the commands read and
// change: `player["name"]`. What several features share has an operation here. A member that is not
// there yet is taken from server/data/players.json, so that a feature added later also finds its
// first values in old games.
class Player {
  public:
    struct Stamina {
        int points;
        int limit;
        int secondsToNext;  // 0 when full
    };

    Player(Json::Value state, const Data& data, std::int64_t now);

    Json::Value& operator[](const char* member);
    const Json::Value& state() const { return state_; }

    int purse(Resource resource);
    void earn(Resource resource, int amount);
    void pay(Resource resource, int amount);  // refuses when there is too little

    // Stamina grows with time up to the limit.
    Stamina stamina();
    void setStamina(int points);

    // Adds level, experience, purse and the like to a reply, as the city and the profile read them.
    void tellFigures(Json::Value& reply);

    // How often something was done today; features count up what they allow only so often a day.
    Json::Value& today(const char* what);

    // The experience at which a level begins.
    static int experienceAt(int level) { return 50 * level * (level - 1); }

  private:
    Json::Value state_;
    const Data& data_;
    std::int64_t now_;
};

}  // namespace server

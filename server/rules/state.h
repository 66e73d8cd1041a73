#pragma once

// All that the server remembers, as plain values. The rules that change them stand in the headers
// beside this one; how they are saved stands in server/web/saved_shape.cpp.

#include <array>
#include <map>
#include <optional>
#include <set>
#include <string>
#include <vector>

#include "server/rules/calendar.h"

namespace server {

// --- Purse and stamina --------------------------------------------------------------------------

enum class Resource { Money, Gold, Wood, Mineral };

// A purse, a price or a gain.
struct Resources {
    int money = 0;  // copper
    int gold = 0;
    int wood = 0;
    int mineral = 0;

    int& operator[](Resource resource);
    int operator[](Resource resource) const;
    bool operator==(const Resources&) const = default;
};

struct Stamina {
    int points = 0;
    Time since = 0;  // when the next point began to grow; 0 while none does
    bool operator==(const Stamina&) const = default;
};

// --- The city -----------------------------------------------------------------------------------

enum class BuildingKind {
    Headquarters,
    LumberMill,
    HardwareShop,
    SupplyCamp,
    SoulManor,
    WeaponLibrary,
};

struct Building {
    int level = 1;
    Cooldown upgradeRest;
    // Of those that yield something.
    Cooldown collectRest;
    Time collected = 0;
    // What ending a rest costs, as its screen has been told.
    std::optional<int> shownUpgradeRestGold;
    std::optional<int> shownCollectGold;
    bool operator==(const Building&) const = default;
};

// --- Souls --------------------------------------------------------------------------------------

enum class Position { Storehouse = 0, Ball = 1, Aid = 2 };

struct Soul {
    int id = 0;
    int kind = 0;  // its row of WuHunText, the "soulDefId"
    int level = 1;
    int exp = 0;  // within its level
    Position position = Position::Storehouse;
    int ball = 0;  // 1 to 5 at Position::Ball, else 0
    bool operator==(const Soul&) const = default;
};

// A ball is open when it has a dragon bone.
struct Bone {
    int ball = 0;
    int level = 1;
    bool operator==(const Bone&) const = default;
};

struct Cauldron {
    int searchPoints = 0;
    int points = 0;
    Cooldown rest;
    int waitingSoul = 0;  // the kind that was drawn and is not decided yet
    bool operator==(const Cauldron&) const = default;
};

// A soul that stays at the inn for a while, to be recruited.
struct Guest {
    int id = 0;
    int kind = 0;
    Cooldown stay;
    bool operator==(const Guest&) const = default;
};

// --- Statues ------------------------------------------------------------------------------------

// A cell of the defence ground, counted from 1 at the upper left; 0, 0 is none.
struct Cell {
    static constexpr int columns = 3;
    static constexpr int rows = 6;

    int column = 0;
    int row = 0;

    bool exists() const { return column >= 1 && column <= columns && row >= 1 && row <= rows; }
    // Counted from 0 in reading order.
    int number() const { return (row - 1) * columns + column - 1; }
    static Cell numbered(int number) { return {number % columns + 1, number / columns + 1}; }
    bool operator==(const Cell&) const = default;
};

struct Statue {
    int id = 0;
    int kind = 0;  // 1 to 10, the "stoneFighterDefId"
    int level = 1;
    int exp = 0;     // within its level
    Cell cell = {};  // none in the store

    bool onGround() const { return cell.exists(); }
    bool operator==(const Statue&) const = default;
};

// The kind of weed on each cell, by the cell's number; 0 is clear.
using Weeds = std::array<int, Cell::columns * Cell::rows>;

// --- Battles ------------------------------------------------------------------------------------

enum class Rating { None, S, A, B, C };

struct Campaign {
    int stageComplete = 0;
    std::vector<Rating> ratings;       // the best of each stage, from stage 1 on
    std::vector<Rating> eliteRatings;  // and of each place's elite stage
    int wins = 0;
    std::set<int> tutorialsWon;
    // What the last fight paid.
    Resources lastCounted;
    Resources lastBonus;
    bool operator==(const Campaign&) const = default;
};

struct Gauntlet {
    int stageComplete = 0;
    bool defeated = false;
    bool operator==(const Gauntlet&) const = default;
};

enum class Difficulty { Easy = 1, Normal = 2, Hard = 3 };

// An entry of the log of arena fights.
struct ArenaFight {
    enum class Kind { Beaten = 1, Held = 2, Won = 3, Lost = 4, Avenged = 5 };

    int id = 0;
    Kind kind = Kind::Held;
    int rival = 0;  // the user id
    int points = 0;
    Time time = 0;
    bool operator==(const ArenaFight&) const = default;
};

struct Arena {
    int points = 0;
    int fights = 0;  // the player's own attacks, in all
    int wins = 0;
    std::map<Difficulty, std::vector<int>> offers;  // the rivals shown since the last fight
    std::vector<ArenaFight> log;                    // oldest first
    int lastLogId = 0;
    Time attackedUntil = 0;  // the rivals' attacks up to this moment are in the log
    bool operator==(const Arena&) const = default;
};

// --- Messages -----------------------------------------------------------------------------------

// The last question to the game master.
struct Feedback {
    std::string question;
    Time asked = 0;
    bool operator==(const Feedback&) const = default;
};

// --- Activities and gifts -----------------------------------------------------------------------

struct Worship {
    int days = 0;  // on which all visits were made
    Cooldown rest;
    bool operator==(const Worship&) const = default;
};

struct LoginPrize {
    int day = 0;  // of the cycle
    std::string date;
    bool operator==(const LoginPrize&) const = default;
};

// --- The player ---------------------------------------------------------------------------------

enum class CardPack { Silver = 1, Gold = 2, Platinum = 3 };

// What is allowed only so often a day. Each day begins with a fresh one.
struct Today {
    std::string date;
    int chatLines = 0;
    int chatLinesBought = 0;
    int staminaBought = 0;
    int moneyForced = 0;
    int spins = 0;  // of the day's free ones
    int worships = 0;
    std::set<int> cupsDrunk;  // 0 at noon, 1 in the evening
    int bouts = 0;
    bool vipGiftTaken = false;
    bool packsCredited = false;
    int arenaFights = 0;
    int arenaFightsBought = 0;
    int arenaWins = 0;
    std::set<int> arenaPrizes;  // the claimed ones, from 1
    int guestsCame = 0;         // to the inn
    bool operator==(const Today&) const = default;
};

// One player on one game server. Rivals and other opponents have the same shape.
struct PlayerState {
    std::string kind;  // whose first values it began with: "novice", "new" or "old"
    int userId = 0;
    std::string name;
    int avatar = 0;  // 0 until a role is chosen
    int guideStep = 0;
    Time loginTime = 0;
    int newsRequests = 0;  // of the city's marquee, since the last arrival there
    int lastId = 0;        // of souls, guests and statues; none is given twice

    int level = 1;
    int exp = 0;  // in all
    int vipLevel = 0;
    int vipExp = 0;
    std::vector<int> untoldVipLevels;  // reached and paid, lowest first
    Resources purse;
    Stamina stamina;
    int miningPoints = 0;
    int miningPointLimit = 0;
    Today today;
    Today dayBefore;  // what it was until the date changed last
    Feedback feedback;

    std::array<Building, 6> buildings;
    Building& building(BuildingKind which) { return buildings[std::size_t(which)]; }
    const Building& building(BuildingKind which) const { return buildings[std::size_t(which)]; }

    std::vector<Soul> souls;
    std::set<int> collection;  // the kinds of souls ever owned
    std::vector<Bone> bones;   // by ball
    Cauldron cauldron;
    int innRooms = 0;
    std::vector<Guest> guests;  // also some whose stay is over, or who wait for a room

    std::vector<Statue> statues;  // oldest first
    std::map<int, int> pieces;    // how many of each
    Weeds weeds = {};
    int statuesBuilt = 0;

    std::map<int, std::set<int>> weapons;  // the owned grades of each
    std::map<CardPack, int> cardPacks;
    int fruitPlays = 0;  // won ones, which keep
    Worship worship;
    LoginPrize lastLoginPrize;
    LoginPrize earlierLoginPrize;  // or the latest by a clock that was ahead
    LoginPrize shownLoginPrize;    // until it is claimed
    std::set<int> promotionsUsed;
    std::set<int> achievementsPaid;

    int fights = 0;  // of all kinds; the next one's luck follows from it
    Campaign campaign;
    Gauntlet gauntlet;
    Arena arena;
    bool operator==(const PlayerState&) const = default;
};

// --- All players --------------------------------------------------------------------------------

struct ChatLine {
    Time time = 0;
    int sender = 0;  // the user id
    std::string name;
    std::string text;
    bool operator==(const ChatLine&) const = default;
};

// What the players of one game server share.
struct SharedState {
    std::vector<ChatLine> chat;  // oldest first
    bool operator==(const SharedState&) const = default;
};

}  // namespace server

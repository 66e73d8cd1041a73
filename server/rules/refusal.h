#pragma once

// How a rule or a command says no, and why.

namespace server {

// What a reply's "code" says. The player reads the text of the same number in the game's table
// CodeMessageText; 2, 103 and 104 also send the player back to the title screen.
enum Code {
    Done = 1,
    LoginAgain = 2,
    OutOfService = 3,
    BadRequest = 100,
    BadTime = 101,
    LoggedInElsewhere = 103,
    SessionOver = 104,
    NameTaken = 106,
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
    AlreadyFull = 214,
    StageLocked = 301,
    EmptyLineUp = 302,
    BallLocked = 303,
    CellTaken = 304,
    TooFewPieces = 305,
    StatueStoreFull = 306,
    AidAreaFull = 307,
    SameSoulTwice = 308,
    TooManyStars = 320,
    UnknownPromotion = 401,
    PromotionUsed = 402,
    PromotionOver = 403,
    NoRoomForSoul = 641001,
    InnFull = 671001,
    StorehouseFull = 861001,
    NoChatLineLeft = 1141001,
};

// Thrown by a rule or a command when something is not to be done. Nothing that the command has
// changed until then remains, so the order of checks and changes doesn't matter.
struct Refusal {
    Code code;
};

}  // namespace server

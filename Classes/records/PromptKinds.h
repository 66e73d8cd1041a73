#pragma once

#include <string>

// What screens say when they raise a prompt.
namespace ZR {

// The first argument of EVENT_SHOW_ASTROLOGY_PROMPT_LAYER. A second one is a slot, from 0.
enum AstrologyPromptKind : int {
    ASTROLOGY_PROMPT_OPEN_INN_SLOT = 5,
    ASTROLOGY_PROMPT_COLLECT_FOR_GOLD = 7,
    ASTROLOGY_PROMPT_DISCARD_SOUL = 8,
    ASTROLOGY_PROMPT_UPGRADE_MANOR = 9,
    ASTROLOGY_PROMPT_UPGRADE_MANOR_FOR_GOLD = 10,
    ASTROLOGY_PROMPT_END_COOLING = 11,
    ASTROLOGY_PROMPT_MAX_LEVEL = 12,
    ASTROLOGY_PROMPT_UNLOCK_SOUL_SLOT = 13,
    ASTROLOGY_PROMPT_SOUL_COLLECTED = 15,
};

// The first argument of EVENT_SHOW_STRONG_PROMPT_LAYER.
enum StrongPromptKind : int {
    STRONG_PROMPT_UPGRADE_DRAGON_BONE = 0,  // the only question; the rest are notices
    STRONG_PROMPT_LACK_COPPER = 1,
    STRONG_PROMPT_SNATCH_NEEDS_LEVEL = 2,
    STRONG_PROMPT_LACK_STAMINA = 3,
    STRONG_PROMPT_SOUL_MAX_LEVEL = 4,
    STRONG_PROMPT_DRAGON_BONE_MAX_LEVEL = 5,
    STRONG_PROMPT_NO_CHALLENGES_LEFT = 6,
    STRONG_PROMPT_NEGOTIATION_GOLD = 7,  // tells from WordsWarInfo
    STRONG_PROMPT_WORSHIP_NOT_YET = 8,
    STRONG_PROMPT_WORSHIP_DAILY_LIMIT = 9,
    STRONG_PROMPT_WORSHIP_COPPER = 10,  // tells from BaiErGeInfo
    STRONG_PROMPT_CHAT_TIMES_USED = 11,
    STRONG_PROMPT_STONE_BAG_FULL = 12,
    STRONG_PROMPT_SNATCH_WON = 13,
    STRONG_PROMPT_SNATCH_ESCAPED = 14,  // the battle was won, the piece wasn't
};
// The second argument of EVENT_SHOW_SOUL_INFO_LAYER: what kind of id the first one is.
enum SoulInfoSource : int { SOUL_INFO_OF_OWNED = 1, SOUL_INFO_OF_DEFINITION = 2 };

// EVENT_SHOW_REMOVE_WEED_LAYER names a message and what OK does.
enum HomePromptKind : int {
    HOME_PROMPT_CLEAR_WEED = 0,
    HOME_PROMPT_SUMMON_FOR_GOLD = 1,
    HOME_PROMPT_SOUL_BAG_FULL = 3,
    HOME_PROMPT_COLLECT_FOR_GOLD = 4,
    HOME_PROMPT_INN_ROOM_FOR_GOLD = 5,
    HOME_PROMPT_DISCARD_SOUL = 6,
    HOME_PROMPT_SUMMON_COST = 7,
    HOME_PROMPT_WEAPON_LIBRARY = 8,
    HOME_PROMPT_COLLECT_SOUL = 9,
    HOME_PROMPT_SOUL_STORED = 10,
};

// The numbers below these are cells of the ground, whose weed is to be cleared.
enum HomePromptAction : int {
    HOME_OK_SUMMON_FOR_GOLD = 21,
    HOME_OK_UPGRADE_LIBRARY = 22,
    HOME_OK_UPGRADE_LIBRARY_FOR_GOLD = 23,
    HOME_OK_END_LIBRARY_COOLING = 24,
    HOME_OK_SUMMON = 25,
    HOME_OK_COLLECT_SOUL = 26,
    HOME_OK_STORE_SOUL = 27,
    HOME_OK_COLLECT_SOUL_FOR_GOLD = 28,
    HOME_OK_DISCARD_SOUL = 29,
    HOME_OK_SUMMON_AT_TOLD_PRICE = 30,
    HOME_OK_BUY_INN_ROOM = 31,
    HOME_OK_LEAVE_CAULDRON = 32,
};

// Post(EVENT_SHOW_REMOVE_WEED_LAYER, HomePrompt(HOME_PROMPT_SUMMON_COST, HOME_OK_SUMMON));
inline std::string HomePrompt(HomePromptKind kind, int which) {
    return std::to_string(kind) + "_" + std::to_string(which);
}

}  // namespace ZR

/*
 * Turns a battle's replies into records, some in the BattleData passed in, others in the global
 * Game(). The line-ups' reply fills souls, statues and headquarters levels; the fight's reply then
 * replaces the souls and, when it brings them, the statues and duels, and adds timelines, walls,
 * rewards and rating. Both sides share one map of souls and one of statues, filled by emplace, so
 * a repeated id keeps its first entry and a map must be cleared before a new battle's list goes
 * in. Game().m_BattleType has to be set before the fight is parsed, since it decides how the
 * rewards are read.
 */
#include "Classes/view/battle/BattleReply.h"

#include <algorithm>

#include "Classes/Common/ZBase64.h"
#include "Classes/dispatch/BattleKind.h"
#include "Classes/dispatch/Purse.h"
#include "Classes/dispatch/RewardTools.h"
#include "Classes/kernel/KGlobalObject.h"
#include "Classes/records/BattleInfo.h"
#include "Classes/records/JJCInfo.h"
#include "Classes/records/PlayerData.h"
#include "Classes/records/ReadRecord.h"

namespace ZR {

namespace {

using Soul = SoulDragonBoneData;
using Statue = StoneSpriteInfo;

// The reply's key for each side. The attacker comes first, and the vectors filled by looping over
// this table take over that order, so swapping the rows would swap the sides in them.
constexpr std::pair<const char*, BattleSide> kSides[] = {{"attack", SIDE_ATTACK},
                                                         {"defense", SIDE_DEFENSE}};

// Defenders are numbered on from here, whatever the reply says, so that they sort behind the
// player's five and stay in the reply's order.
constexpr int kFirstDefenderOrder = 6;

// More than the game has. Each is a popup that has to be tapped away.
constexpr std::size_t kMostAchievements = 50;

// Each record starts as a copy of blank, which supplies what the list itself doesn't say, such as
// the side. The type_identity_t keeps the field table out of template deduction, so Record comes
// from blank or from the angle brackets and a plain braced table can be passed.
template <class Record>
std::vector<Record> ReadList(const ink::Json& list,
                             const std::type_identity_t<Fields<Record>>& fields,
                             const Record& blank = {}) {
    std::vector<Record> records;
    ReadRecords(list, records, fields, blank);
    return records;
}

// Adds to the shared map without clearing it, since ParseLineUp comes here once for each side. The
// souls are taken by value because they are changed before they are stored. The counter is the
// caller's and goes up with each defender, while attackers keep the order from the reply.
void AddSouls(std::vector<Soul> souls, int& nextDefenderOrder) {
    for (Soul& soul : souls) {
        // No reply field is read into m_Hp, so every ball starts the fight with full health.
        soul.m_Hp = soul.m_HpMax;
        // Needs m_Side to be set already, either by the blank record or by the reply's own "side".
        if (soul.m_Side == SIDE_DEFENSE) soul.m_OrderId = nextDefenderOrder++;
        Game().m_SoulDragonBoneDataMap.emplace(soul.m_SoulDragonBoneId, soul);
    }
}

// Like AddSouls it only adds, and a statue whose id is already in the map is left as it was.
void AddStatues(const std::vector<Statue>& statues, BattleData& battle) {
    for (const Statue& statue : statues)
        battle.m_StoneSpriteInfoMap.emplace(statue.m_StoneFighterId, statue);
}

// --- Line-ups -----------------------------------------------------------------------------------

void ParseLineUp(const ink::Json& army, BattleSide side, BattleData& battle) {
    static int nextDefenderOrder = kFirstDefenderOrder;
    // The line-up gives neither side nor health, so the blank record brings both. AddSouls then
    // copies the 100 into m_Hp, and each ball shows as 100 of 100 until the fight's reply brings
    // real values.
    Soul unhurt;
    unhurt.m_Side = side;
    unhurt.m_HpMax = 100;
    AddSouls(ReadList(army["soulIdList"],
                      {{"stageSoulDragonBoneDefId", &Soul::m_SoulDragonBoneId},
                       {"orderId", &Soul::m_OrderId},
                       {"soulDefId", &Soul::m_SoulDefId},
                       {"maxWeaponStar", &Soul::m_MaxWeaponStar}},
                      unhurt),
             nextDefenderOrder);

    // The side comes from the parameter here too, because the list has no field for it.
    Statue ofSide;
    ofSide.m_Side = side;
    AddStatues(ReadList(army["stonefighterIdList"],
                        {{"stageStoneFighterDefId", &Statue::m_StoneFighterId},
                         {"stoneFighterDefId", &Statue::m_StoneFighterDefId},
                         {"x", &Statue::m_X},
                         {"y", &Statue::m_Y},
                         {"level", &Statue::m_Level}},
                        ofSide),
               battle);

    // Without this block the level of that side stays as it was. Each call writes only its own
    // side's level, so it takes both calls to fill the record.
    if (const ink::Json headquarters = army["zhongJunZhang"]; HasBlock(headquarters)) {
        BattleZhongJunZhangInfo& levels = Game().m_pBattleZhongJunZhangInfo.Make();
        (side == SIDE_ATTACK ? levels.m_AttackLevel : levels.m_DefenseLevel) =
            headquarters.integer("level");
    }
}

// --- The fight ----------------------------------------------------------------------------------

void ParseSoulDragonBoneDataInfos(const ink::Json& list) {
    static int nextDefenderOrder = kFirstDefenderOrder;
    // The line-ups have filled this map before, and emplace wouldn't replace their entries.
    // Without the clear, a ball with the same id would keep its makeshift health of 100.
    Game().m_SoulDragonBoneDataMap.clear();
    AddSouls(ReadList<Soul>(list, {{"soulDragonBoneId", &Soul::m_SoulDragonBoneId},
                                   {"side", &Soul::m_Side},
                                   {"orderId", &Soul::m_OrderId},
                                   {"hpMax", &Soul::m_HpMax},
                                   {"soulDefId", &Soul::m_SoulDefId},
                                   {"levelOfSoul", &Soul::m_LevelOfSoul},
                                   {"attack", &Soul::m_Attack},
                                   {"defense", &Soul::m_Defense}}),
             nextDefenderOrder);
}

// Both halves of an exchange use the same keys, so each half is read with its own table into its
// own fields of the one VSData.
VSData ReadExchange(const ink::Json& element) {
    VSData exchange;
    ReadRecord(element["attack"], exchange,
               {{"soulDragonBoneId", &VSData::m_AttackSoulDragonBoneId},
                {"hp", &VSData::m_AttackHp},
                {"isCriticalHit", &VSData::m_AttackIsCriticalHit},
                {"isDodge", &VSData::m_AttackIsDodge},
                {"isBlock", &VSData::m_AttackIsBlock}});
    ReadRecord(element["defense"], exchange,
               {{"soulDragonBoneId", &VSData::m_DefenseSoulDragonBoneId},
                {"hp", &VSData::m_DefenseHp},
                {"isCriticalHit", &VSData::m_DefenseIsCriticalHit},
                {"isDodge", &VSData::m_DefenseIsDodge},
                {"isBlock", &VSData::m_DefenseIsBlock}});
    return exchange;
}

// Duels are numbered by their place in the list: the map is emptied first, so its size before each
// insertion gives 0, 1, 2 and so on. A malformed duel or exchange ends the reading. If the second
// of three duels is bad, only duel 0 remains, and nothing of the bad one is stored.
void ParseVSDataInfos(const ink::Json& list) {
    if (!HasBlock(list)) return;
    auto& duels = Game().m_VSDataMap;
    duels.clear();
    for (const ink::Json& duel : list) {
        if (!HasBlock(duel)) return;
        std::vector<VSData> exchanges;
        for (const ink::Json& element : duel) {
            if (!HasBlock(element)) return;
            exchanges.push_back(ReadExchange(element));
        }
        duels.emplace(static_cast<int>(duels.size()), std::move(exchanges));
    }
}

// The ball's id is not read from the event but handed in by the caller, which has it from the name
// of the timeline. The steps of the replay later use it to find the ball and its soul.
FightDataInfo ReadFightEvent(const ink::Json& element, const std::string& ballId) {
    using Event = FightDataInfo;
    Event event;
    event.m_SoulDragonBoneId = ballId;
    ReadRecord(element, event,
               {{"x", &Event::m_X},
                {"y", &Event::m_Y},
                {"hp", &Event::m_Hp},
                {"sp", &Event::m_Sp},
                {"eventId", &Event::m_EventId},
                {"execTime", &Event::m_ExecTime},
                {"endTime", &Event::m_EndTime},
                {"sideOfWall", &Event::m_SideOfWall},
                {"isCriticalHit", &Event::m_IsCriticalHit},
                {"combos", &Event::m_Combos},
                {"isBlock", &Event::m_IsBlock},
                {"isDodge", &Event::m_IsDodge},
                {"vsDataId", &Event::m_VsDataId},
                {"soulSkillDefId", &Event::m_SoulSkillDefId},
                {"soulSkillType", &Event::m_SoulSkillType}});
    // What the event leaves the ball and the statue with is nested in blocks of their own. These
    // go to separate fields, so they don't overwrite the event's own hp and sp.
    if (const ink::Json ball = element["soulDragonBone"])
        ReadRecord(ball, event,
                   {{"hp", &Event::m_SoulDragonBoneHp}, {"sp", &Event::m_SoulDragonBoneSp}});
    if (const ink::Json statue = element["stoneFighter"])
        ReadRecord(
            statue, event,
            {{"hp", &Event::m_StoneFighterHp}, {"stoneFighterId", &Event::m_StoneFighterId}});
    return event;
}

// One timeline per ball, keyed by the ball's id. A timeline without a name is skipped and the next
// one is read, whereas a malformed one ends the reading: its events are dropped, and the timelines
// stored before it stay.
void ParseFightDataInfos(const ink::Json& timelines, BattleData& battle) {
    if (!HasBlock(timelines)) return;
    for (const ink::Json& timeline : timelines) {
        if (!HasBlock(timeline)) return;
        if (timeline.name().empty()) continue;
        std::vector<FightDataInfo> events;
        for (const ink::Json& element : timeline) {
            if (!HasBlock(element)) return;
            events.push_back(ReadFightEvent(element, timeline.name()));
        }
        battle.m_FightDataMap.emplace(timeline.name(), std::move(events));
    }
}

void ParseStoneFighterDataInfos(const ink::Json& list, BattleData& battle) {
    // This check has to come before the clear, so that a reply without statues leaves those of the
    // line-ups standing.
    if (!HasBlock(list)) return;
    battle.m_StoneSpriteInfoMap.clear();
    AddStatues(ReadList<Statue>(list, {{"stoneFighterId", &Statue::m_StoneFighterId},
                                       {"side", &Statue::m_Side},
                                       {"xOfGround", &Statue::m_X},
                                       {"yOfGround", &Statue::m_Y},
                                       {"level", &Statue::m_Level},
                                       {"stoneFighterDefId", &Statue::m_StoneFighterDefId}}),
               battle);
}

void ParseFight(const ink::Json& fight, BattleData& battle) {
    if (!HasBlock(fight)) return;
    ParseSoulDragonBoneDataInfos(fight["soulDragonBoneData"]);
    ParseVSDataInfos(fight["vsData"]);
    ParseFightDataInfos(fight["fightData"], battle);
    ParseStoneFighterDataInfos(fight["stoneFighterData"], battle);
    // A ground entry doesn't say whose it is. Only its position tells, the attacker's being added
    // before the defender's, so both are added even if one has no text.
    if (const ink::Json grounds = fight["groundData"]; HasBlock(grounds)) {
        for (const auto& [key, side] : kSides)
            battle.m_UserGroundInfoVec.push_back({grounds.text(key)});
    }
    if (const ink::Json walls = fight["wallsData"]; HasBlock(walls)) {
        for (const auto& [key, side] : kSides) {
            const ink::Json wall = walls[key];
            battle.m_WallDataVec.push_back({side, wall.integer("hp"), wall.integer("hpMax")});
        }
    }
    // Checked first so that a reply without a winner doesn't overwrite the value already there.
    if (HasBlock(fight["winner"])) battle.m_Winner = fight.integer("winner");
    // Milliseconds become whole seconds, plus one so that the countdown doesn't end before the
    // fight does. A finishTime of 12500 gives 12 + 1 = 13, and 12000 gives 13 as well. The cap
    // keeps an overlong time from stretching the countdown.
    battle.m_ResultCountdown =
        std::min(fight.integer("finishTime") / 1000 + 1, kLongestFightSeconds);
}

// --- What it brought ----------------------------------------------------------------------------

bool ParseAchievementRewards(const ink::Json& lists) {
    // Each list that holds something becomes one entry of the queue; empty lists are left out and
    // don't count towards the limit. On a list that can't be read the result is false, while the
    // entries read before it stay queued.
    auto& queue = Game().m_pAchievementInfo.Make().m_AchievementRewards;
    queue.clear();
    for (const ink::Json& list : lists) {
        if (queue.size() == kMostAchievements) break;
        std::vector<HaveGiftInitInfo> lines;
        if (!Tools::ReadRewards(list, lines)) return false;
        if (!lines.empty()) queue.push_back(std::move(lines));
    }
    return true;
}

// One number of each item of a list.
std::vector<int> Column(const ink::Json& list, const char* key) {
    std::vector<int> numbers;
    for (const ink::Json& item : list) {
        // Stops instead of skipping, so that two columns taken from the same list end at the same
        // item. ParseReward relies on this: entry i of the ids belongs to entry i of the amounts.
        if (!HasBlock(item)) break;
        numbers.push_back(item.integer(key));
    }
    return numbers;
}

void ParseReward(const ink::Json& reward) {
    if (!HasBlock(reward)) return;
    // Resets the last battle's rewards and also makes sure that m_pWinData exists, which the next
    // line dereferences. The bonuses outlive the reset, so a reply without them leaves them alone.
    CleanBattleWinData();
    WinData& won = *Game().m_pWinData;
    ReadRecord(reward, won,
               {{"exp", &WinData::m_Exp},
                {"money", &WinData::m_Money},
                {"wood", &WinData::m_Wood},
                {"mineral", &WinData::m_Mineral},
                {"bonusMoney", &WinData::m_BonusMoney},
                {"fruitMachinePlayTimes", &WinData::m_FruitMachinePlayTimes}});
    won.m_SoulDefIds = Column(reward["soul"], "soulDefId");
    won.m_SoulAmounts = Column(reward["soul"], "amount");
    won.m_StonePieceDefIds = Column(reward["stoneFighterPiece"], "stoneFighterPieceDefId");
    won.m_StonePieceAmounts = Column(reward["stoneFighterPiece"], "amount");
    won.m_StoneDefIds = Column(reward["stoneFighter"], "stoneFighterDefId");
    won.m_StoneAmounts = Column(reward["stoneFighter"], "amount");
    // For the other kinds m_StoneLevels stays as the reset left it.
    if (Game().m_BattleType == BATTLE_KIND_GAUNTLET)
        won.m_StoneLevels = Column(reward["stoneFighter"], "level");
    won.m_CardPackDefIds = Column(reward["cardPack"], "cardPackDefId");
    won.m_CardPackAmounts = Column(reward["cardPack"], "amount");
}

// In an arena battle "reward" is a plain number and not a block of lists, which is why
// ParseDetailBattleInfo comes here instead of calling ParseReward. The opponent's data goes into
// the same record that BattleRequest.cpp takes the arena's parameters from.
void ParseArenaResult(const ink::Json& data) {
    JJCSelectRoleInfos& arena = Game().m_pJJCSelectRoleInfos.Make();
    arena.m_Reward = data.integer("reward");
    arena.m_RemainTimes = data.integer("playTimesToday");  // here it counts the fights left
    arena.m_Name = ZBase64::Decode(data.text("name"));
}

}  // namespace

void ParseInitBattleInfo(const ink::Json& data, BattleData& battle) {
    if (!HasBlock(data)) return;
    // Cleared once for both sides. If ParseLineUp did it, the defender's call would wipe out the
    // attacker's line-up.
    Game().m_SoulDragonBoneDataMap.clear();
    battle.m_StoneSpriteInfoMap.clear();
    ParseLineUp(data["attackUserStageSoulDragonBoneInfo"], SIDE_ATTACK, battle);
    ParseLineUp(data["defenseUserStageSoulDragonBoneInfo"], SIDE_DEFENSE, battle);
    if (const ink::Json defender = data["defenseUserInfo"]; HasBlock(defender))
        Game().m_BattleAvatarId = defender.integer("avatarId");
}

void ParseDetailBattleInfo(const ink::Json& data, BattleData& battle) {
    if (!HasBlock(data)) return;
    KGlobalObject& game = Game();
    const bool isArena = game.m_BattleType == BATTLE_KIND_ARENA;
    ParseFight(data["fight"], battle);
    // Unreadable achievement rewards end the parsing here. The fight is already stored, but
    // rewards, rating, stamina, gold and the arena's result then keep their earlier values.
    if (!ParseAchievementRewards(data["achievementReward"])) return;
    if (!isArena) ParseReward(data["reward"]);
    ReadRecord(data["result"], game.m_pBattleResultInfo.Make(),
               {{"rank", &BattleResultInfo::m_Rank},
                {"scoreOfTime", &BattleResultInfo::m_ScoreOfTime},
                {"scoreOfStoneFighter", &BattleResultInfo::m_ScoreOfStoneFighter},
                {"scoreOfWall", &BattleResultInfo::m_ScoreOfWall}});
    const ink::Json user = data["user"];
    // The stamina is only written if the reply has the user's block and the player's record
    // exists.
    if (HasBlock(user) && game.m_pPlayerData) game.m_pPlayerData->m_Hp = user.integer("hp");
    game.m_LevelUp = user.flag("levelUp");
    ReadGoldLeft(data);
    if (isArena) ParseArenaResult(data);
}

// The samples are appended, all of the attacker's before the defender's. Each gets its side from
// the blank record, as the lists hold only time and value.
void ParsEmoraleDataInfos(const ink::Json& block, BattleData& battle) {
    for (const auto& [key, side] : kSides) {
        const auto samples =
            ReadList(block[key], {{"time", &MoraleData::m_Time}, {"value", &MoraleData::m_Value}},
                     MoraleData{side});
        battle.m_MoraleDataVec.insert(battle.m_MoraleDataVec.end(), samples.begin(), samples.end());
    }
}

void CleanBattleWinData() {
    WinData& won = Game().m_pWinData.Make();
    // Everything not copied into blank falls back to its default. A field added to WinData is
    // therefore reset unless it gets a line here.
    WinData blank;
    blank.m_BonusMoney = won.m_BonusMoney;
    blank.m_BonusGold = won.m_BonusGold;
    blank.m_FruitMachinePlayTimes = won.m_FruitMachinePlayTimes;
    won = blank;
}

void RemoveFrontSoulDragonBoneData() {
    auto& souls = Game().m_SoulDragonBoneDataMap;
    // Erasing begin() of an empty map is undefined, hence the check. The front may belong to
    // either side, since both share the map.
    if (!souls.empty()) souls.erase(souls.begin());
}

int CountMySoulDragonBone() {
    // The map holds both sides, so its size wouldn't do. Health isn't looked at: a ball counts as
    // long as it has an entry.
    return static_cast<int>(std::ranges::count_if(Game().m_SoulDragonBoneDataMap, [](auto& entry) {
        return entry.second.m_Side == SIDE_ATTACK;
    }));
}

}  // namespace ZR

/*
 * Holds the tutorial's fights as tables of steps and writes the chosen one into the game's
 * records. Cast turns each role into a ball and each of its steps into a fight event, both filed
 * under the role's id. While the player aims, InitGuideBaseBattleInfo shows his real souls;
 * InitGuideDetailDataInfo then replaces them with the script's cast. The tables are built once, so
 * whatever depends on the player is looked up in Cast.
 */
#include "Classes/view/battle/TutorialFights.h"

#include "Classes/Common/GuideTools.h"
#include "Classes/dispatch/BattleKind.h"
#include "Classes/kernel/KGlobalObject.h"
#include "Classes/records/BattleInfo.h"
#include "Classes/records/Find.h"
#include "Classes/records/SoulInfo.h"
#include "Classes/view/battle/BattleReply.h"

namespace ZR {

namespace {

constexpr int kFullHealth = 100;
constexpr int kChosenSoul = 0;  // stands for the one that the player picked in the guide
constexpr int kReward = 20;     // copper

// Every step begins at this time, so its end alone tells how long it takes.
constexpr float kStepStart = 100;

// One event of a ball, with its place, health and skill points from then on. A step without an end
// time takes no time, and one that ends at 1000 lasts 900.
struct Step {
    FightEventId event;
    float x, y;
    int hp, sp;
    float endTime = kStepStart;
};

// The id is the key for both the ball and its events, so it must be unique within a script. Steps
// are played from the records in the order given here.
struct Role {
    const char* id;
    BattleSide side;
    int order;
    int soul;
    int level;
    int strength;  // attack and defence
    std::vector<Step> steps;
};

// An empty duel leaves m_VSDataMap untouched. Only the second script has one.
struct Script {
    std::vector<Role> roles;
    std::vector<VSData> duel = {};
};

constexpr FightEventId kAppear = FIGHT_EVENT_APPEAR;
constexpr FightEventId kMove = FIGHT_EVENT_MOVE;
// Lasts 100, from kStepStart to 200.
constexpr Step kPause{FIGHT_EVENT_GC_DELAY_TIME, 360, 80, 60, 5, 200};
// In each script exactly one role carries this step: the hero in the first two and the enemy in
// the third.
constexpr Step kResult{FIGHT_EVENT_GC_RESULT, 360, 80, 0, 5};

// The second and third fight's enemy strikes the player's wall, and then does as he is told.
Role Enemy(const std::vector<Step>& ending) {
    std::vector<Step> steps = {
        {kAppear, 360, 90, 100, 0},    {kMove, 200, 140, 100, 0, 1200},
        {kMove, 10, 80, 90, 5, 1400},  {FIGHT_EVENT_GC_COLLISION_MY_WALL, 360, 80, 60, 5},
        {kMove, 80, 10, 100, 0, 1000}, {kMove, 176, 60, 70, 13, 1000},
    };
    // Duel gives no ending, so its enemy stops at 176, 60 beside the hero. TwoAgainstOne adds one
    // more move, the pause and the result.
    steps.insert(steps.end(), ending.begin(), ending.end());
    return {"b1", SIDE_DEFENSE, 0, 2, 1, 100, steps};
}

// The hero alone against the wall and the statue. His eight moves last 6600 and the pause 100, so
// the result is due at 6700.
Script WallAndStatue() {
    const std::vector<Step> hero = {
        {kAppear, 7, 72, 100, 0},
        {kMove, 150, 10, 100, 0, 1000},
        {kMove, 360, 80, 90, 5, 1100},
        {FIGHT_EVENT_GC_COLLISION_ENEMY_WALL, 360, 80, 90, 5},
        {kMove, 280, 140, 80, 10, 700},
        {kMove, 190, 100, 70, 13, 700},
        {FIGHT_EVENT_GC_ARREST_HORSE, 190, 100, 70, 13},
        {kMove, 290, 80, 60, 15, 900},
        {FIGHT_EVENT_GC_SMASH_STONE, 290, 80, 60, 15},
        {kMove, 190, 60, 50, 18, 1000},
        {kMove, 290, 10, 50, 18, 1000},
        {kMove, 360, 60, 50, 18, 1000},
        {FIGHT_EVENT_GC_SMASH_WALL, 360, 40, 0, 18},
        kPause,
        kResult,
    };
    return {{{kTutorialHero, SIDE_ATTACK, 0, kChosenSoul, 0, 0, hero}}};
}

// The moves of both balls add up to 4200 (1100 + 1300 + 900 + 900), so they meet when the hero's
// duel steps begin. Whoever changes a time in one list must change the other, and the enemy's is
// shared with the third fight.
Script Duel() {
    const std::vector<Step> hero = {
        {kAppear, 7, 72, 100, 0},
        {kMove, 150, 10, 100, 0, 1200},
        {kMove, 360, 80, 90, 5, 1400},
        {FIGHT_EVENT_GC_COLLISION_ENEMY_WALL, 360, 80, 90, 5},
        {kMove, 280, 140, 80, 10, 1000},
        {kMove, 190, 90, 70, 13, 1000},
        {FIGHT_EVENT_GC_ARREST_HORSE, 190, 100, 70, 13},
        {FIGHT_EVENT_GC_PK_BEFORE, 360, 80, 60, 5},
        kPause,
        {FIGHT_EVENT_GC_PK, 360, 80, 50, 5, 150},
        kPause,
        {FIGHT_EVENT_GC_PK_AFTER, 360, 80, 0, 5},
        kPause,
        kResult,
    };
    // The duel's rows name the fighters by the same ids as the roles.
    return {{{kTutorialHero, SIDE_ATTACK, 0, kChosenSoul, 1, 200, hero}, Enemy({})},
            {{kTutorialHero, 100, 0, 0, 0, "b1", 70, 0, 0, 0},
             {kTutorialHero, 80, 1, 1, 1, "b1", 0, 1, 1, 1}}};
}

// The moves of all three balls add up to 5100, so the enemy's pause and result come after the last
// blows on the wall. The companion's path differs a little from the hero's, which keeps the two
// balls apart.
Script TwoAgainstOne() {
    const std::vector<Step> hero = {
        {kAppear, 7, 72, 100, 0},        {kMove, 150, 10, 100, 0, 1200},
        {kMove, 360, 80, 90, 5, 1400},   {FIGHT_EVENT_GC_COLLISION_ENEMY_WALL, 360, 80, 90, 5},
        {kMove, 280, 140, 80, 10, 1000}, {kMove, 190, 70, 70, 13, 1000},
        {kMove, 360, 40, 70, 13, 1000},  {FIGHT_EVENT_GC_COLLISION_ENEMY_WALL, 360, 40, 70, 13},
    };
    const std::vector<Step> companion = {
        {kAppear, 7, 72, 100, 0},        {kMove, 130, 10, 100, 0, 1200},
        {kMove, 360, 100, 90, 5, 1400},  {FIGHT_EVENT_GC_COLLISION_ENEMY_WALL, 360, 100, 85, 5},
        {kMove, 300, 140, 80, 10, 1000}, {kMove, 190, 50, 70, 13, 1000},
        {kMove, 360, 60, 70, 13, 1000},  {FIGHT_EVENT_GC_COLLISION_ENEMY_WALL, 360, 60, 70, 13},
    };
    return {{{kTutorialHero, SIDE_ATTACK, 1, kChosenSoul, 1, 200, hero},
             {"a2", SIDE_ATTACK, 2, 182, 1, 200, companion},
             Enemy({{kMove, 70, 140, 70, 13, 1000}, kPause, kResult})}};
}

// After a guide that was left and begun again, only the line-up still knows the choice.
int ChosenSoul() {
    // Choices count from 1, so choice 2 reads index 1. Without a matching card the soul with order
    // 1 is taken, and failing that, soul 1.
    const int* soul = ElementAt(Tools::kSoulsOfCards, Game().m_GuideSoulChoice - 1);
    if (soul) return *soul;
    const SoulInfo* first = FindBy(Game().m_SoulInfos, &SoulInfo::m_OrderId, 1);
    return first ? first->m_SoulDefId : 1;
}

// An id that is already in the map keeps its old ball, and the reference returned is to that one.
// Both callers work on a map that was cleared beforehand.
SoulDragonBoneData& AddBall(const std::string& id, BattleSide side, int order, int soul) {
    SoulDragonBoneData ball;
    ball.m_SoulDragonBoneId = id;
    ball.m_Side = side;
    ball.m_OrderId = order;
    ball.m_SoulDefId = soul;
    ball.m_Hp = ball.m_HpMax = kFullHealth;
    return Game().m_SoulDragonBoneDataMap.emplace(id, ball).first->second;
}

void Cast(const Role& role, BattleData& battle) {
    // The marker is replaced here, for each fight anew, and not in the scripts, which outlive a
    // change of choice.
    SoulDragonBoneData& ball = AddBall(role.id, role.side, role.order,
                                       role.soul == kChosenSoul ? ChosenSoul() : role.soul);
    ball.m_LevelOfSoul = role.level;
    ball.m_Attack = ball.m_Defense = role.strength;
    for (const Step& step : role.steps) {
        // Events are appended, so the map must be emptied before a cast, or the steps would follow
        // those of the fight before.
        FightDataInfo& event = battle.m_FightDataMap[role.id].emplace_back();
        event.m_EventId = step.event;
        event.m_X = step.x;
        event.m_Y = step.y;
        event.m_Hp = step.hp;
        event.m_Sp = step.sp;
        event.m_ExecTime = kStepStart;
        event.m_EndTime = step.endTime;
    }
}

// Replaces both the ground and the statue, so it can run before each fight and bring back a statue
// that was smashed in the last one. The two sides get the same ground.
void InitGuideBaseGroundDataInfo(BattleData& battle) {
    battle.m_UserGroundInfoVec.assign(2, {"0_0_0_0_0_0_0_2_1_0_0_0_2_1_0_0_0_0"});
    const StoneSpriteInfo statue{.m_StoneFighterId = kTutorialStatue,
                                 .m_StoneFighterDefId = 1,
                                 .m_Side = SIDE_DEFENSE,
                                 .m_X = 2,
                                 .m_Y = 3,
                                 .m_Level = 1};
    battle.m_StoneSpriteInfoMap = {{kTutorialStatue, statue}};
}

}  // namespace

void InitGuideBaseBattleInfo(BattleData& battle) {
    KGlobalObject& game = Game();
    InitGuideBaseGroundDataInfo(battle);
    game.m_SoulDragonBoneDataMap.clear();
    // These balls keep the souls' own ids, and only their order, kind and health are filled, which
    // is enough for the line-up.
    for (const SoulInfo& soul : game.m_SoulInfos)
        AddBall(soul.m_SoulId, SIDE_ATTACK, soul.m_OrderId, soul.m_SoulDefId);
}

void InitGuideDetailDataInfo(int number, BattleData& battle) {
    KGlobalObject& game = Game();
    CleanBattleWinData();
    // Written after the win data is cleaned, or the reward would be lost.
    game.m_pWinData->m_Money = kReward;
    // A result that already exists is kept as it is, and only a new one gets rank 1.
    if (!game.m_pBattleResultInfo) game.m_pBattleResultInfo.Make().m_Rank = 1;

    // The place in this list is the fight's number less one: 3 plays TwoAgainstOne. A new script
    // also needs a higher kTutorialFights, or HasTutorialFight turns its number away.
    static const std::vector<Script> scripts = {WallAndStatue(), Duel(), TwoAgainstOne()};
    if (const Script* script = ElementAt(scripts, number - 1)) {
        // Removes the souls shown while aiming, so that only the script's cast takes part.
        game.m_SoulDragonBoneDataMap.clear();
        battle.m_FightDataMap.clear();
        for (const Role& role : script->roles)
            Cast(role, battle);
        if (!script->duel.empty()) game.m_VSDataMap = {{0, script->duel}};
    }
    // Stands outside the condition, so a number without a script still gets its ground and statue.
    InitGuideBaseGroundDataInfo(battle);
}

}  // namespace ZR

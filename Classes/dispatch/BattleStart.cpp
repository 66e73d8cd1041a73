/*
 * Checks what a battle needs, writes its kind and stage into the shared game object and posts the
 * event that opens or rebuilds the battle scene. The words are written before the event goes out,
 * because the scene takes them from there. A restart writes nothing and relies on what the last
 * battle left.
 */
#include "Classes/dispatch/BattleStart.h"

#include "Classes/dispatch/Purse.h"
#include "Classes/kernel/KGlobalObject.h"
#include "Classes/kernel/Post.h"
#include "Classes/kernel/ServerConstants.h"
#include "Classes/records/SoulInfo.h"
#include "engine/log.h"

namespace ZR {

namespace {

// With it the stamina purchase first asks whether the player wants any.
constexpr int kAskedByBattle = 2;

// Stamina equal to the cost is enough. Nothing is deducted here.
bool CheckStamina(int kind) {
    const int stamina = GetPlayerData().m_Hp;
    const int cost = GetBattleCost(kind);
    ink::log("curHP::%d costHp::%d", stamina, cost);
    if (stamina < cost) Post(EVENT_SHOW_PLAYER_INFO_OPERATE_LAYER, kAskedByBattle);
    return stamina >= cost;
}

}  // namespace

bool CheckLineUp() {
    if (!Game().m_SoulInfos.empty()) return true;
    Post(EVENT_SHOW_TIP_MSG, "英雄！您还没有上阵武魂怎能冲锋杀敌?");
    return false;
}

void EnterBattle(BattleKind kind, bool isOnBattleScene) {
    Game().m_BattleType = kind;
    Post(isOnBattleScene ? EVENT_RESET_BATTLE_SCENCE : EVENT_SHOW_BATTLE_SCENCE);
}

int GetBattleCost(int kind) {
    const ConstantInfo& rules = GetConstants();
    // The elite stage alone pays the boss cost, in line with its command "fightBossStage";
    // BATTLE_KIND_BOSS_STAGE pays the ordinary one.
    if (kind == BATTLE_KIND_SNATCH) return rules.m_FightUserHpCostOfPvp;
    return kind == BATTLE_KIND_ELITE_STAGE ? rules.m_FightUserHpCostOfBossStage
                                           : rules.m_FightUserHpCostOfStage;
}

bool StartStageBattle(BattleKind kind, const StageData& stage, EventId event) {
    // Checked before anything is written, so a refusal leaves the last battle's words intact.
    if (!CheckStamina(kind)) return false;
    KGlobalObject& game = Game();
    game.m_BattleType = kind;
    game.m_StageDefId = stage.m_StageDefId;
    game.m_StageValue = stage.m_SoulDefIdOfBoss;
    game.m_BattleBgIndex = stage.m_BackgroundId;
    Post(event);
    return true;
}

bool RestartBattle() {
    if (!CheckStamina(Game().m_BattleType)) return false;
    Post(EVENT_RESET_BATTLE_SCENCE);
    return true;
}

}  // namespace ZR

// What each event of a ball's timeline does, in a server's fight and in the tutorial's.

#include <algorithm>

#include "Classes/Common/CCSimpleAudioEngine.h"
#include "Classes/dispatch/FightingSouls.h"
#include "Classes/kernel/KGlobalObject.h"
#include "Classes/view/battle/BattleReplay.h"
#include "Classes/view/battle/TutorialFights.h"
#include "Classes/view/battle_display/CCBattleUpLayer.h"

namespace ZR {

namespace {

// The tutorial's blows leave fixed values, of a hundred.
constexpr int kTutorialWall = 100;
// What a blow leaves, not what it takes: used for both walls and for the hero's health.
constexpr int kTutorialStruck = 80;
constexpr int kTutorialDuel = -1;  // duel 0, after which only the balls go on

// Event times are in milliseconds, so 1500 gives 1.5 seconds and a negative time gives 0. The
// value goes through ink::finite first because clamp alone would let a NaN through.
float Seconds(float milliseconds) {
    return std::clamp<float>(ink::finite(milliseconds) / 1000, 0, kLongestFightSeconds);
}

// Only the span counts, not the start: 1200 to 1700 gives half a second. An end before the start
// gives 0.
float Duration(const FightDataInfo& event) {
    return Seconds(event.m_EndTime - event.m_ExecTime);
}

void PlayHit() {
    Audio().playEffect(kBattleHitSound);
}

}  // namespace

// The steps run long after the call that made them, so the lambdas passed in capture ids and
// events by copy. A reference to a parameter would dangle by then.
ink::ActionRef BattleReplay::Do(std::function<void()> step) {
    return ink::call({this, std::move(step)});
}

// --- A server's fight ---------------------------------------------------------------------------

ink::ActionRef BattleReplay::MakeStep(const std::string& ballId, const FightDataInfo& event) {
    // A cut scene isn't shown by the step itself. The step only puts it at the end of the queue.
    const auto queue = [this](PushData cutScene) {
        return Do([this, cutScene] { m_PKSkillQueue.push_back(cutScene); });
    };
    // Gives the action that the event adds to its ball's sequence, or null if it adds none: the
    // event is unknown, its ball has no record, or its effect was started on the replay itself.
    switch (event.m_EventId) {
        case FIGHT_EVENT_APPEAR:
            return MakeAppearance(ballId, event);
        case FIGHT_EVENT_MOVE:
            return ink::moveTo(Duration(event), BattleField::ToLayer(event.m_X, event.m_Y));
        case FIGHT_EVENT_COLLISION_WALL:
            return Do([this, event] { HitWall(event); });
        case FIGHT_EVENT_COLLISION_STONE:
            return Do([this, event] { HitStatue(event); });
        case FIGHT_EVENT_PK:
            // A number below 0 means the tutorial's duel, whose end wouldn't release the queue.
            return event.m_VsDataId < 0 ? nullptr : queue({PUSH_PK, event.m_VsDataId});
        case FIGHT_EVENT_SKILL:
            return queue({PUSH_SKILL, static_cast<int>(event.m_FightDataId)});
        case FIGHT_EVENT_DODGE:
            // Runs on the replay rather than in the ball's sequence, so the ball moves on while
            // the badge shows. The delay is the event's absolute time counted from this call, so
            // the steps have to be made when the fight begins.
            runAction(ink::sequence(
                {ink::delay(Seconds(event.m_ExecTime)), Do([this, ballId] { Dodge(ballId); })}));
            return nullptr;
        default:
            return MakeTutorialStep(event);
    }
}

ink::ActionRef BattleReplay::MakeAppearance(const std::string& ballId, const FightDataInfo& event) {
    SoulDragonBoneData* soul = FindSoulDragonBoneData(ballId);
    if (!soul) return nullptr;
    soul->m_StartX = event.m_X;
    soul->m_StartY = event.m_Y;
    soul->m_AppearTime = event.m_ExecTime;
    soul->m_AppearEndTime = event.m_EndTime;
    // Counted while the steps are being made, because Appear compares against the total. All
    // appearances must be made before the first one runs, or an early ball would pass for the
    // last.
    if (soul->m_Side == SIDE_ATTACK) ++m_AttackerBallCount;
    return ink::sequence(
        {ink::delay(Seconds(soul->m_AppearTime)), Do([this, ballId] { Appear(ballId); })});
}

void BattleReplay::Appear(const std::string& ballId) {
    Ball* ball = m_Field.FindSoulBall(ballId);
    if (!ball) return;
    ball->setVisible(true);
    if (ball->m_Side != SIDE_ATTACK) return;
    // The count goes up whether or not the launcher is there to be squashed. With three attackers,
    // the third appearance finds 3 == 3 and is the last.
    const bool isLast = ++m_AppearedAttackerBalls == m_AttackerBallCount;
    const auto* display = KGlobalObject::Live<CCBattleUpLayer>();
    if (display && display->GetArrowForAction())
        SquashLauncher(*display->GetArrowForAction(), isLast);
}

void BattleReplay::HitWall(const FightDataInfo& event) {
    const Ball* ball = m_Field.FindSoulBall(event.m_SoulDragonBoneId);
    SoulDragonBoneData* soul = FindSoulDragonBoneData(event.m_SoulDragonBoneId);
    // Both are looked up before anything is shown, so an unknown ball causes neither sound nor
    // effect.
    if (!ball || !soul) return;
    PlayHit();
    const int side = event.m_SideOfWall;
    // The effect belongs at the edge that touches the wall, not at the ball's centre. A ball 60
    // wide at x 200 shows it at 170 on the attacker's wall and at 230 on the defender's.
    const float reach = ball->contentSize().width / 2;
    EffectHitWithPosition(m_Field.GetLayer(),
                          ball->position() + ink::Point{side == SIDE_ATTACK ? -reach : reach, 0});

    BattleWall& view = m_Field.GetWall(side);
    view.FlashHeadquarters();
    if (side == SIDE_ATTACK || side == SIDE_DEFENSE) {
        view.Shake();
        if (auto* display = KGlobalObject::Live<CCBattleUpLayer>()) display->FlashHead(side);
    }
    // Without a value for the wall, the flash and the shake still happen, but the health shown
    // stays as it is.
    if (const std::optional<WallData> wall = WallAfter(event)) {
        Post(EVENT_UPDATE_PLAYER_HP, WallText(*wall));
        view.ShowDamage(wall->m_Hp, wall->m_HpMax);
    }

    // Hitting a wall changes only the ball's sp; its health is left alone, unlike in HitStatue.
    soul->m_Sp = event.m_SoulDragonBoneSp;
    Post(EVENT_UPDATE_BATTLE_SOUL_PP, event.m_SoulDragonBoneId);
    ShowBadges(event);
}

void BattleReplay::HitStatue(const FightDataInfo& event) {
    const std::string& ballId = event.m_SoulDragonBoneId;
    const Ball* ball = m_Field.FindSoulBall(ballId);
    SoulDragonBoneData* soul = FindSoulDragonBoneData(ballId);
    if (!ball || !soul) return;
    PlayHit();
    EffectHitWithPosition(m_Field.GetLayer(), ball->position());
    m_Field.StrikeStatue(event.m_StoneFighterId, event.m_StoneFighterHp < 1);

    // The posts carry only the ball's id, so the record has to hold the new values before they go
    // out.
    soul->m_Hp = event.m_SoulDragonBoneHp;
    soul->m_Sp = event.m_SoulDragonBoneSp;
    Post(EVENT_UPDATE_BATTLE_SOUL_HP, ballId);
    Post(EVENT_UPDATE_BATTLE_SOUL_PP, ballId);
    ShowBadges(event);
    // Comes after the updates and badges, so the last blow is still shown in full.
    if (soul->m_Hp < 1) m_Field.OnBallDead(ballId);
}

void BattleReplay::ShowBadges(const FightDataInfo& event) {
    // Every badge of an event goes to this one side, for a statue as well as for a wall.
    const int side = event.m_SideOfWall;
    if (event.m_IsCriticalHit) m_Field.ShowPKEffectWithSide(side, PK_EFFECT_CRITICAL_HIT);
    if (event.m_Combos > 0) m_Field.ShowPKEffectWithSide(side, PK_EFFECT_COMBO);
    if (event.m_EventId == FIGHT_EVENT_COLLISION_WALL) return;  // a wall can only take the blow
    if (event.m_IsBlock) m_Field.ShowPKEffectWithSide(side, PK_EFFECT_BLOCK);
    if (event.m_IsDodge) m_Field.ShowPKEffectWithSide(side, PK_EFFECT_DODGE);
}

void BattleReplay::Dodge(const std::string& ballId) {
    if (const Ball* ball = m_Field.FindSoulBall(ballId))
        m_Field.ShowPKEffectWithSide(ball->m_Side, PK_EFFECT_DODGE);
}

// --- The tutorial's -----------------------------------------------------------------------------

ink::ActionRef BattleReplay::MakeTutorialStep(const FightDataInfo& event) {
    // Takes whatever MakeStep doesn't know, so an event unknown to both ends here as null and is
    // passed over.
    switch (event.m_EventId) {
        case FIGHT_EVENT_GC_FIRE:
            // The tip is started on the replay at once and takes no time in the ball's sequence,
            // hence the null.
            ShowAimingTip(0.24f);
            return nullptr;
        case FIGHT_EVENT_GC_COLLISION_ENEMY_WALL:
            return Do([this] { HitTutorialWall(SIDE_DEFENSE, kTutorialStruck); });
        case FIGHT_EVENT_GC_COLLISION_MY_WALL:
            return Do([this] { HitTutorialWall(SIDE_ATTACK, kTutorialStruck); });
        case FIGHT_EVENT_GC_SMASH_WALL:
            return Do([this] { HitTutorialWall(SIDE_DEFENSE, 0); });
        case FIGHT_EVENT_GC_SMASH_STONE:
            return Do([this] { SmashTutorialStatue(); });
        case FIGHT_EVENT_GC_DELAY_TIME:
            // The only tutorial step that takes up time. The others happen in an instant.
            return ink::delay(Duration(event));
        case FIGHT_EVENT_GC_PK:
            return Do([this] {
                // The balls are halted first, so that none moves on behind the duel's layer.
                PauseBalls();
                Post(EVENT_SHOW_BATTLE_PK_LAYER, kTutorialDuel);
            });
        case FIGHT_EVENT_GC_RESULT:
            return Do([this] {
                // Balls and countdown both stop before the victory screen is called up, so neither
                // runs on behind it.
                PauseBalls();
                Post(EVENT_PAUSE_BATTLE_CD);
                Post(EVENT_SHOW_BATTLE_WIN_LAYER);
            });
        default:
            return nullptr;
    }
}

void BattleReplay::ShowAimingTip(float delay) {
    runAction(
        ink::sequence({ink::delay(delay), Do([] { Post(EVENT_GC_SHOW_TIP, "aluba1.png"); })}));
}

// Here hp is what the wall has left, so 0 brings it down. No ball takes part, which is why this
// works without the lookups of HitWall.
void BattleReplay::HitTutorialWall(BattleSide side, int hp) {
    BattleWall& view = m_Field.GetWall(side);
    view.FlashHeadquarters();
    view.ShowDamage(hp, kTutorialWall);
    Post(EVENT_UPDATE_PLAYER_HP, WallText({side, hp, kTutorialWall}));
    PlayHit();
}

void BattleReplay::SmashTutorialStatue() {
    m_Field.StrikeStatue(kTutorialStatue, true);
    // The hero's record may be missing; the statue falls and the health event is posted all the
    // same.
    if (SoulDragonBoneData* hero = FindSoulDragonBoneData(kTutorialHero))
        hero->m_Hp = kTutorialStruck;
    Post(EVENT_UPDATE_BATTLE_SOUL_HP, kTutorialHero);
    PlayHit();
}

}  // namespace ZR

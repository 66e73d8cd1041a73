/*
 * Leads one battle through two rounds of data, the line-ups and then the fight. Both come back
 * through UpdateBattleInfo, and m_RequestPhase tells it which one it holds. What is parsed lands
 * in m_Battle, which the field draws and the replay plays. The display is reached by posted events
 * and answers the same way: its tap ends in EVENT_READY_BATTLE_DATA, EVENT_SHOW_GO makes it post
 * EVENT_START_BATTLE, and only then do the balls move. Line-ups must therefore be in before the
 * walls slide, and the replay's events must exist before "go".
 */
#include "Classes/view/battle/CCBattleLayer.h"

#include "Classes/Common/CCSimpleAudioEngine.h"
#include "Classes/Common/LookUpTools.h"
#include "Classes/dispatch/Achievements.h"
#include "Classes/dispatch/GameEventProcessCenter.h"
#include "Classes/dispatch/ScreenRegistry.h"
#include "Classes/dispatch/ServerReply.h"
#include "Classes/dispatch/ServerRequest.h"
#include "Classes/dispatch/Tracking.h"
#include "Classes/records/BattleInfo.h"
#include "Classes/records/PromptKinds.h"
#include "Classes/records/ReadRecord.h"
#include "Classes/view/battle/BattleReply.h"
#include "Classes/view/battle/BattleRequest.h"
#include "Classes/view/battle/TutorialFights.h"
#include "Classes/view/battle_display/CCBattleUpLayer.h"
#include "engine/files.h"

namespace ZR {

namespace {

constexpr const char* kMusic = "sound/bgm_fight.mp3";
constexpr const char* kDemoLineUps = "demo/line_ups.json";
constexpr const char* kDemoFight = "demo/fight.json";

// Tutorial fights count from 1, so with three of them the indexes 1 to 3 pass while 0 and 4 fail.
// Without a fight the arrow stays still and ReadyBattleData does nothing.
bool HasTutorialFight() {
    const int number = Game().m_GuideBattleIndex;
    return number >= 1 && number <= kTutorialFights;
}

// Wraps a method of the replay for the event table. The replay is fetched when the event arrives,
// because no screen exists yet when the table is built.
auto ToReplay(void (BattleReplay::*function)()) {
    return [function](CCBattleLayer& screen) { (screen.GetReplay().*function)(); };
}

// The constant exists for its side effect: initializing it enters the screen in the registry. One
// reply entry serves both phases, and the ends of a duel and of a skill share EndCutScene.
const bool registered = RegisterScreen<CCBattleLayer>({
    .name = "CCBattleLayer",
    .touch = {.priority = TOUCH_GROUND},
    .replies = {{PACK_BATTLE_INFO, &CCBattleLayer::UpdateBattleInfo}},
    .events =
        {
            {EVENT_DO_INIT_GUIDE_BASE_BATTLE_INFO, &CCBattleLayer::DoInitGuideBaseBattleInfo},
            {EVENT_READY_BATTLE_DATA, &CCBattleLayer::ReadyBattleData},
            {EVENT_START_BATTLE, &CCBattleLayer::StartBattle},
            {EVENT_SHOW_GROUND_INFO_VIEW, &CCBattleLayer::ShowGroundInfoView},
            {EVENT_SHOW_STONE_SPRITE_INFO_VIEW, &CCBattleLayer::ShowStoneSpriteInfoView},
            {EVENT_SHOW_PK_RESULT_VIEW, &CCBattleLayer::ShowPKResultView},
            {EVENT_SKILL_INITIATE_EFFECT, ToReplay(&BattleReplay::EffectSkillInitiateWithPosition)},
            {EVENT_RESUM_BATTLE_ALL, ToReplay(&BattleReplay::ResumBattleAll)},
            {EVENT_RESUM_BATTLE_PK, ToReplay(&BattleReplay::EndCutScene)},
            {EVENT_RESUM_BATTLE_SKILL, ToReplay(&BattleReplay::EndCutScene)},
            {EVENT_RESUM_BATTLE_GC, ToReplay(&BattleReplay::ResumeBalls)},
            {EVENT_CLEAN_BATTLE_DEAD_BALL, ToReplay(&BattleReplay::ProcessClearDeadBall)},
        },
});

}  // namespace

// The replay is made from m_Field and m_Battle, so both must stay declared ahead of m_pReplay in
// the class, as members are constructed in that order.
CCBattleLayer::CCBattleLayer() : m_pReplay(ink::make<BattleReplay>(m_Field, m_Battle)) {
    m_Field.Bind(Bind());
    Audio().preloadBackgroundMusic(kMusic);
    Audio().preloadEffect(kBattleHitSound);
}

void CCBattleLayer::Initialization() {
    m_Field.Initialization(*this);
    addChild(m_pReplay);
    m_BattleKind = Game().m_BattleType;
    if (m_BattleKind == BATTLE_KIND_GUIDE) {
        Post(EVENT_SHOW_BATTLE_UP_LAYER);
        // The display is asked for first, because this call posts EVENT_INIT_BASE_BATTLE_INFO,
        // which the display handles.
        DoInitGuideBaseBattleInfo();
        // Only a script ends a tutorial, and the field has no way out of its own.
        if (!HasTutorialFight()) ShowErrorView();
    } else if (m_BattleKind > BATTLE_KIND_ARENA) {
        ShowErrorView();
    } else {
        if (m_BattleKind == BATTLE_KIND_DEMO) Post(EVENT_SHOW_BATTLE_UP_LAYER);
        // For the demo the line-ups are read and handled within this very call, while a server's
        // reply comes later.
        RequestBattleInfo(Phase::LineUps);
        if (GetBattleKindInfo(m_BattleKind).hasStory) Post(EVENT_SHOW_BATTLE_DIALOG_OP);
    }
    Audio().playBackgroundMusic(kMusic, true);
    setTouchEnabled(false);
}

// Runs at the start of a tutorial and again whenever the display posts
// EVENT_DO_INIT_GUIDE_BASE_BATTLE_INFO. A repeat fills the line-up anew, slides the walls and aims
// the arrow from the beginning.
void CCBattleLayer::DoInitGuideBaseBattleInfo() {
    InitGuideBaseBattleInfo(m_Battle);
    Post(EVENT_INIT_BASE_BATTLE_INFO);
    DoChengqiangMove();
}

// --- Requests and replies -----------------------------------------------------------------------

void CCBattleLayer::RequestBattleInfo(Phase phase) {
    // The phase is set before anything is sent, since the demo's reply is handled before this
    // method returns and would be dropped under Phase::None. Retry repeats the same phase.
    m_RequestPhase = phase;
    const bool isFight = phase == Phase::Fight;
    if (m_BattleKind == BATTLE_KIND_DEMO) {
        const char* reply = isFight ? kDemoFight : kDemoLineUps;
        // The demo's files pass through the same checks as a server's reply, so a missing one
        // needs no handling here.
        UpdateBattleInfo(ink::Files::instance().read(reply).value_or(""));
    } else if (isFight) {
        RequestFight(m_BattleKind, m_FireAngle);
    } else {
        RequestLineUps(m_BattleKind);
    }
}

// Tells whether there was a request to repeat. In the tutorial there never is, because it fills
// its records without RequestBattleInfo.
bool CCBattleLayer::Retry() {
    if (m_RequestPhase == Phase::None) return false;
    RequestBattleInfo(m_RequestPhase);
    return true;
}

// Closing a tip leaves the battle, so failures don't go the usual way of ServerReply::Accept.
void CCBattleLayer::UpdateBattleInfo(const std::string& text) {
    // A reply that comes before this screen has asked for one isn't for it.
    if (m_RequestPhase == Phase::None) return;
    const bool isFight = m_RequestPhase == Phase::Fight;
    // The old events go before the new fight is parsed, and also when the reply turns out to be a
    // failure.
    if (isFight) m_pReplay->CleanFightEvent();
    // A fight must carry a code to count as answered. Line-ups may come without one, and then
    // OnLineUps gets an empty document instead of data.
    const ServerReply reply(text,
                            isFight ? ServerReply::CODE_REQUIRED : ServerReply::CODE_OPTIONAL);
    if (!reply.IsReadable()) return OnUnreadable();
    if (!reply.Succeeded()) return OnRefused(reply.Code());
    if (!isFight) return OnLineUps(reply.HasCode() ? reply.Data() : ink::Json());
    // Success without a "fight" block leaves nothing to play, so it is treated as a refusal with
    // code 0, which brings the general error text.
    if (!HasBlock(reply.Data()["fight"])) return OnRefused(0);
    OnFight(reply.Data());
}

void CCBattleLayer::OnLineUps(const ink::Json& data) {
    ParseInitBattleInfo(data, m_Battle);
    Post(EVENT_UPDATE_LOADING_LAYER, kLoaded);
    // The display has to be there before the next event, which makes it fill its soul slots from
    // the records just parsed.
    Post(EVENT_SHOW_BATTLE_UP_LAYER);
    Post(EVENT_INIT_BASE_BATTLE_INFO);
    DoChengqiangMove();
    RecordEvent("上阵武魂个数事件触发", "上阵武魂个数_" + std::to_string(CountMySoulDragonBone()));
}

// Unlike the line-ups, the fight brings the walls' health, which goes to the display as one text
// for each wall.
void CCBattleLayer::OnFight(const ink::Json& data) {
    ParseDetailBattleInfo(data, m_Battle);
    for (const WallData& wall : m_Battle.m_WallDataVec)
        Post(EVENT_UPDATE_PLAYER_HP, WallText(wall));
    Post(EVENT_UPDATE_LOADING_LAYER, kLoaded);
    // Must come before EVENT_SHOW_GO: the display answers that with EVENT_START_BATTLE, which sets
    // the replay going.
    m_pReplay->CreateBattleEvent();
    Post(EVENT_SHOW_GO);
}

void CCBattleLayer::OnUnreadable() {
    ink::log("Invalid JSON Node");
    // The drums loop until they are stopped, so they are silenced whichever way the failure is
    // shown.
    Post(EVENT_REMOVE_BATTLE_READY_SOUND);
    if (Game().m_GuideMode) {
        Post(EVENT_SHOW_TIP_MSG, kBadNetwork);
    } else if (GetBattleKindInfo(m_BattleKind).mayRetry) {
        Post(EVENT_SHOW_RETRY_LAYER);
    } else {
        ShowErrorView();
    }
}

// A login elsewhere gets a tip with its own code. Of the other codes only the lack of stamina is
// passed on, and the rest become 0.
void CCBattleLayer::OnRefused(int code) {
    ink::log("code error");
    if (code == ServerReply::LOGGED_IN_ELSEWHERE) {
        if (m_RequestPhase == Phase::Fight) Post(EVENT_REMOVE_BATTLE_READY_SOUND);
        return Post(EVENT_SHOW_TIP_MSG, Tools::GetErrorMessageTextByKey(code), code);
    }
    Post(EVENT_REMOVE_BATTLE_READY_SOUND);
    ShowErrorView(code == ServerReply::SHORT_OF_STAMINA ? code : 0);
}

// Once a fight has been requested the display is already up. In the earlier phases it has to be
// brought in first.
void CCBattleLayer::ShowErrorView(int code) {
    if (m_RequestPhase != Phase::Fight) {
        // The view is the display's, which isn't there yet and would lie beneath these two.
        Post(EVENT_REMOVE_LOADING_LAYER);
        GameEventProcessCenter::RemoveScreen("GCPromptTalk");
        Post(EVENT_SHOW_BATTLE_UP_LAYER);
    }
    code != 0 ? Post(EVENT_SHOW_ERROR_VIEW, code) : Post(EVENT_SHOW_ERROR_VIEW);
}

// --- Aiming -------------------------------------------------------------------------------------

void CCBattleLayer::DoChengqiangMove() {
    // The arrow moves at once, but the display takes touches only when the walls have arrived. It
    // is looked up at that moment, as it may be gone by then.
    m_Field.MoveChengqiang({this, [] {
                                if (auto* display = KGlobalObject::Live<CCBattleUpLayer>())
                                    display->setTouchEnabled(true);
                            }});
    MoveArrow();
}

// The player stops a swinging arrow; the tutorial and the demo aim it themselves.
void CCBattleLayer::MoveArrow() {
    ink::Sprite& arrow = m_Field.GetArrow();
    // The flag keeps the display's touch from firing while the arrow is aimed for the player.
    const auto aim = [&](float from, float to, ink::Callback<ink::Node*> aimed) {
        Game().m_BattleGuideArrowShown = true;
        arrow.setRotation(from);
        arrow.runAction(ink::sequence({ink::rotateTo(0.7f, to), ink::call(std::move(aimed))}));
    };
    // The tutorial can come here more than once, and two running actions would both turn the
    // arrow.
    arrow.stopAllActions();
    if (m_BattleKind == BATTLE_KIND_GUIDE) {
        if (HasTutorialFight()) aim(-80, 23, {this, [this] { m_pReplay->ShowAimingTip(0.48f); }});
    } else if (m_BattleKind == BATTLE_KIND_DEMO) {
        aim(80, -15, {this, &CCBattleLayer::FireDemo});
    } else {
        Game().m_BattleGuideArrowShown = false;
        arrow.setRotation(0);
        // The turns of 45, -90 and 45 degrees add up to 0, so the swing doesn't drift. It stays
        // between -45 and 45 and takes two seconds.
        arrow.runAction(ink::repeatForever(ink::sequence(
            {ink::rotateBy(0.5f, 45), ink::rotateBy(1, -90), ink::rotateBy(0.5f, 45)})));
    }
}

// Does what a tap would do. The arrow must stop first, because the display reads its place and
// angle as soon as EVENT_SHOW_READY reaches it.
void CCBattleLayer::FireDemo() {
    StopArrow();
    Post(EVENT_SHOW_READY);
    scheduleOnce(
        "fire", [](float) { Post(EVENT_READY_BATTLE_DATA); }, 0.5f);
}

void CCBattleLayer::StopArrow() {
    ink::Sprite& arrow = m_Field.GetArrow();
    arrow.stopAllActions();
    arrow.setVisible(false);
    // Rotation and fire angle have opposite signs, and the cast cuts towards zero: a rotation of
    // -22.7 gives 22, and the demo's -15 gives 15.
    m_FireAngle = static_cast<int>(-arrow.rotation());
}

// --- The fight and its end ----------------------------------------------------------------------

void CCBattleLayer::ReadyBattleData() {
    if (m_BattleKind != BATTLE_KIND_GUIDE) {
        if (m_BattleKind <= BATTLE_KIND_ARENA) RequestBattleInfo(Phase::Fight);
    } else if (HasTutorialFight()) {
        // The same steps as in OnFight, with the script in place of the parsed reply.
        m_pReplay->CleanFightEvent();
        InitGuideDetailDataInfo(Game().m_GuideBattleIndex, m_Battle);
        m_pReplay->CreateBattleEvent();
        Post(EVENT_SHOW_GO);
    }
}

void CCBattleLayer::StartBattle() {
    m_pReplay->StartBattle();
    // A tutorial's script ends its fight itself.
    if (m_BattleKind != BATTLE_KIND_GUIDE)
        m_pReplay->StartBattleResultCD({this, &CCBattleLayer::ShowPKResultView});
}

// May be called several times, by the replay's count, by the event and after the closing dialog.
// With a story and a win, the first call posts the dialog, the second posts the result, and a
// third does nothing. A defeat skips the dialog.
void CCBattleLayer::ShowPKResultView() {
    const BattleKindInfo& kind = GetBattleKindInfo(m_BattleKind);
    // A beaten boss has the last word, whose end leads here again.
    if (kind.hasStory && m_Battle.m_Winner != SIDE_DEFENSE && !std::exchange(m_StoryTold, true))
        return Post(EVENT_SHOW_BATTLE_DIALOG_ED);
    if (std::exchange(m_ResultShown, true)) return;
    if (m_Battle.m_Winner == SIDE_DEFENSE) return Post(kind.lost);

    // Neither side is the winner here, so the kind's own screens for won and lost don't apply.
    if (m_Battle.m_Winner != SIDE_ATTACK) {
        Post(EVENT_SHOW_BATTLE_WIN_LAYER);
    } else if (m_BattleKind == BATTLE_KIND_SNATCH) {
        const WinData* won = Game().m_pWinData;
        // Having no win data at all counts as winning no piece.
        const bool hasPiece = won && !won->m_StonePieceDefIds.empty();
        Post(kind.won, hasPiece ? STRONG_PROMPT_SNATCH_WON : STRONG_PROMPT_SNATCH_ESCAPED, 0);
        ShowAchievementRewards();
    } else {
        Post(kind.won);
    }
}

}  // namespace ZR

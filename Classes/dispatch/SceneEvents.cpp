// The events that switch the scene, or rebuild it in place.

#include "Classes/Common/CCSimpleAudioEngine.h"
#include "Classes/dispatch/BattleKind.h"
#include "Classes/dispatch/EventTables.h"
#include "Classes/dispatch/GameEventProcessCenter.h"
#include "Classes/kernel/KGlobalObject.h"

namespace ZR {

namespace {

// What a switch does first, for the events that may stay on their scene.
void StopForSwitch() {
    // SwitchScene does both of these itself, so only the branches that don't reach it call this
    // function.
    GameEventProcessCenter::PurgeCaches();
    Audio().stopBackgroundMusic(true);
}

void ShowBattleScence(const EVENT& event) {
    KGlobalObject& game = Game();
    // Both values are stored before the switch, so that they are set when the battle's screen is
    // built. The current value is the fallback for an argument that the event doesn't carry.
    game.m_BattleType = event.Int(0, game.m_BattleType);
    game.m_GuideBattleIndex = event.Int(1, game.m_GuideBattleIndex);
    GameEventProcessCenter::SwitchScene("CCBattleLayer", TAG_BATTLE_LAYER);
}

// The battle is rebuilt in place, after a retry or for the next fight.
void ResetBattleScence() {
    StopForSwitch();
    if (!GameEventProcessCenter::g_pScene) return;
    // Old layers have to go before the new ones are opened, because the tags are the same: a
    // removal afterwards could hit a new layer.
    GameEventProcessCenter::RemoveFromScene(
        {TAG_BATTLE_LAYER, TAG_BATTLE_UP_LAYER, TAG_BATTLE_PK_LAYER, TAG_BATTLE_SKILL_LAYER});
    for (const char* result :
         {"CCBattleWinLayer", "CCBattleLostLayer", "CCPKWinLayer", "CCPKLostLayer"}) {
        // Result screens are found by class. When none of that class is open, nothing happens, so
        // the loop needs no test.
        GameEventProcessCenter::RemoveScreen(result);
    }
    GameEventProcessCenter::OpenScreen("CCBattleLayer", 0, TAG_BATTLE_LAYER);
    // Level 1 puts this layer over the battle, which stands on 0.
    GameEventProcessCenter::OpenScreen("CCBattleUpLayer", 1, TAG_BATTLE_UP_LAYER);
}

void ShowBattleUPLayer() {
    // Keeps a repeated event from stacking a second layer on the first.
    if (GameEventProcessCenter::FindScreen("CCBattleUpLayer")) return;
    GameEventProcessCenter::OpenScreen("CCBattleUpLayer", 1, TAG_BATTLE_UP_LAYER);
}

void ShowBaseScence() {
    GameEventProcessCenter::SwitchScene("CCBaseBackLayer", TAG_BASE_BACK_LAYER);
}

void ResetBaseScence() {
    // With no scene there is nothing to rebuild, and no city is opened: only the caches and the
    // music are seen to.
    if (!GameEventProcessCenter::g_pScene) return StopForSwitch();
    GameEventProcessCenter::RemoveFromScene({TAG_BASE_BACK_LAYER, TAG_BASE_MENU_TOP_LAYER,
                                             TAG_BASE_MENU_BOTTOM_LAYER, TAG_ACTIVITY_LAYER});
    ShowBaseScence();
}

void ShowLoginScence() {
    // Looked up by class because the tag isn't unique: TAG_LOGIN_LAYER and TAG_BATTLE_PK_LAYER are
    // both 32147. A login screen that is already there stays, and isn't built a second time.
    if (GameEventProcessCenter::FindScreen("CCLoginLayer")) return StopForSwitch();
    GameEventProcessCenter::SwitchScene("CCLoginLayer", TAG_LOGIN_LAYER);
}

}  // namespace

// True says that the event is one of those handled here, not that the switch succeeded: what
// SwitchScene answers is dropped.
bool ChangeScene(const EVENT& event) {
    switch (event.id) {
        case EVENT_SHOW_BATTLE_SCENCE:
            ShowBattleScence(event);
            return true;
        case EVENT_RESET_BATTLE_SCENCE:
            ResetBattleScence();
            return true;
        case EVENT_SHOW_BASE_SCENCE:
            ShowBaseScence();
            return true;
        case EVENT_RESET_BASE_SCENCE:
            ResetBaseScence();
            return true;
        case EVENT_SHOW_WORLD_SCENCE:
            GameEventProcessCenter::SwitchScene("CCWorldTitleLayer");
            return true;
        case EVENT_SHOW_LOGIN_SCENCE:
            ShowLoginScence();
            return true;
        case EVENT_SHOW_SELECT_ROLE_SCENCE:
            GameEventProcessCenter::SwitchScene("CCSelectRoleLayer");
            return true;
        case EVENT_SHOW_BEGIN_LAYER:
            GameEventProcessCenter::SwitchScene("CCBeginLayer");
            return true;
        case EVENT_SHOW_BATTLE_UP_LAYER:
            ShowBattleUPLayer();
            return true;
        case EVENT_DO_CG_OVER:
            // The demo goes through the ordinary battle event, so ShowBattleScence stores its
            // kind, with -1 as the guide's index.
            Post(EVENT_SHOW_BATTLE_SCENCE, int{BATTLE_KIND_DEMO}, -1);
            return true;
        case EVENT_DO_CG_JUMP:
        case EVENT_DO_BATTLE_SHOW_OVER:
            Post(EVENT_SHOW_BASE_SCENCE);
            return true;
        default:
            return false;
    }
}

// Names the screens that go with the events above. The class names must stay the same as in the
// calls to SwitchScene and OpenScreen. Resets, and events that only post another one, have no row.
std::vector<ScreenEvent> ListSceneEvents() {
    return {
        {EVENT_SHOW_BATTLE_SCENCE, "CCBattleLayer"},
        {EVENT_SHOW_BATTLE_SCENCE, "CCBattleUpLayer"},
        {EVENT_SHOW_BASE_SCENCE, "CCBaseBackLayer"},
        {EVENT_SHOW_WORLD_SCENCE, "CCWorldTitleLayer"},
        {EVENT_SHOW_LOGIN_SCENCE, "CCLoginLayer"},
        {EVENT_SHOW_SELECT_ROLE_SCENCE, "CCSelectRoleLayer"},
        {EVENT_SHOW_BEGIN_LAYER, "CCBeginLayer"},
    };
}

}  // namespace ZR

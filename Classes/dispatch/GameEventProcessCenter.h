#pragma once

#include <initializer_list>
#include <string_view>
#include <vector>

#include "Classes/Common/Singleton.h"
#include "Classes/dispatch/Screen.h"
#include "engine/node.h"

namespace ZR {

// Where things stand on a scene: later ones cover earlier ones.
enum SceneZ {
    Z_DIALOG = 99,
    Z_BATTLE_PK = 98,
    Z_GUIDE_SWALLOW = 100,
    Z_LOADING = 101,
    Z_TIP = 102,
    Z_BUY_INPUT = 999,
};

// Children of a scene that other code looks up.
enum SceneTag {
    TAG_SOUL_INN_CHARGE_LAYER = 14,
    TAG_BASE_BACK_LAYER = 16,
    TAG_BASE_MENU_TOP_LAYER = 17,
    TAG_BASE_MENU_BOTTOM_LAYER = 18,
    TAG_ACTIVITY_LAYER = 19,
    TAG_RANK_FRAME = 20,
    TAG_MONEY_EXCHANGE_LAYER = 25,
    TAG_SOUL_BALL_CONFIG_LAYER = 26,
    TAG_BATTLE_LAYER = 32145,
    TAG_BATTLE_UP_LAYER = 32146,
    TAG_BATTLE_PK_LAYER = 32147,
    TAG_LOGIN_LAYER = 32147,
    TAG_BATTLE_SKILL_LAYER = 32148,
    TAG_GUIDE_SWALLOW_LAYER = 98699,
    TAG_NET_INDICATOR = 9876510,
};

// GameEventProcessCenter turns events into what the player sees: it switches scenes, opens and
// closes screens by their names and passes events on to live screens and services. All of it is
// data: the tables of EventTables.h, and what screens and services registered themselves.
class GameEventProcessCenter : public Singleton<GameEventProcessCenter> {
  public:
    // The scene on which screens, dialogs and tips are put; it may still wait for its first frame.
    static inline ink::Weak<ink::Scene> g_pScene;

    // Binds every event to the centre; once, at start-up.
    void RegisterEvent();
    static void ProcessEvent(const EVENT& event);

    // A new screen by its class name, from its layout; it is not on any scene yet. Null, with a log
    // line, when the name is wrong or its layout can't be read.
    static ink::Ref<Screen> LoadCCNode(std::string_view className);
    // Loads a screen and puts it on the current scene. Null when there is no such screen or scene.
    static Screen* OpenScreen(std::string_view className, int z = Z_DIALOG, int tag = ink::kNoTag,
                              const EVENT& event = {});
    static void RemoveFromScene(std::initializer_list<int> tags);
    // The newest screen of that class on the current scene, also inside others; or null.
    static Screen* FindScreen(std::string_view className);
    static void RemoveScreen(std::string_view className);  // that one, at once
    // All screens of the current scene, those in front first.
    static std::vector<ink::Ref<Screen>> LiveScreens();
    // The foremost screen that implements an interface, or null.
    template <class Interface>
    static Interface* FindScreen() {
        for (const ink::Ref<Screen>& screen : LiveScreens()) {
            if (auto* found = dynamic_cast<Interface*>(screen.get())) return found;
        }
        return nullptr;
    }

    // Replaces the scene by a new one with this screen. Changes nothing and answers false when the
    // screen can't be had: an empty scene would end the game.
    static bool SwitchScene(std::string_view className, int tag = ink::kNoTag);
    // Forgets pictures and sheets that nothing shows; every switch begins with it.
    static void PurgeCaches();
    // An empty scene, running with the next frame.
    static ink::Scene* SwitchToEmptyScene();
};

}  // namespace ZR

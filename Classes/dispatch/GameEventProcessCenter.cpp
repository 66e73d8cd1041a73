/*
 * Turns events into scene changes and calls on screens. An event first goes to the handlers of the
 * tables, and only when they decline it to the routes that ScreenRegistry has for its id. Opening
 * a screen looks its class up, builds it, adds it to g_pScene and then tells it which event opened
 * it. Searches walk the tree of the scene anew each time, so there is no list of open screens to
 * keep in step. g_pScene is weak, which is why it is tested before anything is put on it or taken
 * off.
 */
#include "Classes/dispatch/GameEventProcessCenter.h"

#include "Classes/Common/CCSimpleAudioEngine.h"
#include "Classes/dispatch/EventTables.h"
#include "Classes/dispatch/ScreenRegistry.h"
#include "engine/director.h"
#include "engine/files.h"
#include "engine/log.h"
#include "engine/texture.h"

namespace ZR {

namespace {

// Siblings are walked from last to first, and a screen is listed before what is inside it. If a
// scene holds A and then B, and B holds C, the order is B, C, A.
void Collect(const ink::Node& parent, std::vector<ink::Ref<Screen>>& screens) {
    const auto& children = parent.children();
    for (auto child = children.rbegin(); child != children.rend(); ++child) {
        if (auto* screen = dynamic_cast<Screen*>(child->get())) screens.emplace_back(screen);
        Collect(**child, screens);
    }
}

// An entry without a layout needs no file. For the others only the file's existence is tested, not
// whether it can be read.
bool CanLoad(std::string_view className) {
    const ScreenRegistry::Entry* entry = ScreenRegistry::Instance().Find(className);
    return entry && (entry->layout.empty() || ink::Files::instance().exists(entry->layout));
}

}  // namespace

void GameEventProcessCenter::RegisterEvent() {
    for (unsigned id = 0; id < kEventCount; ++id) {
        KGameRoot::s_pEventSystem->RegisterEvent(
            id, [](const EVENT* event, unsigned) { ProcessEvent(*event); });
    }
}

void GameEventProcessCenter::ProcessEvent(const EVENT& event) {
    if (HandleByTables(event)) return;
    for (const auto& route : ScreenRegistry::Instance().Routes(static_cast<EventId>(event.id)))
        route.deliver(event);
}

ink::Ref<Screen> GameEventProcessCenter::LoadCCNode(std::string_view className) {
    const ScreenRegistry::Entry* entry = ScreenRegistry::Instance().Find(className);
    if (!entry) {
        ink::logError("Screen", "none is called %.*s", static_cast<int>(className.size()),
                      className.data());
        return nullptr;
    }
    if (entry->layout.empty()) {
        ink::Ref<Screen> screen = entry->create();
        // No layout reader is at work here, so the call that ends loading is made by hand; without
        // it Initialization would never run.
        screen->onNodeLoaded(screen.get());
        return screen;
    }
    const ink::Ref<ink::Node> root = ink::loadLayout(entry->layout, entry->create, className);
    // A root that is null, or isn't a Screen, gives a null reference, and OpenScreen tests for
    // that.
    return ink::Ref<Screen>(dynamic_cast<Screen*>(root.get()));
}

Screen* GameEventProcessCenter::OpenScreen(std::string_view className, int z, int tag,
                                           const EVENT& event) {
    if (!g_pScene) {
        ink::log("there is no scene for %.*s yet", static_cast<int>(className.size()),
                 className.data());
        return nullptr;
    }
    const ink::Ref<Screen> screen = LoadCCNode(className);
    // Asked again, since building a screen runs its own code and the scene may be gone afterwards.
    if (!screen || !g_pScene) return nullptr;
    g_pScene->addChild(screen, z, tag);
    screen->OnOpened(event);
    // OnOpened may have taken the screen off the scene again. The local reference ends here, so
    // the caller gets null instead of a pointer that may dangle.
    return screen->parent() ? screen.get() : nullptr;
}

void GameEventProcessCenter::RemoveFromScene(std::initializer_list<int> tags) {
    for (const int tag : tags) {
        if (g_pScene) g_pScene->removeChildByTag(tag);
    }
}

Screen* GameEventProcessCenter::FindScreen(std::string_view className) {
    for (const ink::Ref<Screen>& screen : LiveScreens()) {
        if (screen->ClassName() == className) return screen.get();
    }
    return nullptr;
}

void GameEventProcessCenter::RemoveScreen(std::string_view className) {
    if (Screen* screen = FindScreen(className)) screen->removeFromParent();
}

std::vector<ink::Ref<Screen>> GameEventProcessCenter::LiveScreens() {
    // The list holds references, so a caller may close screens while it walks through it.
    std::vector<ink::Ref<Screen>> screens;
    if (g_pScene) Collect(*g_pScene, screens);
    return screens;
}

void GameEventProcessCenter::PurgeCaches() {
    ink::Director::instance().purgeCachedData();
    ink::SpriteFrames::instance().purge();
}

ink::Scene* GameEventProcessCenter::SwitchToEmptyScene() {
    PurgeCaches();
    const ink::Ref<ink::Scene> scene = ink::Scene::create();
    ink::Director::instance().replaceScene(scene);
    // The director was handed the scene first: g_pScene alone wouldn't keep it alive once the
    // local reference ends.
    g_pScene = scene;
    return scene.get();
}

bool GameEventProcessCenter::SwitchScene(std::string_view className, int tag) {
    // Asked before anything is torn down, as there is no way back to the old scene after
    // SwitchToEmptyScene.
    if (!CanLoad(className)) {
        ink::logError("Screen", "no scene of %.*s: a wrong name, or no layout",
                      static_cast<int>(className.size()), className.data());
        return false;
    }
    Audio().stopBackgroundMusic(true);
    SwitchToEmptyScene();
    return OpenScreen(className, 0, tag) != nullptr;
}

}  // namespace ZR

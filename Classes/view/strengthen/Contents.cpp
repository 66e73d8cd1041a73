/*
 * Registers the four contents of the strengthening frame and starts their panels. When a content
 * enters, onEnter takes the selected ball from the frame and hands it to Begin, which opens the
 * panel.
 */
#include "Classes/view/strengthen/Contents.h"

#include <algorithm>

#include "Classes/dispatch/GameEventProcessCenter.h"
#include "Classes/dispatch/ScreenRegistry.h"
#include "Classes/view/strengthen/CCStrongBgLayer.h"

namespace ZR {

namespace {

// Their touches go on to the frame and its balls.
template <class Content>
bool RegisterContent(const char* name, PackId pack, int priority = TOUCH_MENU) {
    return RegisterScreen<Content>({.name = name,
                                    .touch = {.priority = priority, .swallows = false},
                                    .replies = {{pack, &Content::UpdateStrongInfo}},
                                    .replacesOlder = true});
}

// The chain runs from left to right and goes on only while each registration returns true.
const bool registered =
    RegisterContent<CCStrongDragonLayer>("CCStrongDragonLayer", PACK_STRONG_DRAGON_INFO) &&
    RegisterContent<CCStrongWeaponLayer>("CCStrongWeaponLayer", PACK_STRONG_WEAPON_INFO) &&
    RegisterContent<CCStoneCreateLayer>("CCStoneCreateLayer", PACK_STONE_CREATE_INFO,
                                        TOUCH_SCREEN) &&
    RegisterContent<CCStoneStrongLayer>("CCStoneStrongLayer", PACK_STONE_STRONG_INFO);

}  // namespace

void StrongContent::onEnter() {
    PanelHost::onEnter();
    // Without a live frame, or while its selection is still -1, the first ball is taken.
    const auto* frame = KGlobalObject::Live<CCStrongBgLayer>();
    Begin(frame ? std::max(frame->GetWeaponIndex(), 0) : 0);
}

void CCStrongDragonLayer::Begin(int ball) {
    // The bar comes first, because opening the panel can write a level to it at once.
    m_Bar.Initialization();
    OpenPanel(m_Panel, ball);
}

void CCStrongWeaponLayer::Begin(int ball) {
    m_Bar.Initialization();
    OpenPanel(m_Panel, ball);
}

// It is asked early, and must not take touches from what a tap on a piece has opened over it.
bool CCStoneCreateLayer::ccTouchBegan(ink::Touch* touch) {
    for (const char* screen : {"CCStrongPromptLayer", "CCChipSnatchLayer"}) {
        if (GameEventProcessCenter::FindScreen(screen)) return false;
    }
    return PanelHost::ccTouchBegan(touch);
}

void CCStoneStrongLayer::Begin(int ball) {
    // This shows when the frame starts on the statues, where its column stays visible. The
    // selection survives, so SetVisible lights that ball again when the player turns to the first
    // two tabs.
    if (auto* frame = KGlobalObject::Live<CCStrongBgLayer>()) frame->DimBalls();
    m_Bar.Initialization();
    OpenPanel(m_Panel, ball);
}

}  // namespace ZR

/*
 * Does what all screens share: taking part in the order of touches, passing touches on to widgets,
 * tying a layout's names to members and handlers, and closing. A derived constructor fills
 * m_Bindings, the layout reader resolves its names through them, and onNodeLoaded then gathers the
 * buttons where that is needed and calls Initialization. The touch style is read there and again
 * on entering the scene, so SetClass has to come before both.
 */
#include "Classes/dispatch/Screen.h"

#include "Classes/Common/CCSimpleAudioEngine.h"
#include "Classes/Common/PopupActions.h"
#include "engine/log.h"

namespace ZR {

namespace {

template <class T>
T* FindAbove(const ink::Node& node) {
    // Starts at the parent, so a node is never taken for its own frame or screen.
    for (ink::Node* above = node.parent(); above; above = above->parent()) {
        if (auto* found = dynamic_cast<T*>(above)) return found;
    }
    return nullptr;
}

}  // namespace

Screen::Screen() {
    setTouchEnabled(true);
}

void Screen::SetClass(std::string name, const TouchStyle& style) {
    m_ClassName = std::move(name);
    m_TouchStyle = style;
}

void Screen::ClosePanel(ink::Node* panel, void (*sound)()) {
    // While the panel shrinks, a second call would sound again and start another closing action.
    if (IsClosing()) return;
    sound();
    Tools::RunLayerCloseAction(panel, this);
}

void Screen::BindClose(std::string handler, const ink::Ref<ink::Sprite>& panel) {
    // The panel is captured by reference because the layout fills that member only after the
    // constructor; a copy taken now would still be null. It must therefore be a member that lives
    // as long as the screen.
    m_Bindings.menuItem(std::move(handler), {this, [this, &panel] { ClosePanel(panel.get()); }});
}

void Screen::CloseAtOnce() {
    PlayClose();
    removeFromParent();
}

ink::Sprite* Screen::GetFramePanel() const {
    const auto* frame = FindAbove<FrameScreen>(*this);
    return frame ? frame->GetBgSprite() : nullptr;
}

void Screen::onEnter() {
    // Done on entering and on leaving, so that the second half of a double click doesn't hit what
    // has just appeared or been uncovered.
    if (!m_TouchStyle.isPassing) ink::TouchDispatcher::instance().ignoreDoubleClick();
    ink::Layer::onEnter();
    if (!m_TouchStyle.afterOwnMenus || !isTouchEnabled()) return;
    // Registering anew puts the screen before the menus that have entered meanwhile, but a screen
    // that stands on this one stays before it.
    registerWithTouchDispatcher();
    for (const ink::Ref<ink::Node>& child : children()) {
        auto* screen = dynamic_cast<Screen*>(child.get());
        if (screen && screen->isTouchEnabled()) screen->registerWithTouchDispatcher();
    }
}

void Screen::onExit() {
    if (!m_TouchStyle.isPassing) ink::TouchDispatcher::instance().ignoreDoubleClick();
    ink::Layer::onExit();
}

void Screen::registerWithTouchDispatcher() {
    // The test stands here so that it also holds when onEnter registers this screen or one on it
    // anew.
    if (!m_TouchStyle.takesTouches) return;
    ink::TouchDispatcher::instance().add(this, m_TouchStyle.priority, m_TouchStyle.swallows);
}

bool Screen::ccTouchBegan(ink::Touch* touch) {
    m_Touches.Began(touch);
    return true;
}

void Screen::ccTouchMoved(ink::Touch* touch) {
    m_Touches.Moved(touch);
}

void Screen::ccTouchEnded(ink::Touch* touch) {
    m_Touches.Ended(touch);
}

void Screen::ccTouchCancelled(ink::Touch* touch) {
    m_Touches.Cancelled(touch);
}

bool Screen::onAssignCCBMemberVariable(std::string_view name, ink::Node* node) {
    const ink::Bindings::Outcome outcome = m_Bindings.assign(name, node);
    if (outcome == ink::Bindings::Outcome::WrongKind) {
        ink::logError("Assert", "member %.*s is of another kind in the layout",
                      static_cast<int>(name.size()), name.data());
    }
    // A node of the wrong kind is logged but still counts as handled; only a name that was never
    // bound is answered with false.
    return outcome != ink::Bindings::Outcome::Unknown;
}

ink::Callback<ink::Node*> Screen::onResolveCCBCCMenuItemSelector(std::string_view name) {
    return m_Bindings.menuItemHandler(name);
}

ink::Callback<ink::Node*, unsigned> Screen::onResolveCCBCCControlSelector(std::string_view name) {
    return m_Bindings.controlHandler(name);
}

void Screen::onNodeLoaded(ink::Node*) {
    // Lower numbers are asked first. A screen that is asked before its menus may keep touches from
    // them, so its buttons have to be served through m_Touches. With the default style neither
    // condition holds and the menus serve themselves.
    const bool isAskedFirst = m_TouchStyle.afterOwnMenus || m_TouchStyle.priority < TOUCH_MENU;
    if (isAskedFirst) m_Touches.AddButtons(*this);
    Initialization();
}

void CloseUnlessShown(ink::Node* panel) {
    // A visible panel is left alone, as it already shows something. The screen is searched for
    // above the panel, so given a frame's background this closes the whole frame, not just its
    // content.
    if (panel && !panel->isVisible()) Tools::RunLayerCloseAction(panel, FindAbove<Screen>(*panel));
}

void PlayClick() {
    Audio().playEffect("sound/se_do.mp3");
}

void PlayClose() {
    Audio().playEffect("sound/se_close.mp3");
}

}  // namespace ZR

#pragma once

#include <string>
#include <string_view>

#include "Classes/dispatch/TouchForwarder.h"
#include "Classes/kernel/Post.h"
#include "engine/layer.h"
#include "engine/layout.h"
#include "engine/sprite.h"
#include "engine/widget.h"

namespace ZR {

// A click, as nearly every button gives, and the sound of closing.
void PlayClick();
void PlayClose();

// Who is asked first for a touch. Of one level it is the newest.
enum TouchLevel {
    TOUCH_TIP = -2000,           // tips and the busy indicator
    TOUCH_BEFORE_GUIDE = -1999,  // what may come up in the guide, too
    TOUCH_GUIDE = -1000,         // the guide, stories and the intro
    TOUCH_DIALOG = -998,         // what may be opened from any screen, and from another dialog
    TOUCH_OVER_SCREEN = -130,    // what only stands over those of the next level
    TOUCH_SCREEN = -129,         // hands the touches to its buttons itself
    TOUCH_MENU = ink::Widget::kTouchPriority,  // menus, which serve themselves
    TOUCH_TYPING = 0,                          // a tap beside the box that is typed in
    TOUCH_CITY = 1,
    TOUCH_GROUND = 2,  // the top bar and the battlefield, when nobody else wants it
};

// When and how a screen is asked for touches.
struct TouchStyle {
    int priority = TOUCH_MENU;
    bool swallows = true;
    // Of equal priority the newest is asked first. A screen that registers after its own menus is
    // asked before them, as one of lower priority is; one that registers before them leaves them to
    // themselves.
    bool afterOwnMenus = false;
    bool takesTouches = true;
    // When it goes, all is as it was before, and a quick second click is still meant.
    bool isPassing = false;
};

// Screen is the base of all screens and dialogs. A screen's file holds what is particular to it:
// the nodes and handlers its layout names (Bind), what it builds once the layout stands
// (Initialization), its requests and replies, and one RegisterScreen that makes it known to the
// events, the server's replies and the layout reader. docs/screens.md walks through one.
class Screen : public ink::Layer, public ink::LayoutOwner {
  public:
    // The name it was registered under, as events say it.
    const std::string& ClassName() const { return m_ClassName; }
    void SetClass(std::string name, const TouchStyle& style);
    const TouchStyle& GetTouchStyle() const { return m_TouchStyle; }

    // The event that opened this screen, right after it was put on the scene.
    virtual void OnOpened(const EVENT&) {}
    // The player wants to repeat what failed: send the last request again. False when the screen
    // has none to repeat; the next one is asked then.
    virtual bool Retry() { return false; }
    // A tip over the scene was closed; whoever was being typed into may take the keyboard again.
    virtual void OnTipClosed() {}
    // The player is in the middle of something that would be lost with the screen, or awaits a
    // reply. A new day waits.
    virtual bool IsInHand() const { return false; }

    // Plays the close sound, shrinks the panel and goes 0.2 s later; takes no taps meanwhile.
    void ClosePanel(ink::Node* panel, void (*sound)() = PlayClose);
    // The same sound, for a screen that doesn't shrink away.
    void CloseAtOnce();
    bool IsClosing() const { return refusesTouches(); }
    // The background of the frame that this screen is the content of; null outside of one, and
    // during Initialization.
    ink::Sprite* GetFramePanel() const;

    // The node that the layout bound to a member's name, or null.
    ink::Node* Member(std::string_view name) const { return m_Bindings.node(name); }

    // --- The engine's side ----------------------------------------------------------------------
    void onEnter() override;
    void onExit() override;
    void registerWithTouchDispatcher() override;
    // By default everything is claimed and handed to the widgets in m_Touches.
    bool ccTouchBegan(ink::Touch* touch) override;
    void ccTouchMoved(ink::Touch* touch) override;
    void ccTouchEnded(ink::Touch* touch) override;
    void ccTouchCancelled(ink::Touch* touch) override;

    bool onAssignCCBMemberVariable(std::string_view name, ink::Node* node) override;
    ink::Callback<ink::Node*> onResolveCCBCCMenuItemSelector(std::string_view name) override;
    ink::Callback<ink::Node*, unsigned> onResolveCCBCCControlSelector(
        std::string_view name) override;
    void onNodeLoaded(ink::Node* root) override;
    std::vector<std::string> unboundMembers() const override { return m_Bindings.unboundMembers(); }

  protected:
    Screen();

    // Names the layout's nodes and handlers; called in the constructor.
    ink::Bindings& Bind() { return m_Bindings; }
    // The handler of an X that does nothing but ClosePanel. The panel is a bound member.
    void BindClose(std::string handler, const ink::Ref<ink::Sprite>& panel);
    // The layout stands, or there is none: build the rest and send the first request.
    virtual void Initialization() {}

    // Who gets the screen's touches. When it is asked before its layout's buttons, they are in here
    // by themselves; lists, boxes to type in and what code builds are added.
    TouchForwarder m_Touches;

  private:
    std::string m_ClassName;
    ink::Bindings m_Bindings;
    TouchStyle m_TouchStyle;
};

// FrameScreen is a screen with tabs: its contents are screens of their own, put into its background
// picture one at a time.
class FrameScreen {
  public:
    virtual ~FrameScreen() = default;
    virtual ink::Sprite* GetBgSprite() const = 0;
};

// For every reply that fails: a panel that no reply has shown yet never will be, while its screen
// takes every touch. Closes that screen. A frame's content passes GetFramePanel().
void CloseUnlessShown(ink::Node* panel);

// A button's handler that sounds first, also when the action then does nothing:
// `{this, WithClick([] { Post(EVENT_SHOW_VIP_LAYER); })}`.
template <class Action>
auto WithClick(Action action, void (*sound)() = PlayClick) {
    return [action = std::move(action), sound] {
        sound();
        action();
    };
}

}  // namespace ZR

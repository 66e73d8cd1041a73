// Three panels that are their layouts and little else. Nothing in the game opens them.

#include "Classes/dispatch/ScreenRegistry.h"
#include "engine/menu.h"

namespace ZR {

namespace {

// PlainPanel goes at once with any of its buttons.
class PlainPanel : public Screen {
  protected:
    void BindExit(
        const char* handler, void (*sound)(), void (*afterwards)() = [] {}) {
        Bind().menuItem(handler, {this, [this, sound, afterwards] {
                                      sound();
                                      removeFromParent();
                                      afterwards();
                                  }});
    }
};

// CCSocialLayer is the social panel, which stands under the menu bars.
class CCSocialLayer : public PlainPanel {
  public:
    CCSocialLayer() { BindExit("OnMenuItemClosePanel", PlayClose); }
};

// CCTaskLayer is the task panel. It doesn't even have an event.
class CCTaskLayer : public PlainPanel {
  public:
    CCTaskLayer() { BindExit("OnMenuItemClosePanel", PlayClick); }
};

// CCPlayerLetterLayer is the letter that welcomes a new lord.
class CCPlayerLetterLayer : public PlainPanel {
  public:
    CCPlayerLetterLayer() {
        BindExit("OnMenuItemNewPlayer", PlayClick);
        BindExit("OnMenuItemReturnHome", PlayClose, [] { Post(EVENT_SHOW_BASE_SCENCE); });
    }

  private:
    ink::Bound<ink::Menu> m_CloseMenu{Bind(), "m_CloseMenu"};
};

const bool registered = RegisterScreen<CCSocialLayer>({.name = "CCSocialLayer"}) &&
                        RegisterScreen<CCTaskLayer>({.name = "CCTaskLayer"}) &&
                        RegisterScreen<CCPlayerLetterLayer>({.name = "CCPlayerLetterLayer"});

}  // namespace

}  // namespace ZR

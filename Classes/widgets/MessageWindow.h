#pragma once

#include <string>
#include <vector>

#include "Classes/dispatch/Screen.h"
#include "engine/callback.h"
#include "engine/label.h"
#include "engine/menu.h"

namespace ZR {

// The window's picture in its layer.
inline constexpr int TAG_TIP_WINDOW = 100;

// MessageWindow is the one message box of the game: a text in the painted window over a shade, with
// up to two buttons and an X. Tips derive from it; every other screen opens one with Show, or asks
// with ShowConfirmView.
//
// It is modal by itself. While it is there nothing beneath it gets a touch, whatever the priority
// of the screen it stands on, and one press is all it takes.
class MessageWindow : public Screen {
  public:
    struct Button {
        std::string caption;
        ink::Callback<> pressed = {};
        void (*sound)() = PlayClick;
        bool staysOpen = false;  // until its handler calls Close
    };
    // Where the text begins. It is broken to fit, and set smaller when it would reach the buttons.
    enum class TextPlace {
        Wide,    // from edge to edge, for questions and notices
        Upper,   // indented, below the title
        Middle,  // indented, half-way
    };
    struct Options {
        std::string text;
        std::vector<Button> buttons = {};  // one stands in the middle, two at the sides
        bool hasClose = true;              // the X
        ink::Callback<> closed = {};       // by the X
        int shade = 120;                   // opacity of the black behind the window
        TextPlace textPlace = TextPlace::Wide;
        ink::Color textColor = ink::kYellow;
        ink::Color captionColor = ink::kBlack;
        bool isAnimated = true;     // pops up and shrinks away, or just comes and goes
        bool leavesAtOnce = false;  // although it popped up
        void (*closeSound)() = PlayClose;
    };

    // Opens one over a screen. It covers the whole window wherever that screen stands, and goes
    // with it. Handlers name their owner, as all callbacks do: `{this, &CCVipLayer::RequestGift}`.
    static MessageWindow* Show(ink::Node& owner, const Options& options);
    void Close();
    // Its one item has the tag 1. Null without buttons.
    ink::Menu* GetOKMenu() const { return m_pOKMenu.get(); }

    void registerWithTouchDispatcher() override;

  protected:
    // For those who derive from it. A second one takes the place of the first.
    void Build(const Options& options);
    // One more line, under a short text.
    ink::Ref<ink::Label> AddSecondLine(const std::string& text, ink::Color color);

  private:
    void AddButtons(const Options& options);
    void AddButton(std::string_view member, ink::Point place, const std::string& picture,
                   const Button& button, ink::Color captionColor = {});
    void AddText(const Options& options);
    void Press(const Button& button);

    ink::Ref<ink::Sprite> m_pWindow;
    ink::Ref<ink::Label> m_pText;
    ink::Bound<ink::Menu> m_pCloseMenu{Bind(), "m_pCloseMenu"};
    ink::Bound<ink::Menu> m_pOKMenu{Bind(), "m_pOKMenu"};
    ink::Bound<ink::Menu> m_pCancelMenu{Bind(), "m_pCancelMenu"};
    bool m_ShrinksAway = true;
};

inline constexpr const char* kCaptionOK = "确  定";
inline constexpr const char* kCaptionCancel = "取  消";
inline constexpr const char* kCaptionRetry = "重  试";

// The question that many screens ask before they spend or throw away something. Cancel and X leave
// everything as it was; `cancelled` is for screens that have to forget what they asked about.
//
//   ShowConfirmView(*this, "是否花费10元宝?", {this, &CCVipLayer::RequestBuy});
MessageWindow* ShowConfirmView(ink::Node& owner, const std::string& text, ink::Callback<> confirmed,
                               ink::Callback<> cancelled = {}, void (*cancelSound)() = PlayClose);

}  // namespace ZR

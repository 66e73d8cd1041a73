/*
 * Puts up a modal box of shade, painted window, text and buttons, and sees to its closing. Show
 * builds the box before adding it to the owner, and registerWithTouchDispatcher later walks up
 * through the parents to find its priority. The buttons all lead to Press, which plays the sound,
 * closes the box unless it is to stay, and runs the caller's handler. Parts are placed by
 * fractions of the picture's size, so they follow it when the picture changes.
 */
#include "Classes/widgets/MessageWindow.h"

#include <algorithm>

#include "Classes/Common/LabelTools.h"
#include "Classes/Common/PopupActions.h"
#include "Classes/Common/SpriteTools.h"
#include "Classes/Common/TextTools.h"
#include "engine/director.h"

namespace ZR {

namespace {

constexpr int kFontSize = 24;
constexpr float kSmallestFont = 14;
constexpr ink::Color kRim{0x4a, 0x1e, 0x0e};  // sets bright letters off from the buttons
constexpr int kItemTag = 1;
constexpr int kOverEverything = 1000;  // some screens raise their own parts

// Parts of the window's size.
constexpr ink::Point kClosePlace{0.92f, 0.88f};
constexpr ink::Point kTitlePlace{0.5f, 0.907f};
constexpr ink::Point kMiddleButton{0.5f, 0.15f};
constexpr ink::Point kLeftButton{0.2f, 0.15f};
constexpr ink::Point kRightButton{0.8f, 0.15f};
constexpr float kTextFloor = 0.25f;

}  // namespace

MessageWindow* MessageWindow::Show(ink::Node& owner, const Options& options) {
    const ink::Ref<MessageWindow> window = ink::make<MessageWindow>();
    window->SetClass("MessageWindow", TouchStyle{});
    window->Build(options);
    // The window's corner in the owner's coordinates. For an unscaled owner that stands at (100,
    // 50) in the window this is (-100, -50), which cancels the owner's offset.
    window->setPosition(owner.fromWindow({}));
    owner.addChild(window, kOverEverything);
    // The local reference ends here and the owner's children keep the box alive, so the caller's
    // pointer is good only while the box is in the tree.
    return window.get();
}

void MessageWindow::Close() {
    if (m_ShrinksAway) {
        // The picture does the shrinking, while the layer is passed along as the thing to be
        // closed.
        Tools::RunLayerCloseAction(m_pWindow.get(), this);
    } else {
        setTouchesRefused(true);
        // Comes last, because it may destroy this object.
        removeFromParent();
    }
}

// As early as the earliest screen it stands on, and before that one because it comes later.
void MessageWindow::registerWithTouchDispatcher() {
    int priority = GetTouchStyle().priority;
    // Lower numbers are served earlier, so the least one wins: on a screen of -130 inside one of
    // -128 the box registers with -130, unless its own is lower still. Parents that aren't screens
    // are passed over.
    for (const ink::Node* node = parent(); node; node = node->parent()) {
        const auto* screen = dynamic_cast<const Screen*>(node);
        if (screen) priority = std::min(priority, screen->GetTouchStyle().priority);
    }
    ink::TouchDispatcher::instance().add(this, priority, true);
}

void MessageWindow::Build(const Options& options) {
    // leavesAtOnce makes a difference only to an animated box; one without animation never shrinks
    // away.
    m_ShrinksAway = options.isAnimated && !options.leavesAtOnce;
    removeAllChildren();
    const ink::Size screen = ink::Director::instance().winSize();
    addChild(ink::ColorLayer::create(ink::kBlack, options.shade));
    m_pWindow = ink::Sprite::create("window3.png");
    m_pWindow->setPosition(screen.width / 2, screen.height / 2);
    addChild(m_pWindow, 0, TAG_TIP_WINDOW);

    const ink::Ref<ink::Sprite> title = ink::Sprite::create("bt-xts.png");
    Tools::AddAt(*m_pWindow, title, kTitlePlace);
    AddText(options);
    AddButtons(options);

    if (!options.isAnimated) return;
    // Only the picture is hidden and left to the show-up action; the shade is there from the
    // start.
    m_pWindow->setVisible(false);
    Tools::RunLayerShowUpAction(m_pWindow.get());
}

void MessageWindow::AddButtons(const Options& options) {
    if (options.hasClose) {
        // The X is a button without a caption. It goes through Press like the others, and as
        // staysOpen keeps its default it closes the box.
        AddButton("m_pCloseMenu", kClosePlace, "btn_2", {"", options.closed, options.closeSound});
    }
    const std::vector<Button>& buttons = options.buttons;
    if (buttons.size() == 1) {
        AddButton("m_pOKMenu", kMiddleButton, "btn_9", buttons[0], options.captionColor);
    } else if (buttons.size() > 1) {
        // The first button goes left and the second right, whatever their captions say. Further
        // ones are not placed.
        AddButton("m_pOKMenu", kLeftButton, "btn_9", buttons[0], options.captionColor);
        AddButton("m_pCancelMenu", kRightButton, "btn_9", buttons[1], options.captionColor);
    }
}

void MessageWindow::AddButton(std::string_view member, ink::Point place, const std::string& picture,
                              const Button& button, ink::Color captionColor) {
    const ink::Point centre = m_pWindow->contentSize().at(place);
    // The lambda holds its own copy of the button, since the reference points into options that
    // may be gone once Show has returned.
    const auto menu = ink::Menu::create(
        {ink::MenuItemImage::create(picture + "_normal.png", picture + "_selected.png",
                                    {this, [this, button] { Press(button); }})});
    menu->children().front()->setTag(kItemTag);
    menu->setPosition(centre);
    m_pWindow->addChild(menu, 1);
    m_Touches.Add(menu);
    // Hands the menu to the bound member of that name, which is how GetOKMenu comes to find it.
    onAssignCCBMemberVariable(member, menu.get());

    const float fontSize = Tools::GetFontSize(kFontSize);
    const auto caption = ink::Label::create(button.caption, Tools::kUsualFont, fontSize);
    caption->setPosition(centre);
    caption->setColor(captionColor);
    if (captionColor != ink::kBlack) caption->setOutline(kRim, 1);
    m_pWindow->addChild(caption, 2);
}

void MessageWindow::AddText(const Options& options) {
    const ink::Size size = m_pWindow->contentSize();
    float fontSize = Tools::GetFontSize(kFontSize);
    const auto text = ink::Label::create(options.text, Tools::kUsualFont, fontSize);
    const float indent = 3 * fontSize;
    ink::Point place{size.width / 10, size.height * 2 / 3};
    if (options.textPlace == TextPlace::Upper) place = {indent, size.height * 0.75f};
    if (options.textPlace == TextPlace::Middle) {
        place = {indent, size.height / 2 + 0.75f * text->contentSize().height};
    }
    text->setAnchor({0, 1});
    text->setPosition(place);
    text->setColor(options.textColor);
    text->setHorizontalAlignment(ink::HAlign::Left);
    const bool isWide = options.textPlace == TextPlace::Wide;
    // A height of 0 sets no limit, so the label grows with its lines and the loop below can
    // measure it.
    text->setDimensions({size.width * (isWide ? 0.8f : 0.7f), 0});
    // From the text's top down to the floor above the buttons. In a picture 300 high, a Wide text
    // begins at 200 and the floor is at 75, which leaves 125.
    const float room = place.y - kTextFloor * size.height;
    // Each smaller size breaks the lines anew, so the height is measured again every time. The
    // loop also ends at the smallest font, so a very long text can still pass the floor.
    while (text->contentSize().height > room && fontSize > kSmallestFont) {
        text->setFontSize(--fontSize);
    }
    m_pWindow->addChild(text);
    m_pText = text;
}

ink::Ref<ink::Label> MessageWindow::AddSecondLine(const std::string& text, ink::Color color) {
    // Takes the size the first text ended up with after any shrinking, so Build must have run
    // before.
    ink::Ref<ink::Label> line = ink::Label::create(text, Tools::kUsualFont, m_pText->fontSize());
    line->setAnchor({0, 1});
    // The new line's top left corner goes on the lower left corner of the text as it is now; a
    // later change of that text doesn't move it.
    line->setPosition(m_pText->boundingBox().origin);
    line->setColor(color);
    m_pWindow->addChild(line);
    return line;
}

void MessageWindow::Press(const Button& button) {
    button.sound();
    // Closing comes before the handler, so anything the handler opens appears after this box has
    // begun to leave.
    if (!button.staysOpen) Close();
    button.pressed();
}

MessageWindow* ShowConfirmView(ink::Node& owner, const std::string& text, ink::Callback<> confirmed,
                               ink::Callback<> cancelled, void (*cancelSound)()) {
    // Cancel and the X share one handler, so it is copied, while the confirming one is used once
    // and moved. cancelSound belongs to the Cancel button alone; the X keeps the default sound.
    return MessageWindow::Show(owner, {.text = text,
                                       .buttons = {{kCaptionOK, std::move(confirmed)},
                                                   {kCaptionCancel, cancelled, cancelSound}},
                                       .closed = cancelled});
}

}  // namespace ZR

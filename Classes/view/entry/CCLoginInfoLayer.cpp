/*
 * Fills an account form from the device and stores it again when the player logs in or turns the
 * remember switch on. Initialization puts up the boxes before it writes into them, and the stored
 * switch decides whether the password is filled in. A refused entry takes the boxes away until its
 * tip is closed, so the handlers that read them first ask HasBoxes.
 */
#include "Classes/Common/LabelTools.h"
#include "Classes/dispatch/ScreenRegistry.h"
#include "Classes/view/entry/AccountForm.h"
#include "engine/menu.h"

namespace ZR {

namespace {

// CCLoginInfoLayer is the dialog of a local account: it checks a name and a password and keeps them
// on the device, and sends nothing. The game logs in through the platform, so nothing opens it.
class CCLoginInfoLayer : public AccountForm {
  public:
    CCLoginInfoLayer();

  protected:
    void Initialization() override;

  private:
    void SetRemembering(bool remembers);
    void OnMenuItemRememberPWDClicked();
    void OnControlButtonLoginClicked();
    void OnControlButtonRegisterClicked();

    ink::Bound<ink::Label> m_pUserNameLable{Bind(), "m_pUserNameLable"};
    ink::Bound<ink::Label> m_pUserPWDLable{Bind(), "m_pUserPWDLable"};
    ink::Bound<ink::Label> m_pRememberPWDLable{Bind(), "m_pRememberPWDLable"};
    ink::Bound<ink::ControlButton> m_pControlButtonLogin{Bind(), "m_pControlButtonLogin"};
    ink::Bound<ink::ControlButton> m_pControlButtonRegister{Bind(), "m_pControlButtonRegister"};
    ink::Bound<ink::Menu> m_pMenuClose{Bind(), "m_pMenuClose"};
    ink::Bound<ink::Menu> m_pMenuRememberPWD{Bind(), "m_pMenuRememberPWD"};
    ink::Bound<ink::Sprite> m_pPWDSign{Bind(), "m_pPWDSign"};  // the tick
    bool m_RememberPWD = false;
};

constexpr const char* kRememberKey = "rememberPWD";
// The stored digits run against intuition: "0" stands for remembering, "1" for not.
constexpr const char* kRemembers = "0";
constexpr const char* kForgets = "1";
constexpr int kLocalLogin = 2;

const bool registered = RegisterScreen<CCLoginInfoLayer>(
    {.name = "CCLoginInfoLayer", .touch = {.priority = TOUCH_DIALOG}});

// The pictures follow the order of Entry, NAME and then PASSWORD. There is no third, so
// REPEATED_PASSWORD must not be used here.
CCLoginInfoLayer::CCLoginInfoLayer()
    : AccountForm({"m_pNameInputBgSprite", "m_pPWDInputBgSprite"}) {
    Bind().menuItem("OnMenuItemRememberPWDClicked",
                    {this, &CCLoginInfoLayer::OnMenuItemRememberPWDClicked});
    Bind().control("OnControlButtonLoginClicked",
                   {this, &CCLoginInfoLayer::OnControlButtonLoginClicked});
    Bind().control("OnControlButtonRegisterClicked",
                   {this, &CCLoginInfoLayer::OnControlButtonRegisterClicked});
}

void CCLoginInfoLayer::Initialization() {
    for (const auto& button : {m_pControlButtonLogin, m_pControlButtonRegister})
        Tools::FitButton(*button);
    ShowCCEditBox();
    Box(NAME).setText(StoredName());
    const std::string remembers = KGameRoot::s_pUserDefault->GetStringForKey(kRememberKey);
    // A switch that was never stored counts as on, and SetRemembering then writes it down. With
    // "1" the method ends here: the name is filled in, the password box stays empty and
    // m_RememberPWD keeps its false.
    if (!remembers.empty() && remembers != kRemembers) return;
    SetRemembering(true);
    Box(PASSWORD).setText(StoredPassword());
}

// The member, the tick and the stored value change together only here, so the switch should be set
// through this method.
void CCLoginInfoLayer::SetRemembering(bool remembers) {
    m_RememberPWD = remembers;
    m_pPWDSign->setVisible(remembers);
    KGameRoot::s_pUserDefault->SetStringForKey(kRememberKey, remembers ? kRemembers : kForgets);
}

void CCLoginInfoLayer::OnMenuItemRememberPWDClicked() {
    if (!HasBoxes()) return;
    PlayClick();
    SetRemembering(!m_RememberPWD);
    // Turning the switch off overwrites both stored entries, the name as well, while the boxes
    // keep what they show.
    m_RememberPWD ? Store(Box(NAME).text(), Box(PASSWORD).text()) : Store("", "");
}

// The password is stored whatever the switch says; that only decides whether it is filled in again.
void CCLoginInfoLayer::OnControlButtonLoginClicked() {
    if (!HasBoxes()) return;
    PlayClick();
    // The name's check comes first, so when both entries are bad the tip is about the name.
    const Objection objection = Submit(
        {{IsName(Box(NAME).text()), BAD_NAME}, {IsPassword(Box(PASSWORD).text()), BAD_PASSWORD}});
    // After a success, Submit has already taken the form off its parent, so only the device's
    // settings are touched from here on. A refusal leaves the login type as it was.
    if (objection == NO_OBJECTION)
        KGameRoot::s_pUserDefault->SetIntegerForKey("logintype", kLocalLogin);
}

void CCLoginInfoLayer::OnControlButtonRegisterClicked() {
    // This reads no entry and so needs no boxes; what was typed is dropped, not stored.
    PlayClick();
    removeFromParent();
    Post(EVENT_SHOW_REGISTERED_LAYER);
}

}  // namespace

}  // namespace ZR

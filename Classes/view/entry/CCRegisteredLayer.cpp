/*
 * Checks a registration form and, on a separate path, registers an account with the game server.
 * The OK button passes the contents of all three boxes to Submit and turns the returned objection
 * into marks beside them. RequestRegistered sends a name and password that its caller supplies; an
 * accepted reply closes the form and posts the next scene.
 */
#include "Classes/view/entry/CCRegisteredLayer.h"

#include <algorithm>
#include <cmath>

#include "Classes/Common/LabelTools.h"
#include "Classes/Common/TextTools.h"
#include "Classes/dispatch/Purse.h"
#include "Classes/dispatch/ScreenRegistry.h"
#include "Classes/dispatch/ServerReply.h"
#include "Classes/dispatch/ServerRequest.h"
#include "Classes/view/entry/LoginReply.h"
#include "engine/director.h"

namespace ZR {

namespace {

const bool registered = RegisterScreen<CCRegisteredLayer>({
    .name = "CCRegisteredLayer",
    .touch = {.priority = TOUCH_SCREEN},
    .replies = {{PACK_REGISTERED, &CCRegisteredLayer::UpdateRegistered}},
});

void ShowInputStateSprite(ink::Sprite& mark, bool isAccepted) {
    mark.setVisible(true);
    mark.setPicture(isAccepted ? "duihao.png" : "cha.png");
}

}  // namespace

CCRegisteredLayer::CCRegisteredLayer()
    : AccountForm({"m_pNameInputBgSprite", "m_pPWDInoutBgSprite", "m_pRPWDInputBgSprite"}) {
    Bind().control("OnControlButtonOKClicked",
                   {this, &CCRegisteredLayer::OnControlButtonOKClicked});
}

void CCRegisteredLayer::Initialization() {
    // Unlike on other screens, the letters grow with the window.
    const ink::Size window = ink::Director::instance().winSize();
    // The shorter side counts, with 12 for every 320 units, rounded down: 640 gives 24, and 750
    // gives 28.125 and so 28.
    const float fontSize = std::floor(std::min(window.width, window.height) / 320 * 12);
    for (const auto& label : {m_pUserNameLable, m_pUserPWDLable, m_pUserRPWDLable})
        label->setFontSize(fontSize);
    Tools::FitButton(*m_pControlButtonOk, fontSize / Tools::GetFontScalRate());
    ShowCCEditBox();
}

void CCRegisteredLayer::OnControlButtonOKClicked() {
    // The boxes are read below, so a press before they exist does nothing.
    if (!HasBoxes()) return;
    PlayClick();
    const std::string password = Box(PASSWORD).text();
    const std::string repeated = Box(REPEATED_PASSWORD).text();
    // The order matters. The name comes first, and the marks below rely on that. Empty passwords
    // are listed ahead of the comparison, which two empty boxes would pass.
    const Objection objection = Submit({{IsName(Box(NAME).text()), BAD_NAME},
                                        {!password.empty() && !repeated.empty(), BAD_PASSWORD},
                                        {password == repeated, PASSWORDS_DIFFER},
                                        {IsPassword(password), BAD_PASSWORD}});
    // When the passwords differ, for example, the name gets its tick and both password marks show
    // the cross.
    ShowInputStateSprite(*m_pNameStateSprite, objection != BAD_NAME);
    for (const auto& mark : {m_pPWDStateSprite, m_pRPWDStateSprite}) {
        ShowInputStateSprite(*mark, objection == NO_OBJECTION);
        // Has to follow ShowInputStateSprite, which makes the mark visible each time.
        mark->setVisible(objection != BAD_NAME);  // they haven't been looked at then
    }
}

void CCRegisteredLayer::RequestRegistered(const std::string& name, const std::string& password) {
    ServerRequest(PACK_REGISTERED, "register")
        .Add("username", name)
        .Add("password", password)
        .Send();
}

void CCRegisteredLayer::UpdateRegistered(const std::string& text) {
    const ServerReply reply(text);
    // A refused reply or an unreadable account leaves the form open. ReadAccount runs only on an
    // accepted reply.
    if (!reply.Accept() || !ReadAccount(reply.Data())) return;
    removeFromParent();
    Post(GetPlayerData().m_AvatarId != 0 ? EVENT_SHOW_BASE_SCENCE : EVENT_SHOW_SELECT_ROLE_SCENCE);
}

}  // namespace ZR

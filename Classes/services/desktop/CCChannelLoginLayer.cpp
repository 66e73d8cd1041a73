#include "Classes/services/desktop/CCChannelLoginLayer.h"

#include "Classes/Common/PopupActions.h"
#include "Classes/Common/StringUtil.h"
#include "Classes/dispatch/ScreenRegistry.h"

namespace ZR {

namespace {

constexpr ink::Color kFieldText{0xfb, 0xe6, 0xa8};
constexpr int kLongestAccount = 16;

const bool registered = RegisterScreen<CCChannelLoginLayer>({
    .name = "CCChannelLoginLayer",
    .touch = {.priority = TOUCH_OVER_SCREEN},
});

}  // namespace

CCChannelLoginLayer::CCChannelLoginLayer() {
    Bind().menuItem("OnMenuItemLoginClicked", {this, &CCChannelLoginLayer::OnMenuItemLoginClicked});
    Bind().menuItem("OnMenuItemCloseClicked", {this, &CCChannelLoginLayer::OnMenuItemCloseClicked});
}

void CCChannelLoginLayer::Initialization() {
    const ink::Size size = m_pAccountPlace->contentSize();
    m_pAccount = ink::EditBox::create(size, ink::Scale9Sprite::create("ui-input.png"));
    m_pAccount->setPosition(size.width / 2, size.height / 2);
    m_pAccount->setFontSize(24);
    m_pAccount->setFontColor(kFieldText);
    m_pAccount->setMaxLength(kLongestAccount);
    m_pAccountPlace->addChild(m_pAccount);
    m_Touches.Add(m_pAccount, TouchForwarder::Moves::All);
    Tools::RunLayerShowUpAction(m_pBgSprite.get());
}

void CCChannelLoginLayer::Ask(const std::string& account, ink::Callback<std::string> chosen) {
    m_pAccount->setText(account);
    m_Chosen = std::move(chosen);
}

void CCChannelLoginLayer::OnMenuItemLoginClicked() {
    std::string account = m_pAccount->text();
    StringUtil::Trim(account);
    if (IsClosing() || account.empty()) return;
    PlayClick();
    Tools::RunLayerCloseAction(m_pBgSprite.get(), this);
    m_Chosen(account);
}

void CCChannelLoginLayer::OnMenuItemCloseClicked() {
    ClosePanel(m_pBgSprite.get());
}

}  // namespace ZR

#include <optional>

#include "Classes/Common/LabelTools.h"
#include "Classes/Common/LookUpTools.h"
#include "Classes/Common/TextTools.h"
#include "Classes/dispatch/ScreenRegistry.h"
#include "Classes/view/shop/ChosenProduct.h"
#include "Classes/widgets/BrightCopy.h"
#include "Classes/widgets/EditBoxes.h"
#include "Classes/widgets/MessageWindow.h"
#include "engine/edit_box.h"

namespace ZR {

namespace {

// CCBuyInputLayer takes the number and the password of a prepaid card, to pay for the product that
// was chosen on the top-up screen. Nothing opens it at present. What is typed here is money: it
// must never reach the log.
class CCBuyInputLayer : public Screen {
  public:
    CCBuyInputLayer();

    void OnOpened(const EVENT&) override;

  private:
    void Initialization() override;
    void ShowCCEditBox();
    void HidenCCEditBox();
    ink::Ref<ink::EditBox> AddEditBox(const ink::Sprite& ground);
    void OnControlButtonLoginClicked();

    ink::Bound<ink::Sprite> m_pBgSprite{Bind(), "m_pBgSprite"};
    ink::Bound<ink::Label> m_pTitleLable{Bind(), "m_pTitleLable"};
    ink::Bound<ink::Label> m_pUserNameLable{Bind(), "m_pUserNameLable"};
    ink::Bound<ink::Label> m_pUserPWDLable{Bind(), "m_pUserPWDLable"};
    ink::Bound<ink::Label> m_pCountTipLable{Bind(), "m_pCountTipLable"};
    ink::Bound<ink::Label> m_pCountValueLable{Bind(), "m_pCountValueLable"};
    ink::Bound<ink::Sprite> m_pNameInputBgSprite{Bind(), "m_pNameInputBgSprite"};
    ink::Bound<ink::Sprite> m_pPWDInputBgSprite{Bind(), "m_pPWDInputBgSprite"};
    ink::Bound<ink::ControlButton> m_pControlButtonLogin{Bind(), "m_pControlButtonLogin"};
    ink::Bound<ink::Menu> m_pMenuClose{Bind(), "m_pMenuClose"};
    // Both are null while a complaint is shown.
    ink::Ref<ink::EditBox> m_pCardNumberEditBox;
    ink::Ref<ink::EditBox> m_pCardPasswordEditBox;
};

constexpr unsigned kLongestInput = 40;
enum LocalTip { TIP_CARD_NUMBER = 15, TIP_CARD_SIGNS = 16 };

const bool registered = RegisterScreen<CCBuyInputLayer>(
    {.name = "CCBuyInputLayer", .touch = {.priority = TOUCH_DIALOG}});

std::optional<LocalTip> FindFault(const std::string& number, const std::string& password) {
    const auto fits = [](const std::string& text) {
        return !text.empty() && Tools::utf8_len(text) <= kLongestInput;
    };
    if (!fits(number)) return TIP_CARD_NUMBER;
    if (!Tools::CheckUseName(number) || !fits(password) || !Tools::CheckUsePWD(password))
        return TIP_CARD_SIGNS;
    return std::nullopt;
}

CCBuyInputLayer::CCBuyInputLayer() {
    Bind().menuItem("OnMenuItemCloseClicked", {this, &CCBuyInputLayer::CloseAtOnce});
    Bind().control("OnControlButtonLoginClicked",
                   {this, &CCBuyInputLayer::OnControlButtonLoginClicked});
}

void CCBuyInputLayer::Initialization() {
    for (const ink::Ref<ink::Label>& label :
         {m_pTitleLable, m_pUserNameLable, m_pUserPWDLable, m_pCountTipLable, m_pCountValueLable})
        label->setFontSize(Tools::GetFontSize(24));
    Tools::FitButton(*m_pControlButtonLogin);

    AddBrightCopy(*m_pTitleLable, ink::kYellow);

    if (const PayInfo* product = GetChosenProduct())
        m_pCountValueLable->setText(std::to_string(product->m_Price));
    ShowCCEditBox();
}

void CCBuyInputLayer::OnOpened(const EVENT&) {
    if (!GetChosenProduct()) removeFromParent();
}

void CCBuyInputLayer::ShowCCEditBox() {
    m_pCardNumberEditBox = AddEditBox(*m_pNameInputBgSprite);
    m_pCardPasswordEditBox = AddEditBox(*m_pPWDInputBgSprite);
    m_pCardPasswordEditBox->setPassword(true);
}

void CCBuyInputLayer::HidenCCEditBox() {
    m_pCardNumberEditBox->removeFromParent();
    m_pCardPasswordEditBox->removeFromParent();
    m_pCardNumberEditBox = m_pCardPasswordEditBox = nullptr;
}

ink::Ref<ink::EditBox> CCBuyInputLayer::AddEditBox(const ink::Sprite& ground) {
    const auto box = CreateEditBox(1.9f);
    box->setPosition(m_pBgSprite->boundingBox().origin + ground.position() +
                     ink::Point{0, 10 * Tools::GetFontScalRate()});
    box->setFontColor(ink::kYellow);
    box->setMaxLength(kLongestInput);
    addChild(box);
    m_Touches.Add(box);
    return box;
}

void CCBuyInputLayer::OnControlButtonLoginClicked() {
    if (!m_pCardNumberEditBox) return;
    PlayClick();
    const std::string number = m_pCardNumberEditBox->text();
    const std::string password = m_pCardPasswordEditBox->text();
    HidenCCEditBox();
    if (const std::optional<LocalTip> fault = FindFault(number, password)) {
        const ink::Callback<> again{this, &CCBuyInputLayer::ShowCCEditBox};
        MessageWindow::Show(*this, {.text = Tools::GetLocalTipByKey(*fault),
                                    .buttons = {{kCaptionOK, again}},
                                    .closed = again});
        return;
    }
    if (const PayInfo* product = GetChosenProduct()) {
        Post(EVENT_SHOW_PAY_DETAIL_INFO, MakePayText(*product) + "_" + number + "_" + password +
                                             "_" + std::to_string(product->m_Price));
    }
    removeFromParent();
}

}  // namespace

}  // namespace ZR

#include <utility>

#include "Classes/Common/LabelTools.h"
#include "Classes/Common/PopupActions.h"
#include "Classes/Common/SpriteTools.h"
#include "Classes/Common/TextTools.h"
#include "Classes/Common/ZBase64.h"
#include "Classes/dispatch/OneRequest.h"
#include "Classes/dispatch/ScreenRegistry.h"
#include "Classes/dispatch/ServerReply.h"
#include "Classes/widgets/EditBoxes.h"
#include "engine/menu.h"

namespace ZR {

namespace {

// CCContactGMLayer is the letter to the game master, opened from the settings: the player's last
// question, to be written over, and its answer beneath.
class CCContactGMLayer : public Screen, public ink::TextFieldDelegate {
  public:
    CCContactGMLayer();
    void UpdateContactGMInfo(const std::string& text);
    bool IsInHand() const override {
        return m_pQuestionInput && m_pQuestionInput->text() != m_ContactGMInfos.m_Question;
    }

    bool ccTouchBegan(ink::Touch* touch) override;
    void ccTouchEnded(ink::Touch* touch) override;
    bool fieldMayInsert(ink::TextField&, std::string_view) override;
    void fieldDetached(ink::TextField&) override { CleanQuestion(); }

  private:
    enum class GMRequest { Read, Submit };
    struct ContactGMInfos {
        std::string m_Question;
        std::string m_Answer;
    };

    void Initialization() override;
    void ShowCCEditBox();
    void AddAnswerLabel();
    std::string CleanQuestion();
    void OnMenuItemSubmitClicked();
    void UpdateLayer();

    ink::Bound<ink::Sprite> m_pBgSprite{Bind(), "m_pBgSprite"};
    ink::Bound<ink::Sprite> m_pDownBox{Bind(), "m_pDownBox"};
    ink::Bound<ink::Menu> m_pMenuSubmit{Bind(), "m_pMenuSubmit"};
    ink::Bound<ink::Menu> m_pMenuClose{Bind(), "m_pMenuClose"};
    ink::Bound<ink::Label> m_pSubmitLabel{Bind(), "m_pSubmitLabel"};
    ink::Bound<ink::Label> m_pDealingLabel{Bind(), "m_pDealingLabel"};
    ink::Bound<ink::Label> m_pTipLabel1{Bind(), "m_pTipLabel1"};
    ink::Bound<ink::Label> m_pTipLabel2{Bind(), "m_pTipLabel2"};

    ink::Ref<ink::TextField> m_pQuestionInput;
    ink::Ref<ink::Label> m_pAnswerLabel;
    ContactGMInfos m_ContactGMInfos;
    OneRequest<GMRequest> m_Request{*this};
    bool m_QuestionTouched = false;
};

constexpr const char* kInvitation = "请点击输入";
constexpr std::size_t kFullQuestion = 280;  // bytes; the last insertion may lead beyond

const bool registered = RegisterScreen<CCContactGMLayer>({
    .name = "CCContactGMLayer",
    .touch = {.priority = TOUCH_SCREEN},
    .replies = {{PACK_CONTACT_GM_INFO, &CCContactGMLayer::UpdateContactGMInfo}},
    .layout = "CCContactGM.ccbi",
    .replacesOlder = true,
});

CCContactGMLayer::CCContactGMLayer() {
    Bind().menuItem("OnMenuItemSubmitClicked", {this, &CCContactGMLayer::OnMenuItemSubmitClicked});
    BindClose("OnMenuItemCloseClicked", m_pBgSprite);
}

void CCContactGMLayer::Initialization() {
    m_pSubmitLabel->setOutline(ink::kBlack, 1);
    ShowCCEditBox();
    AddAnswerLabel();
    m_Request.Send(GMRequest::Read,
                   ServerRequest(PACK_CONTACT_GM_INFO, LookUp("getFeedback")).User());
}

void CCContactGMLayer::ShowCCEditBox() {
    const ink::Size unit = Tools::GetPictureSize(kInputPicture);
    m_pQuestionInput =
        ink::TextField::create(kInvitation, Tools::kUsualFont, 12 * Tools::GetFontScalRate());
    m_pQuestionInput->setDimensions({3.5f * unit.width, 6.5f * unit.height});
    m_pQuestionInput->setHorizontalAlignment(ink::HAlign::Left);
    m_pQuestionInput->setColor(ink::kBlack);
    m_pQuestionInput->setDelegate(this);
    Tools::AddAt(*m_pBgSprite, m_pQuestionInput, {0.5f, 0.63f});
}

void CCContactGMLayer::AddAnswerLabel() {
    const ink::Size panel = m_pBgSprite->contentSize();
    m_pAnswerLabel = Tools::AddLabel(*m_pBgSprite, "", panel.at({0.05f, 0.38f}),
                                     {.size = 12,
                                      .color = ink::kBlack,
                                      .anchor = {0, 1},
                                      .box = {0.9f * panel.width, 0.23f * panel.height}});
}

// --- Writing ------------------------------------------------------------------------------------

bool CCContactGMLayer::ccTouchBegan(ink::Touch* touch) {
    m_QuestionTouched = ink::isTouchable(*m_pQuestionInput, touch->location());
    return Screen::ccTouchBegan(touch);
}

void CCContactGMLayer::ccTouchEnded(ink::Touch* touch) {
    Screen::ccTouchEnded(touch);
    if (std::exchange(m_QuestionTouched, false)) m_pQuestionInput->attachToKeyboard();
}

bool CCContactGMLayer::fieldMayInsert(ink::TextField& field, std::string_view) {
    return field.text().size() < kFullQuestion;
}

std::string CCContactGMLayer::CleanQuestion() {
    std::string question = m_pQuestionInput->text();
    Tools::ReplaceInputNotLawful(question);
    m_pQuestionInput->setText(question);
    return question;
}

void CCContactGMLayer::OnMenuItemSubmitClicked() {
    PlayClick();
    ServerRequest request(PACK_CONTACT_GM_INFO, "sendFeedback");
    request.User().WithOwnWayOut().Add("question", ZBase64::Encode(CleanQuestion()));
    if (m_Request.Send(GMRequest::Submit, request)) m_ContactGMInfos.m_Question.clear();
}

// --- Replies ------------------------------------------------------------------------------------

void CCContactGMLayer::UpdateContactGMInfo(const std::string& text) {
    const GMRequest asked = m_Request.Finish();
    const ServerReply reply(text, ServerReply::CODE_OPTIONAL);
    if (!reply.Accept()) return Tools::RunLayerCloseAction(m_pBgSprite.get(), this);
    if (asked == GMRequest::Read) {
        m_ContactGMInfos = {ZBase64::Decode(reply.Data().text("question")),
                            ZBase64::Decode(reply.Data().text("answer"))};
    }
    UpdateLayer();
}

void CCContactGMLayer::UpdateLayer() {
    const auto& [question, answer] = m_ContactGMInfos;
    Tools::RunLayerShowUpAction(m_pBgSprite.get());
    m_pDealingLabel->setVisible(answer.empty() && !question.empty());
    m_pAnswerLabel->setText(answer);
    m_pQuestionInput->setText(question);
    m_pQuestionInput->setPlaceholder(question.empty() ? kInvitation : question);
}

}  // namespace

}  // namespace ZR

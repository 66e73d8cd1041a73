#include "Classes/view/gifts/CCGiftLayer.h"

#include "Classes/Common/LabelTools.h"
#include "Classes/Common/LookUpTools.h"
#include "Classes/Common/PopupActions.h"
#include "Classes/Common/SpriteTools.h"
#include "Classes/dispatch/RewardTools.h"
#include "Classes/dispatch/ScreenRegistry.h"
#include "Classes/dispatch/ServerReply.h"
#include "Classes/records/Find.h"
#include "Classes/records/ReadRecord.h"
#include "Classes/widgets/MessageWindow.h"

namespace ZR {

namespace {

constexpr int kLongestCode = 25;
constexpr const char* kRowPicture = "libao.png";

const bool registered = RegisterScreen<CCGiftLayer>({
    .name = "CCGiftLayer",
    .replies = {{PACK_GIFT_LAYER, &CCGiftLayer::UpdateGiftLayerInfo}},
    .replacesOlder = true,
});

GiftLayerInfo& Gifts() {
    return Game().m_pGiftLayerInfo.Make();
}

// "2014-01-05" reads "2014年1月5日截止".
std::string DeadlineText(const std::string& date) {
    std::vector<std::string> parts = StringUtil::Split(date, "-");
    parts.resize(3);
    const auto number = [&](int part) { return std::to_string(StringUtil::IntValue(parts[part])); };
    return number(0) + "年" + number(1) + "月" + number(2) + "日截止";
}

// GiftSprite is the row of a promotion event.
class GiftSprite : public ink::Sprite {
  public:
    explicit GiftSprite(const GiftInitInfo& event) : ink::Sprite(kRowPicture) {
        setAnchor({0, 0});
        AddPicture("bx1.png");
        if (event.m_IsComplete) AddPicture("yilingqu.png");
        const int id = event.m_PromotionCodeEventDefId;
        AddText(Tools::GetGiftNameByDefID(id), {130, 90})->setColor(ink::kYellow);
        AddText(Tools::GetGiftDecByDefID(id), {130, 20},
                {0.75f * contentSize().width, contentSize().height});
        AddText(DeadlineText(event.m_EndTime), {480, 20});
    }

  private:
    void AddPicture(const char* picture) {
        const auto sprite = ink::Sprite::create(picture);
        sprite->setPosition(55, 55);
        addChild(sprite);
    }
    ink::Ref<ink::Label> AddText(const std::string& text, ink::Point place, ink::Size box = {}) {
        return Tools::AddLabel(*this, text, place,
                               {.size = 10, .color = ink::kBlack, .anchor = {0, 0.5f}, .box = box});
    }
};

ink::Ref<ink::Node> MakeRow(int index) {
    const GiftInitInfo* event = ElementAt(Gifts().m_GiftInitInfos, index);
    if (!event) return nullptr;
    return ink::make<GiftSprite>(*event);
}

}  // namespace

CCGiftLayer::CCGiftLayer() {
    Bind().menuItem("OnMenuItemSend", {this, &CCGiftLayer::OnMenuItemSend});
    BindClose("OnMenuItemClose", m_pBgSprite);
}

void CCGiftLayer::Initialization() {
    ShowCCEditBox();
    Tools::RunLayerShowUpAction(m_pBgSprite.get());
}

// --- The code box -------------------------------------------------------------------------------

void CCGiftLayer::ShowCCEditBox() {
    RemoveCCEditBox();
    const auto field = ink::Scale9Sprite::create("ljm.png");
    field->setVisible(false);
    m_pUserNameInput = ink::EditBox::create(field->originalSize(), field);
    m_pUserNameInput->setPosition(m_pChatInputBgSprite->position());
    m_pUserNameInput->setFontColor(ink::kYellow);
    m_pUserNameInput->setPlaceholder("点击输入");
    m_pUserNameInput->setMaxLength(kLongestCode);
    m_pBgSprite->addChild(m_pUserNameInput);
    // At the menus' priority a new box would come before whatever covers the screen.
    m_pUserNameInput->setTouchEnabled(false);
    m_Touches.Add(m_pUserNameInput);
}

void CCGiftLayer::RemoveCCEditBox() {
    if (m_pUserNameInput) m_pUserNameInput->removeFromParent();
    m_pUserNameInput = nullptr;
}

void CCGiftLayer::ShowConfirmView(const std::string& text) {
    const ink::Callback<> answered{this, &CCGiftLayer::ShowCCEditBox};
    ZR::ShowConfirmView(*this, text, answered, answered);
}

void CCGiftLayer::OnMenuItemSend() {
    PlayClick();
    if (!m_pUserNameInput || m_pUserNameInput->text().empty()) return;
    m_Code = m_pUserNameInput->text();
    RequestGiftInfo(REQUEST_REDEEM);
    m_pUserNameInput->setText("");
    m_pUserNameInput->stopEditing();
}

// --- The server ---------------------------------------------------------------------------------

void CCGiftLayer::RequestGiftInfo(RequestType type) {
    const bool redeems = type == REQUEST_REDEEM;
    ServerRequest request(PACK_GIFT_LAYER,
                          redeems ? "addPromotionCodeEvent" : LookUp("getPromotionCodeEventDef"));
    request.User().WithGuideStep();
    if (redeems) request.Add("code", m_Code);
    m_Request.Send(type, request);
}

void CCGiftLayer::UpdateGiftLayerInfo(const std::string& text) {
    const RequestType asked = m_Request.Finish();
    const ServerReply reply(text);
    if (!reply.Accept() || !reply.Data()) {
        if (reply.HasCode() && !reply.Succeeded()) RemoveCCEditBox();
    } else if (asked == REQUEST_EVENTS) {
        ShowEvents(reply.Data());
    } else if (HasBlock(reply.Data()) && Tools::ReadRewards(reply.Data(), Gifts().Receive())) {
        Post(EVENT_SHOW_HAVE_GIFT_LAYER);
    }
}

void CCGiftLayer::ShowEvents(const ink::Json& data) {
    const bool isWhole =
        ReadRecords(data, Gifts().m_GiftInitInfos,
                    {{"promotionCodeEventDefId", &GiftInitInfo::m_PromotionCodeEventDefId},
                     {"isComplete", &GiftInitInfo::m_IsComplete},
                     {"endTime", &GiftInitInfo::m_EndTime}});
    if (!isWhole) return;
    if (!m_pTableView) {
        m_pDownBox->setOpacity(0);  // its picture would show between the rows
        const ink::Size row{m_pDownBox->contentSize().width,
                            Tools::GetPictureSize(kRowPicture).height};
        m_pTableView = ListView::Add(*m_pDownBox, m_Touches, {.row = row, .item = MakeRow});
    }
    m_pTableView->Show(int(Gifts().m_GiftInitInfos.size()));
}

}  // namespace ZR

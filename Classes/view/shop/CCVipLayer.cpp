#include <algorithm>
#include <cmath>

#include "Classes/Common/GeometryTools.h"
#include "Classes/Common/LabelTools.h"
#include "Classes/Common/LookUpTools.h"
#include "Classes/Common/PopupActions.h"
#include "Classes/Common/SpriteTools.h"
#include "Classes/dispatch/ScreenRegistry.h"
#include "Classes/dispatch/ServerReply.h"
#include "Classes/dispatch/ServerRequest.h"
#include "Classes/records/ReadRecord.h"
#include "Classes/records/VipInfo.h"
#include "Classes/view/shop/CCPayLayer.h"

namespace ZR {

namespace {

// CCVipLayer shows the player's VIP level, what the next one costs, and a row of panels with the
// privileges of all twelve. The top bar opens it; it and the top-up screen lead to each other.
class CCVipLayer : public Screen {
  public:
    CCVipLayer();

    void UpdateVipInfo(const std::string& text);

  private:
    void Initialization() override;
    void drawTableView();
    void UpdateLayer(const VipInfo& vip);
    void OnMenuItemPayClicked();

    ink::Bound<ink::Sprite> m_pWinSprite{Bind(), "m_pWinSprite"};
    ink::Bound<ink::Sprite> m_pBgSprite{Bind(), "m_pBgSprite"};
    ink::Bound<ink::Sprite> m_pDownBox{Bind(), "m_pDownBox"};
    ink::Bound<ink::Label> m_pExpToUpTTF{Bind(), "m_pExpToUpTTF"};
    ink::Bound<ink::Label> m_pCurrentExp{Bind(), "m_pCurrentExp"};
    ink::Bound<ink::Sprite> m_pExperienceBar{Bind(), "m_pExperienceBar"};
    ink::Bound<ink::Menu> m_pMenuClose{Bind(), "m_pMenuClose"};
    ink::Bound<ink::Menu> m_pMenuPay{Bind(), "m_pMenuPay"};
    VipProgressLine m_ProgressLine;
};

constexpr const char* kPanelPicture = "VIP-k.png";
constexpr const char* kArrowPicture = "btn_jt2_normal.png";
constexpr double kExpPerYuan = 10;

const bool registered = RegisterScreen<CCVipLayer>({
    .name = "CCVipLayer",
    .touch = {.priority = TOUCH_DIALOG},
    .replies = {{PACK_VIP_INFO, &CCVipLayer::UpdateVipInfo}},
    .replacesOlder = true,
});

void AddLevelDigits(ink::Node& parent, int level, const char* strip, ink::Size cell, float height) {
    const auto digits = Tools::CreateDigits(std::to_string(level), strip, cell);
    digits->setAnchor({0, 0});
    Tools::AddAt(parent, digits, {0.55f, height});
}

// One level's panel, and the arrow to the next.
ink::Ref<ink::Node> MakeVipSprite(int index) {
    const int level = index + 1;
    const auto panel = ink::Sprite::create(kPanelPicture);
    const ink::Size size = panel->contentSize();
    panel->setAnchor({0, 0});
    AddLevelDigits(*panel, level, "shuzi-qh.png", {10, 15}, 0.79f);

    std::string text = Tools::GetVipDecByKey("VIPLEVEL_DEC_" + std::to_string(level));
    std::ranges::replace(text, '#', '\n');
    Tools::AddLabel(*panel, text, ink::Point{0.063f, 0.82f} * size.width,
                    {.size = 9,
                     .color = ink::kBlack,
                     .anchor = {0, 1},
                     .box = {0.92f * size.width, size.height}});

    if (level == kHighestVipLevel) return panel;
    const auto arrow = ink::Sprite::create(kArrowPicture);
    arrow->setPosition(size.width + 0.6f * arrow->contentSize().width, size.height / 2);
    panel->addChild(arrow);
    return panel;
}

CCVipLayer::CCVipLayer() {
    BindClose("OnMenuItemCloseClicked", m_pWinSprite);
    Bind().menuItem("OnMenuItemPayClicked", {this, &CCVipLayer::OnMenuItemPayClicked});
}

void CCVipLayer::Initialization() {
    drawTableView();
    ServerRequest(PACK_VIP_INFO, LookUp("getVipInfo")).User().WithGuideStep().Send();
}

void CCVipLayer::drawTableView() {
    ink::Size cell = Tools::GetPictureSize(kPanelPicture);
    cell.width += 1.2f * Tools::GetPictureSize(kArrowPicture).width;
    ListView::Add(*m_pDownBox, m_Touches,
                  {.row = cell,
                   .item = MakeVipSprite,
                   .direction = ListView::Direction::Horizontal,
                   .moves = TouchForwarder::Moves::All})
        ->Show(kHighestVipLevel);
}

void CCVipLayer::UpdateVipInfo(const std::string& text) {
    if (m_pWinSprite->isVisible()) return;  // one that an older screen had asked for came first
    const ServerReply reply(text);
    if (!reply.AcceptData()) return CloseUnlessShown(m_pWinSprite.get());
    VipInfo& vip = Game().m_pVipInfo.Make();
    ReadRecord(reply.Data(), vip,
               {{"vipLevel", &VipInfo::m_VipLevel},
                {"vipExp", &VipInfo::m_VipExp},
                {"thisVipExp", &VipInfo::m_ThisVipExp},
                {"nextVipExp", &VipInfo::m_NextVipExp}});
    UpdateLayer(vip);
}

void CCVipLayer::UpdateLayer(const VipInfo& vip) {
    Tools::RunLayerShowUpAction(m_pWinSprite.get());
    AddLevelDigits(*m_pBgSprite, vip.m_VipLevel, "phshuzi.png", {28, 28}, 0.83f);

    const int whole = vip.m_NextVipExp - vip.m_ThisVipExp;
    Tools::AddProgressBar(
        *m_pExperienceBar,
        whole == 0 ? 1 : Tools::GaugeShare(vip.m_VipExp - vip.m_ThisVipExp, whole));
    m_pCurrentExp->setText(std::to_string(vip.m_VipExp) + "/" + std::to_string(vip.m_NextVipExp));

    if (vip.m_VipLevel == kHighestVipLevel) return m_pExpToUpTTF->setVisible(false);
    const int yuan = int(std::ceil((vip.m_NextVipExp - vip.m_VipExp) / kExpPerYuan));
    m_ProgressLine.Show(*m_pExpToUpTTF, yuan, vip.m_VipLevel + 1);
}

void CCVipLayer::OnMenuItemPayClicked() {
    ClosePanel(m_pWinSprite.get(), PlayClick);
    Post(EVENT_SHOW_PAY_LAYER, CCPayLayer::kFromVipScreen);
}

}  // namespace

}  // namespace ZR

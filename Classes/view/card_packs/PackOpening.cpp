// The card packs under the finger: turning them, and the steps from a tap on one to the next pack.

#include "Classes/Common/PopupActions.h"
#include "Classes/Common/SpriteTools.h"
#include "Classes/dispatch/ContinueGuide.h"
#include "Classes/dispatch/Tracking.h"
#include "Classes/records/Find.h"
#include "Classes/view/card_packs/CCTearPackLayer.h"
#include "engine/action.h"

namespace ZR {

namespace {

// Moves count only between these parts of the panel's height.
constexpr float kBandBottom = 0.1f;
constexpr float kBandHeight = 0.55f;
constexpr float kPackFadeSeconds = 0.5f;

}  // namespace

// --- Touches ------------------------------------------------------------------------------------

bool CCTearPackLayer::ccTouchBegan(ink::Touch* touch) {
    m_IsTap = !m_pCarousel->IsTurning();
    m_IsTouchSpent = m_Touches.Began(touch);
    return true;
}

void CCTearPackLayer::ccTouchMoved(ink::Touch* touch) {
    if (m_IsTouchSpent) return;
    if (IsDragStep(*touch)) m_IsTap = false;
    const ink::Size panel = m_pBgSprite->contentSize();
    const ink::Rect band{0, kBandBottom * panel.height, panel.width, kBandHeight * panel.height};
    const ink::Point place = m_pBgSprite->fromWindow(touch->location());
    if (!band.contains(place) || !m_pBgSprite->isReachableAt(touch->location())) return;

    if (m_Step == Step::Choosing) {
        if (IsDragStep(*touch)) m_pCarousel->Swipe(*touch);
    } else if (m_Step == Step::Tearing) {
        if (!m_pTear->TearTo(place)) return;
        UpdateNextStepTip(Step::Torn);
        RequestTearPackInfo(Request::Open);
    } else if (m_Step == Step::Spreading) {
        m_pCards->Drag(place, touch->location().x - touch->previousLocation().x);
    }
}

void CCTearPackLayer::ccTouchEnded(ink::Touch* touch) {
    m_Touches.Ended(touch);
    if (m_Step == Step::Spreading) m_pCards->Drop();
    if (m_IsTap && !m_IsTouchSpent && GC_SelectPack1TouchBegin(touch)) SelectPack();
}

bool CCTearPackLayer::GC_SelectPack1TouchBegin(const ink::Touch* touch) const {
    return m_FrontRect.contains(m_pBgSprite->fromWindow(touch->location()));
}

bool CCTearPackLayer::GC_TouchEndControlButtonOkRect(const ink::Touch* touch) const {
    return Tools::IsOn(*m_pControlButtonOK, touch->location());
}

// --- The steps ----------------------------------------------------------------------------------

void CCTearPackLayer::UpdateNextStepTip(Step step) {
    m_Step = step;
    const bool sells = step == Step::Choosing;
    m_pBuyTipLable1->setVisible(sells);
    m_pBuyTipLable2->setVisible(sells);
    Tools::ShowTappable(*m_pControlButtonBuy1, sells);
    Tools::ShowTappable(*m_pControlButtonBuy2, sells);
    Tools::ShowTappable(*m_pControlButtonOK, step == Step::Shown);
    m_pOperateTipLable->setVisible(!sells && step != Step::Shown);
    if (step == Step::Tearing) m_pOperateTipLable->setText("请沿指示滑屏将卡包撕开");
    if (step == Step::Spreading) m_pOperateTipLable->setText("请拖拽卡牌依次撵开");
    if (step == Step::Shown) ContinueGuide();
}

void CCTearPackLayer::SelectPack() {
    if (m_Step != Step::Choosing || m_pCarousel->IsTurning() || m_Request.IsWaiting() ||
        IsClosing())
        return;
    const int front = m_pCarousel->GetFront();
    const PacketData* pack = ElementAt(m_PacketDataVec, front);
    if (!pack) return;
    if (pack->m_Amount < 1) return ShowBuyOneCardView(*pack);

    for (const ink::Ref<ink::Sprite>& sprite : m_Packs)
        sprite->runAction(ink::sequence({ink::fadeOut(kPackFadeSeconds), ink::hide()}));
    m_pCards->PutBehindPack();
    BeginTear();
    RecordEvent("撕" + GetMetalName(front) + "包事件触发");
}

void CCTearPackLayer::BeginTear() {
    m_IsTouchSpent = true;  // the finger may still be where the tear ends
    m_pTear->Begin(m_pCarousel->GetFront() + 1);
    UpdateNextStepTip(Step::Tearing);
}

void CCTearPackLayer::RevealCards(std::vector<CardData> drawn) {
    UpdateNextStepTip(Step::Revealing);
    m_pCards->UpdateCardInfo(std::move(drawn));
    const ink::Callback<> gathered{this, [this] { UpdateNextStepTip(Step::Spreading); }};
    m_pTear->FlyApart({this, [this, gathered] { m_pCards->Gather(gathered); }});
}

void CCTearPackLayer::OnControlButtonOK() {
    PlayClick();
    m_pCards->Clear({this, &CCTearPackLayer::ResetTearPack});
}

void CCTearPackLayer::ResetTearPack() {
    UpdateNextStepTip(Step::Choosing);
    for (const ink::Ref<ink::Sprite>& pack : m_Packs) {
        pack->setOpacity(255);
        pack->setVisible(true);
    }
    UpdatePackInfo();
    m_pCarousel->Turn(Carousel::NOWHERE);
    ContinueGuide();
}

}  // namespace ZR

// What the player does on the line-up screen: the tap menus, choosing a ball, and the two dialogs.

#include <algorithm>

#include "Classes/Common/ActionUtil.h"
#include "Classes/Common/CCSimpleAudioEngine.h"
#include "Classes/Common/LookUpTools.h"
#include "Classes/Common/PopupActions.h"
#include "Classes/Common/SpriteTools.h"
#include "Classes/dispatch/ContinueGuide.h"
#include "Classes/kernel/KGlobalObject.h"
#include "Classes/kernel/ServerConstants.h"
#include "Classes/records/PromptKinds.h"
#include "Classes/view/line_up/CCSoulBallConfigLayer.h"
#include "Classes/widgets/MessageWindow.h"
#include "engine/action.h"
#include "engine/director.h"

namespace ZR {

namespace {

constexpr int kHeldZ = 1;  // a wobbling head is larger than its place
constexpr int kMarkerZ = 5;

void MoveGuideOn() {
    if (Game().m_GuideMode) ContinueGuide();
}

bool IsOn(const ink::Node* node, ink::Point inWindow) {
    return node && Tools::IsOn(*node, inWindow);
}

bool IsGuidedHit(const ink::Node* node, const ink::Touch& touch) {
    if (!IsOn(node, touch.location())) return false;
    MoveGuideOn();
    return true;
}

void Wobble(ink::Node& head) {
    head.runAction(ink::scaleTo(0.05f, 1.4f));
    head.runAction(ink::repeatForever(ink::sequence(
        {ink::rotateBy(0.05f, -3), ink::rotateBy(0.1f, 6), ink::rotateBy(0.05f, -3)})));
}

// The upper left corner of a tap menu: beside the finger, on the side where it fits the window.
ink::Point PlaceOfMenu(SoulPosition area, ink::Point finger, ink::Size menu, float headWidth) {
    const ink::Size window = ink::Director::instance().winSize();
    const bool isStored = area == SOUL_IN_STOREHOUSE;
    ink::Point place{finger.x + headWidth, finger.y};
    if (area != SOUL_IN_AID && finger.x > window.width - menu.width - (isStored ? headWidth : 0))
        place.x = finger.x - menu.width - headWidth;
    if (area != SOUL_ON_BALL && finger.y < menu.height * (isStored ? 1.1f : 1)) {
        place.y += menu.height;
        if (place.y > window.height) place.y -= 0.85f * menu.height;
    }
    return place;
}

std::string LockText(int ball) {
    const ConstantInfo& constants = GetConstants();
    const auto needs = [](int level) { return "需要" + std::to_string(level) + "等级开启此锁!"; };
    switch (ball) {
        case 1:
            return "确定要花费元宝开启此锁么?";
        case 2:
            return "完成新手引导后开启此锁!";
        case 3:
            return needs(constants.m_SoulDragonBoneSlotThreeEnableLevel);
        case 4:
            return needs(constants.m_SoulDragonBoneSlotFourEnableLevel);
        default:
            return "原价9998元宝才可以解封的第五颗龙骸，现在只需要998元宝。（限时折扣）您是否要解封"
                   "？";
    }
}

}  // namespace

// --- Touches ------------------------------------------------------------------------------------

bool CCSoulBallConfigLayer::ccTouchBegan(ink::Touch* touch) {
    Screen::ccTouchBegan(touch);
    const ink::Point point = touch->location();
    if (!m_pBgSprite->isReachableAt(point) || m_Request.IsWaiting()) return true;
    if (m_ChoosingBall) {
        TapMarker(point);
        return true;
    }
    for (const SoulBall& ball : m_Balls) {
        if (ink::isTouchable(*ball.GetChain(), point)) {
            ShowOpenChainBall(ball.GetNumber());
            return true;
        }
        if (TapHead(ball.GetHead(), SOUL_ON_BALL, point)) return true;
    }
    for (const auto& head : m_pSupportSprites) {
        if (TapHead(head.get(), SOUL_IN_AID, point)) return true;
    }
    for (const auto& head : m_pStorageSprites) {
        if (TapHead(head.get(), SOUL_IN_STOREHOUSE, point)) return true;
    }
    return true;
}

void CCSoulBallConfigLayer::OnMenuItemCloseClicked() {
    MoveGuideOn();
    Post(EVENT_UPDATE_BASE_MENU);
    ClosePanel(m_pBgSprite.get());
}

bool CCSoulBallConfigLayer::TapHead(MySoulTopSprite* head, SoulPosition area, ink::Point point) {
    if (!IsOn(head, point)) return false;
    m_pSelectedSprite = head;
    m_Held = SoulPlace::Of(*head, area);
    showConfigMenu(point);
    // On a ball it stays under its name.
    if (area != SOUL_ON_BALL) head->setZ(kHeldZ);
    Wobble(*head);
    Audio().playEffect(area == SOUL_ON_BALL ? kSoundDown : kSoundUp);
    return true;
}

void CCSoulBallConfigLayer::ReleaseHead() {
    if (!m_pSelectedSprite) return;
    m_pSelectedSprite->stopAllActions();
    m_pSelectedSprite->setScale(1);
    m_pSelectedSprite->setRotation(0);
    m_pSelectedSprite->setZ(0);
}

void CCSoulBallConfigLayer::ShowOpenChainBall(int ball) {
    Audio().playEffect(kSoundUp);
    MessageWindow::Options dialog{.text = LockText(ball), .isAnimated = false};
    if (ball == kBallCount) {
        const auto buy = [this, ball] {
            m_Request.Send(SoulRequest::OpenBall, SoulCommands::OpenBall(ball));
        };
        dialog.buttons = {{kCaptionOK, {this, buy}}, {kCaptionCancel, {}, PlayClose}};
    }
    MessageWindow::Show(*this, dialog)->Member("m_pCloseMenu")->setColor(ink::kYellow);
}

// --- The tap menus ------------------------------------------------------------------------------

void CCSoulBallConfigLayer::BindTapMenus() {
    Bind().member("m_pTopMenu", m_pTapMenus[SOUL_ON_BALL]);
    Bind().member("m_pLeftMenu", m_pTapMenus[SOUL_IN_AID]);
    Bind().member("m_pRightMenu", m_pTapMenus[SOUL_IN_STOREHOUSE]);

    using Self = CCSoulBallConfigLayer;
    struct Button {
        std::string name;
        void (Self::*action)();
    };
    const std::array<Button, kTapButtons> buttons{{
        {"TopBtnDetail", &Self::OnDetail},
        {"TopBtnReplace", &Self::replaceBattleSoul},
        {"TopBtnToAid", &Self::OnToAid},
        {"TopBtnToStore", &Self::OnToStore},
        {"TopBtnClose", nullptr},
        {"LeftBtnDetail", &Self::OnDetail},
        {"LeftBtnToBattle", &Self::toBattle},
        {"LeftBtnToStore", &Self::OnToStore},
        {"LeftBtnDrop", &Self::OnDrop},
        {"LeftBtnClose", nullptr},
        {"RightBtnDetail", &Self::OnDetail},
        {"RightBtnToBattle", &Self::toBattle},
        {"RightBtnToAid", &Self::OnToAid},
        {"RightBtnDrop", &Self::OnDrop},
        {"RightBtnClose", nullptr},
    }};
    for (std::size_t i = 0; i < buttons.size(); ++i) {
        const auto press = [this, action = buttons[i].action] { OnTapButton(action); };
        Bind().member("m_p" + buttons[i].name, m_pTapButtons[i]);
        Bind().control("On" + buttons[i].name + "Clicked", {this, press});
    }
    Bind().control("OnToBattleCancleClicked", {this, &Self::OnToBattleCancleClicked});
}

void CCSoulBallConfigLayer::OnTapButton(void (CCSoulBallConfigLayer::*action)()) {
    PlayClick();
    HideConfigMenu();
    if (action) (this->*action)();
    // The one that looks for another ball goes on wobbling.
    if (!m_ChoosingBall || m_Held.area != SOUL_ON_BALL) ReleaseHead();
}

// The menus stand beside the panel, which rests while one is open.
void CCSoulBallConfigLayer::showConfigMenu(ink::Point point) {
    ink::Sprite& menu = *m_pTapMenus[m_Held.area];
    menu.setPosition(PlaceOfMenu(m_Held.area, point, menu.contentSize(),
                                 m_pSelectedSprite->contentSize().width));
    Tools::ShowTappable(menu, true);
    m_pBgSprite->setTouchesRefused(true);
}

void CCSoulBallConfigLayer::HideConfigMenu() {
    Tools::ShowTappable(*m_pTapMenus[m_Held.area], false);
    m_pBgSprite->setTouchesRefused(false);
}

void CCSoulBallConfigLayer::OnDetail() {
    Post(EVENT_SHOW_SOUL_INFO_LAYER, m_Held.soul.m_SoulId, SOUL_INFO_OF_OWNED);
}

void CCSoulBallConfigLayer::OnToAid() {
    if (m_Held.area == SOUL_ON_BALL) MoveGuideOn();
    if (std::ssize(m_pSupportSprites) >= kAidPlaces) return Post(EVENT_SHOW_TIP_MSG, "辅助区已满");
    RequestMove({SOUL_IN_AID});
}

void CCSoulBallConfigLayer::OnToStore() {
    RequestMove({SOUL_IN_STOREHOUSE});
}

void CCSoulBallConfigLayer::OnDrop() {
    const MySoulInfo& soul = m_Held.soul;
    const auto drop = [this, id = soul.m_SoulId] {
        m_Request.Send(SoulRequest::Drop, SoulCommands::Drop(id));
    };
    const std::string name = Tools::GetWuhunNameByDefID(soul.m_SoulDefId);
    ShowConfirmView(*this, "您是否要丢弃" + name + "的武魂？", {this, drop}, {}, PlayClick);
}

void CCSoulBallConfigLayer::toBattle() {
    const bool standsAlready = std::ranges::any_of(m_Balls, [this](const SoulBall& ball) {
        return ball.GetHead() && ball.GetHead()->GetSoulDefId() == m_Held.soul.m_SoulDefId;
    });
    if (standsAlready) {
        Post(EVENT_SHOW_TIP_MSG, "对不起！同样的武魂不可同时上阵。");
    } else if (!ChooseAmong(
                   [](const SoulBall& ball) { return ball.IsOpen() && !ball.GetHead(); })) {
        Post(EVENT_SHOW_TIP_MSG, "上阵武魂已满，请先下阵");
    }
    if (m_Held.area == SOUL_IN_AID) MoveGuideOn();
}

void CCSoulBallConfigLayer::replaceBattleSoul() {
    const auto holdsAnother = [this](const SoulBall& ball) {
        return ball.GetHead() && ball.GetNumber() != m_Held.ball;
    };
    if (!ChooseAmong(holdsAnother)) Post(EVENT_SHOW_TIP_MSG, "没有武魂可以替换");
}

// --- Choosing a ball ----------------------------------------------------------------------------

bool CCSoulBallConfigLayer::ChooseAmong(const std::function<bool(const SoulBall&)>& isOffered) {
    for (int i = 0; i < kBallCount; ++i) {
        if (!isOffered(m_Balls[i])) continue;
        ink::Ref<ink::Sprite>& marker = m_pBattleMarkers[i];
        if (!marker) {
            marker = ink::Sprite::create("taijilv.png");
            marker->setPosition(m_Balls[i].GetBall()->position());
            m_pBgSprite->addChild(marker, kMarkerZ);
        }
        ActionUtil::ShowPulsing(*marker, true);
        m_ChoosingBall = true;
    }
    ShowCancelButton(m_ChoosingBall);
    return m_ChoosingBall;
}

// The markers and the cancel button stay until the move is accepted: a refused one can be tried
// again or given up.
void CCSoulBallConfigLayer::TapMarker(ink::Point point) {
    for (int i = 0; i < kBallCount; ++i) {
        if (!m_pBattleMarkers[i] || !ink::isTouchable(*m_pBattleMarkers[i], point)) continue;
        Audio().playEffect(kSoundDown);
        return RequestMove({SOUL_ON_BALL, m_Balls[i].GetNumber()});
    }
}

void CCSoulBallConfigLayer::OnToBattleCancleClicked() {
    PlayClick();
    resetGetReadyBattlePos();
    ReleaseHead();
}

void CCSoulBallConfigLayer::ShowCancelButton(bool shown) {
    ActionUtil::ShowPulsing(*m_pBtnToBattleCancle, shown);
    m_pDescription->setVisible(!shown);
}

void CCSoulBallConfigLayer::resetGetReadyBattlePos() {
    m_ChoosingBall = false;
    for (const auto& marker : m_pBattleMarkers) {
        if (marker) ActionUtil::ShowPulsing(*marker, false);
    }
    ShowCancelButton(false);
}

// --- The guide ----------------------------------------------------------------------------------

ink::ControlButton* CCSoulBallConfigLayer::GetLeftBtnToBattle() const {
    return dynamic_cast<ink::ControlButton*>(Member("m_pLeftBtnToBattle"));
}

ink::Node* CCSoulBallConfigLayer::GetFirstAidSoul() const {
    return m_pSupportSprites.empty() ? nullptr : m_pSupportSprites.front().get();
}

bool CCSoulBallConfigLayer::GC_TouchAidSoulRect(ink::Touch* touch) const {
    return IsGuidedHit(GetFirstAidSoul(), *touch);
}

bool CCSoulBallConfigLayer::GC_TouchBattelSoulRect1(ink::Touch* touch) const {
    return IsGuidedHit(GetBall1(), *touch);
}

bool CCSoulBallConfigLayer::GC_TouchBattelSoulRect2(ink::Touch* touch) const {
    return IsGuidedHit(GetBall2(), *touch);
}

bool CCSoulBallConfigLayer::GC_TouchEndLeftMenuToBattleRect(ink::Touch* touch) const {
    return IsOn(GetLeftBtnToBattle(), touch->location());
}

bool CCSoulBallConfigLayer::GC_TouchEndTopMenuToAidRect(ink::Touch* touch) const {
    return IsOn(Member("m_pTopBtnToAid"), touch->location());
}

}  // namespace ZR

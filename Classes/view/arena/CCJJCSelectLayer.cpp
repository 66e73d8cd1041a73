#include "Classes/view/arena/CCJJCSelectLayer.h"

#include <utility>

#include "Classes/Common/PopupActions.h"
#include "Classes/dispatch/ScreenRegistry.h"
#include "Classes/dispatch/ServerReply.h"
#include "Classes/dispatch/Tracking.h"
#include "Classes/kernel/Variables.h"
#include "Classes/records/Find.h"
#include "Classes/view/arena/ArenaRecord.h"
#include "engine/action.h"

namespace ZR {

namespace {

const bool registered = RegisterScreen<CCJJCSelectLayer>({
    .name = "CCJJCSelectLayer",
    .touch = {.priority = TOUCH_SCREEN},
    .replies = {{PACK_JJC_SELECT_INFO, &CCJJCSelectLayer::UpdateJJCSelectInfo}},
    .replacesOlder = true,
});

constexpr int kArenaRanking = 4;
constexpr int kArenaTopic = 6;  // of the game's manual
constexpr float kHalfFlipSeconds = 0.2f;

// In parts of the window.
const ink::Rect kSlideArea{0.15f, 0.08f, 0.68f, 0.5f};
const ink::Rect kFrontRoleArea{0.4f, 0.1f, 0.2f, 0.55f};

bool LiesIn(const ink::Rect& area, const ink::Touch& touch, ink::Size window) {
    return area.contains({touch.location().x / window.width, touch.location().y / window.height});
}

const JJCEnemyInfo* GetEnemy(int card) {
    return ElementAt(GetArena().m_EnemyInfos, card);
}

}  // namespace

CCJJCSelectLayer::CCJJCSelectLayer() {
    for (int i = 0; i < std::ssize(m_Cards); ++i)
        m_Cards[i].Bind(Bind(), i + 1);

    BindLevelSwitch("EasyLevel", DIFFICULTY_EASY);
    BindLevelSwitch("NormalLevel", DIFFICULTY_NORMAL);
    BindLevelSwitch("HardLevel", DIFFICULTY_HARD);
    BindButton("Help", [] { Post(EVENT_SHOW_RAIDER_LAYER, kArenaTopic); });
    BindButton("GoHome", [this] { GoHome(); });
    BindButton("Report", [] { Post(EVENT_SHOW_BATTLEFIELD_LAYER); });
    BindButton("Rank", [] { Post(EVENT_SHOW_RANK_LAYER, kArenaRanking); });
    BindButton("Reword", [] { Post(EVENT_SHOW_JJC_REWARD_LAYER); });
    BindButton("TurnLeft", [this] { m_pCarousel->Turn(Carousel::LEFT); });
    BindButton("TurnRight", [this] { m_pCarousel->Turn(Carousel::RIGHT); });
}

void CCJJCSelectLayer::BindLevelSwitch(const std::string& name, int difficulty) {
    Bind().member("m_pMenuItem" + name, m_LevelSwitches[difficulty].plain);
    Bind().member("m_pMenuItem" + name + "Selected", m_LevelSwitches[difficulty].selected);
    BindButton(name, [this, difficulty] { ChooseLevel(difficulty); });
}

void CCJJCSelectLayer::BindButton(const std::string& name, std::function<void()> pressed) {
    Bind().member("m_pMenu" + name, m_Buttons[name]);
    Bind().menuItem("OnMenuItem" + name + "Clicked", {this, WithClick(std::move(pressed))});
}

void CCJJCSelectLayer::Initialization() {
    std::vector<ink::Ref<ink::Node>> roles;
    for (OpponentCard& card : m_Cards)
        roles.push_back(card.GetRole());
    m_pCarousel = ink::make<Carousel>(
        roles, Carousel::Options{.places = {{1, 3}, {0.7f, 2}, {0.49f, 1}, {0.49f, 1}, {0.7f, 2}},
                                 .tintDelay = 0.1f});
    ShowLevel(m_nLevelType);
    SetItemVisble(false);

    m_nContinueFlag = GetVariable("JJCContinueFlag", m_nContinueFlag);
    m_Request.Send(Request::HomeInfo,
                   ServerRequest(PACK_JJC_SELECT_INFO, LookUp("getFightPlayerHomeInfo")).User());
}

bool CCJJCSelectLayer::IsInContinueMode() {
    const auto* arena = KGlobalObject::Live<CCJJCSelectLayer>();
    return arena && arena->GetContinueFlag() == kContinueMode;
}

// --- Replies ------------------------------------------------------------------------------------

void CCJJCSelectLayer::UpdateJJCSelectInfo(const std::string& text) {
    const Request asked = m_Request.Finish();
    const ServerReply reply(text, ServerReply::CODE_OPTIONAL);
    const bool hasRecord = Game().m_pJJCSelectRoleInfos;
    if (!(hasRecord ? reply.Accept() : reply.AcceptData())) {
        ShowLevel(m_nLevelType);
        return CloseUnlessShown(m_pBgSprite.get());
    }
    if (const ink::Json& data = reply.Data()) {
        if (asked == Request::HomeInfo) ParseJJCSelectInitInfos(data);
        if (asked == Request::Opponents) ParseJJCSelectEnemyInfos(data);
        if (asked == Request::BuyFights) ParseJJCBuyTimes(data);
    }
    UpdateLayer(asked);
    if (asked == Request::BuyFights) {
        const FightsOffer offer = GetFightsOffer();
        RecordPurchase("竞技次数", offer.gold, offer.fights);
    }
}

void CCJJCSelectLayer::UpdateLayer(Request answered) {
    const JJCSelectRoleInfos& arena = GetArena();
    m_pMyRankNumberLabel->setText(std::to_string(arena.m_Ranking));
    m_pMyMarkNumberLabel->setText(std::to_string(arena.m_Point));
    m_pMyWinRateNumberLabel->setText(GetWinRateText(arena.m_WinRate));
    m_pRemainTimesLabel->setText(std::to_string(arena.m_RemainTimes));
    switch (answered) {
        case Request::HomeInfo:
            Tools::RunLayerShowUpAction(m_pBgSprite.get());
            runAction(ink::sequence(
                {ink::delay(0.2f), ink::call({this, [this] { SetItemVisble(true); }})}));
            return UpdateEnemyInfo();
        case Request::Opponents:
            m_nLevelType = m_nAskedLevel;
            return FlipCards();
        case Request::BuyFights:
            return Post(EVENT_UPDATE_BASE_MENU);
    }
}

// All that doesn't pop up with the panel, as the carousel's two buttons do.
void CCJJCSelectLayer::SetItemVisble(bool isVisible) {
    m_pLabelBgSprite->setVisible(isVisible);
    m_pRemainTimesSprite->setVisible(isVisible);
    for (const auto& [name, menu] : m_Buttons) {
        if (menu->parent() != m_pBgSprite.get()) menu->setVisible(isVisible);
    }
}

void CCJJCSelectLayer::UpdateEnemyInfo() {
    for (int i = 0; i < std::ssize(m_Cards); ++i)
        m_Cards[i].Show(GetEnemy(i), m_nLevelType);
}

void CCJJCSelectLayer::FlipCards() {
    const auto setFlipping = [this](bool isFlipping) {
        m_bFlipping = isFlipping;
        for (OpponentCard& card : m_Cards)
            card.ShowRing(!isFlipping);
    };
    setFlipping(true);
    for (int i = 0; i < std::ssize(m_Cards); ++i) {
        const float scale = m_pCarousel->GetPlace(i).scale;
        m_Cards[i].GetRole()->runAction(ink::sequence(
            {ink::scaleTo(kHalfFlipSeconds, 0, scale), ink::scaleTo(kHalfFlipSeconds, scale)}));
    }
    runAction(ink::sequence(
        {ink::delay(kHalfFlipSeconds), ink::call({this, &CCJJCSelectLayer::UpdateEnemyInfo}),
         ink::delay(kHalfFlipSeconds), ink::call({this, [setFlipping] { setFlipping(false); }})}));
}

// --- What the player does -----------------------------------------------------------------------

void CCJJCSelectLayer::ChooseLevel(int difficulty) {
    ServerRequest request(PACK_JJC_SELECT_INFO, LookUp("getFightPlayerIdList"));
    if (!m_Request.Send(Request::Opponents, request.User().Add("type", difficulty))) return;
    m_nAskedLevel = difficulty;
    ShowLevel(difficulty);
}

void CCJJCSelectLayer::ShowLevel(int difficulty) {
    for (const auto& [level, faces] : m_LevelSwitches) {
        faces.plain->setVisible(level != difficulty);
        faces.selected->setVisible(level == difficulty);
    }
}

void CCJJCSelectLayer::OnEnemySelected() {
    const JJCEnemyInfo* enemy = GetEnemy(m_pCarousel->GetFront());
    if (!enemy) return;
    PlayClick();
    JJCSelectRoleInfos& arena = GetArena();
    if (arena.m_RemainTimes <= 0)
        return OfferFights(*this, {this, &CCJJCSelectLayer::RequestBuyFights});
    arena.m_VsUserId = enemy->m_UserId;
    arena.m_PersonType = enemy->m_Type;
    arena.m_SelectIndex = m_pCarousel->GetFront();
    arena.m_Type = m_nLevelType;
    arena.m_RevengeType = false;
    arena.m_DeleteFightPlayerLogId.clear();
    Post(EVENT_SHOW_JJC_CONFIRM_LAYER);
}

void CCJJCSelectLayer::RequestBuyFights() {
    m_Request.Send(Request::BuyFights, MakeFightsPurchase(PACK_JJC_SELECT_INFO));
}

void CCJJCSelectLayer::GoHome() {
    SetItemVisble(false);
    Tools::RunLayerCloseAction(m_pBgSprite.get(), this);
    if (m_nContinueFlag == kContinueMode) Post(EVENT_SHOW_BASE_SCENCE);
}

bool CCJJCSelectLayer::ccTouchBegan(ink::Touch* touch) {
    m_bTouchFrontRole = m_bTouchButton = false;
    if (m_bFlipping || IsClosing() || !m_pBgSprite->isVisible()) return true;
    m_bTouchFrontRole = LiesIn(kFrontRoleArea, *touch, contentSize());
    m_bTouchButton = m_Touches.Began(touch);
    return true;
}

void CCJJCSelectLayer::ccTouchMoved(ink::Touch* touch) {
    if (m_bFlipping || m_bTouchButton) return;
    if (!LiesIn(kSlideArea, *touch, contentSize()) || !IsDragStep(*touch)) return;
    m_bTouchFrontRole = false;
    m_pCarousel->Swipe(*touch);
}

void CCJJCSelectLayer::ccTouchEnded(ink::Touch* touch) {
    if (m_bFlipping) return m_Touches.Cancelled(touch);
    if (std::exchange(m_bTouchFrontRole, false)) OnEnemySelected();
    Screen::ccTouchEnded(touch);
}

}  // namespace ZR

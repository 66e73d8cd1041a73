#include "Classes/view/menu/CCBaseMenuBottomLayer.h"

#include "Classes/Common/ActionUtil.h"
#include "Classes/Common/GeometryTools.h"
#include "Classes/Common/TextTools.h"
#include "Classes/dispatch/ArenaNews.h"
#include "Classes/dispatch/ScreenRegistry.h"
#include "Classes/kernel/Variables.h"
#include "Classes/records/HomeStatus.h"
#include "Classes/records/PlayerData.h"
#include "engine/action.h"

namespace ZR {

namespace {

// The glow rises from behind the bar, the name stands on it.
constexpr SoulBall::Look kBallLook{
    .glowHeight = 1.25f, .glowZ = -1, .nameHeight = 0.3f, .nameZ = 2};

// Where the side panel stands, in heights of the bar, and how fast it gets there.
constexpr float kPanelOpen = 0.12f;
constexpr float kPanelClosed = -0.8f;
constexpr float kPanelSeconds = 0.4f;

const bool registered = RegisterScreen<CCBaseMenuBottomLayer>({
    .name = "CCBaseMenuBottomLayer",
    .touch = {.priority = TOUCH_CITY},
    .events = {{EVENT_UPDATE_BASE_INFO, &CCBaseMenuBottomLayer::UpdatePlayerInfo, 2},
               {EVENT_UPDATE_BASE_MENU, &CCBaseMenuBottomLayer::UpdatePlayerInfo, 2},
               {EVENT_GC_ADD_SOUL, &CCBaseMenuBottomLayer::GC_AddSoul}},
});

void Show(ink::Menu& button, bool shown) {
    button.setEnabled(shown);
    button.setVisible(shown);
}

}  // namespace

CCBaseMenuBottomLayer::CCBaseMenuBottomLayer() {
    for (int i = 0; i < kBallCount; ++i)
        m_Balls[i].Bind(Bind(), i + 1, kBallLook);
    BindButtons();
}

void CCBaseMenuBottomLayer::BindButtons() {
    const auto opens = [this](const char* name, EventId event, auto... arguments) {
        Bind().menuItem(name, {this, WithClick([=] { Post(event, arguments...); })});
    };
    opens("OnMenuItemTearClicked", EVENT_SHOW_TEAR_PACK_LAYER);
    opens("OnMenuItemMapClicked", EVENT_SHOW_WORLD_SCENCE);
    opens("OnMenuItemSystemClicked", EVENT_SHOW_SET_INFO_LAYER);
    opens("OnMenuItemRankClicked", EVENT_SHOW_RANK_LAYER, 0);
    opens("OnMenuItemLineUpClicked", EVENT_SHOW_JJC_SELECT_LAYER);
    opens("OnMenuItemSocialClicked", EVENT_SHOW_TALK_LAYER);
    opens("OnMenuItemStrengthenClicked", EVENT_SHOW_STRONG_LAYER);
    opens("OnMenuItemAchieveClicked", EVENT_SHOW_ACHIEVEMENT_LAYER);
    opens("OnMenuItemLotteryClicked", EVENT_SHOW_AUTO_MAT_LAYER);
    Bind().menuItem("OnMenuItemMoreClicked", {this, &CCBaseMenuBottomLayer::OnMenuItemMoreClicked});
}

void CCBaseMenuBottomLayer::Initialization() {
    for (const auto& effect : {m_pWolfSmokeFX, m_pWolfFireFX})
        effect->setScale(effect->scale() / 2 * Tools::GetFontScalRate());
    Post(EVENT_GC_SHOW_HIDE_NODE);  // the home set-up goes on
    for (const auto& button : {m_pMenuBottomSystem, m_pMenuBottomSocial, m_pMenuBottomAchieve,
                               m_pMenuBottomRank, m_pMenuBottomStrengthen}) {
        button->setOpacity(0);
    }
    GC_Set_Right_Bar_Visble(false);
    BlinkWhenOpen();
}

// --- Touches ------------------------------------------------------------------------------------

bool CCBaseMenuBottomLayer::IsOnSidePanel(ink::Point place) const {
    return m_pSideSprite->boundingBox().contains(place);
}

bool CCBaseMenuBottomLayer::ccTouchBegan(ink::Touch* touch) {
    const ink::Rect lastBall = m_Balls.back().GetBall()->boundingBox();
    const ink::Rect strip(0, 0, lastBall.right(), lastBall.top());
    if (!strip.contains(touch->location())) return false;
    PlayClick();
    Post(EVENT_SHOW_SOUL_BALL_CONFIG_LAYER);
    return true;
}

// --- Buttons that come and blink ----------------------------------------------------------------

void CCBaseMenuBottomLayer::GC_Set_Right_Bar_Visble(bool shown) {
    for (const auto& button :
         {m_pMenuBottomAthletics, m_pMenuBottomMap, m_pMenuBottomMore, m_pMenuBottomStrengthen}) {
        Show(*button, shown);
    }
    m_pWolfFireFX->setVisible(shown);
    m_pWolfSmokeFX->setVisible(shown);
}

void CCBaseMenuBottomLayer::GC_Set_Right_Bar_Item_Visble(int item, bool shown) {
    switch (item) {
        case ITEM_ATHLETICS:
            Show(*m_pMenuBottomAthletics, shown);
            break;
        case ITEM_MAP:
            Show(*m_pMenuBottomMap, shown);
            for (const auto& effect : {m_pWolfFireFX, m_pWolfSmokeFX}) {
                effect->setVisible(shown);
                effect->restart();
            }
            break;
        case ITEM_MORE:
            Show(*m_pMenuBottomMore, shown);
            break;
        case ITEM_STRENGTHEN:
            Show(*m_pMenuBottomStrengthen, shown);
            break;
        default:
            break;
    }
}

void CCBaseMenuBottomLayer::BlinkWhenOpen() {
    const ActivityStatusInfo* status = Game().m_pActivityStatusInfo;
    if (!status) return;
    if (status->m_FightStatus == 1) Blink(*m_pMenuBottomMap, "chuzhan", 4);
    if (status->m_FightPlayerStatus == 1 && !IsArenaNews()) {
        Blink(*m_pMenuBottomAthletics, "jingji", 3);
    }
}

void CCBaseMenuBottomLayer::Blink(ink::Menu& button, const char* sheet, int frames) {
    button.parent()->addChild(ActionUtil::CreatBlinkSprite(button, sheet, sheet, frames));
}

// --- Experience and souls -----------------------------------------------------------------------

void CCBaseMenuBottomLayer::UpdatePlayerInfo() {
    const KGlobalObject& game = Game();
    if (const PlayerData* player = game.m_pPlayerData) {
        m_pExpSprite->setScaleX(Tools::GaugeShare(player->m_Exp - player->m_ExpCurrent,
                                                  player->m_ExpNextNum - player->m_ExpCurrent));
    }
    for (SoulBall& ball : m_Balls)
        ball.Update();
}

void CCBaseMenuBottomLayer::GC_AddSoul() {
    const float soul = GetVariable("GCSoulDefID", 0.f);
    m_Balls[0].AddPassingSoul(static_cast<int>(soul));
}

// --- The side panel -----------------------------------------------------------------------------

void CCBaseMenuBottomLayer::OnMenuItemMoreClicked() {
    PlayClick();
    if (!m_bMoreMoving) showMenuMoreDetails();
}

void CCBaseMenuBottomLayer::showMenuMoreDetails() {
    m_bMoreMoving = true;
    ink::TouchDispatcher::instance().ignoreDoubleClick();  // it would close again
    const bool opens = !m_bMoreOpen;
    const auto fade = [opens] {
        return opens ? ink::fadeIn(kPanelSeconds) : ink::fadeOut(kPanelSeconds);
    };
    const float y = contentSize().height * (opens ? kPanelOpen : kPanelClosed);
    m_pSideSprite->setVisible(true);
    m_pSideSprite->runAction(ink::sequence(
        {ink::together({fade(), ink::moveTo(kPanelSeconds, {m_pSideSprite->position().x, y})}),
         ink::call({this, &CCBaseMenuBottomLayer::OnMenuItemMoreCallBack})}));
    for (const auto& button : {m_pMenuBottomSystem, m_pMenuBottomSocial, m_pMenuBottomAchieve,
                               m_pMenuBottomRank, m_pMenuBottomStrengthen}) {
        button->runAction(fade());
    }
    const char* picture = opens ? "gengduo1.png" : "gengduo.png";
    m_pMenuBottomItemMore->setNormalImage(ink::Scale9Sprite::create(picture));
    m_pMenuBottomItemMore->setSelectedImage(ink::Scale9Sprite::create(picture));
}

void CCBaseMenuBottomLayer::OnMenuItemMoreCallBack() {
    m_bMoreOpen = !m_bMoreOpen;
    m_bMoreMoving = false;
}

}  // namespace ZR

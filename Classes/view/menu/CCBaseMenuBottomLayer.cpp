#include "Classes/view/menu/CCBaseMenuBottomLayer.h"

#include "Classes/Common/ActionUtil.h"
#include "Classes/Common/GeometryTools.h"
#include "Classes/Common/LookUpTools.h"
#include "Classes/Common/SpriteTools.h"
#include "Classes/Common/TextTools.h"
#include "Classes/dispatch/ScreenRegistry.h"
#include "Classes/records/HomeStatus.h"
#include "Classes/records/PlayerData.h"
#include "Classes/records/SoulInfo.h"
#include "engine/action.h"
#include "engine/director.h"

namespace ZR {

namespace {

constexpr int kInLineUp = 1;  // where a soul is

// The part of the window that stands for the strip of balls.
constexpr ink::Size kStripShare{0.63f, 0.2f};

// Where the side panel stands, in heights of the bar, and how fast it gets there.
constexpr float kPanelOpen = 0.12f;
constexpr float kPanelClosed = -0.8f;
constexpr float kPanelSeconds = 0.4f;

const bool registered = RegisterScreen<CCBaseMenuBottomLayer>({
    .name = "CCBaseMenuBottomLayer",
    .touch = {.priority = 1},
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
    Bind().member("m_pBottomBgSprite", m_pBottomBgSprite);
    for (std::size_t i = 0; i < m_Slots.size(); ++i) {
        Bind().member("m_pBall" + std::to_string(i + 1), m_Slots[i].ball);
        Bind().member("m_pChain" + std::to_string(i + 1), m_Slots[i].chain);
    }
    Bind().member("m_pExpSprite", m_pExpSprite);
    Bind().member("m_pWolfSmokeFX", m_pWolfSmokeFX);
    Bind().member("m_pWolfFireFX", m_pWolfFireFX);
    Bind().member("m_pMenuBottomAthletics", m_pMenuBottomAthletics);
    Bind().member("m_pMenuBottomMap", m_pMenuBottomMap);
    Bind().member("m_pMenuBottomMore", m_pMenuBottomMore);
    Bind().member("m_pMenuBottomItemMore", m_pMenuBottomItemMore);
    Bind().member("m_pSideSprite", m_pSideSprite);
    Bind().member("m_pMenuBottomStrengthen", m_pMenuBottomStrengthen);
    Bind().member("m_pMenuBottomAchieve", m_pMenuBottomAchieve);
    Bind().member("m_pMenuBottomSocial", m_pMenuBottomSocial);
    Bind().member("m_pMenuBottomRank", m_pMenuBottomRank);
    Bind().member("m_pMenuBottomSystem", m_pMenuBottomSystem);
    BindButtons();
}

void CCBaseMenuBottomLayer::BindButtons() {
    const auto opens = [this](const char* name, EventId event, auto... arguments) {
        Bind().menuItem(name, {this, [=](ink::Node*) {
                                   PlayClick();
                                   Post(event, arguments...);
                               }});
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

bool CCBaseMenuBottomLayer::ccTouchBegan(ink::Touch* touch) {
    const ink::Size window = ink::Director::instance().winSize();
    const ink::Rect strip{{0, 0},
                          {window.width * kStripShare.width, window.height * kStripShare.height}};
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
    const KGlobalObject& game = *KGlobalObject::GetInstance();
    const ActivityStatusInfo* status = game.m_pActivityStatusInfo;
    if (!status) return;
    if (status->m_FightStatus == 1) Blink(*m_pMenuBottomMap, "chuzhan", 4);
    // The home city tells a player of that level about the arena first, and remembers it.
    const PlayerData* player = game.m_pPlayerData;
    const bool isToldFirst = player && player->m_Level >= kArenaLevel &&
                             KGameRoot::s_pUserDefault->GetIntegerForKey(player->m_UserId) == 0;
    if (status->m_FightPlayerStatus == 1 && !isToldFirst) {
        Blink(*m_pMenuBottomAthletics, "jingji", 3);
    }
}

void CCBaseMenuBottomLayer::Blink(ink::Menu& button, const char* sheet, int frames) {
    button.parent()->addChild(ActionUtil::CreatBlinkSprite(button, sheet, sheet, frames));
}

// --- Experience and souls -----------------------------------------------------------------------

void CCBaseMenuBottomLayer::UpdatePlayerInfo() {
    const KGlobalObject& game = *KGlobalObject::GetInstance();
    if (const PlayerData* player = game.m_pPlayerData) {
        m_pExpSprite->setScaleX(Tools::GaugeShare(player->m_Exp - player->m_ExpCurrent,
                                                  player->m_ExpNextNum - player->m_ExpCurrent));
    }
    const auto slotOf = [this](int order) -> Slot* {
        return order >= 1 && order <= static_cast<int>(m_Slots.size()) ? &m_Slots[order - 1]
                                                                       : nullptr;
    };
    for (const DragonBoneInfo& bone : game.m_DragonBoneInfos) {
        if (Slot* slot = slotOf(bone.m_OrderId)) ShowOpened(*slot);
    }
    for (const Slot& slot : m_Slots) {
        if (slot.soul) slot.soul->setVisible(false);
        if (slot.name) slot.name->setVisible(false);
    }
    for (const SoulInfo& soul : game.m_SoulInfos) {
        Slot* slot = soul.m_Position == kInLineUp ? slotOf(soul.m_OrderId) : nullptr;
        if (slot) ShowSoul(*slot, soul.m_SoulDefId, soul.m_MaxWeaponStar);
    }
}

void CCBaseMenuBottomLayer::ShowOpened(Slot& slot) {
    slot.chain->setVisible(false);
    if (slot.glow) return;
    slot.glow = ink::ParticleSystem::create("SoulBallParticle.plist");
    slot.glow->setPosition(slot.ball->position().x, slot.ball->position().y * 1.25f);
    slot.glow->setScale(Tools::GetFontScalRate() / 2);
    m_pBottomBgSprite->addChild(slot.glow, -1);
}

void CCBaseMenuBottomLayer::ShowSoul(Slot& slot, int soul, int weaponGrade) {
    const ink::Point ball = slot.ball->position();
    if (!slot.soul) {
        slot.soul = ink::Sprite::create();
        slot.soul->setPosition(ball.x, ball.y + slot.ball->contentSize().height * 0.05f);
        m_pBottomBgSprite->addChild(slot.soul);
        slot.name = ink::Label::create("", "ArialMT", 9 * Tools::GetFontScalRate());
        slot.name->setPosition(ball.x, ball.y * 0.3f);
        m_pBottomBgSprite->addChild(slot.name, 2);
    }
    slot.soul->removeAllChildren();
    slot.soul->setPicture(Tools::GetWuhunHeadImageNameByDefID(soul));
    slot.soul->setVisible(true);
    Tools::SetSoulSpriteWeapon(*slot.soul, weaponGrade, Tools::BADGE_ADDED);
    slot.name->setText(Tools::GetWuhunNameByDefID(soul));
    slot.name->setVisible(true);
}

void CCBaseMenuBottomLayer::GC_AddSoul() {
    float soul = 0;
    KGameRoot::s_pGlobalVariableSystem->GetGlobalVariable("GCSoulDefID", soul);
    // Not the ball's own: it stays until the city is built anew, whatever refreshes come before.
    Slot first;
    first.ball = m_Slots[0].ball;
    ShowSoul(first, static_cast<int>(soul), 0);
}

// --- The side panel -----------------------------------------------------------------------------

void CCBaseMenuBottomLayer::OnMenuItemMoreClicked() {
    PlayClick();
    if (!m_bMoreMoving) showMenuMoreDetails();
}

void CCBaseMenuBottomLayer::showMenuMoreDetails() {
    m_bMoreMoving = true;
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

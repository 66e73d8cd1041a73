#include "Classes/view/menu/CCBaseMenuTopLayer.h"

#include "Classes/Common/GeometryTools.h"
#include "Classes/Common/LabelTools.h"
#include "Classes/Common/LookUpTools.h"
#include "Classes/Common/StringUtil.h"
#include "Classes/Common/TextTools.h"
#include "Classes/dispatch/BuyStamina.h"
#include "Classes/dispatch/ScreenRegistry.h"
#include "Classes/dispatch/ServerRequest.h"
#include "Classes/records/MessageInfo.h"
#include "Classes/records/PlayerData.h"
#include "Classes/widgets/BrightCopy.h"
#include "engine/log.h"

namespace ZR {

namespace {

// The white copies that lie over the player's dark texts.
enum CopyTag { TAG_NAME = 88, TAG_STAMINA, TAG_VIP, TAG_LEVEL };

constexpr int kAvatarTag = 1;

const bool registered = RegisterScreen<CCBaseMenuTopLayer>({
    .name = "CCBaseMenuTopLayer",
    .touch = {.priority = TOUCH_GROUND},
    .replies = {{PACK_BASE_MENU_TOP, &CCBaseMenuTopLayer::UpdateBaseMenuTop}},
    .events = {{EVENT_UPDATE_BASE_INFO, &CCBaseMenuTopLayer::UpdatePlayerInfo, 1},
               {EVENT_UPDATE_BASE_MENU, &CCBaseMenuTopLayer::UpdatePlayerInfo, 1},
               {EVENT_REQUEST_MARQUEE_INFO, &CCBaseMenuTopLayer::RequestBaseMenuTop},
               {EVENT_UPDATE_HP_INFO, &CCBaseMenuTopLayer::UpdatePlayerHPInfo, 2}},
});

const PlayerData* Player() {
    return Game().m_pPlayerData;
}

}  // namespace

CCBaseMenuTopLayer::CCBaseMenuTopLayer() {
    const auto opens = [this](const char* name, EventId event) {
        Bind().menuItem(name, {this, WithClick([event] { Post(event); })});
    };
    opens("OnMenuItemRoleInfoClicked", EVENT_SHOW_ROLE_INFO_LAYER);
    opens("OnMenuItemPayClicked", EVENT_SHOW_VIP_LAYER);
    opens("OnMenuItemHelpClicked", EVENT_SHOW_RAIDER_LAYER);
    Bind().menuItem("OnMenuItemAddBloodClicked", {this, &BuyStamina});
}

CCBaseMenuTopLayer::~CCBaseMenuTopLayer() {
    // The news may belong to the next home city's bar already.
    if (!KGlobalObject::Live<CCBaseMenuTopLayer>()) Game().m_MarQueeInfos.clear();
}

void CCBaseMenuTopLayer::Initialization() {
    const float fontSize = m_pNickNameLable->fontSize() * Tools::GetFontScalRate();
    for (const auto& label :
         {m_pNickNameLable, m_pBloodLable, m_pVIPLable, m_pLevelLable, m_pYuanbaoLable,
          m_pTongqianLable, m_pMucaiLable, m_pKuangshiLable, m_pHpCDLable}) {
        label->setFontSize(fontSize);
    }
    m_pTongqianLable->setAnchor({1, 0.5f});
    Post(EVENT_GC_SHOW_HIDE_NODE);  // the home set-up goes on
    m_MarQuee.Initialization();
}

// --- The player ---------------------------------------------------------------------------------

void CCBaseMenuTopLayer::UpdatePlayerInfo() {
    const PlayerData* player = Player();
    if (!player) return;
    ShowAvatar(player->m_AvatarId);
    m_pNickNameLable->setText(player->m_Name);
    m_pLevelLable->setText(std::to_string(player->m_Level));
    m_pVIPLable->setText("VIP" + std::to_string(player->m_VipLevel));
    m_pBloodSprite->setVisible(true);
    ShowStamina();
    ShowCopy(*m_pNickNameLable, TAG_NAME);
    ShowCopy(*m_pVIPLable, TAG_VIP);
    ShowCopy(*m_pLevelLable, TAG_LEVEL);
    Tools::WriteInPurse(*m_pYuanbaoLable, player->m_Gold);
    Tools::WriteInPurse(*m_pTongqianLable, player->m_Money);
    Tools::WriteInPurse(*m_pMucaiLable, player->m_Wood);
    Tools::WriteInPurse(*m_pKuangshiLable, player->m_Mineral);
    if (m_ScrollIsDue) m_ScrollIsDue = !m_MarQuee.ShowMarQUee();
}

void CCBaseMenuTopLayer::UpdatePlayerHPInfo() {
    if (Player()) ShowStamina();
}

void CCBaseMenuTopLayer::ShowAvatar(int avatar) {
    auto* head = dynamic_cast<ink::MenuItemImage*>(m_pMenuHead->childByTag(kAvatarTag));
    if (!head) return;
    const std::string picture = Tools::GetHeadImageName(avatar);
    head->setNormalImage(ink::Scale9Sprite::create(picture));
    head->setSelectedImage(ink::Scale9Sprite::create(picture));
}

void CCBaseMenuTopLayer::ShowStamina() {
    const PlayerData& player = *Player();
    m_pBloodLable->setText(std::to_string(player.m_Hp));
    m_pBloodSprite->setScaleX(Tools::GaugeShare(player.m_Hp, player.m_HpMax));
    ShowCopy(*m_pBloodLable, TAG_STAMINA);

    m_pHpCDLable->setVisible(player.m_Hp < player.m_HpMax);
    if (!m_pHpCDLable->isVisible()) return;
    // Hours are left out: the next point never takes that long.
    const std::string time = Tools::GetTimeWithSecond(player.m_CountDownOfRecoverHp.SecondsLeft());
    const std::vector<std::string> parts = StringUtil::Split(time, "时");
    m_pHpCDLable->setText(parts.size() > 1 ? parts[1] : "");
}

void CCBaseMenuTopLayer::ShowCopy(const ink::Label& label, int tag) {
    auto* copy = dynamic_cast<ink::Label*>(label.parent()->childByTag(tag));
    if (copy) return copy->setText(label.text());
    AddBrightCopy(label, ink::kWhite, 1, tag)->setAnchor(label.anchor());
}

void CCBaseMenuTopLayer::GC_Set_Right_Bar_Visble(bool shown) {
    for (const auto& icon : {m_pIngot, m_pGold, m_pWood, m_pCrystal})
        icon->setVisible(shown);
    for (const auto& button : {m_pRaiders, m_pVip})
        button->setVisible(shown);
    setTouchEnabled(shown);
}

void CCBaseMenuTopLayer::ShowPlayerState(int index, int state) {
    if (state < 0 || state > 2) return;
    const auto dot = ink::Sprite::create("dian" + std::to_string(state + 1) + ".png");
    const float step = m_pStateSprite1->contentSize().width + Tools::GetFontScalRate();
    dot->setPosition(m_pStateSprite1->position() + ink::Point{static_cast<float>(index) * step, 0});
    m_pPlayerInfoSprite->addChild(dot);
}

// --- The marquee --------------------------------------------------------------------------------

void CCBaseMenuTopLayer::RequestBaseMenuTop() {
    ServerRequest(PACK_BASE_MENU_TOP, LookUp("getMarqueeMessage")).Quiet().Send();
}

void CCBaseMenuTopLayer::UpdateBaseMenuTop(const std::string& reply) {
    const ink::Json root = ink::Json::parse(reply);
    if (!root) {
        ink::log("Invalid JSON Node");
        return;
    }
    // Whatever the code says: old news are better than a tip that nobody asked for.
    if (root["code"] && root["data"]) MarQuee::ParseMarQueeInfos(root["data"]);
    schedule(&CCBaseMenuTopLayer::BroadcastMarQueeLabel, MarQuee::kSecondsPerRun);
    UpdatePlayerInfo();
}

void CCBaseMenuTopLayer::BroadcastMarQueeLabel(float) {
    m_ScrollIsDue = true;
    UpdatePlayerInfo();
}

}  // namespace ZR

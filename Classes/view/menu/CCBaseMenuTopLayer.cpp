#include "Classes/view/menu/CCBaseMenuTopLayer.h"

#include "Classes/Common/GeometryTools.h"
#include "Classes/Common/LookUpTools.h"
#include "Classes/Common/MastLayer.h"
#include "Classes/Common/StringUtil.h"
#include "Classes/Common/TextTools.h"
#include "Classes/Common/ZBase64.h"
#include "Classes/dispatch/BuyStamina.h"
#include "Classes/dispatch/ScreenRegistry.h"
#include "Classes/dispatch/ServerRequest.h"
#include "Classes/records/PlayerData.h"
#include "Classes/view/menu/MarQueeText.h"
#include "engine/action.h"
#include "engine/log.h"

namespace ZR {

namespace {

// The white copies that lie over the player's dark texts.
enum CopyTag { TAG_NAME = 88, TAG_STAMINA, TAG_VIP, TAG_LEVEL };

constexpr int kAvatarTag = 1;

constexpr float kSecondsPerRun = 10;
constexpr int kRunsPerNews = 3;
constexpr float kNewsLeft = 40;      // room for the sign at the strip's left
constexpr float kNewsWidth = 0.85f;  // of the strip
constexpr float kUnfoldSeconds = 0.1f;

const bool registered = RegisterScreen<CCBaseMenuTopLayer>({
    .name = "CCBaseMenuTopLayer",
    .touch = {.priority = 2},
    .replies = {{PACK_BASE_MENU_TOP, &CCBaseMenuTopLayer::UpdateBaseMenuTop}},
    .events = {{EVENT_UPDATE_BASE_INFO, &CCBaseMenuTopLayer::UpdatePlayerInfo, 1},
               {EVENT_UPDATE_BASE_MENU, &CCBaseMenuTopLayer::UpdatePlayerInfo, 1},
               {EVENT_REQUEST_MARQUEE_INFO, &CCBaseMenuTopLayer::RequestBaseMenuTop},
               {EVENT_UPDATE_HP_INFO, &CCBaseMenuTopLayer::UpdatePlayerHPInfo, 2}},
});

const PlayerData* Player() {
    return Game().m_pPlayerData;
}

std::vector<MarQueeInfo>& News() {
    return Game().m_MarQueeInfos;
}

}  // namespace

CCBaseMenuTopLayer::CCBaseMenuTopLayer() {
    Bind().member("m_pMenuHead", m_pMenuHead);
    Bind().member("m_pRaiders", m_pRaiders);
    Bind().member("m_pVip", m_pVip);
    Bind().member("m_pPlayerInfoSprite", m_pPlayerInfoSprite);
    Bind().member("m_pBloodSprite", m_pBloodSprite);
    Bind().member("m_pStateSprite1", m_pStateSprite1);
    Bind().member("m_pNickNameLable", m_pNickNameLable);
    Bind().member("m_pBloodLable", m_pBloodLable);
    Bind().member("m_pVIPLable", m_pVIPLable);
    Bind().member("m_pLevelLable", m_pLevelLable);
    Bind().member("m_pHpCDLable", m_pHpCDLable);
    Bind().member("m_pYuanbaoLable", m_pYuanbaoLable);
    Bind().member("m_pTongqianLable", m_pTongqianLable);
    Bind().member("m_pMucaiLable", m_pMucaiLable);
    Bind().member("m_pKuangshiLable", m_pKuangshiLable);
    Bind().member("m_pIngot", m_pIngot);
    Bind().member("m_pGold", m_pGold);
    Bind().member("m_pWood", m_pWood);
    Bind().member("m_pCrystal", m_pCrystal);
    Bind().member("m_pMarQueeBg", m_pMarQueeBg);

    using Bar = CCBaseMenuTopLayer;
    Bind().menuItem("OnMenuItemRoleInfoClicked", {this, &Bar::OnMenuItemRoleInfoClicked});
    Bind().menuItem("OnMenuItemPayClicked", {this, &Bar::OnMenuItemPayClicked});
    Bind().menuItem("OnMenuItemAddBloodClicked", {this, &BuyStamina});
    Bind().menuItem("OnMenuItemHelpClicked", {this, &Bar::OnMenuItemHelpClicked});
}

CCBaseMenuTopLayer::~CCBaseMenuTopLayer() {
    // The news may belong to the next home city's bar already.
    if (!KGlobalObject::Live<CCBaseMenuTopLayer>()) News().clear();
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
    BuildMarQuee();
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
    m_pYuanbaoLable->setText(std::to_string(player->m_Gold));
    m_pTongqianLable->setText(std::to_string(player->m_Money));
    m_pMucaiLable->setText(std::to_string(player->m_Wood));
    m_pKuangshiLable->setText(std::to_string(player->m_Mineral));
    if (m_ScrollIsDue) ShowMarQUee();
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
    const std::string time = Tools::GetTimeWithSecond(player.m_CountDownOfRecoverHp);
    const std::vector<std::string> parts = StringUtil::Split(time, "时");
    m_pHpCDLable->setText(parts.size() > 1 ? parts[1] : "");
}

void CCBaseMenuTopLayer::ShowCopy(const ink::Label& label, int tag) {
    auto* copy = dynamic_cast<ink::Label*>(m_pPlayerInfoSprite->childByTag(tag));
    if (!copy) {
        const auto added = ink::Label::create("", label.fontName(), label.fontSize());
        added->setAnchor(label.anchor());
        added->setColor(ink::kWhite);
        m_pPlayerInfoSprite->addChild(added, 1, tag);
        copy = added.get();
    }
    copy->setText(label.text());
    copy->setPosition(label.position() + ink::Point{-1, 1});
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

// --- Buttons ------------------------------------------------------------------------------------

void CCBaseMenuTopLayer::OnMenuItemRoleInfoClicked() {
    PlayClick();
    Post(EVENT_SHOW_ROLE_INFO_LAYER);
}

void CCBaseMenuTopLayer::OnMenuItemPayClicked() {
    PlayClick();
    Post(EVENT_SHOW_VIP_LAYER);
}

void CCBaseMenuTopLayer::OnMenuItemHelpClicked() {
    PlayClick();
    Post(EVENT_SHOW_RAIDER_LAYER);
}

// --- The marquee --------------------------------------------------------------------------------

void CCBaseMenuTopLayer::BuildMarQuee() {
    const ink::Size strip = m_pMarQueeBg->contentSize();
    const auto window = MastLayer::Create({kNewsWidth * strip.width, strip.height});
    window->setPosition(kNewsLeft, 0);
    m_pMarQueeBg->addChild(window);
    m_pMarQueeLabel = ink::Label::create("", "Helvetica", Tools::GetFontSize(24));
    m_pMarQueeLabel->setAnchor({0, 0.5f});
    m_pMarQueeLabel->setColor(ink::kYellow);
    window->addChild(m_pMarQueeLabel);
    m_pMarQueeBg->setScale(0);
}

void CCBaseMenuTopLayer::RequestBaseMenuTop() {
    ServerRequest(PACK_BASE_MENU_TOP, "getMarqueeMessage").Quiet().Send();
}

void CCBaseMenuTopLayer::UpdateBaseMenuTop(const std::string& reply) {
    const ink::Json root = ink::Json::parse(reply);
    if (!root) {
        ink::log("Invalid JSON Node");
        return;
    }
    // Whatever the code says: old news are better than a tip that nobody asked for.
    if (root["code"] && root["data"]) ParseMarQueeInfos(root["data"]);
    schedule(&CCBaseMenuTopLayer::BroadcastMarQueeLabel, kSecondsPerRun);
    UpdatePlayerInfo();
}

void CCBaseMenuTopLayer::ParseMarQueeInfos(const ink::Json& news) {
    // The place in the list stays: the server's list grows, and its beginning has been shown.
    News().clear();
    for (const ink::Json& entry : news) {
        if (entry.isNull()) break;
        const ink::Json data = entry["data"];
        MarQueeInfo info;
        info.m_Type = entry.integer("type");
        info.m_Username2 = info.m_Username3 = ZBase64::Decode(data.text("username"));
        info.m_CardPackDefId = data.integer("cardPackDefId");
        info.m_SoulEquipmentDefId = data.integer("soulEquipmentDefId");
        info.m_Source = data.integer("source");
        info.m_SoulDefId = data.integer("soulDefId");
        info.m_Stars2 = info.m_Stars3 = data.integer("stars");
        News().push_back(info);
    }
}

void CCBaseMenuTopLayer::BroadcastMarQueeLabel(float) {
    m_ScrollIsDue = true;
    UpdatePlayerInfo();
}

void CCBaseMenuTopLayer::ShowMarQUee() {
    if (m_MarQueeIndex >= News().size()) {
        News().clear();
        m_pMarQueeBg->runAction(ink::scaleTo(kUnfoldSeconds, 0));
        return;
    }
    m_pMarQueeBg->runAction(ink::scaleTo(kUnfoldSeconds, 1));
    const std::string text = MarQueeText(News()[m_MarQueeIndex]);
    if (!text.empty()) m_pMarQueeLabel->setText(text);
    const ink::Size strip = m_pMarQueeBg->contentSize();
    m_pMarQueeLabel->setPosition(strip.width, strip.height / 2);
    const float way = strip.width + m_pMarQueeLabel->contentSize().width;
    m_pMarQueeLabel->stopAllActions();  // the run before may end in this very frame
    m_pMarQueeLabel->runAction(ink::moveBy(kSecondsPerRun, {-way, 0}));
    m_ScrollIsDue = false;
    if (++m_MarQueeShowCount < kRunsPerNews) return;
    ++m_MarQueeIndex;
    m_MarQueeShowCount = 0;
}

}  // namespace ZR

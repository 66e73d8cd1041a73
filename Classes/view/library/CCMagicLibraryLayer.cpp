#include "Classes/view/library/CCMagicLibraryLayer.h"

#include "Classes/Common/LookUpTools.h"
#include "Classes/Common/PopupActions.h"
#include "Classes/dispatch/ContinueGuide.h"
#include "Classes/dispatch/Purse.h"
#include "Classes/dispatch/ScreenRegistry.h"
#include "Classes/dispatch/ServerReply.h"
#include "Classes/records/Find.h"
#include "Classes/records/PromptKinds.h"
#include "Classes/records/WeaponInfo.h"

namespace ZR {

namespace {

constexpr int kUpgradeTab = 5;
constexpr CollectionCard::Style kWeaponCard{.card = "jin.png", .pictureHeight = 0.6f};

const bool registered = RegisterScreen<CCMagicLibraryLayer>({
    .name = "CCMagicLibraryLayer",
    .touch = {.priority = TOUCH_SCREEN},
    .replies = {{PACK_SHENBINGKU_INFO, &CCMagicLibraryLayer::UpdateMagicLibInfo}},
    .replacesOlder = true,
});

void AskToUpgrade(UpgradeRequest request) {
    HomePromptAction action = HOME_OK_UPGRADE_LIBRARY;
    if (request == UpgradeRequest::UpgradeForGold) action = HOME_OK_UPGRADE_LIBRARY_FOR_GOLD;
    if (request == UpgradeRequest::EndCooling) {
        if (!CheckGold(kLibraryUpgrade.make().m_NeedGold)) return;
        action = HOME_OK_END_LIBRARY_COOLING;
    }
    Post(EVENT_SHOW_REMOVE_WEED_LAYER, HomePrompt(HOME_PROMPT_WEAPON_LIBRARY, action));
}

void ReadWeapons(const ink::Json& data) {
    ReadRecords(data["soulEquipmentInfo"], Game().m_WeaponInfos,
                {{"soulEquipmentDefId", &WeaponInfo::m_SoulEquipmentDefId}});
    ReadRecords(data["userEquipmentInfo"], Game().m_UserWeaponInfos,
                {{"soulEquipmentDefId", &UserWeaponInfo::m_SoulEquipmentDefId},
                 {"userId", &UserWeaponInfo::m_UserId},
                 {"type", &UserWeaponInfo::m_Type},
                 {"stars", &UserWeaponInfo::m_Stars},
                 {"equipments", &UserWeaponInfo::m_Equipments}});
}

CollectionCard::Entry DescribeWeapon(int weapon) {
    const std::string name =
        Tools::GetEquipmentNameByKey(Tools::GetEquipmentNameKeyByDefID(weapon));
    return {.id = weapon,
            .picture = Tools::GetEquipmentImageNameByDefID(weapon),
            .name = name.empty() ? std::to_string(weapon) + "???" : name,
            .isOwned = FindBy(Game().m_UserWeaponInfos, &UserWeaponInfo::m_SoulEquipmentDefId,
                              weapon) != nullptr};
}

}  // namespace

CCMagicLibraryLayer::CCMagicLibraryLayer()
    : m_Tabs(
          Bind(),
          {{"m_pOrdinary", "m_pOrdinaryMenu", "m_pOrdinaryWeapons", "OnMenuItemOrdinarySelected"},
           {"m_pCang", "m_pCangMenu", "m_pCangWeapons", "OnMenuItemCangSelected"},
           {"m_pZhen", "m_pZhenMenu", "m_pZhenWeapons", "OnMenuItemZhenSelected"},
           {"m_pXuan", "m_pXuanMenu", "m_pXuanWeapons", "OnMenuItemXuanSelected"},
           {"m_pShen", "m_pShenMenu", "m_pShenWeapons", "OnMenuItemShenSelected"},
           {"m_pUpGrade", "m_pUpGradeMenu", "m_pUpGradeWeapons", "OnMenuItemUpGradeSelected"}},
          {this, &CCMagicLibraryLayer::OnTab}),
      m_Upgrade(*this, Bind(), kLibraryUpgrade, AskToUpgrade) {
    BindClose("OnMenuItemClose", m_pBgSprite);
}

void CCMagicLibraryLayer::Initialization() {
    m_Tabs.Select(0);
    m_Upgrade.Initialization(UpgradePanel::PraiseBy::Width);
    m_Table.Initialization(*m_pDownBox, m_Touches, kWeaponCard,
                           {this, [](int weapon) { Post(EVENT_SHOW_WEAPON_INTRO_LAYER, weapon); }});
    m_Strip.Initialization(*m_pUpBar, m_Touches, {this, &CCMagicLibraryLayer::OnCountry});
    RequestShenbingkuInfo({});
}

void CCMagicLibraryLayer::OnTab(int tab) {
    RequestShenbingkuInfo({.tab = tab});
}

void CCMagicLibraryLayer::OnCountry(int country) {
    RequestShenbingkuInfo({m_Page.tab, country});
}

void CCMagicLibraryLayer::RequestShenbingkuInfo(const Page& page) {
    if (page.tab == kUpgradeTab) {
        m_Request.Send(page,
                       kLibraryUpgrade.MakeRequest(PACK_SHENBINGKU_INFO, UpgradeRequest::Info));
    } else {
        m_Request.Send(page, ServerRequest(PACK_SHENBINGKU_INFO, LookUp("getShenBingKuInfo"))
                                 .User()
                                 .Add("stars", page.tab + 1)
                                 .Add("country", page.country)
                                 .WithGuideStep());
    }
}

void CCMagicLibraryLayer::UpdateMagicLibInfo(const std::string& text) {
    const Page asked = m_Request.Finish();
    const ServerReply reply(text);
    if (reply.Accept() && reply.Data()) {
        ShowPage(asked, reply.Data());
    } else {
        CloseUnlessShown(m_pBgSprite.get());
    }
    m_Strip.Select(m_Page.country);  // the tap has already lit the one it asked for
    if (reply.Succeeded() || (reply.IsReadable() && !reply.HasCode())) ContinueGuide();
}

void CCMagicLibraryLayer::ShowPage(const Page& page, const ink::Json& data) {
    const bool isUpgrade = page.tab == kUpgradeTab;
    m_Page = page;
    m_Tabs.Select(page.tab);
    m_Upgrade.SetVisible(isUpgrade);
    m_pCollection->setVisible(!isUpgrade);
    if (isUpgrade) {
        kLibraryUpgrade.TakeReply(UpgradeRequest::Info, data);
        m_Upgrade.Show(UpgradeRequest::Info);
    } else {
        ReadWeapons(data);
        UpdateLayer();
    }
}

void CCMagicLibraryLayer::UpdateLayer() {
    Tools::RunLayerShowUpAction(m_pBgSprite.get());
    std::vector<CollectionCard::Entry> entries;
    for (const WeaponInfo& weapon : Game().m_WeaponInfos)
        entries.push_back(DescribeWeapon(weapon.m_SoulEquipmentDefId));
    m_Table.Show(std::move(entries));
    m_pWeiCollectionRate->setText(CollectionRateText(
        m_Page.country, "武器", Game().m_UserWeaponInfos.size(), Game().m_WeaponInfos.size()));
}

}  // namespace ZR

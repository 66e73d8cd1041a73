#include <algorithm>

#include "Classes/Common/LookUpTools.h"
#include "Classes/Common/StringUtil.h"
#include "Classes/dispatch/ScreenRegistry.h"
#include "Classes/dispatch/ServerReply.h"
#include "Classes/dispatch/ServerRequest.h"
#include "Classes/records/PromptKinds.h"
#include "Classes/records/ReadRecord.h"
#include "Classes/records/SoulCollection.h"
#include "Classes/widgets/CollectionTable.h"
#include "Classes/widgets/CountryStrip.h"
#include "engine/label.h"

namespace ZR {

namespace {

void ReadCollection(const ink::Json& data) {
    KGlobalObject& game = Game();
    ReadRecords(data["soulDefInfo"], game.m_SoulDefInfos,
                {{"soulDefId", &SoulDefInfo::m_SoulDefId}});
    const ink::Json owned = data["soulCollectionInfo"];
    if (!HasBlock(owned)) return;
    game.m_UserSoulDefInfos.clear();
    if (owned.has("souls")) game.m_UserSoulDefInfos.push_back({owned.text("souls")});
}

std::vector<int> GetOwnedSouls() {
    const std::vector<UserSoulDefInfo>& owned = Game().m_UserSoulDefInfos;
    if (owned.empty() || owned.front().m_Souls.empty()) return {};
    return StringUtil::SplitNumbers(owned.front().m_Souls);
}

// CCSoulIllustrationsLayer is the manor's collection book: all souls of one kingdom, those dark
// that the player has never had.
class CCSoulIllustrationsLayer : public Screen {
  public:
    void UpdateJuXianZhuangTujianInfo(const std::string& text) {
        const ServerReply reply(text);
        if (!reply.Accept() || !reply.Data()) return m_Countries.Select(m_ShownCountry);
        m_ShownCountry = m_Countries.GetCountryNumber();
        ReadCollection(reply.Data());
        UpdateLayer();
    }

  private:
    void Initialization() override {
        m_Countries.Initialization(
            *m_pUpBar, m_Touches, {this, &CCSoulIllustrationsLayer::RequestJuXianZhuangTuJianInfo});
        const auto showSoul = [](int soulDefId) {
            Post(EVENT_SHOW_SOUL_INFO_LAYER, soulDefId, SOUL_INFO_OF_DEFINITION);
        };
        m_Souls.Initialization(*m_pDownBox, m_Touches, {"wuseka.png", 0.45f}, {this, showSoul});
        RequestJuXianZhuangTuJianInfo(m_Countries.GetCountryNumber());
    }

    void RequestJuXianZhuangTuJianInfo(int country) {
        ServerRequest(PACK_JUXIANZHUANG_TUJIAN_INFO, LookUp("getSoulCollectionForJuXianZhuang"))
            .User()
            .Add("country", country)
            .WithGuideStep()
            .Send();
    }

    void UpdateLayer() {
        const std::vector<int> owned = GetOwnedSouls();
        std::vector<CollectionCard::Entry> souls;
        for (const auto [id] : Game().m_SoulDefInfos) {
            souls.push_back({id, Tools::GetWuhunHeadImageNameByDefID(id),
                             Tools::GetWuhunNameByDefID(id, ""),
                             std::ranges::count(owned, id) > 0});
        }
        m_pWeiCollectionRate->setText(
            CollectionRateText(m_Countries.GetCountryNumber(), "武魂", owned.size(), souls.size()));
        m_Souls.Show(std::move(souls));
    }

    ink::Bound<ink::Sprite> m_pUpBar{Bind(), "m_pUpBar"};
    ink::Bound<ink::Sprite> m_pDownBox{Bind(), "m_pDownBox"};
    ink::Bound<ink::Label> m_pWeiCollectionRate{Bind(), "m_pWeiCollectionRate"};
    CountryStrip m_Countries;
    int m_ShownCountry = 1;
    CollectionTable m_Souls;
};

const bool registered = RegisterScreen<CCSoulIllustrationsLayer>({
    .name = "CCSoulIllustrationsLayer",
    .touch = {.priority = TOUCH_SCREEN, .swallows = false},
    .replies = {{PACK_JUXIANZHUANG_TUJIAN_INFO,
                 &CCSoulIllustrationsLayer::UpdateJuXianZhuangTujianInfo}},
    .replacesOlder = true,
});

}  // namespace

}  // namespace ZR

#include <algorithm>
#include <optional>

#include "Classes/Common/PopupActions.h"
#include "Classes/dispatch/ContinueGuide.h"
#include "Classes/dispatch/GameEventProcessCenter.h"
#include "Classes/dispatch/OneRequest.h"
#include "Classes/dispatch/Purse.h"
#include "Classes/dispatch/ScreenRegistry.h"
#include "Classes/dispatch/ServerReply.h"
#include "Classes/kernel/ServerConstants.h"
#include "Classes/kernel/Variables.h"
#include "Classes/records/Buildings.h"
#include "Classes/records/Find.h"
#include "Classes/records/PromptKinds.h"
#include "Classes/view/manor/SoulSprite.h"
#include "Classes/widgets/ListView.h"
#include "Classes/widgets/PromptHosts.h"

namespace ZR {

namespace {

constexpr int kColumns = 3;
constexpr float kGap = 10;
constexpr int kMostSlots = 999;  // whatever a reply says

// By InnRequest.
constexpr Act kCommands[] = {LookUp("getSoulInnForJuXianZhuang"), "giveUpSoulForJuXianZhuangInn",
                             "expansionPackForJuXianZhuang", "getSoulForJuXianZhuangInn",
                             "getSoulGoldForJuXianZhuangInn"};

// Null beyond the list.
SoulInnInfo* OfferAt(int slot) {
    return ElementAt(Game().m_SoulInnInfos, slot);
}

void ReadOffers(const ink::Json& data) {
    Game().m_SoulInnInfos.clear();
    ReadRecords(data["juXianZhuangSoulInfo"], Game().m_SoulInnInfos,
                {{"juXianZhuangSoulId", &SoulInnInfo::m_JuXianZhuangSoulId},
                 {"soulDefId", &SoulInnInfo::m_SoulDefId},
                 {"expiration", &SoulInnInfo::m_Expiration},
                 {"getSoulOfGoldPriceList", &SoulInnInfo::m_GetSoulOfGoldPriceList},
                 {"countDownOfExpiration", &SoulInnInfo::m_CountDownOfExpiration},
                 {"moneyPrice", &SoulInnInfo::m_MoneyPrice},
                 {"woodPrice", &SoulInnInfo::m_WoodPrice},
                 {"mineralPrice", &SoulInnInfo::m_MineralPrice}});
    ReadRecord(data, Game().m_pSoulInnBagInfo.Make(),
               {{"openSlotNeedGold", &SoulInnBagInfo::m_OpenSlotNeedGold},
                {"openSoulStorageNeedGold", &SoulInnBagInfo::m_OpenSoulStorageNeedGold}});
}

// CCSoulInnLayer is the manor's first tab: rooms in which souls wait a while to be recruited. The
// recruit dialog and the manor's prompts ask the player, and call it back for the chosen offer.
class CCSoulInnLayer : public Screen, public InnHost {
  public:
    void RequestJuXianZhuangKeZhanInfo(InnRequest request) override;
    const SoulInnInfo* GetChosenOffer() const override { return m_Chosen ? &*m_Chosen : nullptr; }
    void VacateChosenSlot() override;

    void UpdateJuXianZhuangKeZhanInfo(const std::string& text);
    void onExit() override;

  private:
    void Initialization() override;
    void TakeReply(InnRequest asked, const ink::Json& data);
    void UpdateLayer();
    ink::Ref<ink::Node> MakeSlot(int slot);
    void OnSlotTapped(int slot, SoulSprite::Button button);
    void Vacate(int slot);
    void CountDownCD(float);

    OneRequest<InnRequest> m_Request{*this};
    ink::Bound<ink::Sprite> m_pBgSprite{Bind(), "m_pBgSprite"};
    ink::Ref<ListView> m_pTableView;
    int m_OpenSlotCount = 0;
    bool m_HasLockedSlot = false;  // behind the open ones
    std::optional<SoulInnInfo> m_Chosen;
};

void CCSoulInnLayer::Initialization() {
    const ink::Size room = SoulSprite::GetSize();
    m_pTableView = ListView::Add(*m_pBgSprite, m_Touches,
                                 {.row = {m_pBgSprite->contentSize().width, room.height + kGap},
                                  .item = [this](int slot) { return MakeSlot(slot); },
                                  .place = {room.width / 2 + kGap, room.height / 2},
                                  .columns = kColumns,
                                  .step = room.width + kGap});
    RequestJuXianZhuangKeZhanInfo(InnRequest::List);
}

void CCSoulInnLayer::onExit() {
    if (m_Chosen) Post(EVENT_REMOVE_SOUL_INN_CHARGE_LAYER);
    Screen::onExit();
}

// --- The server ---------------------------------------------------------------------------------

void CCSoulInnLayer::RequestJuXianZhuangKeZhanInfo(InnRequest kind) {
    const SoulInnInfo offer = m_Chosen.value_or(SoulInnInfo{});
    const bool recruits = kind == InnRequest::Recruit || kind == InnRequest::RecruitForGold;
    ServerRequest request(PACK_JUXIANZHUANG_KEZHAN_INFO, kCommands[int(kind)]);
    request.User();
    if (recruits) request.Add("soulDefId", offer.m_SoulDefId);
    if (recruits || kind == InnRequest::GiveUp)
        request.Add("juXianZhuangSoulId", offer.m_JuXianZhuangSoulId);
    m_Request.Send(kind, request);
}

void CCSoulInnLayer::UpdateJuXianZhuangKeZhanInfo(const std::string& text) {
    const InnRequest asked = m_Request.Finish();
    const ServerReply reply(text);
    if (reply.Accept() && (reply.Data() || asked != InnRequest::List))
        return TakeReply(asked, reply.Data());
    if (reply.IsReadable()) return CloseUnlessShown(GetFramePanel());

    GameEventProcessCenter::RemoveScreen("CCAstrologyLayer");
    ContinueGuide();
}

void CCSoulInnLayer::TakeReply(InnRequest asked, const ink::Json& data) {
    switch (asked) {
        case InnRequest::GiveUp:
            return VacateChosenSlot();
        case InnRequest::List:
            ReadOffers(data);
            UpdateLayer();
            break;
        case InnRequest::OpenSlot:
            ReadPurse(data, {kUserGold});
            ReadRecord(data, Game().m_pSoulInnBagInfo.Make(),
                       {{"openSlotNeedGold", &SoulInnBagInfo::m_OpenSlotNeedGold}});
            ++Game().m_pJuxianzhuang.Make().m_Slot;
            UpdateLayer();
            Post(EVENT_UPDATE_BASE_INFO);
            break;
        case InnRequest::Recruit:
        case InnRequest::RecruitForGold:
            if (asked == InnRequest::Recruit) {
                ReadPurse(data, {kUserMoney, kUserWood, kUserMineral});
            } else {
                ReadPurse(data, {kUserGold});
            }
            Post(EVENT_UPDATE_BASE_INFO);
            Post(EVENT_REMOVE_SOUL_INN_CHARGE_LAYER);
            Post(EVENT_SHOW_ASTROLOGY_PROMPT_LAYER, ASTROLOGY_PROMPT_SOUL_COLLECTED);
            break;
    }
    ContinueGuide();
}

// --- The rooms ----------------------------------------------------------------------------------

void CCSoulInnLayer::UpdateLayer() {
    const int limit = std::clamp(GetConstants().m_JuXianZhuangSoulSlotLimit, 0, kMostSlots);
    m_OpenSlotCount = std::clamp(Game().m_pJuxianzhuang.Make().m_Slot, 0, limit);
    m_HasLockedSlot = m_OpenSlotCount < limit;

    Tools::RunLayerShowUpAction(GetFramePanel());
    // An inn without any room still has a row for its offers.
    m_pTableView->Show(limit == 0 ? kColumns : m_OpenSlotCount + m_HasLockedSlot);
    schedule(&CCSoulInnLayer::CountDownCD);
}

ink::Ref<ink::Node> CCSoulInnLayer::MakeSlot(int slot) {
    const SoulSprite::Handler tapped{
        this, [this, slot](SoulSprite::Button button) { OnSlotTapped(slot, button); }};
    const SoulInnInfo* offer = OfferAt(slot);
    if (offer && offer->m_SoulDefId != 0) return SoulSprite::SpriteModelSoulFile(*offer, tapped);
    if (offer || slot < m_OpenSlotCount) return SoulSprite::SpriteModelOpenFile();
    return m_HasLockedSlot ? SoulSprite::SpriteModelNotOpenFile(tapped) : nullptr;
}

void CCSoulInnLayer::OnSlotTapped(int slot, SoulSprite::Button button) {
    PlayClick();
    if (button == SoulSprite::Button::Open)
        return Post(EVENT_SHOW_ASTROLOGY_PROMPT_LAYER, ASTROLOGY_PROMPT_OPEN_INN_SLOT, slot);

    const SoulInnInfo* offer = OfferAt(slot);
    if (!offer) return;
    m_Chosen = *offer;
    Game().m_SoulSpriteIndex = slot;
    SetVariable("SoulInnSoulDefId", offer->m_SoulDefId);
    SetVariable("JuXianZhuangSoulId", offer->m_JuXianZhuangSoulId);
    if (button == SoulSprite::Button::Head) {
        Post(EVENT_SHOW_SOUL_INFO_LAYER, offer->m_SoulDefId, SOUL_INFO_OF_DEFINITION);
    } else if (button == SoulSprite::Button::Charge) {
        Post(EVENT_SHOW_SOUL_INN_CHARGE_LAYER);
    } else {
        Post(EVENT_SHOW_ASTROLOGY_PROMPT_LAYER, ASTROLOGY_PROMPT_DISCARD_SOUL, slot);
    }
}

void CCSoulInnLayer::VacateChosenSlot() {
    if (m_Chosen) Vacate(Game().m_SoulSpriteIndex);
}

void CCSoulInnLayer::Vacate(int slot) {
    SoulInnInfo* offer = OfferAt(slot);
    if (!offer) return;
    offer->m_SoulDefId = 0;
    m_pTableView->ReloadItem(slot);
}

// For all offers, also those out of view.
void CCSoulInnLayer::CountDownCD(float) {
    for (int slot = 0; SoulInnInfo* offer = OfferAt(slot); ++slot) {
        if (offer->m_SoulDefId == 0) continue;
        if (offer->m_CountDownOfExpiration.IsOver()) {
            Vacate(slot);
            continue;
        }
        auto* room = dynamic_cast<SoulSprite*>(m_pTableView->GetItem(slot));
        if (room) room->ShowTimeLeft(offer->m_CountDownOfExpiration.SecondsLeft());
    }
}

const bool registered = RegisterScreen<CCSoulInnLayer>({
    .name = "CCSoulInnLayer",
    .touch = {.priority = TOUCH_SCREEN, .swallows = false},
    .replies = {{PACK_JUXIANZHUANG_KEZHAN_INFO, &CCSoulInnLayer::UpdateJuXianZhuangKeZhanInfo}},
    .replacesOlder = true,
});

}  // namespace

}  // namespace ZR

#include "Classes/view/card_packs/CCTearPackLayer.h"

#include <algorithm>

#include "Classes/Common/LabelTools.h"
#include "Classes/Common/PopupActions.h"
#include "Classes/dispatch/ContinueGuide.h"
#include "Classes/dispatch/HomeHosts.h"
#include "Classes/dispatch/Purse.h"
#include "Classes/dispatch/ScreenRegistry.h"
#include "Classes/dispatch/ServerReply.h"
#include "Classes/records/Find.h"
#include "Classes/records/SoulInfo.h"
#include "Classes/widgets/MessageWindow.h"

namespace ZR {

namespace {

constexpr float kScaleBehind = 0.5f;
constexpr int kBestStarsOfSilver = 3;

// By Request.
constexpr Act kCommands[] = {LookUp("getCardPackInfo"), "cardPackReward", "buyCardPack",
                             "buyCardPack"};

const bool registered = RegisterScreen<CCTearPackLayer>({
    .name = "CCTearPackLayer",
    .touch = {.priority = TOUCH_DIALOG},
    .replies = {{PACK_TEAR_PACK_INFO, &CCTearPackLayer::UpdateTearPackInfo}},
    .events = {{EVENT_UPDATE_BASE_MENU, &CCTearPackLayer::UpdatePlayer}},
    .replacesOlder = true,
});

}  // namespace

CCTearPackLayer::CCTearPackLayer() {
    for (std::size_t i = 0; i < m_RewardTipLables.size(); ++i)
        Bind().member("m_pRewardTip" + std::to_string(i + 1) + "Lable", m_RewardTipLables[i]);
    for (int i = 0; i < kKinds; ++i) {
        const std::string pack = "m_pPack" + std::to_string(i + 1);
        Bind().member(pack, m_Packs[i]);
        Bind().member(pack + "TipLable", m_PackTipLables[i]);
    }

    const auto buy = [this](Request kind) {
        return WithClick([this, kind] {
            if (m_IsTap) RequestTearPackInfo(kind);
        });
    };
    Bind().control("OnControlButtonBuy1Click", {this, buy(Request::BuyOne)});
    Bind().control("OnControlButtonBuy2Click", {this, buy(Request::BuyTen)});
    Bind().control("OnControlButtonOK", {this, &CCTearPackLayer::OnControlButtonOK});
    Bind().menuItem("OnMenuItemClose", {this, &CCTearPackLayer::OnMenuItemClose});
}

void CCTearPackLayer::Initialization() {
    for (const auto& button : {m_pControlButtonBuy1, m_pControlButtonBuy2, m_pControlButtonOK})
        Tools::FitButton(*button);

    for (int i = 0; i < kKinds; ++i) {
        m_Packs[i]->setOpacityPassedOn(true);
        if (i > 0) m_Packs[i]->setScale(kScaleBehind);
    }
    m_pCarousel = ink::make<Carousel>(
        std::vector<ink::Ref<ink::Node>>(m_Packs.begin(), m_Packs.end()),
        Carousel::Options{.places = {{1, 3}, {kScaleBehind, 2, 1}, {kScaleBehind, 1, 2}},
                          .stopped = {this, &CCTearPackLayer::UpdateBuyInfo}});
    m_FrontRect = m_Packs[0]->boundingBox();
    m_pTear->Measure(m_FrontRect.size.height);
    m_pCards->Measure({this, [this] { UpdateNextStepTip(Step::Shown); }});
    RequestTearPackInfo(Request::Info);
}

// --- The server ---------------------------------------------------------------------------------

void CCTearPackLayer::RequestTearPackInfo(Request kind) {
    const int pack = m_pCarousel->GetFront();
    const bool buys = kind == Request::BuyOne || kind == Request::BuyTen;
    ServerRequest request(PACK_TEAR_PACK_INFO, kCommands[int(kind)]);
    request.User().WithGuideStep();
    if (buys) request.Add("type", kind == Request::BuyOne ? 1 : 2);
    if (kind != Request::Info) request.Add("cardPackDefId", pack + 1);
    if (m_Request.Send(kind, request)) m_AskedPack = pack;
}

void CCTearPackLayer::UpdateTearPackInfo(const std::string& text) {
    const Request asked = m_Request.Finish();
    const ServerReply reply(text);
    const ServerReply::Failure failure{.offersGold = true, .tellsCode = false};
    const bool buys = asked == Request::BuyOne || asked == Request::BuyTen;
    if (!(buys ? reply.Accept(failure) : reply.AcceptData(failure))) {
        if (asked == Request::Info && reply.IsReadable() && !reply.HasCode()) ContinueGuide();
        if (asked == Request::Open && reply.HasCode() && !reply.Succeeded()) BeginTear();
        return CloseUnlessShown(m_pBgSprite.get());
    }
    if (asked == Request::Info) return ReadPackInfo(reply.Data());
    if (asked == Request::Open) return ReadCards(reply.Data());
    ReadPurchase(reply.Data());
}

void CCTearPackLayer::ReadPackInfo(const ink::Json& data) {
    ReadRecords(data["cardPackInfo"], m_PacketDataVec,
                {{"cardPackId", &PacketData::m_CardPackId},
                 {"cardPackDefId", &PacketData::m_CardPackDefId},
                 {"amount", &PacketData::m_Amount}});
    for (const ink::Json& kind : data["cardPackDefInfo"]) {
        for (PacketData& pack : m_PacketDataVec) {
            if (pack.m_CardPackDefId == kind.integer("cardPackDefId"))
                pack.m_GoldPrice = kind.integer("goldPrice");
        }
    }
    std::ranges::stable_sort(m_PacketDataVec, {}, &PacketData::m_CardPackDefId);
    ReadRecords(data["vipCardPackReward"], m_VipCardPackRewards,
                {{"cardPackDefId", &VipCardPackReward::m_CardPackDefId},
                 {"amount", &VipCardPackReward::m_Amount}});

    UpdateLoginPrizeInfo();
    UpdatePackInfo();
    UpdateBuyInfo();
    Tools::RunLayerShowUpAction(m_pBgSprite.get());
    ContinueGuide();
}

void CCTearPackLayer::ReadPurchase(const ink::Json& data) {
    ReadPurse(data, {kUserGold});
    if (PacketData* pack = ElementAt(m_PacketDataVec, m_AskedPack))
        ReadRecord(data, *pack, {{"amount", &PacketData::m_Amount}});
    Post(EVENT_UPDATE_BASE_INFO);
    UpdatePackInfo();
}

void CCTearPackLayer::ReadCards(const ink::Json& data) {
    if (m_Step != Step::Torn) return;
    // Not before: one that is put down untorn, or can't be opened, is still held.
    if (PacketData* pack = ElementAt(m_PacketDataVec, m_AskedPack)) --pack->m_Amount;
    std::vector<CardData> drawn;
    ReadRecords(data, drawn,
                {{"cardPackDefId", &CardData::m_CardPackDefId},
                 {"soulEquipmentDefId", &CardData::m_SoulEquipmentDefId},
                 {"status", &CardData::m_Status},
                 {"soulDefId", &CardData::m_SoulDefId},
                 {"stars", &CardData::m_Stars},
                 {"attack", &CardData::m_Attack},
                 {"defense", &CardData::m_Defense},
                 {"money", &CardData::m_Money},
                 {"wood", &CardData::m_Wood},
                 {"mineral", &CardData::m_Mineral}});
    for (const CardData& card : drawn) {
        if (card.m_Status) {  // a weapon: the city's bar shows its owner's best one
            auto* owner = FindBy(Game().m_SoulInfos, &SoulInfo::m_SoulDefId, card.m_SoulDefId);
            if (owner) owner->m_MaxWeaponStar = std::max(owner->m_MaxWeaponStar, card.m_Stars);
            continue;
        }
        Earn(&PlayerData::m_Money, card.m_Money);
        Earn(&PlayerData::m_Wood, card.m_Wood);
        Earn(&PlayerData::m_Mineral, card.m_Mineral);
    }
    Post(EVENT_UPDATE_BASE_MENU);
    RevealCards(std::move(drawn));
}

// --- What is shown ------------------------------------------------------------------------------

std::string CCTearPackLayer::GetMetalName(int pack) {
    constexpr const char* names[kKinds] = {"白银", "黄金", "白金"};
    return names[pack];
}

// Under the heading the best pack comes first.
void CCTearPackLayer::UpdateLoginPrizeInfo() {
    m_ShownVipLevel = GetPlayerData().m_VipLevel;
    m_RewardTipLables[0]->setText("你是VIP-" + std::to_string(m_ShownVipLevel) +
                                  "用户，每日登陆可获得:");
    for (int i = 0; i < kKinds; ++i) {
        const VipCardPackReward* daily = ElementAt(m_VipCardPackRewards, i);
        m_RewardTipLables[kKinds - i]->setText(
            GetMetalName(i) + "武器包x" + std::to_string(daily ? daily->m_Amount : 0) +
            "(一定几率获得" + std::to_string(kBestStarsOfSilver + i) + "☆武器)");
    }
}

// Another VIP level brings other packs each day.
void CCTearPackLayer::UpdatePlayer() {
    UpdatePackInfo();
    if (m_ShownVipLevel != GetPlayerData().m_VipLevel) RequestTearPackInfo(Request::Info);
}

void CCTearPackLayer::UpdatePackInfo() {
    Tools::WriteInPurse(*m_pOwnGoldLable, GetPlayerData().m_Gold);
    for (int i = 0; i < kKinds; ++i) {
        if (const PacketData* pack = ElementAt(m_PacketDataVec, i))
            m_PackTipLables[i]->setText("X" + std::to_string(pack->m_Amount));
    }
}

void CCTearPackLayer::UpdateBuyInfo() {
    const PacketData* pack = ElementAt(m_PacketDataVec, m_pCarousel->GetFront());
    const int price = pack ? pack->m_GoldPrice : -1;
    m_pBuyTipLable1->setText(std::to_string(price) + "元宝");
    m_pBuyTipLable2->setText(std::to_string(price * 10) + "元宝(买十赠一)");
}

void CCTearPackLayer::ShowBuyOneCardView(const PacketData& pack) {
    ShowConfirmView(*this,
                    "您的" + GetMetalName(m_pCarousel->GetFront()) +
                        "武器包剩余数量不足，是否花费" + std::to_string(pack.m_GoldPrice) +
                        "元宝购买1个?",
                    {this, [this] { RequestTearPackInfo(Request::BuyOne); }});
}

void CCTearPackLayer::OnMenuItemClose() {
    ClosePanel(m_pBgSprite.get());
    int held = 0;
    for (const PacketData& pack : m_PacketDataVec)
        held += pack.m_Amount;
    if (held < 1) ClearActivityMark(ACTIVITY_CARD_PACKS);
    ContinueGuide();
}

}  // namespace ZR

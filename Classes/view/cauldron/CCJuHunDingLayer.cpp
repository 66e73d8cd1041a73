#include "Classes/view/cauldron/CCJuHunDingLayer.h"

#include <algorithm>

#include "Classes/Common/PopupActions.h"
#include "Classes/dispatch/ContinueGuide.h"
#include "Classes/dispatch/GameEventProcessCenter.h"
#include "Classes/dispatch/Purse.h"
#include "Classes/dispatch/ScreenRegistry.h"
#include "Classes/dispatch/ServerReply.h"
#include "Classes/kernel/ServerConstants.h"
#include "Classes/view/cauldron/DrawnSoul.h"

namespace ZR {

namespace {

constexpr std::array<const char*, kRegionCount> kRegionNames{"幽州", "凉州", "并州", "冀州", "青州",
                                                             "司隶", "兖州", "豫州", "徐州", "益州",
                                                             "荆州", "扬州", "交州"};

// By CauldronRequest.
constexpr Act kCommands[] = {LookUp("getSearchSoulMap"), "getSoulForJuHunDing",
                             "getSoulGoldForJuHunDing", LookUp("getSoulGoldPriceForJuHunDing")};

constexpr int kSoulBagFull = 641001;
constexpr int kGuideDrawsSoul = 1020;
constexpr float kTapSlack = 10;  // whole points

int GetSummonCost() {
    return GetConstants().m_JuhundingGetSoulConsumeHp;
}

const bool registered = RegisterScreen<CCJuHunDingLayer>({
    .name = "CCJuHunDingLayer",
    .replies = {{PACK_JUHUNDING, &CCJuHunDingLayer::UpdateCountryID}},
    .events = {{EVENT_UPDATE_HP_INFO, &CCJuHunDingLayer::ShowStamina}},
    .replacesOlder = true,
});

}  // namespace

JuHunDingCountry::JuHunDingCountry(const WorldTitleInfo& info, int number)
    : WorldTitleCountry(info, "zh-mingzi_normal.png"), m_Number(number) {
    addChild(ink::Sprite::create(RegionNamePicture(number)));
}

std::string JuHunDingCountry::GetCountryName() const {
    return kRegionNames.at(m_Number);
}

void JuHunDingCountry::updateBg(int type) {
    if (type >= 0 && type <= 2) GetBgSprite()->setPicture("map-house.png");
}

CCJuHunDingLayer::CCJuHunDingLayer() {
    m_Countries.BindMarkers(Bind());
    Bind().menuItem("OnMenuItemEnterCountry", {this, &CCJuHunDingLayer::OnMenuItemEnterCountry});
    BindClose("OnMenuItemClose", m_pBgSprite);
    Bind().control("onControlButtonReturnHome",
                   {this, WithClick([] { Post(EVENT_SHOW_BASE_SCENCE); })});
}

void CCJuHunDingLayer::Initialization() {
    m_pNeedHp->setText("您每次招魂需要消耗体力" + std::to_string(GetSummonCost()) + "点");
    RequestJuHunDingInfo(CauldronRequest::Map);
}

// --- The server ---------------------------------------------------------------------------------

void CCJuHunDingLayer::RequestJuHunDingInfo(CauldronRequest kind) {
    ServerRequest request(PACK_JUHUNDING, kCommands[int(kind)]);
    request.User();
    if (kind == CauldronRequest::Summon || kind == CauldronRequest::SummonForGold)
        request.Add("castleDefId", GetCastleDefId());
    if (kind != CauldronRequest::GoldPrice) request.Add("vipLevel", GetPlayerData().m_VipLevel);
    m_Request.Send(kind, request);
}

void CCJuHunDingLayer::UpdateCountryID(const std::string& text) {
    const CauldronRequest asked = m_Request.Finish();
    const ServerReply reply(text);
    if (reply.Succeeded() && reply.Data()) {
        TakeReply(asked, reply.Data());
        ContinueGuide();
    } else {
        TellFailure(asked, reply);
    }
    CloseUnlessShown(m_pBgSprite.get());
}

void CCJuHunDingLayer::TakeReply(CauldronRequest asked, const ink::Json& data) {
    if (asked == CauldronRequest::Map) {
        if (ReadWorldTitleInfos(data)) UpdateLayer();
    } else if (asked == CauldronRequest::GoldPrice) {
        GetDrawnSoul().m_Gold = data.integer("gold");
        AskAtHome(HOME_PROMPT_SUMMON_FOR_GOLD, HOME_OK_SUMMON_AT_TOLD_PRICE);
    } else {
        ReadDrawnSoul(data);
        Post(EVENT_SHOW_SOUL_PROMPT_LAYER, 0);
    }
}

void CCJuHunDingLayer::TellFailure(CauldronRequest asked, const ServerReply& reply) {
    if (reply.Code() == ServerReply::SHORT_OF_STAMINA && asked != CauldronRequest::GoldPrice) {
        if (GetDrawnSoul().m_Gold == 0) return RequestJuHunDingInfo(CauldronRequest::GoldPrice);
        return AskAtHome(HOME_PROMPT_SUMMON_FOR_GOLD, HOME_OK_SUMMON_FOR_GOLD);
    }
    if (reply.Code() == kSoulBagFull)
        return AskAtHome(HOME_PROMPT_SOUL_BAG_FULL, HOME_OK_LEAVE_CAULDRON);
    if (reply.Code() == kGuideDrawsSoul && Game().m_GuideMode)
        return Post(EVENT_SHOW_SOUL_PROMPT_LAYER, 0);

    reply.Accept({.offersGold = true});
    if (reply.IsReadable()) return;
    Tools::RunLayerCloseAction(m_pBgSprite.get(), this);
    ContinueGuide();
}

// --- The map ------------------------------------------------------------------------------------

void CCJuHunDingLayer::UpdateLayer() {
    const std::vector<WorldTitleInfo>& regions = Game().m_WorldTitleInfos;
    m_Countries.RemoveCards();
    for (int i = 0; i < std::min(int(regions.size()), kRegionCount); ++i)
        m_Countries.AddCard(*m_pBgSprite, ink::make<JuHunDingCountry>(regions[i], i));
    ShowStamina();
    Tools::RunLayerShowUpAction(m_pBgSprite.get());
}

void CCJuHunDingLayer::ShowStamina() {
    m_pCanUserSoulPoint->setText("您的当前体力为:" + std::to_string(GetPlayerData().m_Hp) + "点");
}

void CCJuHunDingLayer::OnMenuItemEnterCountry() {
    PlayClick();
    addChild(GameEventProcessCenter::LoadCCNode("CCLevelLayer"));
}

JuHunDingCountry* CCJuHunDingLayer::GC_GetJuHunDingCountry(int index) const {
    return static_cast<JuHunDingCountry*>(m_Countries.Card(index));
}

bool CCJuHunDingLayer::GC_TouchJuHunDingCountry(int index, const ink::Touch* touch) {
    return m_Countries.SelectIfAt(index, touch->location());
}

bool CCJuHunDingLayer::ccTouchBegan(ink::Touch* touch) {
    m_Countries.SelectAt(touch->location());
    return true;
}

void CCJuHunDingLayer::ccTouchMoved(ink::Touch* touch) {
    if (HasStrayed(*touch, kTapSlack)) m_Countries.Select(nullptr);
}

void CCJuHunDingLayer::ccTouchEnded(ink::Touch*) {
    const auto* card = static_cast<JuHunDingCountry*>(m_Countries.Selected());
    if (!card || IsClosing()) return;
    PlayClick();
    m_Chosen = card->GetInfo();
    m_CountryName = card->GetCountryName();
    const int waitingSoul = GetDrawnSoul().m_SoulDefId;
    if (waitingSoul != 0 && !Game().m_GuideMode) {
        Post(EVENT_SHOW_SOUL_PROMPT_LAYER, waitingSoul);
    } else if (IsEnough(&PlayerData::m_Hp, GetSummonCost())) {
        AskAtHome(HOME_PROMPT_SUMMON_COST, HOME_OK_SUMMON);
    } else if (Game().m_GuideMode) {
        RequestJuHunDingInfo(CauldronRequest::SummonForGold);
    } else {
        Post(EVENT_SHOW_PLAYER_INFO_OPERATE_LAYER);
    }
}

}  // namespace ZR

#include "Classes/view/formation/CCPushStoneLayer.h"

#include <algorithm>
#include <utility>

#include "Classes/Common/CCSimpleAudioEngine.h"
#include "Classes/Common/LabelTools.h"
#include "Classes/Common/PopupActions.h"
#include "Classes/dispatch/ContinueGuide.h"
#include "Classes/dispatch/HomeHosts.h"
#include "Classes/dispatch/ScreenRegistry.h"
#include "Classes/dispatch/ServerReply.h"
#include "Classes/kernel/Variables.h"
#include "Classes/records/ReadRecord.h"

namespace ZR {

namespace {

const bool registered = RegisterScreen<CCPushStoneLayer>({
    .name = "CCPushStoneLayer",
    .replies = {{PACK_PUSH_STONE_INFO, &CCPushStoneLayer::UpdatePushStoneInfo}},
    .replacesOlder = true,
});

ServerRequest MakeRequest(Act act) {
    return ServerRequest(PACK_PUSH_STONE_INFO, act).User();
}

PushStoneInitInfo& Storage() {
    return Game().m_pPushStoneInitInfo.Make();
}

// False when the list of statues is broken off by an entry that says nothing.
bool ReadStoragePage(const ink::Json& data) {
    PushStoneInitInfo& page = Storage();
    if (!ReadStored(data["pageStoneFighterInfo"], page.m_PageStoneFighterInfo,
                    {{"stoneFighterId", &PushStoneInfo::m_StoneFighterId},
                     {"level", &PushStoneInfo::m_Level},
                     {"stoneFighterDefId", &PushStoneInfo::m_StoneFighterDefId}}))
        return false;
    ReadPageInfo(data, page);
    page.m_StoneFighterCount = data["pageInfo"].integer("stoneFighterCount");
    return true;
}

}  // namespace

CCPushStoneLayer::CCPushStoneLayer() {
    BindButtons();

    for (const char* sound : {kStoneUpSound, kStoneDownSound})
        Audio().preloadEffect(sound);
}

void CCPushStoneLayer::BindButtons() {
    ink::Bindings& names = Bind();
    const auto item = [&](const char* name, auto action, void (*sound)() = PlayClick) {
        names.menuItem(name, {this, WithClick(action, sound)});
    };
    const auto control = [&](const char* name, auto action) {
        names.control(name, {this, WithClick(action)});
    };
    item("OnMenuItemTurnLeft", [this] { TurnPage(-1); });
    item("OnMenuItemTurnRight", [this] { TurnPage(1); });
    item("OnMenuItemCancelOperation", [this] { resetStoneAndPosition(); });
    item("OnMenuItemGoToStrong", [this] { OnMenuItemGoToStrong(); });
    item(
        "OnMenuItemCloseStoneDetailBg", [this] { CloseDetail(); }, PlayClose);
    item(
        "OnMenuItemClose", [this] { Close(); }, PlayClose);
    control("onControlButtonReturn", [this] { Close(); });
    control("onControlButtonAdd", [this] { BeginMode(PUSH_STONE_MODE_ADD); });
    control("onControlButtonReplace", [this] { BeginMode(PUSH_STONE_MODE_REPLACE); });
    control("onControlButtonView", [this] { onControlButtonView(); });
    control("onControlButtonDiscard", [this] { onControlButtonDiscard(); });
    control("onControlButtonCloseFuction", [this] { resetStoneAndPosition(); });
    control("onControlButtonUnder",
            [this] { RequestForSelected(PUSH_STONE_REQ_UNDER, "deleteStoneFighter"); });
}

void CCPushStoneLayer::Initialization() {
    for (const auto& button :
         {m_pControlButtonAdd, m_pControlButtonReplace, m_pControlButtonView, m_pControlButtonClose,
          m_pControlButtonUnder, m_pControlButtonDisCard, m_pControlButtonReturn}) {
        Tools::FitButton(*button, 15);
    }
    m_Request.Send(PUSH_STONE_REQ_INFO,
                   MakeRequest(LookUp("getStoneFighterInfo")).Add("pageSize", Formation::kSlots));
}

void CCPushStoneLayer::onExit() {
    for (const char* sound : {kStoneUpSound, kStoneDownSound})
        Audio().unloadEffect(sound);
    Screen::onExit();
}

// --- Requests -----------------------------------------------------------------------------------

bool CCPushStoneLayer::RequestForSelected(Request kind, Act act) {
    return m_Selected &&
           m_Request.Send(kind, MakeRequest(act).Add("stoneFighterId", GetSelected().id));
}

bool CCPushStoneLayer::RequestDrop(Place target) {
    const bool isNew = m_Selected->isStored;
    const Formation::Statue* replaced = m_Board.GetFormation().StatueAt(target);
    ServerRequest request = MakeRequest(isNew ? "addStoneFighter" : "moveStoneFighter");
    request.Add("stoneFighterId", GetSelected().id)
        .Add("x", ColumnOfCell(target.number))
        .Add("y", RowOfCell(target.number))
        .Add("replaceStoneFighterId", replaced ? replaced->id : "");
    if (isNew) request.WithGuideStep();
    return m_Request.Send(isNew ? PUSH_STONE_REQ_ADD : PUSH_STONE_REQ_MOVE, request);
}

// A selected statue must not go with its page.
void CCPushStoneLayer::TurnPage(int step) {
    const bool isAtEnd = step < 0 ? m_PageId <= 1 : m_PageId >= Storage().m_TotalPages;
    const bool isBusy = m_pFunctionSpriteBg->isVisible() || (m_Selected && m_Selected->isStored);
    if (!isAtEnd && !isBusy && !m_Request.IsWaiting()) RequestPage(m_PageId + step);
}

void CCPushStoneLayer::RequestPage(int page) {
    m_AskedPageId = page;
    m_Request.Send(PUSH_STONE_REQ_PAGE, MakeRequest(LookUp("getStoneFighterInfoByPage"))
                                            .Add("pageId", m_AskedPageId)
                                            .Add("pageSize", Formation::kSlots));
}

// --- Replies ------------------------------------------------------------------------------------

void CCPushStoneLayer::UpdatePushStoneInfo(const std::string& text) {
    if (!m_Request.IsWaiting()) return;
    const Request asked = m_Request.Finish();
    const bool wasDrop = asked == PUSH_STONE_REQ_ADD || asked == PUSH_STONE_REQ_MOVE;
    const ServerReply reply(text, ServerReply::CODE_OPTIONAL);
    if (!reply.Accept()) {
        if (!reply.IsReadable()) ContinueGuide();
        if (wasDrop) m_Board.Exchange(m_DropTarget, m_DropSource);
        return CloseUnlessShown(GetStoneBg());
    }
    if (reply.HasCode() && reply.Data()) {
        TakeData(asked, reply.Data());
        ContinueGuide();
    }
    if (!GetStoneBg()->isVisible()) {
        Post(EVENT_SHOW_TIP_MSG, kBadNetwork);
        return CloseUnlessShown(GetStoneBg());
    }
    if (wasDrop) ContinueGuide();
    const bool wasAdded =
        asked == PUSH_STONE_REQ_ADD && !m_Board.GetFormation().StatueAt(m_DropSource);
    const bool wasDiscarded = asked == PUSH_STONE_REQ_DISCARD && m_Selected && m_Selected->isStored;
    if (asked == PUSH_STONE_REQ_UNDER && m_Selected) BattleStontMoveToHelpBlock();
    if (asked == PUSH_STONE_REQ_DISCARD && m_Selected) RemoveStone();
    if (!wasAdded && !wasDiscarded) return;
    --Storage().m_StoneFighterCount;
    if (!Game().m_GuideMode) RequestPage(m_PageId);  // those behind it have moved up
}

void CCPushStoneLayer::TakeData(Request asked, const ink::Json& data) {
    if (asked == PUSH_STONE_REQ_DETAIL) return OpenDetail(data);
    if (asked != PUSH_STONE_REQ_INFO && asked != PUSH_STONE_REQ_PAGE) return;
    const int page = PageToShow(data, m_AskedPageId);
    if (page != m_AskedPageId) return RequestPage(page);
    if (!ReadStoragePage(data)) return;
    if (asked == PUSH_STONE_REQ_INFO) {
        Storage().m_MoneyPrice = data.text("moneyPrice");
        m_Board.ShowGround(Storage().m_MoneyPrice);
        Tools::RunLayerShowUpAction(GetStoneBg());
    }
    m_Board.ShowPage(Storage().m_PageStoneFighterInfo, m_AskedPageId - m_PageId);
    m_PageId = m_AskedPageId;
    ShowPageNumber();
}

void CCPushStoneLayer::ShowPageNumber() {
    m_pPageNumber->setText(std::to_string(Storage().m_PageId) + "/" +
                           std::to_string(Storage().m_TotalPages));
}

// It may need another page.
void CCPushStoneLayer::BattleStontMoveToHelpBlock() {
    PushStoneInitInfo& storage = Storage();
    const int pagesNeeded = storage.m_StoneFighterCount++ / Formation::kSlots + 1;
    storage.m_TotalPages = std::max(storage.m_TotalPages, pagesNeeded);
    ShowPageNumber();

    const Place cell = *std::exchange(m_Selected, std::nullopt);
    if (const std::optional<Place> slot = m_Board.GetFormation().FindFreeSlot()) {
        m_Board.Exchange(cell, *slot);
    } else {
        m_Board.Remove(cell);  // it is on a later page
    }
    resetStoneAndPosition();
}

void CCPushStoneLayer::RemoveStone() {
    m_Board.Remove(*std::exchange(m_Selected, std::nullopt));
    resetStoneAndPosition();
}

// --- The detail panel, and leaving --------------------------------------------------------------

void CCPushStoneLayer::OpenDetail(const ink::Json& data) {
    PushStoneDetailInfo& info = Game().m_pPushStoneDetailInfo.Make();
    ReadRecord(data, info,
               {{"level", &PushStoneDetailInfo::m_Level},
                {"attack", &PushStoneDetailInfo::m_Attack},
                {"defense", &PushStoneDetailInfo::m_Defense},
                {"hpMax", &PushStoneDetailInfo::m_HpMax},
                {"stoneFighterSkillDefId", &PushStoneDetailInfo::m_StoneFighterSkillDefId}});
    m_Detail.Show(m_StoneFighterDefId, info);
    CoverButtons(true);
}

void CCPushStoneLayer::CloseDetail() {
    m_Detail.Hide();
    CoverButtons(false);
}

// They serve themselves, and would answer through the detail panel.
void CCPushStoneLayer::CoverButtons(bool isCovered) {
    m_pCloseMenu->setTouchesRefused(isCovered);
    m_pPageMenu->setTouchesRefused(isCovered);
    m_pControlButtonReturn->setTouchesRefused(isCovered);
}

void CCPushStoneLayer::OnMenuItemGoToStrong() {
    SetVariable("StoneStrong", 1);
    Post(EVENT_SHOW_STRONG_LAYER);
    Close();
}

void CCPushStoneLayer::Close() {
    if (m_pFunctionSpriteBg->isVisible()) return;
    m_Board.GetFormation().WriteGround();
    if (auto* home = GameEventProcessCenter::FindScreen<CityHost>()) home->ShowBaseHomeStone();
    Tools::RunLayerCloseAction(GetStoneBg(), this);
}

}  // namespace ZR

/*
 * Asks the server for a region's stages, and shows them as a list under one of two tabs. Replies
 * are parsed into the global game object, from which ChangeTableView builds a new list, so a list
 * never holds stage data of its own here. The common reply has to come first, because it also
 * fills the bosses that the special tab lists; the special reply adds their ratings. Touches go to
 * the list through a forwarder before the screen gets them.
 */
#include "Classes/view/campaign/CCLevelLayer.h"

#include <algorithm>
#include <array>
#include <cmath>

#include "Classes/Common/GuideTools.h"
#include "Classes/Common/LabelTools.h"
#include "Classes/Common/PopupActions.h"
#include "Classes/Common/SpriteTools.h"
#include "Classes/dispatch/BattleStart.h"
#include "Classes/dispatch/ContinueGuide.h"
#include "Classes/dispatch/ScreenRegistry.h"
#include "Classes/dispatch/ServerReply.h"
#include "Classes/dispatch/ServerRequest.h"
#include "Classes/kernel/Variables.h"
#include "Classes/view/campaign/StageReply.h"
#include "Classes/view/campaign/StageRows.h"

namespace ZR {

namespace {

// In the order of the region's number, which counts from 1: region 3 takes kTitles[2]. Moving an
// entry gives a region the wrong title.
constexpr std::array<const char*, kRegionCount> kTitles{
    "bt-youzhou.png",  "bt-liangzhou.png", "bt-bingzhou.png", "bt-jizhou.png", "bt-qingzhou.png",
    "bt-sili.png",     "bt-yanzhou.png",   "bt-yuzhou.png",   "bt-xuzhou.png", "bt-yizhou.png",
    "bt-jingzhou.png", "bt-yangzhou.png",  "bt-jiaozhou.png"};

// Nothing reads the value; initialising it is what makes the screen known under its name.
const bool registered = RegisterScreen<CCLevelLayer>({
    .name = "CCLevelLayer",
    .touch = {.priority = TOUCH_OVER_SCREEN},
    .replies = {{PACK_BARRIER, &CCLevelLayer::UpdateBarrier}},
    .replacesOlder = true,
});

// Gives both kinds of row a maker of the same function type, so that one conditional expression
// can choose between them.
template <class Row>
ink::Ref<ink::Node> MakeRow(int index) {
    return ink::make<Row>(index);
}

bool IsOpen(const StageData& stage) {
    return stage.m_StageState == STAGE_OPEN;
}

}  // namespace

CCLevelLayer::CCLevelLayer() {
    BindClose("OnMenuItemClose", m_pWholeBgSprite);
    // The face of a selected tab just clicks. The faces of the unselected tabs are those that
    // switch.
    Bind().control("OnControlButtonCommonSelectClicked", {this, PlayClick});
    Bind().control("OnControlButtonSpicialSelectClicked", {this, PlayClick});
    Bind().control("OnControlButtonCommonDisableClicked",
                   {this, [this] { OnTabClicked(TABLE_COMMON); }});
    Bind().control("OnControlButtonSpicialDiableClicked",
                   {this, [this] { OnTabClicked(TABLE_SPECIAL); }});
}

void CCLevelLayer::Initialization() {
    KGlobalObject& game = Game();
    for (const auto& tab : {m_pControlButtonCommonSelect, m_pControlButtonSpicialSelect,
                            m_pControlButtonCommonDisable, m_pControlButtonSpicialDisable})
        Tools::FitButton(*tab);
    ChangeTableOption(TABLE_COMMON);
    // This has to follow ChangeTableOption, which makes the special tab's button visible again
    // whenever the common tab is chosen.
    if (game.m_GuideMode || game.m_GuideStep < Tools::kGuideFinished)
        m_pControlButtonSpicialDisable->setVisible(false);

    m_CastleDefId = GetVariable("castledefid", m_CastleDefId);
    game.m_StageChapter = m_CastleDefId;
    // A number outside the range, such as the initial -1, leaves the layout's own title instead of
    // reading past the array.
    if (m_CastleDefId >= 1 && m_CastleDefId <= kRegionCount)
        m_pTitleSprite->setPicture(kTitles[m_CastleDefId - 1]);
    RequestBarrier(TABLE_COMMON);
}

// --- The server ---------------------------------------------------------------------------------

void CCLevelLayer::RequestBarrier(TableOption tab) {
    // Both tabs' replies arrive under the same pack, so the kind is remembered here. It is kept
    // apart from m_TableOption because the player may go back to the common tab while the special
    // reply is still on its way.
    m_RequestType = tab;
    const bool isGuided = Game().m_GuideMode;
    ServerRequest(PACK_BARRIER, LookUp(isGuided ? "newBieGuideCenter" : "getStageInfo"))
        .User()
        .Add("castleDefId", m_CastleDefId)
        .Add("type", static_cast<int>(tab))
        .WithGuideStep()
        .Send();
}

void CCLevelLayer::UpdateBarrier(const std::string& text) {
    const ServerReply reply(text);
    if (reply.Succeeded() && reply.Data()) {
        if (m_RequestType == TABLE_COMMON) {
            ParseBarrierInfos(reply.Data());
        } else {
            ParseEliteStageInfo(reply.Data());
        }
        // Draws the tab that is now selected, which needn't be the one the reply was for.
        ChangeTableView();
    }
    // A reply that merely lacks its code is nothing to tell the player about.
    if ((reply.IsReadable() && !reply.HasCode()) || reply.Accept()) ContinueGuide();
    // Without a readable reply there is nothing to list, so the screen closes itself.
    if (!reply.IsReadable()) Tools::RunLayerCloseAction(m_pWholeBgSprite.get(), this);
    CloseUnlessShown(m_pWholeBgSprite.get());
}

// --- The tabs -----------------------------------------------------------------------------------

void CCLevelLayer::OnTabClicked(TableOption tab) {
    PlayClick();
    ChangeTableOption(tab);
    ChangeTableView();
    // The bosses are already in memory from the common reply, so the list stands at once; the
    // reply to this request builds it again with the ratings.
    if (tab == TABLE_SPECIAL) RequestBarrier(TABLE_SPECIAL);
}

void CCLevelLayer::ChangeTableOption(TableOption tab) {
    m_TableOption = tab;
    const bool isCommon = tab == TABLE_COMMON;
    // Just one face of each tab is visible: on the common tab, its selected face and the other
    // tab's button.
    m_pControlButtonCommonSelect->setVisible(isCommon);
    m_pControlButtonSpicialDisable->setVisible(isCommon);
    m_pControlButtonCommonDisable->setVisible(!isCommon);
    m_pControlButtonSpicialSelect->setVisible(!isCommon);
    const int cost = GetBattleCost(isCommon ? BATTLE_KIND_NORMAL_STAGE : BATTLE_KIND_ELITE_STAGE);
    m_pPKTipLable->setText("每次出战需要消耗" + std::to_string(cost) + "点体力");
}

// --- The table ----------------------------------------------------------------------------------

void CCLevelLayer::ChangeTableView() {
    Tools::RunLayerShowUpAction(m_pWholeBgSprite.get());
    // The list is built anew each time, so the old one has to leave the sprite or both would show.
    // Before the first reply there is none.
    if (m_pTableView) m_pTableView->removeFromParent();
    const bool isCommon = m_TableOption == TABLE_COMMON;
    const ink::Size frame = m_pBgSprite->contentSize();
    // Both tabs use the size of the special row's picture, and the scroll position below counts on
    // that height too.
    const ink::Size row = Tools::GetPictureSize(kSpecialRowPicture);
    m_pTableView = ListView::Add(
        *m_pBgSprite, m_TableTouches,
        {.row = row,
         .item = isCommon ? MakeRow<LevelBoxSprite> : MakeRow<LevelSpecialBoxSprite>,
         // A sixth of its height low, and on whole points, where its large picture is cheapest.
         .place = {std::round(0.486f * frame.width), std::round(row.height / 3)},
         .size = isCommon ? ink::Size{0.98f * frame.width, 0.96f * frame.height} : frame,
         .moves = TouchForwarder::Moves::Steps});
    if (isCommon) m_pTableView->setPosition(0, std::round(0.015f * frame.width));
    m_pTableView->Show(RowCount());

    // The row above the open one comes to the top, as far as the list reaches.
    const float above = static_cast<float>(OpenRow() - 1) * row.height;
    // From the top of the list, each row further down adds one height: with row 3 open and rows
    // 150 high, above is 300 and row 2 comes to the top. For row 0, or for -1 when none is open,
    // above is negative, and the list's own limit has to hold it.
    m_pTableView->setContentOffset(m_pTableView->minOffset() + ink::Point{0, above});
}

int CCLevelLayer::RowCount() const {
    const KGlobalObject& game = Game();
    if (m_TableOption == TABLE_COMMON) return static_cast<int>(game.m_StageDataMap.size());
    constexpr int perRow = LevelSpecialBoxSprite::kBossesPerRow;
    // Rounds up, so that a last row that is only partly filled still counts: at three to a row, 7
    // bosses give (7 + 2) / 3 = 3 rows.
    return (static_cast<int>(game.m_BossStageDatas.size()) + perRow - 1) / perRow;
}

// The row that holds the open stage, or -1.
int CCLevelLayer::OpenRow() const {
    const KGlobalObject& game = Game();
    if (m_TableOption == TABLE_SPECIAL) {
        const auto boss = std::ranges::find_if(game.m_BossStageDatas, IsOpen);
        if (boss == game.m_BossStageDatas.end()) return -1;
        // Division turns the boss's place into its row: at three to a row, the boss at index 5 is
        // in row 1.
        return static_cast<int>(boss - game.m_BossStageDatas.begin()) /
               LevelSpecialBoxSprite::kBossesPerRow;
    }
    for (const auto& [key, row] : game.m_StageDataMap) {
        // The key serves as the row's index because ReadRows numbers the rows from 0 without gaps.
        if (std::ranges::any_of(row, IsOpen)) return key;
    }
    return -1;
}

// --- Touches ------------------------------------------------------------------------------------

bool CCLevelLayer::ccTouchBegan(ink::Touch* touch) {
    m_TableTouches.Began(touch);
    // While guided, the touch is claimed without asking the base class, so the list still gets the
    // moves and the end.
    return Game().m_GuideMode || Screen::ccTouchBegan(touch);
}

void CCLevelLayer::ccTouchMoved(ink::Touch* touch) {
    m_TableTouches.Moved(touch);
}

void CCLevelLayer::ccTouchEnded(ink::Touch* touch) {
    m_TableTouches.Ended(touch);
    Screen::ccTouchEnded(touch);
}

void CCLevelLayer::ccTouchCancelled(ink::Touch* touch) {
    m_TableTouches.Cancelled(touch);
    Screen::ccTouchCancelled(touch);
}

}  // namespace ZR

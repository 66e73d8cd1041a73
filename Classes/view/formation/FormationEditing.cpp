// What the player does on the formation screen: taps on statues and cells, and the function panel.

#include <utility>

#include "Classes/Common/ActionUtil.h"
#include "Classes/Common/CCSimpleAudioEngine.h"
#include "Classes/Common/LookUpTools.h"
#include "Classes/Common/PopupActions.h"
#include "Classes/Common/SpriteTools.h"
#include "Classes/kernel/KGlobalObject.h"
#include "Classes/records/PromptKinds.h"
#include "Classes/records/UserGroundInfo.h"
#include "Classes/view/formation/CCPushStoneLayer.h"
#include "Classes/widgets/MessageWindow.h"

namespace ZR {

namespace {

constexpr int kGuidedCell = 6;

}  // namespace

// --- Touches ------------------------------------------------------------------------------------

// The buttons are asked before the screen and serve themselves.
bool CCPushStoneLayer::ccTouchBegan(ink::Touch* touch) {
    m_Aim.reset();
    if (m_Detail.IsShown() || m_pFunctionSpriteBg->isVisible() || IsClosing()) return true;
    const bool isGuided = Game().m_GuideMode;
    m_Aim = isGuided ? FindGuidedAim(touch->location()) : FindAim(touch->location());
    return m_Aim || !isGuided;
}

std::optional<CCPushStoneLayer::Aim> CCPushStoneLayer::FindAim(ink::Point touch) const {
    const bool isIdle = m_OperateType == PUSH_STONE_MODE_NONE;
    const bool isAdding = m_OperateType == PUSH_STONE_MODE_ADD;
    std::optional<Place> statue;
    if (isIdle) statue = m_Board.StatueUnder(touch, true);
    if (!statue && !isAdding) statue = m_Board.StatueUnder(touch, false);
    if (statue) return Aim{*statue, m_Board.GetPickRect(*statue)};

    const std::optional<int> cell = m_Board.CellUnder(touch);
    if (!cell) return std::nullopt;
    const int state = m_Board.GetFormation().GetState(*cell);
    if ((isAdding && state == GROUND_FREE) || (isIdle && IsWeed(state)))
        return Aim{{.number = *cell}, m_Board.GetCellRect(*cell)};
    return std::nullopt;
}

// The guide lets the first stored statue be put on one cell, and nothing else.
std::optional<CCPushStoneLayer::Aim> CCPushStoneLayer::FindGuidedAim(ink::Point touch) const {
    if (m_OperateType == PUSH_STONE_MODE_ADD && m_Board.CellUnder(touch) == kGuidedCell)
        return Aim{{.number = kGuidedCell}, m_Board.GetCellRect(kGuidedCell)};
    const std::vector<Formation::Statue> stored = m_Board.GetFormation().GetStatues(true);
    if (m_OperateType != PUSH_STONE_MODE_NONE || stored.empty()) return std::nullopt;
    const Aim first{stored.front().place, m_Board.GetStatueRect(stored.front().place)};
    return first.rect.contains(touch) ? std::optional(first) : std::nullopt;
}

void CCPushStoneLayer::ccTouchEnded(ink::Touch* touch) {
    const std::optional<Aim> aim = std::exchange(m_Aim, std::nullopt);
    if (!aim || m_Request.IsWaiting()) return;
    const bool isIdle = m_OperateType == PUSH_STONE_MODE_NONE;
    if (isIdle && !m_Board.GetFormation().StatueAt(aim->place)) {
        removeWeed(aim->place.number);  // wherever the finger lifts
    } else if (aim->rect.contains(touch->location())) {
        isIdle ? Select(aim->place) : Drop(aim->place);
    }
}

void CCPushStoneLayer::removeWeed(int cell) {
    if (!IsWeed(m_Board.GetFormation().GetState(cell))) return;
    Game().m_pGroundTrash.Make().m_MoneyPrice = m_Board.GetPrice(cell);
    Post(EVENT_SHOW_REMOVE_WEED_LAYER, HomePrompt(HOME_PROMPT_CLEAR_WEED, cell) + "_" +
                                           std::to_string(m_Board.GetFormation().GetState(cell)));
}

// --- The selected statue ------------------------------------------------------------------------

const Formation::Statue& CCPushStoneLayer::GetSelected() const {
    return *m_Board.GetFormation().StatueAt(m_Selected.value());
}

void CCPushStoneLayer::Select(Place place) {
    m_Selected = place;
    m_Board.SetLifted(place, true);
    PlaceFunctionPanel(place);
    Tools::ShowTappable(*m_pFunctionSpriteBg, true);
    m_pControlButtonAdd->setVisible(place.isStored);
    m_pControlButtonUnder->setVisible(!place.isStored);
    Audio().playEffect(kStoneUpSound);
}

// It hangs by its upper left corner to the right of the statue; to the left where there is no room,
// and higher where it would leave the window.
void CCPushStoneLayer::PlaceFunctionPanel(Place place) {
    const ink::Sprite& board = *GetStoneBg();
    const ink::Rect statue =
        place.isStored ? m_Board.GetStatueRect(place) : m_Board.GetCellRect(place.number);
    const ink::Point corner = board.fromWindow(statue.origin);
    const ink::Size size = m_pFunctionSpriteBg->contentSize();
    const float boardWidth = board.contentSize().width;
    const float windowBottom = board.fromWindow({}).y;

    ink::Point at = corner + ink::Point{0.584f, 0.545f} * size.width;
    if (at.x + size.width > 0.95f * boardWidth || place == Place{.number = kGroundCells - 1})
        at.x = corner.x - 0.167f * boardWidth;
    if (at.y - size.height <= windowBottom) at.y = windowBottom + size.height + 0.018f * boardWidth;
    m_pFunctionSpriteBg->setPosition(at);
}

void CCPushStoneLayer::BeginMode(Mode mode) {
    if (!m_Selected) return;
    m_OperateType = mode;
    Tools::ShowTappable(*m_pFunctionSpriteBg, false);
    ActionUtil::ShowPulsing(*m_pCancelItem);
    m_Board.Flicker(mode == PUSH_STONE_MODE_ADD ? PushStoneGround::FLICKER_FREE
                                                : PushStoneGround::FLICKER_STATUES);
}

// Shown at once, and taken back when the server refuses.
void CCPushStoneLayer::Drop(Place target) {
    if (!RequestDrop(target)) return;
    m_DropSource = *std::exchange(m_Selected, std::nullopt);
    m_DropTarget = target;
    m_Board.Exchange(m_DropSource, m_DropTarget);
    if (m_DropSource.isStored) Audio().playEffect(kStoneDownSound);
    resetStoneAndPosition();
}

void CCPushStoneLayer::resetStoneAndPosition() {
    if (m_Selected) m_Board.SetLifted(*m_Selected, false);
    m_Selected.reset();
    m_Aim.reset();
    m_OperateType = PUSH_STONE_MODE_NONE;
    ActionUtil::ShowPulsing(*m_pCancelItem, false);
    Tools::ShowTappable(*m_pFunctionSpriteBg, false);
    m_Board.Flicker(PushStoneGround::FLICKER_WEEDS);
}

void CCPushStoneLayer::onControlButtonView() {
    if (!RequestForSelected(PUSH_STONE_REQ_DETAIL, LookUp("getStoneFighterDetailInfo"))) return;
    m_StoneFighterDefId = GetSelected().kind;
    resetStoneAndPosition();
}

void CCPushStoneLayer::onControlButtonDiscard() {
    if (!m_Selected) return;
    const std::string question = "您是否要丢弃" + std::to_string(GetSelected().level) + "级" +
                                 Tools::GetStoneNameByDefID(GetSelected().kind) + "?";
    const auto discard = [this] {
        RequestForSelected(PUSH_STONE_REQ_DISCARD, "deleteStoneFighterId");
    };
    ShowConfirmView(*this, question, {this, discard}, {}, PlayClick);
}

// --- For the guide ------------------------------------------------------------------------------

ink::Rect CCPushStoneLayer::GetLeftChooseRect() const {
    return m_Aim && !m_Aim->place.isStored ? m_Aim->rect : ink::Rect();
}

std::optional<ink::Rect> CCPushStoneLayer::GetGuidedStatueRect() const {
    const std::vector<Formation::Statue> stored = m_Board.GetFormation().GetStatues(true);
    if (stored.empty()) return std::nullopt;
    return m_Board.GetStatueRect(stored.front().place);
}

std::optional<ink::Rect> CCPushStoneLayer::GetGuidedCellRect() const {
    if (kGuidedCell >= m_Board.GetFormation().GetCellCount()) return std::nullopt;
    return m_Board.GetCellRect(kGuidedCell);
}

bool CCPushStoneLayer::GC_TouchEndControlButtonAddRect(const ink::Touch* touch) const {
    return Tools::IsOn(*m_pControlButtonAdd, touch->location());
}

bool CCPushStoneLayer::GC_TouchEndStone1Rect(const ink::Touch* touch) const {
    return Tools::IsOn(*Member("m_pStone1"), touch->location());
}

}  // namespace ZR

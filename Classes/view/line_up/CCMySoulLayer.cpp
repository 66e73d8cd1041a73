#include "Classes/view/line_up/CCMySoulLayer.h"

#include <utility>

#include "Classes/dispatch/ContinueGuide.h"
#include "Classes/dispatch/GameEventProcessCenter.h"
#include "Classes/dispatch/ScreenRegistry.h"
#include "Classes/dispatch/ServerReply.h"
#include "Classes/records/Find.h"
#include "Classes/records/PromptKinds.h"
#include "Classes/widgets/PageMoves.h"
#include "engine/action.h"

namespace ZR {

namespace {

constexpr int kAidColumns = 5;
constexpr int kStoreColumns = 2;
constexpr int kPageSize = 10;
constexpr int kBehindLineUpScreen = 1;  // which takes the pack's replies while it is open

// By FigureId. The value's name ends in "Number".
constexpr const char* kFigureNames[] = {"m_pBattleSoul",  "m_pAverageAttack", "m_pAverageDefense",
                                        "m_pAverageCrit", "m_pAverageDodge",  "m_pAverageBlock",
                                        "m_pHelpSoul"};

const bool registered = RegisterScreen<CCMySoulLayer>({
    .name = "CCMySoulLayer",
    .touch = {.swallows = false},
    .replies = {{PACK_JUXIANZHUANG_WUHUN_INFO, &CCMySoulLayer::UpdateJuXianZhuangWuHunInfo,
                 kBehindLineUpScreen}},
    .replacesOlder = true,
});

ink::Ref<MySoulTopSprite> MakeHead(int orderId, const auto* soul, int index) {
    if (!soul) return MySoulTopSprite::SpriteModelWithFile(orderId, 0, "", index);
    return MySoulTopSprite::SpriteModelWithFile(orderId, soul->m_SoulDefId, soul->m_SoulId, index);
}

}  // namespace

CCMySoulLayer::CCMySoulLayer()
    : m_AidGrid(Bind(), "m_pHead", kAidColumns),
      m_StoreGrid(Bind(), "m_pRightHead", kStoreColumns) {
    for (int i = 0; i < FIGURES; ++i) {
        Bind().member(kFigureNames[i], m_Figures[i].caption);
        Bind().member(kFigureNames[i] + std::string("Number"), m_Figures[i].value);
    }
    for (int i = 0; i < kBallCount; ++i) {
        Bind().member("m_pBall" + std::to_string(i + 1), m_pBalls[i]);
        if (i > 0) Bind().member("m_pChain" + std::to_string(i), m_pChains[i]);
    }
    Bind().menuItem("OnMenuItemTurnLeft", {this, [this] { TurnPage(-1); }});
    Bind().menuItem("OnMenuItemTurnRight", {this, [this] { TurnPage(+1); }});
}

void CCMySoulLayer::Initialization() {
    m_Request.Send(SoulRequest::List, SoulCommands::List(kPageSize));
}

// --- Requests and replies -----------------------------------------------------------------------

void CCMySoulLayer::TurnPage(int step) {
    PlayClick();
    if (m_pRightBlock && SoulCommands::MayTurn(m_PageId, step)) RequestPage(m_PageId + step);
}

void CCMySoulLayer::RequestPage(int page) {
    if (!m_Request.Send(SoulRequest::Page, SoulCommands::Page(page, kPageSize))) return;
    m_AskedPage = page;
    ShowPageNumber(page);
}

void CCMySoulLayer::UpdateJuXianZhuangWuHunInfo(const std::string& text) {
    if (!m_Request.IsWaiting()) return;  // asked by a screen that has gone
    const SoulRequest asked = m_Request.Finish();
    const ServerReply reply(text);
    if (!reply.Accept() || (!reply.Data() && asked != SoulRequest::Move))
        return OnFailure(asked, reply);

    ContinueGuide();
    if (asked == SoulRequest::Move) return OnMoved(reply.Data());
    if (asked == SoulRequest::Page) {
        const int page = PageToShow(reply.Data(), m_AskedPage);
        if (page != m_AskedPage) return RequestPage(page);
        SoulCommands::ReadPage(reply.Data());
        return UpdateTurnPage();
    }
    SoulCommands::ReadList(reply.Data(), SoulCommands::AidOrder::AsTold);
    UpdateLayer();
}

void CCMySoulLayer::OnFailure(SoulRequest asked, const ServerReply& reply) {
    if (!reply.IsReadable()) ContinueGuide();
    if (asked == SoulRequest::Move) DragBoard::Exchange(*m_pExchanged[0], *m_pExchanged[1]);
    if (asked == SoulRequest::Page) ShowPageNumber(m_PageId);
    CloseUnlessShown(GetFramePanel());
}

void CCMySoulLayer::OnMoved(const ink::Json& data) {
    SoulCommands::ReadMoved(m_AskedMove, data);
    if (data.has("attackMax")) SoulCommands::ReadFigures(data);  // a server needn't tell them
    ShowFigures();
    if (Game().m_GuideMode) return GameEventProcessCenter::RemoveScreen("CCAstrologyLayer");
    // The souls behind a place that has become free, or was, stand elsewhere now.
    const auto& [from, to] = m_AskedMove;
    const bool isExchange = !from.soul.m_SoulId.empty() && !to.soul.m_SoulId.empty();
    if (!isExchange && (from.area == SOUL_IN_STOREHOUSE || to.area == SOUL_IN_STOREHOUSE))
        RequestPage(m_PageId);
}

// --- Drawing ------------------------------------------------------------------------------------

void CCMySoulLayer::UpdateLayer() {
    if (ink::Sprite* panel = GetFramePanel()) panel->setVisible(true);
    ShowFigures();
    drawRightBlock();
    initTopPosition();
    FillGrid(SOUL_IN_AID, *m_pBgSprite, m_AidGrid, SoulCommands::Known().m_SupportSoulInfo,
             kAidPlaces);
    ShowPageNumber(m_PageId);
}

void CCMySoulLayer::ShowFigures() {
    const auto show = [this](FigureId figure, const std::string& text) {
        m_Figures[figure].value->setText(text);
        m_Figures[figure].value->setVisible(true);
    };
    const auto range = [](int least, int most) {
        return std::to_string(least) + "~" + std::to_string(most);
    };
    const JuXianZhuangWuHunInfo& souls = SoulCommands::Known();
    show(COUNT, range(int(Game().m_SoulInfos.size()), kBallCount));
    show(ATTACK, range(souls.m_AttackMin, souls.m_AttackMax));
    show(DEFENSE, range(souls.m_DefenseMin, souls.m_DefenseMax));
    show(CRIT, std::to_string(souls.m_CriticalHit));
    show(DODGE, std::to_string(souls.m_Dodge));
    show(BLOCK, std::to_string(souls.m_Block));
}

void CCMySoulLayer::ShowPageNumber(int page) {
    m_pPageNumber->setText(std::to_string(page) + "/" +
                           std::to_string(SoulCommands::Known().m_TotalPages));
    m_pPageNumber->setVisible(true);
}

// A locked ball is no place.
void CCMySoulLayer::initTopPosition() {
    const KGlobalObject& game = Game();
    int places = 0;
    for (int i = 0; i < kBallCount; ++i) {
        const int ball = i + 1;
        const bool isOpen =
            i == 0 || FindBy(game.m_DragonBoneInfos, &DragonBoneInfo::m_OrderId, ball);
        if (m_pChains[i]) m_pChains[i]->setVisible(!isOpen);
        if (isOpen) m_pBalls[i]->setPicture("taiji.png");
        const SoulInfo* soul = FindBy(game.m_SoulInfos, &SoulInfo::m_OrderId, ball);
        if (!soul && !isOpen) continue;
        m_Board.Put(SOUL_ON_BALL, places++, *m_pBgSprite, m_pBalls[i]->position(),
                    MakeHead(ball, soul, i));
    }
}

void CCMySoulLayer::drawRightBlock() {
    m_pRightBlock = ink::Sprite::create("jxz-fanye.png");
    m_pRightBlock->setPosition(m_pRightBar->position());
    m_pBgSprite->addChild(m_pRightBlock);
    FillGrid(SOUL_IN_STOREHOUSE, *m_pRightBlock, m_StoreGrid,
             SoulCommands::Known().m_SoulStorageIdInfo, kPageSize);
}

void CCMySoulLayer::FillGrid(SoulPosition area, ink::Node& parent, const MarkerGrid& grid,
                             const std::vector<MySoulInfo>& souls, int places) {
    for (int i = 0; i < places; ++i) {
        const MySoulInfo* soul = ElementAt(souls, i);
        m_Board.Put(area, i, parent, grid.PlaceOf(i), MakeHead(soul ? i + 1 : 0, soul, i));
    }
}

// Like a leaf: the new page opens from the side it comes from, the old one folds to the other.
void CCMySoulLayer::UpdateTurnPage() {
    const int step = m_AskedPage - std::exchange(m_PageId, m_AskedPage);
    ShowPageNumber(m_PageId);
    const ink::Ref<ink::Sprite> old = m_pRightBlock;
    drawRightBlock();
    if (step == 0) return old->removeFromParent();
    FlipPages(*old, *m_pRightBlock, m_pRightBar->boundingBox(), step > 0);
}

// --- Dragging -----------------------------------------------------------------------------------

bool CCMySoulLayer::ccTouchBegan(ink::Touch* touch) {
    // The guide hands on beginnings without their ends.
    ccTouchCancelled(touch);
    const bool isBusy = m_Request.IsWaiting() || (m_pRightBlock && m_pRightBlock->hasActions());
    if (isBusy || !isReachableAt(touch->location())) return false;

    DragBoard::Place* place = m_Board.Under(touch->location());
    if (!place) return !Game().m_GuideMode;
    if (!MayPick(*place)) return false;
    m_pPicked = place;
    m_IsTap = true;
    return true;
}

void CCMySoulLayer::ccTouchMoved(ink::Touch* touch) {
    m_IsTap = false;
    if (m_pPicked) DragBoard::Carry(*m_pPicked, *m_pBgSprite, touch->location());
}

void CCMySoulLayer::ccTouchEnded(ink::Touch* touch) {
    DragBoard::Place* picked = std::exchange(m_pPicked, nullptr);
    if (!picked) return;
    const std::string& soul = picked->head->GetSouId();
    if (m_IsTap && !soul.empty() && !Game().m_GuideMode)
        Post(EVENT_SHOW_SOUL_INFO_LAYER, soul, SOUL_INFO_OF_OWNED);

    DragBoard::Place* target = m_Board.Under(touch->location());
    if (!target || !MayDrop(*picked, *target) || !Drop(*picked, *target))
        DragBoard::SendHome(*picked);
}

void CCMySoulLayer::ccTouchCancelled(ink::Touch*) {
    if (const DragBoard::Place* picked = std::exchange(m_pPicked, nullptr))
        DragBoard::SendHome(*picked);
}

// The guide allows one move: the first aid soul to the second ball.
bool CCMySoulLayer::MayPick(const DragBoard::Place& place) {
    if (Game().m_GuideMode && &place != m_Board.At(SOUL_IN_AID, 0)) return false;
    return place.area == SOUL_ON_BALL || !place.head->GetSouId().empty();
}

bool CCMySoulLayer::MayDrop(const DragBoard::Place& picked, const DragBoard::Place& target) {
    if (Game().m_GuideMode) return &target == m_Board.At(SOUL_ON_BALL, 1);
    if (picked.head->GetSouId().empty() && target.head->GetSouId().empty()) return false;
    return &target != &picked && (target.area != picked.area || target.area == SOUL_ON_BALL);
}

bool CCMySoulLayer::Drop(DragBoard::Place& picked, DragBoard::Place& target) {
    const SoulMove move{picked.Describe(), target.Describe()};
    if (!m_Request.Send(SoulRequest::Move, SoulCommands::Move(move))) return false;
    m_AskedMove = move;
    m_pExchanged = {&picked, &target};
    DragBoard::Exchange(picked, target);
    return true;
}

}  // namespace ZR

#include "Classes/view/line_up/CCSoulBallConfigLayer.h"

#include "Classes/Common/CCSimpleAudioEngine.h"
#include "Classes/Common/LabelTools.h"
#include "Classes/Common/PopupActions.h"
#include "Classes/dispatch/ScreenRegistry.h"
#include "Classes/dispatch/ServerReply.h"
#include "Classes/records/ReadSoul.h"

namespace ZR {

namespace {

constexpr int kColumns = 5;
constexpr int kPageSize = 25;
constexpr int kStorehouseFull = 861001;
constexpr float kTapButtonFont = 15;
// The names stand over the markers.
constexpr SoulBall::Look kBallLook{
    .glowHeight = 1.05f, .glowZ = 0, .nameHeight = 0.93f, .nameZ = 6};

const bool registered = RegisterScreen<CCSoulBallConfigLayer>({
    .name = "CCSoulBallConfigLayer",
    .touch = {.priority = TOUCH_SCREEN},
    .replies = {{PACK_JUXIANZHUANG_WUHUN_INFO,
                 &CCSoulBallConfigLayer::UpdateJuXianZhuangWuHunInfo}},
    .events = {{EVENT_UPDATE_SOUL_BALL_CONFIG_LAYER,
                &CCSoulBallConfigLayer::UpdateSoulBallConfigInfo}},
    .replacesOlder = true,
});

bool Accept(const ServerReply& reply) {
    if (reply.Code() != kStorehouseFull) return reply.Accept({.offersGold = true});
    Post(EVENT_SHOW_TIP_MSG, "仓库武魂已满");
    return false;
}

}  // namespace

CCSoulBallConfigLayer::CCSoulBallConfigLayer()
    : m_AidGrid(Bind(), "m_pLeftPosHead", kColumns),
      m_StoreGrid(Bind(), "m_pRightPosHead", kColumns) {
    for (int i = 0; i < kBallCount; ++i)
        m_Balls[i].Bind(Bind(), i + 1, kBallLook);
    Bind().menuItem("OnMenuItemCloseClicked",
                    {this, &CCSoulBallConfigLayer::OnMenuItemCloseClicked});
    Bind().menuItem("OnMenuItemPrevPageClicked", {this, [this] { TurnPage(-1); }});
    Bind().menuItem("OnMenuItemNextPageClicked", {this, [this] { TurnPage(+1); }});
    BindTapMenus();

    for (const char* sound : {kSoundUp, kSoundDown})
        Audio().preloadEffect(sound);
}

CCSoulBallConfigLayer::~CCSoulBallConfigLayer() {
    for (const char* sound : {kSoundUp, kSoundDown})
        Audio().unloadEffect(sound);
}

void CCSoulBallConfigLayer::Initialization() {
    for (const auto& button : m_pTapButtons)
        Tools::FitButton(*button, kTapButtonFont);
    Post(EVENT_UPDATE_SOUL_BALL_CONFIG_LAYER);
    RequestList();
}

// --- Requests -----------------------------------------------------------------------------------

void CCSoulBallConfigLayer::RequestList() {
    m_Request.Send(SoulRequest::List, SoulCommands::List(kPageSize));
}

void CCSoulBallConfigLayer::RequestMove(const SoulPlace& to) {
    const SoulMove move{m_Held, to};
    ServerRequest request = SoulCommands::Move(move);
    if (move.Goes(SOUL_ON_BALL, SOUL_IN_AID)) request.WithGuideStep();
    if (m_Request.Send(SoulRequest::Move, request)) m_AskedMove = move;
}

void CCSoulBallConfigLayer::TurnPage(int step) {
    PlayClick();
    const int page = m_CurrentPage + step;
    if (m_ChoosingBall || !SoulCommands::MayTurn(m_CurrentPage, step)) return;
    if (m_Request.Send(SoulRequest::Page, SoulCommands::Page(page, kPageSize))) m_AskedPage = page;
}

// --- Replies ------------------------------------------------------------------------------------

void CCSoulBallConfigLayer::UpdateJuXianZhuangWuHunInfo(const std::string& text) {
    if (!m_Request.IsWaiting()) return;  // asked by a screen that has gone
    const SoulRequest asked = m_Request.Finish();
    const ServerReply reply(text, ServerReply::CODE_OPTIONAL);
    if (!Accept(reply)) {
        if (asked == SoulRequest::List) CloseWithoutList();
        return;
    }

    switch (asked) {
        case SoulRequest::List:
            if (!SoulCommands::ReadList(reply.Data(), SoulCommands::AidOrder::MostStarsFirst)) {
                Post(EVENT_SHOW_TIP_MSG, kBadNetwork);
                return CloseWithoutList();
            }
            FillGrid(m_pSupportSprites, m_AidGrid, SoulCommands::Known().m_SupportSoulInfo,
                     kAidPlaces);
            ShowPage(1);
            return Tools::RunLayerShowUpAction(m_pBgSprite.get());
        case SoulRequest::Page:
            if (!HasBlock(reply.Data())) return;
            SoulCommands::ReadPage(reply.Data());
            return ShowPage(m_AskedPage);
        case SoulRequest::Move:
            return OnMoved(reply);
        case SoulRequest::Drop:
            RefreshLineUp(reply.Data()["soulInfo"], Game().m_SoulInfos);
            return RequestList();
        case SoulRequest::OpenBall:
            SoulCommands::ReadOpenedBall(reply.Data());
            return UpdateSoulBallConfigInfo();
    }
}

// After a move the old list is wrong: it would show a soul twice, or not at all.
void CCSoulBallConfigLayer::CloseWithoutList() {
    Post(EVENT_UPDATE_BASE_MENU);
    Tools::RunLayerCloseAction(m_pBgSprite.get(), this);
}

void CCSoulBallConfigLayer::OnMoved(const ServerReply& reply) {
    SoulCommands::ReadMoved(m_AskedMove, reply.Data());
    resetGetReadyBattlePos();
    UpdateSoulBallConfigInfo();
    if (m_AskedMove.Goes(SOUL_IN_AID, SOUL_ON_BALL) && reply.Data()) Post(EVENT_UPDATE_BASE_INFO);
    if (!m_AskedMove.Goes(SOUL_ON_BALL, SOUL_ON_BALL)) RequestList();
}

// --- Drawing ------------------------------------------------------------------------------------

void CCSoulBallConfigLayer::UpdateSoulBallConfigInfo() {
    for (SoulBall& ball : m_Balls)
        ball.Update();
}

void CCSoulBallConfigLayer::ShowPage(int page) {
    const JuXianZhuangWuHunInfo& souls = SoulCommands::Known();
    m_CurrentPage = page;
    FillGrid(m_pStorageSprites, m_StoreGrid, souls.m_SoulStorageIdInfo, kPageSize);
    m_pPagesLabel->setText(std::to_string(page) + " / " + std::to_string(souls.m_TotalPages));
}

void CCSoulBallConfigLayer::FillGrid(Heads& heads, const MarkerGrid& grid,
                                     const std::vector<MySoulInfo>& souls, int places) {
    for (const auto& head : heads)
        head->removeFromParent();
    heads.clear();
    for (int i = 0; i < places && i < std::ssize(souls); ++i) {
        heads.push_back(MySoulTopSprite::SpriteModelWithFile(i + 1, souls[i].m_SoulDefId,
                                                             souls[i].m_SoulId, i));
        heads.back()->setPosition(grid.PlaceOf(i));
        m_pBgSprite->addChild(heads.back());
    }
}

}  // namespace ZR

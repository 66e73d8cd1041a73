#include "Classes/view/battle_result/CCBattleWinLayer.h"

#include <algorithm>
#include <optional>

#include "Classes/Common/PopupActions.h"
#include "Classes/dispatch/BattleStart.h"
#include "Classes/dispatch/Purse.h"
#include "Classes/dispatch/RewardTools.h"
#include "Classes/dispatch/ScreenRegistry.h"
#include "Classes/dispatch/ServerReply.h"
#include "Classes/dispatch/ServerRequest.h"
#include "Classes/dispatch/WayHome.h"
#include "Classes/records/ActivityInfo.h"
#include "Classes/records/Find.h"
#include "Classes/records/ReadRecord.h"
#include "engine/action.h"

namespace ZR {

namespace {

const bool registered = RegisterScreen<CCBattleWinLayer>({
    .name = "CCBattleWinLayer",
    .touch = BattleResultLayer::kTouch,
    .replies = {{PACK_GUIDE_BATTLE_INFO, &CCBattleWinLayer::UpdateBattleWinInfo}},
});

struct RankPictures {
    const char* evaluation;
    const char* cardBack;
};
constexpr std::array<RankPictures, 4> kRanks{{{"zdjs9.png", "zdjs5.png"},
                                              {"zdjs6.png", "zdjs4.png"},
                                              {"zdjs7.png", "zdjs2.png"},
                                              {"zdjs8.png", "zdjs3.png"}}};

constexpr int kGuideScore = 90;
constexpr int kGauntletFloors = 99;

constexpr float kTick = 0.01f;
constexpr int kScoreStep = 5;
// Nothing can be pressed while numbers count, so a huge one jumps to its end after ten seconds.
constexpr int kMostTicks = 500;
constexpr float kMoveTime = 0.5f;
constexpr float kRevealTime = 0.2f;

bool IsGauntlet() {
    return Game().m_BattleType == BATTLE_KIND_GAUNTLET;
}

bool IsGauntletFinished() {
    const GGZJInfo* gauntlet = Game().m_pGGZJInfo;
    return IsGauntlet() && gauntlet && gauntlet->m_StageComplete >= kGauntletFloors;
}

struct NextBattle {
    BattleKind kind;
    StageData stage;
};

// What follows the battle on the stage map that was opened last; it never leads out of the region.
std::optional<NextBattle> FindNextBattle() {
    const KGlobalObject& game = Game();
    const int fought = game.m_StageDefId - kStagesPerRegion * (game.m_StageChapter - 1);
    if (fought < 0) return std::nullopt;
    const int row = fought / kStagesPerRow;

    if (game.m_BattleType == BATTLE_KIND_ELITE_STAGE) {
        const StageData* boss = ElementAt(game.m_BossStageDatas, row);
        if (!boss || boss->m_StageState == STAGE_LOCKED) return std::nullopt;
        NextBattle next{BATTLE_KIND_ELITE_STAGE, *boss};
        next.stage.m_StageDefId = game.m_StageDefId + kStagesPerRow;
        return next;
    }
    const auto stages = game.m_StageDataMap.find(row);
    if (stages == game.m_StageDataMap.end() || stages->second.empty()) return std::nullopt;
    StageData stage = stages->second.front();
    stage.m_StageDefId = game.m_StageDefId + 1;
    const bool boss = IsBossStage(stage.m_StageDefId);
    return NextBattle{boss ? BATTLE_KIND_BOSS_STAGE : BATTLE_KIND_NORMAL_STAGE, stage};
}

ink::ActionRef Appear(ink::ActionRef meanwhile = nullptr) {
    return ink::together({ink::scaleTo(kMoveTime, 1), ink::fadeTo(kMoveTime, 255), meanwhile});
}

template <class Counters>
bool CountAllUp(Counters& counters, int step) {
    bool there = true;
    for (auto& counter : counters)
        there &= counter.CountUp(step);
    return there;
}

}  // namespace

CCBattleWinLayer::CCBattleWinLayer() : BattleResultLayer("sound/se_battle_win.mp3") {
    Bind().member("m_pBattleScoreOfTimeLabel", m_Scores[0].label);
    Bind().member("m_pBattleScoreOfStoneFighterLabel", m_Scores[1].label);
    Bind().member("m_pBattleScoreOfWallLabel", m_Scores[2].label);
    BindButton("m_pControlButtonGoHome", m_pControlButtonGoHome);
    BindButton("m_pControlButtonGoMap", m_pControlButtonGoMap);
    BindButton("m_pControlButtonGoBattle", m_pControlButtonGoBattle);
    Bind().member("m_pExpLable", m_Awards[0].label);
    Bind().member("m_pTongqianLable", m_Awards[1].label);
    Bind().member("m_pMucaiLable", m_Awards[2].label);
    Bind().member("m_pKuangsiLable", m_Awards[3].label);
    for (std::size_t i = 0; i < m_RewardSlots.size(); ++i) {
        const std::string slot = "m_pWuhun" + (i == 0 ? "" : std::to_string(i + 1));
        Bind().member(slot + "BgSprite", m_RewardSlots[i].frame);
        Bind().member(slot + "Sprite", m_RewardSlots[i].picture);
        Bind().member(slot + "Lable", m_RewardSlots[i].text);
    }
    for (std::size_t i = 0; i < m_pCards.size(); ++i)
        Bind().member("m_pCard" + std::to_string(i + 1), m_pCards[i]);

    BindClose("OnMenuItemCloseClicked", m_pBgSprite);
    Bind().control("OnControlButtonGoHomeClicked", {this, [this] { LeaveFor(GetWayHome()); }});
    Bind().control("OnControlButtonGoWorldMapClicked", {this, [this] { LeaveForWorldMap(); }});
    Bind().control("OnControlButtonGoBattleClicked",
                   {this, &CCBattleWinLayer::OnControlButtonGoBattleClicked});
}

void CCBattleWinLayer::Initialization() {
    BattleResultLayer::Initialization();
    PrepareButtons();
    if (Game().m_GuideMode) return RequestBattleInfo();
    updateBg();
}

void CCBattleWinLayer::PrepareButtons() {
    const bool guided = Game().m_GuideMode;
    m_pControlButtonGoMap->setEnabled(!guided && !IsGauntlet());
    m_pControlButtonGoBattle->setEnabled(!guided && (IsGauntlet() || FindNextBattle()));
    if (!IsGauntletFinished()) return;
    m_pControlButtonGoHome->setEnabled(false);
    m_pControlButtonGoBattle->setTitle("完成");
}

// --- The guide's reward -------------------------------------------------------------------------

void CCBattleWinLayer::RequestBattleInfo() {
    ServerRequest(PACK_GUIDE_BATTLE_INFO, "getNewbieGuideFightReward")
        .Add("newbieGuideFighterNum", Game().m_GuideBattleIndex)
        .User()
        .WithGuideStep()
        .Send();
}

void CCBattleWinLayer::UpdateBattleWinInfo(const std::string& text) {
    const ServerReply reply(text);
    if (reply.HasCode() && !reply.Succeeded()) Post(EVENT_SHOW_ERROR_VIEW);
    if (!reply.AcceptData()) return;  // in the guide a tip leads to the login

    BattleResultInfo& result = Game().m_pBattleResultInfo.Make();
    result.m_ScoreOfTime = result.m_ScoreOfStoneFighter = result.m_ScoreOfWall = kGuideScore;
    ReadRecord(reply.Data(), Game().m_pWinData.Make(),
               {{"money", &WinData::m_Money},
                {"wood", &WinData::m_Wood},
                {"mineral", &WinData::m_Mineral},
                {"bonusGold", &WinData::m_BonusGold},
                {"bonusMoney", &WinData::m_BonusMoney}});
    updateBg();
}

// --- The show -----------------------------------------------------------------------------------

bool CCBattleWinLayer::Counter::CountUp(int step) {
    if (shown >= target) return true;
    shown = shown >= kMostTicks * step ? target : std::min(shown + step, target);
    label->setText(std::to_string(shown));
    return shown == target;
}

void CCBattleWinLayer::updateBg() {
    const BattleResultInfo& result = Game().m_pBattleResultInfo.Make();
    m_Scores[0].target = result.m_ScoreOfTime;
    m_Scores[1].target = result.m_ScoreOfStoneFighter;
    m_Scores[2].target = result.m_ScoreOfWall;
    const WinData& won = Game().m_pWinData.Make();
    m_Awards[0].target = won.m_Exp;
    m_Awards[1].target = won.m_Money;
    m_Awards[2].target = won.m_Wood;
    m_Awards[3].target = won.m_Mineral;
    for (const Counter& award : m_Awards)
        award.label->setVisible(Game().m_BattleType != BATTLE_KIND_SNATCH);

    Tools::RunLayerShowUpAction(m_pBgSprite.get());
    ShowRank();
    schedule(&CCBattleWinLayer::ScoreUpAction, kTick);
    if (Game().m_BattleType == BATTLE_KIND_SNATCH && won.m_StonePieceDefIds.empty())
        Post(EVENT_SHOW_TIP_MSG, "虽然您击败了敌人，但是被他携带着石像碎片逃脱了");
}

void CCBattleWinLayer::ShowRank() {
    int& rank = Game().m_pBattleResultInfo.Make().m_Rank;
    if (!ElementAt(kRanks, rank - 1)) rank = 1;
    const RankPictures& pictures = *ElementAt(kRanks, rank - 1);
    m_pBattleEvaluate->setPicture(pictures.evaluation);
    for (const ink::Ref<ink::Sprite>& card : m_pCards)
        card->setPicture(pictures.cardBack);
}

void CCBattleWinLayer::ScoreUpAction(float) {
    if (!CountAllUp(m_Scores, kScoreStep)) return;
    unschedule(&CCBattleWinLayer::ScoreUpAction);
    m_pBattleEvaluate->runAction(
        ink::sequence({Appear(), ink::call({this, &CCBattleWinLayer::AwardUpAction})}));
}

void CCBattleWinLayer::AwardUpAction() {
    schedule(&CCBattleWinLayer::NumberUpAction, kTick);
}

void CCBattleWinLayer::NumberUpAction(float) {
    if (!CountAllUp(m_Awards, 1)) return;
    unschedule(&CCBattleWinLayer::NumberUpAction);
    for (const ink::Ref<ink::Sprite>& card : m_pCards) {
        const bool last = card == m_pCards.back();
        card->runAction(ink::sequence(
            {Appear(ink::rotateBy(kMoveTime, 180)),
             last ? ink::call({this, &CCBattleWinLayer::PleaseChooseAction}) : nullptr}));
    }
}

// The figures have been seen, and no button can lead away from the news yet.
void CCBattleWinLayer::PleaseChooseAction() {
    ShowNews();
    m_MayChoose = true;
    m_pChooseCardSprite->runAction(
        ink::repeatForever(ink::sequence({ink::fadeTo(1, 255), ink::fadeTo(1, 0)})));
}

// --- The cards ----------------------------------------------------------------------------------

bool CCBattleWinLayer::ccTouchBegan(ink::Touch* touch) {
    BattleResultLayer::ccTouchBegan(touch);
    const ink::Point place = m_pBgSprite->fromWindow(touch->location());
    for (const ink::Ref<ink::Sprite>& card : m_pCards) {
        if (m_MayChoose && card->boundingBox().contains(place)) PickCard(card);
    }
    return true;
}

void CCBattleWinLayer::PickCard(const ink::Ref<ink::Sprite>& card) {
    m_MayChoose = false;
    m_pPickedCard = card;
    m_pChooseCardSprite->setVisible(false);
    for (const ink::Ref<ink::Sprite>& other : m_pCards)
        other->setVisible(other == card);
    card->runAction(
        ink::sequence({ink::together({ink::moveTo(kMoveTime, m_pCards.back()->position()),
                                      ink::scaleTo(kMoveTime, 0, 1)}),
                       ink::call({this, &CCBattleWinLayer::CardRotateAction})}));
}

void CCBattleWinLayer::CardRotateAction() {
    m_pPickedCard->setPicture("zdjs-zm.png");
    ShowRewards();
    m_pPickedCard->runAction(ink::scaleTo(kMoveTime, 1));
    for (const auto& button :
         {m_pControlButtonGoHome, m_pControlButtonGoMap, m_pControlButtonGoBattle}) {
        button->setVisible(button != m_pControlButtonGoMap || !IsGauntlet());
        button->runAction(ink::fadeTo(kRevealTime, 255));
    }
}

// They slide out of the card, to where the other cards lay.
void CCBattleWinLayer::ShowRewards() {
    WinData& won = Game().m_pWinData.Make();
    const std::vector<Tools::RewardLook> rewards = Tools::GetRewardLooks(won);
    won.m_BonusMoney = won.m_BonusGold = won.m_FruitMachinePlayTimes = 0;

    const float pitch = m_pChooseCardSprite->contentSize().width * 2 / 3;
    for (std::size_t i = 0; i < std::min(rewards.size(), m_RewardSlots.size()); ++i) {
        const RewardSlot& slot = m_RewardSlots[i];
        slot.picture->setPicture(rewards[i].picture);
        slot.text->setText(rewards[i].text);
        slot.text->runAction(
            ink::sequence({ink::delay(kRevealTime), ink::fadeTo(kRevealTime, 255)}));
        m_pPickedCard->addChild(slot.frame);
        slot.frame->setVisible(true);
        slot.frame->setPosition(m_pPickedCard->contentSize().at({0.5f, 0.5f}));
        slot.frame->runAction(ink::moveBy(kRevealTime, {-pitch * static_cast<float>(i + 1), 0}));
    }
}

// --- The next battle ----------------------------------------------------------------------------

void CCBattleWinLayer::OnControlButtonGoBattleClicked() {
    PlayClick();
    if (IsGauntletFinished()) return Post(EVENT_SHOW_GGZJ_WIN_LAYER);
    if (IsGauntlet()) return ContinueGauntlet();

    const std::optional<NextBattle> next = FindNextBattle();
    if (!next || !StartStageBattle(next->kind, next->stage, EVENT_RESET_BATTLE_SCENCE)) return;
    if (next->kind != BATTLE_KIND_ELITE_STAGE) ++Game().m_StageIndex;
    Close();
}

}  // namespace ZR

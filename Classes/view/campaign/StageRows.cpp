#include "Classes/view/campaign/StageRows.h"

#include <algorithm>
#include <cmath>

#include "Classes/Common/LookUpTools.h"
#include "Classes/Common/TextTools.h"
#include "Classes/dispatch/BattleStart.h"
#include "Classes/dispatch/Screen.h"
#include "Classes/kernel/KGlobalObject.h"
#include "Classes/records/SoulInfo.h"
#include "Classes/widgets/GuideArrow.h"

namespace ZR {

namespace {

constexpr const char* kBossFrame = "taskSpecial.png";
// By StageState.
constexpr std::array kStagePictures{"taskOpne.png", "taskNormal.png", "taskDisabled.png"};

// Places in a row, in parts of its ground.
constexpr float kStageStep = 0.145f;
constexpr float kEliteStep = 0.22f;
constexpr float kRoadHeight = 0.508f;
constexpr ink::Point kBossPlace{0.77f, 0.55f};
constexpr ink::Point kBossRankPlace{0.77f, 0.3f};

// The last guide step of each of the three tutorial fights.
constexpr std::array kTutorialSteps{6, 16, 32};

template <class T>
ink::Ref<T> AddAt(ink::Node& parent, ink::Ref<T> child, ink::Point place, int z = 0) {
    child->setPosition(std::round(place.x), std::round(place.y));
    parent.addChild(child, z);
    return child;
}

// Takes the guide's arrow away, and gives the stage that it points at a new one.
void ShowPromptArrow(ink::Ref<ink::Node>& arrow, const StageData& stage, ink::Node& parent,
                     ink::Point start) {
    if (arrow) arrow->removeFromParent();
    arrow = stage.m_ShowPromptArrow ? CreateGuideArrow(start, ArrowWay::Left, ArrowWay::Right)
                                    : nullptr;
    parent.addChild(arrow, 100);
}

// An elite stage opens only when its boss has been beaten.
bool IsLocked(const StageData& stage, BattleKind kind) {
    return kind == BATTLE_KIND_ELITE_STAGE ? stage.m_StageState != STAGE_DONE
                                           : stage.m_StageState == STAGE_LOCKED;
}

bool StartTutorialFight(int guideStep) {
    const auto fight = std::ranges::lower_bound(kTutorialSteps, guideStep);
    if (fight == kTutorialSteps.end()) return false;
    Post(EVENT_SHOW_BATTLE_SCENCE, static_cast<int>(BATTLE_KIND_GUIDE),
         static_cast<int>(fight - kTutorialSteps.begin()) + 1);
    return true;
}

void OnStageTapped(const StageData& stage, BattleKind kind) {
    PlayClick();
    const KGlobalObject& game = *KGlobalObject::GetInstance();
    if (game.m_GuideMode && kind != BATTLE_KIND_ELITE_STAGE) {
        if (!stage.m_ShowPromptArrow) return;
        if (kind == BATTLE_KIND_NORMAL_STAGE && StartTutorialFight(game.m_GuideStep)) return;
    }
    if (game.m_SoulInfos.empty())
        return Post(EVENT_SHOW_TIP_MSG, "英雄！您还没有上阵武魂怎能冲锋杀敌?");
    if (IsLocked(stage, kind)) return Post(EVENT_SHOW_TIP_MSG, "英雄！此关尚未开启哦!");
    StartStageBattle(kind, stage);
}

}  // namespace

StageRow::StageRow(std::string_view picture) : m_pBoxBgSprite(ink::Sprite::create(picture)) {
    addChild(m_pBoxBgSprite);
}

// --- The common tab -----------------------------------------------------------------------------

LevelSprite::LevelSprite()
    : m_pLevelMenuItem(ink::MenuItemImage::create(kStagePictures[STAGE_LOCKED], "",
                                                  {this, &LevelSprite::EnterToBattle})) {
    m_pLevelMenu = AddAt(*this, ink::Menu::create({m_pLevelMenuItem}), {}, 1);
    m_pRankSprite =
        AddAt(*this, ink::make<RankSprite>(), m_pLevelMenuItem->contentSize().at({0, -0.5f}), 1);
    m_pRankSprite->setAnchor({0.5f, 0});
}

void LevelSprite::UpdateWithData(const StageData& stage) {
    m_StageData = stage;
    const bool isOpen = stage.m_StageState == STAGE_OPEN;
    m_pLevelMenuItem->setNormalImage(ink::Sprite::create(kStagePictures[stage.m_StageState]));
    SetPulse(*m_pLevelMenuItem, isOpen);
    if (m_pFireParticle) m_pFireParticle->removeFromParent();
    m_pFireParticle = isOpen ? CreateBattleFire() : nullptr;
    addChild(m_pFireParticle, 0);
    m_pRankSprite->ShowRank(stage.m_Rank);
    ShowPromptArrow(m_pPromptArrow, stage, *this, m_pLevelMenuItem->contentSize().at({0.8f, 0}));
}

void LevelSprite::EnterToBattle() {
    OnStageTapped(m_StageData, BATTLE_KIND_NORMAL_STAGE);
}

LevelBoxSprite::LevelBoxSprite() : StageRow("fuben1.png") {
    ink::Sprite& ground = *m_pBoxBgSprite;
    const ink::Size size = ground.contentSize();

    const auto plate = AddAt(ground, ink::Sprite::create("levelPositionSprite.png"), {});
    const ink::Size plateSize = plate->contentSize();
    plate->setAnchor({0, 0});
    m_pPlaceNameLabel = AddAt(*plate, ink::Label::create("", "Helvetica", Tools::GetFontSize(20)),
                              plateSize.at({0.5f, 0.5f}));
    m_pPlaceNameLabel->setDimensions({0.55f * plateSize.width, plateSize.height});
    m_pPlaceNameLabel->setVerticalAlignment(ink::VAlign::Center);
    m_pPlaceNameLabel->setColor(ink::kBlack);

    // Each stage lies over the next, so that its arrow does.
    for (int i = 0; i < std::ssize(m_Stages); ++i) {
        const ink::Point place = size.at({kStageStep * static_cast<float>(i + 1), kRoadHeight});
        m_Stages[i] = AddAt(ground, ink::make<LevelSprite>(), place, kStagesPerRow - 1 - i);
        m_Stages[i]->setTag(i);
    }

    const auto frame = AddAt(ground, ink::Sprite::create(kBossFrame), size.at(kBossPlace));
    m_pBossMenuItem = ink::make<BossHead>(BossHead::Handler{this, &LevelBoxSprite::BossPK});
    m_pBossMenuItem->setPosition(frame->position());
    m_pBoxMenu = AddAt(ground, ink::Menu::create({m_pBossMenuItem}), {});
    m_pRankSprite = AddAt(ground, ink::make<RankSprite>(), size.at(kBossRankPlace));
}

void LevelBoxSprite::updateWithCellIndex(int row) {
    const auto& rows = KGlobalObject::GetInstance()->m_StageDataMap;
    const auto found = rows.find(row);
    setVisible(found != rows.end());
    if (found == rows.end()) return;
    const std::vector<StageData>& stages = found->second;
    for (std::size_t i = 0; i < m_Stages.size(); ++i)
        m_Stages[i]->UpdateWithData(stages[i]);

    m_Boss = stages.back();
    m_pBoxBgSprite->setPicture(m_Boss.m_BackgroundId == 2 ? "fuben2.png" : "fuben1.png");
    m_pPlaceNameLabel->setText(PlaceNameDef(Tools::GetStageNameByDefID(m_Boss.m_PlaceDefId)));
    m_pBossMenuItem->ShowBoss(m_Boss.m_SoulDefIdOfBoss, IsLocked(m_Boss, BATTLE_KIND_BOSS_STAGE));
    SetPulse(*m_pBossMenuItem, m_Boss.m_StageState == STAGE_OPEN);
    m_pRankSprite->ShowRank(m_Boss.m_Rank);
    ShowPromptArrow(m_pPromptArrow, m_Boss, *m_pBoxBgSprite,
                    m_pBossMenuItem->position() + m_pBossMenuItem->contentSize().at({1.65f, 0}));
}

std::string LevelBoxSprite::PlaceNameDef(std::string_view name) {
    std::string column;
    while (!name.empty()) {
        const std::size_t step = Tools::utf8_step(name);
        if (!column.empty()) column += '\n';
        column += name.substr(0, step);
        name.remove_prefix(step);
    }
    return column;
}

void LevelBoxSprite::Hangup() {
    Post(EVENT_SHOW_HUNG_UP_LAYER);
}

void LevelBoxSprite::BossPK() {
    OnStageTapped(m_Boss, BATTLE_KIND_BOSS_STAGE);
}

// --- The special tab ----------------------------------------------------------------------------

LevelSpecialSprite::LevelSpecialSprite()
    : m_pLevelMenuItem(
          ink::make<BossHead>(BossHead::Handler{this, &LevelSpecialSprite::EnterToBattle})) {
    addChild(ink::Sprite::create(kBossFrame));
    m_pLevelSpecialMenu = AddAt(*this, ink::Menu::create({m_pLevelMenuItem}), {}, 1);
    m_pRankSprite = AddAt(*this, ink::make<RankSprite>(), {}, 1);
}

void LevelSpecialSprite::UpdateWithData(const StageData& stage) {
    m_StageData = stage;
    m_pLevelMenuItem->ShowBoss(stage.m_SoulDefIdOfBoss, IsLocked(stage, BATTLE_KIND_ELITE_STAGE));
    const std::map<int, int>& ratings = KGlobalObject::GetInstance()->m_EliteStageMap;
    const auto rating = ratings.find(stage.m_StageDefId);
    m_pRankSprite->ShowRank(rating == ratings.end() ? 0 : rating->second);
    m_pRankSprite->setPosition(0, std::round(-0.4f * m_pLevelMenuItem->contentSize().height));
}

void LevelSpecialSprite::EnterToBattle() {
    OnStageTapped(m_StageData, BATTLE_KIND_ELITE_STAGE);
}

LevelSpecialBoxSprite::LevelSpecialBoxSprite() : StageRow(kSpecialRowPicture) {
    for (int i = 0; i < kBossesPerRow; ++i) {
        const ink::Point place{kStageStep + kEliteStep * static_cast<float>(i), kRoadHeight};
        m_Bosses[i] = AddAt(*m_pBoxBgSprite, ink::make<LevelSpecialSprite>(),
                            m_pBoxBgSprite->contentSize().at(place));
        m_Bosses[i]->setTag(i);
    }
}

void LevelSpecialBoxSprite::updateWithCellIndex(int row) {
    const std::vector<StageData>& bosses = KGlobalObject::GetInstance()->m_BossStageDatas;
    for (int i = 0; i < kBossesPerRow; ++i) {
        const int index = row * kBossesPerRow + i;
        m_Bosses[i]->setVisible(index < std::ssize(bosses));
        if (m_Bosses[i]->isVisible()) m_Bosses[i]->UpdateWithData(bosses[index]);
    }
}

}  // namespace ZR

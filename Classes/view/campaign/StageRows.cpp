#include "Classes/view/campaign/StageRows.h"

#include <algorithm>
#include <array>
#include <cmath>

#include "Classes/Common/ActionUtil.h"
#include "Classes/Common/LabelTools.h"
#include "Classes/Common/LookUpTools.h"
#include "Classes/Common/StringUtil.h"
#include "Classes/Common/TextTools.h"
#include "Classes/dispatch/BattleStart.h"
#include "Classes/dispatch/Screen.h"
#include "Classes/kernel/KGlobalObject.h"
#include "Classes/records/SoulInfo.h"
#include "Classes/view/campaign/StageMarks.h"
#include "Classes/widgets/GuideArrow.h"
#include "engine/label.h"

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
ink::Ref<T> AddRounded(ink::Node& parent, ink::Ref<T> child, ink::Point place, int z = 0) {
    child->setPosition(std::round(place.x), std::round(place.y));
    parent.addChild(child, z);
    return child;
}

void AddPromptArrow(ink::Node& parent, ink::Point start) {
    constexpr int aboveAll = 100;
    parent.addChild(CreateGuideArrow(start, ArrowWay::Left, ArrowWay::Right), aboveAll);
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
    const KGlobalObject& game = Game();
    if (game.m_GuideMode && kind != BATTLE_KIND_ELITE_STAGE) {
        if (!stage.m_ShowPromptArrow) return;
        if (kind == BATTLE_KIND_NORMAL_STAGE && StartTutorialFight(game.m_GuideStep)) return;
    }
    if (!CheckLineUp()) return;
    if (IsLocked(stage, kind)) return Post(EVENT_SHOW_TIP_MSG, "英雄！此关尚未开启哦!");
    StartStageBattle(kind, stage);
}

ink::MenuItem::Handler TapOn(ink::Node* widget, const StageData& stage, BattleKind kind) {
    return {widget, [stage, kind] { OnStageTapped(stage, kind); }};
}

ink::Ref<ink::MenuItem> MakeBoss(ink::Node* widget, const StageData& stage, BattleKind kind) {
    return CreateBossHead(stage.m_SoulDefIdOfBoss, IsLocked(stage, kind),
                          TapOn(widget, stage, kind));
}

}  // namespace

// --- The common tab -----------------------------------------------------------------------------

LevelSprite::LevelSprite(const StageData& stage) {
    const auto camp = ink::MenuItemImage::create(kStagePictures[stage.m_StageState], "",
                                                 TapOn(this, stage, BATTLE_KIND_NORMAL_STAGE));
    if (stage.m_StageState == STAGE_OPEN) {
        camp->runAction(ActionUtil::CreateBounce(0.3f));
        addChild(CreateBattleFire());
    }
    const ink::Size size = camp->contentSize();
    m_pLevelMenu = AddRounded(*this, ink::Menu::create({camp}), {});
    AddRounded(*this, CreateRankSprite(stage.m_Rank), size.at({0, -0.5f}))->setAnchor({0.5f, 0});
    if (stage.m_ShowPromptArrow) AddPromptArrow(*this, size.at({0.8f, 0}));
}

LevelBoxSprite::LevelBoxSprite(int row) {
    const auto& rows = Game().m_StageDataMap;
    if (!rows.contains(row)) return;
    const std::vector<StageData>& stages = rows.at(row);
    const StageData& boss = stages.back();
    m_pBoxBgSprite = ink::Sprite::create(boss.m_BackgroundId == 2 ? "fuben2.png" : "fuben1.png");
    addChild(m_pBoxBgSprite);
    AddPlaceName(boss.m_PlaceDefId);
    AddBoss(boss);
    for (int i = 0; i < kStagesPerRow - 1; ++i) {
        const ink::Point place{kStageStep * static_cast<float>(i + 1), kRoadHeight};
        const int z = kStagesPerRow - 1 - i;  // its arrow lies over the next stage
        const auto stage = ink::make<LevelSprite>(stages[i]);
        AddRounded(*m_pBoxBgSprite, stage, m_pBoxBgSprite->contentSize().at(place), z)->setTag(i);
    }
}

void LevelBoxSprite::AddPlaceName(int place) {
    const auto plate =
        AddRounded(*m_pBoxBgSprite, ink::Sprite::create("levelPositionSprite.png"), {});
    plate->setAnchor({0, 0});
    const ink::Size size = plate->contentSize();
    const auto name = ink::Label::create(PlaceNameDef(Tools::GetStageNameByDefID(place)),
                                         Tools::kUsualFont, Tools::GetFontSize(20));
    name->setDimensions({0.55f * size.width, size.height});
    name->setVerticalAlignment(ink::VAlign::Center);
    name->setColor(ink::kBlack);
    AddRounded(*plate, name, size.at({0.5f, 0.5f}));
}

void LevelBoxSprite::AddBoss(const StageData& boss) {
    ink::Sprite& ground = *m_pBoxBgSprite;
    const ink::Size size = ground.contentSize();
    const auto frame = AddRounded(ground, ink::Sprite::create(kBossFrame), size.at(kBossPlace));
    const auto head = MakeBoss(this, boss, BATTLE_KIND_BOSS_STAGE);
    head->setPosition(frame->position());
    if (boss.m_StageState == STAGE_OPEN) head->runAction(ActionUtil::CreateBounce(0.3f));
    m_pBoxMenu = AddRounded(ground, ink::Menu::create({head}), {});
    AddRounded(ground, CreateRankSprite(boss.m_Rank), size.at(kBossRankPlace));
    if (boss.m_ShowPromptArrow)
        AddPromptArrow(ground, head->position() + head->contentSize().at({1.65f, 0}));
}

std::string LevelBoxSprite::PlaceNameDef(std::string_view name) {
    return StringUtil::InsertLinefeedToText(name);
}

void LevelBoxSprite::Hangup() {
    Post(EVENT_SHOW_HUNG_UP_LAYER);
}

// --- The special tab ----------------------------------------------------------------------------

LevelSpecialSprite::LevelSpecialSprite(const StageData& stage) {
    addChild(ink::Sprite::create(kBossFrame));
    const auto head = MakeBoss(this, stage, BATTLE_KIND_ELITE_STAGE);
    m_pLevelSpecialMenu = AddRounded(*this, ink::Menu::create({head}), {});
    const std::map<int, int>& ratings = Game().m_EliteStageMap;
    if (const auto rating = ratings.find(stage.m_StageDefId); rating != ratings.end())
        AddRounded(*this, CreateRankSprite(rating->second), head->contentSize().at({0, -0.4f}));
}

LevelSpecialBoxSprite::LevelSpecialBoxSprite(int row)
    : m_pBoxBgSprite(ink::Sprite::create(kSpecialRowPicture)) {
    addChild(m_pBoxBgSprite);
    const std::vector<StageData>& bosses = Game().m_BossStageDatas;
    const int first = row * kBossesPerRow;
    for (int i = 0; i < kBossesPerRow && first + i < std::ssize(bosses); ++i) {
        const ink::Point place{kStageStep + kEliteStep * static_cast<float>(i), kRoadHeight};
        const auto stage = ink::make<LevelSpecialSprite>(bosses[first + i]);
        AddRounded(*m_pBoxBgSprite, stage, m_pBoxBgSprite->contentSize().at(place))->setTag(i);
    }
}

}  // namespace ZR

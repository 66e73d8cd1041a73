#include "Classes/view/strengthen/StoneFeedPanel.h"

#include <utility>

#include "Classes/Common/GeometryTools.h"
#include "Classes/Common/LookUpTools.h"
#include "Classes/Common/StringUtil.h"
#include "Classes/kernel/KGlobalObject.h"
#include "Classes/records/StoneStorage.h"
#include "engine/director.h"
#include "engine/widget.h"

namespace ZR {

namespace {

constexpr int kHighestLevel = 50;
constexpr int kExpPerLevel = 10;

struct Value {
    const char* label;
    const char* key;
    int StoneStrongInfo::*field;
};

constexpr Value kValues[] = {
    {"m_pStoneExpNumber", "exp", &StoneStrongInfo::m_Exp},
    {"m_pStoneLevelNumber", "level", &StoneStrongInfo::m_Level},
    {"m_pStoneHpNumber", "hpMax", &StoneStrongInfo::m_HpMax},
    {"m_pStoneAttackNumber", "attack", &StoneStrongInfo::m_Attack},
    {"m_pStoneDefenseNumber", "defense", &StoneStrongInfo::m_Defense},
};

StoneStrongInfo& Record() {
    return Game().m_pStoneStrongInfo.Make();
}

void ReadValues(const ink::Json& data) {
    for (const Value& value : kValues)
        Record().*value.field = data.integer(value.key);
}

float Share() {
    return Tools::GaugeShare(Record().m_Exp, kExpPerLevel);
}

}  // namespace

StoneFeedPanel::StoneFeedPanel(PanelHost& host, PagedGrid& grid, LevelBar& bar, const Rules& rules)
    : StorePanel(host, "m_pStoneStrongBg", grid),
      m_Rules(rules),
      m_Bar(bar),
      m_Row(grid, rules.slotPlace) {
    ink::Bindings& names = host.Bind();
    for (std::size_t i = 0; i < m_Values.size(); ++i)
        names.member(kValues[i].label, m_Values[i]);
    names.member("m_pStrongStrongLable", m_Hints[0]);
    names.member("m_pStrongStrongLable1", m_Hints[1]);
    BindButton("OnMenuItemStoneRefine", [this] { OnMenuItemStoneRefine(); });
    BindButton("OnMenuItemStoneCanel", [this] { m_Row.GiveBack(); });
}

void StoneFeedPanel::Open(int) {
    if (m_pMainStone) m_pMainStone->removeFromParent();
    m_pMainStone = nullptr;
    m_Row.Open(*m_pBg);
    ForgetValues();
    ShowHints(true);
    OpenStore(LookUp("getStrengthenUserStoneInit"), LookUp("getStoneFighterOfNextPage"));
}

// They run from the top down.
void StoneFeedPanel::ShowHints(bool shown) {
    for (const ink::Ref<ink::Label>& hint : m_Hints) {
        const std::string words = StringUtil::ReplaceAll(hint->text(), "\n", "");
        hint->setText(StringUtil::InsertLinefeedToText(words));
        hint->setVisible(shown);
    }
}

// --- Replies ------------------------------------------------------------------------------------

bool StoneFeedPanel::ReadFirstPage(const ink::Json& data) {
    Game().m_pStoneStrongInfo.Clear();  // of the last visit
    const std::optional<Page> page = ReadPage(data);
    if (!page) return false;
    if (ink::Sprite* frame = m_Host.GetFramePanel()) frame->setVisible(true);
    m_Grid.ShowFirstPage(page->items, page->totalPages);
    return true;
}

std::optional<StorePanel::Page> StoneFeedPanel::ReadPage(const ink::Json& data) {
    using Statue = StrongStrongStoneInfo;
    auto& statues = Record().m_PageStoneFighterInfo;
    if (!ReadStored(data["pageStoneFighterInfo"], statues,
                    {{"stoneFighterId", &Statue::m_StoneFighterId},
                     {"stoneFighterDefId", &Statue::m_StoneFighterDefId},
                     {"level", &Statue::m_Level},
                     {"exp", &Statue::m_Exp}}))
        return std::nullopt;
    std::erase_if(statues, [this](const Statue& statue) {
        const std::string& id = statue.m_StoneFighterId;
        return m_Row.Holds(id) || (m_pMainStone && m_pMainStone->GetStoneId() == id);
    });
    ReadPageInfo(data, Record());
    m_Grip.reset();  // its statue goes with the old page

    Page page{{}, Record().m_TotalPages};
    for (int i = 0; i < std::ssize(statues) && i < PagedGrid::kCells; ++i) {
        page.items.push_back(StoneStateSprite::SpriteModelWithNameAndLevel(
            statues[i].m_StoneFighterDefId, statues[i].m_Level, i, statues[i].m_StoneFighterId));
    }
    return page;
}

bool StoneFeedPanel::ReadMainStatue(const ink::Json& data) {
    if (!HasBlock(data)) return false;
    ReadValues(data);
    ShowValues();
    return true;
}

bool StoneFeedPanel::ReadGain(const ink::Json& data) {
    m_Row.Consume();
    m_Grid.Refill();
    if (!m_Rules.showsGrowth || !data) return true;
    ReadValues(data);
    const int before = m_pMainStone->GetStoneLevel();
    const int after = Record().m_Level;
    const auto finish = [this] {
        m_Bar.Glide(Share(), [this] {
            m_IsGrowing = false;
            ShowValues();
        });
    };
    if (LevelBar::CanClimb(before, after)) {
        m_IsGrowing = true;
        m_Bar.Climb(before, after, [this, after, finish](int level) {
            ShowMainLevel(level);
            if (level == after) finish();
        });
        return true;
    }
    ShowValues();
    m_IsGrowing = after == before;
    if (m_IsGrowing) finish();
    return true;
}

// --- The main statue ----------------------------------------------------------------------------

void StoneFeedPanel::MakeMain(const ink::Ref<StoneStateSprite>& statue, ink::Point finger) {
    const ink::Ref<StoneStateSprite> former = std::exchange(m_pMainStone, statue);
    if (former) {
        former->setPosition(former->parent()->fromWindow(finger));
        former->GetStone()->setPicture(Tools::GetStoneImageName(
            former->GetStoneDefId(), m_Rules.pictureLevel(former->GetStoneLevel())));
    }
    m_Grid.Exchange(*statue, former);
    SlideInto(*m_pStoneSprite->parent(), statue, m_pStoneSprite->position(), 1);
    ShowMainLevel(statue->GetStoneLevel());
    ShowHints(false);
    m_Host.Send(
        m_Host.MakeRequest(LookUp("getUserStoneFighterInfo"))
            .Add("stoneFighterId", statue->GetStoneId()),
        {std::bind_front(&StoneFeedPanel::ReadMainStatue, this), [this] { ForgetValues(); }});
}

void StoneFeedPanel::ShowMainLevel(int level) {
    m_pMainStone->SetStoneLevel(level);
    m_pMainStone->GetStoneLevelNumber()->setText(std::to_string(level));
    m_pMainStone->GetStone()->setPicture(
        Tools::GetBigStoneImageName(m_pMainStone->GetStoneDefId(), m_Rules.pictureLevel(level)));
}

void StoneFeedPanel::ShowValues() {
    for (std::size_t i = 0; i < m_Values.size(); ++i)
        m_Values[i]->setText(std::to_string(Record().*kValues[i].field));
    ShowMainLevel(Record().m_Level);
    m_Bar.ShowLevel(Record().m_Level);
    if (m_Rules.showsGrowth) m_Bar.SetShare(Share());
}

void StoneFeedPanel::ForgetValues() {
    for (const ink::Ref<ink::Label>& value : m_Values)
        value->setText("");
    m_Bar.HideLevel();
    m_Bar.SetShare(0);
}

void StoneFeedPanel::OnMenuItemStoneRefine() {
    if (!m_pMainStone) return;
    if (m_Rules.hasLevelCap && m_pMainStone->GetStoneLevel() >= kHighestLevel)
        return Post(EVENT_SHOW_TIP_MSG, "该石像已满级");
    const std::string food = m_Row.GetIds();
    if (food.empty()) return;
    m_Host.Send(MakePageRequest("upgradeStrengthenUserStoneFighter")
                    .Add("mainStoneFighterId", m_pMainStone->GetStoneId())
                    .Add("stoneFighterIdArr", food)
                    .WithGuideStep(),
                {.read = std::bind_front(&StoneFeedPanel::ReadGain, this),
                 .failed = [this] { m_Row.GiveBack(); },
                 .needsData = false});
    m_Rules.analytics.Report();
}

// --- Touches ------------------------------------------------------------------------------------

bool StoneFeedPanel::IsOnFirstStatue(const ink::Touch& touch) const {
    return m_Grid.IsFirst(m_Grid.FindAt<StoneStateSprite>(touch.location()));
}

bool StoneFeedPanel::ccTouchBegan(ink::Touch* touch) {
    if (m_IsGrowing) return false;
    const bool mayPick = !Game().m_GuideMode || IsOnFirstStatue(*touch);
    m_Grip = Grip{mayPick ? m_Grid.FindAt<StoneStateSprite>(touch->location()) : nullptr};
    if (m_Grip->statue) PlayClick();
    return true;
}

void StoneFeedPanel::ccTouchMoved(ink::Touch* touch) {
    if (!m_Grip || !m_Grip->statue) return;
    auto& [statue, firstMove, isDragged] = *m_Grip;
    if (!firstMove) firstMove = touch->location();
    const float threshold = m_Rules.dragThreshold * ink::Director::instance().winSize().width;
    isDragged |= (touch->location() - *firstMove).length() >= threshold;
    if (isDragged) m_Grid.Drag(*statue, touch->location());
}

void StoneFeedPanel::ccTouchEnded(ink::Touch* touch) {
    const std::optional<Grip> grip = std::exchange(m_Grip, std::nullopt);
    if (!grip) return;
    if (!grip->isDragged) {
        if (auto* food = m_Grid.FindAt<StoneStateSprite>(touch->location()))
            m_Row.Take(*food, food->GetStoneId(), touch->location());
    } else if (ink::isTouchable(*m_pStoneSprite, touch->location())) {
        MakeMain(grip->statue, touch->location());
    } else {
        m_Grid.SlideHome(*grip->statue);
    }
}

void StoneFeedPanel::ccTouchCancelled(ink::Touch*) {
    if (m_Grip && m_Grip->isDragged) m_Grid.SlideHome(*m_Grip->statue);
    m_Grip.reset();
}

}  // namespace ZR

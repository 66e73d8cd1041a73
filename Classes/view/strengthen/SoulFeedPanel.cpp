#include "Classes/view/strengthen/SoulFeedPanel.h"

#include "Classes/Common/GeometryTools.h"
#include "Classes/Common/LookUpTools.h"
#include "Classes/kernel/KGlobalObject.h"
#include "Classes/records/PromptKinds.h"
#include "Classes/records/ReadSoul.h"
#include "Classes/records/WeaponStrongInfo.h"
#include "Classes/view/strengthen/BallColumn.h"
#include "engine/action.h"

namespace ZR {

namespace {

constexpr int kLevelsPerStar = 10;

std::string Pair(int first, const char* between, int second) {
    return std::to_string(first) + between + std::to_string(second);
}

float ShareOf(const SoulInfo& soul) {
    return Tools::GaugeShare(soul.m_Exp, soul.m_NextLevelExp);
}

bool IsFullyGrown(const SoulInfo& soul) {
    return soul.m_Stars >= 1 && soul.m_Stars <= kMostStars &&
           soul.m_Level >= kLevelsPerStar * soul.m_Stars;
}

}  // namespace

SoulFeedPanel::SoulFeedPanel(PanelHost& host, PagedGrid& grid, LevelBar& bar, const Rules& rules)
    : StorePanel(host, "m_pWeaponUpBg", grid),
      m_Rules(rules),
      m_Bar(bar),
      m_Row(grid, rules.slotPlace) {
    ink::Bindings& names = host.Bind();
    names.member("m_pLife", m_Captions[0]);
    names.member("m_pAttack", m_Captions[1]);
    names.member("m_pDeffense", m_Captions[2]);
    BindButton("OnMenuItemWeaponRefine", [this] { OnMenuItemWeaponRefine(); });
    BindButton("OnMenuItemWeaponCanel", [this] { m_Row.GiveBack(); });
}

void SoulFeedPanel::Open(int ball) {
    m_Ball = ball;
    m_Row.Open(*m_pBg);
    ShowTarget(FindBattleSoulByPos(ball));
    OpenStore(LookUp("getSoulForStrengthen"), LookUp("getSoulForStrengthenByPage"));
}

// What is in the feed row stays there.
void SoulFeedPanel::SelectBall(int ball) {
    m_Ball = ball;
    const SoulInfo* soul = FindBattleSoulByPos(ball);
    ShowTarget(soul);
    if (soul && m_Rules.glidesToTarget) return m_Bar.Glide(ShareOf(*soul));
    m_Bar.SetShare(soul ? ShareOf(*soul) : 0);
}

// --- Replies ------------------------------------------------------------------------------------

bool SoulFeedPanel::ReadFirstPage(const ink::Json& data) {
    RefreshLineUp(data["soulInfo"], Game().m_SoulInfos);
    Game().m_pWeaponStrongInfo.Clear();  // the last visit may have ended on another page
    const std::optional<Page> page = ReadPage(data.has("soulIdList") ? data["soulIdList"] : data);
    if (!page) return false;
    SelectBall(m_Ball);
    m_Grid.ShowFirstPage(page->items, page->totalPages, Game().m_pWeaponStrongInfo->m_PageId);
    return true;
}

std::optional<StorePanel::Page> SoulFeedPanel::ReadPage(const ink::Json& data) {
    WeaponStrongInfo& offer = Game().m_pWeaponStrongInfo.Make();
    if (!ReadStored(data["soul"], offer.m_Soul,
                    {{"soulId", &StrongWeaponInfo::m_SoulId},
                     {"soulDefId", &StrongWeaponInfo::m_SoulDefId},
                     {"stars", &StrongWeaponInfo::m_StarLevel}}))
        return std::nullopt;
    std::erase_if(offer.m_Soul, [this](const StrongWeaponInfo& soul) {
        return soul.m_SoulDefId == 0 || m_Row.Holds(soul.m_SoulId);
    });
    ReadPageInfo(data, offer);

    Page page{{}, offer.m_TotalPages};
    for (int i = 0; i < std::ssize(offer.m_Soul) && i < PagedGrid::kCells; ++i) {
        const StrongWeaponInfo& soul = offer.m_Soul[i];
        page.items.push_back(
            MySoulTopSprite::SpriteModelWithFile(0, soul.m_SoulDefId, soul.m_SoulId, i));
    }
    return page;
}

bool SoulFeedPanel::ReadGain(const ink::Json& data) {
    m_Row.Consume();
    m_Grid.Refill();
    SoulInfo* soul = FindBattleSoulByPos(m_Ball);
    if (!soul) return false;
    const int before = soul->m_Level;
    ReadSoulGrowth(data, *soul);
    RefreshLineUp(data["soulInfo"], Game().m_SoulInfos);
    if (!LevelBar::CanClimb(before, soul->m_Level)) {
        ShowGrown(*soul);
        return true;
    }
    if (m_Rules.showsGainAtOnce) ShowValues(*soul);
    m_pWeaponStrongMenu->setEnabled(false);
    m_Bar.Climb(before, soul->m_Level, [this, grown = *soul](int level) {
        if (level == grown.m_Level) ShowGrown(grown);
    });
    return true;
}

// --- The soul that is fed -----------------------------------------------------------------------

void SoulFeedPanel::ShowTarget(const SoulInfo* soul) {
    m_pWeaponStrongMenu->setEnabled(true);
    m_pWeaponSprite->setVisible(soul);
    for (const auto& label : std::initializer_list<ink::Ref<ink::Label>>{
             m_Captions[0], m_Captions[1], m_Captions[2], m_pWeaponLifeNumber, m_pAttackNumber,
             m_pDeffenseNumber})
        label->setVisible(soul);
    if (!soul) return m_Bar.HideLevel();
    m_pWeaponSprite->setPicture(Tools::GetWuhunImageNameByDefID(soul->m_SoulDefId));
    m_Bar.ShowLevel(soul->m_Level);
    ShowValues(*soul);
}

void SoulFeedPanel::ShowValues(const SoulInfo& soul) {
    m_pWeaponLifeNumber->setText(Pair(soul.m_HpMax, "/", soul.m_HpMax));
    m_pAttackNumber->setText(Pair(soul.m_AttackMin, "～", soul.m_AttackMax));
    m_pDeffenseNumber->setText(Pair(soul.m_DefenseMin, "～", soul.m_DefenseMax));
}

void SoulFeedPanel::ShowGrown(const SoulInfo& soul) {
    ShowTarget(&soul);
    m_Bar.Glide(ShareOf(soul));
}

// --- Choosing and feeding -----------------------------------------------------------------------

bool SoulFeedPanel::ccTouchBegan(ink::Touch* touch) {
    if (!m_pWeaponSprite->isVisible()) return false;
    const auto* food = m_Grid.FindAt<MySoulTopSprite>(touch->location());
    if (m_Rules.clicksOnPress && (food || m_Row.IsAt(touch->location()))) PlayClick();
    const bool mayWarn = m_Rules.warnsInGuide || !Game().m_GuideMode;
    if (food && IsTooNoble(*food) && mayWarn) ShowWarning(true);
    return true;
}

void SoulFeedPanel::ccTouchMoved(ink::Touch* touch) {
    if (HasStrayed(*touch, m_Rules.warningSlack)) ShowWarning(false);
}

void SoulFeedPanel::ccTouchEnded(ink::Touch* touch) {
    ShowWarning(false);
    auto* food = m_Grid.FindAt<MySoulTopSprite>(touch->location());
    if (!food) return;
    if (!m_Rules.clicksOnPress) PlayClick();
    if (!IsTooNoble(*food)) m_Row.Take(*food, food->GetSouId(), touch->location());
}

void SoulFeedPanel::ShowWarning(bool shown) {
    m_pWarningSprite->stopAllActions();
    m_pWarningSprite->runAction(ink::scaleTo(0.1f, shown ? 1 : 0));
}

bool SoulFeedPanel::IsTooNoble(const MySoulTopSprite& food) const {
    const SoulInfo* soul = FindBattleSoulByPos(m_Ball);
    return !soul || food.GetStarLevel() > soul->m_Stars;
}

void SoulFeedPanel::OnMenuItemWeaponRefine() {
    const SoulInfo* soul = FindBattleSoulByPos(m_Ball);
    if (m_Rules.checksTarget) {
        if (!soul) return;
        if (IsFullyGrown(*soul))
            return Post(EVENT_SHOW_STRONG_PROMPT_LAYER, STRONG_PROMPT_SOUL_MAX_LEVEL, 0);
    }
    if (const std::string food = m_Row.GetIds(); !food.empty()) {
        m_Host.Send(m_Host.MakeRequest("upgradeSoulForStrengthen")
                        .Add("soulId", soul ? soul->m_SoulId : "")
                        .Add("eatSoulIdList", food)
                        .WithGuideStep(),
                    {.read = std::bind_front(&SoulFeedPanel::ReadGain, this),
                     .failed = [this] { m_Row.GiveBack(); },
                     .needsData = false});
    }
    m_Rules.analytics.Report();
}

}  // namespace ZR

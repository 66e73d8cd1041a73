#include "Classes/widgets/UpgradePanel.h"

#include "Classes/Common/PopupActions.h"
#include "Classes/Common/SpriteTools.h"
#include "Classes/Common/TextTools.h"
#include "Classes/dispatch/Purse.h"
#include "Classes/dispatch/Screen.h"
#include "Classes/dispatch/Tracking.h"
#include "Classes/records/PromptKinds.h"

namespace ZR {

namespace {

constexpr const char* kTimer = "CountDownCD";

}  // namespace

UpgradePanel::UpgradePanel(ink::Node& screen, ink::Bindings& names, const BuildingUpgrade& building,
                           Question ask)
    : m_Screen(screen),
      m_Building(building),
      m_Ask(std::move(ask)),
      m_NextLevel(
          names,
          {"m_pNextLevelSprite", "m_pNextMineNumber", "m_pNextWoodNumber", "m_pNextMoneyNumber"},
          building.pictures) {
    names.member("m_pUpGradeBg", m_pUpGradeBg);
    names.member("m_pCurrentLevelTTF", m_pCurrentLevelTTF);
    names.member("m_pAddBloodLable", m_pAddBloodLable);
    names.member("m_pBuildInfoLable", m_pBuildInfoLable);
    names.member("m_pUpMenu", m_pUpMenu);
    names.member("m_pUpMenuItem", m_pUpMenuItem);
    names.member("m_pLabelUp", m_pLabelUp);
    names.member("m_pCountDownSprite", m_pCountDownSprite);
    names.member("m_pCountDownTitle", m_pCountDownTitle);
    names.member("m_pCountDown", m_pCountDown);
    names.member("m_pCDBar", m_pCDBar);
    names.member("m_pAccelerateMenu", m_pAccelerateMenu);
    names.member("m_pAccelerateTTF", m_pAccelerateTTF);
    names.menuItem("OnMenuItemUpGrade", {&screen, [this] { OnMenuItemUpGrade(); }});
    names.menuItem("OnMenuItemAccelerate", {&screen, [this] { OnMenuItemAccelerate(); }});
}

void UpgradePanel::Initialization(PraiseBy side) {
    m_pCurrentLevelTTF->setVisible(false);
    m_pLevelAtlas = AddLevelDigits(*m_pCurrentLevelTTF->parent(), *m_pCurrentLevelTTF);
    m_pCDProgress = Tools::AddProgressBar(*m_pCDBar, 1);

    const ink::Size size = m_pUpGradeBg->contentSize();
    const float length = side == PraiseBy::Width ? size.width : size.height;
    m_NextLevel.Initialization(*m_pUpGradeBg, {0.67f * size.width, 0.24f * length});
}

void UpgradePanel::Show(UpgradeRequest answered) {
    const UpgradeInfo* info = m_Building.find();
    if (!info) return;
    EndCooling();
    ShowLevel(*info);
    if (answered == UpgradeRequest::EndCooling) {
        m_pUpMenuItem->setEnabled(true);  // at the highest level it then says so
    } else if (!info->m_CdEndTimeOfLevelUp.IsOver()) {
        BeginCooling();
    }
}

void UpgradePanel::ShowLevel(const UpgradeInfo& info) {
    const bool isHighest = m_Building.IsAtHighestLevel();
    m_pLevelAtlas->setText(std::to_string(info.m_Level));
    m_pAddBloodLable->setText(std::to_string(info.m_WallHpAdded));
    m_NextLevel.Show(info.m_Level, isHighest);
    m_NextLevel.ShowCosts(info.m_Money, info.m_Wood, info.m_Mineral);
    m_pUpMenuItem->setEnabled(!isHighest);
}

// --- Cooling ------------------------------------------------------------------------------------

void UpgradePanel::BeginCooling() {
    Tools::ShowTappable(*m_pCountDownSprite, true);
    m_pUpMenuItem->setEnabled(false);
    CountDownCD();
    m_Screen.schedule(
        kTimer, [this](float) { CountDownCD(); }, 0);
}

void UpgradePanel::CountDownCD() {
    const UpgradeInfo& info = m_Building.make();
    const Countdown& rest = info.m_CdEndTimeOfLevelUp;
    const auto whole = static_cast<float>(info.m_CdMaxEndTimeOfLevelUp);
    m_pCountDown->setText(Tools::GetTimeWithSecond(rest.SecondsLeft()));
    m_pCDProgress->setPercentage(whole > 0 ? 100 * ink::toSeconds(rest.Left()) / whole : 99.99f);
    if (!rest.IsOver()) return;
    EndCooling();
    ShowLevel(info);
}

void UpgradePanel::EndCooling() {
    m_Screen.unschedule(kTimer);
    Tools::ShowTappable(*m_pCountDownSprite, false);
}

// --- Buttons ------------------------------------------------------------------------------------

void UpgradePanel::OnMenuItemUpGrade() {
    PlayClick();
    const UpgradeInfo* info = m_Building.find();
    if (!info) return;
    if (m_Building.IsAtHighestLevel()) {
        Post(EVENT_SHOW_ASTROLOGY_PROMPT_LAYER, ASTROLOGY_PROMPT_MAX_LEVEL);
    } else if (HasMaterials(info->m_Money, info->m_Wood, info->m_Mineral)) {
        m_Ask(UpgradeRequest::Upgrade);
    } else if (CheckGold(info->m_NeedGold)) {
        m_Ask(UpgradeRequest::UpgradeForGold);
    }
    RecordEvent(m_Building.name + std::string("升级事件触发"));
}

void UpgradePanel::OnMenuItemAccelerate() {
    PlayClick();
    if (m_Building.find()) m_Ask(UpgradeRequest::EndCooling);
}

}  // namespace ZR

#include <algorithm>
#include <array>

#include "Classes/Common/SpriteTools.h"
#include "Classes/dispatch/RewardTools.h"
#include "Classes/dispatch/ScreenRegistry.h"
#include "Classes/records/ActivityInfo.h"
#include "Classes/records/PromptKinds.h"
#include "Classes/records/ReadRecord.h"
#include "Classes/view/activity/ActivityScreen.h"
#include "engine/label.h"

namespace ZR {

namespace {

constexpr int kVisitsADay = 3;
// The tips of the incense sticks, in parts of the panel.
constexpr std::array<ink::Point, kVisitsADay> kSmokePlaces{
    {{0.50657f - 0.0657f, 0.46f}, {0.50657f, 0.4759f}, {0.50657f + 0.0657f, 0.46f}}};

// CCBaiErGeLayer is the war saint's shrine. The player burns incense there three times a day, with
// a wait between the visits, and the last one brings copper.
class CCBaiErGeLayer : public ActivityScreen {
  public:
    CCBaiErGeLayer();

  private:
    void TakeReply(const ink::Json& data, Asked asked) override;
    bool IsSpent() const override;

    void OnMenuItemVisitClicked();
    void UpdateLayer(bool isAfterVisit);
    void ShowCD(float = 0);

    // The days of worship.
    ink::Bound<ink::Label> m_pCanBaiTimesLable{Bind(), "m_pCanBaiTimesLable"};
    ink::Bound<ink::Label> m_pCanBaiTimesLabel{Bind(), "m_pCanBaiTimesLabel"};  // today's visits
    ink::Bound<ink::Label> m_pCDTimeLabel{Bind(), "m_pCDTimeLabel"};
};

const bool registered = RegisterScreen<CCBaiErGeLayer>({
    .name = "CCBaiErGeLayer",
    .replies = {{PACK_CAN_BAI_INFO, &CCBaiErGeLayer::UpdateActivity}},
    .replacesOlder = true,
});

BaiErGeInfo& Worship() {
    return Game().m_pBaiErGeInfo.Make();
}

CCBaiErGeLayer::CCBaiErGeLayer()
    : ActivityScreen({ACTIVITY_WORSHIP, PACK_CAN_BAI_INFO, LookUp("worshipHeroInit")}) {
    Bind().menuItem("OnMenuItemVisitClicked", {this, &CCBaiErGeLayer::OnMenuItemVisitClicked});
}

void CCBaiErGeLayer::OnMenuItemVisitClicked() {
    PlayClick();
    if (Worship().m_WorshipTimes == kVisitsADay) {
        Post(EVENT_SHOW_STRONG_PROMPT_LAYER, STRONG_PROMPT_WORSHIP_DAILY_LIMIT, 0);
    } else if (!Worship().m_CdTime.IsOver()) {
        Post(EVENT_SHOW_STRONG_PROMPT_LAYER, STRONG_PROMPT_WORSHIP_NOT_YET, 0);
    } else {
        Request(Asked::Action, "runWorshipHero");
    }
}

void CCBaiErGeLayer::TakeReply(const ink::Json& data, Asked asked) {
    BaiErGeInfo& worship = Worship();
    ReadRecord(data, worship,
               {{"worshipDays", &BaiErGeInfo::m_WorshipDays},
                {"worshipTimes", &BaiErGeInfo::m_WorshipTimes},
                {"cdTime", &BaiErGeInfo::m_CdTime}});
    UpdateLayer(asked == Asked::Action);
    if (asked == Asked::Status) return;

    worship.m_IsFinshed = data.integer("isFinshed");
    if (worship.m_IsFinshed != 1) return;
    worship.m_MoneyAmount = data.integer("moneyAmount");
    Tools::CreditReward({REWARD_MONEY, worship.m_MoneyAmount});
    Post(EVENT_UPDATE_BASE_MENU);
    Post(EVENT_SHOW_STRONG_PROMPT_LAYER, STRONG_PROMPT_WORSHIP_COPPER, 0);
}

bool CCBaiErGeLayer::IsSpent() const {
    return Worship().m_WorshipTimes >= kVisitsADay || !Worship().m_CdTime.IsOver();
}

void CCBaiErGeLayer::UpdateLayer(bool isAfterVisit) {
    const BaiErGeInfo& worship = Worship();
    const int visits = worship.m_WorshipTimes;
    m_pCanBaiTimesLabel->setText(std::to_string(visits) + "/" + std::to_string(kVisitsADay));
    // The reply to a day's last visit doesn't count that day yet.
    const bool addsToday = isAfterVisit && visits == kVisitsADay;
    m_pCanBaiTimesLable->setText(std::to_string(worship.m_WorshipDays + (addsToday ? 1 : 0)));

    for (int visit = 0; visit < std::min(visits, kVisitsADay); ++visit) {
        Tools::AddParticles(*m_pBgSprite, "BaiErGeSmoke.plist",
                            m_pBgSprite->contentSize().at(kSmokePlaces[visit]));
    }

    ShowCD();
    schedule(&CCBaiErGeLayer::ShowCD);
}

void CCBaiErGeLayer::ShowCD(float) {
    const int left = Worship().m_CdTime.SecondsLeft();
    m_pCDTimeLabel->setText(std::to_string(left / 3600) + ":" + std::to_string(left / 60 % 60) +
                            ":" + std::to_string(left % 60));
}

}  // namespace

}  // namespace ZR

#include <utility>

#include "Classes/Common/StringUtil.h"
#include "Classes/dispatch/Purse.h"
#include "Classes/dispatch/ScreenRegistry.h"
#include "Classes/kernel/ServerConstants.h"
#include "Classes/records/ActivityInfo.h"
#include "Classes/view/activity/ActivityScreen.h"
#include "engine/label.h"

namespace ZR {

namespace {

constexpr Act kAskStatus = LookUp("drinkInit");
constexpr const char* kNotReady = "酒还未熟，英雄请稍后再来";
constexpr const char* kReady = "酒已煮熟，请英雄一饮而尽吧！";
constexpr const char* kDrunk = "酒已经被英雄喝光了！";

// CCQMZJLayer is the wine under the green plums: a cup at noon and one in the evening fill the
// stamina. Its status line follows the server when a reply comes, and the server's clock after
// that.
class CCQMZJLayer : public ActivityScreen {
  public:
    CCQMZJLayer();

  private:
    void TakeReply(const ink::Json& data, Asked asked) override;
    bool IsSpent() const override;
    void OnClosed() override;

    void OnMenuItemCookClicked();
    void UpdateLayer();
    void CalculateTime(float);

    ink::Bound<ink::Label> m_pCanBaiTimesLable{Bind(), "m_pCanBaiTimesLable"};  // the status line
    ink::Bound<ink::Label> m_pContentLabel3{Bind(), "m_pContentLabel3"};
    ink::Bound<ink::Label> m_pContentLabel4{Bind(), "m_pContentLabel4"};
    int m_Cup = 0;  // the one whose hours the status is of
};

const bool registered = RegisterScreen<CCQMZJLayer>({
    .name = "CCQMZJLayer",
    .replies = {{PACK_QMZJ_INFO, &CCQMZJLayer::UpdateActivity}},
    .replacesOlder = true,
});

// How many of the two cups are so.
int CupsThatAre(DrinkStatus status) {
    const QMZJInfo* wine = Game().m_pQMZJInfo;
    return wine ? (wine->m_FirstDrinkStatus == status) + (wine->m_SecondDrinkStatus == status) : 0;
}

// Of "12:30"; what is missing counts as 0.
int MinuteOfDay(const std::string& time) {
    std::vector<std::string> parts = StringUtil::Split(time, ":");
    parts.resize(2);
    return 60 * StringUtil::IntValue(parts[0]) + StringUtil::IntValue(parts[1]);
}

// The cup whose hours these are, 1 or 2; 0 at all other times.
int CupOfNow() {
    const ConstantInfo* hours = Game().m_pConstantInfo;
    if (!hours) return 0;
    const std::tm clock = GetServerCalendar();
    const int now = 60 * clock.tm_hour + clock.tm_min;
    const auto isWithin = [now](const std::string& start, const std::string& end) {
        return MinuteOfDay(start) <= now && now <= MinuteOfDay(end);
    };
    if (isWithin(hours->m_DrinkFirstStartTime, hours->m_DrinkFirstEndTime)) return 1;
    return isWithin(hours->m_DrinkSecondStartTime, hours->m_DrinkSecondEndTime) ? 2 : 0;
}

CCQMZJLayer::CCQMZJLayer() : ActivityScreen({ACTIVITY_WINE, PACK_QMZJ_INFO, kAskStatus}) {
    Bind().menuItem("OnMenuItemCookClicked", {this, &CCQMZJLayer::OnMenuItemCookClicked});
}

// Whatever the line says: the server's clock decides.
void CCQMZJLayer::OnMenuItemCookClicked() {
    PlayClick();
    Request(Asked::Action, "runDrink");
}

void CCQMZJLayer::TakeReply(const ink::Json& data, Asked asked) {
    Game().m_pQMZJInfo.Make() = {data.integer("firstDrinkStatus"),
                                 data.integer("secondDrinkStatus")};
    UpdateLayer();
    if (asked == Asked::Status) {
        m_Cup = CupOfNow();
        return schedule(&CCQMZJLayer::CalculateTime, 1);
    }
    Post(EVENT_SHOW_TIP_MSG, "饮酒成功！体力已经补满！");
    GetPlayerData().m_Hp = GetPlayerData().m_HpMax;
    Post(EVENT_UPDATE_BASE_INFO);
}

bool CCQMZJLayer::IsSpent() const {
    return CupsThatAre(DRINK_READY) == 0;
}

void CCQMZJLayer::OnClosed() {
    Game().m_pQMZJInfo.Clear();
    unschedule(&CCQMZJLayer::CalculateTime);
}

void CCQMZJLayer::UpdateLayer() {
    if (const ConstantInfo* hours = Game().m_pConstantInfo) {
        m_pContentLabel3->setText("3.第一次饮酒时间为" + hours->m_DrinkFirstStartTime + "～" +
                                  hours->m_DrinkFirstEndTime + "；");
        m_pContentLabel4->setText("4.第二次饮酒时间为" + hours->m_DrinkSecondStartTime + "～" +
                                  hours->m_DrinkSecondEndTime + "。");
    }
    if (CupsThatAre(DRINK_NOT_READY) == 2) {
        m_pCanBaiTimesLable->setText(kNotReady);
    } else if (CupsThatAre(DRINK_READY) > 0) {
        m_pCanBaiTimesLable->setText(kReady);
    } else if (CupsThatAre(DRINK_DRUNK) > 0) {
        m_pCanBaiTimesLable->setText(kDrunk);
    }
}

void CCQMZJLayer::CalculateTime(float) {
    const int cup = CupOfNow();
    if (std::exchange(m_Cup, cup) != cup && cup != 0) Request(Asked::Status, kAskStatus);
    const char* whileOpen = CupsThatAre(DRINK_DRUNK) > 0 ? kDrunk : kReady;
    m_pCanBaiTimesLable->setText(cup != 0 ? whileOpen : kNotReady);
}

}  // namespace

}  // namespace ZR

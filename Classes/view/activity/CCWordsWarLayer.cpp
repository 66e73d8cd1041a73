#include <algorithm>
#include <array>

#include "Classes/dispatch/Purse.h"
#include "Classes/dispatch/ScreenRegistry.h"
#include "Classes/dispatch/Tracking.h"
#include "Classes/records/ActivityInfo.h"
#include "Classes/records/PromptKinds.h"
#include "Classes/view/activity/ActivityScreen.h"
#include "engine/label.h"
#include "engine/random.h"

namespace ZR {

namespace {

constexpr int kDrums = 5;
constexpr float kTickSeconds = 0.07f;
constexpr int kTicksPerDrum = 10;
constexpr int kTickOfPrompt = 65;
constexpr int kLastTick = 80;

// CCWordsWarLayer is the debate with the scholars. The player stakes gold on a bout; five drums
// roll and settle, from the right, on what it pays.
class CCWordsWarLayer : public ActivityScreen {
  public:
    CCWordsWarLayer();

    void ShowOwnGold();

  private:
    void TakeReply(const ink::Json& data, Asked asked) override;
    void TakeFailure(const ServerReply& reply) override;
    bool IsSpent() const override;

    void OnMenuItemBeginClicked();
    void UpdateInitLayer();
    void UpdateLayer();
    void CountDownCD(float);

    ink::Bound<ink::Label> m_pCanGetGoldLable{Bind(), "m_pCanGetGoldLable"};
    ink::Bound<ink::Label> m_pBetGoldLable{Bind(), "m_pBetGoldLable"};
    ink::Bound<ink::Label> m_pOwnGoldLable{Bind(), "m_pOwnGoldLable"};
    ink::Bound<ink::Label> m_pHaveTimesLable{Bind(), "m_pHaveTimesLable"};
    std::array<ink::Ref<ink::Label>, kDrums> m_pGetGoldLables;  // from the units up
    int m_Tick = 0;
};

const bool registered = RegisterScreen<CCWordsWarLayer>({
    .name = "CCWordsWarLayer",
    .replies = {{PACK_WORDS_WAR_INFO, &CCWordsWarLayer::UpdateActivity}},
    .events = {{EVENT_UPDATE_BASE_MENU, &CCWordsWarLayer::ShowOwnGold}},
    .replacesOlder = true,
});

WordsWarInfo& Debate() {
    return Game().m_pWordsWarInfo.Make();
}

CCWordsWarLayer::CCWordsWarLayer()
    : ActivityScreen({ACTIVITY_WORD_WAR, PACK_WORDS_WAR_INFO, LookUp("sheZhanQunRuInit")}) {
    for (int drum = 0; drum < kDrums; ++drum)
        Bind().member("m_pGetGoldLable" + std::to_string(drum + 1), m_pGetGoldLables[drum]);
    Bind().menuItem("OnMenuItemBeginClicked", {this, &CCWordsWarLayer::OnMenuItemBeginClicked});
}

void CCWordsWarLayer::OnMenuItemBeginClicked() {
    PlayClick();
    if (Debate().m_RemainTimes == 0) {
        Post(EVENT_SHOW_STRONG_PROMPT_LAYER, STRONG_PROMPT_NO_CHALLENGES_LEFT, 0);
    } else if (CheckGold(Debate().m_Gold) && Request(Asked::Action, "runSheZhanQunRu")) {
        m_pMenuItemClose->setEnabled(false);
    }
}

void CCWordsWarLayer::TakeReply(const ink::Json& data, Asked asked) {
    WordsWarInfo& debate = Debate();
    const int stake = debate.m_Gold;
    debate.m_Gold = data["nextSheZhanQunRuDef"].integer("gold");
    debate.m_GoldRewardMax = data["nextSheZhanQunRuDef"].integer("goldRewardMax");
    debate.m_RemainTimes = data.integer("remainTimes");
    if (asked == Asked::Status) return UpdateInitLayer();

    debate.m_RewardTotalGold = data.integer("rewardTotalGold");
    int& gold = GetPlayerData().m_Gold;
    const int before = gold;
    gold += debate.m_RewardTotalGold - stake;
    ReadGoldLeft(data);
    UpdateLayer();
    RecordReward(gold - before, "舌战群儒");
}

void CCWordsWarLayer::TakeFailure(const ServerReply& reply) {
    m_pMenuItemClose->setEnabled(true);
    if (reply.Code() != ServerReply::SHORT_OF_STAMINA) return ActivityScreen::TakeFailure(reply);
    Post(EVENT_SHOW_STRONG_PROMPT_LAYER, STRONG_PROMPT_LACK_STAMINA, 0);
}

bool CCWordsWarLayer::IsSpent() const {
    return Debate().m_RemainTimes < 1 || !IsEnough(&PlayerData::m_Gold, Debate().m_Gold);
}

void CCWordsWarLayer::UpdateInitLayer() {
    const WordsWarInfo& debate = Debate();
    m_pCanGetGoldLable->setText(debate.m_RemainTimes == 0
                                    ? "您的挑战次数已用完。"
                                    : "此次谈判最高可获得" +
                                          std::to_string(debate.m_GoldRewardMax) + "元宝");
    m_pBetGoldLable->setText(std::to_string(debate.m_Gold));
    m_pHaveTimesLable->setText(std::to_string(debate.m_RemainTimes));
    ShowOwnGold();
}

void CCWordsWarLayer::ShowOwnGold() {
    m_pOwnGoldLable->setText(std::to_string(unsigned(GetPlayerData().m_Gold)));
}

// --- The roll -----------------------------------------------------------------------------------

void CCWordsWarLayer::UpdateLayer() {
    Post(EVENT_UPDATE_BASE_INFO);
    m_Tick = 0;
    m_pBeginItem->setEnabled(false);
    m_pMenuItemClose->setEnabled(false);  // the roll before may have ended since the request
    schedule(&CCWordsWarLayer::CountDownCD, kTickSeconds);
}

void CCWordsWarLayer::CountDownCD(float) {
    const int settledDrums = m_Tick / kTicksPerDrum;
    int digits = std::max(Debate().m_RewardTotalGold, 0);
    for (int drum = 0; drum < kDrums; ++drum, digits /= 10) {
        m_pGetGoldLables[drum]->setText(
            std::to_string(drum < settledDrums ? digits % 10 : ink::randomInt(0, 9)));
    }
    if (m_Tick == kTickOfPrompt) {
        Post(EVENT_SHOW_STRONG_PROMPT_LAYER, STRONG_PROMPT_NEGOTIATION_GOLD, 0);
        UpdateInitLayer();  // the next bout can begin from now on, at its own price
        m_pBeginItem->setEnabled(true);
    } else if (m_Tick == kLastTick) {
        unschedule(&CCWordsWarLayer::CountDownCD);
        m_pMenuItemClose->setEnabled(true);
    }
    ++m_Tick;
}

}  // namespace

}  // namespace ZR

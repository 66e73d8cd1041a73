#include <algorithm>

#include "Classes/Common/ActionUtil.h"
#include "Classes/Common/LabelTools.h"
#include "Classes/Common/SpriteTools.h"
#include "Classes/Common/TextTools.h"
#include "Classes/dispatch/OneRequest.h"
#include "Classes/dispatch/RewardTools.h"
#include "Classes/dispatch/ScreenRegistry.h"
#include "Classes/dispatch/ServerReply.h"
#include "Classes/dispatch/Tracking.h"
#include "Classes/records/HomeStatus.h"
#include "engine/action.h"

namespace ZR {

namespace {

constexpr int kColumns = 4;
constexpr int kMostPrizes = 12;
constexpr ink::Point kFirstPrize{0.254f, 0.67f};  // in parts of the board

// CCKeepLogingPrizeLayer is the board of prizes for logging in day after day. Claiming today's is
// the only way out: whatever the server answers, the board goes and the home city's next pop-up
// follows.
class CCKeepLogingPrizeLayer : public Screen {
  public:
    CCKeepLogingPrizeLayer();
    void UpdateKeepLogingPrizeInfo(const std::string& text);
    bool IsInHand() const override { return true; }  // a new day would show another prize
    // Lets a stamp that is held above its prize come down.
    static void ShowGetPrizeFlagCallFunND(ink::Node& stamp) {
        stamp.runAction(ink::easeOut(ink::scaleTo(0.5f, 1), 0.3f));
    }

  private:
    void Initialization() override;
    void AddPrize(int day);
    void OnControlButtonGetPrizeClicked();

    ink::Bound<ink::Sprite> m_pBgSprite{Bind(), "m_pBgSprite"};
    ink::Bound<ink::Label> m_pDayLable{Bind(), "m_pDayLable"};
    ink::Bound<ink::ControlButton> m_pControlButtonGetPrize{Bind(), "m_pControlButtonGetPrize"};
    // Its place when a third row needs its own.
    ink::Bound<ink::Sprite> m_pButtonAside{Bind(), "m_pButtonAside"};

    OneRequest<int> m_Request{*this};  // by the day claimed
    int m_Days = 0;                    // in a row, with today
};

const bool registered = RegisterScreen<CCKeepLogingPrizeLayer>({
    .name = "CCKeepLogingPrizeLayer",
    .touch = {.priority = TOUCH_SCREEN},
    .replies = {{PACK_KEEP_LOGING_PRIZE_INFO, &CCKeepLogingPrizeLayer::UpdateKeepLogingPrizeInfo}},
    .replacesOlder = true,
});

// A day to come has a 0 behind its number; day 1 also one before it, or it would be day 10.
std::string GetPrizeImgName(int day, bool isToCome) {
    const std::string number = std::to_string(day);
    return "lxdl-No" + (!isToCome ? number : day == 1 ? "010" : number + "0") + ".png";
}

CCKeepLogingPrizeLayer::CCKeepLogingPrizeLayer() {
    Bind().control("OnControlButtonGetPrizeClicked",
                   {this, &CCKeepLogingPrizeLayer::OnControlButtonGetPrizeClicked});
}

void CCKeepLogingPrizeLayer::Initialization() {
    Tools::FitButton(*m_pControlButtonGetPrize);

    const KeepLogingPrizeStateInfo* state = Game().m_pKeepLogingPrizeStateInfo;
    m_Days = state ? state->m_Days : 0;
    m_pDayLable->setText(std::to_string(m_Days));
    const int prizes = state ? std::min(state->m_LoginTaskRewardAmount, kMostPrizes) : 0;
    for (int day = 1; day <= prizes; ++day)
        AddPrize(day);
    if (prizes > 2 * kColumns) m_pControlButtonGetPrize->setPosition(m_pButtonAside->position());
}

void CCKeepLogingPrizeLayer::AddPrize(int day) {
    const int column = (day - 1) % kColumns;
    const int row = (day - 1) / kColumns;
    const auto prize = ink::Sprite::create(GetPrizeImgName(day, day > m_Days));
    prize->setPosition(
        m_pBgSprite->contentSize().at(kFirstPrize) +
        ink::Point{float(column) * Tools::GetFontSize(180), float(-row) * Tools::GetFontSize(160)});
    m_pBgSprite->addChild(prize);
    if (day < m_Days) Tools::AddAt(*prize, ink::Sprite::create("yilingqu.png"), {0.5f, 0.4f});
    if (day != m_Days) return;
    Tools::AddAt(*prize, ink::Sprite::create("lxdl-huang.png"), {0.5f, 0.5f})
        ->runAction(ActionUtil::CreatePulse());
}

void CCKeepLogingPrizeLayer::OnControlButtonGetPrizeClicked() {
    PlayClick();
    Game().m_pKeepLogingPrizeStateInfo.Make().m_AwaitsClaim = true;
    m_Request.Send(
        m_Days,
        ServerRequest(PACK_KEEP_LOGING_PRIZE_INFO, "loginTaskReward").User().Add("days", m_Days));
}

void CCKeepLogingPrizeLayer::UpdateKeepLogingPrizeInfo(const std::string& text) {
    Game().m_pKeepLogingPrizeStateInfo.Make().m_AwaitsClaim = false;
    const ServerReply reply(text);
    const bool isRefused = reply.HasCode() && !reply.Succeeded();
    if (isRefused) reply.Accept();  // tells the player why
    const HaveGiftInitInfo prize =
        reply.Succeeded() ? Tools::ReadReward(reply.Data()[0]) : HaveGiftInitInfo{};
    if (Tools::CreditReward(prize)) Post(EVENT_UPDATE_BASE_MENU);

    removeFromParent();
    Post(EVENT_SHOW_PUSH_QUEUE_INFOS_LAYER);
    if (isRefused) return;
    RecordReward(prize.m_RewardType == REWARD_GOLD ? prize.m_Amount : 0, "连续登陆");
}

}  // namespace

}  // namespace ZR

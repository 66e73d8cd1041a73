#include <array>
#include <utility>

#include "Classes/Common/ActionUtil.h"
#include "Classes/Common/GeometryTools.h"
#include "Classes/Common/LabelTools.h"
#include "Classes/Common/PopupActions.h"
#include "Classes/Common/SpriteTools.h"
#include "Classes/dispatch/RewardTools.h"
#include "Classes/dispatch/ScreenRegistry.h"
#include "Classes/dispatch/ServerReply.h"
#include "Classes/dispatch/Tracking.h"
#include "Classes/records/Find.h"
#include "Classes/view/arena/ArenaRecord.h"
#include "Classes/view/arena/CCJJCSelectLayer.h"
#include "Classes/widgets/FloatingGain.h"
#include "Classes/widgets/MessageWindow.h"
#include "engine/action.h"

namespace ZR {

namespace {

constexpr int kNoBubble = -1;

JJCRewardInfo* GetPrize(int bubble) {
    return ElementAt(GetArena().m_RewardInfos, bubble);
}

void AddCentred(ink::Node& parent, const ink::Ref<ink::Node>& child, ink::Point parts) {
    child->setAnchor({0.5f, 0.5f});
    Tools::AddAt(parent, child, parts);
}

// Answers with the gold among it.
int Credit(const ink::Json& granted) {
    const HaveGiftInitInfo reward = Tools::ReadReward(granted);
    if (!Tools::CreditReward(reward)) return 0;
    Post(EVENT_UPDATE_BASE_MENU);
    return reward.m_RewardType == REWARD_GOLD ? reward.m_Amount : 0;
}

// CCJJCRewardLayer shows the day's wins in the arena on a bar, and a bubble for each of its three
// prizes. One that is earned pulses, and a tap claims it.
class CCJJCRewardLayer : public Screen {
  public:
    CCJJCRewardLayer();

    void UpdateJJCRewardInfo(const std::string& text);

    bool ccTouchBegan(ink::Touch* touch) override;
    void ccTouchEnded(ink::Touch* touch) override;

  private:
    struct Bubble {
        ink::Ref<ink::Sprite> sprite;
        ink::Ref<ink::Label> condition;
        ink::Rect rest;  // in the panel, while it doesn't pulse
    };

    void Initialization() override;
    void ShowProgress();
    void FillBubble(Bubble& bubble, const JJCRewardInfo* prize);
    void UpdateBubbleStatus();
    void OnBubbleClicked(int bubble);

    ink::Bound<ink::Sprite> m_pBgSprite{Bind(), "m_pBgSprite"};
    ink::Bound<ink::Sprite> m_pSubSprite{Bind(), "m_pSubSprite"};
    ink::Bound<ink::Sprite> m_pProgressSprite{Bind(), "m_pProgressSprite"};
    ink::Bound<ink::Sprite> m_pRewardFlagSprite{Bind(), "m_pRewardFlagSprite"};
    ink::Bound<ink::Menu> m_pMenuClose{Bind(), "m_pMenuClose"};
    std::array<Bubble, 3> m_Bubbles;
    OneRequest<int> m_Claim{*this};  // its kind is the bubble
    int m_TouchedBubble = kNoBubble;
};

const bool registered = RegisterScreen<CCJJCRewardLayer>({
    .name = "CCJJCRewardLayer",
    .touch = {.priority = TOUCH_SCREEN},
    .replies = {{PACK_JJC_REWARD_INFO, &CCJJCRewardLayer::UpdateJJCRewardInfo}},
    .replacesOlder = true,
});

CCJJCRewardLayer::CCJJCRewardLayer() {
    for (std::size_t i = 0; i < m_Bubbles.size(); ++i) {
        Bind().member("m_pBubble" + std::to_string(i + 1), m_Bubbles[i].sprite);
        Bind().member("m_pConditionLabel" + std::to_string(i + 1), m_Bubbles[i].condition);
    }
    BindClose("OnMenuItemCloseClicked", m_pBgSprite);
}

void CCJJCRewardLayer::Initialization() {
    ShowProgress();
    for (int i = 0; i < std::ssize(m_Bubbles); ++i)
        FillBubble(m_Bubbles[i], GetPrize(i));
    Tools::RunLayerShowUpAction(m_pBgSprite.get());
    UpdateBubbleStatus();
}

void CCJJCRewardLayer::ShowProgress() {
    const int wins = GetArena().m_WinTimesToday;
    const float share = Tools::GaugeShare(wins, GetFightsOffer().fights);
    Tools::AddProgressBar(*m_pProgressSprite, share);
    const float lead = share == 0 ? 0.03f : share == 1 ? 0.005f : 0.02f;
    m_pRewardFlagSprite->setPosition(
        m_pProgressSprite->position().x + m_pProgressSprite->contentSize().width * (share + lead),
        m_pRewardFlagSprite->position().y);
    AddCentred(*m_pSubSprite, Tools::CreateDigits(std::to_string(wins), "phshuzi.png", {28, 28}),
               {0.58f, 0.82f});
}

void CCJJCRewardLayer::FillBubble(Bubble& bubble, const JJCRewardInfo* prize) {
    bubble.sprite->setVisible(prize);
    bubble.condition->setVisible(prize);
    if (!prize) return;
    bubble.rest = bubble.sprite->boundingBox();
    bubble.condition->setText(std::to_string(prize->m_ConditionValue) + "胜");
    const char* icon =
        prize->m_RewardType == REWARD_MONEY ? "icon-tongqian.png" : "icon-yuanbao.png";
    AddCentred(*bubble.sprite, ink::Sprite::create(icon), {0.5f, 0.6f});
    AddCentred(*bubble.sprite,
               Tools::CreateDigits(std::to_string(prize->m_Amount), "shuzi-qh.png", {10, 15}),
               {0.5f, 0.35f});
}

void CCJJCRewardLayer::UpdateBubbleStatus() {
    for (int i = 0; i < std::ssize(m_Bubbles) && GetPrize(i); ++i) {
        const int status = GetPrize(i)->m_Status;
        ink::Sprite& bubble = *m_Bubbles[i].sprite;
        bubble.setPicture(status == PRIZE_OUT_OF_REACH ? "pk-qp2.png" : "pk-qp1.png");
        bubble.stopAllActions();
        bubble.setScale(1);
        if (status == PRIZE_EARNED) bubble.runAction(ActionUtil::CreateBounce(0.8f));
    }
}

void CCJJCRewardLayer::OnBubbleClicked(int bubble) {
    const JJCRewardInfo* prize = GetPrize(bubble);
    if (!prize) return;
    PlayClick();
    if (prize->m_Status == PRIZE_EARNED) {
        m_Claim.Send(
            bubble,
            ServerRequest(PACK_JJC_REWARD_INFO, "getReward").User().Add("type", bubble + 1));
    } else if (prize->m_Status == PRIZE_CLAIMED) {
        MessageWindow::Show(*this, {.text = "今日已领取该奖励"});
    } else {
        MessageWindow::Show(*this,
                            {.text = "对不起，该奖励需要您在竞技场中胜利" +
                                     std::to_string(prize->m_ConditionValue) + "次！继续加油吧。"});
    }
}

void CCJJCRewardLayer::UpdateJJCRewardInfo(const std::string& text) {
    const int bubble = m_Claim.Finish();
    const ServerReply reply(text, ServerReply::CODE_OPTIONAL);
    if (!reply.Accept()) return;
    const int gold = Credit(reply.Data()[std::size_t(0)]);
    if (!CCJJCSelectLayer::IsInContinueMode()) Post(EVENT_UPDATE_BASE_MENU);
    if (JJCRewardInfo* prize = GetPrize(bubble)) {
        ShowFloatingGain(*m_pBgSprite, m_Bubbles[bubble].sprite->position(),
                         prize->m_RewardType == REWARD_MONEY ? "zysq-tq.png" : "zysq-yb.png",
                         prize->m_Amount);
        prize->m_Status = PRIZE_CLAIMED;
    }
    UpdateBubbleStatus();
    RecordReward(gold, "竞技场奖励");
}

bool CCJJCRewardLayer::ccTouchBegan(ink::Touch* touch) {
    m_TouchedBubble = kNoBubble;
    for (int i = 0; i < std::ssize(m_Bubbles) && !IsClosing(); ++i) {
        if (m_Bubbles[i].rest.contains(m_pBgSprite->fromWindow(touch->location())))
            m_TouchedBubble = i;
    }
    return Screen::ccTouchBegan(touch);
}

void CCJJCRewardLayer::ccTouchEnded(ink::Touch* touch) {
    Screen::ccTouchEnded(touch);
    OnBubbleClicked(std::exchange(m_TouchedBubble, kNoBubble));
}

}  // namespace

}  // namespace ZR

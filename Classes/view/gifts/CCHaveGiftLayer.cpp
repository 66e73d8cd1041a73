#include <algorithm>
#include <utility>

#include "Classes/Common/LabelTools.h"
#include "Classes/Common/LookUpTools.h"
#include "Classes/Common/PopupActions.h"
#include "Classes/dispatch/Achievements.h"
#include "Classes/dispatch/Purse.h"
#include "Classes/dispatch/RewardTools.h"
#include "Classes/dispatch/ScreenRegistry.h"
#include "Classes/dispatch/Tracking.h"
#include "Classes/kernel/Variables.h"
#include "Classes/records/HomeStatus.h"
#include "Classes/view/gifts/CCGiftLayer.h"
#include "Classes/widgets/MarkerGrid.h"
#include "engine/action.h"
#include "engine/menu.h"

namespace ZR {

namespace {

using Rewards = std::vector<HaveGiftInitInfo>;

constexpr int kColumns = 4;
constexpr int kPlaces = 8;
constexpr float kSecondsPerTurn = 40;

// CCHaveGiftLayer is the popup that shows what the player has just been given: the VIP gift of the
// day or of a new level, an achievement's reward, or what a promotion code has brought. Whoever
// opens it says which in the variables "informationIndex" and "AchieveIndex". Closing it brings the
// next popup that waits.
class CCHaveGiftLayer : public Screen {
  public:
    CCHaveGiftLayer();
    bool IsInHand() const override { return true; }

  private:
    void Initialization() override;
    void OnOpened(const EVENT&) override;
    void OnMenuItemClose();

    void InitLayer();
    void InitVipLayer();
    void InitAchievementLayer();
    void PopUp(const Rewards& rewards);
    void AddRewards(const Rewards& rewards, Tools::RewardPlace place, float captionSize);
    void CentreGrid(int count);

    ink::Bound<ink::Sprite> m_pBgSprite{Bind(), "m_pBgSprite"};
    ink::Bound<ink::Sprite> m_pRaysSprite{Bind(), "m_pRaysSprite"};
    MarkerGrid m_Grid{Bind(), "m_pGiftSprite", kColumns};
    ink::Bound<ink::Label> m_pGiftTTF1{Bind(), "m_pGiftTTF1"};  // marks the first caption
    ink::Bound<ink::Label> m_pCongretulationTTF{Bind(), "m_pCongretulationTTF"};
    ink::Bound<ink::Menu> m_pCloseMenu{Bind(), "m_pCloseMenu"};
};

const bool registered = RegisterScreen<CCHaveGiftLayer>({
    .name = "CCHaveGiftLayer",
    .touch = {.priority = TOUCH_BEFORE_GUIDE},
});

void Credit(const Rewards& rewards) {
    for (const HaveGiftInitInfo& reward : rewards) {
        Tools::CreditReward(reward);
        if (reward.m_RewardType == REWARD_GOLD) RecordReward(reward.m_Amount, "成就奖励");
        Post(EVENT_UPDATE_BASE_INFO);
    }
}

CCHaveGiftLayer::CCHaveGiftLayer() {
    Bind().menuItem("OnMenuItemClose", {this, &CCHaveGiftLayer::OnMenuItemClose});
}

void CCHaveGiftLayer::Initialization() {
    m_pRaysSprite->runAction(ink::repeatForever(ink::rotateBy(kSecondsPerTurn, 360)));
}

void CCHaveGiftLayer::OnOpened(const EVENT&) {
    const int popup = GetVariable("informationIndex", 0);
    if (popup == POPUP_VIP_REWARD) {
        SetVariable("informationIndex", 0);
        m_pCongretulationTTF->setText("您是VIP-" + std::to_string(GetPlayerData().m_VipLevel) +
                                      ",恭喜您获得了！");
        InitLayer();
    } else if (popup == POPUP_VIP_GIFT) {
        SetVariable("informationIndex", 0);
        InitVipLayer();
    } else if (GetVariable("AchieveIndex", 0) == kAchievementGift) {
        SetVariable("AchieveIndex", 0);
        InitAchievementLayer();
    } else {
        InitLayer();
    }
    auto* codes = KGlobalObject::Live<CCGiftLayer>();
    if (codes && parent()) codes->RemoveCCEditBox();
}

void CCHaveGiftLayer::OnMenuItemClose() {
    ClosePanel(m_pBgSprite.get());
    if (auto* codes = KGlobalObject::Live<CCGiftLayer>()) return codes->ShowCCEditBox();
    Post(EVENT_SHOW_PUSH_QUEUE_INFOS_LAYER);
    ShowAchievementRewards();
}

// --- The sources --------------------------------------------------------------------------------

// The received list stays in the store. It may be shown again, but counts once.
void CCHaveGiftLayer::InitLayer() {
    GiftLayerInfo& store = Game().m_pGiftLayerInfo.Make();
    if (!std::exchange(store.m_IsCredited, true)) Credit(store.m_HaveGiftInitInfos);
    PopUp(store.m_HaveGiftInitInfos);
}

// The player's figures hold these gifts already. The last one is for the present level.
void CCHaveGiftLayer::InitVipLayer() {
    const auto& gifts = Game().m_pMemcacheQueueInfo.Make().m_VipGifts;
    const int index = GetVariable("VipIndex", 0);
    const int level = GetPlayerData().m_VipLevel - (int(gifts.size()) - 1 - index);
    m_pCongretulationTTF->setText("您达成了VIP-" + std::to_string(level) + ",恭喜您获得了");
    m_pBgSprite->setVisible(true);
    if (!gifts.contains(index)) return;
    SetVariable("VipIndex", index + 1);
    AddRewards(gifts.at(index), Tools::RewardPlace::VipLevelGift, 12);
}

void CCHaveGiftLayer::InitAchievementLayer() {
    KGlobalObject& game = Game();
    auto& queue = game.m_pAchievementInfo.Make().m_AchievementRewards;
    if (queue.empty()) return removeFromParent();
    const Rewards rewards = std::move(queue.front());
    queue.pop_front();
    const int achievement = rewards.empty() ? 0 : rewards.front().m_AchievementDefId;
    m_pCongretulationTTF->setText("恭喜您获得了“" +
                                  Tools::GetAchieveContentByDefID(achievement, 0) + "”成就");
    Credit(rewards);
    PopUp(rewards);
    // A gift that still waits for its own popup keeps its place.
    GiftLayerInfo& store = game.m_pGiftLayerInfo.Make();
    if (store.m_IsCredited || store.m_HaveGiftInitInfos.empty()) {
        store.m_HaveGiftInitInfos = rewards;
        store.m_IsCredited = true;
    }
}

// --- The goods ----------------------------------------------------------------------------------

void CCHaveGiftLayer::PopUp(const Rewards& rewards) {
    AddRewards(rewards, Tools::RewardPlace::ReceivedGift, 10);
    Tools::RunLayerShowUpAction(m_pBgSprite.get());
}

void CCHaveGiftLayer::AddRewards(const Rewards& rewards, Tools::RewardPlace place,
                                 float captionSize) {
    const int count = std::min(int(rewards.size()), kPlaces);
    CentreGrid(count);
    const ink::Point toCaption = m_pGiftTTF1->position() - m_Grid.PlaceOf(0);
    const auto add = [this](const ink::Ref<ink::Node>& node, ink::Point at) {
        node->setPosition(at);
        m_pBgSprite->addChild(node);
    };
    for (int i = 0; i < count; ++i) {
        const Tools::RewardLook look = Tools::GetRewardLook(rewards[i], place);
        if (look.picture.empty()) continue;
        const ink::Point middle = m_Grid.PlaceOf(i);
        add(ink::Sprite::create("ui-gift-dish.png"), middle);
        add(ink::Sprite::create(look.picture), middle);
        add(ink::Sprite::create("ui-gift-tag.png"), middle + toCaption);
        Tools::AddLabel(*m_pBgSprite, look.text, middle + toCaption, {captionSize, ink::kBlack});
    }
}

// The layout's markers stand for a full grid. With fewer goods they move, so that these stand
// before the rays and not in a corner.
void CCHaveGiftLayer::CentreGrid(int count) {
    const int farCorner = count > kColumns ? kPlaces - 1 : count - 1;
    const ink::Point shift = (m_Grid.PlaceOf(kPlaces - 1) - m_Grid.PlaceOf(farCorner)) * 0.5f;
    m_Grid.MoveBy(shift);
    m_pGiftTTF1->setPosition(m_pGiftTTF1->position() + shift);
}

}  // namespace

}  // namespace ZR

#include <algorithm>
#include <array>
#include <optional>

#include "Classes/Common/LabelTools.h"
#include "Classes/Common/ZBase64.h"
#include "Classes/dispatch/Purse.h"
#include "Classes/dispatch/RewardTools.h"
#include "Classes/dispatch/ScreenRegistry.h"
#include "Classes/dispatch/Tracking.h"
#include "Classes/records/ActivityInfo.h"
#include "Classes/view/activity/ActivityScreen.h"
#include "Classes/widgets/MessageWindow.h"
#include "engine/action.h"

namespace ZR {

namespace {

constexpr int kCells = 16;
constexpr int kStepsPerSide = kCells / 4;
constexpr int kFullRounds = 3;
constexpr int kGoldPerSpin = 20;
constexpr float kGapPerWindowWidth = 0.0073f;

// On the ring; the layout has the light at Z_LIGHT.
enum { Z_TRAIL = 1, Z_LIGHT, Z_PRIZES };

// CCAutoMatLayer is the fruit machine: a light runs round a ring of sixteen prizes, first faster
// and then slower, and stops on the one that the server has drawn. Spins beyond the free ones cost
// gold.
class CCAutoMatLayer : public ActivityScreen {
  public:
    CCAutoMatLayer();

    void ShowOwnGold();
    // The last prize stands there until the machine is closed.
    bool IsInHand() const override { return ActivityScreen::IsInHand() || m_pPrizeSprite; }

  private:
    void Initialization() override;
    void TakeReply(const ink::Json& data, Asked asked) override;
    bool IsSpent() const override;

    void OnMenuItemGoFunction();
    void UpdateLayer();
    void UpdateGoLayer();
    void goFunction(float);
    void drawBinggoSprite();
    ink::Ref<ink::Sprite> AddPicture(const std::string& picture, ink::Point place, int z);

    ink::Bound<ink::Sprite> m_pAutoMatBg{Bind(), "m_pAutoMatBg"};
    std::array<ink::Ref<ink::Sprite>, kCells> m_pMatSprites;  // clockwise from the upper left
    ink::Bound<ink::Sprite> m_pRunSprite{Bind(), "m_pRunSprite"};
    ink::Bound<ink::Sprite> m_pMidSprite{Bind(), "m_pMidSprite"};  // covers the prize's place
    ink::Bound<ink::Sprite> m_pPositionSprite{Bind(), "m_pPositionSprite"};
    ink::Bound<ink::Label> m_pOwnGoldLable{Bind(), "m_pOwnGoldLable"};
    ink::Bound<ink::Label> m_pTimeLabel{Bind(), "m_pTimeLabel"};
    ink::Bound<ink::Label> m_pactivetyDes{Bind(), "m_pactivetyDes"};
    ink::Bound<ink::Label> m_pCongretulationLable{Bind(), "m_pCongretulationLable"};
    ink::Ref<ink::Sprite> m_pTrailSprite;
    ink::Ref<ink::Sprite> m_pPrizeSprite;

    bool m_Running = false;  // from the question or the spin's reply until it is over
    int m_StepCount = 0;     // the light's cell, and the rounds of this spin
    int m_StopStep = -1;
    float m_StepInterval = 1;
};

const bool registered = RegisterScreen<CCAutoMatLayer>({
    .name = "CCAutoMatLayer",
    .replies = {{PACK_AUTO_MAT_INFO, &CCAutoMatLayer::UpdateActivity}},
    .events = {{EVENT_UPDATE_BASE_MENU, &CCAutoMatLayer::ShowOwnGold}},
    .replacesOlder = true,
});

AutoMatLayerInfo& Machine() {
    return Game().m_pAutoMatLayerInfo.Make();
}

// The seconds between the steps that follow this one, where they change. The light speeds up by
// the cells it passes, so from the last cell it crawls until it is near its goal.
std::optional<float> IntervalAfter(int step, int stop) {
    if (step <= 3) return 1 / 3.0f;
    if (step == 4) return 0.125f;
    if (step == 7) return 1 / 15.0f;
    if (step == 15) return 0.05f;
    const int left = stop - step;
    if (left == 20) return 1 / 15.0f;
    if (left == 7 || left == 6) return 0.125f;
    if (left >= 3 && left <= 5) return 1 / 3.0f;
    if (left == 2) return 0.5f;
    if (left == 1) return 1.0f;
    return {};
}

// Its lower right corner stands at the place.
void AddAmount(ink::Node& parent, const std::string& amount, ink::Point place) {
    if (amount.empty()) return;
    const auto label = Tools::AddLabel(
        parent, amount, place, {.size = 12, .color = ink::kBlack, .anchor = {1, 0}, .z = Z_PRIZES});
    label->setOutline({255, 246, 221}, 2);  // it reaches into the picture
}

CCAutoMatLayer::CCAutoMatLayer()
    : ActivityScreen({.type = ACTIVITY_FRUIT_MACHINE,
                      .pack = PACK_AUTO_MAT_INFO,
                      .statusCommand = LookUp("getFruitMachineContentDef"),
                      .closeHandler = "OnMenuItemClosePanel",
                      .closeSound = PlayClick,
                      .codeRule = ServerReply::CODE_OPTIONAL,
                      .offersGold = true}) {
    for (int cell = 0; cell < kCells; ++cell)
        Bind().member("m_pMatSprite" + std::to_string(cell + 1), m_pMatSprites[cell]);
    Bind().menuItem("OnMenuItemGoFunction", {this, &CCAutoMatLayer::OnMenuItemGoFunction});
}

// The light's step grows with the window, which a layout can't say: the cells are set by it here.
void CCAutoMatLayer::Initialization() {
    constexpr ink::Point kSides[] = {{1, 0}, {0, -1}, {-1, 0}, {0, 1}};
    const float stepLength =
        m_pRunSprite->contentSize().width + kGapPerWindowWidth * contentSize().width;
    ink::Point place = m_pAutoMatBg->contentSize().at({0.5f, 0.5f}) +
                       ink::Point{-0.5f, 0.5f} * (stepLength * kStepsPerSide);
    m_pRunSprite->setPosition(place);
    for (int cell = 0; cell < kCells; ++cell) {
        m_pMatSprites[cell]->setPosition(place);
        place = place + kSides[cell / kStepsPerSide] * stepLength;
    }
    ShowOwnGold();
    ActivityScreen::Initialization();
}

void CCAutoMatLayer::ShowOwnGold() {
    constexpr float kRoom = 108;  // up to the rim of the sheet
    Tools::WriteInRoom(*m_pOwnGoldLable, std::to_string(GetPlayerData().m_Gold), kRoom);
}

void CCAutoMatLayer::TakeReply(const ink::Json& data, Asked asked) {
    AutoMatLayerInfo& machine = Machine();
    machine.m_RemainTimes = data["playTime"].integer("remainTimes");
    m_pTimeLabel->setText(std::to_string(machine.m_RemainTimes));
    if (asked == Asked::Status) {
        Tools::ReadRewards(data["fruitMachine"], machine.m_AutoMatInitInfos);
        machine.m_LimitType = data["playTime"].integer("limitType");
        machine.m_Description = ZBase64::Decode(data.text("description"));
        return UpdateLayer();
    }
    machine.m_FruitMachineContentDefId = data["reward"].integer("fruitMachineContentDefId");
    machine.m_Reward = Tools::ReadReward(data["reward"]);
    UpdateGoLayer();
    if (asked == Asked::ActionForGold) {
        GetPlayerData().m_Gold -= kGoldPerSpin;
        ReadGoldLeft(data);
        Post(EVENT_UPDATE_BASE_MENU);
    } else if (machine.m_Reward.m_RewardType == REWARD_GOLD) {
        RecordReward(machine.m_Reward.m_Amount, "幸运转转奖励");
    }
}

bool CCAutoMatLayer::IsSpent() const {
    return Machine().m_RemainTimes <= 0;
}

void CCAutoMatLayer::UpdateLayer() {
    const std::vector<AutoMatInitInfo>& prizes = Machine().m_AutoMatInitInfos;
    for (std::size_t i = 0; i < std::min(prizes.size(), m_pMatSprites.size()); ++i) {
        const auto look = Tools::GetRewardLook(prizes[i], Tools::RewardPlace::FruitMachine);
        if (look.picture.empty()) continue;
        const ink::Rect cell = m_pMatSprites[i]->boundingBox();
        AddPicture(look.picture, m_pMatSprites[i]->position(), Z_PRIZES);
        AddAmount(*m_pAutoMatBg, look.text, {cell.right(), cell.bottom()});
    }
    m_pactivetyDes->setText(Machine().m_Description);
}

void CCAutoMatLayer::OnMenuItemGoFunction() {
    PlayClick();
    if (m_Running) return;
    if (Machine().m_RemainTimes != 0) {
        Request(Asked::Action, "runFruitMachine");
        return;
    }
    m_Running = true;
    const auto confirmed = [this] {
        m_Running = false;
        Request(Asked::ActionForGold, "runFruitMachineByGold");
    };
    ShowConfirmView(*this, "您的免费次数不足，是否花费20元宝转动一次？", {this, confirmed},
                    {this, [this] { m_Running = false; }}, PlayClick);
}

// --- A spin -------------------------------------------------------------------------------------

void CCAutoMatLayer::UpdateGoLayer() {
    m_Running = true;
    m_pMenuItemClose->setEnabled(false);
    if (m_pPrizeSprite) m_pPrizeSprite->removeFromParent();
    m_pMidSprite->setVisible(true);
    // Any number means one of the cells, so that every spin ends.
    const unsigned goal = (unsigned(Machine().m_FruitMachineContentDefId) - 1) % kCells;
    m_StopStep = kFullRounds * kCells + int(goal);
    m_StepCount %= kCells;
    m_StepInterval = 1;
    schedule(&CCAutoMatLayer::goFunction, m_StepInterval);
}

void CCAutoMatLayer::goFunction(float) {
    if (m_pTrailSprite) m_pTrailSprite->removeFromParent();
    m_pTrailSprite = AddPicture("matRunSprite.png", m_pRunSprite->position(), Z_TRAIL);
    m_pTrailSprite->runAction(ink::fadeOut(m_StepInterval));
    m_pRunSprite->setPosition(m_pMatSprites[++m_StepCount % kCells]->position());

    if (const std::optional<float> interval = IntervalAfter(m_StepCount, m_StopStep)) {
        m_StepInterval = *interval;
        unschedule(&CCAutoMatLayer::goFunction);  // else the time left over would count
        schedule(&CCAutoMatLayer::goFunction, m_StepInterval);
    } else if (m_StepCount == m_StopStep) {
        unschedule(&CCAutoMatLayer::goFunction);
        m_pMidSprite->runAction(
            ink::sequence({ink::delay(1), ink::call({this, &CCAutoMatLayer::drawBinggoSprite})}));
    }
}

void CCAutoMatLayer::drawBinggoSprite() {
    const AutoMatInitInfo& prize = Machine().m_Reward;
    m_pCongretulationLable->setText(prize.m_RewardType == REWARD_NOTHING ? "很遗憾 -_-!"
                                                                         : "恭喜您获得了");
    const auto look = Tools::GetRewardLook(prize, Tools::RewardPlace::FruitMachine);
    if (!look.picture.empty()) {
        m_pPrizeSprite = AddPicture(look.picture, m_pPositionSprite->position(), Z_PRIZES);
        AddAmount(*m_pPrizeSprite, look.text, m_pPrizeSprite->contentSize().at({1, -0.2f}));
    }
    m_pMidSprite->setVisible(false);
    Tools::CreditReward(prize);
    m_Running = false;
    Post(EVENT_UPDATE_BASE_MENU);
    m_pMenuItemClose->setEnabled(true);
}

ink::Ref<ink::Sprite> CCAutoMatLayer::AddPicture(const std::string& picture, ink::Point place,
                                                 int z) {
    ink::Ref<ink::Sprite> sprite = ink::Sprite::create(picture);
    sprite->setPosition(place);
    m_pAutoMatBg->addChild(sprite, z);
    return sprite;
}

}  // namespace

}  // namespace ZR

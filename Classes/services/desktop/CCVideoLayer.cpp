#include "Classes/services/desktop/CCVideoLayer.h"

#include <iterator>

#include "Classes/dispatch/ScreenRegistry.h"
#include "Classes/services/DeviceServices.h"
#include "engine/action.h"

namespace ZR {

namespace {

constexpr const char* kStory[] = {
    "东汉末年，天下大乱，群雄并起……",     "忠魂不散，化入龙骨，沉睡于琉砂之中。",
    "一曲夜歌响起，沙海泛光，武魂苏醒。", "主公，龙骨已在你的手中。",
    "去吧，唤醒他们，一统天下！",
};
constexpr float kSecondsPerLine = 3.2f;
constexpr float kFade = 0.6f;

const bool registered = RegisterScreen<CCVideoLayer>({
    .name = "CCVideoLayer",
    .touch = {.priority = TOUCH_GUIDE},
});

}  // namespace

CCVideoLayer::CCVideoLayer() {
    Bind().menuItem("OnMenuItemSkipClicked", {this, &CCVideoLayer::OnMenuItemSkipClicked});
}

void CCVideoLayer::Initialization() {
    const float length = kSecondsPerLine * std::size(kStory);
    m_pScenery->runAction(ink::scaleBy(length, 1.12f));
    schedule(&CCVideoLayer::TellNextLine, kSecondsPerLine);
    TellNextLine();
}

void CCVideoLayer::TellNextLine(float) {
    if (m_Told == std::size(kStory)) {
        PlayVideoView::nativePlayCompletion();
        removeFromParent();
        return;
    }
    m_pLine->setText(kStory[m_Told++]);
    m_pLine->runAction(ink::sequence(
        {ink::fadeIn(kFade), ink::delay(kSecondsPerLine - 2 * kFade), ink::fadeOut(kFade)}));
}

void CCVideoLayer::OnMenuItemSkipClicked() {
    PlayClick();
    PlayVideoView::nativePlayJump();
    removeFromParent();
}

}  // namespace ZR

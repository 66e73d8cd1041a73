#include "Classes/view/battle_scenes/CutScene.h"

#include "Classes/Common/ActionUtil.h"
#include "engine/director.h"

namespace ZR {

CutScene::CutScene() {
    Bind().menuItem("OnMenuItemCloseClicked", {this, &CutScene::End});
}

void CutScene::OnOpened(const EVENT&) {
    if (!Play()) End();
}

void CutScene::onExit() {
    Screen::onExit();
    ink::Director::instance().purgeCachedData();
}

void CutScene::End() {
    if (!parent()) return;
    const ink::Ref<CutScene> held(this);
    removeFromParent();
    HandBack();
}

ink::ActionRef CutScene::Frames(std::string_view sheet, int count) {
    return ActionUtil::CreatFramesAnimation(sheet, sheet, count, ANIMATION_KEEP_ONCE,
                                            kSecondsPerFrame);
}

}  // namespace ZR

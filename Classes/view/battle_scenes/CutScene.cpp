#include "Classes/view/battle_scenes/CutScene.h"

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

}  // namespace ZR

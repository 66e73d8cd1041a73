#include "Classes/view/battle_scenes/CutScene.h"

#include "Classes/Common/ActionUtil.h"
#include "Classes/kernel/KGlobalObject.h"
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

SoulDragonBoneData* CutScene::FindSoulDragonBoneData(const std::string& id) {
    auto& balls = KGlobalObject::GetInstance()->m_SoulDragonBoneDataMap;
    const auto ball = balls.find(id);
    return ball == balls.end() ? nullptr : &ball->second;
}

ink::ActionRef CutScene::Frames(std::string_view sheet, int count) {
    return ActionUtil::CreatFramesAnimation(sheet, sheet, count, ANIMATION_KEEP_ONCE,
                                            kSecondsPerFrame);
}

}  // namespace ZR

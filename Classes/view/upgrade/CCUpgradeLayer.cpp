#include "Classes/Common/ActionUtil.h"
#include "Classes/dispatch/Achievements.h"
#include "Classes/dispatch/ScreenRegistry.h"
#include "engine/director.h"

namespace ZR {

namespace {

// CCUpgradeLayer tells the player that he has risen a level: an effect in the middle of the window
// that plays three times, goes, and leads on to the rewards of the battle before. Taps pass it.
class CCUpgradeLayer : public Screen {
  public:
    ~CCUpgradeLayer() override { ink::SpriteFrames::instance().removeSheet("shengji.plist"); }

  protected:
    void Initialization() override {
        const ink::ActionRef effect =
            ActionUtil::CreatFramesAnimation("shengji", "shengji", 10, 3, 0.08f);
        const auto sprite = ink::Sprite::createWithFrame("shengji-1.png");
        const ink::Size window = ink::Director::instance().winSize();
        sprite->setPosition(window.width / 2, window.height / 2);
        addChild(sprite, 1);
        sprite->runAction(
            ink::sequence({effect, ink::call({this, &CCUpgradeLayer::SkillEffectCallFunND})}));
    }

  private:
    void SkillEffectCallFunND() {
        removeFromParent();
        ShowAchievementRewards();
    }
};

const bool registered = RegisterScreen<CCUpgradeLayer>(
    {.name = "CCUpgradeLayer", .touch = {.takesTouches = false}, .layout = kBuiltInCode});

}  // namespace
}  // namespace ZR

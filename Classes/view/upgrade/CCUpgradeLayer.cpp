#include "Classes/Common/ActionUtil.h"
#include "Classes/Common/SpriteTools.h"
#include "Classes/dispatch/Achievements.h"
#include "Classes/dispatch/ScreenRegistry.h"

namespace ZR {

namespace {

// CCUpgradeLayer tells the player that he has risen a level: an effect in the middle of the window
// that plays three times, goes, and leads on to the rewards of the battle before. Until then it
// takes every touch, so that none of them is missed.
class CCUpgradeLayer : public Screen {
  public:
    ~CCUpgradeLayer() override { ink::SpriteFrames::instance().removeSheet("shengji.plist"); }

  protected:
    void Initialization() override {
        const ink::ActionRef effect = ActionUtil::PlaySheet("shengji", 10, 3);
        const auto sprite = ink::Sprite::createWithFrame("shengji-1.png");
        Tools::AddAt(*this, sprite, {0.5f, 0.5f}, 1);
        sprite->runAction(
            ink::sequence({effect, ink::call({this, &CCUpgradeLayer::SkillEffectCallFunND})}));
    }

  private:
    void SkillEffectCallFunND() {
        removeFromParent();
        ShowAchievementRewards();
    }
};

const bool registered =
    RegisterScreen<CCUpgradeLayer>({.name = "CCUpgradeLayer", .layout = kBuiltInCode});

}  // namespace
}  // namespace ZR

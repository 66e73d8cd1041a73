#include "Classes/Common/SpriteTools.h"
#include "Classes/dispatch/GameEventProcessCenter.h"
#include "Classes/dispatch/ScreenRegistry.h"
#include "engine/action.h"

namespace ZR {

namespace {

// A quick reply would only make the window flicker. Touches are taken from the start.
constexpr float kUnseenSeconds = 0.15f;

// NetIndicator is what the player sees, and all that can be touched, while a request is under way.
// There is at most one a scene. Requests raise and lower it by themselves, through its two events.
class NetIndicator : public Screen {
  public:
    bool IsInHand() const override { return true; }

  protected:
    void Initialization() override;
};

void NetIndicator::Initialization() {
    const auto shade = ink::ColorLayer::create(ink::kBlack, 120);
    addChild(shade);
    shade->setVisible(false);
    scheduleOnce(
        "show", [shade](float) { shade->setVisible(true); }, kUnseenSeconds);
    const auto disc = Tools::AddAt(*shade, ink::Sprite::create("loading-yl.png"), {0.5f, 0.5f});
    const auto figure = Tools::AddAt(*disc, ink::Sprite::create("loading-nv.png"), {0.5f, 0.5f});
    const auto word = Tools::AddAt(*disc, ink::Sprite::create("loading-zi.png"), {0.5f, 0.125f});
    word->runAction(
        ink::repeatForever(ink::sequence({ink::fadeTo(0.5f, 128), ink::fadeTo(0.5f, 255)})));
    const float way = disc->contentSize().height / 100;
    const auto up = [&] { return ink::moveBy(1, {0, way}); };
    const auto down = [&] { return ink::moveBy(1, {0, -way}); };
    figure->runAction(ink::repeatForever(ink::sequence({up(), down(), down(), up()})));
}

void RemoveNetIndicator() {
    if (ink::Scene* scene = GameEventProcessCenter::g_pScene.get())
        scene->removeChildByTag(TAG_NET_INDICATOR);
}

const bool registered =
    RegisterScreen<NetIndicator>({.name = "NetIndicator",
                                  .touch = {.priority = TOUCH_TIP, .isPassing = true},
                                  .layout = kBuiltInCode}) &&
    HandleEvent(EVENT_SHOW_NET_INDICATOR,
                [](const EVENT&) {
                    RemoveNetIndicator();
                    GameEventProcessCenter::OpenScreen("NetIndicator", Z_TIP, TAG_NET_INDICATOR);
                }) &&
    HandleEvent(EVENT_REMOVE_NET_INDICATOR, [](const EVENT&) { RemoveNetIndicator(); });

}  // namespace

}  // namespace ZR

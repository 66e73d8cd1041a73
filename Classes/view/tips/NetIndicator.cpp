#include "Classes/dispatch/GameEventProcessCenter.h"
#include "Classes/dispatch/ScreenRegistry.h"
#include "engine/action.h"

namespace ZR {

namespace {

// NetIndicator is what the player sees, and all that can be touched, while a request is under way.
// There is at most one a scene. Events 5 and 6 raise and lower it; requests do so by themselves.
// It takes every touch at once, but shows only when there is something to wait for: a quick reply
// would make the whole window flash.
class NetIndicator : public Screen {
  public:
    bool IsSeen() const { return m_pShade->isVisible(); }
    void ShowAtOnce() { m_pShade->setVisible(true); }

  protected:
    void Initialization() override;

  private:
    ink::Ref<ink::Node> m_pShade;
};

constexpr float kPatience = 0.2f;  // seconds

ink::Ref<ink::Sprite> AddPart(ink::Node& parent, const char* picture, float x, float y) {
    ink::Ref<ink::Sprite> part = ink::Sprite::create(picture);
    part->setPosition(x * parent.contentSize().width, y * parent.contentSize().height);
    parent.addChild(part);
    return part;
}

void NetIndicator::Initialization() {
    m_pShade = ink::ColorLayer::create(ink::kBlack, 120);
    m_pShade->setVisible(false);
    m_pShade->runAction(ink::sequence({ink::delay(kPatience), ink::show()}));
    addChild(m_pShade);
    const ink::Ref<ink::Sprite> disc = AddPart(*m_pShade, "loading-yl.png", 0.5f, 0.5f);
    const ink::Ref<ink::Sprite> figure = AddPart(*disc, "loading-nv.png", 0.5f, 0.5f);
    const ink::Ref<ink::Sprite> word = AddPart(*disc, "loading-zi.png", 0.5f, 0.125f);
    word->runAction(
        ink::repeatForever(ink::sequence({ink::fadeTo(0.5f, 128), ink::fadeTo(0.5f, 255)})));
    const float way = disc->contentSize().height / 100;
    const auto up = [&] { return ink::moveBy(1, {0, way}); };
    const auto down = [&] { return ink::moveBy(1, {0, -way}); };
    figure->runAction(ink::repeatForever(ink::sequence({up(), down(), down(), up()})));
}

NetIndicator* FindNetIndicator() {
    ink::Scene* scene = GameEventProcessCenter::g_pScene.get();
    return scene ? dynamic_cast<NetIndicator*>(scene->childByTag(TAG_NET_INDICATOR)) : nullptr;
}

void RemoveNetIndicator() {
    if (NetIndicator* indicator = FindNetIndicator()) indicator->removeFromParent();
}

void ShowNetIndicator() {
    const NetIndicator* earlier = FindNetIndicator();
    const bool seen = earlier && earlier->IsSeen();
    RemoveNetIndicator();
    GameEventProcessCenter::OpenScreen("NetIndicator", Z_TIP, TAG_NET_INDICATOR);
    if (NetIndicator* indicator = FindNetIndicator(); indicator && seen) indicator->ShowAtOnce();
}

const bool registered =
    RegisterScreen<NetIndicator>(
        {.name = "NetIndicator", .touch = {.priority = -2000}, .layout = kBuiltInCode}) &&
    HandleEvent(EVENT_SHOW_NET_INDICATOR, [](const EVENT&) { ShowNetIndicator(); }) &&
    HandleEvent(EVENT_REMOVE_NET_INDICATOR, [](const EVENT&) { RemoveNetIndicator(); });

}  // namespace

}  // namespace ZR

#include "Classes/guide/StepEffects.h"

#include "Classes/Common/ActionUtil.h"
#include "Classes/Common/TextTools.h"
#include "Classes/guide/GCPromptStep.h"
#include "Classes/kernel/KGlobalObject.h"
#include "Classes/view/activity/CCActivityLayer.h"
#include "Classes/view/home/CCBaseBackLayer.h"
#include "Classes/view/menu/CCBaseMenuBottomLayer.h"

namespace ZR {

namespace {

using Bar = CCBaseMenuBottomLayer;

constexpr float kFrameSeconds = 0.08f;
constexpr int kRingZ = 999;
constexpr float kLargeRing = 2;

// A reveal: the ring alone, the icon fading in, and a rest.
constexpr float kRingSeconds = 0.3f;
constexpr float kFadeSeconds = 0.32f;
constexpr float kRestSeconds = 0.5f;

ink::ActionRef PlayOnce(const char* sheet, int frames) {
    return ActionUtil::CreatFramesAnimation(sheet, sheet, frames, ANIMATION_KEEP_ONCE,
                                            kFrameSeconds);
}

// The ring stands beside the icon in its parent, and so moves with a panel that still slides. That
// panel may be fading the icon in as well.
void Reveal(ink::Node& icon, ink::Point centre, float scale) {
    const auto ring = ink::Sprite::create();
    ring->setPosition(centre);
    ring->setScale(scale);
    ring->runAction(PlayOnce("tx_icon", 10));
    ring->runAction(ink::sequence({ink::delay(kRingSeconds + kFadeSeconds), ink::removeSelf()}));
    icon.parent()->addChild(ring, kRingZ);

    icon.stopAllActions();
    icon.setOpacity(0);
    icon.runAction(ink::sequence({ink::delay(kRingSeconds), ink::fadeTo(kFadeSeconds, 255)}));
}

bool LeaveAfterReveal(GCPromptStep& layer) {
    layer.delayCleanupSelf(kRingSeconds + kFadeSeconds + kRestSeconds);
    return true;
}

bool RevealButton(GCPromptStep& layer, ink::Menu* (Bar::*getMenu)() const, float scale = 1) {
    const Bar* bar = KGlobalObject::Live<Bar>();
    if (!bar) return false;
    ink::Menu& menu = *(bar->*getMenu)();
    Reveal(menu, menu.toParent().apply(menu.children().front()->boundingBox().centre()), scale);
    return LeaveAfterReveal(layer);
}

bool showMenuBottm(Bar::RightBarItem item) {
    Bar* bar = KGlobalObject::Live<Bar>();
    if (bar) bar->GC_Set_Right_Bar_Item_Visble(item, true);
    return bar != nullptr;
}

}  // namespace

// --- Reveals ------------------------------------------------------------------------------------

bool RevealMapButton(GCPromptStep& layer) {
    return showMenuBottm(Bar::ITEM_MAP) && RevealButton(layer, &Bar::GetMenuBottomMap);
}

bool RevealArenaButton(GCPromptStep& layer) {
    return RevealButton(layer, &Bar::GetMenuBottomAthletics, kLargeRing);
}

bool RevealStrengthenButton(GCPromptStep& layer) {
    return showMenuBottm(Bar::ITEM_STRENGTHEN) &&
           RevealButton(layer, &Bar::GetMenuBottomStrengthen);
}

bool RevealMoreAndActivities(GCPromptStep& layer) {
    const auto* activities = KGlobalObject::Live<CCActivityLayer>();
    if (!activities || !showMenuBottm(Bar::ITEM_MORE)) return false;
    ink::Sprite& drawer = *activities->GetActivityBg();
    Reveal(drawer, drawer.toParent().apply(drawer.contentSize().at({0.9f, 0.5f})), kLargeRing);
    return RevealButton(layer, &Bar::GetMenuBottomMore);
}

bool RevealCauldron(GCPromptStep& layer) {
    auto* home = KGlobalObject::Live<CCBaseBackLayer>();
    ink::Sprite* cauldron = home ? home->GetBuildSprite(CCBaseBackLayer::SOUL_CAULDRON) : nullptr;
    if (!cauldron) return false;
    home->UpdateBuildInfo(CCBaseBackLayer::SOUL_CAULDRON);
    Reveal(*cauldron, cauldron->boundingBox().centre(), kLargeRing);
    return LeaveAfterReveal(layer);
}

bool ShowMapButton(GCPromptStep&) {
    return showMenuBottm(Bar::ITEM_MAP);
}

bool ShowMoreButton(GCPromptStep&) {
    return showMenuBottm(Bar::ITEM_MORE);
}

// --- The strip of balls -------------------------------------------------------------------------

bool SweepOverStrip(GCPromptStep& layer) {
    Bar* bar = KGlobalObject::Live<Bar>();
    if (!bar) return false;
    bar->GetBottomBgSprite()->setOpacity(0);
    bar->GetBottomBgSprite()->runAction(ink::fadeTo(1, 255));
    const auto sweep = ink::Sprite::create();
    sweep->setAnchor({0, 0});
    sweep->runAction(ink::sequence({PlayOnce("tx_7_shangzhenqu", 7), ink::removeSelf()}));
    bar->addChild(sweep);
    layer.delayCleanupSelf(1.2f);
    return true;
}

bool AddStripHighlight(GCPromptStep&) {
    Bar* bar = KGlobalObject::Live<Bar>();
    if (!bar) return false;
    const auto highlight = ink::Sprite::create("xsyd-lv1.png");
    highlight->setAnchor({0, 0});
    highlight->runAction(
        ink::repeatForever(ink::sequence({ink::fadeTo(1, 0), ink::fadeTo(1, 255)})));
    bar->addChild(highlight, 2, TAG_GUIDE_HIGHLIGHT);
    return true;
}

bool RemoveStripHighlight(GCPromptStep&) {
    if (Bar* bar = KGlobalObject::Live<Bar>()) bar->removeChildByTag(TAG_GUIDE_HIGHLIGHT);
    return true;
}

// --- The hand -----------------------------------------------------------------------------------

// Its pictures point upwards, and the whole is turned.
bool AddDraggingHand(GCPromptStep& layer) {
    if (!KGlobalObject::Live<CCBaseBackLayer>()) return false;
    constexpr float strokeSeconds = 1.2f;
    constexpr float restSeconds = 0.6f;
    constexpr ink::Point stroke{-170, 0};

    const auto body = ink::Sprite::create("yd-jiantou2.png");
    const ink::Size size = body->contentSize();
    const auto hand = ink::Sprite::create("yd-shouzhi.png");
    hand->setRotation(135);
    hand->setAnchor({0, 1});
    hand->setPosition(size.at({0.5f, 0.5f}));
    body->addChild(hand);

    const auto tail = ink::Sprite::create("yd-jiantou3.png");
    const float length = tail->contentSize().height;
    tail->setAnchor({0.5f, 1});
    tail->setPosition(0, -size.height / 2);
    tail->runAction(ink::repeatForever(
        ink::sequence({ink::scaleTo(strokeSeconds, 1, (Tools::GetFontSize(200) + length) / length),
                       ink::delay(restSeconds), ink::scaleTo(0, 1)})));

    const auto group = ink::Node::create();
    const ink::Point start = layer.contentSize().at({0.5f, 0.5f}) - size.at({0.5f, 1});
    group->addChild(tail);
    group->addChild(body);
    group->setPosition(start);
    group->setRotation(-90);
    group->runAction(ink::repeatForever(ink::sequence(
        {ink::moveBy(strokeSeconds, stroke), ink::delay(restSeconds), ink::place(start)})));
    layer.addChild(group);
    return true;
}

}  // namespace ZR

/*
 * Animates what a guide step shows: icons that fade in within a ring, the highlight of the ball
 * strip, and a hand that draws an arrow. The functions look up the live screen first and change
 * nothing if it is missing. Reveals run on the screen's own nodes and then schedule the step
 * layer's removal, whereas a hand is a child of the step layer and vanishes with it. Whatever is
 * added to a screen instead must remove itself or be removed by a later step.
 */
#include "Classes/guide/StepEffects.h"

#include <cmath>
#include <numbers>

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

constexpr int kRingZ = 999;
constexpr float kLargeRing = 2;

// A reveal: the ring alone, the icon fading in, and a rest.
constexpr float kRingSeconds = 0.3f;
constexpr float kFadeSeconds = 0.32f;
constexpr float kRestSeconds = 0.5f;

constexpr float kStrokeSeconds = 1.2f;
constexpr float kStrokeRestSeconds = 0.6f;

// The ring stands beside the icon in its parent, and so moves with a panel that still slides. That
// panel may be fading the icon in as well.
void Reveal(ink::Node& icon, ink::Point centre, float scale, const char* sheet = "tx_icon",
            float ringSeconds = kRingSeconds) {
    const auto ring = ink::Sprite::create();
    ring->setPosition(centre);
    ring->setScale(scale);
    ring->runAction(ActionUtil::PlaySheet(sheet, 10));
    ring->runAction(ink::sequence({ink::delay(ringSeconds + kFadeSeconds), ink::removeSelf()}));
    // The icon must already have a parent, and centre is given in that parent's coordinates.
    icon.parent()->addChild(ring, kRingZ);

    // This ends every action of the icon, not only a fade, so a movement or pulse that it should
    // keep has to be started again afterwards.
    icon.stopAllActions();
    icon.setOpacity(0);
    icon.runAction(ink::sequence({ink::delay(ringSeconds), ink::fadeTo(kFadeSeconds, 255)}));
}

// The layer stays for 0.3 + 0.32 + 0.5 = 1.12 s, half a second longer than the ring. The answer is
// always true, so that a reveal can end with this call.
bool LeaveAfterReveal(GCPromptStep& layer) {
    layer.delayCleanupSelf(kRingSeconds + kFadeSeconds + kRestSeconds);
    return true;
}

bool RevealButton(GCPromptStep& layer, ink::Menu* (Bar::*getMenu)() const, float scale = 1) {
    const Bar* bar = KGlobalObject::Live<Bar>();
    if (!bar) return false;
    ink::Menu& menu = *(bar->*getMenu)();
    // The button's box is in the menu's coordinates, but the ring goes into the menu's parent,
    // hence the conversion. The menu must hold at least one button. It fades as a whole, while the
    // ring surrounds its first button.
    Reveal(menu, menu.toParent().apply(menu.children().front()->boundingBox().centre()), scale);
    return LeaveAfterReveal(layer);
}

// Answers whether there is a bar, so that callers can chain a reveal with && and stop when there
// is none.
bool showMenuBottm(Bar::RightBarItem item) {
    Bar* bar = KGlobalObject::Live<Bar>();
    if (bar) bar->GC_Set_Right_Bar_Item_Visble(item, true);
    return bar != nullptr;
}

// An arrow that points upwards, with a hand on its head.
struct Hand {
    ink::Ref<ink::Node> group;
    ink::Ref<ink::Sprite> finger;
    ink::Size headSize;
};

// With each stroke its tail grows by so much.
Hand MakeHand(float growth) {
    const auto head = ink::Sprite::create("yd-jiantou2.png");
    const ink::Size size = head->contentSize();
    const auto finger = ink::Sprite::create("yd-shouzhi.png");
    finger->setRotation(135);
    finger->setAnchor({0, 1});
    finger->setPosition(size.at({0.5f, 0.5f}));
    head->addChild(finger);

    const auto tail = ink::Sprite::create("yd-jiantou3.png");
    const float length = tail->contentSize().height;
    // Hung by its upper end from the head's lower edge, the tail can only grow downwards, away
    // from the head.
    tail->setAnchor({0.5f, 1});
    tail->setPosition(0, -size.height / 2);
    // The scale is chosen so that the tail gains exactly growth: a tail of 50 with a growth of 150
    // is scaled by 4 to 200.
    tail->runAction(ink::repeatForever(
        ink::sequence({ink::scaleTo(kStrokeSeconds, 1, (growth + length) / length),
                       ink::delay(kStrokeRestSeconds), ink::scaleTo(0, 1)})));

    const auto group = ink::Node::create();
    group->addChild(tail);
    group->addChild(head);
    return {group, finger, size};
}

// Uses the same two durations as the tail in MakeHand, so that both repeat every 1.8 s and stay in
// step. The jump back to start keeps the relative moves from adding up.
void Stroke(GCPromptStep& layer, const Hand& hand, ink::Point start, ink::Point way) {
    hand.group->setPosition(start);
    hand.group->runAction(ink::repeatForever(ink::sequence(
        {ink::moveBy(kStrokeSeconds, way), ink::delay(kStrokeRestSeconds), ink::place(start)})));
    layer.addChild(hand.group);
}

// Copies only the picture. A null node, or one that is no sprite, gives null.
ink::Ref<ink::Node> copySprite(const ink::Node* node) {
    const auto* sprite = dynamic_cast<const ink::Sprite*>(node);
    if (!sprite) return nullptr;
    return ink::make<ink::Sprite>(sprite->frame());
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
    // Both reveals run at the same time, and only the one of the button below schedules the
    // layer's removal.
    Reveal(drawer, drawer.toParent().apply(drawer.contentSize().at({0.9f, 0.5f})), kLargeRing);
    return RevealButton(layer, &Bar::GetMenuBottomMore);
}

bool RevealCauldron(GCPromptStep& layer) {
    auto* home = KGlobalObject::Live<CCBaseBackLayer>();
    ink::Sprite* cauldron = home ? home->GetBuildSprite(CCBaseBackLayer::SOUL_CAULDRON) : nullptr;
    if (!cauldron) return false;
    home->UpdateBuildInfo(CCBaseBackLayer::SOUL_CAULDRON);
    // No conversion is needed here, as the bounding box is already in the coordinates of the
    // cauldron's parent.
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
    sweep->runAction(
        ink::sequence({ActionUtil::PlaySheet("tx_7_shangzhenqu", 7), ink::removeSelf()}));
    bar->addChild(sweep);
    // A little longer than the strip's fade of one second, so the strip is fully visible before
    // the layer goes.
    layer.delayCleanupSelf(1.2f);
    return true;
}

bool AddStripHighlight(GCPromptStep&) {
    Bar* bar = KGlobalObject::Live<Bar>();
    if (!bar) return false;
    const auto highlight = ink::Sprite::create("xsyd-lv1.png");
    highlight->setAnchor({0, 0});
    highlight->runAction(ActionUtil::CreatePulse());
    // The tag is the only link to this sprite: the strip's target in StepTypes.cpp and
    // RemoveStripHighlight both find it by that.
    bar->addChild(highlight, 2, TAG_GUIDE_HIGHLIGHT);
    return true;
}

// Succeeds without a bar too, since there is then no highlight left to remove.
bool RemoveStripHighlight(GCPromptStep&) {
    if (Bar* bar = KGlobalObject::Live<Bar>()) bar->removeChildByTag(TAG_GUIDE_HIGHLIGHT);
    return true;
}

// --- The hand -----------------------------------------------------------------------------------

bool AddDraggingHand(GCPromptStep& layer) {
    if (!KGlobalObject::Live<CCBaseBackLayer>()) return false;
    const Hand hand = MakeHand(Tools::GetFontSize(200));
    hand.group->setRotation(-90);
    // The rotation turns the arrow to the left but not its path, which is measured in the layer's
    // coordinates; so the way has to point left as well.
    Stroke(layer, hand, layer.contentSize().at({0.5f, 0.5f}) - hand.headSize.at({0.5f, 1}),
           {-170, 0});
    return true;
}

void showUpArrow(GCPromptStep& layer, ink::Point start, bool isShort) {
    const float length = Tools::GetFontSize(isShort ? 100 : 150);
    const float aside = Tools::GetFontSize(130);
    // The tail grows by as much as the hand rises, so its lower end stays where the stroke began.
    const Hand hand = MakeHand(length);
    const ink::Point rest = hand.finger->position();
    // During the rest the finger jumps aside, as if lifted, and returns when the next stroke
    // starts. The delays add up to the stroke's 1.8 s.
    hand.finger->runAction(ink::repeatForever(
        ink::sequence({ink::delay(kStrokeSeconds), ink::place(rest + ink::Point{aside, aside}),
                       ink::delay(kStrokeRestSeconds), ink::place(rest)})));
    Stroke(layer, hand, start, {0, length});
}

// --- For any sprite -----------------------------------------------------------------------------

void showSpriteAppear(GCPromptStep& layer, ink::Point centre, ink::Sprite& sprite, bool leaves) {
    sprite.setVisible(true);
    Reveal(sprite, centre, 1);
    if (leaves) LeaveAfterReveal(layer);
}

// The burst sits half the building's height above its position, which is the middle of a sprite
// anchored at its foot. The burst is shorter than a ring, so the layer's time is added up here:
// 0.16 + 0.32 + 0.5 = 0.98 s.
void playBaseBuildingAnimation(GCPromptStep& layer, ink::Sprite& building) {
    constexpr float burstSeconds = 0.16f;
    building.setVisible(true);
    Reveal(building, building.position() + building.contentSize().at({0, 0.5f}), 1, "tx_jianzhu",
           burstSeconds);
    layer.delayCleanupSelf(burstSeconds + kFadeSeconds + kRestSeconds);
}

// Takes over the pictures, anchor and position but no scale, tag or state. The position only fits
// if the copy is added to the same parent, or to one with the same coordinates.
ink::Ref<ink::MenuItemImage> copyMenyItemImage(const ink::MenuItemImage& item,
                                               ink::MenuItem::Handler handler) {
    const auto copy = ink::make<ink::MenuItemImage>(copySprite(item.normalImage()),
                                                    copySprite(item.selectedImage()), nullptr,
                                                    std::move(handler));
    copy->setAnchor(item.anchor());
    copy->setPosition(item.position());
    return copy;
}

// The result lies between -180 and 180: from (0, 0) to (0, 5) it is 90, to (0, -5) it is -90.
// Equal points give 0.
float getAngle(ink::Point a, ink::Point b) {
    return std::atan2(b.y - a.y, b.x - a.x) * 180 / std::numbers::pi_v<float>;
}

void Flash(ink::ColorLayer& mask, float beat) {
    mask.setOpacity(255);
    mask.setColor(ink::kWhite);
    // Tints of zero length switch the colour at once, and only the delays take time. With a beat
    // of 0.16 the mask is red until 0.16 s, white until 0.32 s and red until 0.48 s, then black at
    // opacity 204.
    mask.runAction(
        ink::sequence({ink::tintTo(0, ink::kRed), ink::delay(beat), ink::tintTo(0, ink::kWhite),
                       ink::delay(beat), ink::tintTo(0, ink::kRed), ink::delay(beat),
                       ink::tintTo(0, ink::kBlack), ink::fadeTo(0, 204)}));
}

}  // namespace ZR

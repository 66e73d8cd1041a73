/*
 * Builds ink actions for frame animations, shakes, flips, fades and pulses and returns them for
 * the caller to run; CreatBlinkSprite and ShowPulsing instead start theirs on a node. The frame
 * animations load a sheet into the shared ink::SpriteFrames, collect its frames by name, and let
 * Repeated apply the repeat value. A sheet has to be loaded before GetSpriteFrame is asked for its
 * frames. CreatFrames leaves its sheet loaded, while CreateRFAnimFormSwf removes its own once the
 * frames are collected.
 */
#include "Classes/Common/ActionUtil.h"

#include <string>
#include <vector>

#include "Classes/Common/PopupActions.h"
#include "Classes/Common/StringUtil.h"

namespace ZR::ActionUtil {

namespace {

using Frames = std::vector<ink::Ref<ink::SpriteFrame>>;

// The two negative constants are markers and must be sorted out before ink::repeat sees a count:
// -2 wraps the action endlessly, -1 returns it as it came, 3 plays it three times.
ink::ActionRef Repeated(ink::ActionRef action, int repeat) {
    if (repeat == ANIMATION_KEEP_FOREVER) return ink::repeatForever(std::move(action));
    if (repeat == ANIMATION_KEEP_ONCE) return action;
    return ink::repeat(std::move(action), repeat);
}

}  // namespace

ink::ActionRef CreatFramesAnimation(std::string_view sheet, std::string_view prefix, int count,
                                    int repeat, float secondsPerFrame) {
    CreatFrames(sheet);
    Frames frames;
    // Numbering starts at 1 here, so a prefix "x" with a count of 2 asks for "x-1.png" and
    // "x-2.png".
    for (int i = 1; i <= count; ++i) {
        frames.push_back(
            GetSpriteFrame(std::string(prefix) + "-" + StringUtil::valueOf(i) + ".png"));
    }
    return Repeated(ink::animate(std::move(frames), secondsPerFrame), repeat);
}

ink::ActionRef PlaySheet(std::string_view sheet, int count, int repeat) {
    constexpr float secondsPerFrame = 0.08f;
    return CreatFramesAnimation(sheet, sheet, count, repeat, secondsPerFrame);
}

ink::ActionRef CreateRFAnimFormSwf(std::string_view name, int count, int keep) {
    // Plain counts are refused before anything is loaded; Repeated would otherwise take a 3 as
    // three rounds.
    if (keep != ANIMATION_KEEP_FOREVER && keep != ANIMATION_KEEP_ONCE) return nullptr;
    const std::string sheet(name);
    ink::SpriteFrames::instance().addSheet(sheet + ".plist", sheet + ".png");
    Frames frames;
    for (int i = 0; i < count; ++i) {
        frames.push_back(GetSpriteFrame(sheet + ".swf/" + StringUtil::Padded(i, 4)));
    }
    // This has to follow the loop, because the frames are looked up by name in the loaded sheet.
    // From here on the references in the animation hold them.
    ink::SpriteFrames::instance().removeSheet(sheet + ".plist");
    return Repeated(ink::animate(std::move(frames), 0.08f), keep);
}

ink::Ref<ink::Sprite> CreatBlinkSprite(ink::Node& button, std::string_view sheet,
                                       std::string_view prefix, int count) {
    button.setOpacity(0);
    ink::Ref<ink::Sprite> picture = ink::Sprite::create();
    // The position is copied once, so the picture doesn't follow a button that moves later.
    picture->setPosition(button.position());
    picture->runAction(CreatFramesAnimation(sheet, prefix, count, ANIMATION_KEEP_FOREVER, 0.2f));
    return picture;
}

void CreatFrames(std::string_view sheet) {
    const std::string name(sheet);
    ink::SpriteFrames::instance().addSheet(name + ".plist", name + ".pvr.ccz");
}

ink::Ref<ink::SpriteFrame> GetSpriteFrame(std::string_view name) {
    return ink::SpriteFrames::instance().frame(name);
}

ink::ActionRef CreatShakeAnimation(ink::Point centre, AnimationShakeType kind) {
    if (kind == SHAKE_VERTICAL) {
        return ink::repeatForever(
            ink::sequence({ink::moveBy(0.16f, {0, 12}), ink::moveBy(0.16f, {0, -12})}));
    }
    // These two kinds move to absolute points: a centre of (100, 50) shaken sideways swings
    // between x 97 and 103. The vertical kind above moves by offsets that cancel out, and ignores
    // the centre.
    ink::Point way;
    if (kind == SHAKE_HORIZONTAL) way = {3, 0};
    if (kind == SHAKE_DIAGONAL) way = {3, 3};
    return ink::repeatForever(
        ink::sequence({ink::moveTo(0.08f, centre - way), ink::moveTo(0.08f, centre + way)}));
}

ink::ActionRef CreatMoveToAnimation(ink::Point target, float seconds, int times) {
    return ink::repeat(ink::moveTo(seconds, target), times);
}

ink::ActionRef CreatFlipAnimation(AnimationShipType axis, float scale, float seconds) {
    return axis == SHIP_ALONG_X ? ink::scaleTo(seconds, scale, 1) : ink::scaleTo(seconds, 1, scale);
}

ink::ActionRef CreatScaleToAnimation(float seconds, float scaleX, float scaleY) {
    return ink::scaleTo(seconds, scaleX, scaleY);
}

// The end point comes first here but last in ink::bezierTo.
ink::ActionRef CreatBezierToAnimation(ink::Point end, ink::Point control1, ink::Point control2) {
    return ink::bezierTo(1, control1, control2, end);
}

ink::ActionRef CreatRotateToAnimation(float seconds, float degrees) {
    return ink::rotateTo(seconds, degrees);
}

ink::ActionRef CreatFadeInAnimation(float seconds) {
    return ink::fadeIn(seconds);
}

ink::ActionRef CreatFadeOutAnimation(float seconds) {
    return ink::fadeOut(seconds);
}

// One round takes 0.5 + 0.2 + 0.7 = 1.4 seconds plus the rest. The scales are absolute, so a node
// settles at 1 whatever scale it had before.
ink::ActionRef CreateBounce(float restSeconds) {
    return ink::repeatForever(ink::sequence({
        ink::easeIn(ink::scaleTo(0.5f, 1.2f, 0.8f), 0.4f),
        ink::easeIn(ink::scaleTo(0.2f, 0.85f, 1.15f), 0.4f),
        ink::easeElasticOut(ink::scaleTo(0.7f, 1), 0.2f),
        ink::delay(restSeconds),
    }));
}

ink::ActionRef CreatePulse() {
    return ink::repeatForever(ink::sequence({ink::fadeTo(1, 0), ink::fadeTo(1, 255)}));
}

void ShowPulsing(ink::Node& node, bool shown) {
    // Stopping first keeps a repeated call from running two pulses at once.
    node.stopAllActions();
    Tools::ShowTappable(node, shown);
    if (!shown) return;
    // The pulse just stopped may have left the node half faded.
    node.setOpacity(255);
    node.runAction(CreatePulse());
}

}  // namespace ZR::ActionUtil

#pragma once

#include <string_view>

#include "engine/action.h"
#include "engine/sprite.h"

namespace ZR {

enum AnimationKeepType {
    ANIMATION_KEEP_FOREVER = -2,
    ANIMATION_KEEP_ONCE = -1,
};

enum AnimationShakeType {
    SHAKE_HORIZONTAL = 0,
    SHAKE_VERTICAL = 1,
    SHAKE_DIAGONAL = 2,
};

enum AnimationShipType {
    SHIP_ALONG_X = 0,
    SHIP_ALONG_Y = 1,
};

// ActionUtil makes the actions that many screens run: animations out of sprite sheets, shakes,
// flips and the like.
namespace ActionUtil {

// Loads the sheet "<sheet>.plist" and plays its frames "<prefix>-1.png" to "<prefix>-<count>.png":
// `repeat` times, once for -1, for ever for -2.
ink::ActionRef CreatFramesAnimation(std::string_view sheet, std::string_view prefix, int count,
                                    int repeat, float secondsPerFrame);
// The usual case: frames that bear the sheet's name, at the usual speed.
ink::ActionRef PlaySheet(std::string_view sheet, int count, int repeat = ANIMATION_KEEP_ONCE);
// For sheets whose frames are called "<name>.swf/0000" and so on. The sheet doesn't stay
// loaded. Null when `keep` is neither of the two.
ink::ActionRef CreateRFAnimFormSwf(std::string_view name, int count, int keep);

// A moving picture for a button behind which something waits. The button turns transparent and goes
// on taking the taps; the caller puts the picture in front of it.
ink::Ref<ink::Sprite> CreatBlinkSprite(ink::Node& button, std::string_view sheet,
                                       std::string_view prefix, int count);

// Loads a sheet, so that its frames can be had one by one.
void CreatFrames(std::string_view sheet);
ink::Ref<ink::SpriteFrame> GetSpriteFrame(std::string_view name);  // null when unknown

// Three points to and fro around the centre; the vertical one bobs twelve up from where it is.
ink::ActionRef CreatShakeAnimation(ink::Point centre, AnimationShakeType kind);
ink::ActionRef CreatMoveToAnimation(ink::Point target, float seconds, int times = 1);
// Turns a card: one axis shrinks to `scale` or grows back to it, the other becomes 1.
ink::ActionRef CreatFlipAnimation(AnimationShipType axis, float scale, float seconds);
ink::ActionRef CreatScaleToAnimation(float seconds, float scaleX, float scaleY);
// Along a curve, in one second.
ink::ActionRef CreatBezierToAnimation(ink::Point end, ink::Point control1, ink::Point control2);
ink::ActionRef CreatRotateToAnimation(float seconds, float degrees);
ink::ActionRef CreatFadeInAnimation(float seconds);
ink::ActionRef CreatFadeOutAnimation(float seconds);

// Squashes, stretches and springs back for ever, with a rest in between: "tap me".
ink::ActionRef CreateBounce(float restSeconds);
// Fades away and returns for ever.
ink::ActionRef CreatePulse();
// Shows a node with that pulse, or hides it. What it did before stops.
void ShowPulsing(ink::Node& node, bool shown = true);

}  // namespace ActionUtil
}  // namespace ZR

#pragma once

#include "engine/layer.h"
#include "engine/menu.h"
#include "engine/sprite.h"

// What step layers show besides their arrow; the table of StepTypes.cpp names these. Each answers
// false, and shows nothing, when its screen is missing.
namespace ZR {

class GCPromptStep;

inline constexpr int TAG_GUIDE_HIGHLIGHT = 1011;  // on the bottom bar

// Something new comes into the city in a ring of light. Then the layer goes.
bool RevealMapButton(GCPromptStep& layer);
bool RevealArenaButton(GCPromptStep& layer);
bool RevealStrengthenButton(GCPromptStep& layer);
bool RevealMoreAndActivities(GCPromptStep& layer);
bool RevealCauldron(GCPromptStep& layer);

// Without ado.
bool ShowMapButton(GCPromptStep& layer);
bool ShowMoreButton(GCPromptStep& layer);

// The bottom bar's strip of balls. The sweep takes its layer away, the highlight outlives its own.
bool SweepOverStrip(GCPromptStep& layer);
bool AddStripHighlight(GCPromptStep& layer);
bool RemoveStripHighlight(GCPromptStep& layer);

// A hand that draws an arrow to the left, again and again.
bool AddDraggingHand(GCPromptStep& layer);

// No step of the present guide shows these: the hand going upwards, and a sprite that appears in a
// ring or, as a building, in a burst.
void showUpArrow(GCPromptStep& layer, ink::Point start, bool isShort);
void showSpriteAppear(GCPromptStep& layer, ink::Point centre, ink::Sprite& sprite, bool leaves);
void playBaseBuildingAnimation(GCPromptStep& layer, ink::Sprite& building);

// Nor does any need these: a button's double, in its place and with the pictures that it has, and
// the direction from a to b in degrees, 0 to the right and 90 upwards.
ink::Ref<ink::MenuItemImage> copyMenyItemImage(const ink::MenuItemImage& item,
                                               ink::MenuItem::Handler handler);
float getAngle(ink::Point a, ink::Point b);

// Red, white and red for a beat each; then the mask is a little darker than before.
void Flash(ink::ColorLayer& mask, float beat);

}  // namespace ZR

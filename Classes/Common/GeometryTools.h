#pragma once

#include "engine/geometry.h"

// Distances, rectangles and angles for touches and scrolling, and how full gauges are.
namespace ZR::Tools {

// Of the whole part: 2.7 gives 2. Thresholds of drags and taps are measured with it.
float Abs(float value);
// Grows or shrinks a rectangle about its centre.
void ZoomRect(ink::Rect& rect, float factorX, float factorY);
ink::Point ConvertToWorldGLPostion(ink::Point a, ink::Point b);  // their sum
// The direction from q to p in degrees: 0 is upwards, 90 to the right.
float AngForTwoPostion(ink::Point p, ink::Point q);
// Where b lies as seen from a, by their centres, when they overlap. A tie counts as beside.
enum RectSide { RECT_APART = -1, RECT_BELOW, RECT_ABOVE, RECT_RIGHT, RECT_LEFT };
RectSide CheckRectCrossDirector(const ink::Rect& a, const ink::Rect& b);
// The filled part of a gauge, from 0 to 1. One without a whole is empty.
float GaugeShare(int part, int whole);

}  // namespace ZR::Tools

#pragma once

#include "engine/layer.h"

namespace ZR {

// GuideLayer darkens the whole window but a rectangle, to point at a single control.
// No screen shows it at present; the guide has its own.
class GuideLayer : public ink::ColorLayer {
  public:
    // The size of the bright rectangle; none is bright without one.
    GuideLayer(ink::Size size, ink::Color color, int opacity);

    void ShowGuideView(ink::Point corner);  // the rectangle's lower left one

  private:
    ink::Size m_ViewSize;
};

}  // namespace ZR

#pragma once

#include "Classes/widgets/MessageWindow.h"

namespace ZR {

// CCReTryLayer tells that a request failed and offers to repeat it. The screens beneath say in
// Screen::Retry what that means for them; the X leads to the title.
class CCReTryLayer : public MessageWindow {
  protected:
    void Initialization() override;

  private:
    void Repeat();
};

}  // namespace ZR

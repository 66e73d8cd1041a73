#include "Classes/dispatch/ScreenRegistry.h"

namespace ZR {

namespace {

// CCModifyInfoLayer is a shade over the whole window that any touch takes away. Nothing opens it.
class CCModifyInfoLayer : public Screen {
  public:
    void ccTouchEnded(ink::Touch*) override { removeFromParent(); }

  private:
    void Initialization() override { addChild(ink::ColorLayer::create(ink::kBlack, 120)); }
};

const bool registered = RegisterScreen<CCModifyInfoLayer>(
    {.name = "CCModifyInfoLayer", .touch = {.priority = TOUCH_DIALOG}, .layout = kBuiltInCode});

}  // namespace

}  // namespace ZR

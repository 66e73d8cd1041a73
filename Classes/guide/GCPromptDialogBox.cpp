#include "Classes/guide/GCPromptDialogBox.h"

#include "Classes/Common/TextTools.h"
#include "Classes/dispatch/ContinueGuide.h"

namespace ZR {

ink::Ref<GCPromptDialogBox> GCPromptDialogBox::create() {
    const auto box = ink::make<GCPromptDialogBox>();
    box->SetClass("GCPromptDialogBox", {.priority = TOUCH_GUIDE});
    return box;
}

void GCPromptDialogBox::GCShowTip(const std::string& text, float fontSize) {
    const ink::Callback<> goOn{this, [] { ContinueGuide(); }};
    Build({.text = "",
           .buttons = {{"确定!", goOn}},
           .closed = goOn,
           .shade = 191,
           .isAnimated = false});
    const ink::Ref<ink::Label> label = AddSecondLine(text, ink::kYellow);
    const ink::Size window = label->parent()->contentSize();
    label->setFontSize(fontSize / 2 * Tools::GetFontScalRate());
    label->setDimensions({window.width * 0.8f, 0});
    label->setHorizontalAlignment(ink::HAlign::Center);
    label->setAnchor({0.5f, 0.5f});
    label->setPosition(window.at({0.5f, 0.5f}));
}

}  // namespace ZR

#pragma once

#include <string>

#include "Classes/widgets/MessageWindow.h"

namespace ZR {

// GCPromptDialogBox is a notice for the guide, with an OK button and an X; either closes it and
// lets the guide go on. No step of the present guide needs one.
class GCPromptDialogBox : public MessageWindow {
  public:
    static ink::Ref<GCPromptDialogBox> create();
    void GCShowTip(const std::string& text, float fontSize = 24);
};

}  // namespace ZR

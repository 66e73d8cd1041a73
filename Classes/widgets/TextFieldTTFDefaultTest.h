#pragma once

#include "Classes/widgets/KeyboardNotificationLayer.h"

namespace ZR {

// TextFieldTTFDefaultTest is the ready-made keyboard layer: a field above the window's middle. A
// tap on it begins typing, a tap anywhere else ends that. No screen places one at present.
class TextFieldTTFDefaultTest : public KeyboardNotificationLayer {
  public:
    std::string Subtitle() const override { return "TextFieldTTF with default behavior test"; }
    void OnClickTrackNode(bool isOnField) override;
    void onEnter() override;
};

}  // namespace ZR

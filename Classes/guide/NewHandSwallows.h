#pragma once

#include "engine/layer.h"

namespace ZR {

// Of all that the guide puts up: before every screen on its road, after tips and the busy
// indicator.
inline constexpr int kGuideTouchPriority = -1000;

// NewHandSwallows carries the guide's step layers and bubbles above every screen and dialog of a
// scene, so that stopping the guide takes them all away at once. It claims no touch itself.
class NewHandSwallows : public ink::Layer {
  public:
    static ink::Ref<NewHandSwallows> create();
};

// The newest one. It may belong to a scene that is just being replaced.
inline ink::Weak<NewHandSwallows> pTouchSwallows;

inline ink::Ref<NewHandSwallows> NewHandSwallows::create() {
    const auto layer = ink::make<NewHandSwallows>();
    pTouchSwallows = layer;
    return layer;
}

}  // namespace ZR

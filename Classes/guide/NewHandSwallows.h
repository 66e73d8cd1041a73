#pragma once

#include "engine/layer.h"

namespace ZR {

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

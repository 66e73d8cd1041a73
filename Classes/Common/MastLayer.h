#pragma once

#include "engine/layer.h"
#include "engine/sprite.h"

namespace ZR {

// MastLayer is a window onto its children: what lies outside its rectangle isn't shown and can't be
// tapped. The marquee's text runs through one, lists scroll in others.
class MastLayer : public ink::ClipNode {
  public:
    // Without an opacity it has no ground of its own.
    explicit MastLayer(ink::Size size, ink::Color ground = ink::kBlack, std::uint8_t opacity = 0);
    static ink::Ref<MastLayer> Create(ink::Size size) { return ink::make<MastLayer>(size); }

  protected:
    void draw(ink::Canvas& canvas, const ink::Transform& toWindow, float opacity) override;
};

}  // namespace ZR

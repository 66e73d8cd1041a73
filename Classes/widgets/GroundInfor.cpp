#include "Classes/widgets/GroundInfor.h"

#include <string>

namespace ZR {

ink::Ref<GroundInfor> GroundInfor::SpriteModelWithFile(int ground, int state) {
    const auto cell = ink::make<GroundInfor>();
    cell->m_GroundId = ground;
    cell->m_GroundState = state;
    if (state >= GROUND_WEED) {
        const auto weed = ink::Sprite::create("zhangai" + std::to_string(state) + ".png");
        cell->addChild(weed, 0, TAG_GROUND_WEED);
    }
    return cell;
}

}  // namespace ZR

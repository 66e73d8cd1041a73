#include "Classes/widgets/GroundInfor.h"

#include <string>

#include "Classes/Common/StringUtil.h"

namespace ZR {

std::vector<int> ReadGroundStates(std::string_view ground) {
    std::vector<int> states = StringUtil::SplitNumbers(ground);
    if (states.size() > kGroundCells) states.resize(kGroundCells);
    return states;
}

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

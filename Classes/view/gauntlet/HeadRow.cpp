#include "Classes/view/gauntlet/HeadRow.h"

#include <algorithm>
#include <string>

#include "Classes/Common/LookUpTools.h"
#include "Classes/Common/TextTools.h"
#include "engine/label.h"

namespace ZR {

namespace {

constexpr float kHeadLift = 0.05f;              // of a place's height
constexpr ink::Point kEnemyName{0.5f, -0.24f};  // of a place's size, from the head's corner
constexpr float kPlayerNameHeight = 0.55f;      // of a place's height above the panel's foot

// Without an outline: at this size it would fill the gaps between the strokes.
ink::Ref<ink::Label> CreateName(int soul, ink::Color color) {
    auto name = ink::Label::create(Tools::GetWuhunNameByDefID(soul, ""), "ArialMT",
                                   9 * Tools::GetFontScalRate());
    name->setColor(color);
    return name;
}

}  // namespace

HeadRow::HeadRow(ink::Bindings& names) {
    for (std::size_t i = 0; i < m_Places.size(); ++i)
        names.member("m_pSoulPoint" + std::to_string(i + 1), m_Places[i]);
}

void HeadRow::Show(ink::Node& parent, const std::vector<int>& soulDefIds, Side side) {
    if (m_pHeads) m_pHeads->removeFromParent();
    m_pHeads = ink::Node::create();
    parent.addChild(m_pHeads);
    for (std::size_t i = 0; i < std::min(soulDefIds.size(), m_Places.size()); ++i) {
        const ink::Point place = m_Places[i]->position();
        const ink::Size size = m_Places[i]->contentSize();
        const auto head = ink::Sprite::create(Tools::GetWuhunHeadImageNameByDefID(soulDefIds[i]));
        head->setPosition(place + size.at({0, kHeadLift}));
        m_pHeads->addChild(head);

        const bool isEnemy = side == Side::Enemy;
        const auto name = CreateName(soulDefIds[i], isEnemy ? ink::kWhite : ink::kYellow);
        if (isEnemy) {
            name->setPosition(size.at(kEnemyName));
            head->addChild(name, 2);
        } else {
            name->setPosition(place.x, place.y * kPlayerNameHeight);
            m_pHeads->addChild(name, 2);
        }
    }
}

}  // namespace ZR

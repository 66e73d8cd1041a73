#include "Classes/widgets/WeaponCard.h"

#include <algorithm>

#include "Classes/Common/LookUpTools.h"
#include "Classes/Common/SpriteTools.h"

namespace ZR {

namespace {

constexpr int kHighestGrade = 5;

}  // namespace

void DressWeaponCard(ink::Sprite& card, int grade, const char* platesPicture) {
    card.setPicture(Tools::GetEquipmentCardBgImageNameByDefID(std::clamp(grade, 1, kHighestGrade)));
    const auto plates = ink::Sprite::create(platesPicture);
    Tools::AddAt(card, plates, {0.5f, 0.5f});
}

void AddGradeStars(ink::Node& card, int grade, ink::Point first, float gap) {
    for (int index = 0; index < std::min(grade, kHighestGrade); ++index) {
        const auto star = ink::Sprite::create("xing.png");
        star->setPosition(first.x - float(index) * (star->contentSize().width + gap), first.y);
        card.addChild(star);
    }
}

}  // namespace ZR

#include "Classes/widgets/SkillFlash.h"

#include "engine/action.h"
#include "engine/sprite.h"

namespace ZR {

void AddSkillFlash(ink::Node& parent, ink::Point place, int z, ink::Callback<> done) {
    const auto flash = ink::Sprite::create("zhuzitx.png");
    flash->setPosition(place);
    flash->setScale(0);
    parent.addChild(flash, z);
    const auto end = [done = std::move(done)](ink::Node* self) {
        self->removeFromParent();
        done();
    };
    flash->runAction(ink::sequence(
        {ink::together({ink::scaleTo(1, 1.2f), ink::fadeIn(1), ink::rotateTo(1, 150)}),
         ink::repeat(ink::rotateBy(0.1f, 20), 5), ink::call({flash.get(), end})}));
}

}  // namespace ZR

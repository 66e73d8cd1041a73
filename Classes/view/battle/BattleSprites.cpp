/*
 * Creates a battle's balls and ground cells; a cell keeps its picture in a child sprite, so its
 * size is taken from that child.
 */
#include "Classes/view/battle/BattleSprites.h"

#include "engine/files.h"

namespace ZR {

ink::Ref<Ball> Ball::SpriteModelWithFile(std::string_view file) {
    if (!ink::Files::instance().exists(file)) return nullptr;
    return ink::make<Ball>(file);
}

ink::Ref<GroundSprite> GroundSprite::SpriteModelWithType(int type) {
    ink::Ref<GroundSprite> ground = ink::make<GroundSprite>();
    if (type >= 1) {
        // The member lets GetGroundSize find the picture again; adding the child makes it show.
        ground->m_pCellSprite = ink::Sprite::create("sxbz5.png");
        ground->addChild(ground->m_pCellSprite);
    }
    return ground;
}

ink::Size GroundSprite::GetGroundSize() const {
    return m_pCellSprite ? m_pCellSprite->contentSize() : ink::Size{};
}

}  // namespace ZR

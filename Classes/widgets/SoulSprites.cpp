#include "Classes/widgets/SoulSprites.h"

#include "Classes/Common/LookUpTools.h"
#include "Classes/Common/SpriteTools.h"
#include "Classes/Common/TextTools.h"
#include "Classes/kernel/KGlobalObject.h"
#include "Classes/kernel/Post.h"
#include "Classes/records/Find.h"
#include "Classes/records/PromptKinds.h"
#include "Classes/records/WeaponStrongInfo.h"
#include "engine/menu.h"

namespace ZR {

namespace {

constexpr ink::Point kMiddle{0.5f, 0.5f};
constexpr ink::Color kNameRim{0, 0, 255};

}  // namespace

ink::Ref<MySoulTopSprite> MySoulTopSprite::SpriteModelWithFile(int orderId, int soulDefId,
                                                               std::string_view soulId, int index) {
    ink::Ref<MySoulTopSprite> place = ink::make<MySoulTopSprite>();
    place->m_OrderId = orderId;
    place->m_SoulDefId = soulDefId;
    place->m_SoulId = soulId;
    place->m_SpriteNumber = index;
    if (const WeaponStrongInfo* page = Game().m_pWeaponStrongInfo) {
        if (const auto* soul = ElementAt(page->m_Soul, index))
            place->m_StarLevel = soul->m_StarLevel;
    }
    place->m_pBgSprite = ink::Sprite::create(
        soulDefId != 0 ? Tools::GetWuhunHeadImageNameByDefID(soulDefId) : "TWH1.png");
    place->setContentSize(place->m_pBgSprite->contentSize());
    if (soulDefId != 0) place->ShowSoul();
    return place;
}

void MySoulTopSprite::ShowSoul() {
    setAnchor(kMiddle);
    Tools::AddAt(*this, m_pBgSprite, kMiddle);

    m_pNameLabel = ink::Label::create(Tools::GetWuhunNameByDefID(m_SoulDefId), "ArialMT",
                                      9 * Tools::GetFontScalRate());
    m_pNameLabel->setColor(ink::kYellow);
    m_pNameLabel->setOutline(kNameRim, 1);
    Tools::AddAt(*m_pBgSprite, m_pNameLabel, {0.5f, 0.1f});

    // The label's child, so that it is hidden with it.
    const auto plate = ink::Sprite::create("ui-name-plate.png");
    Tools::AddAt(*m_pNameLabel, plate, kMiddle, -1);
}

ink::Ref<MySoulTopSprite> MySoulTopSprite::SpriteModelWithNotSoul(int index) {
    ink::Ref<MySoulTopSprite> place = ink::make<MySoulTopSprite>();
    place->m_SpriteNumber = index;
    const auto menu = ink::Menu::create({ink::MenuItemImage::create(
        "004.png", "004.png", {place.get(), &MySoulTopSprite::openBlock})});
    menu->setPosition(0, 0);
    place->addChild(menu);
    return place;
}

void MySoulTopSprite::openBlock() {
    Game().m_pMySoulTopSprite = this;
    Post(EVENT_SHOW_ASTROLOGY_PROMPT_LAYER, ASTROLOGY_PROMPT_UNLOCK_SOUL_SLOT, m_SpriteNumber);
}

ink::Rect MySoulTopSprite::GetCollisionRect() const {
    return Tools::GetNodeSpaceRect(*this, kMiddle);
}

ink::Ref<MySoulSprite> MySoulSprite::SpriteModelWithFile(int number, int soulDefId) {
    ink::Ref<MySoulSprite> place = ink::make<MySoulSprite>();
    place->m_Number = number;
    place->m_SoulDefId = soulDefId;
    const auto head = ink::Sprite::create(
        soulDefId != 0 ? Tools::GetWuhunHeadImageNameByDefID(soulDefId) : "WH100025.png");
    place->setContentSize(head->contentSize());
    if (soulDefId != 0) place->addChild(head);
    return place;
}

ink::Rect MySoulSprite::GetCollisionRect() const {
    return Tools::GetNodeSpaceRect(*this, kMiddle);
}

}  // namespace ZR

#include "Classes/view/manor/SoulSprite.h"

#include "Classes/Common/LabelTools.h"
#include "Classes/Common/LookUpTools.h"
#include "Classes/Common/SpriteTools.h"
#include "Classes/Common/TextTools.h"
#include "Classes/widgets/CollectionTable.h"

namespace ZR {

namespace {

constexpr const char* kRoom = "jxz-whkz2.png";

}  // namespace

ink::Ref<SoulSprite> SoulSprite::SpriteModelSoulFile(const SoulInnInfo& offer, Handler tapped) {
    const auto room = ink::make<SoulSprite>(kRoom, std::move(tapped));
    room->Furnish(Tools::GetWuhunHeadImageNameByDefID(offer.m_SoulDefId),
                  Tools::GetWuhunNameByDefID(offer.m_SoulDefId, ""));
    return room;
}

ink::Ref<SoulSprite> SoulSprite::SpriteModelOpenFile() {
    const auto room = ink::make<SoulSprite>(kRoom, nullptr);
    room->Furnish("", "无");
    return room;
}

ink::Ref<SoulSprite> SoulSprite::SpriteModelNotOpenFile(Handler tapped) {
    const auto room = ink::make<SoulSprite>("jxz-zhedang.png", std::move(tapped));
    room->AddButton(Button::Open, "开 启", 0.5f);
    return room;
}

ink::Size SoulSprite::GetSize() {
    return Tools::GetPictureSize(kRoom);
}

SoulSprite::SoulSprite(std::string_view picture, Handler tapped)
    : ink::Sprite(picture),
      m_Tapped(std::move(tapped)),
      m_pButtonMenu(ink::Menu::create()),
      m_pCountDownLabel(Tools::CreateLabel("", 10)) {
    m_pButtonMenu->setPosition(0, 0);
    addChild(m_pButtonMenu, 1);
    Tools::AddAt(*this, m_pCountDownLabel, {0.5f, 0.82f});
}

void SoulSprite::ShowTimeLeft(int seconds) {
    m_pCountDownLabel->setText(Tools::GetTimeWithSecond(seconds));
}

void SoulSprite::Furnish(const std::string& head, const std::string& name) {
    const auto card = ink::make<CollectionCard>(
        CollectionCard::Style{"wuseka.png", 0.525f},
        CollectionCard::Entry{.picture = head, .name = name}, Tells(Button::Head));
    Tools::AddAt(*this, card, {0.5f, 0.46f});
    AddButton(Button::Charge, "收 取", 0.25f).setEnabled(!head.empty());
    AddButton(Button::GiveUp, "放 弃", 0.75f).setEnabled(!head.empty());
}

ink::MenuItem& SoulSprite::AddButton(Button button, std::string_view caption, float across) {
    const auto item = ink::MenuItemImage::create("btn_1_normal.png", "btn_1_selected.png",
                                                 "btn_1_disabled.png", Tells(button));
    item->setPosition(contentSize().at({across, 0.125f}));
    m_pButtonMenu->addChild(item);

    Tools::AddLabel(*this, caption, item->position(), {.size = 9, .color = ink::kBlack, .z = 1});
    return *item;
}

ink::MenuItem::Handler SoulSprite::Tells(Button button) {
    return {this, [this, button] { m_Tapped(button); }};
}

}  // namespace ZR

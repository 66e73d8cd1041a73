#include "Classes/view/manor/SoulSprite.h"

#include "Classes/Common/LookUpTools.h"
#include "Classes/Common/TextTools.h"
#include "Classes/widgets/CollectionTable.h"

namespace ZR {

namespace {

constexpr const char* kRoom = "jxz-whkz2.png";

ink::Ref<ink::Label> MakeLabel(std::string_view text, float size) {
    return ink::Label::create(text, "Helvetica", size * Tools::GetFontScalRate());
}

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
    return ink::Sprite(kRoom).contentSize();
}

SoulSprite::SoulSprite(std::string_view picture, Handler tapped)
    : ink::Sprite(picture),
      m_Tapped(std::move(tapped)),
      m_pButtonMenu(ink::Menu::create()),
      m_pCountDownLabel(MakeLabel("", 10)) {
    m_pButtonMenu->setPosition(0, 0);
    addChild(m_pButtonMenu, 1);
    m_pCountDownLabel->setPosition(contentSize().at({0.5f, 0.82f}));
    addChild(m_pCountDownLabel);
}

void SoulSprite::ShowTimeLeft(int seconds) {
    m_pCountDownLabel->setText(Tools::GetTimeWithSecond(seconds));
}

void SoulSprite::Furnish(const std::string& head, const std::string& name) {
    const auto card = ink::make<CollectionCard>(
        CollectionCard::Style{"wuseka.png", 0.525f},
        CollectionCard::Entry{.picture = head, .name = name}, Tells(Button::Head));
    card->setPosition(contentSize().at({0.5f, 0.46f}));
    addChild(card);
    AddButton(Button::Charge, "收 取", 0.25f).setEnabled(!head.empty());
    AddButton(Button::GiveUp, "放 弃", 0.75f).setEnabled(!head.empty());
}

ink::MenuItem& SoulSprite::AddButton(Button button, std::string_view caption, float across) {
    const auto item = ink::MenuItemImage::create("btn_1_normal.png", "btn_1_selected.png",
                                                 "btn_1_disabled.png", Tells(button));
    item->setPosition(contentSize().at({across, 0.125f}));
    m_pButtonMenu->addChild(item);

    const auto label = MakeLabel(caption, 9);
    label->setColor(ink::kBlack);
    label->setPosition(item->position());
    addChild(label, 1);
    return *item;
}

ink::MenuItem::Handler SoulSprite::Tells(Button button) {
    return {this, [this, button] { m_Tapped(button); }};
}

}  // namespace ZR

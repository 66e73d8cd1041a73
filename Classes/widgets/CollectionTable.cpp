#include "Classes/widgets/CollectionTable.h"

#include <array>

#include "Classes/Common/LabelTools.h"
#include "Classes/Common/SpriteTools.h"
#include "Classes/dispatch/Screen.h"
#include "engine/label.h"
#include "engine/menu.h"

namespace ZR {

namespace {

constexpr int kColumns = 6;
constexpr float kRowGap = 10;
constexpr ink::Color kNotOwned{35, 35, 35};

}  // namespace

CollectionCard::CollectionCard(const Style& style, const Entry& entry,
                               ink::Callback<ink::Node*> tapped)
    : ink::Sprite(style.card) {
    setColor(entry.isOwned ? ink::kWhite : kNotOwned);
    if (!entry.picture.empty()) {
        const auto item = ink::MenuItemImage::create(entry.picture, "", std::move(tapped));
        item->setPosition(contentSize().at({0.5f, style.pictureHeight}));
        item->setColor(color());
        const auto menu = ink::Menu::create({item});
        menu->setPosition(0, 0);
        addChild(menu);
    }
    const auto name = Tools::CreateLabel(entry.name, 8);
    Tools::AddAt(*this, name, {0.5f, 0.1f});
}

void CollectionTable::Initialization(ink::Node& box, TouchForwarder& touches,
                                     const CollectionCard::Style& style,
                                     const ink::Callback<int>& tapped) {
    const auto makeCard = [this, style, tapped](int index) {
        const auto tap = [tapped, id = m_Entries[index].id] {
            PlayClick();
            tapped(id);
        };
        return ink::make<CollectionCard>(style, m_Entries[index],
                                         ink::Callback<ink::Node*>(tapped.owner(), tap));
    };
    const ink::Size room = box.contentSize();
    const ink::Size card = Tools::GetPictureSize(style.card);
    m_pList = ListView::Add(box, touches,
                            {.row = {room.width, Tools::GetPictureSize("jin.png").height + kRowGap},
                             .item = makeCard,
                             .place = card.at({0.7f, 0.5f}),
                             .columns = kColumns,
                             .step = card.width * 1.1f,
                             .size = {room.width, room.height * 0.92f}});
    m_pList->setPosition(room.at({0.015f, 0.12f}));
}

void CollectionTable::Show(std::vector<CollectionCard::Entry> entries) {
    m_Entries = std::move(entries);
    m_pList->Show(int(m_Entries.size()));
}

std::string CollectionRateText(int country, std::string_view things, std::size_t owned,
                               std::size_t all) {
    constexpr std::array kNames{"魏国", "蜀国", "吴国", "群雄"};
    return kNames.at(country - 1) + std::string(things) + "收集率:" + std::to_string(owned) + "/" +
           std::to_string(all);
}

}  // namespace ZR

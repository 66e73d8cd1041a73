#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "Classes/widgets/ListView.h"
#include "engine/sprite.h"

namespace ZR {

// CollectionCard is a small card with a picture that can be tapped, and a name at its foot: a soul
// in the book or at the inn, a weapon in the library.
class CollectionCard : public ink::Sprite {
  public:
    struct Style {
        const char* card;
        float pictureHeight;  // of its middle, as a part of the card's
    };
    struct Entry {
        int id = 0;
        std::string picture;  // "" for none
        std::string name;
        bool isOwned = true;  // else all but the name is dark
    };

    CollectionCard(const Style& style, const Entry& entry, ink::Callback<ink::Node*> tapped);
};

// CollectionTable is the page of the soul book and of the weapon library: cards, six to a row.
class CollectionTable {
  public:
    // Puts it into a box of the layout, above a line for the collection rate. A tap on a picture
    // clicks and tells the screen its id.
    void Initialization(ink::Node& box, TouchForwarder& touches, const CollectionCard::Style& style,
                        const ink::Callback<int>& tapped);
    void Show(std::vector<CollectionCard::Entry> entries);

  private:
    ink::Ref<ListView> m_pList;
    std::vector<CollectionCard::Entry> m_Entries;
};

// "蜀国武魂收集率:12/30", for a kingdom of the CountryStrip and the things collected.
std::string CollectionRateText(int country, std::string_view things, std::size_t owned,
                               std::size_t all);

}  // namespace ZR

#pragma once

#include <array>
#include <string>

#include "engine/label.h"
#include "engine/layout.h"
#include "engine/sprite.h"

namespace ZR {

// NextLevelView is the part of an upgrade screen that shows what the building will look like and
// which materials that takes. At the highest level a line of praise stands there instead.
class NextLevelView {
  public:
    // The layout's names of the picture and of the three costs.
    struct Members {
        const char* picture;
        const char* mineral;
        const char* wood;
        const char* money;
    };

    // `pictures` is "baimufang" for baimufang1.png to baimufang5.png.
    NextLevelView(ink::Bindings& names, const Members& members, std::string pictures);

    // Once the layout stands: where the praise belongs. No cost is seen until Show.
    void Initialization(ink::Node& panel, ink::Point praisePlace);
    void Show(int level, bool isHighest);
    void ShowCosts(int money, int wood, int mineral);  // red where the purse holds less

  private:
    std::string m_Pictures;
    ink::Ref<ink::Sprite> m_pPicture;
    std::array<ink::Ref<ink::Label>, 3> m_Costs;  // copper, wood, mineral
    ink::Ref<ink::Label> m_pPraise;
};

// Adds the painted digits of a building's level to a panel, at the place of a marker.
ink::Ref<ink::DigitLabel> AddLevelDigits(ink::Node& panel, const ink::Node& marker);

}  // namespace ZR

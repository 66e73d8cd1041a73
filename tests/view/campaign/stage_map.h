#pragma once

#include <stdexcept>

#include "Classes/kernel/KGlobalObject.h"
#include "Classes/view/campaign/CCLevelLayer.h"
#include "Classes/view/campaign/StageRows.h"

// The button of a stage on the open stage map, by its row and its place in it, both from 0.
inline ink::Node& stageButton(int row, int place) {
    using namespace ZR;
    ink::Node* box = KGlobalObject::Live<CCLevelLayer>()->GetTableView()->GetItem(row);
    if (!box) throw std::out_of_range("that row of the stage map is out of view");
    const ink::Menu* menu = nullptr;
    if (const auto* elites = dynamic_cast<LevelSpecialBoxSprite*>(box)) {
        menu = dynamic_cast<LevelSpecialSprite&>(*elites->GetBoxBgSprite()->childByTag(place))
                   .GetLevelSpecialMenu();
    } else {
        const auto& road = dynamic_cast<LevelBoxSprite&>(*box);
        const auto* camp = dynamic_cast<LevelSprite*>(road.GetBoxBgSprite()->childByTag(place));
        menu = camp ? camp->GetLevelMenu() : road.GetBoxMenu();
    }
    return *menu->children().at(0);
}

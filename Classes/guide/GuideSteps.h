#pragma once

#include "engine/node.h"

// The forty steps of the new player's guide, as one table.
namespace ZR {

struct GuideStep {
    enum Show {
        Greeting,
        Layer,
        Fight,  // the stage map shows an arrow of its own, and the battle leads back home
        Farewell,
        End,
    };
    enum Parent { OnSwallower, OnWorldMap, OnCauldron };

    Show show;
    int type = 0;  // of the layer, and its argument: StepTypes.h
    int argument = -1;
    Parent parent = OnSwallower;
};

const GuideStep* FindGuideStep(int number);  // null for one that there isn't
// Answers the layer or bubble that it has put up: none when it has none, or its parent is missing.
ink::Node* RunGuideStep(const GuideStep& step);
// The player is on the world map, without a stage map that points at a stage.
bool IsFightOutOfReach();

// Goes on from the soul choice: the soul comes onto the strip, and the next step runs.
void goNext();
// Steps that the present guide has no use for.
void ShowCityBuildings(bool shown);  // a city without them takes no touches
void ShowLetterAndGoNext();

}  // namespace ZR

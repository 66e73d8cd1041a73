#pragma once

#include <vector>

#include "Classes/records/AchievementLayerInfo.h"
#include "engine/sprite.h"

namespace ZR {

// AchieveTpyeSprite is a tab of the achievements screen: the name of a type, dimmed unless it is
// the chosen one.
class AchieveTpyeSprite : public ink::Sprite {
  public:
    static constexpr const char* kPicture = "chengjiu2.png";

    AchieveTpyeSprite(int type, bool isChosen);
};

// AchieveSprite is a row of that screen: an achievement, its reward, and how far the player has
// come. A reached one is golden and stamped.
class AchieveSprite : public ink::Sprite {
  public:
    static constexpr const char* kReachedPicture = "chengjiu1.png";

    AchieveSprite(const AchieveContentInfo& achievement,
                  const std::vector<AchieveContentMolecularInfo>& counters);

    ink::Rect GetCollisionRect() const;  // in the list that holds its cell
    void CallMenuBack();
};

}  // namespace ZR

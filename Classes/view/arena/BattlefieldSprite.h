#pragma once

#include "Classes/records/OpponentInfo.h"
#include "engine/callback.h"
#include "engine/sprite.h"

namespace ZR {

// BattlefieldSprite is a row of the fight log: one sentence, and a button where there is something
// to avenge.
class BattlefieldSprite : public ink::Sprite {
  public:
    static constexpr const char* kPicture = "pk-zhanbao1.png";

    static bool CanTell(int type);
    // `now` is in seconds of the server's clock.
    BattlefieldSprite(const BattlefieldInfo& entry, long long now,
                      ink::Callback<ink::Node*> revenge);
};

}  // namespace ZR

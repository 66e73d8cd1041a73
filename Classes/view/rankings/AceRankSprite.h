#pragma once

#include "Classes/records/AceRankInfo.h"
#include "engine/sprite.h"

namespace ZR {

inline constexpr const char* kRankRowPicture = "paihangbang2.png";

// What a ranking calls its score, and at which part of a row's width the figure follows.
struct ScoreCaption {
    const char* text;
    float figureAt = 0.31f;
};

// A row of a ranking, centred on its position: place, name and score. Its two buttons are disabled,
// as the server knows neither friends nor whispers.
ink::Ref<ink::Sprite> CreateAceRankSprite(const AceRankPlayerInfo& player,
                                          const ScoreCaption& caption);

}  // namespace ZR

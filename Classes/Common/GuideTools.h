#pragma once

#include <array>
#include <map>

// Where a player comes back into the new-player guide: applied at login to the step that the server
// reports, with the maps of KGlobalObject.
namespace ZR::Tools {

// The guide's last step. A player who has come so far, or further, is on his own.
inline constexpr int kGuideFinished = 39;

// The souls on the three cards from which a new player picks the first.
inline constexpr std::array kSoulsOfCards{6, 62, 117};

// The step at which the guide starts again. The map gives it for each stretch of the guide.
int GC_NewHandGuidLastStepSplicing(int step, const std::map<int, int>& restartSteps);
// Marks all steps of the guide up to this one as known to the server, and no others.
void GC_NewHandGuidLastStepSynShield(int step, std::map<int, int>& reportedSteps);
// The step to skip to with a request of its own, or -1.
int GC_NewHandGuidLastStepSupply(int step, const std::map<int, int>& supplySteps);

}  // namespace ZR::Tools

/*
 * Looks up where the guide goes on for a given step, and fills the map of reported steps.
 */
#include "Classes/Common/GuideTools.h"

#include <algorithm>
#include <array>

namespace ZR::Tools {

int GC_NewHandGuidLastStepSplicing(int step, const std::map<int, int>& restartSteps) {
    // The last step of each stretch.
    constexpr std::array kLastSteps{1, 4, 11, 14, 19, 27, 30, 36};
    // Finds the first last step not below the given one, so the list must stay sorted. Step 5
    // finds 11 at index 2, the key for steps 5 to 11; 37 lies past the end.
    const auto stretch = std::ranges::lower_bound(kLastSteps, step);
    if (stretch == kLastSteps.end()) return kGuideFinished;
    const auto found = restartSteps.find(static_cast<int>(stretch - kLastSteps.begin()));
    return found == restartSteps.end() ? step : found->second;
}

void GC_NewHandGuidLastStepSynShield(int step, std::map<int, int>& reportedSteps) {
    reportedSteps.clear();
    for (int i = 0; i <= std::min(step, kGuideFinished); ++i) {
        reportedSteps[i] = 1;
    }
}

int GC_NewHandGuidLastStepSupply(int step, const std::map<int, int>& supplySteps) {
    const auto found = supplySteps.find(step);
    return found == supplySteps.end() ? -1 : found->second;
}

}  // namespace ZR::Tools

#pragma once

namespace ZR {

inline constexpr int kStepOfMoreButton = 6;

// Shows those of the bottom bar's buttons that the guide has come to, and hides the others. The
// More button is there from the given step on.
void ShowUnlockedButtons(int firstStepWithMore);

}  // namespace ZR

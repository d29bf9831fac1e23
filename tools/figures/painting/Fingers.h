// How fingers lie on what a posed figure holds.
#pragma once
#include "tools/figures/painting/PosedFigure.h"

namespace tools::figures {

// Bends the fingers that are sunk into what she holds, one by one, until they lie on it.
void FreeFingers(PosedFigure& figure, const Skeleton& skeleton, const PoseValues& dials, Pose& pose);

}  // namespace tools::figures

// Wind for pictures. Hair and skirts fall straight down; to let them fly, the figure leans aside, and the camera leans with her.
#pragma once
#include "tools/figures/Poser.h"
#include "tools/figures/PosedFigure.h"
#include "tools/figures/Raster.h"

namespace Figures {

// How far she leans in a wind, given as the way that it pushes, in shares of the weight of what flies.
Quaternion LeanIn(Vector3 wind);
void SetPose(PosedFigure& figure, const Skeleton& skeleton, const PoseValues& dials, const Quaternion& lean);
View Leaning(const View& upright, const Quaternion& lean);

}  // namespace Figures

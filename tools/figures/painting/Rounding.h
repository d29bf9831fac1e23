// Pictures show idols from nearer than the game does. There, its meshes would have outlines and hems with corners.
#pragma once
#include "tools/figures/painting/Raster.h"

namespace tools::figures {

// Divides the triangles along the edges that should be bent. places: for each corner, the first one at the same position, as Solid::Welds returns
// them. least: edges that are bent less stay straight, in metres
void MakeRound(Triangles& triangles, std::vector<int> places, float least);

}  // namespace tools::figures

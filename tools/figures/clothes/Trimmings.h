// Lines, patches and frills, which are pieces of their own and also parts of others.
#pragma once
#include "tools/figures/clothes/Outfit.h"

namespace tools::figures {

// A line on a limb and its clothes. path: places as Outfit::Find expects them
void DrawLine(Outfit& outfit, Limb limb, int side, const std::vector<Vector2>& path, float width, const Dye& dye);
// Cloth on the trunk. rows, from the top: between which degrees from the front, and at which height; lift: how thick it is
void Sew(Outfit& outfit, const std::vector<Vector3>& rows, bool isMirrored, float lift, const Dye& dye, const Trim& trim);

struct Seam {  // a closed line on which a frill is sewn, such as a hem
    std::vector<Vertex> line;
    std::vector<Vector3> out;  // the direction in which the frill extends from each vertex
};
Solid Ruffle(const Seam& seam, float length, float depth, int waves, const Dye& dye);

}  // namespace tools::figures

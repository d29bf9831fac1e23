// Parts that several pieces of clothes use.
#pragma once
#include "tools/figures/clothes/Outfit.h"

namespace tools::figures {

// ---- Edges.cpp: the edges of tops, to which collars and sleeves are fitted ----
// Each function is above 0 where the top's cloth is, and grows with the distance from the edge.

float Neckline(const Vertex& v, std::string_view kind);  // kind: a "neck" of the piece "top"
// A neckline that lies around the neck and falls to `front` ahead of it. bend: 1 is a V, more is rounder
float AroundNeck(const Vertex& v, float front, float bend);
float Gap(const Vertex& v, float half);  // the front of an open jacket, which runs up to the neck
float Armhole(const Vertex& v);          // the seam around the arm

// ---- Trimmings.cpp: lines, patches and frills, which are also pieces of their own ----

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

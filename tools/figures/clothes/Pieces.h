// Parts that several pieces of clothes use.
#pragma once
#include "tools/figures/clothes/Outfit.h"

namespace tools::figures {

// ---- Edges.cpp: the edges of tops, which collars and sleeves follow ----
// Each function returns the distance from the edge: above 0 where the top has cloth, below 0 outside of it.

float Neckline(const Vertex& v, std::string_view kind);  // kind: a "neck" of the piece "top"
// A neckline that lies around the neck. front: its height in the middle of the front; bend: 1 is a V, more is rounder
float AroundNeck(const Vertex& v, float front, float bend);
float Gap(const Vertex& v, float halfWidth);  // the front of an open jacket, which runs up to the neck
float Armhole(const Vertex& v);               // the seam around the arm

// ---- Capes.cpp ----

void AddShoulderCape(Outfit& outfit, const Details& piece);  // the collar of the kind "cape"

// ---- Trimmings.cpp: lines, patches and frills, which are also pieces of their own ----

// Draws a line on a limb and its clothes. path: points as Outfit::Find expects them
void DrawLine(Outfit& outfit, Limb limb, int side, const std::vector<Vector2>& path, float width, const Dye& dye);
// Sews cloth on the trunk. rows: as the option of the piece "patch"; lift: how thick the cloth is
void Sew(Outfit& outfit, const std::vector<Vector3>& rows, bool isMirrored, float lift, const Dye& dye, const Trim& trim);

// The inner side of a cloth as a surface of its own. Light falls on it, while the back of the outer surface is always dark.
// thick: the distance between the two surfaces
Solid InnerSide(const Solid& cloth, float thick);

struct Seam {  // a closed line on which a frill is sewn, such as a hem
    std::vector<Vertex> line;
    std::vector<Vector3> directions;  // in which the frill extends from each vertex
    std::optional<Weights> hem{};     // how bones move the hem; if empty, as they move the seam
    bool showsInside = false;         // one can look into the frill, so its inner side takes light, too
};
// Makes a frill. depth: how far its waves stand out; waves: their number
Solid Ruffle(const Seam& seam, float length, float depth, int waves, const Dye& dye);

}  // namespace tools::figures

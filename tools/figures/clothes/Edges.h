// The edges of tops, to which collars and sleeves are fitted. Each function is above 0 where the top's cloth is, and grows with the distance from
// the edge.
#pragma once
#include "tools/figures/body/Body.h"

namespace tools::figures {

float Neckline(const Vertex& v, std::string_view kind);  // kind: a "neck" of the piece "top"
// A neckline that lies around the neck and falls to `front` ahead of it. bend: 1 is a V, more is rounder
float AroundNeck(const Vertex& v, float front, float bend);
float Gap(const Vertex& v, float half);  // the front of an open jacket, which runs up to the neck
float Armhole(const Vertex& v);          // the seam around the arm

}  // namespace tools::figures

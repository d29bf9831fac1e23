// Makes the idols' heads.
#pragma once
#include "tools/figures/idols/Idol.h"

namespace tools::figures {

// Her head for a costume, with a neutral face. Heads for "sr" and "ss" costumes have a festive ornament. Each head is built only once.
const Model& HeadOf(const Idol& idol, std::string_view costume = "pr001");
// The offset of each vertex of her face for one of the FaceMoves.
const std::vector<Vector3>& FaceShift(const Idol& idol, std::string_view move);
const std::vector<Color>& BareFace(const Idol& idol);  // the colours of her face's vertices, without the fringe's shadow
void WriteHeads(const Idol& idol, const std::string& folder);  // with a blend shape for each of the FaceMoves

}  // namespace tools::figures

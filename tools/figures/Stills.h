// Whole idols on nothing, for lives without 3D: "chara2d_ex001_CODE", in four pieces.
#pragma once
#include <string>

#include "tools/figures/Idol.h"
#include "tools/figures/Motion.h"

namespace Figures {

void WriteStill(const Idol& idol, const Model& body, const MotionBook& poses, const std::string& costume, const std::string& folder);

}  // namespace Figures

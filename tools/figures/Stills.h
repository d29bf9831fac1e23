// Whole idols on nothing, for lives without 3D: "chara2d_ex001_CODE" and so on, in four pieces each.
#pragma once
#include <string>
#include <vector>

#include "tools/figures/Idol.h"
#include "tools/figures/Motion.h"

namespace Figures {

// In all that they can sing in: those of every OFth idol, from the Nth.
void WriteStills(const std::string& texts, const std::vector<Idol>& idols, size_t n, size_t of, const JsonValue& costumes, const MotionBook& poses, const std::string& folder);

// The first five in their great dresses, side by side: "Troupe.png" with a sprite for each.
void WriteTroupe(const std::vector<Idol>& idols, const JsonValue& costumes, const MotionBook& poses, const std::string& folder);

}  // namespace Figures

// Pictures of whole idols without background, for lives in 2D: "chara2d_ex001_CODE" and so on, in four pieces each.
#pragma once
#include <string>
#include <vector>

#include "tools/figures/Idol.h"
#include "tools/figures/Motion.h"

namespace Figures {

// In all costumes that they can sing in. Only every OFth idol, starting with the Nth: several processes share the work.
void WriteStills(const std::string& texts, const std::vector<Idol>& idols, size_t n, size_t of, const JsonValue& costumes, const MotionBook& poses, const std::string& folder);

// The first five in their great dresses, side by side: "Troupe.png" with a sprite for each.
void WriteTroupe(const std::vector<Idol>& idols, const JsonValue& costumes, const MotionBook& poses, const std::string& folder);

}  // namespace Figures

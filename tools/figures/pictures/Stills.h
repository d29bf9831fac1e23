// Pictures of idols without background: for lives in 2D ("chara2d_ex001_CODE" and so on, in four pieces each), for results and for the title.
#pragma once
#include <string>
#include <vector>

#include "tools/figures/idols/Idol.h"

namespace tools::figures {

// Draws the idols in all costumes that they can get. Several processes share the work: this one draws every `of`-th idol, starting with index `n`.
void WriteStills(const std::string& texts, const std::vector<Idol>& idols, size_t n, size_t of, const JsonValue& costumes, const std::string& folder);

// The first five idols in their gowns, side by side: "Troupe.png" with a sprite for each.
void WriteTroupe(const std::string& texts, const std::vector<Idol>& idols, const JsonValue& costumes, const std::string& folder);

}  // namespace tools::figures

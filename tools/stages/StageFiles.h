// All files that are made from the texts of stages.
#pragma once
#include "tools/stages/Stage.h"

namespace tools::stages {

// Writes scenes, meshes and pictures into the bundles that the program loads: NAME is the set, NAME_ts01 its lamps and effects.
void WriteStage(const Stage& stage, const std::string& folder);

// What a stage looks like without 3D. From NAME.svg, which can use content/figures/shared.svg, this writes "stage2d_NAME_w" (landscape)
// and "stage2d_NAME_l" (portrait) for lives, UI/Places/NAME, NAME_tile and NAME_pale for menus.
void WriteBackdrops(const std::string& path, const std::string& folder);

void WriteFilms(const std::string& folder);  // each in a bundle of its own, so that songs can show it

void WriteSticks(const std::string& list, const std::string& folder);  // the motions of the audience's glow sticks, and templates that play them
void WriteCards(const std::string& folder);                            // quads for the glow of lamps; they are two metres wide

}  // namespace tools::stages

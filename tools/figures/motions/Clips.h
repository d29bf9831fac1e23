// Makes clips, which the program plays, from poses.
#pragma once
#include <string>
#include <vector>

#include "engine/motion/Clip.h"
#include "tools/figures/poses/Poser.h"

namespace tools::figures {

Asset<Clip> MakeClip(const std::string& name, const std::vector<PoseValues>& frames, float framesPerSecond, bool loops);
void WriteClip(const std::string& folder, const std::string& name, const std::vector<PoseValues>& frames, float framesPerSecond, bool loops);

}  // namespace tools::figures

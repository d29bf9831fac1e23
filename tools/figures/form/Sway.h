// Writes the texts that define which parts of a model sway, and what they collide with.
#pragma once
#include "tools/figures/form/Model.h"

namespace tools::figures {

// A chain of swaying bones; the last one only marks its end.
struct SwayChain {
    std::vector<int> bones;
    float stiff = 0.002f, drag = 0.16f, radius = 0.018f;
    bool isShort = false;  // raised arms don't push it: it would go through the face
};

std::string HairSway(const Model& head, const std::vector<SwayChain>& hair, float cheeks);  // cheeks: half the face's width there, in metres
std::string BodySway(const Model& body, const std::vector<SwayChain>& skirt, const std::vector<SwayChain>& ribbons,
                     const std::vector<SwayChain>& drops);  // skirt: panels in a ring; drops: of sleeves

}  // namespace tools::figures

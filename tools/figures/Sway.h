// Writes the texts that define which parts of a model sway, and what they collide with.
#pragma once
#include "tools/figures/Hair.h"
#include "tools/figures/Model.h"

namespace Figures {

std::string HairSway(const Model& head, const Hair& hair);
std::string BodySway(const Model& body, const std::vector<SwayChain>& skirt, const std::vector<SwayChain>& ribbons,
                     const std::vector<SwayChain>& drops);  // skirt: panels in a ring; drops: of sleeves

}  // namespace Figures

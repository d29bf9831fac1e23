// The texts that tell what of a model swings, and what it keeps out of.
#pragma once
#include "tools/figures/Hair.h"
#include "tools/figures/Model.h"

namespace Figures {

std::string HairSway(const Model& head, const Hair& hair);
std::string BodySway(const Model& body, const std::vector<SwayChain>& skirt, const std::vector<SwayChain>& ribbons);  // skirt panels in a ring

}  // namespace Figures

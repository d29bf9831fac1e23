// What idols hold in their pictures.
#pragma once
#include <string_view>

#include "tools/figures/form/Model.h"
#include "tools/figures/poses/Poser.h"

namespace tools::figures {

// A magnifying glass has a bone of this name in its middle.
constexpr const char* GlassBone = "glass";
constexpr float GlassRadius = 0.046f;
constexpr const char* LampBone = "lamp";  // and something that shines has one of this name

// Her body with the prop; without one if the name is empty or "none". Bends the pose's hands around it. own: her colour. Raises an error
// for an unknown prop.
Model Holding(const Model& body, PoseValues& pose, std::string_view prop, const Color& own, bool isLeft);

}  // namespace tools::figures

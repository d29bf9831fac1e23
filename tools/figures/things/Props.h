// Puts what idols hold, sit on or lean on into their pictures.
#pragma once
#include "tools/figures/form/Model.h"
#include "tools/figures/poses/Poser.h"
#include "tools/figures/things/Things.h"

namespace tools::figures {

// A magnifying glass has a bone of this name in its middle.
constexpr const char* GlassBone = "glass";
constexpr float GlassRadius = 0.046f;
constexpr const char* LampBone = "lamp";  // and something that shines has one of this name

// Her body with the prop; without one if the name is empty or "none". Bends the pose's hands around it. own: her colour
Model Holding(const ThingTexts& texts, const Model& body, PoseValues& pose, std::string_view prop, const Color& own, bool isLeft);

// Puts a seat, or what stands before her, where she sits or stands in this pose.
void SetOn(const ThingTexts& texts, Model& body, std::string_view seat, const PoseValues& pose, const Color& own);

}  // namespace tools::figures

// Sets the light on the idols to suit the background.
#pragma once
#include <string>

namespace Ovra::ADVLightLogic {

void ApplyLight(const std::string& bgid);              // raises an error for a background without a light
void ApplyLightFromCommuLight(const std::string& id);  // raises an error for an unknown light

}  // namespace Ovra::ADVLightLogic

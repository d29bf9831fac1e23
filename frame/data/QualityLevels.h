// How expensive the 3D scenes may be.
#pragma once
#include "engine/core/Fields.h"

namespace Ovra {

// LumethQualityLevel: the player's choice for the home, stories and gashas. LiveQuality: only for trials.
enum class LumethQualityLevel { Normal, High, UltraHigh };
enum class LiveQuality { None, Light, Normal, High, UltraHigh };

ENUM_NAMES(LumethQualityLevel)
ENUM_NAMES(LiveQuality)

}  // namespace Ovra

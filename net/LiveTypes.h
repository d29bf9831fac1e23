// Lives as the server numbers their kinds.
#pragma once
#include "engine/core/Fields.h"

namespace Ovra::Connection {

enum class LiveCourse { None, TwoMixVertical, TwoMixHorizontal, TwoMixPlusVertical, FourMix, SixMix, VantorMix, Num };
enum class LiveQuality { None, Standard2D, Light3D, Standard3D, Normal3D, RichPlus3D, Num };
enum class MvQuality { None, Standard, High, Num };

ENUM_NAMES(LiveCourse)
ENUM_NAMES(LiveQuality)
ENUM_NAMES(MvQuality)

}  // namespace Ovra::Connection

/*
 * Describes the three enums by listing their enumerators in the header's order; change both lists
 * together.
 */
#include "net/LiveTypes.h"

namespace Ovra::Connection {

DESCRIBE_ENUM(LiveCourse, None, TwoMixVertical, TwoMixHorizontal, TwoMixPlusVertical, FourMix, SixMix, VantorMix, Num)
DESCRIBE_ENUM(LiveQuality, None, Standard2D, Light3D, Standard3D, Normal3D, RichPlus3D, Num)
DESCRIBE_ENUM(MvQuality, None, Standard, High, Num)

}  // namespace Ovra::Connection

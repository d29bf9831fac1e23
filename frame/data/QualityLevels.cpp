/*
 * Lists the values of both quality enums for DESCRIBE_ENUM, in declaration order.
 */
#include "frame/data/QualityLevels.h"

namespace Ovra {

DESCRIBE_ENUM(LumethQualityLevel, Normal, High, UltraHigh)
DESCRIBE_ENUM(LiveQuality, None, Light, Normal, High, UltraHigh)

}  // namespace Ovra

/*
 * Names the values of both enums, in the order of their declaration.
 */
#include "session/RoomTimes.h"

namespace Ovra {
DESCRIBE_ENUM(Season, Spring, Summer, Autumn, Winter)
DESCRIBE_ENUM(TimeOfDay, None, Daytime, Evening, Night)
}  // namespace Ovra

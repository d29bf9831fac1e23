/*
 * Names the priorities in the order of the enum, lowest first.
 */
#include "session/TextPriority.h"

namespace Ovra::Lumeth {
DESCRIBE_ENUM(TextPriority, Low, Normal, Navi, TouchReaction, Attract, MainStory, EventStory)
}  // namespace Ovra::Lumeth

// Priorities of the lines that idols say in the home: a lower one doesn't replace a higher one.
#pragma once
#include "engine/core/Fields.h"

namespace Ovra::Lumeth {

enum class TextPriority { Low, Normal, Navi, TouchReaction, Attract, MainStory, EventStory };
ENUM_NAMES(TextPriority)

}  // namespace Ovra::Lumeth

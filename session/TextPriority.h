// Which of the home's lines wins when several idols speak: a lesser one doesn't take the place of a greater.
#pragma once
#include "engine/core/Fields.h"

namespace Ovra::Lumeth {

enum class TextPriority { Low, Normal, Navi, TouchReaction, Attract, MainStory, EventStory };
ENUM_NAMES(TextPriority)

}  // namespace Ovra::Lumeth

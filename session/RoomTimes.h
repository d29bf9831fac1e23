// Seasons and times of day, as the rooms of the home show them.
#pragma once
#include "engine/core/Fields.h"

namespace Ovra {

enum class Season { Spring, Summer, Autumn, Winter };
enum class TimeOfDay { None = -1, Daytime, Evening, Night };
ENUM_NAMES(Season)
ENUM_NAMES(TimeOfDay)

constexpr TimeOfDay Hour2TimeOfDay(int hour) {
    return hour >= 6 && hour < 16 ? TimeOfDay::Daytime : hour >= 16 && hour < 19 ? TimeOfDay::Evening : TimeOfDay::Night;
}

// What the names of rooms, spoken lines and the like end with at this time of day. Names for the day have no such ending.
constexpr const char* EndingOf(TimeOfDay time) { return time == TimeOfDay::Night ? "_night" : time == TimeOfDay::Evening ? "_evening" : ""; }

}  // namespace Ovra

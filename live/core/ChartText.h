// Charts as JSON text: one list of all courses' notes and of the conductor's records, in order of ticks.
#pragma once
#include <string_view>

#include "live/core/NoteScrObj.h"

class JsonValue;

namespace Ovra::Live {

// A text that is no chart gives one without events; ChartFault tells.
Asset<NoteScrObj> ReadChartText(const JsonValue& root);

// Lines at each bar and beat, up to the last note. Texts have none.
void AddGrid(NoteScrObj& chart);

// What keeps a chart from being played, in words; empty when nothing does. Charts come from outside.
std::string ChartFault(const NoteScrObj& chart);

}  // namespace Ovra::Live

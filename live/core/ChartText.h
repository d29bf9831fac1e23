// Reads charts from JSON. The list "timeline" has the notes of all courses, the changes of tempo and the markers, in order of ticks.
#pragma once
#include <string_view>

#include "live/core/NoteScrObj.h"

class JsonValue;

namespace Ovra::Live {

// If the text isn't a chart, the result has no events, and ChartFault rejects it.
Asset<NoteScrObj> ReadChartText(const JsonValue& root);

// Adds a grid line for each beat, up to the last note. The JSON text contains no grid lines.
void AddGrid(NoteScrObj& chart);

// Tells why a chart can't be played; empty if it can. Charts are outside input.
std::string ChartFault(const NoteScrObj& chart);

}  // namespace Ovra::Live

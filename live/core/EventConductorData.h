// A change of tempo or time signature, or a named place, in a chart.
#pragma once
#include <string>

#include "live/core/EventData.h"

namespace Ovra::Live {

struct EventConductorData : EventData {
    double tempo = 0;                            // quarter notes per minute; 0: no change
    int tsigNumerator = 0, tsigDenominator = 0;  // 0: no change
    std::string marker;

    EventConductorData() { track = 0; }
    EventConductorData(double tempo, int numerator, int denominator, std::string marker = {})
        : tempo(tempo), tsigNumerator(numerator), tsigDenominator(denominator), marker(std::move(marker)) {
        track = 0;
    }
};

}  // namespace Ovra::Live

// When an event of a chart or of the direction takes place. A quarter note has 480 ticks.
#pragma once
#include <cstdint>

namespace Ovra::Live {

struct EventData {
    double absTime = 0;  // seconds from the song's start
    bool selected = false;
    int64_t tick = 0;
    int measure = 0, beat = 0;  // set for grid lines only
    int track = -1;             // in charts -1: grid line, 0: tempo or marker, above 0: note; in the direction: EventScenarioData::Track

    void Copy(const EventData& from) {
        absTime = from.absTime;
        tick = from.tick;
        track = from.track;
        selected = from.selected;
    }
};

}  // namespace Ovra::Live

// One moment of a live. Charts count 480 ticks to a quarter note.
#pragma once
#include <cstdint>

namespace Ovra::Live {

struct EventData {
    double absTime = 0;  // seconds from the chart's start, from its tempo map
    bool selected = false;
    int64_t tick = 0;
    int measure = 0, beat = 0;  // of grid events
    int track = -1;             // 0: conductor, -1: grid or none, from 1: notes of one lane

    void Copy(const EventData& from) {
        absTime = from.absTime;
        tick = from.tick;
        track = from.track;
        selected = from.selected;
    }
};

}  // namespace Ovra::Live

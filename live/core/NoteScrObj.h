// The chart of a song: the notes of all its courses.
#pragma once
#include <array>
#include <vector>

#include "engine/core/Fields.h"
#include "engine/core/Object.h"
#include "live/core/EventConductorData.h"
#include "live/core/EventNoteData.h"

namespace Ovra::Live {

class NoteScrObj : public Object {
    OBJECT(NoteScrObj, void)
public:
    std::vector<EventNoteData> evts;     // in order of ticks
    std::vector<EventConductorData> ct;  // tempo changes and markers, in order of ticks; NoteMgr moves the first one to tick 0
    // By number of lanes (2, 4, 6, 1) and difficulty.
    std::array<float, 16> scoreSpeed{};
    std::array<float, 64> judgeRange{};  // frames: perfect, great, good, bad; a single lane uses those of two lanes
    float BGM_offset = 0;                // the live's time at which the music begins, in seconds
};

}  // namespace Ovra::Live

// The chart of a song: the notes of all its courses.
#pragma once
#include <array>
#include <vector>

#include "engine/core/Object.h"
#include "engine/core/Fields.h"
#include "live/core/EventConductorData.h"
#include "live/core/EventNoteData.h"

namespace Ovra::Live {

class NoteScrObj : public Object {
    OBJECT(NoteScrObj, void)
public:
    std::vector<EventNoteData> evts;     // in order of ticks
    std::vector<EventConductorData> ct;  // the same; the first one stands at tick 0
    // By lane group (2, 4, 6 lanes, 1 lane) and difficulty.
    std::array<float, 16> scoreSpeed{};
    std::array<float, 64> judgeRange{};  // frames: perfect, great, good, bad
    float BGM_offset = 0;                // seconds
};

}  // namespace Ovra::Live

// A note of a chart, or a line that marks a beat or the start of a measure.
#pragma once
#include <optional>
#include <string_view>
#include <vector>

#include "live/core/EventData.h"

namespace Ovra::Live {

// A point on the course of a VARIABLE_HOLD. The course runs straight from one point to the next.
struct PolyPoint {
    int subtick = 0;  // ticks after the note's start
    float posx = 0;   // lane
    bool operator==(const PolyPoint&) const = default;
};

struct EventNoteData : EventData {
    enum Type {
        BEAT_GRID = -2,
        MEASURE_GRID = -1,
        SMALL = 0,
        LARGE,
        FLICK_LEFT,
        FLICK_UP,
        FLICK_RIGHT,
        HOLD,
        VARIABLE_HOLD,
        LARGE_HOLD,
        SPECIAL,
    };
    enum EndType { END_NORMAL, END_FLICK_LEFT, END_FLICK_UP, END_FLICK_RIGHT };
    static constexpr std::string_view typeNames[] = {
        "SMALL", "LARGE", "FLICK_LEFT", "FLICK_UP", "FLICK_RIGHT", "HOLD", "VARIABLE_HOLD", "LARGE_HOLD", "SPECIAL",
    };
    static constexpr std::string_view endTypeNames[] = {"END_NORMAL", "END_FLICK_LEFT", "END_FLICK_UP", "END_FLICK_RIGHT"};

    int type = SMALL;
    float startPosx = 0, endPosx = 0;  // the lane where it appears, and that of its target
    float speed = 0;                   // factor for this note's scroll speed
    int duration = 0;                  // the length of a hold, in ticks
    std::vector<PolyPoint> poly;       // the course of a VARIABLE_HOLD; empty for other notes
    int endType = END_NORMAL;
    double leadTime = 0;  // seconds from its appearance to absTime, at speed 1

    EventNoteData() { track = 0; }
    EventNoteData(int type, int duration) : type(type), speed(1), duration(duration) {}
    EventNoteData(int track, int type, int duration, float startPosx, float endPosx, float speed, std::vector<PolyPoint> poly, int endType);

    bool IsHold() const { return type >= HOLD && type <= LARGE_HOLD; }
    bool IsFlick() const { return type >= FLICK_LEFT && type <= FLICK_RIGHT; }
    bool IsTap() const { return type == SMALL || type == LARGE || type == SPECIAL; }
    bool EndsWithFlick() const { return IsHold() && endType != END_NORMAL; }
    double VisibleTime() const { return leadTime / speed; }  // seconds from its appearance to absTime
    // Progress on its course: -1 where it appears, 0 at its target, more beyond.
    double CourseAt(double time) const { return (time - absTime) / VisibleTime(); }
};

}  // namespace Ovra::Live

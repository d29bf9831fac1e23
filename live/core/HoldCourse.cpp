/*
 * Stores a hold's course as nodes timed in visible times from its head, then finds where that
 * course crosses the target line; Set must run before GetTargetLane.
 */
#include "live/core/HoldCourse.h"

#include "live/core/NoteMgr.h"

namespace Ovra::Live {

void HoldCourse::Set(const EventNoteData& note, const NoteMgr& noteMgr) {
    const double visible = note.VisibleTime(), length = noteMgr.TicksToSec(note.tick + note.duration) - note.absTime;
    nodes.clear();
    endAbsTime = note.absTime + length;
    if (note.type == EventNoteData::VARIABLE_HOLD && !note.poly.empty()) {
        for (const PolyPoint& point : note.poly)
            nodes.push_back({point.posx, (note.absTime - noteMgr.TicksToSec(note.tick + point.subtick)) / visible});
    } else {
        nodes.push_back({note.endPosx, 0});
        nodes.push_back({note.endPosx, -length / visible});
    }
}

double HoldCourse::GetTargetLane(double t) const {
    for (size_t i = 0; i + 1 < nodes.size(); ++i) {
        const Node &from = nodes[i], &to = nodes[i + 1];
        if (from.time + t < 0 || to.time + t > 0) continue;
        if (from.time == to.time) return to.lane;  // the course jumps sideways
        // For nodes {1, 0} and {3, -2} at t = 0.5, a quarter of the segment has passed, which
        // gives lane 1.5.
        return from.lane - (from.time + t) / (from.time - to.time) * (from.lane - to.lane);
    }
    // Before the head arrives its own lane counts, after the end the last one.
    return nodes.front().time + t < 0 ? nodes.front().lane : nodes.back().lane;
}

}  // namespace Ovra::Live

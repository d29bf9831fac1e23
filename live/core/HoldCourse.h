// The course of a hold: its lanes over time, relative to its head.
#pragma once
#include <vector>

#include "live/core/EventNoteData.h"

namespace Ovra::Live {

class NoteMgr;

class HoldCourse {
public:
    struct Node {
        double lane;
        double time;  // in units of the note's visible time: 0 at the head, negative for later points
    };

    std::vector<Node> nodes;  // from the head to the end; never empty after Set
    double endAbsTime = 0;    // seconds

    void Set(const EventNoteData& note, const NoteMgr& noteMgr);  // reuses the nodes' memory
    double GetTargetLane(double t) const;                         // the lane in which the hold crosses the target line; t as in NotePiece
};

}  // namespace Ovra::Live

// The way of a hold: lanes over time, seen from its head.
#pragma once
#include <vector>

#include "live/core/EventNoteData.h"

namespace Ovra::Live {

class NoteMgr;

class HoldCourse {
public:
    struct Node {
        double lane;
        double time;  // in the note's visible times: 0 at the head, negative for what comes later
    };

    std::vector<Node> nodes;  // from the head to the end; never empty once set
    double endAbsTime = 0;    // seconds

    void Set(const EventNoteData& note, const NoteMgr& noteMgr);  // reuses the nodes' memory
    double GetTargetLane(double t) const;  // the lane on the target line; t as in NotePiece
};

}  // namespace Ovra::Live

/*
 * Moves one head along its way. Begin takes the way and must come first, since PointAt needs its
 * lanes. UpdateFromGame keeps the point for t, and RequestDraw passes that point on to
 * NoteDrawMgr.
 */
#include "live/hud/NoteMesh.h"

#include "live/core/LaneGeometry.h"

namespace Ovra::Live {

void NoteMesh::Begin(const Way& way, bool isDisp, const LaneGeometry& lanes) {
    isActive = true;
    way_ = way;
    // The middle of the lanes: 2.5 if there are 6.
    if (way.type == EventNoteData::SPECIAL) way_.start = way_.target = way_.course = float(lanes.maxLane - 1) / 2;  // one note for all lanes
    lanes_ = &lanes;
    drawType_ = NoteDrawMgr::ConvertNoteTypeToDrawType(way.type);
    isDisp_ = isDisp;
    shown_ = {};
}

PointInfo NoteMesh::PointAt(double t) const {
    PointInfo point;
    // t is -1 at the start lane and 0 at the target. From lane 1 to lane 3, t = -0.5 gives 3 - 0.5
    // * 2 = 2.
    lanes_->GetPosFromLaneScaled(way_.target + t * (way_.target - way_.start), t, way_.start, way_.course, point);
    return point;
}

double NoteMesh::UpdateFromGame(double t) {
    shown_ = PointAt(t);
    return t;
}

float NoteMesh::GetWidth() const {
    switch (way_.type) {
        case EventNoteData::SMALL: return 38;
        case EventNoteData::LARGE: return 52;
        case EventNoteData::SPECIAL: return 0;
        default: return 46;
    }
}

void NoteMesh::RequestDraw(NoteDrawMgr& drawing) const {
    if (isActive && isDisp_ && shown_.scale > 0) drawing.Put(drawType_, shown_.pos, shown_.scale, shown_.scale);
}

}  // namespace Ovra::Live

/*
 * Keeps the visible parts of one hold together. Begin sets the course and takes two heads and, for
 * a winding hold, a floating target; UpdateFromGame then draws the ribbon and moves these parts,
 * and Destroy lets go of them. A node's time plus t is negative before the target line, 0 on it
 * and positive beyond it.
 */
#include "live/hud/HoldMesh.h"

#include <limits>

#include "live/core/LaneGeometry.h"

namespace Ovra::Live {

namespace {

constexpr float Radius = 44, LargeRadius = 62;
constexpr double BeyondTarget = 0.5;  // an untouched hold is drawn at most this far beyond the target line, in units of t

float GetNoteRadiusForHold(int headType) { return headType == EventNoteData::LARGE ? 68.2f : 50.6f; }

}  // namespace

void HoldMesh::Begin(const EventNoteData& note, const NoteMgr& noteMgr, bool isDisp, Field& field) {
    isActive = true;
    isTouching = false;
    // So large that the cut in UpdateFromGame stays at BeyondTarget until the first touch.
    lastTouch_ = std::numeric_limits<double>::max();
    // Only the address is kept, so the field must outlive the hold's use.
    field_ = &field;
    course_.Set(note, noteMgr);

    const bool isLarge = note.type == EventNoteData::LARGE_HOLD;
    NoteMesh::Way begin(note), end(note);
    begin.type = isLarge ? EventNoteData::LARGE : EventNoteData::SMALL;
    // Carries the flick's direction over by its offset, which needs both groups of values to have
    // the same order.
    end.type = note.EndsWithFlick() ? EventNoteData::FLICK_LEFT + note.endType - EventNoteData::END_FLICK_LEFT : begin.type;
    begin.target = float(course_.nodes.front().lane);
    end.target = float(course_.nodes.back().lane);
    end.absTime = course_.endAbsTime;
    const bool isWide = field.appearMode == AppearMode::Wide;
    if (isWide)
        for (NoteMesh::Way* way : {&begin, &end}) {
            // Moves the start as far aside as this head's lane is from endPosx: with endPosx 3 and
            // target 4, the start moves by 1.
            way->start += way->target - note.endPosx;
            way->course = way->target;
        }
    beginNote_ = &field.heads.Take();
    beginNote_->Begin(begin, isDisp, field.lanes);
    endNote_ = &field.heads.Take();
    endNote_->Begin(end, isDisp, field.lanes);

    look_ = {course_.nodes, note.startPosx, note.endPosx, isLarge ? LargeRadius : Radius, 0, isWide};
    const bool comesFromOutside = note.startPosx < 0 || note.startPosx >= float(field.lanes.maxLane);
    // Limits the ribbon's width to the smaller head; the 0 set above means no limit.
    if (comesFromOutside) look_.headRadius = std::min(GetNoteRadiusForHold(begin.type), GetNoteRadiusForHold(end.type));

    const bool isWinding = note.type == EventNoteData::VARIABLE_HOLD && !note.poly.empty();
    floatingTarget_ = isWinding ? &field.takeTarget() : nullptr;
}

double HoldMesh::UpdateFromGame(double t) {
    if (isTouching) lastTouch_ = -t;
    // A held ribbon ends at the target line. After release, the cut moves on with the time since
    // the last touch: last held at t = 0.2, it is 0.1 at t = 0.3, and at most 0.5.
    field_->ribbon.Build(look_, t, isTouching ? 0 : std::min(BeyondTarget, lastTouch_ + t));
    // The ribbon is shared, so its mesh must be handed over before the next hold builds its own.
    field_->drawing.PutMesh(field_->ribbon.Vertices(), field_->ribbon.Triangles());

    const double head = course_.nodes.front().time + t, end = course_.nodes.back().time + t;
    if (beginNote_) {
        beginNote_->UpdateFromGame(t);
        if (isTouching || head >= BeyondTarget) EndHead(beginNote_);
    }
    if (endNote_ && end >= -1) endNote_->UpdateFromGame(end);
    if (floatingTarget_) {
        const bool isOnTarget = head >= 0 && end <= 0;
        floatingTarget_->UpdateFromGame(isOnTarget, field_->lanes.GetTouchPosFromLaneScaled(GetTargetLane(t)));
        // Only turns the effect off; turning it on is left to EnableHoldParticle.
        if (!isTouching) floatingTarget_->EnableHoldParticle(false);
    }
    return end;
}

Vector2 HoldMesh::GetHeadPos(double t) {
    // From the target line on, or once the first head is gone, the position follows the course
    // along the targets.
    if (t <= 0 && beginNote_) return beginNote_->GetHeadPos(t);
    return field_->lanes.GetTouchPosFromLaneScaled(GetTargetLane(t));
}

bool HoldMesh::EnableHoldParticle() {
    if (!floatingTarget_ || !floatingTarget_->IsShow()) return false;
    floatingTarget_->EnableHoldParticle(true);
    return true;
}

void HoldMesh::Destroy() {
    isActive = false;
    EndHead(beginNote_);
    EndHead(endNote_);
    if (floatingTarget_) floatingTarget_->Destroy();
    floatingTarget_ = nullptr;
}

// Takes the pointer by reference to clear the member itself. It may already be null, because
// UpdateFromGame drops the first head early.
void HoldMesh::EndHead(NoteMesh*& head) {
    if (head) head->Destroy();
    head = nullptr;
}

}  // namespace Ovra::Live

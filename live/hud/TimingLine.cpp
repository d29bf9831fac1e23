/*
 * Keeps a line stretched between two note heads, placed anew by each UpdateFromGame and then drawn
 * by RequestDraw.
 */
#include "live/hud/TimingLine.h"

#include "live/hud/NoteMesh.h"

namespace Ovra::Live {

namespace {
constexpr float HalfHeight = 4;
constexpr float Behind = 0.001f;  // added to z, so that the line lies behind its heads
}  // namespace

// Only pointers are kept, so both notes must outlive the line's use of them. noteL must be the
// left one, or the line ends at its first update.
void TimingLine::Begin(const NoteMesh& noteL, const NoteMesh& noteR) {
    isActive = true;
    noteL_ = &noteL;
    noteR_ = &noteR;
    dispWidth_ = 0;
}

void TimingLine::UpdateFromGame(double time, double leadTime) {
    if (isActive) isActive = noteL_->isActive && noteR_->isActive;
    if (!isActive) return;
    const PointInfo left = noteL_->PointAt(noteL_->CourseAt(time, leadTime)), right = noteR_->PointAt(noteR_->CourseAt(time, leadTime));
    // Heads at 100 and 500 whose scaled width is 40 give a line from 140 to 460: middle 300, half
    // length 160.
    const float from = left.pos.x + noteL_->GetWidth() * left.scale, to = right.pos.x - noteR_->GetWidth() * right.scale;
    isActive = from < to;
    dispPos_ = {(from + to) / 2, (left.pos.y + right.pos.y) / 2, (left.pos.z + right.pos.z) / 2 + Behind};
    dispWidth_ = (to - from) / 2;
}

void TimingLine::RequestDraw(NoteDrawMgr& drawing) const {
    if (isActive && dispWidth_ > 0) drawing.Put(NoteDrawMgr::Type::TimingLine, dispPos_, dispWidth_, HalfHeight);
}

}  // namespace Ovra::Live

// The head of a note on its way to its target; holds have one at each end.
#pragma once
#include "live/core/EventNoteData.h"
#include "live/core/NotePiece.h"
#include "live/hud/NoteDrawMgr.h"

namespace Ovra::Live {

class LaneGeometry;

class NoteMesh final : public NotePiece {
public:
    struct Way {
        int type;             // never that of a hold
        float start, target;  // lanes
        float course;         // the target lane passed to LaneGeometry: `course` - `start` is the same for both heads of a hold
        double absTime, leadTime;
        float speed;

        explicit Way(const EventNoteData& note)
            : type(note.type), start(note.startPosx), target(note.endPosx), course(note.endPosx), absTime(note.absTime), leadTime(note.leadTime),
              speed(note.speed) {}
    };
    void Begin(const Way& way, bool isDisp, const LaneGeometry& lanes);

    double UpdateFromGame(double t) override;
    double GetTargetLane(double) override { return way_.target; }
    Vector2 GetHeadPos(double t) override { return Vector2(PointAt(t).pos); }
    void Destroy() override { isActive = false; }

    PointInfo PointAt(double t) const;
    double CourseAt(double time, double leadTime) const { return (time - way_.absTime) / (leadTime / way_.speed); }
    float GetWidth() const;  // distance between the head's middle and a TimingLine, at full size
    void RequestDraw(NoteDrawMgr& drawing) const;

    bool isActive = false;

private:
    Way way_{EventNoteData()};
    const LaneGeometry* lanes_ = nullptr;
    NoteDrawMgr::Type drawType_ = NoteDrawMgr::Type::None;
    bool isDisp_ = false;
    PointInfo shown_;  // its scale is 0 until the first update
};

}  // namespace Ovra::Live

// What the rules need to know of a note's drawing.
#pragma once
#include "engine/core/Vector.h"

namespace Ovra::Live {

// A point of a note's course.
struct PointInfo {
    Vector3 pos;  // z: depth; a larger one is farther back
    float scale = 0;
};

// `t` is the note's progress on its course; see EventNoteData::CourseAt.
class NotePiece {
public:
    virtual double UpdateFromGame(double t) = 0;
    virtual double GetTargetLane(double t) = 0;  // where it must be touched; can lie between two lanes
    virtual Vector2 GetHeadPos(double t) = 0;
    virtual void Destroy() = 0;  // returns it to its pool

protected:
    ~NotePiece() = default;
};

class HoldPiece : public NotePiece {
public:
    bool isTouching = false;  // a finger holds it in this frame

    virtual double GetEndAbsTime() = 0;
    virtual NotePiece* GetChildNote(bool end) = 0;  // the head at the hold's end or beginning; null if there is none
    virtual bool EnableHoldParticle() = 0;          // shows an effect on the hold's moving target; false if no moving target is visible

protected:
    ~HoldPiece() = default;
};

// A line between two heads that are due at the same time.
class TimingLinePiece {
public:
    virtual void UpdateFromGame(double time, double leadTime) = 0;
    virtual bool IsActive() = 0;
    virtual void Disappear() = 0;

protected:
    ~TimingLinePiece() = default;
};

}  // namespace Ovra::Live

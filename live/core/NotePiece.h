// How the rules see what is drawn of a note.
#pragma once
#include "engine/core/Vector.h"

namespace Ovra::Live {

// A point of a note's course.
struct PointInfo {
    Vector3 pos;  // x and y on the note layer, z a depth
    float scale = 0;
};

// `t` is the note's progress on its course; see EventNoteData::CourseAt.
class NotePiece {
public:
    virtual double UpdateFromGame(double t) = 0;
    virtual double GetTargetLane(double t) = 0;  // where it must be touched; between lanes too
    virtual Vector2 GetHeadPos(double t) = 0;
    virtual void Destroy() = 0;  // back to its pool

protected:
    ~NotePiece() = default;
};

class HoldPiece : public NotePiece {
public:
    bool isTouching = false;  // a finger holds it in this frame

    virtual double GetEndAbsTime() = 0;
    virtual NotePiece* GetChildNote(bool end) = 0;  // the head at its end or its beginning, while there is one
    virtual bool EnableHoldParticle() = 0;          // on its own moving target; false when it shows none

protected:
    ~HoldPiece() = default;
};

// Joins two heads that are due at one time.
class TimingLinePiece {
public:
    virtual void UpdateFromGame(double time, double leadTime) = 0;
    virtual bool IsActive() = 0;
    virtual void Disappear() = 0;

protected:
    ~TimingLinePiece() = default;
};

}  // namespace Ovra::Live

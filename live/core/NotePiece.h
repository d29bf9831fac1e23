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

}  // namespace Ovra::Live

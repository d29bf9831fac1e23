// Where notes are drawn and hits flash. The rules ask it for the pieces of each note; pieces come from pools and go back
// by Destroy. Positions are on the note layer.
#pragma once
#include "live/core/NotePiece.h"

namespace Ovra::Live {

struct EventNoteData;
class NoteMgr;

enum class HitEffectType { Hit, Hit2, Hit3, None };
enum class BoundCourse { Straight, Curve };

class NoteField {
public:
    virtual ~NoteField() = default;

    // None when the pool is empty. Hidden ones can be asked for their place all the same.
    virtual NotePiece* CreateNote(const EventNoteData& note, bool isDisp) = 0;
    virtual HoldPiece* CreateHold(const EventNoteData& note, const NoteMgr& noteMgr, bool isDisp) = 0;
    virtual TimingLinePiece* CreateTimingLine(NotePiece& left, NotePiece& right) = 0;  // of two heads

    virtual void ShowHit(Vector2 pos, HitEffectType type) = 0;
    virtual void ShowBound(Vector2 pos, BoundCourse course, Vector2 dir) = 0;
    virtual void ShowSparks(Vector2 pos, int count) = 0;  // around a finger that holds

    virtual void Begin() = 0;           // of a frame's drawing, before the pieces are updated
    virtual void RequestDrawAll() = 0;  // after that
};

}  // namespace Ovra::Live

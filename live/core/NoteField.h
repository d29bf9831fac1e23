// Draws the notes and the effects of hits. The rules request a piece for each note; pieces come from pools, and their Destroy
// returns them. Positions are on the note layer.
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

    // If `isDisp` is false, heads aren't drawn, but their positions are still computed.
    virtual NotePiece* CreateNote(const EventNoteData& note, bool isDisp) = 0;
    virtual HoldPiece* CreateHold(const EventNoteData& note, const NoteMgr& noteMgr, bool isDisp) = 0;
    virtual TimingLinePiece* CreateTimingLine(NotePiece& left, NotePiece& right) = 0;  // between two heads

    virtual void ShowHit(Vector2 pos, HitEffectType type) = 0;
    virtual void ShowBound(Vector2 pos, BoundCourse course, Vector2 dir) = 0;
    virtual void ShowSparks(Vector2 pos, int count) = 0;  // around a finger that is on a hold

    virtual void Begin() = 0;           // call it in each frame before the pieces are updated
    virtual void RequestDrawAll() = 0;  // call it after they are updated
};

}  // namespace Ovra::Live

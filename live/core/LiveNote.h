// A note of the running live, from its appearance until it is over.
#pragma once
#include <limits>

#include "live/core/EventNoteData.h"
#include "live/core/NotePiece.h"
#include "session/GameModes.h"

namespace Ovra::Live {

struct LiveNote {
    static constexpr double NotHeld = std::numeric_limits<double>::max();

    int serialNo;               // counts the notes in the order in which they appear
    const EventNoteData* data;  // its entry in the chart
    NotePiece* piece;
    HoldPiece* hold;  // the same piece if it is a hold, else null

    bool isTouched = false;  // its head was touched or missed
    Evaluation beginEval = Evaluation::NONE;
    double prevHoldTime = NotHeld;                   // points for holding it have been counted up to this time
    bool hasSounded = false, hasEndSounded = false;  // the sound of its head, or of its end, was played by another note that is due at the same time
    bool toDelete = false;                           // it is over, and will be removed from the list

    double EndTime() const { return hold->GetEndAbsTime(); }
    bool IsHeld() const { return prevHoldTime < NotHeld; }
};

}  // namespace Ovra::Live

// A note that is in view.
#pragma once
#include <limits>

#include "live/core/EventNoteData.h"
#include "live/core/NotePiece.h"
#include "session/GameModes.h"

namespace Ovra::Live {

struct LiveNote {
    static constexpr double NotHeld = std::numeric_limits<double>::max();

    int serialNo;               // from 1
    const EventNoteData* data;  // in the chart
    NotePiece* piece;
    HoldPiece* hold;            // the same piece, of a hold

    bool isTouched = false;     // its head has been dealt with
    Evaluation beginEval = Evaluation::NONE;
    double prevHoldTime = NotHeld;  // up to when holding it has been paid
    bool hasSounded = false, hasEndSounded = false;  // another one of the same instant made the sound for both
    bool toDelete = false;      // finished

    double EndTime() const { return hold->GetEndAbsTime(); }
    bool IsHeld() const { return prevHoldTime < NotHeld; }
};

}  // namespace Ovra::Live

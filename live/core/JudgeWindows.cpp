/*
 * Grades a touch by its distance in seconds from the note's adjusted time, trying the narrowest
 * window first.
 */
#include "live/core/JudgeWindows.h"

#include <cmath>

namespace Ovra::Live {

Evaluation JudgeWindows::GetEvaluate(double curTime, double tgtTime, bool isFlickOrHoldEnd, double adjust) const {
    const double early = adjust + tgtTime - curTime;
    if (early > bad) return Evaluation::NONE;
    if (early < -bad) return Evaluation::MISS;
    // With the default windows, 0.2 s off is PERFECT for a flick (limit 0.217) but GREAT for a
    // tap.
    const double off = std::abs(early), more = isFlickOrHoldEnd ? plus : 0;
    if (off < perfect + more) return Evaluation::PERFECT;
    if (off < great + more) return Evaluation::GREAT;
    if (off < good + more) return Evaluation::GOOD;
    return tgtTime > curTime ? Evaluation::FAST : Evaluation::SLOW;
}

}  // namespace Ovra::Live

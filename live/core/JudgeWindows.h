// How near to its time a note must be hit for which evaluation. Seconds.
#pragma once
#include <array>

#include "session/GameModes.h"

namespace Ovra::Live {

struct JudgeWindows {
    double perfect = 10 / 60.0, great = 15 / 60.0, good = 20 / 60.0;
    double bad = 25 / 60.0;  // beyond, a note is not hit
    static constexpr double plus = 3 / 60.0;  // the three inner ones are wider for flicks and ends of holds

    JudgeWindows() = default;
    explicit JudgeWindows(const std::array<float, 4>& frames)
        : perfect(frames[0] / 60.0), great(frames[1] / 60.0), good(frames[2] / 60.0), bad(frames[3] / 60.0) {}

    // `adjust` moves the note's time. NONE: too early to be judged.
    Evaluation GetEvaluate(double curTime, double tgtTime, bool isFlickOrHoldEnd, double adjust = 0) const;
};

}  // namespace Ovra::Live

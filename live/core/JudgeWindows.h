// For each evaluation, how many seconds a touch may be early or late.
#pragma once
#include <array>

#include "session/GameModes.h"

namespace Ovra::Live {

struct JudgeWindows {
    double perfect = 10 / 60.0, great = 15 / 60.0, good = 20 / 60.0;
    double bad = 25 / 60.0;                   // a touch that is further off doesn't hit the note
    static constexpr double plus = 3 / 60.0;  // perfect, great and good are this much wider for flicks and ends of holds

    JudgeWindows() = default;
    explicit JudgeWindows(const std::array<float, 4>& frames)
        : perfect(frames[0] / 60.0), great(frames[1] / 60.0), good(frames[2] / 60.0), bad(frames[3] / 60.0) {}

    // `adjust` is added to the note's time. Returns NONE if the touch is too early to be judged.
    Evaluation GetEvaluate(double curTime, double tgtTime, bool isFlickOrHoldEnd, double adjust = 0) const;
};

}  // namespace Ovra::Live

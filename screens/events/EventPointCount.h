// Counts a popup's points and items one by one, from the amounts before a live or job to those after it. Stops at each reward.
#pragma once
#include <span>

#include "wire/Common.h"

namespace Ovra {

class EventPointCount {
public:
    using Reward = Connection::MstEventRankingPointRewardStatus;
    static constexpr float POINT_UP_TIME = 0.05f, MostSeconds = 4;  // most seconds: POINT_UP_TIME for one step, MostSeconds for the whole count

    struct Amount {
        int shown = 0, left = 0;  // left: still to count; negative if the player has fewer than before
        void Step();
    };
    Amount kakera, points;
    std::span<const Reward> rewards;

    void Begin();  // starts the count, or continues it after a stop
    // Counts for `seconds`; with isSkipping, up to the next reward or the end. Returns a reward that was reached, else null.
    const Reward* Count(float seconds, bool isSkipping);
    bool IsEnd() const { return kakera.left == 0 && points.left == 0; }

    const Reward* Next() const;  // the first reward that needs more points; null if all have been reached
    int PointsToNext() const { return Next() ? Next()->value - points.shown : 0; }

private:
    float step_ = POINT_UP_TIME, time_ = POINT_UP_TIME;  // step_: duration of a step; time_: what is left of the current step
};

}  // namespace Ovra

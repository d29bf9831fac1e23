// Counts points and items up from before a live to after it, one by one. It stops at each reward on the way.
#pragma once
#include <span>

#include "wire/Common.h"

namespace Ovra {

class EventPointCount {
public:
    using Reward = Connection::MstEventRankingPointRewardStatus;
    static constexpr float POINT_UP_TIME = 0.05f, MostSeconds = 4;  // for one step; for the whole way

    struct Amount {
        int shown = 0, left = 0;  // the latter is negative if there are fewer than before
        void Step();
    };
    Amount kakera, points;
    std::span<const Reward> rewards;

    void Begin();  // also continues after a stop
    // Counts for one frame, or up to the next reward when skipping. Returns a reward that has been reached, else null.
    const Reward* Count(float seconds, bool isSkipping);
    bool IsEnd() const { return kakera.left == 0 && points.left == 0; }

    const Reward* Next() const;  // the first that needs more points; none when all have been reached
    int PointsToNext() const { return Next() ? Next()->value - points.shown : 0; }

private:
    float step_ = POINT_UP_TIME, time_ = POINT_UP_TIME;  // a step's time, and what is left of it
};

}  // namespace Ovra

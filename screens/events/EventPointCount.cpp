/*
 * Counts two amounts toward their final values in steps of one, and stops at each reward whose
 * value the points reach; Begin() must run again before counting goes on.
 */
#include "screens/events/EventPointCount.h"

#include <algorithm>
#include <cstdlib>

namespace Ovra {

void EventPointCount::Amount::Step() {
    const int step = (left > 0) - (left < 0);
    shown += step;
    left -= step;
}

void EventPointCount::Begin() {
    // With 200 points left a step takes 4 / 200 = 0.02 s. The 1 prevents a division by zero, and
    // step_ can only shrink, so a continued count doesn't slow down.
    step_ = std::min(step_, MostSeconds / float(std::max({std::abs(points.left), std::abs(kakera.left), 1})));
    time_ = step_;
}

const EventPointCount::Reward* EventPointCount::Next() const {
    const auto next = std::ranges::find_if(rewards, [this](const Reward& reward) { return reward.value > points.shown; });
    return next == rewards.end() ? nullptr : &*next;
}

const EventPointCount::Reward* EventPointCount::Count(float seconds, bool isSkipping) {
    for (time_ -= seconds; time_ < 0 || (isSkipping && !IsEnd()); time_ += step_) {
        const Reward* before = Next();
        kakera.Step();
        points.Step();
        if (before && before != Next()) return before;
    }
    return nullptr;
}

}  // namespace Ovra

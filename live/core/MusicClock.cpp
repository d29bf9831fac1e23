#include "live/core/MusicClock.h"

#include <algorithm>

namespace Ovra::Live {

void MusicClock::JumpTo(double time) {
    state_ = time < startTime_ ? State::WaitPlayTiming : State::Playing;
    time_ = time;
}

double MusicClock::Job(double masterTime, const Music& music) {
    switch (state_) {
        case State::WaitPlayTiming:
            if (masterTime < startTime_) break;
            state_ = State::Playing;
            return time_ = startTime_;
        case State::Playing:
            // If the music has ended or can't be played, the live's time follows masterTime.
            if (music.isPlaying) return time_ = std::max(time_, startTime_ + music.position);
            state_ = State::Stopped;
            break;
        default: break;
    }
    return time_ = std::max(time_, masterTime);
}

}  // namespace Ovra::Live

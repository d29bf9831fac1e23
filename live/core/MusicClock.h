// Turns what is heard of a live's music into the live's time. It knows nothing of sound: it is told each frame whether the
// music plays, and where.
#pragma once
#include <limits>

namespace Ovra::Live {

class MusicClock {
public:
    enum class State { Idle, WaitPlayTiming, Playing, Stopped };

    struct Music {
        bool isPlaying = false;
        double position = 0;  // seconds, as heard
    };

    // `offset`: when the music's beginning is heard. `delay`: by how much the device's sound lags.
    void Init(double offset, double delay) {
        state_ = State::Idle;
        startTime_ = offset - delay;
    }

    State state() const { return state_; }
    double StartTime() const { return startTime_; }  // when the music must be started

    // After a jump to a time, with the music ready at its beginning or playing from there.
    void JumpTo(double time);

    // The time to go by, from that of the stopwatch. It never goes back between two jumps.
    double Job(double masterTime, const Music& music);

private:
    State state_ = State::Idle;
    double startTime_ = 0;
    double time_ = std::numeric_limits<double>::lowest();
};

}  // namespace Ovra::Live

// Computes a live's time from its music. It knows nothing of sound: in each frame the caller tells whether the music plays,
// and at which position.
#pragma once
#include <limits>

namespace Ovra::Live {

class MusicClock {
public:
    enum class State { Idle, WaitPlayTiming, Playing, Stopped };

    struct Music {
        bool isPlaying = false;
        double position = 0;  // seconds, as the sound system reports it
    };

    // Seconds. `offset`: the live's time at which the player should hear the music begin. `delay`: by how much the device's sound is late.
    void Init(double offset, double delay) {
        state_ = State::Idle;
        startTime_ = offset - delay;
    }

    State state() const { return state_; }
    double StartTime() const { return startTime_; }  // when the music must be started

    // Sets the live's time. Before StartTime the music waits, from then on it plays.
    void JumpTo(double time);

    // Returns the live's time, which goes back only with JumpTo. `masterTime`: the time by a stopwatch, used while no music plays.
    double Job(double masterTime, const Music& music);

private:
    State state_ = State::Idle;
    double startTime_ = 0;
    double time_ = std::numeric_limits<double>::lowest();
};

}  // namespace Ovra::Live

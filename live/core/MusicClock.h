// Turns what is heard of a live's music into the live's time. It knows nothing of sound: it is told each frame whether the
// music plays, and where.
#pragma once
#include <limits>
#include <optional>

namespace Ovra::Live {

class MusicClock {
public:
    enum class State { Init, Prepare, WaitPlayTiming, Playing, Stopped, Paused };

    struct Music {
        bool isPlaying = false;
        double position = 0;  // seconds, as heard
    };

    // `offset`: when the music's beginning is heard. `delay`: by how much the device's sound lags.
    void Init(double initTime, double offset, double delay);

    State state() const { return state_; }
    double StartTime() const { return offset_ - delay_; }  // when the music must be started

    // The time to go by, from that of the stopwatch. When it tells so, the music is to be started now.
    struct Step {
        double time;
        bool startsMusic = false;
    };
    Step Job(double masterTime, const Music& music);

    void Wait();              // the music stands ready at its beginning
    void Hold(double time);   // after a jump, until the music reports from there
    void Pause();
    void Resume();

private:
    double Follow(double masterTime, const Music& music);

    State state_ = State::Init, paused_ = State::Init;  // and what it was before the pause
    double offset_ = 0, delay_ = 0;
    double currentTime_ = std::numeric_limits<double>::lowest();
    std::optional<double> held_;
    double heldFor_ = 0;
};

}  // namespace Ovra::Live

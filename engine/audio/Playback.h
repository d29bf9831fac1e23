// One started cue. A plain value: an empty handle, or one whose cue has ended, is harmless and reads Removed.
#pragma once
#include <cstdint>

class Playback {
public:
    enum class Status { Prep, Playing, Removed };

    Playback() = default;

    Status GetStatus() const;
    void Stop();             // with the fade-out of its source's fader, or the one that it has
    void Pause(bool pause);  // its own flag, beside that of its source; it sounds when neither is set
    bool IsPaused() const;

    // The place in the cue that is heard now, output latency taken off; folded at a loop.
    int64_t Position() const;         // milliseconds
    double PositionSeconds() const;

    // The longest wave of the cue: its length; samples a second.
    int64_t TotalSamples() const;
    int SamplingRate() const;

    bool operator==(const Playback&) const = default;

private:
    friend class SoundSystem;
    explicit Playback(uint64_t serial) : serial_(serial) {}
    uint64_t serial_ = 0;
};

// A handle to one started cue. If it is empty or the cue has ended, all calls are harmless and the status is Removed.
#pragma once
#include <cstdint>

class Playback {
public:
    enum class Status { Prep, Playing, Removed };

    Playback() = default;

    Status GetStatus() const;
    void Stop();             // fades out if it is heard and its source has a fade-out; a second call changes nothing
    void Pause(bool pause);  // the source can be paused, too; the cue is heard only when neither is paused
    bool IsPaused() const;

    // The place in the cue that is heard now. When the cue loops, it goes back to the beginning of the loop.
    int64_t Position() const;  // milliseconds
    double PositionSeconds() const;

    // These two describe the cue's wave that has the most samples.
    int64_t TotalSamples() const;
    int SamplingRate() const;

    bool operator==(const Playback&) const = default;

private:
    friend class SoundSystem;
    explicit Playback(uint64_t serial) : serial_(serial) {}
    uint64_t serial_ = 0;
};

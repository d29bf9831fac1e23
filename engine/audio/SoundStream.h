// A long wave on its way to the mixer: decoded ahead by one worker, with the cue's loop unrolled. Places are samples
// of the cue that grow for ever, also across its loop.
#pragma once
#include <atomic>
#include <cstdint>
#include <memory>
#include <vector>

#include "engine/audio/CueSheet.h"

class WaveFile;

// How a cue runs through its own time.
struct CueCourse {
    int64_t length = 0;                  // in samples, one pass
    int64_t loopBegin = 0, loopEnd = 0;  // both 0: it ends at its length

    bool Loops() const { return loopEnd > loopBegin; }
    int64_t Fold(int64_t place) const {
        return Loops() && place >= loopEnd ? loopBegin + (place - loopBegin) % (loopEnd - loopBegin) : place;
    }
};

class SoundStream {
public:
    static constexpr int64_t Capacity = 1 << 15;  // samples decoded ahead: two thirds of a second
    static constexpr int64_t FirstPiece = 4096;   // enough to start with

    SoundStream(std::shared_ptr<const CueSheet> sheet, const CueTrack& track, CueCourse course, int64_t start);
    ~SoundStream();

    // Mixer: samples up to Decoded() are there, interleaved stereo; what lies before Discard's place may go.
    const float* At(int64_t place) const { return &ring_[(place & (Capacity - 1)) * 2]; }
    int64_t Decoded() const { return decoded_.load(std::memory_order_acquire); }
    void Discard(int64_t before) { needed_.store(before, std::memory_order_release); }
    bool CanStart() const { return Decoded() >= start_ + FirstPiece; }

    // Worker: decodes one piece. False when the ring is full.
    bool Decode();
    int64_t Ahead() const { return Decoded() - needed_.load(std::memory_order_relaxed); }

    // Tests and silent runs on the test clock: returns when all before this place is there.
    void WaitFor(int64_t place) const;

private:
    static constexpr int64_t Piece = 2048;

    void ReadPass(float* target, int64_t place, int64_t frames);  // within one pass of the cue

    const std::shared_ptr<const CueSheet> sheet_;
    const CueTrack track_;
    const CueCourse course_;
    const int64_t start_;
    std::vector<float> ring_;
    std::atomic<int64_t> decoded_, needed_;

    std::unique_ptr<WaveFile> file_;  // the worker's, as is the rest
    int64_t filePlace_ = -1;
    std::vector<float> mono_;
};

// The worker that keeps all streams ahead of the mixer.
class StreamDecoder {
public:
    StreamDecoder();
    ~StreamDecoder();
    void Add(std::shared_ptr<SoundStream> stream);
    void Remove(const std::shared_ptr<SoundStream>& stream);
    void Wake();

private:
    struct Work;
    std::unique_ptr<Work> work_;
};

// A compressed wave, which the thread of StreamDecoder decodes in advance for the mixer. Places are counted in samples of the cue, and
// keep growing when it loops.
#pragma once
#include <atomic>
#include <cstdint>
#include <memory>
#include <vector>

#include "engine/audio/CueSheet.h"

class WaveFile;

// A cue's length and loop.
struct CueCourse {
    int64_t length = 0;                  // in samples
    int64_t loopBegin = 0, loopEnd = 0;  // both 0: no loop

    bool Loops() const { return loopEnd > loopBegin; }
    int64_t Fold(int64_t place) const { return Loops() && place >= loopEnd ? loopBegin + (place - loopBegin) % (loopEnd - loopBegin) : place; }
};

class SoundStream {
public:
    static constexpr int64_t Capacity = 1 << 15;  // samples decoded ahead: two thirds of a second
    static constexpr int64_t FirstPiece = 4096;   // samples that must be decoded before it can start

    SoundStream(std::shared_ptr<const CueSheet> sheet, const CueTrack& track, CueCourse course, int64_t start);
    ~SoundStream();

    // For the mixer. Samples before Decoded() can be read, as interleaved stereo, until Discard allows the decoder to overwrite them.
    const float* At(int64_t place) const { return &ring_[(place & (Capacity - 1)) * 2]; }
    int64_t Decoded() const { return decoded_.load(std::memory_order_acquire); }
    void Discard(int64_t before) { needed_.store(before, std::memory_order_release); }
    bool CanStart() const { return Decoded() >= start_ + FirstPiece; }

    // Decoder thread: decodes one piece. False when the ring is full.
    bool Decode();
    int64_t Ahead() const { return Decoded() - needed_.load(std::memory_order_relaxed); }

    // For tests, tools and the test clock: returns when the samples before this place are decoded, or the ring is nearly full.
    void WaitFor(int64_t place) const;

private:
    static constexpr int64_t Piece = 2048;

    void ReadPass(float* target, int64_t place, int64_t frames);  // the range must not cross the end of the loop

    const std::shared_ptr<const CueSheet> sheet_;
    const CueTrack track_;
    const CueCourse course_;
    const int64_t start_;
    std::vector<float> ring_;
    std::atomic<int64_t> decoded_, needed_;

    std::unique_ptr<WaveFile> file_;  // only for the decoder thread, as are the members below
    int64_t filePlace_ = -1;
    std::vector<float> mono_;
};

// The thread that decodes all streams before the mixer needs them.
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

// One cue on its way through the mixer. The main thread fills it in and hands it over; from then on the mixer owns
// all but the marked parts, until it gives the voice back.
#pragma once
#include <atomic>
#include <cstdint>

#include "engine/audio/SoundStream.h"

// Places in a cue: whole samples, and the rest in the lower bits.
using CuePlace = uint64_t;
constexpr int PlaceBits = 24;
constexpr CuePlace PlaceOne = CuePlace{1} << PlaceBits;

// Where a voice was at the begin of each of the last blocks. The mixer writes, the main thread reads.
class PlaceTrail {
public:
    void Add(int64_t frame, CuePlace place, CuePlace step);

    // The place at a device frame, which may lie between blocks. False when it lies before the first block.
    bool Find(double frame, double& place) const;

private:
    static constexpr uint32_t Length = 64;
    struct Entry {
        std::atomic<int64_t> frame;
        std::atomic<CuePlace> place, step;
    };
    Entry entries_[Length];
    std::atomic<uint32_t> count_{0};
};

// A level that moves in a straight line.
struct LevelFade {
    float level = 1, target = 1;
    int frames = 0;  // left

    void To(float level, int frames);
    float Advance(int frames);  // answers the level after them
};

struct MixTrack {
    const int16_t* samples = nullptr;  // a short wave
    SoundStream* stream = nullptr;     // or a long one
    int64_t length = 0;
    int channels = 2;
    int rate = Cue::Rate;
    int64_t offset = 0;
    float volume = 1;
    LevelFade fade;
};

struct MixVoice {
    static constexpr int MostTracks = 16;

    MixTrack tracks[MostTracks];
    int trackCount = 0;
    CueCourse course;
    CuePlace place = 0;  // grows for ever, also across a loop
    int bus = 0;

    float gain = 0, level = 0;  // asked for, and reached
    CuePlace step = PlaceOne;
    bool paused = false, stopping = false;
    bool standing = false;  // a pause has faded out, or nothing has sounded yet
    LevelFade fade;

    // Read by the main thread.
    PlaceTrail trail;
    std::atomic<int64_t> end{-1};  // the device frame after its last one
    std::atomic<bool> released{false};

    bool CanStart() const;
};

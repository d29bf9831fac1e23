// One cue that is being mixed. The main thread fills it in and hands it to the mixer, which owns it until `released` is set.
// Until then the main thread reads only `course` and the members marked for it.
#pragma once
#include <atomic>
#include <cstdint>

#include "engine/audio/SoundStream.h"

// A place in a cue: whole samples in the upper bits, the fraction in the lower ones.
using CuePlace = uint64_t;
constexpr int PlaceBits = 24;
constexpr CuePlace PlaceOne = CuePlace{1} << PlaceBits;

// Where a voice was at the beginning of each of the latest blocks, and where it ended. The mixer writes, the main thread reads.
class PlaceTrail {
public:
    void Add(int64_t frame, CuePlace place, CuePlace step);

    // Finds the place in the cue that is heard at a sample frame of the device. False if the voice begins after that frame.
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

// A level that changes linearly.
struct LevelFade {
    float level = 1, target = 1;
    int frames = 0;  // left until the target is reached

    void To(float level, int frames);
    float Advance(int frames);  // returns the level after so many frames
};

struct MixTrack {
    const int16_t* samples = nullptr;  // set for an uncompressed wave
    SoundStream* stream = nullptr;     // set for a compressed wave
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
    CuePlace place = 0;  // keeps growing when the cue loops
    int bus = 0;

    float gain = 0, level = 0;  // gain: the volume asked for; level: the volume reached so far
    CuePlace step = PlaceOne;
    bool paused = false, stopping = false;
    bool standing = false;  // the sound has faded out for a pause, or hasn't begun
    LevelFade fade;

    // Read by the main thread.
    PlaceTrail trail;
    std::atomic<int64_t> end{-1};  // the device's sample frame at which the voice has ended; -1: it hasn't
    std::atomic<bool> released{false};

    bool CanStart() const;
};

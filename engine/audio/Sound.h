// The main thread's data of one playback: what it should do, and what the mixer has been told.
#pragma once
#include <memory>
#include <vector>

#include "engine/audio/SoundSystem.h"

struct SoundSystem::Sound {
    uint64_t serial = 0;
    const SoundSource* source = nullptr;  // null after SoundSystem::End, when only the mixer still uses the sound
    std::shared_ptr<const CueSheet> sheet;
    const Cue* cue = nullptr;
    std::vector<const float*> categories;
    std::vector<std::shared_ptr<SoundStream>> streams;
    MixVoice voice;

    bool isPaused = false;  // set by its Playback; its source has a flag of its own
    bool isStopping = false;
    bool isShort = false;  // may be ended when there are too many sounds
    int fadeInMs = 0;
    int fadeOutMs = -1;  // -1: no fade-out, or the mixer has already been told

    std::string section;  // what the latest switch cue has chosen
    int sectionFadeMs = 0;
    bool sectionChanged = false;

    Mixer::Order told{.kind = Mixer::Order::Kind::EndOfBatch};  // the latest settings sent to the mixer; EndOfBatch: none yet
    int64_t seenFrom = 0;                                       // the frame of the game in which it was started or last unpaused
    mutable double lastPlace = 0;                               // in samples of the cue; keeps growing when it loops
};

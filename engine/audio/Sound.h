// The main thread's book on one playback: what it should do, and what the mixer has been told of that.
#pragma once
#include <memory>
#include <vector>

#include "engine/audio/SoundSystem.h"

struct SoundSystem::Sound {
    uint64_t serial = 0;
    const SoundSource* source = nullptr;  // none once it has let go
    std::shared_ptr<const CueSheet> sheet;
    const Cue* cue = nullptr;
    std::vector<const float*> categories;
    std::vector<std::shared_ptr<SoundStream>> streams;
    MixVoice voice;

    bool isPaused = false;  // its own flag
    bool isStopping = false;
    bool isShort = false;   // may end for newer ones
    int fadeInMs = 0;
    int fadeOutMs = -1;     // until the mixer has been told

    std::string section;  // the switch name that holds
    int sectionFadeMs = 0;
    bool sectionChanged = false;

    Mixer::Order told{.kind = Mixer::Order::Kind::EndOfBatch};  // that: nothing yet
    int64_t seenFrom = 0;          // the frame that started or unpaused it
    mutable double lastPlace = 0;  // samples of the cue, its loop unrolled; never goes back
};

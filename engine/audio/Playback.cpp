/*
 * Each call looks its sound up again by serial number, so a handle keeps no pointer that could
 * outlive the sound. When the lookup finds nothing, queries give a neutral answer and the other
 * calls return without effect.
 */
#include "engine/audio/Playback.h"

#include "engine/audio/Sound.h"
#include "engine/audio/SoundSource.h"

namespace {
SoundSystem::Sound* Find(uint64_t serial) { return serial ? SoundSystem::Get().Find(serial) : nullptr; }

// The comparison is strict, so the first of several equally long waves wins. A cue without tracks
// gives null, which the callers turn into 0 samples or the default rate.
const CueWave* LongestWave(const SoundSystem::Sound& sound) {
    const CueWave* longest = nullptr;
    for (const CueTrack& track : sound.cue->tracks) {
        const CueWave& wave = sound.sheet->Waves()[track.wave];
        if (!longest || wave.samples > longest->samples) longest = &wave;
    }
    return longest;
}
}  // namespace

Playback::Status Playback::GetStatus() const { return Find(serial_) ? Status::Playing : Status::Removed; }

void Playback::Stop() {
    if (SoundSystem::Sound* sound = Find(serial_); sound && !sound->isStopping) SoundSystem::Get().Stop(*sound);
}

void Playback::Pause(bool pause) {
    SoundSystem::Sound* sound = Find(serial_);
    if (!sound || sound->isPaused == pause) return;
    sound->isPaused = pause;
    if (!pause) sound->seenFrom = SoundSystem::Get().Frame();
}

bool Playback::IsPaused() const {
    const SoundSystem::Sound* sound = Find(serial_);
    return sound && (sound->isPaused || (sound->source && sound->source->IsPaused()));
}

double Playback::PositionSeconds() const {
    const SoundSystem::Sound* sound = Find(serial_);
    return sound ? SoundSystem::Get().Place(*sound) / Cue::Rate : 0;
}

// The small addend guards against truncation: 1.005 s times 1000 can come out as
// 1004.9999999999999, which would otherwise become 1004 instead of 1005.
int64_t Playback::Position() const { return static_cast<int64_t>(PositionSeconds() * 1000 + 1e-6); }

int64_t Playback::TotalSamples() const {
    const SoundSystem::Sound* sound = Find(serial_);
    const CueWave* wave = sound ? LongestWave(*sound) : nullptr;
    return wave ? wave->samples : 0;
}

int Playback::SamplingRate() const {
    const SoundSystem::Sound* sound = Find(serial_);
    const CueWave* wave = sound ? LongestWave(*sound) : nullptr;
    return wave ? wave->rate : Cue::Rate;
}

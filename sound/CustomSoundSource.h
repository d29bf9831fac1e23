// A sound source that keeps its latest playback and tells the position that is heard now.
#pragma once
#include "engine/audio/SoundSource.h"

class CustomSoundSource : public SoundSource {
    COMPONENT(CustomSoundSource, SoundSource)
public:
    Playback playbacker;

    int64_t timeSyncedWithAudio() const { return playbacker.Position(); }  // milliseconds

    Playback Play() override { return playbacker = SoundSource::Play(); }
    Playback Play(const std::string& cueName) override { return playbacker = SoundSource::Play(cueName); }
    Playback Play(int cueId) override { return playbacker = SoundSource::Play(cueId); }
};

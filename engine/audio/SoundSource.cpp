/*
 * Passes a component's settings to the sound system, which does the playing. The Play overloads
 * look up the sheet and cue, then meet in Start, which warns, switches or plays. Status and fading
 * are asked of the system, while Time follows the handle of the newest cue.
 */
#include "engine/audio/SoundSource.h"

#include "engine/audio/SoundSystem.h"
#include "engine/core/Log.h"

DESCRIBE(SoundSource, FIELD_AS(cueSheet_, "cueSheet"), FIELD_AS(cueName_, "cueName"), FIELD_AS(startTime_, "startTime"),
         FIELD_AS(volume_, "volume"), FIELD_AS(pitch_, "pitch"), FIELD_AS(loop_, "loop"), FIELD_AS(hasFader_, "hasFader"),
         FIELD_AS(fadeIn_, "fadeIn"), FIELD_AS(fadeOut_, "fadeOut"))

Playback SoundSource::Play() { return Play(cueName_); }

Playback SoundSource::Play(const std::string& cueName) {
    const SoundRegistry::Entry* entry = SoundRegistry::Find(cueSheet_);
    // An unknown sheet takes the same path as an unknown cue, so Start's warning covers both.
    return entry ? Start(entry->sheet, entry->sheet->Find(cueName), cueName) : Start(nullptr, nullptr, cueName);
}

Playback SoundSource::Play(int cueId) {
    const SoundRegistry::Entry* entry = SoundRegistry::Find(cueSheet_);
    const std::string name = "#" + std::to_string(cueId);
    return entry ? Start(entry->sheet, entry->sheet->Find(cueId), name) : Start(nullptr, nullptr, name);
}

Playback SoundSource::Start(const std::shared_ptr<const CueSheet>& sheet, const Cue* cue, const std::string& name) {
    if (!cue) {
        Log::Once(Log::Level::Warning, "there is no sound \"" + name + "\" in cue sheet \"" + cueSheet_ + "\"");
        return {};
    }
    SoundSystem& system = SoundSystem::Get();
    if (cue->IsSwitch()) {
        system.Switch(*this, sheet, *cue);
        return {};
    }
    const Playback started = system.Play({.source = this, .sheet = sheet, .cue = cue, .ms = startTime_, .loop = loop_, .fadeInMs = FadeIn()});
    // A refused start leaves the older handle in place, so Time goes on following that cue.
    if (started != Playback()) last_ = started;
    return started;
}

void SoundSource::Stop() {
    SoundSystem::Get().Stop(*this);
    // Cleared after the call, so that a flag set during it can't turn Stop into PlayEnd.
    endedByItself_ = false;
}

void SoundSource::Pause(bool pause) {
    // Only a repeated pause is skipped. A repeated unpause goes through, since playbacks can be
    // paused while the source itself isn't.
    if (paused_ == pause && pause) return;
    paused_ = pause;
    if (!pause) SoundSystem::Get().Unpause(*this);
}

SoundSource::Status SoundSource::GetStatus() const {
    if (SoundSystem::Get().HasSounds(*this)) return Status::Playing;
    return endedByItself_ ? Status::PlayEnd : Status::Stop;
}

bool SoundSource::IsFadingOut() const { return SoundSystem::Get().IsFadingOut(*this); }

int64_t SoundSource::Time() const { return last_.GetStatus() == Playback::Status::Removed ? lastTime_ : last_.Position(); }

void SoundSource::OnDestroyed() { SoundSystem::Forget(*this); }
SoundSource::~SoundSource() { SoundSystem::Forget(*this); }

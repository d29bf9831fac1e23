// A component that plays cues. An object can have several such components.
#pragma once
#include <cstdint>
#include <memory>
#include <string>

#include "engine/audio/Playback.h"
#include "engine/core/SceneBehaviour.h"

class CueSheet;
struct Cue;

class SoundSource : public SceneBehaviour {
    COMPONENT(SoundSource, SceneBehaviour)
public:
    // The status is Playing from the call that starts a cue until the cue ends, even while it is paused or still being decoded.
    enum class Status { Stop, Prep, Playing, PlayEnd, Error };

    // These take effect at the next start.
    void SetCueSheet(std::string_view name) { cueSheet_ = name; }
    const std::string& CueSheetName() const { return cueSheet_; }
    void SetCueName(std::string_view name) { cueName_ = name; }
    const std::string& CueName() const { return cueName_; }
    void SetStartTime(int64_t ms) { startTime_ = ms; }
    int64_t StartTime() const { return startTime_; }
    void SetLoop(bool loop) { loop_ = loop; }  // repeats a cue that has no loop of its own
    bool Loop() const { return loop_; }

    // These take effect at once, for all that plays here.
    void SetVolume(float volume) { volume_ = volume; }
    float Volume() const { return volume_; }
    void SetPitch(float cents) { pitch_ = cents; }
    float Pitch() const { return pitch_; }

    // Starts the cue named by SetCueName, or the given one of the same sheet. Other cues of this source play on. The result is empty if
    // there is no such cue or too many sounds play. It is also empty for a switch cue, which only changes what plays here.
    virtual Playback Play();
    virtual Playback Play(const std::string& cueName);
    virtual Playback Play(int cueId);
    void Stop();

    // A pause lasts until Pause(false): a cue that is started meanwhile waits, too. Unpausing also unpauses each playback of
    // this source.
    void Pause(bool pause);
    bool IsPaused() const { return paused_; }

    Status GetStatus() const;
    bool IsFadingOut() const;  // all its sounds have been stopped and are fading out; GetStatus still returns Playing
    int64_t Time() const;      // in milliseconds: the place in the newest cue; if that has ended, where the most recently ended cue stopped

    // With a fader, sounds fade in and out for these times. Without one they start and stop at once.
    void AttachFader() { hasFader_ = true; }
    void DetachFader() { hasFader_ = false; }
    void SetFadeIn(int ms) { fadeIn_ = ms; }
    void SetFadeOut(int ms) { fadeOut_ = ms; }
    int FadeIn() const { return hasFader_ ? fadeIn_ : 0; }
    int FadeOut() const { return hasFader_ ? fadeOut_ : 0; }

    void OnWake() override { Initialize(); }
    void OnDestroyed() override;
    ~SoundSource() override;  // a component that never woke gets no OnDestroyed, but may have played

protected:
    virtual void Initialize() {}  // for derived classes: called when the component wakes

private:
    friend class SoundSystem;
    Playback Start(const std::shared_ptr<const CueSheet>& sheet, const Cue* cue, const std::string& name);

    std::string cueSheet_, cueName_;
    int64_t startTime_ = 0;
    float volume_ = 1, pitch_ = 0;
    bool loop_ = false, paused_ = false;
    bool hasFader_ = false;
    int fadeIn_ = 0, fadeOut_ = 0;

    Playback last_;
    // The sound system sets lastTime_ when any sound of this source ends, and endedByItself_ when no other one is left.
    mutable int64_t lastTime_ = 0;
    mutable bool endedByItself_ = false;
};

// A place where cues play. An object can carry several.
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
    // What plays reads Playing from the call that starts it, also while it is paused or still being decoded.
    enum class Status { Stop, Prep, Playing, PlayEnd, Error };

    // These count for the next start; sheet and cue stay readable.
    void SetCueSheet(std::string_view name) { cueSheet_ = name; }
    const std::string& CueSheetName() const { return cueSheet_; }
    void SetCueName(std::string_view name) { cueName_ = name; }
    const std::string& CueName() const { return cueName_; }
    void SetStartTime(int64_t ms) { startTime_ = ms; }
    int64_t StartTime() const { return startTime_; }
    void SetLoop(bool loop) { loop_ = loop; }  // repeats a cue that has no loop of its own
    bool Loop() const { return loop_; }

    // These count for all that plays here, at once.
    void SetVolume(float volume) { volume_ = volume; }
    float Volume() const { return volume_; }
    void SetPitch(float cents) { pitch_ = cents; }
    float Pitch() const { return pitch_; }

    // Starts the set cue, or another one of the set sheet, over what plays here already. The answer is empty when
    // there is no such cue, and for a switch cue, which changes what plays here.
    virtual Playback Play();
    virtual Playback Play(const std::string& cueName);
    virtual Playback Play(int cueId);
    void Stop();

    // Outlives stops and starts: what starts while it is set waits at its start. Unpausing also clears the flags of
    // the playbacks here.
    void Pause(bool pause);
    bool IsPaused() const { return paused_; }

    Status GetStatus() const;
    bool IsFadingOut() const;  // stopped, though it still reads Playing
    int64_t Time() const;  // milliseconds, heard, of the last start; 0 before any

    // With a fader, starts and stops take these times; without one they are at once.
    void AttachFader() { hasFader_ = true; }
    void DetachFader() { hasFader_ = false; }
    void SetFadeIn(int ms) { fadeIn_ = ms; }
    void SetFadeOut(int ms) { fadeOut_ = ms; }
    int FadeIn() const { return hasFader_ ? fadeIn_ : 0; }
    int FadeOut() const { return hasFader_ ? fadeOut_ : 0; }

    void OnWake() override { Initialize(); }
    void OnDestroyed() override;
    ~SoundSource() override;  // one that was never woken may have played, too

protected:
    virtual void Initialize() {}  // sets a derived source up when it comes to life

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
    // Kept up to date by the sound system.
    mutable int64_t lastTime_ = 0;
    mutable bool endedByItself_ = false;
};

// A place where cues play. An object can carry several.
#pragma once
#include <cstdint>
#include <string>

#include "engine/audio/Playback.h"
#include "engine/core/SceneBehaviour.h"

class SoundSource : public SceneBehaviour {
public:
    enum class Status { Stop, Prep, Playing, PlayEnd, Error };

    // These count for the next start; sheet and cue stay readable.
    void SetCueSheet(std::string name) { cueSheet_ = std::move(name); }
    const std::string& CueSheet() const { return cueSheet_; }
    void SetCueName(std::string name) { cueName_ = std::move(name); }
    const std::string& CueName() const { return cueName_; }
    void SetStartTime(int64_t ms) { startTime_ = ms; }
    int64_t StartTime() const { return startTime_; }
    void SetLoop(bool loop) { loop_ = loop; }
    bool Loop() const { return loop_; }

    // These count for all that plays here, at once.
    void SetVolume(float volume);
    float Volume() const { return volume_; }
    void SetPitch(float cents);
    float Pitch() const { return pitch_; }

    // Starts the set cue, or another one of the set sheet, over what plays here already. The handle is empty when
    // there is no such cue.
    virtual Playback Play();
    virtual Playback Play(const std::string& cueName);
    virtual Playback Play(int cueId);
    void Stop();

    // Outlives stops and starts: what starts while it is set waits at its start.
    void Pause(bool pause);
    bool IsPaused() const { return paused_; }

    Status GetStatus() const;
    int64_t Time() const;  // milliseconds, heard, of the last start; 0 before any

    // With a fader, starts and stops take these times; without one they are at once.
    void AttachFader(int fadeInMs = 0, int fadeOutMs = 0);
    void DetachFader();
    void SetFadeIn(int ms);
    void SetFadeOut(int ms);

protected:
    virtual void Initialize();  // sets the source up, before its first use

private:
    std::string cueSheet_, cueName_;
    int64_t startTime_ = 0;
    float volume_ = 1, pitch_ = 0;
    bool loop_ = false, paused_ = false;
};

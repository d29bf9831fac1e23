// Runs the sound: the device, the mixer behind it, and the books of what plays. What one frame asks for is handed to
// the mixer as a whole at the frame's end. Main thread only.
#pragma once
#include <cstdint>
#include <memory>
#include <string>
#include <vector>

#include "engine/audio/AudioDevice.h"
#include "engine/audio/Mixer.h"
#include "engine/audio/Playback.h"
#include "engine/audio/SoundRegistry.h"

class SoundSource;

class SoundSystem {
public:
    static SoundSystem& Get();
    ~SoundSystem();

    // True from the loss of the output device until it, another one or silence has taken over.
    static bool IsOutputStopped() { return Get().lostSince_ != 0; }

    // Blocks in which a long sound was silent because its decoder came too late.
    static int LateBlocks();

    // Ends all sounds, lets go of the device and begins anew. Tests use it, and the program's exit.
    static void Reset();

    // Takes the place of the output that would be chosen: the system's, or silence off screen and on the test clock.
    template <class Device>
    Device& Use() {
        device_ = nullptr;
        auto device = std::make_unique<Device>(mixer_);
        Device& used = *device;
        device_ = std::move(device);
        chosen_ = true;
        return used;
    }

    void BeginFrame();  // what has been heard by now
    void HandOver();    // what this frame has asked for

    // ---- for sources and playbacks ----

    struct Start {
        const SoundSource* source = nullptr;
        std::shared_ptr<const CueSheet> sheet;
        const Cue* cue = nullptr;
        int64_t ms = 0;
        bool loop = false;
        int fadeInMs = 0;
    };
    Playback Play(const Start& start);
    void Switch(const SoundSource& source, const std::shared_ptr<const CueSheet>& sheet, const Cue& cue);
    void Stop(const SoundSource& source);
    bool HasSounds(const SoundSource& source) const;
    bool IsFadingOut(const SoundSource& source) const;
    static void Forget(const SoundSource& source);  // it ends; its sounds fade
    void Unpause(const SoundSource& source);
    void EndSheet(const CueSheet& sheet);

    struct Sound;
    Sound* Find(uint64_t serial) const;
    void Stop(Sound& sound);
    double Place(const Sound& sound) const;  // heard now, in samples of the cue
    int64_t Frame() const { return frame_; }

    double Heard() const;  // the device frame heard now
    Mixer& GetMixer() { return mixer_; }
    int64_t StreamBytes() const;

private:
    SoundSystem();
    void ChooseDevice();
    void FallSilent();
    void WatchDevice(int64_t now);
    void End(Sound& sound, bool byItself, int fadeOutMs = 0);
    void Leave(Sound& sound);
    void MakeRoom();
    std::unique_ptr<Sound> Make();
    void Update(Sound& sound);

    StreamDecoder decoder_;
    Mixer mixer_{decoder_};
    std::unique_ptr<AudioDevice> device_;  // after the mixer: it ends first
    bool chosen_ = false;
    bool watchesSystem_ = false;
    bool isSilent_ = false;  // for want of an output
    int64_t lostSince_ = 0;
    int64_t triedAt_ = 0;
    uint64_t surroundings_ = 0;
    mutable double heard_ = 0;

    std::vector<std::unique_ptr<Sound>> sounds_;    // by age
    std::vector<std::unique_ptr<Sound>> leaving_;   // over for all but the mixer
    std::vector<std::unique_ptr<Sound>> spare_;     // to be used again
    std::vector<Mixer::Order> batch_;
    uint64_t lastSerial_ = 0;
    int64_t frame_ = 0;
};

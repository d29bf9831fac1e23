// Owns the sound device, the mixer, and a Sound object for each playback. A frame's orders are sent to the mixer
// together, in the phase Sounds. Main thread only.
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

    // True while the output device is lost and neither another device nor the silent one has replaced it.
    static bool IsOutputStopped() { return Get().lostSince_ != 0; }

    // How often a compressed wave wasn't decoded in time for a block of the mixer.
    static int LateBlocks();

    // Destroys the system with all its sounds; the next Get creates a new one. For tests and the program's exit.
    static void Reset();

    // Uses a device of this type instead of the one that ChooseDevice would choose. For tests and benchmarks.
    template <class Device>
    Device& Use() {
        device_ = nullptr;
        auto device = std::make_unique<Device>(mixer_);
        Device& used = *device;
        device_ = std::move(device);
        chosen_ = true;
        return used;
    }

    void BeginFrame();  // chooses or replaces the device if necessary, and ends the sounds that have been heard to their end
    void HandOver();    // sends the mixer what this frame has asked for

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
    static void Forget(const SoundSource& source);  // for a source that is being destroyed: its sounds fade out
    void Unpause(const SoundSource& source);
    void EndSheet(const CueSheet& sheet);

    struct Sound;
    Sound* Find(uint64_t serial) const;
    void Stop(Sound& sound);
    double Place(const Sound& sound) const;  // heard now, in samples of the cue
    int64_t Frame() const { return frame_; }

    double Heard() const;  // the device's sample frame that is heard now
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
    std::unique_ptr<AudioDevice> device_;  // declared after the mixer, so that it is destroyed first
    bool chosen_ = false;
    bool watchesSystem_ = false;
    bool isSilent_ = false;  // the silent device is used because there is no output
    int64_t lostSince_ = 0;
    int64_t triedAt_ = 0;
    uint64_t surroundings_ = 0;
    mutable double heard_ = 0;

    std::vector<std::unique_ptr<Sound>> sounds_;   // oldest first
    std::vector<std::unique_ptr<Sound>> leaving_;  // ended, but the mixer still uses them
    std::vector<std::unique_ptr<Sound>> spare_;    // unused ones, for the next sounds
    std::vector<Mixer::Order> batch_;
    uint64_t lastSerial_ = 0;
    int64_t frame_ = 0;
};

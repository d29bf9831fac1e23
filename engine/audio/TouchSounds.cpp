/*
 * Keeps the touch sounds: slots hold decoded samples, and channels play the slot they are bound
 * to. Open must come first, as without a player the other calls do nothing. Load fills a slot and
 * Bind connects a channel to it, in either sequence; playing and volume are then passed to the
 * sound system's TouchMixer, which is created on first use. Close releases the channels and drops
 * the samples.
 */
#include "engine/audio/TouchSounds.h"

#include <array>
#include <optional>

#include "engine/audio/SoundSystem.h"
#include "engine/audio/WaveFile.h"
#include "engine/core/Log.h"
#include "engine/data/Files.h"

namespace {
constexpr std::string_view Ending = ".flac";

struct Player {
    std::string storagePath;
    std::array<std::shared_ptr<const TouchMixer::Samples>, TouchSounds::Slots> slots;
    struct Channel {
        int slot = -1;
        float volume = 1;
        bool isMuted = false;
    };
    std::array<Channel, TouchSounds::Channels> channels;
};
std::optional<Player> player;

TouchMixer& Touches() { return SoundSystem::Get().GetMixer().Touches(); }
bool IsChannel(int channel) { return player && channel >= 0 && channel < TouchSounds::Channels; }

void TellVolume(int channel) {
    const Player::Channel& state = player->channels[channel];
    // Muting sends 0 but keeps the stored volume, so it returns when the mute ends.
    Touches().SetVolume(channel, state.isMuted ? 0 : state.volume);
}

std::shared_ptr<const TouchMixer::Samples> Decode(const std::string& path) {
    const std::optional<std::string> bytes = Files::Read(path);
    if (!bytes) return nullptr;
    WaveFile file({reinterpret_cast<const uint8_t*>(bytes->data()), bytes->size()});
    constexpr int64_t Longest = 10 * AudioDevice::Rate;
    // The samples are played without conversion, so the file must have the device's rate. The
    // limit is ten seconds, as the whole sound stays decoded in memory.
    if (!file.IsOpen() || file.Rate() != AudioDevice::Rate || file.Frames() > Longest) return nullptr;
    std::vector<float> read(file.Frames() * file.Channels());
    // Fewer frames may be read than the file announces; the rest is cut off.
    read.resize(file.Read(read.data(), file.Frames()) * file.Channels());
    if (file.Channels() == 2) return std::make_shared<TouchMixer::Samples>(std::move(read));
    TouchMixer::Samples both;
    // The mixer expects interleaved stereo, so a mono sample goes to both sides: a, b becomes a,
    // a, b, b.
    for (const float sample : read) both.insert(both.end(), {sample, sample});
    return std::make_shared<TouchMixer::Samples>(std::move(both));
}
}  // namespace

namespace TouchSounds {

void Open(const std::string& storagePath) {
    Close();
    player.emplace().storagePath = storagePath;
}

void Close() {
    if (!player) return;
    // Has to come before the reset, because Release does nothing without a player.
    for (int channel = 0; channel < Channels; ++channel) Release(channel);
    player.reset();
}

void Load(int slot, std::string_view name, bool builtIn) {
    if (!player || slot < 0 || slot >= Slots) return;
    const std::string file = std::string(name) + std::string(Ending);
    const std::string path = builtIn ? Files::Join(Files::Join(Files::BuiltInFolder(), BuiltInFolder), file)
                                     : Files::JoinUntrusted(player->storagePath, file).value_or("");
    player->slots[slot] = Decode(path);
    if (!player->slots[slot]) Log::Once(Log::Level::Warning, "there is no touch sound " + path);
    // Channels already bound to this slot get the new samples, which stops what they are playing.
    // After a failed load they get none and stay silent.
    for (int channel = 0; channel < Channels; ++channel)
        if (player->channels[channel].slot == slot) Touches().Bind(channel, player->slots[slot]);
}

void Bind(int channel, int slot) {
    if (!IsChannel(channel) || slot < 0 || slot >= Slots) return;
    player->channels[channel].slot = slot;
    Touches().Bind(channel, player->slots[slot]);
    // Release resets the volume only in the player's state, so the mixer is told again here.
    TellVolume(channel);
}

void SetVolume(int channel, float volume) {
    if (!IsChannel(channel)) return;
    player->channels[channel].volume = volume;
    TellVolume(channel);
}

void SetMute(int channel, bool mute) {
    if (!IsChannel(channel)) return;
    player->channels[channel].isMuted = mute;
    TellVolume(channel);
}

void Play(int channel) {
    if (IsChannel(channel)) Touches().Play(channel);
}

void Stop(int channel) {
    if (IsChannel(channel)) Touches().Stop(channel);
}

void Release(int channel) {
    if (!IsChannel(channel)) return;
    player->channels[channel] = {};
    Touches().Bind(channel, nullptr);
}

}  // namespace TouchSounds

/*
 * Mixes one sound per channel into the device's blocks. Play and Stop change a channel's order
 * value, and Mix acts when it differs from the one done last: it fades out the current sound and,
 * after Play, starts the bound samples from the beginning. Bind stops the channel and keeps the
 * former samples in held_; Clean frees them when blocks_ shows that Mix has moved on.
 */
#include "engine/audio/TouchMixer.h"

#include <algorithm>

#include "engine/audio/AudioDevice.h"

namespace {
constexpr int Tail = AudioDevice::Rate * 3 / 1000;  // fade-out of a sound that is cut off
// CutOff writes the whole fade-out into the current block, so it has to fit.
static_assert(Tail < AudioDevice::Block);
}  // namespace

void TouchMixer::Bind(int channel, std::shared_ptr<const Samples> samples) {
    Stop(channel);
    channels_[channel].samples = samples.get();
    for (Held& held : held_) {
        if (held.channel != channel) continue;
        held.channel = -1;
        held.replaced = blocks_;
    }
    if (samples) held_.push_back({std::move(samples), channel, 0});
}

void TouchMixer::Play(int channel) {
    auto& order = channels_[channel].order;
    // Counting the calls makes a second Play restart the sound: 5 becomes 7, Stop makes that 6,
    // and the next Play 9. The release store also publishes the samples that Bind has set before.
    order.store((((order.load(std::memory_order_relaxed) >> 1) + 1) << 1) | 1, std::memory_order_release);
}

void TouchMixer::Stop(int channel) {
    auto& order = channels_[channel].order;
    order.store(order.load(std::memory_order_relaxed) & ~1u, std::memory_order_release);
}

void TouchMixer::Clean() {
    // The former sound of a channel is cut off in the block after the change.
    std::erase_if(held_, [&](const Held& held) { return held.channel < 0 && blocks_ - held.replaced > 2; });
}

int64_t TouchMixer::MemoryBytes() const {
    int64_t bytes = 0;
    for (const Held& held : held_)
        if (held.samples.use_count() == 1 || held.channel >= 0) bytes += held.samples->size() * sizeof(float);
    return bytes;
}

void TouchMixer::CutOff(Channel& channel, float* block) {
    if (!channel.playing) return;
    const size_t frames = std::min<size_t>(Tail, channel.playing->size() / 2 - channel.place);
    const float* from = channel.playing->data() + channel.place * 2;
    for (size_t i = 0; i < frames; ++i) {
        const float level = channel.level * (Tail - i) / Tail;
        block[i * 2] += from[i * 2] * level;
        block[i * 2 + 1] += from[i * 2 + 1] * level;
    }
    channel.playing = nullptr;
}

void TouchMixer::Mix(float* block) {
    for (Channel& channel : channels_) {
        const uint32_t order = channel.order.load(std::memory_order_acquire);
        const float volume = channel.volume.load(std::memory_order_relaxed);
        if (order != channel.done) {
            CutOff(channel, block);
            if (order & 1) {
                channel.playing = channel.samples.load(std::memory_order_relaxed);
                channel.place = 0;
                channel.level = volume;
            }
            channel.done = order;
        }
        if (!channel.playing) continue;
        const size_t frames = std::min<size_t>(AudioDevice::Block, channel.playing->size() / 2 - channel.place);
        const float* from = channel.playing->data() + channel.place * 2;
        // The level moves to the new volume over a whole block, as a sudden step would click.
        const float slope = (volume - channel.level) / AudioDevice::Block;
        for (size_t i = 0; i < frames; ++i) {
            const float level = channel.level + slope * i;
            block[i * 2] += from[i * 2] * level;
            block[i * 2 + 1] += from[i * 2 + 1] * level;
        }
        channel.level = volume;
        channel.place += frames;
        if (channel.place * 2 >= channel.playing->size()) channel.playing = nullptr;
    }
    blocks_.fetch_add(1, std::memory_order_release);
}

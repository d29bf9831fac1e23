/*
 * Mixes voices into blocks of stereo samples. Orders arrive in batches through a ring; Produce
 * takes the batches that are ready, adds each voice to its bus, sums the buses and the touch
 * sounds, limits the result and then moves the frame counter on. A voice that has ended leaves the
 * list by itself, but still needs a Release order before its owner may have it back.
 * WaitForDecoder, called before Produce, lets a caller wait for the samples that the next block
 * needs.
 */
#include "engine/audio/Mixer.h"

#include <algorithm>
#include <chrono>
#include <cmath>
#include <cstring>

namespace {
// Cubic interpolation between the middle two of four samples.
float Between(float a, float b, float c, float d, float share) {
    // A cubic curve from b to c whose slopes at the ends are (c - a) / 2 and (d - b) / 2.
    // Neighbouring pieces share these slopes, so they join without a kink. Share 0 gives b and
    // share 1 gives c; for 0, 1, 2, 3 and share 0.5 the result is 1.5.
    const float slope = 0.5f * (c - a);
    const float bend = b - c, end = 0.5f * (d - b);
    const float cubic = 2 * bend + slope + end;
    return ((cubic * share - (cubic + bend + slope)) * share + slope) * share + b;
}

// Where and how loud a track is added to a bus: `frames` sample frames from `target` on. The gain changes by `slope` per frame.
struct Part {
    float* target;
    int frames;
    float gain, slope;
};

template <int Channels>
void AddShort(const Part& part, const int16_t* samples, int64_t length, CuePlace place, CuePlace step) {
    constexpr float Scale = 1.0f / 32768;
    float gain = part.gain * Scale;
    const float slope = part.slope * Scale;
    float* target = part.target;
    // At normal speed and on a whole sample the interpolation would return b itself, so the
    // samples are added directly.
    if (step == PlaceOne && (place & (PlaceOne - 1)) == 0) {
        const int16_t* from = samples + (place >> PlaceBits) * Channels;
        const int frames = static_cast<int>(std::min<int64_t>(part.frames, length - (place >> PlaceBits)));
        for (int i = 0; i < frames; ++i) {
            const float level = gain + slope * i;
            target[i * 2] += from[i * Channels] * level;
            // `Channels - 1` picks the right sample of a stereo wave and the single sample of a
            // mono one.
            target[i * 2 + 1] += from[i * Channels + Channels - 1] * level;
        }
        return;
    }
    for (int i = 0; i < part.frames; ++i, place += step, gain += slope) {
        const int64_t at = place >> PlaceBits;
        if (at >= length) return;
        const float share = static_cast<float>(place & (PlaceOne - 1)) / PlaceOne;
        const int16_t* b = samples + at * Channels;
        // At the ends of the wave the missing neighbours are replaced by the nearest sample, so
        // nothing outside it is read.
        const int16_t* a = at > 0 ? b - Channels : b;
        const int16_t* c = at + 1 < length ? b + Channels : b;
        const int16_t* d = at + 2 < length ? c + Channels : c;
        target[i * 2] += Between(a[0], b[0], c[0], d[0], share) * gain;
        if constexpr (Channels == 2) target[i * 2 + 1] += Between(a[1], b[1], c[1], d[1], share) * gain;
        else target[i * 2 + 1] += Between(a[0], b[0], c[0], d[0], share) * gain;
    }
}

void AddStream(const Part& part, const SoundStream& stream, CuePlace place, CuePlace step) {
    const int64_t decoded = stream.Decoded();
    float* target = part.target;
    float gain = part.gain;
    const bool exact = step == PlaceOne && (place & (PlaceOne - 1)) == 0;
    for (int i = 0; i < part.frames; ++i, place += step, gain += part.slope) {
        const int64_t at = place >> PlaceBits;
        // Interpolation reads two samples ahead. With 1000 decoded, an exact place can go up to
        // 999, an interpolated one up to 997.
        if (at + (exact ? 0 : 2) >= decoded) return;  // not decoded in time: the rest of this part is silent
        const float* b = stream.At(at);
        if (exact) {
            target[i * 2] += b[0] * gain;
            target[i * 2 + 1] += b[1] * gain;
            continue;
        }
        const float share = static_cast<float>(place & (PlaceOne - 1)) / PlaceOne;
        const float *a = stream.At(at - 1), *c = stream.At(at + 1), *d = stream.At(at + 2);
        target[i * 2] += Between(a[0], b[0], c[0], d[0], share) * gain;
        target[i * 2 + 1] += Between(a[1], b[1], c[1], d[1], share) * gain;
    }
}

// `place` is a position within the cue. `unrolled` is the same, but keeps growing when the cue loops.
void AddTrack(Part part, const MixTrack& track, CuePlace place, CuePlace unrolled, CuePlace step) {
    // A stream is read at the place that keeps growing, so a loop is no jump for it. The track's
    // offset, rate and length aren't applied here.
    if (track.stream) return AddStream(part, *track.stream, unrolled, step);
    const CuePlace begin = static_cast<CuePlace>(track.offset) << PlaceBits;
    if (place < begin) {
        // Counts the frames until the wave begins, rounded up so that the place isn't before its
        // first sample. With offset 100, place 90 and a step of 1.5 samples it is 7 frames, and
        // the place becomes 100.5. The gain moves on as well, to stay on its ramp.
        const int64_t wait = static_cast<int64_t>((begin - place + step - 1) / step);
        if (wait >= part.frames) return;
        part.target += wait * 2;
        part.frames -= static_cast<int>(wait);
        part.gain += part.slope * wait;
        place += step * wait;
    }
    place -= begin;
    // The offset counts in the cue's samples, so it is subtracted before this conversion. For a
    // wave of half the cue's rate, place 1000 becomes 500 and the step is halved.
    if (track.rate != Cue::Rate) {
        const double ratio = static_cast<double>(track.rate) / Cue::Rate;
        place = static_cast<CuePlace>(static_cast<double>(place) * ratio);
        step = static_cast<CuePlace>(static_cast<double>(step) * ratio);
    }
    if (static_cast<int64_t>(place >> PlaceBits) >= track.length) return;
    if (track.channels == 1) AddShort<1>(part, track.samples, track.length, place, step);
    else AddShort<2>(part, track.samples, track.length, place, step);
}
}  // namespace

bool Mixer::Hand(std::span<const Order> batch) {
    const uint32_t handed = handed_.load(std::memory_order_relaxed);
    // The extra slot is for the end mark: with 5 slots free, 4 orders fit and 5 are refused. A
    // refused batch leaves the queue unchanged, so the caller can hand it over again.
    if (batch.size() + 1 > QueueLength - (handed - taken_.load(std::memory_order_acquire))) return false;
    uint32_t at = handed;
    for (const Order& order : batch) queue_[at++ % QueueLength] = order;
    queue_[at++ % QueueLength] = {.kind = Order::Kind::EndOfBatch};
    // Publishes the batch together with its end mark, so CanTake finds a mark for whatever it can
    // see.
    handed_.store(at, std::memory_order_release);
    return true;
}

// A batch waits until all sounds that it starts are decoded far enough.
bool Mixer::CanTake(uint32_t from, uint32_t& end) const {
    for (end = from; queue_[end % QueueLength].kind != Order::Kind::EndOfBatch; ++end) {
        const Order& order = queue_[end % QueueLength];
        if (order.kind == Order::Kind::Start && !order.voice->CanStart()) return false;
    }
    ++end;
    return true;
}

void Mixer::TakeOrders() {
    uint32_t taken = taken_.load(std::memory_order_relaxed), end;
    const uint32_t handed = handed_.load(std::memory_order_acquire);
    // A batch that has to wait also holds back those behind it, which keeps the orders in
    // sequence. Its slots are given back after the whole batch has been carried out.
    while (taken != handed && CanTake(taken, end)) {
        for (; taken != end; ++taken) Take(queue_[taken % QueueLength]);
        taken_.store(taken, std::memory_order_release);
    }
}

void Mixer::Take(const Order& order) {
    if (order.kind == Order::Kind::EndOfBatch) return;
    MixVoice& voice = *order.voice;
    switch (order.kind) {
        case Order::Kind::Start:
            if (order.fade) {
                voice.fade.level = 0;
                voice.fade.To(1, order.fade);
            }
            [[fallthrough]];
        case Order::Kind::Change:
            voice.gain = order.gain;
            voice.step = order.step;
            voice.paused = order.paused;
            if (order.kind == Order::Kind::Start) {
                // A voice that starts paused counts as already faded out, so Mix leaves it where
                // it is. If it isn't paused, Mix clears this in its first block.
                voice.standing = true;
                // A start in the middle of a cue is faded in over one block, to avoid a click.
                voice.level = voice.place == 0 ? voice.gain : 0;
                voices_[voiceCount_++] = &voice;
            }
            break;
        case Order::Kind::Stop:
            voice.stopping = true;
            // Even a stop without a fade takes one block, as cutting the sound off would click.
            voice.fade.To(0, std::max(order.fade, Block));
            break;
        case Order::Kind::Switch:
            // Bit i stands for track i: the value 5 fades tracks 0 and 2 in and the others out.
            for (int i = 0; i < voice.trackCount; ++i) voice.tracks[i].fade.To((order.tracks >> i) & 1 ? 1.0f : 0.0f, order.fade);
            break;
        case Order::Kind::Release:
            // The pointer has to leave the list before `released` is set, because from then on the
            // voice belongs to the main thread. A voice that has already ended is no longer in the
            // list, and nothing is removed.
            voiceCount_ = static_cast<int>(std::remove(voices_, voices_ + voiceCount_, &voice) - voices_);
            voice.released.store(true, std::memory_order_release);
            break;
        case Order::Kind::EndOfBatch: break;
    }
}

// Adds one block of the voice to its bus and returns false when the voice has ended.
bool Mixer::Mix(MixVoice& voice) {
    const int64_t frame = frame_.load(std::memory_order_relaxed);
    if (voice.paused && voice.standing) {
        // Step 0 tells the reader of the trail that the place stands still. A voice stopped in
        // this state has nothing left to fade and ends at once.
        voice.trail.Add(frame, voice.place, 0);
        if (!voice.stopping) return true;
        voice.end.store(frame, std::memory_order_release);
        return false;
    }
    // A voice that has just been paused is mixed for one more block, to fade out. Voices with volume 0 advance, too, to stay in sync.
    const float begin = voice.level * voice.fade.level;
    voice.level = voice.paused ? 0 : voice.gain;
    voice.standing = voice.paused;
    const float end = voice.level * voice.fade.Advance(Block);

    float gains[MixVoice::MostTracks], slopes[MixVoice::MostTracks];
    for (int i = 0; i < voice.trackCount; ++i) {
        MixTrack& track = voice.tracks[i];
        gains[i] = begin * track.fade.level * track.volume;
        // The fade's level has to be read for `gains` before Advance changes it. The two values
        // are the ends of a straight ramp: from 0.2 to 0.6 over the block, the slope is 0.4 /
        // Block.
        slopes[i] = (end * track.fade.Advance(Block) * track.volume - gains[i]) / Block;
    }

    voice.trail.Add(frame, voice.place, voice.step);
    const CueCourse& course = voice.course;
    const CuePlace limit = static_cast<CuePlace>(course.Loops() ? course.loopEnd : course.length) << PlaceBits;
    int at = 0;
    bool over = false;
    while (at < Block) {
        // Folds the whole samples back into the loop and keeps the fraction, so the speed stays
        // exact across the loop point.
        const CuePlace place = (static_cast<CuePlace>(course.Fold(voice.place >> PlaceBits)) << PlaceBits) | (voice.place & (PlaceOne - 1));
        if (place >= limit) {
            over = true;
            break;
        }
        // Goes up to the end of the block or the limit, whichever comes first. The division rounds
        // up: with 10 samples left and a step of 4, there are 3 frames, at 0, 4 and 8. After a
        // loop point the next pass does the rest.
        const int frames = static_cast<int>(std::min<CuePlace>(Block - at, (limit - place + voice.step - 1) / voice.step));
        for (int i = 0; i < voice.trackCount; ++i) {
            if (gains[i] == 0 && slopes[i] == 0) continue;
            AddTrack({&buses_[voice.bus][at * 2], frames, gains[i] + slopes[i] * at, slopes[i]}, voice.tracks[i], place, voice.place, voice.step);
            busUsed_[voice.bus] = true;
        }
        at += frames;
        voice.place += voice.step * frames;
    }
    for (int i = 0; i < voice.trackCount; ++i) {
        SoundStream* stream = voice.tracks[i].stream;
        if (!stream) continue;
        if (stream->Decoded() < static_cast<int64_t>(voice.place >> PlaceBits)) late_.fetch_add(1, std::memory_order_relaxed);
        // Keeps the sample before the current place, because the interpolation of the next block
        // reads it.
        stream->Discard((voice.place >> PlaceBits) - 1);
    }

    if (!over && !(voice.stopping && voice.fade.frames == 0)) return true;
    // Closes the trail with step 0 at the exact frame of the end, which can lie within the block,
    // so that the place found afterwards doesn't run on.
    voice.trail.Add(frame + at, voice.place, 0);
    voice.end.store(frame + at, std::memory_order_release);
    return false;
}

void Mixer::Sum(float* block) {
    const int64_t frame = frame_.load(std::memory_order_relaxed);
    auto& peaks = peaks_[(frame / Block) % Metered];
    std::memset(block, 0, Block * 2 * sizeof(float));
    for (int bus = 0; bus < Buses; ++bus) {
        float left = 0, right = 0;
        if (busUsed_[bus]) {
            const float volume = busVolumes_[bus].load(std::memory_order_relaxed);
            const float* samples = buses_[bus];
            for (int i = 0; i < Block; ++i) {
                const float l = samples[i * 2] * volume, r = samples[i * 2 + 1] * volume;
                left = std::max(left, std::fabs(l));
                right = std::max(right, std::fabs(r));
                block[i * 2] += l;
                block[i * 2 + 1] += r;
            }
        }
        // Unused buses store 0, too; otherwise the ring would still show their peaks from its
        // previous round.
        peaks[bus][0].store(left, std::memory_order_relaxed);
        peaks[bus][1].store(right, std::memory_order_relaxed);
    }
    // Touch sounds join after the buses, so bus volumes and bus peaks leave them out, but the
    // limiter includes them.
    touches_.Mix(block);

    // A limiter: reacts quickly, recovers slowly. Peaks that come before it has reacted are clipped softly.
    constexpr float Ceiling = 0.98f, Knee = 0.9f;
    constexpr int Attack = 32;
    constexpr float Return = Block / (0.15f * AudioDevice::Rate);
    float peak = 0;
    for (int i = 0; i < Block * 2; ++i) peak = std::max(peak, std::fabs(block[i]));
    // A peak of 1.8 asks for a level of 0.5, which brings it down to the knee.
    const float wanted = peak > Knee ? Knee / peak : 1;
    if (wanted == 1 && limit_ == 1) return;
    const float begin = limit_;
    // Falls to the wanted level at once, but rises by a small share of the distance per block. It
    // aims slightly above 1 and is set to exactly 1 near the end, so that the early return above
    // applies again.
    limit_ = wanted < limit_ ? wanted : std::min(wanted, limit_ + (1.0001f - limit_) * Return);
    const int ramp = wanted < begin ? Attack : Block;
    for (int i = 0; i < Block; ++i) {
        const float level = i < ramp ? begin + (limit_ - begin) * i / ramp : limit_;
        for (float* sample : {&block[i * 2], &block[i * 2 + 1]}) {
            float value = *sample * level;
            const float size = std::fabs(value);
            if (size > Knee) {
                // Bends what lies above the knee so that it approaches the ceiling without
                // reaching it: 0.98 gives `over` = 1 and becomes 0.94.
                const float over = (size - Knee) / (Ceiling - Knee);
                value = std::copysign(Knee + (Ceiling - Knee) * over / (1 + over), value);
            }
            *sample = value;
        }
    }
    if (limit_ > 0.9999f) limit_ = 1;
}

void Mixer::Produce(float* block) {
    using Time = std::chrono::steady_clock;
    const Time::time_point begin = Time::now();
    TakeOrders();
    std::memset(busUsed_, 0, sizeof busUsed_);
    std::memset(buses_, 0, sizeof buses_);
    // Closes the gaps left by ended voices while the loop runs. `kept` can't overtake `i`, so no
    // voice is overwritten before it has been mixed.
    int kept = 0;
    for (int i = 0; i < voiceCount_; ++i)
        if (Mix(*voices_[i])) voices_[kept++] = voices_[i];
    voiceCount_ = kept;
    Sum(block);
    // Comes after Sum, which still needs the number of this block's first frame to choose the slot
    // for its peaks.
    frame_.store(frame_.load(std::memory_order_relaxed) + Block, std::memory_order_release);

    constexpr double Length = static_cast<double>(Block) / AudioDevice::Rate;
    const auto share = static_cast<float>(std::chrono::duration<double>(Time::now() - begin).count() / Length);
    const float load = load_.load(std::memory_order_relaxed);
    // A moving average in which each block counts for 1%, so a single slow block hardly shows.
    load_.store(load + (share - load) * 0.01f, std::memory_order_relaxed);
}

// Reads the list of voices, which Produce changes, so it has to be called from the same thread, as
// ManualDevice does.
void Mixer::WaitForDecoder() {
    bool woken = false;
    auto wait = [&](const MixVoice& voice, int64_t place) {
        for (int i = 0; i < voice.trackCount; ++i) {
            const SoundStream* stream = voice.tracks[i].stream;
            if (!stream || stream->Decoded() >= place) continue;
            if (!woken) decoder_.Wake();
            woken = true;
            stream->WaitFor(place);
        }
    };
    const uint32_t handed = handed_.load(std::memory_order_relaxed);
    // Voices in batches not yet taken aren't in the list, so their first piece is awaited here;
    // otherwise CanTake could put off the start to a later block.
    for (uint32_t at = taken_.load(std::memory_order_relaxed); at != handed; ++at) {
        const Order& order = queue_[at % QueueLength];
        if (order.kind == Order::Kind::Start) wait(*order.voice, static_cast<int64_t>(order.voice->place >> PlaceBits) + SoundStream::FirstPiece);
    }
    // Looks one block ahead at the voice's present speed. The 3 covers the two samples that
    // interpolation reads ahead, and the sample at the place itself.
    for (int i = 0; i < voiceCount_; ++i) wait(*voices_[i], static_cast<int64_t>((voices_[i]->place + voices_[i]->step * Block) >> PlaceBits) + 3);
}

float Mixer::Peak(int bus, int channel, double frame) const {
    if (bus < 0 || bus >= Buses || channel < 0 || channel > 1 || frame < 0) return 0;
    // Looks at three blocks: 16 ms, about a frame of the game at 60 frames a second.
    const int64_t last = std::min(static_cast<int64_t>(frame), Produced() - 1) / Block;
    float peak = 0;
    // Starts at block 0 when fewer than three blocks exist.
    for (int64_t at = std::max<int64_t>(0, last - 2); at <= last; ++at)
        peak = std::max(peak, peaks_[at % Metered][bus][channel].load(std::memory_order_relaxed));
    return peak;
}

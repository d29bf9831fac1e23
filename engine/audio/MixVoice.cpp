/*
 * Holds the calculations on a voice's state that the mixer advances block by block. The trail is a
 * ring that one thread fills and another reads without a lock: the count is published after the
 * entry, and a reader starts again if the ring has moved on too far. Fades are linear and advance
 * by whole runs of frames.
 */
#include "engine/audio/MixVoice.h"

#include <algorithm>

void PlaceTrail::Add(int64_t frame, CuePlace place, CuePlace step) {
    const uint32_t count = count_.load(std::memory_order_relaxed);
    Entry& entry = entries_[count % Length];
    entry.frame.store(frame, std::memory_order_relaxed);
    entry.place.store(place, std::memory_order_relaxed);
    entry.step.store(step, std::memory_order_relaxed);
    count_.store(count + 1, std::memory_order_release);
}

bool PlaceTrail::Find(double frame, double& place) const {
    for (;;) {
        const uint32_t count = count_.load(std::memory_order_acquire);
        if (count == 0) return false;
        // With a count of 100 the search covers entries 68 to 99. Entry 68 shares its slot with
        // entry 132, so the mixer has to add 32 more blocks before it gets there.
        const uint32_t oldest = count > Length / 2 ? count - Length / 2 : 0;  // only the newer half: the mixer may overwrite the rest
        uint32_t index = count - 1;
        while (index > oldest && entries_[index % Length].frame.load(std::memory_order_relaxed) > frame) --index;
        const Entry& entry = entries_[index % Length];
        const double past = frame - static_cast<double>(entry.frame.load(std::memory_order_relaxed));
        double found = static_cast<double>(entry.place.load(std::memory_order_relaxed)) / PlaceOne;
        if (past > 0) found += past * static_cast<double>(entry.step.load(std::memory_order_relaxed)) / PlaceOne;
        if (index + 1 < count)
            found = std::min(found, static_cast<double>(entries_[(index + 1) % Length].place.load(std::memory_order_relaxed)) / PlaceOne);
        std::atomic_thread_fence(std::memory_order_acquire);
        if (count_.load(std::memory_order_relaxed) - oldest > Length) continue;  // overwritten while reading
        place = found;
        // A frame before the oldest entry searched means that the voice hasn't begun, unless older
        // entries exist; then that entry's place is the best answer left.
        return past >= 0 || oldest > 0;
    }
}

void LevelFade::To(float newTarget, int newFrames) {
    target = newTarget;
    frames = newFrames;
    if (frames <= 0) level = target;
}

float LevelFade::Advance(int passed) {
    if (frames <= passed) {
        frames = 0;
        return level = target;
    }
    // Covers as large a share of the remaining distance as of the remaining time: from 0 to 1 in
    // 1000 frames, 250 frames give 0.25, and the next 250 add a third of 0.75, which makes 0.5.
    level += (target - level) * passed / frames;
    frames -= passed;
    return level;
}

bool MixVoice::CanStart() const {
    return std::all_of(tracks, tracks + trackCount, [](const MixTrack& track) { return !track.stream || track.stream->CanStart(); });
}

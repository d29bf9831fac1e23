/*
 * Decodes long waves on a background thread into one ring of stereo samples per stream. The thread
 * calls Decode on its streams, which fills the ring piece by piece and publishes the new end in
 * decoded_; needed_ marks how far the mixer has come.
 */
#include "engine/audio/SoundStream.h"

#include <algorithm>
#include <condition_variable>
#include <cstring>
#include <mutex>
#include <thread>

#include "engine/audio/WaveData.h"
#include "engine/audio/WaveFile.h"
#include "engine/core/Log.h"

SoundStream::SoundStream(std::shared_ptr<const CueSheet> sheet, const CueTrack& track, CueCourse course, int64_t start)
    : sheet_(std::move(sheet)), track_(track), course_(course), start_(start), ring_(Capacity * 2), decoded_(start), needed_(start) {}

SoundStream::~SoundStream() = default;

bool SoundStream::Decode() {
    int64_t place = decoded_.load(std::memory_order_relaxed);
    const int64_t needed = needed_.load(std::memory_order_acquire);
    // Skips what the mixer has already passed, so that all streams stay in time.
    if (needed > place) place = needed;
    if (place + Piece > needed + Capacity) return false;
    // Stops at the end of the ring so that each piece is contiguous. If Capacity were 8 and Piece
    // 4, place 14 would lie at index 6, leaving 2 frames and an end of 16. The mask needs a
    // Capacity that is a power of two.
    const int64_t end = place + std::min(Piece, Capacity - (place & (Capacity - 1)));
    for (int64_t at = place; at < end;) {
        const int64_t folded = course_.Fold(at);
        const int64_t frames = std::min(end - at, course_.Loops() ? course_.loopEnd - folded : end - at);
        ReadPass(&ring_[(at & (Capacity - 1)) * 2], folded, frames);
        at += frames;
    }
    decoded_.store(end, std::memory_order_release);
    decoded_.notify_all();
    return true;
}

void SoundStream::ReadPass(float* target, int64_t place, int64_t frames) {
    // Silence comes first, because the ring still holds old samples and the returns below may
    // leave part of the target unwritten.
    std::memset(target, 0, frames * 2 * sizeof(float));
    // With offset 100, place 40 and 80 frames, `from` is -60: 60 frames stay silent and 20 are
    // read from the wave's start.
    int64_t from = place - track_.offset;
    if (from < 0) {
        const int64_t silent = std::min(frames, -from);
        target += silent * 2;
        frames -= silent;
        from = 0;
    }
    const CueWave& wave = sheet_->Waves()[track_.wave];
    frames = std::min(frames, wave.samples - from);
    if (frames <= 0) return;
    if (!file_) {
        file_ = sheet_->Data().Open(wave);
        if (!file_->IsOpen()) Log::Once(Log::Level::Error, "a long sound cannot be decoded and stays silent");
    }
    // Seeks only when the read doesn't continue the previous one. After a failed seek, -1 matches
    // no place, so the next call tries again.
    if (filePlace_ != from) filePlace_ = file_->Seek(from) ? from : -1;
    if (filePlace_ < 0) return;
    int64_t read;
    if (file_->Channels() == 2) {
        read = file_->Read(target, frames);
    } else {
        mono_.resize(Piece);
        read = file_->Read(mono_.data(), frames);
        for (int64_t i = 0; i < read; ++i) target[i * 2] = target[i * 2 + 1] = mono_[i];
    }
    filePlace_ += read;
}

void SoundStream::WaitFor(int64_t place) const {
    // Decode stops once less than a Piece is free, so waiting for a later place might never end.
    place = std::min(place, needed_.load(std::memory_order_relaxed) + Capacity - Piece);
    for (int64_t decoded = Decoded(); decoded < place; decoded = Decoded()) decoded_.wait(decoded);
}

struct StreamDecoder::Work {
    std::mutex mutex;
    std::condition_variable wake;
    std::vector<std::shared_ptr<SoundStream>> streams;
    bool woken = false, ending = false;
    std::thread thread;

    void Run() {
        std::vector<std::pair<int64_t, std::shared_ptr<SoundStream>>> current;
        std::unique_lock lock(mutex);
        while (!ending) {
            woken = false;
            // The copied pointers keep streams alive while they are decoded without the lock, even
            // if Remove is called meanwhile.
            for (auto& stream : streams) current.emplace_back(stream->Ahead(), stream);
            lock.unlock();
            // The stream that runs out of data first is served first.
            std::ranges::sort(current, {}, [](auto& one) { return one.first; });
            bool worked = false;
            for (auto& [ahead, stream] : current) worked |= stream->Decode();
            const bool any = !current.empty();
            current.clear();
            lock.lock();
            // `woken` was cleared before the list was copied, so an Add during decoding leads to
            // another pass at once.
            if (worked || woken || ending) continue;
            // The device's callback must not wake this thread, so the thread polls while there are streams.
            if (any) wake.wait_for(lock, std::chrono::milliseconds(20));
            else wake.wait(lock);
        }
    }
};

StreamDecoder::StreamDecoder() : work_(std::make_unique<Work>()) {
    work_->thread = std::thread([work = work_.get()] { work->Run(); });
}

StreamDecoder::~StreamDecoder() {
    {
        std::lock_guard lock(work_->mutex);
        work_->ending = true;
    }
    work_->wake.notify_one();
    // Joined before work_ is freed, as the thread uses it through a plain pointer.
    work_->thread.join();
}

void StreamDecoder::Add(std::shared_ptr<SoundStream> stream) {
    {
        std::lock_guard lock(work_->mutex);
        work_->streams.push_back(std::move(stream));
        work_->woken = true;
    }
    work_->wake.notify_one();
}

void StreamDecoder::Remove(const std::shared_ptr<SoundStream>& stream) {
    std::lock_guard lock(work_->mutex);
    std::erase(work_->streams, stream);
}

void StreamDecoder::Wake() {
    {
        std::lock_guard lock(work_->mutex);
        work_->woken = true;
    }
    work_->wake.notify_one();
}

// A ring buffer that passes values between threads without locks.
#pragma once
#include <atomic>
#include <cstdint>
#include <thread>
#include <utility>
#include <vector>

namespace Ovra::JobQueueSystem {

// Any number of threads can write and read. Holds up to depthOfQueue - 1 values, in the order in which writers claimed their slots.
template <class Type>
class LockfreeQueue {
public:
    explicit LockfreeQueue(int depthOfQueue) : buf_(depthOfQueue - 1) {}  // depthOfQueue: 2 or more

    bool TryEnqueue(Type data) {  // false when full
        uint64_t place = writeIndex_.load(std::memory_order_relaxed);
        while (true) {
            Slot& slot = buf_[Index(place)];
            if (slot.turn.load(std::memory_order_acquire) == FreeIn(place)) {
                if (!writeIndex_.compare_exchange_weak(place, Next(place), std::memory_order_relaxed)) continue;
                slot.data = std::move(data);
                slot.turn.store(FreeIn(place) + 1, std::memory_order_release);
                return true;
            }
            const uint64_t now = writeIndex_.load(std::memory_order_relaxed);
            if (now != place) place = now;
            else if (readIndex_.load(std::memory_order_relaxed) + Lap == place) return false;
            else std::this_thread::yield();  // a reader has claimed this slot and is still copying
        }
    }

    bool TryDequeue(Type& data) {  // false when empty; data is then reset
        uint64_t place = readIndex_.load(std::memory_order_relaxed);
        while (true) {
            Slot& slot = buf_[Index(place)];
            if (slot.turn.load(std::memory_order_acquire) == FreeIn(place) + 1) {
                if (!readIndex_.compare_exchange_weak(place, Next(place), std::memory_order_relaxed)) continue;
                data = std::move(slot.data);
                slot.turn.store(FreeIn(place) + 2, std::memory_order_release);
                return true;
            }
            const uint64_t now = readIndex_.load(std::memory_order_relaxed);
            if (now != place) {
                place = now;
            } else if (writeIndex_.load(std::memory_order_relaxed) == place) {
                data = Type();
                return false;
            } else {
                std::this_thread::yield();  // a writer has claimed this slot and is still storing
            }
        }
    }

private:
    // A place is a lap (upper 32 bits) and an index into buf_. It only grows, so a delayed thread can't mistake an old place for a new one.
    static constexpr uint64_t Lap = uint64_t{1} << 32;
    static uint32_t Index(uint64_t place) { return uint32_t(place); }
    uint64_t Next(uint64_t place) const { return Index(place) + 1 < buf_.size() ? place + 1 : place - Index(place) + Lap; }
    static uint32_t FreeIn(uint64_t place) { return uint32_t(place >> 32) * 2; }

    struct Slot {
        std::atomic<uint32_t> turn{0};  // 2 * lap: free for a write in that lap; 2 * lap + 1: written, not yet read
        Type data{};
    };

    std::vector<Slot> buf_;
    alignas(64) std::atomic<uint64_t> writeIndex_{0};
    alignas(64) std::atomic<uint64_t> readIndex_{0};
};

}  // namespace Ovra::JobQueueSystem

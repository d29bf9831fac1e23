#include "engine/core/MainQueue.h"

#include <atomic>
#include <mutex>
#include <vector>

#include "engine/core/Event.h"

namespace {
struct Queue {
    std::mutex mutex;
    std::vector<std::function<void()>> calls;
};

Queue& Arrived() {
    static auto& queue = *new Queue;  // threads may still post while the program exits
    return queue;
}

std::atomic<int> pending{0};
}  // namespace

namespace MainQueue {

void Post(std::function<void()> call) {
    Queue& queue = Arrived();
    std::lock_guard lock(queue.mutex);
    queue.calls.push_back(std::move(call));
}

void Run() {
    std::vector<std::function<void()>> calls;
    {
        Queue& queue = Arrived();
        std::lock_guard lock(queue.mutex);
        calls.swap(queue.calls);
    }
    for (auto& call : calls) {
        Guarded("a call handed to the main thread", nullptr, call);
        call = nullptr;  // frees what this function holds, before the next one runs
    }
}

Pending::Pending() { pending.fetch_add(1, std::memory_order_relaxed); }
Pending::~Pending() { pending.fetch_sub(1, std::memory_order_relaxed); }
bool Pending::Any() { return pending.load(std::memory_order_relaxed) > 0; }

}  // namespace MainQueue

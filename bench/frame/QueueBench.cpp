// The game's lock-free queue, with one writer and one reader, compared with the queues of libraries.
#include <benchmark/benchmark.h>

#include <concurrentqueue/concurrentqueue.h>
#include <boost/lockfree/queue.hpp>
#include <boost/lockfree/spsc_queue.hpp>

#include <thread>

#include "frame/data/LockfreeQueue.h"

namespace {

// Sends two million numbered entries from one thread to another through four queues and compares
// the speed. Ours, OnePair, ManyThreads and Blocks give the queues the same Put and Take, both of
// which return false instead of waiting, so Pass can be one template for all. A side that gets
// false yields and tries again.
constexpr int Depth = 512, Count = 2'000'000;

// As large as one entry of a play record.
struct Entry {
    int64_t number = 0;
    int64_t rest[4]{};
};

struct Ours {
    Ovra::JobQueueSystem::LockfreeQueue<Entry> queue{Depth};
    bool Put(const Entry& entry) { return queue.TryEnqueue(entry); }
    bool Take(Entry& entry) { return queue.TryDequeue(entry); }
};
struct OnePair {
    // This ring has one slot more than its capacity, so 511 gives 512 slots.
    boost::lockfree::spsc_queue<Entry, boost::lockfree::capacity<Depth - 1>> queue;
    bool Put(const Entry& entry) { return queue.push(entry); }
    bool Take(Entry& entry) { return queue.pop(entry); }
};
struct ManyThreads {
    // This queue requires entries that can be copied and destroyed trivially, so Entry must not
    // gain members such as strings.
    boost::lockfree::queue<Entry, boost::lockfree::capacity<Depth - 1>> queue;
    bool Put(const Entry& entry) { return queue.push(entry); }
    bool Take(Entry& entry) { return queue.pop(entry); }
};
struct Blocks {
    moodycamel::ConcurrentQueue<Entry> queue{Depth};
    bool Put(const Entry& entry) { return queue.try_enqueue(entry); }
    bool Take(Entry& entry) { return queue.try_dequeue(entry); }
};

template <class Queue>
void Pass(benchmark::State& state) {
    for (auto _ : state) {
        Queue queue;
        std::thread reader([&] {
            Entry entry;
            for (int64_t next = 0; next < Count;) {
                // Counts an entry only if it is the next expected number. A lost or misplaced
                // entry would keep the loop from ending.
                if (queue.Take(entry)) next += entry.number == next;
                else std::this_thread::yield();
            }
        });
        for (Entry entry; entry.number < Count;) {
            // The number rises only after a successful Put, so a refused entry is offered again
            // unchanged.
            if (queue.Put(entry)) ++entry.number;
            else std::this_thread::yield();
        }
        // The reader uses the queue by reference, so it must end before the queue is destroyed.
        reader.join();
    }
    state.SetItemsProcessed(state.iterations() * Count);
}

// Real time is used because the work is shared by two threads.
BENCHMARK(Pass<Ours>)->UseRealTime()->Unit(benchmark::kMillisecond);
BENCHMARK(Pass<OnePair>)->UseRealTime()->Unit(benchmark::kMillisecond);
BENCHMARK(Pass<ManyThreads>)->UseRealTime()->Unit(benchmark::kMillisecond);
BENCHMARK(Pass<Blocks>)->UseRealTime()->Unit(benchmark::kMillisecond);

}  // namespace

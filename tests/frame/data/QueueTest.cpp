// Queues between threads. After a change, run these tests with the preset tsan, too.
#include <gtest/gtest.h>

#include <array>
#include <memory>

#include "frame/data/JobQueue.h"

using namespace Ovra::JobQueueSystem;

// Depth 2 holds a single value and depth 512 holds 511. A full queue refuses a value, and an empty
// one gives none.
TEST(LockfreeQueue, HoldsOneLessThanItsDepthInOrder) {
    for (int depth : {2, 3, 512}) {
        LockfreeQueue<int> queue(depth);
        int value = 5;
        EXPECT_FALSE(queue.TryDequeue(value));
        // A failed TryDequeue doesn't leave the variable alone: the 5 becomes 0.
        EXPECT_EQ(value, 0);
        // The numbers written and read so far. Their difference is how many values the queue
        // holds, and out is the value due next.
        int in = 0, out = 0;
        // Three rounds of filling and emptying write more values than the depth, so places must be
        // used again without mixing up the order.
        for (int lap = 0; lap < 3; ++lap) {
            while (queue.TryEnqueue(in)) ++in;
            EXPECT_EQ(in - out, depth - 1);
            ASSERT_TRUE(queue.TryDequeue(value));
            EXPECT_EQ(value, out++);
            // Taking one value makes room for exactly one more, so the next attempt fails again.
            EXPECT_TRUE(queue.TryEnqueue(in++));
            EXPECT_FALSE(queue.TryEnqueue(-1));
            while (queue.TryDequeue(value)) EXPECT_EQ(value, out++);
            EXPECT_EQ(in, out);
        }
    }
}

TEST(LockfreeQueue, LosesAndDoublesNothingAmongManyThreads) {
    // The number is read back through the pointer, so a value that is handed over half written or
    // released too early would show.
    struct Value {
        int writer = 0, number = 0;
        std::shared_ptr<int> owned;
    };
    constexpr int Writers = 3, Readers = 3;
    for (const auto& [depth, count] : {std::pair{2, 1000}, std::pair{3, 2000}, std::pair{512, 20'000}}) {
        LockfreeQueue<Value> queue(depth);
        // Counts the values still to be read by all readers together. An empty queue is no sign of
        // the end, since the writers may just be slower.
        std::atomic<int> left{Writers * count};
        // Indexed by reader, then by writer. Each reader fills only its own part, so the lists
        // need no lock, and they are compared after all threads have joined.
        std::array<std::array<std::vector<int>, Writers>, Readers> seen;
        std::vector<std::thread> threads;
        // Each thread gets a copy of the writer's number, because the loop variable changes while
        // the threads already run.
        for (int writer = 0; writer < Writers; ++writer)
            threads.emplace_back([&, writer, count = count] {
                for (int i = 0; i < count; ++i)
                    while (!queue.TryEnqueue({writer, i, std::make_shared<int>(i)})) std::this_thread::yield();
            });
        for (auto& mine : seen)
            threads.emplace_back([&] {
                for (Value value; left > 0;) {
                    if (!queue.TryDequeue(value)) {
                        std::this_thread::yield();
                        continue;
                    }
                    --left;
                    mine[value.writer].push_back(*value.owned);
                }
            });
        for (std::thread& thread : threads) thread.join();

        // Joins what the readers got from one writer. Sorted, it must be 0 to count - 1: a gap is
        // a lost value, a repetition a doubled one.
        for (int writer = 0; writer < Writers; ++writer) {
            std::vector<int> all;
            for (const auto& mine : seen) {
                EXPECT_TRUE(std::ranges::is_sorted(mine[writer]));  // each reader sees a writer's values in order
                all.insert(all.end(), mine[writer].begin(), mine[writer].end());
            }
            std::ranges::sort(all);
            // Must hold before the loop below, which would otherwise read past the end.
            ASSERT_EQ(all.size(), size_t(count)) << depth;
            for (int i = 0; i < count; ++i) ASSERT_EQ(all[i], i);
        }
    }
}

namespace {
// Counts its steps, and those that ran on the wrong thread.
struct Steps : ParallelJob {
    explicit Steps(int count) : count(count) {}
    // Even steps belong to a worker and odd ones to the main thread. Returning true asks for
    // another step: with a count of 3, steps 0, 1 and 2 run on a worker, the main thread and a
    // worker.
    bool Proc() override {
        const bool isMain = std::this_thread::get_id() == mainThread;
        if (isMain != (procStep % 2 == 1)) ++strays;
        ++done;
        return procStep + 1 < count;
    }
    const int count;
    // Needs no atomic, as the steps of one job run one after another.
    int done = 0;
    // Atomic, because jobs on several workers may add to it at the same time.
    static inline std::atomic<int> strays{0};
    // Must be set before the first job is enqueued, since workers read it without a lock.
    static inline std::thread::id mainThread;
};
}  // namespace

TEST(JobQueue, StepsAlternateBetweenWorkersAndTheMainThread) {
    Steps::mainThread = std::this_thread::get_id();
    Steps::strays = 0;
    // Small queues may both be full. Even then, the workers and the main thread must not wait for each other for ever.
    for (const auto& [workers, depth, jobs] : {std::array{1, 2, 100}, std::array{3, 2, 300}, std::array{3, 64, 3000}}) {
        JobQueue queue(workers, depth, "jobs");
        std::vector<std::shared_ptr<Steps>> all;
        // The jobs have one to four steps in turn, so some end on a worker and others on the main
        // thread.
        for (int i = 0; i < jobs; ++i) queue.Enqueue(all.emplace_back(std::make_shared<Steps>(1 + i % 4)));
        // The main thread has to run its own steps while it waits here, or jobs of more than one
        // step could never end.
        queue.WaitAllJobComplete();
        EXPECT_EQ(queue.NumberOfQueueingJob(), 0);
        for (const auto& job : all) ASSERT_EQ(job->done, job->count);
        EXPECT_TRUE(queue.CheckAllJobComplete());
    }
    EXPECT_EQ(Steps::strays, 0);
}

TEST(JobQueue, JobsMayBringFurtherOnes) {
    // Enqueues its children while it runs on a worker. They must count as open before the parent
    // is done, or the wait could end too early.
    struct Parent : ParallelJob {
        bool Proc() override {
            for (auto& child : children) jobQueue->Enqueue(child = std::make_shared<Steps>(3));
            return false;
        }
        std::array<std::shared_ptr<Steps>, 2> children;
    };
    Steps::mainThread = std::this_thread::get_id();
    JobQueue queue(3, 256, "jobs");
    std::vector<std::shared_ptr<Parent>> parents;
    for (int i = 0; i < 100; ++i) queue.Enqueue(parents.emplace_back(std::make_shared<Parent>()));
    queue.WaitAllJobComplete();
    for (const auto& parent : parents)
        for (const auto& child : parent->children) ASSERT_EQ(child->done, 3);
}

TEST(JobQueue, EndsWithJobsLeft) {
    Steps::mainThread = std::this_thread::get_id();
    JobQueue queue(2, 2, "jobs");
    // A queue of this depth is full long before the hundredth job, so Enqueue has to get past that
    // without a call to WaitAllJobComplete.
    for (int i = 0; i < 100; ++i) queue.Enqueue(std::make_shared<Steps>(2));
    queue.Finish();  // steps that still wait for the main thread never run
    EXPECT_GT(queue.NumberOfQueueingJob(), 0);
    // A second Finish must return, too, although jobs are left.
    queue.Finish();
}

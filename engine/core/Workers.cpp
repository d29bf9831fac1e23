/*
 * Runs queued jobs on a few threads and reports their ends through the main queue. Start queues a
 * job and may add a thread; Pool::Loop takes it out and runs it without holding the lock. Wait may
 * run a job itself, so Claim decides which thread calls the function. Deliver then marks the job
 * as done.
 */
#include "engine/core/Workers.h"

#include <algorithm>
#include <condition_variable>
#include <deque>
#include <mutex>
#include <string>
#include <thread>
#include <vector>

#include "engine/core/Log.h"

namespace Workers {

struct Pool {
    std::mutex mutex;
    std::condition_variable wake;
    std::deque<std::shared_ptr<Job>> jobs;
    std::vector<std::thread> threads;
    bool ending = false;

    static Pool& Get() {
        static auto& pool = *new Pool;  // never destroyed: its threads may outlive static objects
        return pool;
    }

    void Loop() {
        std::unique_lock lock(mutex);
        for (;;) {
            wake.wait(lock, [&] { return ending || !jobs.empty(); });
            // Jobs still queued when ending is set are run first; a thread leaves once the queue
            // is empty.
            if (jobs.empty()) return;
            auto job = std::move(jobs.front());
            jobs.pop_front();
            lock.unlock();
            if (job->Claim()) {
                job->Finish();
                MainQueue::Post([job = std::move(job)] {
                    job->Deliver();
                    // Another owner can still get the error from RaiseError, so it is logged if
                    // this closure is the last owner.
                    if (job.use_count() > 1 || job->errorSeen_) return;
                    try {
                        job->RaiseError();
                    } catch (const std::exception& error) {
                        Log::Error(std::string("error in a background job: ") + error.what());
                    }
                });
            }
            // Let go before locking, so that a job's destructor doesn't run under the mutex.
            job.reset();
            lock.lock();
        }
    }
};

void Job::Finish() {
    try {
        Call();
    } catch (...) {
        error_ = std::current_exception();
    }
    finished_ = true;
    finished_.notify_all();
}

void Job::Deliver() {
    // Wait and the posted closure both come here; the first one does the work.
    if (done_.exchange(true)) return;
    pending_.reset();
}

void Job::Wait() {
    if (done_) return;
    if (Claim()) Finish();
    finished_.wait(false);
    Deliver();
}

void Job::RaiseError() {
    errorSeen_ = true;
    if (error_) std::rethrow_exception(error_);
}

void Start(std::shared_ptr<Job> job) {
    Pool& pool = Pool::Get();
    std::lock_guard lock(pool.mutex);
    pool.jobs.push_back(std::move(job));
    // hardware_concurrency may give 0, which becomes 2.
    const size_t most = std::clamp(std::thread::hardware_concurrency(), 2u, 8u);
    if (pool.threads.size() < most && !pool.ending) pool.threads.emplace_back(&Pool::Loop, &pool);
    pool.wake.notify_one();
}

void Finish() {
    Pool& pool = Pool::Get();
    std::vector<std::thread> threads;
    {
        std::lock_guard lock(pool.mutex);
        pool.ending = true;
        // Joined outside the lock, which the threads need to finish.
        threads.swap(pool.threads);
    }
    pool.wake.notify_all();
    for (auto& thread : threads) thread.join();
    std::lock_guard lock(pool.mutex);
    pool.ending = false;
}

}  // namespace Workers

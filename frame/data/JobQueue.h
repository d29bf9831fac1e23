// Jobs whose steps run in turn on worker threads and on the main thread.
#pragma once
#include <atomic>
#include <deque>
#include <memory>
#include <string>
#include <thread>
#include <vector>

#include "frame/data/LockfreeQueue.h"

namespace Ovra::JobQueueSystem {

class JobQueue;

class ParallelJob {
public:
    static constexpr int CommandFinish = 1;
    virtual ~ParallelJob() = default;

    JobQueue* jobQueue = nullptr;
    std::atomic<int> command{0};  // 0: a job; CommandFinish: ends the worker that takes it
    int procStep = 0;             // index of the present step: even ones run on a worker, odd ones on the main thread

    virtual bool Proc() = 0;  // runs a step; true if another one follows
};

// Carries a command to a worker instead of work.
class CommandJob : public ParallelJob {
public:
    explicit CommandJob(int id) { command = id; }
    bool Proc() override { return false; }
};

// Create and use it on the main thread. Jobs may also call Enqueue on worker threads.
class JobQueue {
public:
    using Job = std::shared_ptr<ParallelJob>;

    JobQueue(int numberOfThread, int depthOfQueue, std::string name);
    ~JobQueue() { Finish(); }

    void Enqueue(Job job);
    void WaitAllJobComplete();
    bool CheckAllJobComplete();  // runs the main thread's steps that are due; true when no job is left
    int NumberOfQueueingJob() const { return numberOfRemainingJobs_; }

    void WakeUp(uint64_t bitMask);  // bit n is for the workers whose number modulo 64 is n
    void WakeUpAll() { WakeUp(~uint64_t{0}); }
    void Finish();  // ends the workers, after the steps that are queued for them

private:
    // Wait blocks until Set has been called, then resets the signal.
    struct Signal {
        std::atomic<bool> isSet{false};
        void Set();
        void Wait();
    };

    void ThreadProc(int number);
    void PassToWorkers(Job job);
    bool TakeMainStep(Job& job);
    bool RunMainStep();
    void Complete();

    LockfreeQueue<Job> queueForParallel_, queueForMain_;
    const std::thread::id mainThread_ = std::this_thread::get_id();
    std::deque<Job> takenForMain_;  // jobs moved out of queueForMain_ to make room for the workers; only the main thread uses it
    std::vector<std::thread> threads_;
    std::vector<Signal> waitingJobEvents_;
    Signal waitingJobCompleteEvent_;
    std::atomic<int> numberOfRemainingJobs_{0}, numberOfWorkers_{0};
};

}  // namespace Ovra::JobQueueSystem

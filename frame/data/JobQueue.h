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
    std::atomic<int> command{0};  // 0 for a job
    int procStep = 0;             // how many steps it has passed: even ones run on a worker, odd ones on the main thread

    virtual bool Proc() = 0;  // true when there is another step, on the other side
};

// Not work, but an order to a worker.
class CommandJob : public ParallelJob {
public:
    explicit CommandJob(int id) { command = id; }
    bool Proc() override { return false; }
};

// Belongs to the thread that makes it, the main thread; jobs may call Enqueue from their workers, too.
class JobQueue {
public:
    using Job = std::shared_ptr<ParallelJob>;

    JobQueue(int numberOfThread, int depthOfQueue, std::string name);
    ~JobQueue() { Finish(); }

    void Enqueue(Job job);
    void WaitAllJobComplete();
    bool CheckAllJobComplete();  // runs the main thread's steps that are due; true when no job is left
    int NumberOfQueueingJob() const { return numberOfRemainingJobs_; }

    void WakeUp(uint64_t bitMask);  // by the number of the worker modulo 64
    void WakeUpAll() { WakeUp(~uint64_t{0}); }
    void Finish();  // after what is queued for the workers

private:
    // Lets one waiting thread through for each time it was set.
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
    std::deque<Job> takenForMain_;  // out of a full queue, so that workers could go on; the main thread's alone
    std::vector<std::thread> threads_;
    std::vector<Signal> waitingJobEvents_;
    Signal waitingJobCompleteEvent_;
    std::atomic<int> numberOfRemainingJobs_{0}, numberOfWorkers_{0};
};

}  // namespace Ovra::JobQueueSystem

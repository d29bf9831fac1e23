/*
 * Moves jobs back and forth between workers and the main thread until their Proc returns false.
 * Workers take them from queueForParallel_ and hand the next step over through queueForMain_;
 * RunMainStep runs it and passes the job back. The main thread's steps run only inside
 * CheckAllJobComplete or WaitAllJobComplete, so a job with such a step can't end without these
 * calls.
 */
#include "frame/data/JobQueue.h"

#include <pthread.h>

#include "engine/core/Format.h"
#include "engine/core/Log.h"

namespace Ovra::JobQueueSystem {

// The flag stays set until a Wait takes it, so a Set that comes just before the Wait isn't lost.
// Several Sets can merge into one, so whoever wakes must look through the whole queue.
void JobQueue::Signal::Set() {
    isSet = true;
    isSet.notify_one();
}

void JobQueue::Signal::Wait() {
    while (!isSet.exchange(false)) isSet.wait(false);
}

JobQueue::JobQueue(int numberOfThread, int depthOfQueue, std::string name)
    : queueForParallel_(depthOfQueue), queueForMain_(depthOfQueue), waitingJobEvents_(numberOfThread), numberOfWorkers_(numberOfThread) {
    for (int i = 0; i < numberOfThread; ++i) {
        threads_.emplace_back([this, i] { ThreadProc(i); });
        // Linux allows 15 bytes plus the terminator and rejects longer names.
        pthread_setname_np(threads_.back().native_handle(), name.substr(0, 15).c_str());
    }
}

void JobQueue::ThreadProc(int number) {
    while (true) {
        Job job;
        if (!queueForParallel_.TryDequeue(job)) {
            waitingJobEvents_[number].Wait();
            continue;
        }
        if (job->command == ParallelJob::CommandFinish) break;
        if (!job->Proc()) {
            Complete();
            continue;
        }
        while (!queueForMain_.TryEnqueue(job)) std::this_thread::yield();
        waitingJobCompleteEvent_.Set();
    }
    Log::Info(Format("Thread {0} is finished.", number));
    --numberOfWorkers_;
    waitingJobCompleteEvent_.Set();
}

void JobQueue::Complete() {
    if (--numberOfRemainingJobs_ == 0) waitingJobCompleteEvent_.Set();
}

void JobQueue::Enqueue(Job job) {
    // Counted before the hand-over, or a quick worker could complete the job first and bring the
    // count below zero.
    ++numberOfRemainingJobs_;
    job->jobQueue = this;
    job->procStep = 0;
    PassToWorkers(std::move(job));
}

// All workers may be waiting for room in queueForMain_. So the main thread empties it while it waits for room in queueForParallel_.
void JobQueue::PassToWorkers(Job job) {
    while (!queueForParallel_.TryEnqueue(job)) {
        Job other;
        if (std::this_thread::get_id() == mainThread_ && queueForMain_.TryDequeue(other)) takenForMain_.push_back(std::move(other));
        else std::this_thread::yield();
    }
    WakeUpAll();
}

bool JobQueue::TakeMainStep(Job& job) {
    // Jobs set aside left queueForMain_ earlier, so they go first.
    if (takenForMain_.empty()) return queueForMain_.TryDequeue(job);
    job = std::move(takenForMain_.front());
    takenForMain_.pop_front();
    return true;
}

bool JobQueue::RunMainStep() {
    Job job;
    if (!TakeMainStep(job)) return false;
    // After step 0 on a worker, Proc runs here as step 1, and the job goes back as step 2.
    ++job->procStep;
    if (job->Proc()) {
        ++job->procStep;
        PassToWorkers(std::move(job));
    } else {
        Complete();
    }
    return true;
}

void JobQueue::WaitAllJobComplete() {
    while (!CheckAllJobComplete()) waitingJobCompleteEvent_.Wait();
}

bool JobQueue::CheckAllJobComplete() {
    while (RunMainStep()) {}
    return numberOfRemainingJobs_ == 0;
}

void JobQueue::WakeUp(uint64_t bitMask) {
    for (size_t i = 0; i < waitingJobEvents_.size(); ++i)
        if (bitMask >> i % 64 & 1) waitingJobEvents_[i].Set();
}

void JobQueue::Finish() {
    // One command per worker, as each ends at the first it takes. They line up behind earlier jobs
    // and don't count as remaining.
    for (size_t i = 0; i < threads_.size(); ++i) PassToWorkers(std::make_shared<CommandJob>(ParallelJob::CommandFinish));
    while (numberOfWorkers_ > 0) {
        // Workers may be waiting for room in this queue; emptying it lets them reach their
        // command. The steps are set aside, not run.
        for (Job job; queueForMain_.TryDequeue(job);) takenForMain_.push_back(std::move(job));
        waitingJobCompleteEvent_.Wait();
    }
    for (std::thread& thread : threads_) thread.join();
    threads_.clear();
}

}  // namespace Ovra::JobQueueSystem

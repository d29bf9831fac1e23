#include "frame/data/JobQueue.h"

#include <pthread.h>

#include "engine/core/Format.h"
#include "engine/core/Log.h"

namespace Ovra::JobQueueSystem {

void JobQueue::Signal::Set() {
    isSet = true;
    isSet.notify_one();
}

void JobQueue::Signal::Wait() {
    while (!isSet.exchange(false)) isSet.wait(false);
}

JobQueue::JobQueue(int numberOfThread, int depthOfQueue, std::string name)
    : m_queueForParallel(depthOfQueue), m_queueForMain(depthOfQueue), m_waitingJobEvents(numberOfThread),
      m_numberOfWorkers(numberOfThread) {
    for (int i = 0; i < numberOfThread; ++i) {
        m_threads.emplace_back([this, i] { ThreadProc(i); });
        pthread_setname_np(m_threads.back().native_handle(), name.substr(0, 15).c_str());
    }
}

void JobQueue::ThreadProc(int number) {
    while (true) {
        Job job;
        if (!m_queueForParallel.TryDequeue(job)) {
            m_waitingJobEvents[number].Wait();
            continue;
        }
        if (job->command == ParallelJob::CommandFinish) break;
        if (!job->Proc()) {
            Complete();
            continue;
        }
        while (!m_queueForMain.TryEnqueue(job)) std::this_thread::yield();
        m_waitingJobCompleteEvent.Set();
    }
    Log::Info(Format("Thread {0} is finished.", number));
    --m_numberOfWorkers;
    m_waitingJobCompleteEvent.Set();
}

void JobQueue::Complete() {
    if (--m_numberOfRemainingJobs == 0) m_waitingJobCompleteEvent.Set();
}

void JobQueue::Enqueue(Job job) {
    ++m_numberOfRemainingJobs;
    job->jobQueue = this;
    job->procStep = 0;
    PassToWorkers(std::move(job));
}

// The workers may all be waiting for room in the main thread's queue: it is kept flowing.
void JobQueue::PassToWorkers(Job job) {
    while (!m_queueForParallel.TryEnqueue(job)) {
        Job other;
        if (std::this_thread::get_id() == m_mainThread && m_queueForMain.TryDequeue(other)) m_takenForMain.push_back(std::move(other));
        else std::this_thread::yield();
    }
    WakeUpAll();
}

bool JobQueue::TakeMainStep(Job& job) {
    if (m_takenForMain.empty()) return m_queueForMain.TryDequeue(job);
    job = std::move(m_takenForMain.front());
    m_takenForMain.pop_front();
    return true;
}

bool JobQueue::RunMainStep() {
    Job job;
    if (!TakeMainStep(job)) return false;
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
    while (!CheckAllJobComplete()) m_waitingJobCompleteEvent.Wait();
}

bool JobQueue::CheckAllJobComplete() {
    while (RunMainStep()) {}
    return m_numberOfRemainingJobs == 0;
}

void JobQueue::WakeUp(uint64_t bitMask) {
    for (size_t i = 0; i < m_waitingJobEvents.size(); ++i)
        if (bitMask >> i % 64 & 1) m_waitingJobEvents[i].Set();
}

void JobQueue::Finish() {
    for (size_t i = 0; i < m_threads.size(); ++i) PassToWorkers(std::make_shared<CommandJob>(ParallelJob::CommandFinish));
    while (m_numberOfWorkers > 0) {
        for (Job job; m_queueForMain.TryDequeue(job);) m_takenForMain.push_back(std::move(job));
        m_waitingJobCompleteEvent.Wait();
    }
    for (std::thread& thread : m_threads) thread.join();
    m_threads.clear();
}

}  // namespace Ovra::JobQueueSystem

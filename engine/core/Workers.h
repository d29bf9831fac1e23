// Runs functions on other threads. The main thread gets the results in the frame's phase Results.
#pragma once
#include <atomic>
#include <exception>
#include <memory>
#include <optional>
#include <type_traits>

#include "engine/core/MainQueue.h"

namespace Workers {

// A function that waits for a thread, runs or has run.
class Job {
public:
    virtual ~Job() = default;
    bool IsDone() const { return done_; }
    void Wait();        // runs the function here if no thread has begun it, else waits for its end; IsDone is true afterwards
    void RaiseError();  // throws the function's exception, if any

protected:
    virtual void Call() = 0;

private:
    friend struct Pool;
    bool Claim() { return !claimed_.exchange(true); }
    void Finish();
    void Deliver();

    std::atomic<bool> claimed_{false}, finished_{false}, done_{false};
    bool errorSeen_ = false;
    std::exception_ptr error_;
    std::optional<MainQueue::Pending> pending_{std::in_place};
};

void Start(std::shared_ptr<Job> job);

template <class T>
class FunctionJob;

// The result of Run. A routine can await it; in Routine::RunToEnd, this blocks until the function has run.
// The function runs to its end, even if nobody keeps this object.
template <class T>
class Result {
public:
    Result() = default;
    explicit Result(std::shared_ptr<FunctionJob<T>> job) : job_(std::move(job)) {}

    bool IsDone() const { return job_->IsDone(); }
    void Wait() const { job_->Wait(); }

    // Waits if necessary, then gives the function's result or throws its exception.
    std::add_lvalue_reference_t<T> Get() const {
        job_->Wait();
        job_->RaiseError();
        if constexpr (!std::is_void_v<T>) return *job_->value;
    }
    explicit operator bool() const { return job_ != nullptr; }

private:
    std::shared_ptr<FunctionJob<T>> job_;
};

template <class T>
class FunctionJob : public Job {
public:
    std::optional<std::conditional_t<std::is_void_v<T>, bool, T>> value;
};

template <class Function>
auto Run(Function function) {
    using T = std::invoke_result_t<Function&>;
    struct Work : FunctionJob<T> {
        explicit Work(Function function) : function(std::move(function)) {}
        void Call() override {
            if constexpr (std::is_void_v<T>) (*function)();
            else this->value.emplace((*function)());
            function.reset();  // frees what it holds as soon as it has run
        }
        std::optional<Function> function;
    };
    auto job = std::make_shared<Work>(std::move(function));
    Start(job);
    return Result<T>(std::move(job));
}

// Runs the remaining functions and ends the threads. For the program's exit.
void Finish();

}  // namespace Workers

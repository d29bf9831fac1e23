// Something on its way from a file. Routines wait for it: co_await Resources::GetInBackground<Texture>(path).
#pragma once
#include <memory>

#include "engine/core/Object.h"

class LoadingWork {
public:
    virtual ~LoadingWork() = default;
    virtual void Wait() = 0;  // to the end, on the calling thread

    bool isDone = false;
    float progress = 0;
    Asset<Object> result;
};

template <class T>
class Loading {
public:
    Loading() = default;
    explicit Loading(std::shared_ptr<LoadingWork> work) : work_(std::move(work)) {}

    bool IsDone() const { return !work_ || work_->isDone; }
    float Progress() const { return IsDone() ? 1 : work_->progress; }
    void Wait() const {
        if (!IsDone()) work_->Wait();
    }
    // None when there is no such thing, or it is damaged; waits for it if need be.
    Asset<T> Get() const {
        Wait();
        return work_ ? Asset<T>(static_cast<T*>(work_->result.Held())) : nullptr;
    }
    explicit operator bool() const { return work_ != nullptr; }

private:
    std::shared_ptr<LoadingWork> work_;
};

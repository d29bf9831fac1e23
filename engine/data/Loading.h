// An asset that is being loaded. Routines can await it: co_await Resources::GetInBackground<Texture>(path).
#pragma once
#include <memory>

#include "engine/core/Object.h"

class LoadingWork {
public:
    virtual ~LoadingWork() = default;
    virtual void Wait() = 0;  // blocks until the work is done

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
    // Waits for the end if necessary. Null when the asset is missing or damaged.
    Asset<T> Get() const {
        Wait();
        return work_ ? Asset<T>(static_cast<T*>(work_->result.Held())) : nullptr;
    }
    explicit operator bool() const { return work_ != nullptr; }

private:
    std::shared_ptr<LoadingWork> work_;
};

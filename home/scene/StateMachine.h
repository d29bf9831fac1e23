// Runs one of several states, which have ids. A requested change happens in the next Update.
#pragma once
#include <map>
#include <memory>

#include "engine/core/FrameTime.h"

namespace Ovra::Lumeth::Home {

class StateBase {
public:
    virtual ~StateBase() = default;
    virtual void Start() {}
    virtual void Update() {}
    virtual void End() {}

    float stateTime = 0;  // seconds since its start
};

template <class T>
class StateMachine {
public:
    // A key that is running or requested must not be added again: current_ and requested_ are
    // plain pointers into the table, and replacing the entry destroys the state they point to.
    void Add(T key, std::unique_ptr<StateBase> state) { stateTable_[key] = std::move(state); }
    T GetCurrentState() const { return currentState_; }
    size_t GetResistedStateNumber() const { return stateTable_.size(); }
    float GetCurrentStateProgressTime() const { return current_ ? current_->stateTime : 0; }
    // An unknown id cancels an earlier request.
    void RequestChangeState(T key) {
        const auto found = stateTable_.find(key);
        requested_ = found == stateTable_.end() ? nullptr : found->second.get();
        requestedState_ = key;
    }

    void Update() {
        if (current_) current_->stateTime += FrameTime::Delta();
        // The request is taken before End and Start run, so a change requested inside either of
        // them, or in the state's own Update, waits for the next call.
        if (StateBase* next = std::exchange(requested_, nullptr)) {
            if (current_) current_->End();
            current_ = next;
            currentState_ = requestedState_;
            current_->Start();
            // Reset after Start, so the new state's first Update sees 0, even if it has run
            // before.
            current_->stateTime = 0;
        }
        if (current_) current_->Update();
    }
    // Drops the states without calling End on the running one.
    void Exit() {
        current_ = requested_ = nullptr;
        currentState_ = T();
        stateTable_.clear();
    }

private:
    std::map<T, std::unique_ptr<StateBase>> stateTable_;
    StateBase *current_ = nullptr, *requested_ = nullptr;
    T currentState_ = T(), requestedState_ = T();
};

}  // namespace Ovra::Lumeth::Home

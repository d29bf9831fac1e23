// States by their ids. A change that is asked for happens at the next step.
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
    void Add(T key, std::unique_ptr<StateBase> state) { stateTable[key] = std::move(state); }
    T GetCurrentState() const { return currentState; }
    size_t GetResistedStateNumber() const { return stateTable.size(); }
    float GetCurrentStateProgressTime() const { return current ? current->stateTime : 0; }
    // An unknown one takes back what was asked for before.
    void RequestChangeState(T key) {
        const auto found = stateTable.find(key);
        requested = found == stateTable.end() ? nullptr : found->second.get();
        requestedState = key;
    }

    void Update() {
        if (current) current->stateTime += FrameTime::Delta();
        if (StateBase* next = std::exchange(requested, nullptr)) {
            if (current) current->End();
            current = next;
            currentState = requestedState;
            current->Start();
            current->stateTime = 0;
        }
        if (current) current->Update();
    }
    void Exit() {
        current = requested = nullptr;
        currentState = T();
        stateTable.clear();
    }

private:
    std::map<T, std::unique_ptr<StateBase>> stateTable;
    StateBase *current = nullptr, *requested = nullptr;
    T currentState = T(), requestedState = T();
};

}  // namespace Ovra::Lumeth::Home

// Notifies one listener when the system interrupts the sound output and when it returns it.
#pragma once
#include <functional>

#include "engine/core/SceneBehaviour.h"

namespace Sonex {

class TavicInterruptWatcher : public SceneBehaviour {
    COMPONENT(TavicInterruptWatcher, SceneBehaviour)
public:
    bool IsSoundStoppedPrev = false;
    std::function<void()> OnStopped, OnResumed;

    void Clear();
    void AddOnStopped(std::function<void()> action) { OnStopped = std::move(action); }
    void AddOnResumed(std::function<void()> action) { OnResumed = std::move(action); }

    void OnStep() override;
};

}  // namespace Sonex

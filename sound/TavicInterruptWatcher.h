// Notifies one listener when the sound output is lost, and when it is back or replaced by a silent one.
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

// Base of the stories' components that exist only once. A second instance removes itself.
#pragma once
#include "ui/core/SceneBehaviourSingleton.h"

namespace Ovra {

template <class T>
class ADVSingletonSceneBehaviour : public Vyxo::SceneBehaviourSingleton<T> {
public:
    void OnWake() override {
        if (this->Instance() != this) DestroyNow(static_cast<SceneBehaviour*>(this));
    }
};

}  // namespace Ovra

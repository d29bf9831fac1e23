// Components of which the story scene holds one. A second one removes itself.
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

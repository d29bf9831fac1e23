// "Touch to go on", for screens that wait for a touch. It appears when the screen has waited for 1.2 seconds.
#pragma once
#include "engine/core/SceneBehaviour.h"

namespace Ovra {

class TouchHint : public SceneBehaviour {
    COMPONENT(TouchHint, SceneBehaviour)
public:
    bool IsWaiting = false;  // set by the screen

    void OnStep() override;

private:
    float waited_ = 0;  // seconds
};

}  // namespace Ovra

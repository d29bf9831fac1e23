// The hall around a stage: its object holds the seats.
#pragma once
#include "engine/core/SceneBehaviour.h"

namespace Ovra::Live {

class BGBake : public SceneBehaviour {
    COMPONENT(BGBake, SceneBehaviour)
public:
    static inline Ref<BGBake> bgbake;

    void OnWake() override { bgbake = this; }
};

}  // namespace Ovra::Live

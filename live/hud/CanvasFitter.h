// Makes a panel fill its canvas, whatever its position, rotation and scale were.
#pragma once
#include "engine/core/SceneBehaviour.h"

namespace Ovra::Live {

class CanvasFitter : public SceneBehaviour {
    COMPONENT(CanvasFitter, SceneBehaviour)
public:
    void UpdateRect();
    void OnWake() override { UpdateRect(); }
};

}  // namespace Ovra::Live

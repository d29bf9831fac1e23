// Lays a panel over its canvas, however it stood before.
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

// Fades distant objects into the fog's colour.
#pragma once
#include "engine/core/SceneBehaviour.h"

namespace Fog {
bool IsOn();
void SetOn(bool on);
Color FogColor();
void Set(const Color& color, float start, float end);
float Start();
float End();
}  // namespace Fog

// A scene's own fog: set when this component is enabled, switched off when it is disabled.
class SceneFog : public SceneBehaviour {
    COMPONENT(SceneFog, SceneBehaviour)
public:
    bool isOn = true;
    Color color{0.5f, 0.5f, 0.5f, 1};
    float start = 0, end = 300;

    void OnEnabled() override;
    void OnDisabled() override;
};

/*
 * Keeps one fog for the whole program, which a SceneFog overwrites when enabled and
 * Graphics::SetView passes to the shaders.
 */
#include "engine/draw/Fog.h"

DESCRIBE(SceneFog, FIELDS(isOn, color, start, end))

namespace Fog {
namespace {
bool isOn = false;
Color fogColor(0.5f, 0.5f, 0.5f, 1);
float start = 0, end = 300;
}  // namespace

bool IsOn() { return isOn; }
void SetOn(bool on) { isOn = on; }
Color FogColor() { return fogColor; }
void Set(const Color& color, float from, float to) { fogColor = color, start = from, end = to; }
float Start() { return start; }
float End() { return end; }

}  // namespace Fog

void SceneFog::OnEnabled() {
    // Copied once: later changes to the component's fields wait for the next OnEnabled.
    Fog::Set(color, start, end);
    Fog::SetOn(isOn);
}

void SceneFog::OnDisabled() { Fog::SetOn(false); }

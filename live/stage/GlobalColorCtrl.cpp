/*
 * Sends the fade and scene colours to shader globals in each late step, and puts neutral factors
 * back when the instance held in gcol goes.
 */
#include "live/stage/GlobalColorCtrl.h"

#include "engine/core/SceneObject.h"

namespace Ovra::Live {

void GlobalColorCtrl::OnWake() {
    if (gcol) return Destroy(this);  // the first one wins
    gcol = this;
}

void GlobalColorCtrl::SetLumethColor(const Color& col) {
    lumethColor = col;
    _lumethColor = col;
}

void GlobalColorCtrl::ClearDirtyToAllProperties() {
    _lumethColor.Reset();
    idol_light_vector.is_dirty = idol_override_color.is_dirty = false;
}

void GlobalColorCtrl::OnLateStep() {
    // Grey 0.5 becomes the factor 1, so a fade of 0.25 with a scene of 0.5 gives 0.5 * 1 = 0.5.
    const auto doubled = [](const Color& c) { return Vector4{2 * c.r, 2 * c.g, 2 * c.b, 1}; };
    const Vector4 fade = doubled(fadeColor), scene = doubled(lumethColor);
    Shader::SetGlobal("_FadeColor", fadeColor);
    Shader::SetGlobal("_FadeColV", fade);
    Shader::SetGlobal("_LumethColor", lumethColor);
    Shader::SetGlobal("_LumethColV", scene);
    Shader::SetGlobal("_FadeLumethColV", Vector4{fade.x * scene.x, fade.y * scene.y, fade.z * scene.z, 1});
}

void GlobalColorCtrl::OnDestroyed() {
    // A duplicate that OnWake destroyed must not reset what the first one still sets.
    if (gcol != this) return;
    for (const char* name : {"_FadeColV", "_LumethColV", "_FadeLumethColV"}) Shader::SetGlobal(name, Vector4{1, 1, 1, 1});
}

}  // namespace Ovra::Live

DESCRIBE(Ovra::Live::GlobalColorCtrl, FIELDS(fadeColor, lumethColor, useIdolColors, _Outline, _OutlineZadj, _OutlineFov))

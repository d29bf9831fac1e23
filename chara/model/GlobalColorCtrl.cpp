#include "chara/model/GlobalColorCtrl.h"

#include <algorithm>
#include <cmath>

#include "chara/model/GlobalColorSub.h"
#include "engine/core/Maths.h"
#include "engine/core/Scenes.h"
#include "engine/core/Strings.h"
#include "engine/draw/Camera.h"
#include "frame/data/SequenceManager.h"

namespace Ovra::Live {

namespace {

const NameId id_FadeColor("_FadeColor"), id_FadeColV("_FadeColV"), id_LumethColor("_LumethColor"), id_LumethColV("_LumethColV"),
    id_FadeLumethColV("_FadeLumethColV");

constexpr int BeamQueue = 3001, SticksBehindQueue = 2990, SticksBeforeQueue = 3600;

}  // namespace

GlobalColorCtrl::~GlobalColorCtrl() = default;

void GlobalColorCtrl::OnWake() {
    if (gcol) return Destroy(this);  // a second one isn't needed
    gcol = this;
    const Scene* scene = Host()->InScene();
    isLiveScene_ = scene && Strings::Lower(scene->Name()).find("live") != std::string::npos;
    ready_ = true;
}

void GlobalColorCtrl::OnDestroyed() {
    if (gcol != this) return;
    gcol = nullptr;
    resetGlobalProps();
    cyaMats.clear();
    subs_.clear();
}

void GlobalColorCtrl::resetGlobalProps() {
    for (const NameId id : {id_FadeColor, id_LumethColor}) Shader::SetGlobal(id, Grey);
    for (const NameId id : {id_FadeColV, id_LumethColV, id_FadeLumethColV}) Shader::SetGlobal(id, Vector4{1, 1, 1, 1});
}

// ---- colours ----

void GlobalColorCtrl::SetLumethColor(const Color& col) {
    lumethColor = col;
    _lumethColor = col;
    onLumethColor();
}

Vector4 GlobalColorCtrl::IdolLight() {
    const IdolLightVector light = gcol ? gcol->idolLightVector_ : IdolLightVector();
    Vector3 direction = light.direction;
    if (light.from_left) direction.x = -direction.x;
    // In portrait, a live's camera is rolled, and so is the light. The mode is checked, as the portrait flag isn't reset after a live.
    const auto sequence = SequenceManager::Instance();
    if (sequence && sequence->GetCurrentMode() == SequenceManager::Mode::Live && sequence->IsCurrentLiveScreenPortrait())
        direction = {-direction.y, direction.x, direction.z};
    return {direction.x, direction.y, direction.z, gcol && gcol->isLiveScene_ ? 1.0f : 0.0f};
}

Color GlobalColorCtrl::SkinBias(const Color& skin) {
    const auto share = [](float own, float usual) { return Maths::Clamp01(own / usual * 0.5f); };
    return {share(skin.r, defaultLastSkin.r), share(skin.g, defaultLastSkin.g), share(skin.b, defaultLastSkin.b)};
}

void GlobalColorCtrl::ClearDirtyToAllProperties() {
    _lumethColor.Reset();
    idolLightVector_.is_dirty = idolOverrideColor_.is_dirty = false;
}

void GlobalColorCtrl::ApplyColorReal() {
    for (const auto& sub : subs_) sub->ApplyColor();
}

void GlobalColorCtrl::setRenderQueue(std::string_view oname, Material& mat) {
    if (oname.starts_with("lt_glow_beam") || oname.starts_with("lt_glow_gobo")) mat.SetQueue(BeamQueue);
}

// Seen from the stage, glow sticks are behind other transparent objects, so they are drawn first; seen from the hall, they are drawn last.
void GlobalColorCtrl::OrderSticks(const Camera& camera) {
    const int queue = camera.Place().Forward().z >= 0 ? SticksBehindQueue : SticksBeforeQueue;
    for (const Ref<Material>& material : cyaMats)
        if (material) material->SetQueue(queue);
}

void GlobalColorCtrl::OnLateStep() {
    if (std::exchange(applyColorReq_, 0) != 0) ApplyColorReal();
    const auto doubled = [](const Color& c) { return Vector4{2 * c.r, 2 * c.g, 2 * c.b, 1}; };
    const Vector4 fade = doubled(fadeColor), scene = doubled(lumethColor);
    Shader::SetGlobal(id_FadeColor, fadeColor);
    Shader::SetGlobal(id_FadeColV, fade);
    Shader::SetGlobal(id_LumethColor, lumethColor);
    Shader::SetGlobal(id_LumethColV, scene);
    Shader::SetGlobal(id_FadeLumethColV, Vector4{fade.x * scene.x, fade.y * scene.y, fade.z * scene.z, 1});
}

// ---- registered objects ----

void GlobalColorCtrl::SetupObj(SceneObject* obj, ObjectKind kind, bool copyMaterialForce) {
    if (!ready_ || !obj) return;
    RemoveObj(obj);  // a new entry replaces an old one
    subs_.push_back(std::make_unique<GlobalColorSub>(*obj, kind == StageControl, copyMaterialForce));
}

// Copied materials aren't destroyed here: they exist as long as shapes use them.
void GlobalColorCtrl::RemoveObj(SceneObject* obj) {
    std::erase_if(subs_, [&](const auto& sub) { return !sub->Top() || sub->Top() == obj; });
}

}  // namespace Ovra::Live

DESCRIBE(Ovra::Live::GlobalColorCtrl, FIELDS(fadeColor, lumethColor))

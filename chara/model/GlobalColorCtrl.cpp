/*
 * Holds a scene's colours and passes them on in two ways: as global shader values, written every
 * frame, and through one GlobalColorSub per registered object, which writes them into that
 * object's materials. ApplyColor only notes a request, and OnLateStep then updates all registered
 * objects once, however many requests came. Outlines and skin aren't part of that request and have
 * functions of their own. One instance at a time is active, reached through gcol; the static
 * functions fall back on usual values while there is none.
 */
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

const NameId id_Colors("_Colors"), id_FadeColor("_FadeColor"), id_FadeColV("_FadeColV"), id_LumethColor("_LumethColor"), id_LumethColV("_LumethColV"),
    id_FadeLumethColV("_FadeLumethColV"), id_Outline("_Outline"), id_OutlineZadj("_OutlineZadj"), id_TanFov("_TanFov");

constexpr int BeamQueue = 3001, SticksBehindQueue = 2990, SticksBeforeQueue = 3600;

}  // namespace

GlobalColorCtrl::~GlobalColorCtrl() = default;

void GlobalColorCtrl::OnWake() {
    if (gcol) return Destroy(this);  // a second one isn't needed
    gcol = this;
    const Scene* scene = Host()->InScene();
    // Decided by the scene's name alone, ignoring case. It makes idols use the colours of their
    // slots and sets w in IdolLight.
    isLiveScene_ = scene && Strings::Lower(scene->Name()).find("live") != std::string::npos;
    ready_ = true;
}

void GlobalColorCtrl::OnDestroyed() {
    // A surplus instance that OnWake destroyed ends here, so it can't reset the colours of the
    // active one.
    if (gcol != this) return;
    gcol = nullptr;
    resetGlobalProps();
    cyaMats.clear();
    // Gives the materials their original colours back. This works after gcol has been cleared,
    // because destroy() doesn't use it.
    for (const auto& sub : subs_) sub->destroy();
    spotLightMat = nullptr;
}

void GlobalColorCtrl::resetGlobalProps() {
    for (const NameId id : {id_FadeColor, id_LumethColor}) Shader::SetGlobal(id, Grey);
    // Twice Grey is 1, so these values match the neutral colours set above.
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
    // The mirroring must come before the turn for portrait, as the turn swaps the axes.
    if (light.from_left) direction.x = -direction.x;
    // In portrait, a live's camera is rolled, and so is the light. The mode is checked, as the portrait flag isn't reset after a live.
    const auto sequence = SequenceManager::Instance();
    if (sequence && sequence->GetCurrentMode() == SequenceManager::Mode::Live && sequence->IsCurrentLiveScreenPortrait())
        direction = {-direction.y, direction.x, direction.z};
    return {direction.x, direction.y, direction.z, gcol && gcol->isLiveScene_ ? 1.0f : 0.0f};
}

Color GlobalColorCtrl::SkinBias(const Color& skin) {
    // Equal values give 0.5, which is Grey. A red of 0.8 against the usual 1 gives 0.4, and a
    // value more than twice the usual one is cut off at 1.
    const auto share = [](float own, float usual) { return Maths::Clamp01(own / usual * 0.5f); };
    return {share(skin.r, defaultLastSkin.r), share(skin.g, defaultLastSkin.g), share(skin.b, defaultLastSkin.b)};
}

Vector2 GlobalColorCtrl::OutlineView() {
    constexpr Vector2 usual{1, 25};
    return gcol ? Vector2(gcol->_OutlineZadj, float(gcol->_OutlineFov)) : usual;
}

void GlobalColorCtrl::SetOutline(Material& mat, float width) {
    const Vector2 view = OutlineView();
    mat.SetFloat(id_Outline, width);
    mat.SetFloat(id_OutlineZadj, view.x);
    // The shader gets the tangent of half the angle: 25 degrees gives tan(12.5°), about 0.222.
    mat.SetFloat(id_TanFov, std::tan(view.y / 2 * Maths::ToRadians));
}

void GlobalColorCtrl::ClearDirtyToAllProperties() {
    _lumethColor.Reset();
    idolLightVector_.is_dirty = idolOverrideColor_.is_dirty = false;
}

void GlobalColorCtrl::ApplyColorReal() {
    for (const auto& sub : subs_) sub->ApplyColor();
}
// Must be called after a change of _Outline, _OutlineZadj or _OutlineFov, since OnLateStep doesn't
// do it.
void GlobalColorCtrl::ApplyOutline() {
    for (const auto& sub : subs_) sub->ApplyOutline();
}
// Only recomputes the stored bias; the materials show it after the next ApplyColor.
void GlobalColorCtrl::calcSkinBiasAll() {
    for (const auto& sub : subs_) sub->calcSkinBias();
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
    // The counter is cleared before the update, so several requests in one frame cost one pass.
    if (std::exchange(applyColorReq_, 0) != 0) ApplyColorReal();
    if (spotLightMat) spotLightMat->SetColorArray(id_Colors, spotLightColors);
    // Doubling makes Grey a factor of 1. A fade of 0.25 with a neutral scene gives 0.5 * 1 = 0.5
    // in the combined value, so shaders can multiply by it directly.
    const auto doubled = [](const Color& c) { return Vector4{2 * c.r, 2 * c.g, 2 * c.b, 1}; };
    const Vector4 fade = doubled(fadeColor), scene = doubled(lumethColor);
    Shader::SetGlobal(id_FadeColor, fadeColor);
    Shader::SetGlobal(id_FadeColV, fade);
    Shader::SetGlobal(id_LumethColor, lumethColor);
    Shader::SetGlobal(id_LumethColV, scene);
    Shader::SetGlobal(id_FadeLumethColV, Vector4{fade.x * scene.x, fade.y * scene.y, fade.z * scene.z, 1});
}

// ---- registered objects ----

// Characters outside lives request slot 0. If idols have colours of their own, they get the slots in turn instead.
int GlobalColorCtrl::TakeSlot(int idolInx) {
    if (idolInx != 0 || !useIdolColors) return idolInx;
    // Returns the present counter and then advances it, so successive figures get 0, 1, 2, 3, 4
    // and then 0 again.
    return std::exchange(idolInxCounter_, (idolInxCounter_ + 1) % int(Slots));
}

void GlobalColorCtrl::SetupObj(SceneObject* obj, int idolInx, const std::string& idolName, bool copyMaterialForce) {
    if (!ready_ || !obj) return;
    RemoveObj(obj);  // a new entry replaces an old one
    subs_.push_back(std::make_unique<GlobalColorSub>(obj, TakeSlot(idolInx), idolName, copyMaterialForce));
}

Routine GlobalColorCtrl::SetupObjAsync(Ref<SceneObject> obj, int idolInx, std::string idolName, bool copyMaterialForce) {
    if (!ready_ || !obj) co_return;
    RemoveObj(obj);
    // The slot is taken before the first wait, so slots follow the order of the calls and not the
    // order in which objects finish.
    idolInx = TakeSlot(idolInx);
    auto sub = std::make_unique<GlobalColorSub>();
    co_await sub->InitializeAsync(obj, idolInx, std::move(idolName), copyMaterialForce);
    // Until this point ApplyColorReal doesn't reach the object; InitializeAsync applies the
    // current colours itself at its end.
    if (obj && gcol == this) subs_.push_back(std::move(sub));  // the scene, and this controller, may have ended meanwhile
}

GlobalColorSub* GlobalColorCtrl::Find(SceneObject* obj) const {
    if (!obj) return nullptr;
    const auto found = std::ranges::find_if(subs_, [&](const auto& sub) { return sub->Top() == obj; });
    return found == subs_.end() ? nullptr : found->get();
}

GlobalColorSub* GlobalColorCtrl::FindIdol(SceneObject* obj) const {
    GlobalColorSub* sub = Find(obj);
    return sub && sub->IsIdol() ? sub : nullptr;
}

// Copied materials aren't destroyed here: they exist as long as shapes use them.
void GlobalColorCtrl::RemoveObj(SceneObject* obj) {
    // Also drops entries whose object no longer exists, so each registration or removal tidies the
    // list.
    std::erase_if(subs_, [&](const auto& sub) { return !sub->Top() || sub->Top() == obj; });
}

void GlobalColorCtrl::appendMaterials(SceneObject* obj, const std::vector<Material*>& mats) {
    GlobalColorSub* sub = FindIdol(obj);
    if (!sub) return;
    bool hasNew = false;
    for (size_t i = mats.size(); i-- > 0;) {
        Material* material = mats[i];
        // One list serves all idols, and a material in it is skipped. Registering it again would
        // take its present, already tinted colour for its original one.
        if (!material || std::ranges::find(appendedMats_, material, &Ref<Material>::Get) != appendedMats_.end()) continue;
        sub->createMatCol(*material);
        appendedMats_.emplace_back(material);
        hasNew = true;
    }
    if (!hasNew) return;
    // Only this idol is updated, and at once, so new materials don't show a frame in their
    // untinted colours.
    sub->ApplyColor();
    sub->ApplyOutline();
}

void GlobalColorCtrl::removeMaterials(SceneObject* obj, const std::vector<Material*>& mats) {
    GlobalColorSub* sub = FindIdol(obj);
    if (!sub) return;
    for (Material* material : mats) {
        if (!material) continue;
        sub->destroyMatCol(*material);
        // Taking it off the list lets appendMaterials accept the material again; entries of
        // destroyed materials go with it.
        std::erase_if(appendedMats_, [&](const Ref<Material>& other) { return !other || other == material; });
    }
}

// The returned map belongs to the registered entry, so the pointer must not be kept after the
// object is removed.
const std::unordered_map<const Material*, Asset<Material>>* GlobalColorCtrl::GetMat2Smat(SceneObject* obj) const {
    const GlobalColorSub* sub = Find(obj);
    return sub ? &sub->Mat2Smat() : nullptr;
}

Material* GlobalColorCtrl::SharedMaterial(SceneObject* obj, Material* copy) const {
    const auto* sources = GetMat2Smat(obj);
    if (!sources) return nullptr;
    const auto found = sources->find(copy);
    return found == sources->end() ? nullptr : found->second.Get();
}

}  // namespace Ovra::Live

DESCRIBE(Ovra::Live::GlobalColorCtrl, FIELDS(fadeColor, lumethColor, useIdolColors, _Outline, _OutlineZadj, _OutlineFov, spotLightMat))

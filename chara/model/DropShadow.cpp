/*
 * Creates copies of shadow models below a figure and moves them after each frame's animation. Both
 * loading functions call Begin, which stores the mode and looks up the body and ankles, then fetch
 * only the models that the mode needs and hand them to Finish, which places the copies. From then
 * on OnLateStep keeps them level, either one below the figure or, for STAGE_STAR, one below each
 * foot. The stage modes also get a pool of light.
 */
#include "chara/model/DropShadow.h"

#include "assets/AssetBundleManager.h"
#include "chara/model/CustomShaderUtility.h"
#include "engine/core/Log.h"
#include "engine/core/Maths.h"
#include "engine/core/SceneObject.h"

namespace Ovra {
namespace {

using AssetBundles::AssetBundleManager;

constexpr char Pool[] = "Chara/Shadow/ltmap_chara", Round[] = "Chara/Shadow/sd_chara", Foot[] = "Chara/Shadow/sd_chara2";
constexpr float Size = 0.6f, AboveFloor = 0.006f, AnkleHeight = 0.085f, HighStep = 0.3f;
constexpr Vector3 PoolPlace{0, -0.005f, 0};

}  // namespace

DESCRIBE_ENUM(DropShadow::Shadow, NONE, CIRCLE, STAR, STAGE_CIRCLE, STAGE_STAR)

const char* DropShadow::ShadowName() const { return shadowMode == Shadow::STAR || shadowMode == Shadow::STAGE_STAR ? Foot : Round; }

// Must run before ShadowName and IsOnStage are used, since both read shadowMode. Nodes that aren't
// found are tolerated later: copies then go below the host itself, and a shadow without its foot
// is only levelled.
void DropShadow::Begin(Shadow mode) {
    shadowMode = mode;
    model00_ = Host()->Find("MODEL_00/BODY_SCALE");
    ashiL_ = Host()->Find("MODEL_00/BODY_SCALE/BASE/KOSHI/MOMO_L/HIZA_L/ASHI_L");
    ashiR_ = Host()->Find("MODEL_00/BODY_SCALE/BASE/KOSHI/MOMO_R/HIZA_R/ASHI_R");
}

void DropShadow::Finish(const Asset<SceneObject>& pool, const Asset<SceneObject>& shadow) {
    const auto place = [this](const Asset<SceneObject>& original, Vector3 at, float size) -> SceneObject* {
        if (!original) {
            Log::Warning("A figure's shadow is missing in its bundle");
            return nullptr;
        }
        SceneObject* copy = Clone(original.Get(), model00_ ? model00_.Get() : Host());
        CustomShaderUtility::attachLocalShaders(copy);
        copy->place.SetLocalPosition(at);
        // The x scale of the model sets all three axes, so a resized copy is scaled evenly. The
        // pool passes size 1 and keeps its own scale.
        const float width = copy->place.LocalScale().x * size;
        if (size != 1) copy->place.SetLocalScale({width, width, width});
        return copy;
    };
    if (IsOnStage()) lightObj = place(pool, PoolPlace, 1);
    if (shadowMode != Shadow::NONE) kage1Obj = place(shadow, {}, Size);
    // The width of a foot's shadow when the foot is on the floor. OnLateStep computes from this
    // value and not from the current scale, which would shrink further each frame.
    if (kage1Obj) footWidth_ = kage1Obj->place.LocalScale().x;
    if (shadowMode == Shadow::STAGE_STAR) kage2Obj = place(shadow, {}, Size);
    // Set last, so that OnLateStep leaves the shadows alone while a first load is still running.
    initOK_ = true;
}

Routine DropShadow::SetShadowModeAsync(Shadow mode, Asset<Bundle> ABShadow) {
    Begin(mode);
    Asset<SceneObject> pool, shadow;
    if (IsOnStage()) {
        const auto loading = AssetBundleManager::GetResourceAsync<SceneObject>(ABShadow, Pool);
        co_await loading;
        pool = loading.Get();
    }
    if (mode != Shadow::NONE) {
        const auto loading = AssetBundleManager::GetResourceAsync<SceneObject>(ABShadow, ShadowName());
        co_await loading;
        shadow = loading.Get();
    }
    Finish(pool, shadow);
}

void DropShadow::SetShadowMode(Shadow mode, const Asset<Bundle>& ABShadow) {
    Begin(mode);
    const auto get = [&](const char* path) { return AssetBundleManager::GetResource<SceneObject>(ABShadow, path); };
    Finish(IsOnStage() ? get(Pool) : nullptr, mode != Shadow::NONE ? get(ShadowName()) : nullptr);
}

void DropShadow::OnLateStep() {
    if (lightObj) lightObj->place.SetLocalPosition(PoolPlace);
    if (shadowMode == Shadow::NONE || !initOK_) return;
    // Cancels the figure's rotation, so that its shadows stay horizontal.
    const Quaternion level = Maths::Inverse(Place().LocalRotation());
    if (shadowMode == Shadow::STAGE_STAR) {
        for (const auto& [shadow, foot] : {std::pair(kage1Obj, ashiL_), std::pair(kage2Obj, ashiR_)}) {
            if (!shadow) continue;
            shadow->place.SetLocalRotation(level);
            if (!foot) continue;
            // Each shadow lies on the floor below its foot, and is smaller when the foot is raised.
            const Vector3 ankle = foot->place.Position();
            // Full width up to an ankle height of 0.085 above the floor, then shrinking to 40% at
            // 0.385 and above. An ankle 0.235 above the floor gives (0.235 - 0.085) / 0.3 = 0.5,
            // so 1 - 0.6 * 0.5 = 70% of the width.
            const float floor = Place().Position().y, width = footWidth_ * (1 - 0.6f * Maths::Clamp01((ankle.y - floor - AnkleHeight) / HighStep));
            // Set in world space, as the shadow follows the ankle but must stay just above the
            // floor at the height of the figure's origin.
            shadow->place.SetPosition({ankle.x, floor + AboveFloor, ankle.z});
            shadow->place.SetLocalScale({width, width, width});
        }
    } else if (kage1Obj) {
        // height_offset has an effect only here, for a single shadow; shadows of feet ignore it.
        kage1Obj->place.SetLocalPosition({0, height_offset, 0});
        kage1Obj->place.SetLocalRotation(level);
    }
}

}  // namespace Ovra

DESCRIBE(Ovra::DropShadow, FIELDS(shadowMode))

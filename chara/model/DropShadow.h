// The shadow on the floor below a figure, or one under each foot. On stages, also the light of its spotlight on the floor.
#pragma once
#include "engine/core/SceneBehaviour.h"
#include "engine/data/Bundle.h"

namespace Ovra {

class DropShadow : public SceneBehaviour {
    COMPONENT(DropShadow, SceneBehaviour)
public:
    enum class Shadow { NONE, CIRCLE, STAR, STAGE_CIRCLE, STAGE_STAR };
    static constexpr int LateStepOrder = 300;  // after the feet have been posed

    Shadow shadowMode = Shadow::NONE;
    Ref<SceneObject> lightObj, kage1Obj, kage2Obj;
    float height_offset = 0;

    // Loads the shadow's models from the bundle, or from the built-in content if the bundle is null.
    Routine SetShadowModeAsync(Shadow mode, Asset<Bundle> ABShadow);
    void SetShadowMode(Shadow mode, const Asset<Bundle>& ABShadow);  // the same, but blocks until they are loaded
    void SetHeightOffset(float offset) { height_offset = offset; }

    void OnLateStep() override;

private:
    void Begin(Shadow mode);
    void Finish(const Asset<SceneObject>& pool, const Asset<SceneObject>& shadow);
    const char* ShadowName() const;
    bool IsOnStage() const { return shadowMode == Shadow::STAGE_CIRCLE || shadowMode == Shadow::STAGE_STAR; }

    Ref<SceneObject> model00_, ashiL_, ashiR_;
    float footWidth_ = 0;
    bool initOK_ = false;
};
ENUM_NAMES(DropShadow::Shadow)

}  // namespace Ovra

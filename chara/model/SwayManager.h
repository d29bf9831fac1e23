// Steps the sway bones below its node once a frame, after animation has posed the figure.
#pragma once
#include <array>
#include <string>
#include <vector>

#include "engine/core/SceneBehaviour.h"

class SwayWind;

namespace Ovra::BoneLib {

class SwayBone;

class SwayManager : public SceneBehaviour {
    COMPONENT(SwayManager, SceneBehaviour)
public:
    static constexpr int LateStepOrder = 200;  // after whatever else poses the figure
    static constexpr float FIXED_DELTA = 0.016666668f, MAX_DELTA = 0.025000002f;  // seconds
    static constexpr int WIND_MAX = 4;

    bool on = true;
    // Defaults for bones without values of their own.
    float stiffnessForce = 0, dragForce = 0, followForce = 0;
    Vector3 gravity{0, -0.0001f, 0};
    float lineMoveLimit = 0, sidelineMoveLimit = 0;        // in model units
    float sqrLineMoveLimit = 0, sqrSidelineMoveLimit = 0;  // squared, in world units
    std::vector<Ref<SwayBone>> swayBones;                  // parents before their children
    Ref<SceneObject> BodyScale;
    float updateSwayTime = 0;                              // duration of the last step, in frames of 1/60 s
    float m_delta_time = 0;                                // smoothed
    std::array<Ref<SwayWind>, WIND_MAX> winds;
    std::string fileName;                                  // of the text that it comes from

    // Finds the bones and sets their values. Skirt neighbours are found by their paths in the figure.
    void Init(SceneObject& figure);
    void UpdateParameters();
    void AdjustScaleLine(float val);
    void AdjustScaleSideLine(float val);
    void setActive(bool f);  // the bones' objects

    Vector3 GetWind(Vector3 position) const;
    bool SetWind(SwayWind* wind, int idx);

    void OnWake() override;
    void OnLateStep() override;

private:
    void Gather(SceneObject& node);
    bool HasJumped();

    Vector3 lastPosition_;  // of its node, at the end of the last step
    Quaternion lastRotation_;
};

// The node that holds the body's scale in a node's figure; older models have another one.
SceneObject* FindBodyScale(SceneObject& node, bool orBase = false);
float BodyScaleOf(const Ref<SceneObject>& bodyScale);  // 1 without one

}  // namespace Ovra::BoneLib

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
    // Given to the bones that have no values of their own.
    float stiffnessForce = 0, dragForce = 0, followForce = 0;
    Vector3 gravity{0, -0.0001f, 0};
    float lineMoveLimit = 0, sidelineMoveLimit = 0;        // in model units
    float sqrLineMoveLimit = 0, sqrSidelineMoveLimit = 0;  // squared, in world units
    std::vector<Ref<SwayBone>> swayBones;                  // every bone after those above it
    Ref<SceneObject> BodyScale;
    float updateSwayTime = 0;                              // what the last step took, in frames of 1/60 s
    float m_delta_time = 0;                                // smoothed
    std::array<Ref<SwayWind>, WIND_MAX> winds;
    std::string fileName;                                  // of the text that it comes from

    // Gathers the bones and gives them their values. Neighbours in a skirt are named by their paths in the figure.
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

// The node whose scale is the body's, in the figure that a node belongs to; with a second choice in models that lack it.
SceneObject* FindBodyScale(SceneObject& node, bool orBase = false);
float BodyScaleOf(const Ref<SceneObject>& bodyScale);  // 1 without one

}  // namespace Ovra::BoneLib

// Moves the sway bones below its node once a frame, after animation has posed the figure.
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
    static constexpr int LateStepOrder = 200;                                     // after whatever else poses the figure
    static constexpr float FIXED_DELTA = 0.016666668f, MAX_DELTA = 0.025000002f;  // seconds
    static constexpr int WIND_MAX = 4;

    bool on = true;
    // Defaults for bones without values of their own.
    float stiffnessForce = 0, dragForce = 0, followForce = 0;
    Vector3 gravity{0, -0.0001f, 0};
    float lineMoveLimit = 0, sidelineMoveLimit = 0;        // unused, kept for the text format
    float sqrLineMoveLimit = 0, sqrSidelineMoveLimit = 0;  // unused: the squares of these two limits, in world units
    std::vector<Ref<SwayBone>> swayBones;                  // parents before their children
    Ref<SceneObject> BodyScale;
    float updateSwayTime = 0;  // computing time of the latest step, in frames of 1/60 s
    float m_delta_time = 0;    // smoothed length of a frame, in seconds
    std::array<Ref<SwayWind>, WIND_MAX> winds;
    std::string fileName;  // name of the text that defines this manager

    // Finds the bones and sets their values. Skirt neighbours are found by their paths in the figure.
    void Init(SceneObject& figure);
    void UpdateParameters();
    void AdjustScaleLine(float val);
    void AdjustScaleSideLine(float val);
    void setActive(bool f);  // switches the bones' objects on or off

    Vector3 GetWind(Vector3 position) const;
    bool SetWind(SwayWind* wind, int idx);

    void OnWake() override;
    void OnLateStep() override;

private:
    void Gather(SceneObject& node);
    bool HasJumped();

    Vector3 lastPosition_;  // the node's position in the previous step
    Quaternion lastRotation_;
};

// The node BODY_SCALE of the figure to which `node` belongs, or null. With orBase, the node BASE if there is no BODY_SCALE.
SceneObject* FindBodyScale(SceneObject& node, bool orBase = false);
float BodyScaleOf(const Ref<SceneObject>& bodyScale);  // 1 if `bodyScale` is empty

}  // namespace Ovra::BoneLib

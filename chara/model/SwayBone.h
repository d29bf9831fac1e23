// A bone moved by physics. Its tip, the first child, has weight and is pulled back to its rest position.
#pragma once
#include <string>
#include <vector>

#include "chara/model/SwayCollider.h"

namespace Ovra::BoneLib {

class SwayManager;

class SwayBone : public SceneBehaviour {
    COMPONENT(SwayBone, SceneBehaviour)
public:
    enum class hittypes { Sphere, Line };
    enum class reftypes { Manager, Self };

    hittypes type = hittypes::Sphere;    // unused, kept for the text format
    float n_radius = 0.05f, radius = 0;  // the tip's radius in model units, and in world units
    bool HitMuteForce = false;           // a hit reduces the tip's speed by the share HitMuteRate
    float HitMuteRate = 1;

    // For skirts: each tip is connected to the next one around the skirt, and the legs stay inside.
    bool isSkirt = false;
    std::string sideLinkPath;           // path by which SwayManager::Init finds sideLink
    Ref<SwayBone> sideLink, sideLink2;  // the neighbours on both sides: sideLink2 is the bone whose sideLink is this one
    float sideSpringForce = 0, sideSpringTorelance = 1;
    bool hitTwice = false, useLinkHit = false;

    bool limitAngle = false, useBindDir = false;
    // Limits in degrees, sideways (y) and up or down (z). On a skirt, larger z is farther outward.
    float minYAngle = -30, maxYAngle = 30, minZAngle = -10, maxZAngle = 90;

    reftypes refParam = reftypes::Manager;  // Manager: the next four values are copied from SwayManager; Self: the bone keeps its own
    float stiffnessForce = 0.01f, dragForce = 0.4f, followForce = 0.4f;
    Vector3 gravity{0, -0.0001f, 0};

    std::vector<SwayColliderSet> colliders;
    std::vector<Flag> colliders_enable;
    Vector3 colliderOffset;  // from the tip's node to the point that sways

    Quaternion initialLocalRotation;
    Ref<SwayManager> mgr;
    Ref<SceneObject> tipTrs;
    float swayLength = 0;
    Vector3 curTipPos, prevTipPos, lastBasePos;  // in the world
    bool sphereHitF = false;                     // a collider moved the tip in this step
    Vector3 aimVector, skirtNormal, skirtDir;

    void Init();  // finds its colliders, then calls InitSub
    void Init(Quaternion rot);
    void InitSub();  // measures the bone; its tip starts from its present place
    void RefreshCollidersEnable();
    void AdjustColliderOffset(Vector3 v);
    void AdjustSkirt(float r);

    // ---- the parts of one step, in order; SwayManager calls each for all bones before it calls the next one ----
    void CalcSideLineDistance();
    Vector3 SwayMove(float dt);
    void CalcSideLineHit();
    Vector3 SwayHit(Vector3 newPos);
    void FinishRotate();
    void UpdateSway(float dt);  // a step for this bone only, without its neighbours

    Vector3 AdjustLength(Vector3 pos) const;
    void KeepOut(Vector3 pushv) { curTipPos = AdjustLength(curTipPos + pushv); }

    // ---- after a jump of the figure ----
    void ResetRot();               // turns the bone to its rest position
    void ResetTipPos();            // stops the tip where its node is now
    void MoveTipPos(Vector3 off);  // moves the tip with the figure

    bool IsUsable() const { return tipTrs && swayLength > 0; }
    static SwayManager* GetParentSwayManager(SceneObject* t);

    void OnWake() override;

private:
    void TakeTip();
    void CalcRotate();
    Quaternion RestRotation() const;  // in the world, with the parent's present rotation

    Ref<SceneObject> bodyScale_;
    float sideLineInitialDist_ = 0, sideLineDist_ = 0;
    Vector3 sideLineForce_;
    float sideLineHitDepth_ = 0;
    Vector3 sideLineHitNv_;
    Quaternion offsetRot_;  // turns aimVector to -x
};
ENUM_NAMES(SwayBone::hittypes)
ENUM_NAMES(SwayBone::reftypes)

}  // namespace Ovra::BoneLib

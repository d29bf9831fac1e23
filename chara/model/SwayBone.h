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

    hittypes type = hittypes::Sphere;  // kept for the texts alone
    float n_radius = 0.05f, radius = 0;  // of the tip, in model and in world units
    bool HitMuteForce = false;           // a hit takes the share HitMuteRate of the tip's speed
    float HitMuteRate = 1;

    // Skirts: each tip is connected to its neighbour in the ring, and the legs stay inside.
    bool isSkirt = false;
    std::string sideLinkPath;  // used until the manager has found the neighbour
    Ref<SwayBone> sideLink, sideLink2;  // the neighbour, and the bone whose neighbour this is
    float sideSpringForce = 0, sideSpringTorelance = 1;
    bool hitTwice = false, useLinkHit = false;

    bool limitAngle = false, useBindDir = false;
    // Limits in degrees, sideways (y) and up or down (z). For a skirt's panel, larger z is farther outward.
    float minYAngle = -30, maxYAngle = 30, minZAngle = -10, maxZAngle = 90;

    reftypes refParam = reftypes::Manager;  // whose forces it takes
    float stiffnessForce = 0.01f, dragForce = 0.4f, followForce = 0.4f;
    Vector3 gravity{0, -0.0001f, 0};

    std::vector<SwayColliderSet> colliders;  // in the order of the tests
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
    void InitSub();  // takes the tip's present place as its rest position
    void RefreshCollidersEnable();
    void AdjustColliderOffset(Vector3 v);
    void AdjustSkirt(float r);

    // ---- one step consists of these, in this order; the manager calls each for all bones before the next ----
    void CalcSideLineDistance();
    Vector3 SwayMove(float dt);
    void CalcSideLineHit();
    Vector3 SwayHit(Vector3 newPos);
    void FinishRotate();
    void UpdateSway(float dt);  // the whole step, for this bone only

    Vector3 AdjustLength(Vector3 pos) const;
    void KeepOut(Vector3 pushv) { curTipPos = AdjustLength(curTipPos + pushv); }

    // ---- placed anew ----
    void ResetRot();                // at rest
    void ResetTipPos();             // as the nodes stand now
    void MoveTipPos(Vector3 off);   // along with the figure

    bool IsUsable() const { return tipTrs && swayLength > 0; }
    static SwayManager* GetParentSwayManager(SceneObject* t);

    void OnWake() override;

private:
    void TakeTip();
    void CalcRotate();
    Quaternion RestRotation() const;  // in the world, as its parent stands now

    Ref<SceneObject> bodyScale_;
    float sideLineInitialDist_ = 0, sideLineDist_ = 0;
    Vector3 sideLineForce_;
    float sideLineHitDepth_ = 0;
    Vector3 sideLineHitNv_;
    Quaternion offsetRot_;  // from the aim's direction to -x
};
ENUM_NAMES(SwayBone::hittypes)
ENUM_NAMES(SwayBone::reftypes)

}  // namespace Ovra::BoneLib

// Keeps swaying tips out of a figure's body: a sphere, a capsule, a plane, or a capsule stretched between two nodes.
#pragma once
#include <string>

#include "engine/core/SceneBehaviour.h"

namespace Ovra::BoneLib {

class SwayBone;

class SwayCollider : public SceneBehaviour {
    COMPONENT(SwayCollider, SceneBehaviour)
public:
    enum class types { Sphere, Capsule, Plane, Bridge };
    enum class typeaxis1 { X, Y, Z };                                      // axis of a capsule
    enum class typeaxis2 { plusX, minusX, plusY, minusY, plusZ, minusZ };  // the solid side of a plane
    static constexpr float SIDE_LINE_R = 0.9f;  // radius of the line between two tips, as a share of the smaller tip's radius

    // Lengths are in the model's units, positions relative to the node.
    types type = types::Sphere;
    typeaxis1 axis = typeaxis1::X;
    typeaxis2 planeAxis = typeaxis2::plusX;
    bool on = true;
    float n_radius = 0.1f, radius = 0.1f;  // n_radius in model units, radius in world units
    float distance = 0;                    // length of a capsule's axis, without its round ends
    Vector3 offset;
    bool CapsuleSphere1 = true, CapsuleSphere2 = true;  // unused, kept for the text format: ends are always round
    bool useSkirtBarrier = true;                        // a capsule keeps skirts on the outer side of its axis
    Ref<SceneObject> bridgetgt;
    bool planeRotOn = false;
    Vector3 planeRotEuler;
    Quaternion planeRotQ{0, 0, 0, 0};
    int id = 0;                  // index among the colliders of its node
    float skirtGuardOffset = 0;  // moves the skirt barrier outward by this share of the radius

    // Results of the latest test.
    Vector3 newpos, pushOutV;

    bool Check(const SwayBone& bone);          // tests the tip; newpos is its corrected place
    bool CheckSideLine(const SwayBone& bone);  // tests the line to the neighbour's tip; pushOutV moves it out
    void SetScale();

    void OnWake() override;

private:
    void ExecUpdate();  // computes the world values, once a frame
    void CalcBridge();
    bool CapsuleHit(const SwayBone& bone);
    bool CapsuleTest(const SwayBone& bone, Vector3 tip);
    bool CheckPlane(const SwayBone& bone);

    Ref<SceneObject> bodyScale_;
    int execFrame_ = -1;  // frame for which the world values were computed
    float scale_ = 1, cullingR_ = 0;
    Vector3 wCenter_, wDir_;
};
ENUM_NAMES(SwayCollider::types)
ENUM_NAMES(SwayCollider::typeaxis1)
ENUM_NAMES(SwayCollider::typeaxis2)

// An entry in a bone's list of colliders: the path of the collider's node, and its index there.
struct SwayColliderSet {
    RECORD(SwayColliderSet)
    Ref<SwayCollider> c;
    std::string path;  // "" for an unused entry
    int n = 0;
};

}  // namespace Ovra::BoneLib

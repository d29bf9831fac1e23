// Makes one figure of a head and a body, which are models of their own: one skeleton moves both. Kept for as long as the
// figure lives, for what others need of it.
//
//   auto joint = std::make_shared<BoneLib::JointBodyHead>();
//   co_await joint->InitializeAsync("Idol0", headBundle, bodyBundle, shadowBundle, info, DropShadow::Shadow::CIRCLE, true);
//   if (joint->IsComplete()) ...
//
// A body has the nodes MODEL_00/BASE/... of the skeleton (CharacterSkeleton) and its meshes in obj_body_GP; a head has
// KUBI/ATAMA with its own bones below, and its meshes in obj_head_GP.
#pragma once
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "chara/model/DropShadow.h"
#include "engine/core/SceneObject.h"

class SkinnedShape;

namespace Ovra {

class CharacterSoul;
class EyeTracking;
class FaceCtrl;
namespace Live {
struct DanceIdolInfo;
}

namespace BoneLib {

class CalcBone;
class SwayBone;
class SwayManager;

struct HeadMeshRef {
    Ref<SceneObject> obj;
    std::vector<std::string> bones;  // their names, in the mesh's order
};
struct BodyMeshRef {
    Ref<SceneObject> obj;
    int KUBI_index = -1, ATAMA_index = -1;  // among its bones
};
struct BoneInitRot {
    Ref<SceneObject> obj;
    Quaternion rot;
};

class JointBodyHead : public std::enable_shared_from_this<JointBodyHead> {
public:
    JointBodyHead();
    ~JointBodyHead();

    // Models come from the bundles, or from the built-in content without one. The body becomes an object of the active
    // scene; its name must be its own there. Whatever is missing ends this early: IsComplete tells.
    Routine InitializeAsync(std::string objName, Asset<Bundle> ABHead, Asset<Bundle> ABbody, Asset<Bundle> ABShadow,
                            std::shared_ptr<Live::DanceIdolInfo> info, DropShadow::Shadow shadow, bool start_with_hide);
    // The same at once.
    void Initialize(std::string objName, Asset<Bundle> ABHead, Asset<Bundle> ABbody, const Asset<Bundle>& ABShadow,
                    std::shared_ptr<Live::DanceIdolInfo> info, DropShadow::Shadow shadow);
    // The joining alone, of the body and head that are set. False, and left half done, when one lacks a node.
    bool Initialize_Post_1(const std::shared_ptr<Live::DanceIdolInfo>& info);
    bool IsComplete() const { return isComplete_; }

    // Puts the figure to x, y, z, turned by w degrees. Hair and cloth go along without swinging.
    static void MovePosition(JointBodyHead& jbh, Vector4 newPos);
    // Hair and cloth rest where the nodes stand now.
    static void RePosition(JointBodyHead& jbh);

    void SetVisible(bool show);  // meshes and shadow
    void SwaySwitch(bool on);
    float MeasureSway() const;   // what swaying took, in frames

    SceneObject* GetHeadModelTop() const { return headMesh; }
    SceneObject* GetBodyModelTop() const { return bodyMesh; }
    DropShadow* GetDropShadow() const { return dshadow; }
    Quaternion GetInitRot(const SceneObject* obj) const;  // as it was right after the joining
    const HeadMeshRef* getHeadMeshByName(std::string_view name) const;

    Ref<SceneObject> body;  // the root of the whole figure
    Ref<SceneObject> head;  // until it has been joined
    Ref<SceneObject> Model00, BodyScale, Base, Mune2, Kubi, Atama, RFinger;
    Ref<SceneObject> Eye;   // a point between the eyes
    Ref<SceneObject> headMesh, bodyMesh;  // the groups of meshes
    float AtamaY = 0, EyesY = 0;          // how high they are in the world when the joining ends
    Vector3 initPos;                      // of the body, at that time
    float scale = 1;
    bool isV2 = false;      // has a second model's head

    std::vector<HeadMeshRef> headmeshes;
    std::vector<BodyMeshRef> bodymeshes;
    std::vector<BoneInitRot> bonesRot;

    Ref<EyeTracking> EyeTarget;      // on a root object of its own; none when she has none
    std::shared_ptr<FaceCtrl> face;
    Ref<CalcBone> calcBone;
    Ref<DropShadow> dshadow;
    // Filled with the texts that say how she sways.
    std::vector<Ref<SwayBone>> swb;
    std::vector<Ref<SwayManager>> swm;

private:
    void SetBodyMeshes(SceneObject& top);
    void SetHeadMeshes(SceneObject& top);
    void MoveHeadBones(SceneObject& from, SceneObject& to);
    void BindHeadMeshes();
    void ShapeBody(float size);
    void AddHelpers(Live::DanceIdolInfo& info, const CharacterSoul& soul);
    void Finish();

    bool isComplete_ = false;
};

}  // namespace BoneLib
}  // namespace Ovra

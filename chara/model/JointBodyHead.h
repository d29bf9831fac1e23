// Joins a head model and a body model to one figure with one skeleton. Keep the JointBodyHead as long as the figure.
//
//   auto joint = std::make_shared<BoneLib::JointBodyHead>();
//   co_await joint->InitializeAsync("Idol0", headBundle, bodyBundle, shadowBundle, info, DropShadow::Shadow::CIRCLE, true);
//   if (joint->IsComplete()) ...
//
// A body has the nodes MODEL_00/BASE/... of the skeleton (CharacterSkeleton) and its meshes in obj_body_GP; a head has KUBI/ATAMA
// with its own bones below, and its meshes in obj_head_GP.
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
    std::vector<std::string> bones;  // names of the bones, in the mesh's order
};
struct BodyMeshRef {
    Ref<SceneObject> obj;
    int KUBI_index = -1, ATAMA_index = -1;  // indices among the mesh's bones
};
struct BoneInitRot {
    Ref<SceneObject> obj;
    Quaternion rot;
};

class JointBodyHead : public std::enable_shared_from_this<JointBodyHead> {
public:
    JointBodyHead();
    ~JointBodyHead();

    // Loads the models from the bundles, or from the built-in content if a bundle is null. The body becomes an object of the
    // active scene and needs a unique name there. If the head or body is missing or unfit, this ends early: check IsComplete.
    Routine InitializeAsync(std::string objName, Asset<Bundle> ABHead, Asset<Bundle> ABbody, Asset<Bundle> ABShadow,
                            std::shared_ptr<Live::DanceIdolInfo> info, DropShadow::Shadow shadow, bool start_with_hide);
    // The same, but blocks until all is loaded.
    void Initialize(std::string objName, Asset<Bundle> ABHead, Asset<Bundle> ABbody, const Asset<Bundle>& ABShadow,
                    std::shared_ptr<Live::DanceIdolInfo> info, DropShadow::Shadow shadow);
    // Joins the models that are already in `body` and `head`. False if one lacks a node; the figure is incomplete then.
    bool Initialize_Post_1(const std::shared_ptr<Live::DanceIdolInfo>& info);
    bool IsComplete() const { return isComplete_; }

    // Moves the figure to x, y, z and sets its angle about the up axis to w degrees. The move doesn't make hair and cloth swing.
    static void MovePosition(JointBodyHead& jbh, Vector4 newPos);
    // Stops hair and cloth in their present position.
    static void RePosition(JointBodyHead& jbh);

    void SetVisible(bool show);  // shows or hides the meshes and what DropShadow draws
    void SwaySwitch(bool on);
    float MeasureSway() const;  // computing time of the latest step of swaying, in frames of 1/60 s

    SceneObject* GetHeadModelTop() const { return headMesh; }
    SceneObject* GetBodyModelTop() const { return bodyMesh; }
    DropShadow* GetDropShadow() const { return dshadow; }
    Quaternion GetInitRot(const SceneObject* obj) const;  // its local rotation right after joining
    const HeadMeshRef* getHeadMeshByName(std::string_view name) const;

    Ref<SceneObject> body;  // the root of the whole figure
    Ref<SceneObject> head;  // the head's model; null once it has been joined
    Ref<SceneObject> Model00, BodyScale, Base, Mune2, Kubi, Atama, RFinger;
    Ref<SceneObject> Eye;                 // a point in the head that stands for both eyes
    Ref<SceneObject> headMesh, bodyMesh;  // the nodes obj_head_GP and obj_body_GP, which hold the meshes
    float AtamaY = 0, EyesY = 0;          // heights of Atama and Eye in the world right after joining
    Vector3 initPos;                      // the body's position in the world right after joining
    float scale = 1;
    bool isV2 = false;  // the head's second model was loaded: see DanceIdolInfo::onLive

    std::vector<HeadMeshRef> headmeshes;
    std::vector<BodyMeshRef> bodymeshes;
    std::vector<BoneInitRot> bonesRot;

    Ref<EyeTracking> EyeTarget;  // on an object outside `body`; null if her eyes can't follow anything
    std::shared_ptr<FaceCtrl> face;
    Ref<CalcBone> calcBone;
    Ref<DropShadow> dshadow;
    // The swaying bones and their managers; filled by SwayFileIO.
    std::vector<Ref<SwayBone>> swb;
    std::vector<Ref<SwayManager>> swm;

private:
    void SetBodyMeshes(SceneObject& top);
    void SetHeadMeshes(SceneObject& top);
    void MoveHeadBones(SceneObject& from, SceneObject& to);
    void BindHeadMeshes();
    void AddHelpers(Live::DanceIdolInfo& info, const CharacterSoul& soul);
    void Finish();

    bool isComplete_ = false;
};

}  // namespace BoneLib
}  // namespace Ovra

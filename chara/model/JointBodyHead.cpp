/*
 * Builds one figure from a body model and a head model. Initialize and InitializeAsync load and
 * clone both, then share Initialize_Post_1, which moves the head's bones into the body's skeleton,
 * binds the head's meshes to them by name and adds the helpers. Finish runs last and sets
 * isComplete_; a model or required part that isn't found ends the work before that. The remaining
 * methods move, show or query the joined figure and rely on the bones and meshes collected here.
 */
#include "chara/model/JointBodyHead.h"

#include <algorithm>
#include <unordered_map>

#include "assets/AssetBundleManager.h"
#include "chara/model/CalcBone.h"
#include "chara/model/CharacterSoul.h"
#include "chara/model/CustomShaderUtility.h"
#include "chara/model/DanceIdolInfo.h"
#include "chara/model/MeshModify.h"
#include "chara/model/SwayBone.h"
#include "chara/model/SwayManager.h"
#include "chara/runtime/CharacterManager.h"
#include "chara/runtime/EyeTracking.h"
#include "chara/runtime/FaceCtrl.h"
#include "engine/core/Maths.h"
#include "engine/core/Strings.h"
#include "engine/draw/SkinnedShape.h"

namespace Ovra::BoneLib {

using AssetBundles::AssetBundleManager;

namespace {

constexpr std::string_view Replaced = "___";  // suffix for those bones of the body model that bones of the head model replace

void EnableMeshes(SceneObject& top, bool on) {
    for (SkinnedShape* shape : top.GetAllBelow<SkinnedShape>()) shape->SetEnabled(on);
}

SceneObject* Make(std::string name, SceneObject* parent, Vector3 position) {
    SceneObject* made = SceneObject::Create(std::move(name), parent);
    made->place.SetLocalPosition(position);
    return made;
}

// The name of a head's second model. Not every head has one.
std::string SecondModel(const std::string& headName) { return headName + "_v2"; }

}  // namespace

JointBodyHead::JointBodyHead() = default;
JointBodyHead::~JointBodyHead() = default;

// Parameters are taken by value because they must live on while the routine waits; ABShadow, for
// example, is used only after several waits.
Routine JointBodyHead::InitializeAsync(std::string objName, Asset<Bundle> ABHead, Asset<Bundle> ABbody, Asset<Bundle> ABShadow,
                                       std::shared_ptr<Live::DanceIdolInfo> info, DropShadow::Shadow shadow, bool start_with_hide) {
    Loading<SceneObject> load = AssetBundleManager::GetResourceAsync<SceneObject>(ABbody, info->bodyName);
    co_await load;
    if (!load.Get()) co_return;
    body = Clone(load.Get().Get());
    body->SetName(objName);
    // Hidden before the next wait, so the model isn't seen while its shaders are being attached.
    // SetVisible(true) enables the meshes again.
    if (start_with_hide) EnableMeshes(*body, false);
    co_await CustomShaderUtility::attachLocalShadersAsync(body);

    isV2 = info->onLive;
    load = AssetBundleManager::GetResourceAsync<SceneObject>(ABHead, isV2 ? SecondModel(info->headName) : info->headName);
    co_await load;
    // With onLive and a headName of "h01", "h01_v2" is tried first, then "h01". isV2 ends up
    // telling which one was loaded.
    if (!load.Get() && isV2) {
        isV2 = false;
        load = AssetBundleManager::GetResourceAsync<SceneObject>(ABHead, info->headName);
        co_await load;
    }
    if (!load.Get()) co_return;
    head = Clone(load.Get().Get());
    if (start_with_hide) EnableMeshes(*head, false);
    co_await CustomShaderUtility::attachLocalShadersAsync(head);

    if (!Initialize_Post_1(info)) co_return;
    // dshadow is created inside Initialize_Post_1, so this can't come earlier.
    co_await dshadow->SetShadowModeAsync(shadow, ABShadow);
    Finish();
}

void JointBodyHead::Initialize(std::string objName, Asset<Bundle> ABHead, Asset<Bundle> ABbody, const Asset<Bundle>& ABShadow,
                               std::shared_ptr<Live::DanceIdolInfo> info, DropShadow::Shadow shadow) {
    const Asset<SceneObject> bodyModel = AssetBundleManager::GetResource<SceneObject>(ABbody, info->bodyName);
    if (!bodyModel) return;
    body = Clone(bodyModel.Get());
    body->SetName(objName);
    CustomShaderUtility::attachLocalShaders(body);

    Asset<SceneObject> headModel;
    if (info->onLive) headModel = AssetBundleManager::GetResource<SceneObject>(ABHead, SecondModel(info->headName));
    isV2 = headModel != nullptr;
    if (!headModel) headModel = AssetBundleManager::GetResource<SceneObject>(ABHead, info->headName);
    if (!headModel) return;
    head = Clone(headModel.Get());
    CustomShaderUtility::attachLocalShaders(head);

    if (!Initialize_Post_1(info)) return;
    dshadow->SetShadowMode(shadow, ABShadow);
    Finish();
}

void JointBodyHead::Finish() {
    // These are world values, taken after the body scale has been applied, so both heights include
    // it.
    initPos = body->place.Position();
    AtamaY = Atama->place.Position().y;
    EyesY = Eye->place.Position().y;
    isComplete_ = true;
}

// Joins the two clones. The steps depend on each other: names and paths are used until the
// skeleton is final, and only then are rotations recorded and helpers added.
bool JointBodyHead::Initialize_Post_1(const std::shared_ptr<Live::DanceIdolInfo>& info) {
    bodyMesh = body->Find("obj_body_GP");
    if (!bodyMesh) return false;
    SetBodyMeshes(*bodyMesh);
    headMesh = head->Find("obj_head_GP");
    if (!headMesh) return false;
    SetHeadMeshes(*headMesh);

    // Looked up before Base moves below BODY_SCALE, since these paths no longer match afterwards.
    Model00 = body->Find("MODEL_00");
    Base = body->Find("MODEL_00/BASE");
    Mune2 = body->Find("MODEL_00/BASE/MUNE1/MUNE2");
    Kubi = body->Find("MODEL_00/BASE/MUNE1/MUNE2/KUBI");
    Atama = body->Find("MODEL_00/BASE/MUNE1/MUNE2/KUBI/ATAMA");
    SceneObject* headAtama = head->Find("KUBI/ATAMA");
    // Atama lies at the end of the path, so finding it means that the bones above it were found as
    // well.
    if (!Atama || !headAtama) return false;
    MoveHeadBones(*headAtama, *Atama);
    headMesh->SetParent(body);
    BindHeadMeshes();
    // Removes the replaced bones at once, as the following code finds bones by name.
    for (size_t i = Atama->Children().size(); i-- > 0;)
        if (Atama->Child(i)->Name().ends_with(Replaced)) DestroyNow(Atama->Child(i));
    // The kept bones and headMesh have already been moved to the body; what is left of the head
    // model goes here.
    DestroyNow(head);

    // Without a sideways offset, scaling keeps the figure centred over Model00. The height stays
    // and is scaled: 0.9 at a scale of 1.1 becomes 0.99.
    Base->place.SetLocalPosition({0, Base->place.LocalPosition().y, 0});
    BodyScale = Make("BODY_SCALE", Model00, {});
    Base->SetParent(BodyScale, false);
    SceneObject* hand = Mune2->Find("SAKOTSU_R/KATA_R/UDE_R/TE_R");
    if (hand) RFinger = hand->Find("HITO3_R/HITO2_R/HITO1_R");
    // Some skeletons have an extra node between the hand and the finger. RFinger stays null if
    // neither path fits.
    if (hand && !RFinger) RFinger = hand->Find("HAND_R_SCALE__group/HITO3_R/HITO2_R/HITO1_R");
    Eye = Make("Eye_obj", Atama, {0, 0, 0.05f});

    const auto manager = CharacterManager::Instance();
    // Without a manager the soul is built directly from the ID. With an empty ID the scale is left
    // alone, but the soul is still used for the body size and the face.
    const CharacterSoul soul = manager ? manager->GetSoul(info->idolID) : CharacterSoul(info->idolID);
    if (!info->idolID.empty()) {
        scale = soul.bodyScale.ValueOr(1);
        BodyScale->place.SetLocalScale({scale, scale, scale});
    }
    // Recorded once the head's bones, BODY_SCALE and Eye are in place, so GetInitRot knows them
    // too. Nodes added later aren't in the list.
    bonesRot.clear();
    body->Walk(Search::All, [&](SceneObject& node) {
        if (&node != body) bonesRot.push_back({&node, node.place.LocalRotation()});
        return false;
    });
    calcBone = body->Add<CalcBone>();
    ModelLib::MeshModify::SetSlenderGlamour(bodyMesh, soul.bodySize.ValueOr(0.5f));
    for (Shape* shape : body->GetAllBelow<Shape>(Search::ActiveOnly)) shape->castsShadows = shape->receivesShadows = shape->usesProbes = false;
    // Set before AddHelpers, which passes info on to the eye tracking and the face. The object
    // must be owned by a shared_ptr, or shared_from_this throws.
    info->model = shared_from_this();
    AddHelpers(*info, soul);
    return true;
}

void JointBodyHead::AddHelpers(Live::DanceIdolInfo& info, const CharacterSoul& soul) {
    if (info.EyeTracking) {
        // Named after the body without "Idol": a body called "Idol3" gets "EyeTgT3".
        EyeTarget = SceneObject::Create("EyeTgT" + Strings::Replace(body->Name(), "Idol", ""))->Add<EyeTracking>();
        EyeTarget->Init(info);
    }
    face = std::make_shared<FaceCtrl>(body->Name(), info);
    if (soul.cheekReddenIntensity.isValid) face->cheekBaseIntensity = soul.cheekReddenIntensity.value();
    if (const auto manager = CharacterManager::Instance()) face->Init(manager->GetFaceBlendParam());
    dshadow = body->Add<DropShadow>();
}

// Looks at direct children only and notes where neck and head stand in each mesh's bone list: for
// BASE, KUBI, ATAMA the indices are 1 and 2. A bone that isn't in the list leaves its index at the
// default.
void JointBodyHead::SetBodyMeshes(SceneObject& top) {
    for (SceneObject* child : top.Children()) {
        const SkinnedShape* shape = child->Part<SkinnedShape>();
        if (!shape) continue;
        BodyMeshRef& mesh = bodymeshes.emplace_back(child);
        for (size_t i = 0; i < shape->bones.size(); ++i) {
            if (!shape->bones[i]) continue;
            if (shape->bones[i]->Name() == "KUBI") mesh.KUBI_index = int(i);
            if (shape->bones[i]->Name() == "ATAMA") mesh.ATAMA_index = int(i);
        }
    }
}

// Saves the bone names while the head is still whole, as BindHeadMeshes needs them after the bones
// have moved. Children without a mesh are searched further down; those below a mesh aren't.
void JointBodyHead::SetHeadMeshes(SceneObject& top) {
    for (SceneObject* child : top.Children()) {
        const SkinnedShape* shape = child->Part<SkinnedShape>();
        if (!shape) {
            SetHeadMeshes(*child);
            continue;
        }
        HeadMeshRef& mesh = headmeshes.emplace_back(child);
        // A missing bone still gets an entry, so each position in the list keeps matching the
        // index that the mesh uses.
        for (const Ref<SceneObject>& bone : shape->bones) mesh.bones.push_back(bone ? bone->Name() : std::string());
    }
}

// The head's bones replace the body's bones of the same name.
void JointBodyHead::MoveHeadBones(SceneObject& from, SceneObject& to) {
    // A copy, because SetParent changes the list of children during the loop.
    const std::vector<SceneObject*> bones(from.Children().begin(), from.Children().end());
    for (SceneObject* bone : bones) {
        // Renamed before the new bone arrives, so a lookup by name finds just the head's bone, and
        // the old one can be recognised for removal. Only direct children are compared; whatever
        // hangs below them moves along.
        if (SceneObject* old = to.At(bone->Name())) old->SetName(old->Name() + std::string(Replaced));
        bone->SetParent(&to, false);
    }
}

void JointBodyHead::BindHeadMeshes() {
    std::unordered_map<std::string_view, SceneObject*> bones;
    const auto list = [&](auto& self, SceneObject& node) -> void {
        // The first node with a name wins, and parents come before their children.
        bones.try_emplace(node.Name(), &node);
        // A replaced bone is about to be destroyed with everything below it, so its children must
        // not be offered to the head's meshes.
        if (node.Name().find(Replaced) != std::string::npos) return;
        for (SceneObject* child : node.Children()) self(self, *child);
    };
    // Starts at the body's neck, so meshes that used the head model's own KUBI or ATAMA are bound
    // to the body's bones.
    list(list, *Kubi);
    for (const HeadMeshRef& mesh : headmeshes) {
        SkinnedShape& shape = *mesh.obj->Get<SkinnedShape>();
        shape.bones.clear();
        // Keeps the saved order, with null for a name that isn't found; skipping it would shift
        // all later indices.
        for (const std::string& name : mesh.bones) {
            const auto found = bones.find(name);
            shape.bones.emplace_back(found == bones.end() ? nullptr : found->second);
        }
        shape.rootBone = Kubi;
    }
}

// The w of newPos is the turn about the vertical axis; the other three are the world position.
void JointBodyHead::MovePosition(JointBodyHead& jbh, Vector4 newPos) {
    Placement& place = jbh.body->place;
    // The offset must be taken before SetPosition, or it would be zero. Going from x = 1 to x = 3
    // shifts the sway bones' tips by 2 as well.
    const Vector3 position{newPos.x, newPos.y, newPos.z}, offset = position - place.Position();
    place.SetPosition(position);
    place.SetLocalEuler({0, newPos.w, 0});
    for (const Ref<SwayBone>& bone : jbh.swb)
        if (bone) bone->MoveTipPos(offset);
}

void JointBodyHead::RePosition(JointBodyHead& jbh) {
    for (const Ref<SwayBone>& bone : jbh.swb)
        if (bone) bone->ResetTipPos();
}

void JointBodyHead::SetVisible(bool show) {
    // Includes the head's meshes, which hang below the body since the join. The shadow's parts are
    // separate objects and are switched one by one.
    EnableMeshes(*body, show);
    if (!dshadow) return;
    for (SceneObject* part : {dshadow->lightObj.Get(), dshadow->kage1Obj.Get(), dshadow->kage2Obj.Get()})
        if (part) part->SetActive(show);
}

void JointBodyHead::SwaySwitch(bool on) {
    for (const Ref<SwayManager>& manager : swm)
        if (manager) manager->on = on;
}

// Adds up the managers' values, so two with 1.5 and 2 give 3.5; without managers the result is 0.
float JointBodyHead::MeasureSway() const {
    float frames = 0;
    for (const Ref<SwayManager>& manager : swm)
        if (manager) frames += manager->updateSwayTime;
    return frames;
}

Quaternion JointBodyHead::GetInitRot(const SceneObject* obj) const {
    const auto found = std::ranges::find_if(bonesRot, [&](const BoneInitRot& bone) { return bone.obj == obj; });
    // An object that wasn't recorded gets a default rotation, so the caller can't tell it from a
    // bone that had none.
    return found == bonesRot.end() ? Quaternion() : found->rot;
}

const HeadMeshRef* JointBodyHead::getHeadMeshByName(std::string_view name) const {
    const auto found = std::ranges::find_if(headmeshes, [&](const HeadMeshRef& mesh) { return mesh.obj && mesh.obj->Name() == name; });
    // Points into headmeshes, so the result is valid only until that list changes. Null means that
    // no mesh has the name.
    return found == headmeshes.end() ? nullptr : &*found;
}

}  // namespace Ovra::BoneLib

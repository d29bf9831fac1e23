/*
 * Runs a character as a machine of steps: OnStart() asks for the creation, OnStep() changes
 * between steps and drives her parts in Normal, and OnLateStep() finishes the frame. Create() and
 * Reload() run beside it as routines and report through flags in state_, which OnStep() checks.
 * Until is_ready is set, Sleep(), UnSleep() and StartReloadAnimBundle() note their wish in
 * afterCreation, and OnStep() acts on it when the creation ends. StartSpawn() has to come first,
 * as the creation reads the descriptor. Many parts are null until the creation has made them, so
 * the methods check for them.
 */
#include "chara/runtime/Character.h"

#include <algorithm>

#include "chara/acts/TrackPlayer.h"
#include "chara/model/GlobalColorCtrl.h"
#include "chara/model/SwayFileIO.h"
#include "chara/model/SwayManager.h"
#include "chara/runtime/CharacterManager.h"
#include "chara/runtime/CharacterState.h"
#include "engine/core/AtEnd.h"
#include "engine/core/FrameTime.h"
#include "engine/core/Maths.h"

namespace Ovra {
namespace {

constexpr float OutlineWidth = 0.0008f, OutlineWidthAtHome = 0.0007f;

// Accepts null, because SetVisible() already runs in OnStart(), before there are any models, and a
// model may lack a shadow or light map node.
void SetActive(const Ref<SceneObject>& object, bool active) {
    if (object) object->SetActive(active);
}

}  // namespace

Character::Character() : state_(std::make_unique<State>()) {}
Character::~Character() = default;

// ---- creation and release ----

void Character::StartSpawn(const CharacterDescriptor& desc) {
    state_->chr_id = desc.id;
    state_->desc = desc.Clone();
    using Mode = CharacterDescriptor::Mode;
    // A mode outside the valid range becomes Test, so the code after this can rely on a real mode.
    if (desc.mode <= Mode::None || desc.mode >= Mode::Num) state_->desc->mode = Mode::Test;
}

// Her own object stands in as the root until MakeFigure() puts the loaded model here, so
// GetRootNode() has something to return during the creation.
void Character::OnWake() { state_->model_go = Host(); }

void Character::OnStart() {
    SetVisible(false);
    state_->step.set_next(STEP::CreateASync);
}

void Character::OnStep() {
    State& s = *state_;
    const float delta = FrameTime::Delta();

    // Checks whether the work of the current step has ended, and if so asks for the next one. The
    // loop below then begins that step in the same frame.
    switch (s.step.do_transition()) {
        case STEP::ReloadAnimBundleASync:
            if (!s.is_reload_anim_bundle_async_done) break;
            if (s.actor) s.actor->OnFinishReloadAnimBundle();
            s.step.set_next(STEP::Normal);
            break;
        case STEP::CreateASync:
            if (!s.create_async_done) break;
            if (!s.desc->sceneObjectName.empty()) Host()->SetName(s.desc->sceneObjectName);
            s.step.set_next(s.creation_result == CharacterResult::ID::Success ? STEP::Normal : STEP::CreationFailed);
            // Set after a failure, too. From here on, Sleep(), UnSleep() and
            // StartReloadAnimBundle() ask for steps directly and no longer use afterCreation.
            s.is_ready = true;
            break;
        default: break;
    }

    // Loops because beginning a step can ask for another. If she was put to sleep during her
    // creation, Normal begins first, finds the wish in afterCreation, and Sleep begins in the same
    // frame.
    while (s.step.is_has_next()) switch (s.step.do_initialize()) {
            case STEP::CreateASync: StartRoutine(Create()); break;
            case STEP::Normal: {
                const CharacterDescriptor::Mode mode = s.desc->mode;
                const bool isTest = mode == CharacterDescriptor::Mode::Test;
                // Normal begins again after each sleep or reload, so parts that exist already are
                // kept.
                if ((isTest || mode == CharacterDescriptor::Mode::Lumeth) && !s.ik_face) {
                    s.ik_face = std::make_unique<CharaInternal::IK::TurnFace>(Host());
                    s.ik_face->Create();
                }
                if (isTest && !s.motion_player) s.motion_player = std::make_unique<CharaInternal::CharacterMotionPlayer>(this);
                // This call, too, is repeated whenever Normal begins, not just after the creation.
                if (s.actor) s.actor->OnCreateCharacterFinished();
                // The exchange empties the wish, so it is carried out once and not at the next
                // return to Normal.
                if (const STEP wanted = std::exchange(s.afterCreation, STEP::None); wanted != STEP::None) s.step.set_next(wanted);
                break;
            }
            // Waking her doesn't undo this: UnSleep() leaves her hidden until SetVisible(true).
            case STEP::Sleep: SetVisible(false); break;
            case STEP::CreationFailed:
                if (s.afterCreation == STEP::Sleep) ReleaseByForce();  // her owner has released her during the creation
                break;
            case STEP::ReloadAnimBundleASync:
                // Cleared before the routine starts, so that the end of an earlier reload isn't
                // taken for the end of this one.
                s.is_reload_anim_bundle_async_done = false;
                StartRoutine(Reload());
                break;
            default: break;
        }

    // In other steps nothing moves: while she sleeps, is being created or reloads her bundles, the
    // actor, face and motions stand still.
    if (s.step.do_execution(delta) != STEP::Normal) return;
    if (s.actor) s.actor->Execute(delta);
    if (FaceCtrl* face = GetFaceCtrl(); face && !s.is_skip_face_ctrl_action) face->Action();
    if (s.ik_face) s.ik_face->Execute(delta);
    if (s.motion_player) s.motion_player->Execute(delta);
}

void Character::OnLateStep() {
    State& s = *state_;
    // Leaving here keeps req_sway_reset, so a ResetSway() made while she sleeps or reloads takes
    // effect in her next late step in Normal.
    if (s.step.get_current() != STEP::Normal) return;
    const float delta = FrameTime::Delta();
    if (s.actor) s.actor->LateExecute(delta);
    if (s.ik_face) s.ik_face->LateExecute(delta);
    if (s.motion_player) s.motion_player->LateExecute(delta);
    if (!std::exchange(s.req_sway_reset, false)) return;
    // Comes after the actor, the face and the motions have moved her in this frame, so hair and
    // cloth come to rest in her final pose. The calc_bones are then updated from it.
    ResetSwayNow();
    for (const auto& bone : s.calc_bones)
        if (bone) bone->ExplictUpdate();
}

void Character::OnResumeFromView() {
    if (auto* tracks = state_->actor ? state_->actor->GetTrackPlayer() : nullptr) tracks->OnResumeFromView();
}

bool Character::IsReady() const { return state_->is_ready; }
CharacterResult::ID Character::GetCreationResult() const { return state_->creation_result; }

// Puts her to sleep if the manager exists and uses its cache; otherwise destroys her. While she is
// still being created nobody knows whether she will fail, so she may be put to sleep here and
// destroyed later, when CreationFailed begins.
void Character::Release() {
    // A failed character isn't kept for reuse.
    const bool hasFailed = state_->is_ready && state_->creation_result != CharacterResult::ID::Success;
    if (const auto manager = CharacterManager::Instance(); manager && manager->IsUseCache() && !hasFailed) Sleep();
    else ReleaseByForce();
}

void Character::ReleaseByForce() { Destroy(Host()); }

void Character::Sleep() {
    if (state_->is_ready) state_->step.set_next(STEP::Sleep);
    else state_->afterCreation = STEP::Sleep;
    // The manager is told at once, even if the step itself has to wait for the end of the
    // creation.
    if (const auto manager = CharacterManager::Instance()) manager->OnSleep(*this);
}

void Character::UnSleep() {
    if (state_->is_ready) state_->step.set_next(STEP::Normal);
    else state_->afterCreation = STEP::None;
}

// A step that has been asked for counts before the current one. Right after Sleep() the current
// step is still Normal, yet this returns true; right after UnSleep() it returns false.
bool Character::IsSleep() const {
    if (!state_->is_ready) return state_->afterCreation == STEP::Sleep;
    return (state_->step.is_has_next() ? state_->step.get_next() : state_->step.get_current()) == STEP::Sleep;
}

void Character::OnDestroyed() {
    State& s = *state_;
    // Comes first, so that neither the creation nor a reload goes on with parts that are released
    // below.
    StopAllRoutines();
    if (Live::GlobalColorCtrl::gcol) Live::GlobalColorCtrl::gcol->RemoveObj(Host());
    s.ik_face = nullptr;
    s.motion_player = nullptr;
    // The actor hears of the end while the body and head still exist, and is deleted afterwards.
    if (s.actor) s.actor->OnDestroy();
    s.actor = nullptr;
    // If she is destroyed during her creation, the following parts may not be below this object yet.
    if (EyeTracking* eyes = GetEyeTracking()) Destroy(eyes->Host());
    if (s.joint_body_head)
        for (const Ref<SceneObject>& part : {s.joint_body_head->body, s.joint_body_head->head})
            if (part) Destroy(part.Get());
    s.joint_body_head = nullptr;
    if (const auto manager = CharacterManager::Instance()) {
        manager->OnDeleteCharacter(*this);
        // Gives back what LoadAnimBundles() took under the same uid_. The manager counts users by
        // this number, so it mustn't change during her life.
        for (const RequiredAnimBundle& bundle : s.require_anim_bundles) manager->RemoveReferenceFromAnimBundle(bundle.name, uid_);
    }
}

// ---- animation bundles ----

void Character::RegisterRequireAnimBundle(const std::string& bundle_name, AnimBundleClassify classify) {
    auto& all = state_->require_anim_bundles;
    // Empty names and repeated ones are ignored. When a name comes twice with different classes,
    // the first class stays.
    if (!bundle_name.empty() && !std::ranges::count(all, bundle_name, &RequiredAnimBundle::name)) all.push_back({bundle_name, classify});
}

void Character::RegisterRequireAnimBundle(AnimBundleCategory category, const std::string& bundle_name, AnimBundleClassify classify) {
    // The result is empty if there is no reduced variant; then the full bundle is registered.
    const std::string reduced = AnimBundles::GetAnimBundleVarieName(category, bundle_name, AnimBundleVarie::Reduction);
    RegisterRequireAnimBundle(reduced.empty() ? bundle_name : reduced, classify);
}

std::vector<Character::RequiredAnimBundle>& Character::RequiredAnimBundles() { return state_->require_anim_bundles; }

// CharacterManager runs the load, so that it continues for other characters if this one is released.
Routine Character::LoadAnimBundles(Ref<CharacterManager> manager) {
    // Works on a copy of the names, so that a bundle registered during the wait doesn't disturb
    // the loop or the check below.
    std::vector<std::string> names;
    for (const RequiredAnimBundle& bundle : state_->require_anim_bundles) names.push_back(bundle.name);
    co_await manager->StartRoutine(manager->StartLoadAnimBundles(names, uid_, state_->desc->dispLoadProgressBar));
    // A bundle may still be loading on behalf of another character, so this waits until none of
    // hers is.
    co_await Until([&] { return std::ranges::none_of(names, [&](const std::string& name) { return manager->IsAnimBundleLoading(name); }); });
}

void Character::StartReloadAnimBundle() {
    if (state_->is_ready) state_->step.set_next(STEP::ReloadAnimBundleASync);
    else if (state_->afterCreation == STEP::None) state_->afterCreation = STEP::ReloadAnimBundleASync;
}

bool Character::IsReloadingAnimBundle() const {
    const auto& step = state_->step;
    return (step.is_has_next() ? step.get_next() : step.get_current()) == STEP::ReloadAnimBundleASync;
}

Routine Character::Reload() {
    // Sets the flag however the routine ends, even by an exception. Without it OnStep() would wait
    // in ReloadAnimBundleASync for ever.
    const AtEnd done([this] { state_->is_reload_anim_bundle_async_done = true; });
    co_await LoadAnimBundles(CharacterManager::Instance());
}

// Takes the model out of her object for the time of the binding. Animate() gives both the same
// name, so the underscore keeps them apart meanwhile. Calls must come in pairs: a second call in a
// row would save "name_" as the name to restore.
void Character::BeforeRebindProcess() {
    state_->rebind_process_org_name = Host()->Name();
    Host()->SetName(Host()->Name() + "_");
    state_->model_go->SetParent(nullptr);
    if (state_->ik_face) state_->ik_face->Detach();
}

void Character::AfterRebindProcess() {
    state_->model_go->SetParent(Host());
    if (state_->ik_face) state_->ik_face->Attach();
    Host()->SetName(state_->rebind_process_org_name);
}

void Character::OnAnimationEndFrame(Clip* clip) {
    if (state_->actor) state_->actor->OnAnimationEndFrame(clip);
}

// ---- looks ----

void Character::SetVisible(bool is_visible) {
    State& s = *state_;
    s.is_visible = is_visible;
    for (const auto& part : {s.nodes.head_model, s.nodes.body_model, s.shadow_node, s.light_map_node}) SetActive(part, is_visible);
    // The rest runs when she is first shown. The parts must be active by then, because
    // SetOutlineWidth() without a drawer looks for active shapes only.
    if (!is_visible || s.is_visibled_once) return;
    if (s.actor && s.desc->mode == CharacterDescriptor::Mode::Lumeth) s.actor->SetAnimatorEnable(true);
    SetOutlineWidth(GetDefaultOutlineWidth());
    ResetSwayNow();
    s.is_visibled_once = true;
}

bool Character::IsVisible() const { return state_->is_visible; }

void Character::SetDrawShadow(bool is_draw) {
    SetActive(state_->shadow_node, is_draw);
    SetActive(state_->light_map_node, is_draw);
}

void Character::SetDrawCamera(Camera* camera) {
    if (state_->drawer) CharacterManager::Instance()->SetCameraToDrawer(*state_->drawer, camera);
}

void Character::SetLayerId(int layerId) {
    // Kept here as well, because the drawer may not exist yet; the creation applies the number
    // later.
    state_->layerId = layerId;
    if (state_->drawer) state_->drawer->SetLayerId(layerId);
}
int Character::GetLayerId() const { return state_->layerId; }

float Character::GetDefaultOutlineWidth() const {
    return state_->desc->mode == CharacterDescriptor::Mode::Lumeth ? OutlineWidthAtHome : OutlineWidth;
}
float Character::GetOutlineWidth() const { return state_->drawer ? state_->drawer->GetOutlineWidth() : GetDefaultOutlineWidth(); }

void Character::SetOutlineWidth(float width) {
    // With a drawer, the width is its business. Without one, it is written into the materials of
    // her shapes, and hidden shapes are passed over.
    if (state_->drawer) return state_->drawer->SetOutlineWidth(width);
    for (Shape* shape : Host()->GetAllBelow<Shape>(Search::ActiveOnly))
        for (const Asset<Material>& material : shape->Materials())
            if (material) material->SetFloat("_Outline", width);
}

void Character::SetIdolColor(bool is_enable, const Color& color) {
    if (state_->drawer) state_->drawer->SetIdolColor(is_enable, color);
}
void Character::SetRimLight(bool is_enable, const Color& color) {
    if (state_->drawer) state_->drawer->SetRimLight(is_enable, color);
}

void Character::SetSkipFaceCtrlAction(bool is_skip) { state_->is_skip_face_ctrl_action = is_skip; }

// ---- hair and cloth ----

void Character::ResetSwayNow() {
    // There is nothing to reset before MakeFigure() has made the joints.
    if (!state_->joint_body_head) return;
    BoneLib::JointBodyHead& joint = *state_->joint_body_head;
    BoneLib::SwayFileIO::InitSwayBones(joint);
    BoneLib::SwayFileIO::InitSwayManager(joint);
    BoneLib::SwayFileIO::ResetRot(joint);
}

void Character::ResetSway() { state_->req_sway_reset = true; }
bool Character::IsSwayEnable() const { return state_->is_sway_calc; }

// Records the lasting choice, which SetSwayRunning() respects: after SetSwayEnable(false),
// SetSwayRunning(true) still leaves hair and cloth switched off.
void Character::SetSwayEnable(bool is_calc) {
    state_->is_sway_calc = is_calc;
    if (state_->joint_body_head) state_->joint_body_head->SwaySwitch(is_calc);
    ResetSwayNow();
}

void Character::SetSwayRunning(bool is_on) {
    if (state_->joint_body_head) state_->joint_body_head->SwaySwitch(is_on && state_->is_sway_calc);
}

std::vector<BoneLib::SwayManager*> Character::GetSwayManagerAll() const {
    return state_->nodes.model_00 ? state_->nodes.model_00->GetAllBelow<BoneLib::SwayManager>(Search::ActiveOnly)
                                  : std::vector<BoneLib::SwayManager*>();
}

// Returns the first manager with no other above it. The search starts at the parent, so that a
// manager can't find itself.
BoneLib::SwayManager* Character::GetTopSwayManager() const {
    for (BoneLib::SwayManager* manager : GetSwayManagerAll())
        if (SceneObject* parent = manager->Host()->Parent(); !parent || !parent->GetAbove<BoneLib::SwayManager>()) return manager;
    return nullptr;
}

// ---- place ----

void Character::SetPosition(Vector3 position) { Place().SetLocalPosition(position); }
Vector3 Character::GetPosition() const { return Place().LocalPosition(); }
void Character::SetAngle(float angle) { Place().SetLocalRotation(Maths::AngleAxis(angle, {0, 1, 0})); }
float Character::GetAngle() const { return SNormDegree(Place().LocalEuler().y); }

// Takes off or adds as many whole turns as needed. 270 gives ceil(90 / 360) = 1 turn, so -90; 541
// gives ceil(361 / 360) = 2 turns, so -179; -190 gives 170. Exactly 180 and -180 stay as they are,
// so both can be returned.
float Character::SNormDegree(float degree) {
    if (degree > 180) return degree - std::ceil((degree - 180) / 360) * 360;
    if (degree < -180) return degree + std::ceil((degree + 180) / -360) * 360;
    return degree;
}

// ---- parts ----

const std::string& Character::GetCharacterID() const { return state_->chr_id; }
CharacterDescriptor& Character::GetDescriptor() const { return *state_->desc; }
CharacterCommuMotionCategory Character::GetCommuMotionCategory() const { return state_->commu_motion_category; }
CharacterActorBase* Character::GetActor() const { return state_->actor.get(); }
ModelLib::CharacterDrawer* Character::GetDrawer() const { return state_->drawer; }
// The joints are made in the middle of the creation, so this getter and the next two return null
// before that.
DropShadow* Character::GetDropShadow() const { return state_->joint_body_head ? state_->joint_body_head->GetDropShadow() : nullptr; }
FaceCtrl* Character::GetFaceCtrl() const { return state_->joint_body_head ? state_->joint_body_head->face.get() : nullptr; }
EyeTracking* Character::GetEyeTracking() const { return state_->joint_body_head ? state_->joint_body_head->EyeTarget.Get() : nullptr; }
CharaInternal::IK::TurnFace* Character::GetIK_TurnFace() const { return state_->ik_face.get(); }
CharaInternal::CharacterMotionPlayer* Character::GetMotionPlayer() const { return state_->motion_player.get(); }
SceneObject* Character::GetRootNode() const { return state_->model_go; }
const std::string& Character::GetHeadAssetName() const { return state_->headAssetName; }
const std::string& Character::GetBodyAssetName() const { return state_->bodyAssetName; }
SceneObject* Character::GetModel00Node() const { return state_->nodes.model_00; }
SceneObject* Character::GetBaseNode() const { return state_->nodes.base_node; }
SceneObject* Character::GetPositionNode() const { return state_->nodes.position; }
SceneObject* Character::GetScalePointNode() const { return state_->nodes.scale_point; }
SceneObject* Character::GetAtamaNode() const { return state_->nodes.atama; }
SceneObject* Character::GetEyeNode() const { return state_->nodes.eye; }
SceneObject* Character::GetHeadModelNode() const { return state_->nodes.head_model; }
SceneObject* Character::GetBodyModelNode() const { return state_->nodes.body_model; }
float Character::GetHeightScale() const { return state_->heightScale; }
TextAsset* Character::GetAnimStateListTextAsset() const { return state_->anim_state_list; }

SceneObject* Character::FindJoint(std::string_view name) const { return Host()->FindBelow(name); }

void Character::ApplyInitialPose() {
    // The pose exists only if the descriptor's createInitialPose was set.
    if (state_->initial_pose) CharacterSkeleton::ApplyPose(*state_->initial_pose, false);
}

}  // namespace Ovra

DESCRIBE(Ovra::Character)

#include "chara/actors/CharacterActorBase.h"

#include <algorithm>

#include "chara/acts/TrackPlayer.h"
#include "chara/model/CharacterDrawer.h"
#include "chara/model/CharacterItemModel.h"
#include "chara/model/DropShadow.h"
#include "chara/runtime/Character.h"
#include "chara/runtime/CharacterManager.h"
#include "engine/core/Format.h"
#include "engine/core/FrameTime.h"
#include "engine/core/Maths.h"
#include "engine/data/AssetKinds.h"
#include "engine/motion/Overrides.h"

namespace Ovra {
namespace {

constexpr const char* EndOfClip = "_AnimEvent_EndFrame";
constexpr float HeightFade = 0.5f, RaisedFrom = 0.01f;

// Calls back with each piece between separators.
template <class F>
void Split(std::string_view text, std::string_view separators, F&& call) {
    while (true) {
        text.remove_prefix(std::min(text.find_first_not_of(separators), text.size()));
        if (text.empty()) return;
        const std::string_view piece = text.substr(0, text.find_first_of(separators));
        call(piece);
        text.remove_prefix(piece.size());
    }
}

}  // namespace

CharacterActorBase::CharacterActorBase(Character& chr) : chr(chr) {}
CharacterActorBase::~CharacterActorBase() = default;

// ---- her life ----

void CharacterActorBase::OnAnimatorAttached() {
    anim = chr.GetRootNode()->Get<StateController>();
    anim_ctrl = Asset<Controller>(anim->Controller());
    if (anim_ctrl)
        for (Clip* clip : anim_ctrl->Clips()) insert_event_to_clip(clip);
    if (track_player) track_player->AttachAnimator(anim);

    if (const TextAsset* list = chr.GetAnimStateListTextAsset())
        Split(list->Text(), "\r\n", [&](std::string_view line) {
            std::vector<std::string> words;
            Split(line, " ", [&](std::string_view word) { words.emplace_back(word); });
            if (words.size() == 2 && !anim_state_clip_infos.Contains(words[0])) anim_state_clip_infos[words[0]].org_clip_name = words[1];
        });
}

void CharacterActorBase::Execute(float delta_time) {
    do_height_scale_modify();
    execute_entity(delta_time);
    if (track_player) track_player->Execute();
}

void CharacterActorBase::LateExecute(float delta_time) {
    status.is_anim_calced_once = true;
    status.is_now_anim_looped = status.is_anim_reach_end_frame;
    if (status.is_now_anim_looped) {
        status.is_anim_ended = true;
        if (current_animator_state == NameId(current_state_name)) ++anim_loop_count;  // else it was a pass of the state before
    }
    const NameId state = anim ? anim->Current().name : current_animator_state;
    status.is_now_anim_state_changed = state != current_animator_state;

    late_execute_entity(delta_time);
    if (eye_dir_mode != CharacterEyeDirectionMode::Off || eye_glances) execute_eye_control(delta_time);

    current_animator_state = state;
    status.is_anim_reach_end_frame = false;
    if (is_keep_t_pose) chr.ApplyInitialPose();
}

void CharacterActorBase::OnAnimationEndFrame(Clip* clip) {
    status.is_anim_reach_end_frame = true;
    anim_reach_end_anim_clip = clip;
}

void CharacterActorBase::OnFinishReloadAnimBundle() {
    chr.BeforeRebindProcess();
    on_finish_reload_anim_bundle_entity();
    add_event_to_overrides();
    chr.AfterRebindProcess();
}

void CharacterActorBase::OnDestroy() {
    if (anim) anim->SetController(nullptr);
    anim_over_ctrl = nullptr;
}

void CharacterActorBase::SetAnimatorEnable(bool is_enable) {
    if (anim) anim->SetEnabled(is_enable);
}

// Motions that raise her whole figure, such as standing on something, are made for one height. Others are lifted by what
// their own height makes of it.
void CharacterActorBase::do_height_scale_modify() {
    SceneObject* model = chr.GetRootNode();
    const SceneObject* scale_point = chr.GetScalePointNode();
    const SceneObject* base = chr.GetBaseNode();
    if (!model || !scale_point || !base) return;
    const bool is_active = scale_point->place.LocalPosition().y >= RaisedFrom;
    if (height_modify.anim_looped_prev) height_modify.timer = is_active ? HeightFade : 0;
    if (is_active) height_modify.scale_point_y = scale_point->place.Position().y - base->place.Position().y;
    const float y = Maths::Lerp(0, height_modify.scale_point_y, height_modify.timer / HeightFade);

    const float delta = FrameTime::Delta();
    height_modify.timer = std::clamp(height_modify.timer + (is_active ? delta : -delta), 0.0f, HeightFade);
    height_modify.anim_looped_prev = IsNowCurrentAnimationLooped();
    const Vector3 place = model->place.LocalPosition();
    if (place.y != y) model->place.SetLocalPosition({place.x, y, place.z});
    if (DropShadow* shadow = chr.GetDropShadow()) shadow->SetHeightOffset(-y);
}

// ---- animation ----

bool CharacterActorBase::HasAnimationState(std::string_view state_name) const { return anim && anim->HasState(state_name); }

bool CharacterActorBase::PlayAnimation(std::string_view state_name, float blend_duration, float start_time) {
    if (!HasAnimationState(state_name)) return false;
    anim->Blend(state_name, blend_duration, start_time);
    if (current_state_name != state_name) anim_loop_count = 0;
    current_state_name = state_name;
    status.is_anim_ended = false;
    if (const auto* info = anim_state_clip_infos.Find(current_state_name)) current_clip_name = info->clip_name;
    req_animation_start_time = start_time;
    status.is_anim_calced_once = false;
    return true;
}

void CharacterActorBase::SetAnimationState(std::string_view state_name) {
    if (!anim || !anim->Current().Is(state_name)) return;
    if (current_state_name != state_name) anim_loop_count = 0;
    current_state_name = state_name;
    status.is_anim_ended = false;
    if (const auto* info = anim_state_clip_infos.Find(current_state_name)) current_clip_name = info->clip_name;
}

bool CharacterActorBase::LoopCurrentAnimation() {
    if (current_state_name.empty() || !anim) return false;
    const Clip* clip = GetCurrentAnimation();
    if (!clip || !clip->Loops()) anim->Play(current_state_name);  // else it has gone on by itself
    status.is_anim_ended = false;
    return true;
}

Clip* CharacterActorBase::GetCurrentAnimation() const { return anim ? anim->Current().clip.Get() : nullptr; }

float CharacterActorBase::GetCurrentAnimationTime() const {
    if (!anim) return -1;
    if (!status.is_anim_calced_once) return req_animation_start_time;
    const Clip* clip = GetCurrentAnimation();
    if (!clip) return -1;
    const double passes = anim->Current().Passes();
    return float(passes - std::floor(passes)) * clip->Length();
}

void CharacterActorBase::SetCurrentAnimationTime(float time) {
    if (anim) anim->Play(current_state_name, time);
}

void CharacterActorBase::SetCurrentAnimationTimeToEnd() {
    if (const Clip* clip = GetCurrentAnimation()) SetCurrentAnimationTime(clip->Length());
}

bool CharacterActorBase::IsNowCurrentAnimationLooped() const {
    return !current_state_name.empty() && status.is_now_anim_looped && anim_reach_end_anim_clip && anim_reach_end_anim_clip->Name() == current_clip_name;
}

bool CharacterActorBase::IsCurrentAnimationEnded() const {
    const Clip* clip = GetCurrentAnimation();
    return clip && anim_reach_end_anim_clip == clip && status.is_anim_ended;
}

bool CharacterActorBase::IsWillAnimationLoop(std::string_view state_name, float delta_time) const {
    const Clip* clip = IsIn(state_name) ? GetCurrentAnimation() : nullptr;
    return clip && GetCurrentAnimationTime() + delta_time >= clip->Length();
}

Clip* CharacterActorBase::GetAnimationAtState(std::string_view state_name) const {
    const auto* info = anim_state_clip_infos.Find(std::string(state_name));
    if (!info || !anim_over_ctrl) return nullptr;
    for (Clip* clip : anim_over_ctrl->Clips())
        if (clip && clip->Name() == info->clip_name) return clip;
    return nullptr;
}

bool CharacterActorBase::IsIn(std::string_view state_name) const { return anim && !anim->IsBlending() && anim->Current().Is(state_name); }

void CharacterActorBase::SetKeepTPose(bool is_keep) {
    is_keep_t_pose = is_keep;
    SetAnimatorEnable(!is_keep);
}

void CharacterActorBase::SetPause(bool is_pause) {
    if (is_pause == status.is_paused) return;
    status.is_paused = is_pause;
    if (anim) anim->speed = is_pause ? 0 : 1;
    chr.SetSwayPause(!is_pause);
    chr.SetSkipFaceCtrlAction(is_pause);
}

// ---- clips in the places of the controller's own ----

Overrides& CharacterActorBase::create_animator_override_controller() {
    if (!anim_over_ctrl) {
        anim_over_ctrl = Overrides::Make(*anim->Controller());
        anim->SetController(anim_over_ctrl);
    }
    return *anim_over_ctrl;
}

namespace {
// The first state that plays a clip of the controller's own.
template <class Infos>
auto* StateOf(Infos& infos, std::string_view org_name) {
    const auto found = std::ranges::find_if(infos, [&](const auto& info) { return info.second.org_clip_name == org_name; });
    return found == infos.end() ? nullptr : &found->second;
}
}  // namespace

bool CharacterActorBase::override_animation(std::string_view org_name, Asset<Clip> clip) {
    const std::string name = clip->Name();
    if (!create_animator_override_controller().Set(org_name, std::move(clip))) return false;
    if (auto* info = StateOf(anim_state_clip_infos, org_name)) info->clip_name = name;
    return true;
}

void CharacterActorBase::reset_animation_override(std::string_view org_name) {
    create_animator_override_controller().Set(org_name, nullptr);
    if (auto* info = StateOf(anim_state_clip_infos, org_name)) info->clip_name = org_name;
}

void CharacterActorBase::insert_event_to_clip(Clip* clip) {
    if (clip && clip->Events().empty()) clip->AddEvent(clip->Length(), EndOfClip, clip);
}

void CharacterActorBase::add_event_to_overrides() {
    if (!anim_over_ctrl) return;
    for (const Overrides::Pair& pair : anim_over_ctrl->Pairs()) insert_event_to_clip(pair.with);
}

// ---- things in her hands ----

bool CharacterActorBase::AttachItem(SceneObject* item, std::string_view joint_name, Vector3 position, Quaternion rotation, std::vector<Asset<Clip>> clips) {
    const bool isRoot = joint_name == CharaRoot;
    SceneObject* joint = isRoot ? chr.GetRootNode() : chr.FindJoint(joint_name);
    if (!joint) return false;
    item->SetParent(joint, false);
    // The model's root is not scaled with her body.
    const float scale = isRoot ? chr.GetHeightScale() : 1;
    item->place.SetLocalPosition(position * scale);
    item->place.SetLocalRotation(rotation);
    item->place.SetLocalScale(item->place.LocalScale() * scale);
    item->GetOrAdd<ModelLib::CharacterItemModel>();
    create_item_animation(attached_items.emplace_back(AttachedItem{.go = item}), std::move(clips));
    ModelLib::CharacterDrawer::SetLayerIdToObject(chr.GetLayerId(), item);
    return true;
}

void CharacterActorBase::create_item_animation(AttachedItem& item, std::vector<Asset<Clip>> clips) {
    const Asset<Controller> controller = clips.empty() ? nullptr : CharacterManager::Instance()->GetAnimatorController_Item();
    if (!controller) return;
    item.clips = std::move(clips);
    item.anim = item.go->GetOrAdd<StateController>();
    item.anim_over_ctrl = Overrides::Make(*controller);
    for (size_t i = 0; i < item.clips.size(); ++i) item.anim_over_ctrl->Set(Format("dmy_item_anim{0:00}", i), item.clips[i]);
    item.anim->takesOverTravel = true;
    item.anim->SetController(item.anim_over_ctrl);
    item.anim->SetEnabled(false);  // holds still until it is played
}

SceneObject* CharacterActorBase::GetItem(std::string_view item_name) const {
    for (const AttachedItem& item : attached_items)
        if (item.go && item.go->Name() == item_name) return item.go;
    return nullptr;
}

std::vector<SceneObject*> CharacterActorBase::GetAllItems() const {
    std::vector<SceneObject*> all;
    for (const AttachedItem& item : attached_items)
        if (item.go) all.push_back(item.go);
    return all;
}

bool CharacterActorBase::DetachItem(SceneObject* item) {
    const auto found = std::ranges::find_if(attached_items, [&](const AttachedItem& one) { return one.go == item; });
    if (found == attached_items.end()) return false;
    item->SetParent(nullptr);
    attached_items.erase(found);
    return true;
}

std::vector<SceneObject*> CharacterActorBase::DetachAllItems() {
    std::vector<SceneObject*> all = GetAllItems();
    for (SceneObject* item : all) DetachItem(item);
    return all;
}

void CharacterActorBase::DeleteAllItems() {
    for (SceneObject* item : GetAllItems()) Destroy(item);
    attached_items.clear();
}

void CharacterActorBase::PlayItemAnimation(std::string_view item_name, std::string_view anim_name) {
    const auto item = std::ranges::find_if(attached_items, [&](const AttachedItem& one) { return one.go && one.go->Name() == item_name; });
    if (item == attached_items.end() || !item->anim) return;
    const auto clip = std::ranges::find_if(item->clips, [&](const Asset<Clip>& one) { return one->Name() == anim_name; });
    if (clip == item->clips.end()) return;
    item->anim->SetEnabled(true);
    item->anim->Play(Format("anim{0:00}", clip - item->clips.begin()));
}

// ---- act scripts ----

void CharacterActorBase::SetTrackEventReceiver(CharaLumethActScript::TrackEventReceiver receiver) {
    if (track_player) track_player->event_receiver = std::move(receiver);
}

void CharacterActorBase::PlayRoomInTrack(const CharaLumethActScript::Track& room_in_track) {
    if (track_player) track_player->PlayRoomInTrack(room_in_track);
}

}  // namespace Ovra

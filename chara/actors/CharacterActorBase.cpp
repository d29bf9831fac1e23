/*
 * Runs a character's body animation: it starts animator states, notices when clips end, swaps
 * clips through an override controller and holds the items attached to her. OnAnimatorAttached has
 * to come first, since it finds the animator and fills the table that links states to clips. An
 * event placed at a clip's end leads to OnAnimationEndFrame, which sets a flag; LateExecute turns
 * that flag into the loop state and count that the query methods read. Execute and LateExecute
 * share this status from frame to frame, so it changes at fixed points in them.
 */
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
// The time in which the height correction fades in or out, and the local height from which the
// scale point counts as raised.
constexpr float HeightFade = 0.5f, RaisedFrom = 0.01f;

// Calls back with each piece between separators.
template <class F>
void Split(std::string_view text, std::string_view separators, F&& call) {
    while (true) {
        // Skips a run of separators, so "\r\n" or a double space gives no empty piece. The min is
        // needed because find_first_not_of returns npos when nothing but separators is left.
        text.remove_prefix(std::min(text.find_first_not_of(separators), text.size()));
        if (text.empty()) return;
        const std::string_view piece = text.substr(0, text.find_first_of(separators));
        call(piece);
        text.remove_prefix(piece.size());
    }
}

}  // namespace

CharacterActorBase::CharacterActorBase(Character& chr) : chr_(chr) {}
CharacterActorBase::~CharacterActorBase() = default;

// ---- called by the character ----

void CharacterActorBase::OnAnimatorAttached() {
    anim_ = chr_.GetRootNode()->Get<StateController>();
    animCtrl_ = Asset<Controller>(anim_->Controller());
    if (animCtrl_)
        for (Clip* clip : animCtrl_->Clips()) insert_event_to_clip(clip);
    if (trackPlayer_) trackPlayer_->AttachAnimator(anim_);

    if (const TextAsset* list = chr_.GetAnimStateListTextAsset())
        Split(list->Text(), "\r\n", [&](std::string_view line) {
            std::vector<std::string> words;
            Split(line, " ", [&](std::string_view word) { words.emplace_back(word); });
            // A line holds a state and its clip, such as "idle idle_01". Lines with another number
            // of words are ignored, and the first line for a state wins. The clip_name is filled
            // in later, by override_animation or reset_animation_override.
            if (words.size() == 2 && !animStateClipInfos_.Contains(words[0])) animStateClipInfos_[words[0]].org_clip_name = words[1];
        });
}

void CharacterActorBase::Execute(float delta_time) {
    do_height_scale_modify();
    execute_entity(delta_time);
    if (trackPlayer_) trackPlayer_->Execute();
}

void CharacterActorBase::LateExecute(float delta_time) {
    status_.is_anim_calced_once = true;
    // The end flag is cleared at the bottom of this function, so a loop is reported for a single
    // frame. is_anim_ended, in contrast, stays set until a state is played or looped again.
    status_.is_now_anim_looped = status_.is_anim_reach_end_frame;
    if (status_.is_now_anim_looped) {
        status_.is_anim_ended = true;
        // currentAnimatorState_ still holds the state of the last frame here, which is the one the
        // end event belongs to.
        if (currentAnimatorState_ == NameId(currentStateName_)) ++animLoopCount_;  // otherwise, the clip that has ended was the former state's
    }
    const NameId state = anim_ ? anim_->Current().name : currentAnimatorState_;
    status_.is_now_anim_state_changed = state != currentAnimatorState_;

    late_execute_entity(delta_time);
    if (eyeDirMode_ != CharacterEyeDirectionMode::Off || eyeGlances_) execute_eye_control(delta_time);

    // Stored after the hook and the eyes have run, so that they can still compare with the former
    // state.
    currentAnimatorState_ = state;
    status_.is_anim_reach_end_frame = false;
    // Comes last, so that nothing done earlier in the frame shows through the T pose.
    if (isKeepTPose_) chr_.ApplyInitialPose();
}

void CharacterActorBase::OnAnimationEndFrame(Clip* clip) {
    status_.is_anim_reach_end_frame = true;
    animReachEndAnimClip_ = clip;
}

void CharacterActorBase::OnFinishReloadAnimBundle() {
    chr_.BeforeRebindProcess();
    on_finish_reload_anim_bundle_entity();
    // Clips brought in by the hook may lack the end event, and their loops would then go
    // unnoticed. This step therefore follows the hook.
    add_event_to_overrides();
    chr_.AfterRebindProcess();
}

void CharacterActorBase::OnDestroy() {
    // The animator lets go of the override controller before this class drops it.
    if (anim_) anim_->SetController(nullptr);
    animOverCtrl_ = nullptr;
}

void CharacterActorBase::SetAnimatorEnable(bool is_enable) {
    if (anim_) anim_->SetEnabled(is_enable);
}

// A motion can raise the node SCALE_POINT to the height that the hips (the node BASE) must have, for example on a chair.
// This function then moves the model up or down until its hips have that height, whatever the idol's size.
void CharacterActorBase::do_height_scale_modify() {
    SceneObject* model = chr_.GetRootNode();
    const SceneObject* scale_point = chr_.GetScalePointNode();
    const SceneObject* base = chr_.GetBaseNode();
    if (!model || !scale_point || !base) return;
    const bool is_active = scale_point->place.LocalPosition().y >= RaisedFrom;
    // If the clip looped in the last frame, the correction jumps to its full value or to none
    // instead of fading.
    if (heightModify_.anim_looped_prev) heightModify_.timer = is_active ? HeightFade : 0;
    // Kept while the point is not raised, so that fading out starts from the last height.
    if (is_active) heightModify_.scale_point_y = scale_point->place.Position().y - base->place.Position().y;
    // With a height of 0.2 and the timer at 0.25 of 0.5, the model is moved by 0.1.
    const float y = Maths::Lerp(0, heightModify_.scale_point_y, heightModify_.timer / HeightFade);

    const float delta = FrameTime::Delta();
    heightModify_.timer = std::clamp(heightModify_.timer + (is_active ? delta : -delta), 0.0f, HeightFade);
    heightModify_.anim_looped_prev = IsNowCurrentAnimationLooped();
    const Vector3 place = model->place.LocalPosition();
    if (place.y != y) model->place.SetLocalPosition({place.x, y, place.z});
    // The opposite offset cancels the model's own shift for the shadow.
    if (DropShadow* shadow = chr_.GetDropShadow()) shadow->SetHeightOffset(-y);
}

// ---- animation ----

bool CharacterActorBase::HasAnimationState(std::string_view state_name) const { return anim_ && anim_->HasState(state_name); }

// Returns false and changes nothing if there is no animator or it lacks the state.
bool CharacterActorBase::PlayAnimation(std::string_view state_name, float blend_duration, float start_time) {
    if (!HasAnimationState(state_name)) return false;
    anim_->Blend(state_name, blend_duration, start_time);
    // Playing the same state again keeps its loop count; another state starts from 0.
    if (currentStateName_ != state_name) animLoopCount_ = 0;
    currentStateName_ = state_name;
    status_.is_anim_ended = false;
    if (const auto* info = animStateClipInfos_.Find(currentStateName_)) currentClipName_ = info->clip_name;
    reqAnimationStartTime_ = start_time;
    // Until the next LateExecute the animator's time may still be that of the former state, so
    // GetCurrentAnimationTime returns the requested start time meanwhile.
    status_.is_anim_calced_once = false;
    return true;
}

// Takes over a state that the animator is already in, without starting anything. If the animator
// is in another state, the call has no effect.
void CharacterActorBase::SetAnimationState(std::string_view state_name) {
    if (!anim_ || !anim_->Current().Is(state_name)) return;
    if (currentStateName_ != state_name) animLoopCount_ = 0;
    currentStateName_ = state_name;
    status_.is_anim_ended = false;
    if (const auto* info = animStateClipInfos_.Find(currentStateName_)) currentClipName_ = info->clip_name;
}

bool CharacterActorBase::LoopCurrentAnimation() {
    if (currentStateName_.empty() || !anim_) return false;
    const Clip* clip = GetCurrentAnimation();
    if (!clip || !clip->Loops()) anim_->Play(currentStateName_);  // not needed for a looping clip
    status_.is_anim_ended = false;
    return true;
}

Clip* CharacterActorBase::GetCurrentAnimation() const { return anim_ ? anim_->Current().clip.Get() : nullptr; }

float CharacterActorBase::GetCurrentAnimationTime() const {
    if (!anim_) return -1;
    if (!status_.is_anim_calced_once) return reqAnimationStartTime_;
    const Clip* clip = GetCurrentAnimation();
    if (!clip) return -1;
    const double passes = anim_->Current().Passes();
    // Drops the whole passes: 2.25 passes of a clip of length 4 give 1. Without an animator or a
    // clip the result is -1.
    return float(passes - std::floor(passes)) * clip->Length();
}

void CharacterActorBase::SetCurrentAnimationTime(float time) {
    if (anim_) anim_->Play(currentStateName_, time);
}

void CharacterActorBase::SetCurrentAnimationTimeToEnd() {
    if (const Clip* clip = GetCurrentAnimation()) SetCurrentAnimationTime(clip->Length());
}

bool CharacterActorBase::IsNowCurrentAnimationLooped() const {
    // The name check keeps out the end of another clip, for example one that is still blending
    // out.
    return !currentStateName_.empty() && status_.is_now_anim_looped && animReachEndAnimClip_ && animReachEndAnimClip_->Name() == currentClipName_;
}

bool CharacterActorBase::IsCurrentAnimationEnded() const {
    const Clip* clip = GetCurrentAnimation();
    return clip && animReachEndAnimClip_ == clip && status_.is_anim_ended;
}

bool CharacterActorBase::IsWillAnimationLoop(std::string_view state_name, float delta_time) const {
    const Clip* clip = IsIn(state_name) ? GetCurrentAnimation() : nullptr;
    // Looks ahead by delta_time: at 3.9 in a clip of length 4, a step of 0.2 gives true. During a
    // blend IsIn is false, and so is this.
    return clip && GetCurrentAnimationTime() + delta_time >= clip->Length();
}

Clip* CharacterActorBase::GetAnimationAtState(std::string_view state_name) const {
    const auto* info = animStateClipInfos_.Find(std::string(state_name));
    // Searches the override controller alone, so the result is null until one has been made, even
    // for a state in the table.
    if (!info || !animOverCtrl_) return nullptr;
    for (Clip* clip : animOverCtrl_->Clips())
        if (clip && clip->Name() == info->clip_name) return clip;
    return nullptr;
}

bool CharacterActorBase::IsIn(std::string_view state_name) const { return anim_ && !anim_->IsBlending() && anim_->Current().Is(state_name); }

void CharacterActorBase::SetKeepTPose(bool is_keep) {
    isKeepTPose_ = is_keep;
    // The animator is off meanwhile, so it doesn't write a pose of its own over the one that
    // LateExecute applies each frame.
    SetAnimatorEnable(!is_keep);
}

void CharacterActorBase::SetPause(bool is_pause) {
    if (is_pause == status_.is_paused) return;
    status_.is_paused = is_pause;
    if (anim_) anim_->speed = is_pause ? 0 : 1;
    // Sway and face actions stop and resume along with the animator, so that they don't go on
    // moving on a still body.
    chr_.SetSwayRunning(!is_pause);
    chr_.SetSkipFaceCtrlAction(is_pause);
}

// ---- replacements for the controller's clips ----

Overrides& CharacterActorBase::create_animator_override_controller() {
    // Made on first use from the controller in place at that time, and shared by later calls. The
    // animator must be attached already, since anim_ is used without a test.
    if (!animOverCtrl_) {
        animOverCtrl_ = Overrides::Make(*anim_->Controller());
        anim_->SetController(animOverCtrl_);
    }
    return *animOverCtrl_;
}

namespace {
// Finds the first state that plays the controller's clip `org_name`.
template <class Infos>
auto* StateOf(Infos& infos, std::string_view org_name) {
    const auto found = std::ranges::find_if(infos, [&](const auto& info) { return info.second.org_clip_name == org_name; });
    return found == infos.end() ? nullptr : &found->second;
}
}  // namespace

bool CharacterActorBase::override_animation(std::string_view org_name, Asset<Clip> clip) {
    // The name has to be read before the clip is moved into the controller, as the pointer is no
    // longer usable afterwards.
    const std::string name = clip->Name();
    if (!create_animator_override_controller().Set(org_name, std::move(clip))) return false;
    // Reached only if the controller accepted the clip. PlayAnimation copies this name, and the
    // loop test compares it with the clip that ended.
    if (auto* info = StateOf(animStateClipInfos_, org_name)) info->clip_name = name;
    return true;
}

void CharacterActorBase::reset_animation_override(std::string_view org_name) {
    // A null replacement brings the controller's own clip back, so the table returns to the
    // original name too.
    create_animator_override_controller().Set(org_name, nullptr);
    if (auto* info = StateOf(animStateClipInfos_, org_name)) info->clip_name = org_name;
}

void CharacterActorBase::insert_event_to_clip(Clip* clip) {
    // A clip that already has events is left alone, so calling this again doesn't add a second end
    // event.
    if (clip && clip->Events().empty()) clip->AddEvent(clip->Length(), EndOfClip, clip);
}

void CharacterActorBase::add_event_to_overrides() {
    if (!animOverCtrl_) return;
    for (const Overrides::Pair& pair : animOverCtrl_->Pairs()) insert_event_to_clip(pair.with);
}

// ---- things in her hands ----

bool CharacterActorBase::AttachItem(SceneObject* item, std::string_view joint_name, Vector3 position, Quaternion rotation,
                                    std::vector<Asset<Clip>> clips) {
    const bool isRoot = joint_name == CharaRoot;
    SceneObject* joint = isRoot ? chr_.GetRootNode() : chr_.FindJoint(joint_name);
    // Returns before anything is changed, so after a failure the item is still where it was.
    if (!joint) return false;
    item->SetParent(joint, false);
    // The model's root isn't scaled with her body, so an item attached to it is scaled here.
    const float scale = isRoot ? chr_.GetHeightScale() : 1;
    // With a height scale of 0.9, an item placed 1 above the root ends up 0.9 above it. On other
    // joints the factor is 1.
    item->place.SetLocalPosition(position * scale);
    item->place.SetLocalRotation(rotation);
    item->place.SetLocalScale(item->place.LocalScale() * scale);
    item->GetOrAdd<ModelLib::CharacterItemModel>();
    create_item_animation(attachedItems_.emplace_back(AttachedItem{.go = item}), std::move(clips));
    ModelLib::CharacterDrawer::SetLayerIdToObject(chr_.GetLayerId(), item);
    return true;
}

void CharacterActorBase::create_item_animation(AttachedItem& item, std::vector<Asset<Clip>> clips) {
    const Asset<Controller> controller = clips.empty() ? nullptr : CharacterManager::Instance()->GetAnimatorController_Item();
    // Without clips or an item controller the item gets no animator here, and PlayItemAnimation
    // ignores it.
    if (!controller) return;
    item.clips = std::move(clips);
    item.anim = item.go->GetOrAdd<StateController>();
    item.anim_over_ctrl = Overrides::Make(*controller);
    // A clip's place in the list decides its slot: the second one replaces "dmy_item_anim01", and
    // PlayItemAnimation starts it through the state "anim01".
    for (size_t i = 0; i < item.clips.size(); ++i) item.anim_over_ctrl->Set(Format("dmy_item_anim{0:00}", i), item.clips[i]);
    item.anim->takesOverTravel = true;
    item.anim->SetController(item.anim_over_ctrl);
    item.anim->SetEnabled(false);  // doesn't move until it is played
}

SceneObject* CharacterActorBase::GetItem(std::string_view item_name) const {
    for (const AttachedItem& item : attachedItems_)
        if (item.go && item.go->Name() == item_name) return item.go;
    return nullptr;
}

std::vector<SceneObject*> CharacterActorBase::GetAllItems() const {
    std::vector<SceneObject*> all;
    for (const AttachedItem& item : attachedItems_)
        if (item.go) all.push_back(item.go);
    return all;
}

bool CharacterActorBase::DetachItem(SceneObject* item) {
    const auto found = std::ranges::find_if(attachedItems_, [&](const AttachedItem& one) { return one.go == item; });
    if (found == attachedItems_.end()) return false;
    // Detaching doesn't destroy the item; it loses its parent and stays with the caller.
    item->SetParent(nullptr);
    attachedItems_.erase(found);
    return true;
}

std::vector<SceneObject*> CharacterActorBase::DetachAllItems() {
    // Works on a copied list, since DetachItem erases from attachedItems_ and would upset a loop
    // over it.
    std::vector<SceneObject*> all = GetAllItems();
    for (SceneObject* item : all) DetachItem(item);
    return all;
}

void CharacterActorBase::DeleteAllItems() {
    for (SceneObject* item : GetAllItems()) Destroy(item);
    // Also drops entries whose object was already gone, which GetAllItems leaves out.
    attachedItems_.clear();
}

void CharacterActorBase::PlayItemAnimation(std::string_view item_name, std::string_view anim_name) {
    const auto item = std::ranges::find_if(attachedItems_, [&](const AttachedItem& one) { return one.go && one.go->Name() == item_name; });
    if (item == attachedItems_.end() || !item->anim) return;
    const auto clip = std::ranges::find_if(item->clips, [&](const Asset<Clip>& one) { return one->Name() == anim_name; });
    if (clip == item->clips.end()) return;
    // create_item_animation left the animator disabled, so it is switched on before it plays.
    item->anim->SetEnabled(true);
    item->anim->Play(Format("anim{0:00}", clip - item->clips.begin()));
}

// ---- act scripts ----

void CharacterActorBase::SetTrackEventReceiver(CharaLumethActScript::TrackEventReceiver receiver) {
    // The receiver is kept in the track player and nowhere else, so the player must exist before
    // this is called.
    if (trackPlayer_) trackPlayer_->event_receiver = std::move(receiver);
}

void CharacterActorBase::PlayRoomInTrack(const CharaLumethActScript::Track& room_in_track) {
    if (trackPlayer_) trackPlayer_->PlayRoomInTrack(room_in_track);
}

}  // namespace Ovra

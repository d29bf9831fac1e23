/*
 * Turns requests for poses, nods and walks into states of the animation controller. SetPose queues
 * a pose, while nods and walks set the next step; execute_entity then works on both once a frame,
 * in passes of CheckEnd, Enter and Act that repeat while there is more to do. In the Pose step,
 * TakeNextPose takes up a queued pose once the present change is over, and ChangePose picks the
 * state that leads to it. on_create_entity must run before OnAnimatorAttached: it builds the pose
 * table and registers the bundles from which the latter loads clips.
 */
#include "chara/actors/CharacterActorCommu.h"

#include "chara/actors/CommuPoseTable.h"
#include "chara/model/PoseQueue.h"
#include "chara/model/ResourceLoader.h"
#include "chara/model/Step.h"
#include "chara/runtime/Character.h"
#include "chara/runtime/CharacterID.h"
#include "chara/runtime/CharacterManager.h"
#include "engine/motion/Overrides.h"

namespace Ovra {
namespace {

// Seconds of blending into a pose, a nod or a walk out. Jumps and walks in use 0.
constexpr float Fade = 0.1f;
constexpr std::string_view Idle = CommuPoseTable::Idle, Out = "out";

using Private = CommuPose::Private;
using EtcType = PrivatePoseEtcInfo::Type;

const char* NameOf(CharacterActorCommu::InOutDirection direction) {
    return direction == CharacterActorCommu::InOutDirection::Left ? "left" : "right";
}

bool IsOneShot(const CommuPose& pose) { return pose.private_pose == Private::Etc && pose.etc.type == EtcType::OneShot; }
// An Etc pose is held unless it is a one-shot, whatever its is_action says; for the others
// is_action decides.
bool IsHeld(const CommuPose& pose) { return pose.private_pose == Private::Etc ? !IsOneShot(pose) : !pose.is_action; }

// The state in which she holds the pose. For a one-shot motion, the state that plays it.
std::string HeldState(const CommuPose& pose) { return pose.id == Idle ? pose.id : pose.Stem() + ".loop"; }

// The state that leads into a pose, and the one that leads back to idle.
std::string FirstState(const CommuPose& pose) {
    // The order of the tests matters: a one-shot has a single state and no lead-in, and a switch
    // has its own state whether or not it counts as held. For a stem "x" the rest give "x.start"
    // if held and "x.action" if not.
    if (IsOneShot(pose)) return HeldState(pose);
    if (pose.IsSwitch()) return pose.Stem() + ".switch";
    return pose.Stem() + (IsHeld(pose) ? ".start" : ".action");
}
std::string LastState(const CommuPose& pose) { return pose.Stem() + (pose.private_pose == Private::Etc ? ".action" : ".end"); }

}  // namespace

struct CharacterActorCommu::State {
    CharaInternal::Step<STEP> step{STEP::None};
    struct Way {
        InOutDirection direction = InOutDirection::Right;
        float time = 0;  // seconds into the clip. come_in: the clip starts there; go_out: she counts as gone from there (0: at the clip's end)
        bool is_run = false;
    };
    Way come_in, go_out;
    bool is_yes = true;

    // "in" and "out" are not looked up as poses to hold: BackToIdle replaces them before the Pose
    // step goes on.
    std::string current_pose{Idle};  // the pose that she holds or changes to; "in" while she walks in, "out" while and after she walks out
    bool is_pose_changing = false;
    // An entry is a pose id or "out"; for "out", the entry's variation carries the InOutDirection
    // as an int.
    CharaInternal::PoseQueue next_poses;
    std::string pose_set_name = "all_a";
    std::shared_ptr<PoseSet> pose_set;
    CommuPoseTable poses;
    // Lasts for one pass of RunStep. While it is set, SetPose also accepts requests during a pose
    // change or with others still queued.
    bool req_skip = false;

    // The animation to start in this frame.
    struct Play {
        std::string state;
        float fade = 0;
        bool is_direct = false;
    } play;
};

CharacterActorCommu::CharacterActorCommu(Character& chr) : CharacterActorBase(chr), state_(std::make_unique<State>()) {
    // The step begins as None, for which Act does nothing; the first frame enters Pose.
    state_->step.set_next(STEP::Pose);
}
CharacterActorCommu::~CharacterActorCommu() = default;

// ---- creation ----

void CharacterActorCommu::on_create_entity() {
    State& s = *state_;
    CharacterDescriptor::Commu& wishes = chr_.GetDescriptor().commu;
    // Written back into the character's descriptor, so the list there changes too.
    wishes.use_poses = CommuPoseTable::WithTargets(wishes.use_poses);
    s.pose_set = wishes.pose_set;
    if (!s.pose_set) s.pose_set = CharacterManager::Instance()->Commu().GetPoseSet(chr_.GetCharacterID());
    // With no set in the descriptor or the manager, an empty one stands in, as the pointer is
    // dereferenced just below.
    if (!s.pose_set) s.pose_set = std::make_shared<PoseSet>();
    s.pose_set_name = s.pose_set->name;
    s.poses = CommuPoseTable(chr_.GetCharacterID(), *s.pose_set, wishes.use_poses);
    for (const std::string& bundle : s.poses.RequiredBundles()) chr_.RegisterRequireAnimBundle(bundle);
}

void CharacterActorCommu::OnAnimatorAttached() {
    CharacterActorBase::OnAnimatorAttached();
    eyeGlances_.emplace(uint32_t(chr_.GetUid()));
    create_animator_override_controller();
    const auto manager = CharacterManager::Instance();
    // Some clips exist for a single idol, or for those of a pose set: how they stand, and how they begin and end what they do.
    const std::string endings[] = {std::string("_").append(RemoveV2FromCharacterID(chr_.GetCharacterID())), "_" + state_->pose_set_name, ""};
    // The first ending that yields a clip wins, the idol's own before that of her pose set before
    // the general one. With pose set "all_a", a clip "x" is sought as "x_" plus her ID, then
    // "x_all_a", then "x".
    const auto load = [&](const Asset<Bundle>& bundle, const std::string& name) {
        Asset<Clip> clip;
        for (const std::string& ending : endings)
            if (!clip) clip = CharaInternal::ResourceLoader::LoadAnimationClip(bundle, name + ending);
        return clip;
    };
    const auto put = [&](const CommuPoseTable::Clips& clips, const Asset<Bundle>& bundle) {
        // A clip that isn't found leaves the controller's own clip in place, and the pose stays
        // valid.
        for (const auto& [standIn, name] : clips)
            if (const Asset<Clip> clip = load(bundle, name)) override_animation(standIn, clip);
    };
    for (auto& [name, pose] : state_->poses) {
        if (!pose.is_valid) continue;
        const Asset<Bundle> bundle = manager->GetAnimBundle(state_->poses.BundleOf(pose));
        if (bundle) put(state_->poses.ClipsOf(pose), bundle);
        else pose.is_valid = false;
        if (name == Idle) put(state_->poses.WaysInAndOut(), bundle);
    }
    // Comes after the replacements, so that the new clips get their end events. One-shots and
    // walks wait for a clip's end.
    add_event_to_overrides();
}

// ---- requests ----

bool CharacterActorCommu::SetPose(std::string_view poseName, bool loopDirect) {
    State& s = *state_;
    const CommuPose* pose = s.poses.Find(std::string(poseName));
    if (!pose || !pose->is_valid) return false;
    if (!s.req_skip && (s.is_pose_changing || s.next_poses.GetCount())) return false;
    if (s.step.get_current() == STEP::Waiting) {
        anim_->speed = 1;
        // Must come before the push below, because Break empties the queue.
        Break();
        s.step.set_next(STEP::Pose);
    } else if (!loopDirect && s.current_pose != Idle) {
        // From a held pose "a", a request for "b" queues idle and then "b": she plays the end of
        // "a", reaches idle, and only then starts "b".
        s.next_poses.push_back(std::string(Idle), false);
    }
    s.next_poses.push_back(pose->id, loopDirect);
    return true;
}

bool CharacterActorCommu::PlayNod(bool isYes) {
    State& s = *state_;
    const CommuPose* pose = s.poses.Find(s.current_pose);
    // "in" and "out" aren't ordinary poses, so the lookup is also meant to keep her from nodding
    // without a pose that has the nod clips.
    if (s.is_pose_changing || s.next_poses.GetCount() || !pose || !pose->has_yes_no) return false;
    s.is_yes = isYes;
    s.step.set_next(STEP::YesNo);
    return true;
}

void CharacterActorCommu::ComeIn(InOutDirection direction, float start_time, bool is_run) {
    state_->come_in = {direction, start_time, is_run};
    state_->step.set_next(STEP::ComeIn);
}

void CharacterActorCommu::PlayGoOut(InOutDirection direction, float end_time, bool is_direct) {
    State& s = *state_;
    if (s.step.get_current() == STEP::Waiting && !s.step.is_has_next()) return;  // she is out already
    if (is_direct) {
        // "out" is taken from the queue in the Pose step only. The skip cuts short a walk in or a
        // nod that would hold it up.
        s.req_skip = true;
        s.next_poses.push_back({std::string(Out), int(direction), true});
    } else {
        s.go_out = {direction, end_time, false};
        s.step.set_next(STEP::GoOut);
    }
}

void CharacterActorCommu::PlayRunGoOut(InOutDirection direction, float end_time) {
    state_->go_out = {direction, end_time, true};
    state_->step.set_next(STEP::GoOut);
}

// Acts at once, not in the next frame, and drops queued poses. It leaves the step alone, so
// SetPose sets Pose itself when it wakes her from Waiting.
void CharacterActorCommu::Break() {
    State& s = *state_;
    PlayAnimation(Idle, 0);
    s.is_pose_changing = false;
    s.current_pose = Idle;
    s.next_poses.clear();
    chr_.ResetSway();
}

void CharacterActorCommu::Skip() { state_->req_skip = true; }

// Unlike Break, this keeps the queue, and it leaves a nod or a walk for the Pose step.
void CharacterActorCommu::ForceIdlePose() {
    state_->current_pose = Idle;
    PlayAnimation(Idle, 0);
    state_->step.set_next(STEP::Pose);
}

// Goes by the step that is running, not the one requested: after PlayComeIn the answer changes
// only when a frame has entered the step.
std::string CharacterActorCommu::GetCurrentPose() const {
    switch (state_->step.get_current()) {
        case STEP::Pose: return state_->current_pose;
        case STEP::ComeIn: return "in";
        case STEP::GoOut: return std::string(Out);
        case STEP::Waiting: return "wait";
        default: return {};
    }
}
bool CharacterActorCommu::IsNowPoseChanging() const { return state_->is_pose_changing; }
const std::string& CharacterActorCommu::GetPoseSetName() const { return state_->pose_set_name; }
const std::shared_ptr<CommuPoseSet>& CharacterActorCommu::GetPoseSet() const { return state_->pose_set; }

// ---- each frame ----

void CharacterActorCommu::execute_entity(float delta_time) {
    State& s = *state_;
    s.play = {};
    if (s.req_skip) {
        // req_skip is gone after the first pass, but the queued requests stay direct, so further
        // passes can work through them in this same frame.
        s.next_poses.MakeDirect();
        if (s.next_poses.GetCount() || s.is_pose_changing) chr_.ResetSway();
    }
    // This ends because a pass that returns true has either used up a queue entry or left a walk.
    while (RunStep(delta_time)) {}
    if (s.play.state.empty()) return;
    PlayAnimation(s.play.state, s.play.fade);
    if (s.play.is_direct) chr_.ResetSway();
}

// True when there is more to do in this frame.
bool CharacterActorCommu::RunStep(float delta_time) {
    State& s = *state_;
    CheckEnd(s.step.do_transition());
    while (s.step.is_has_next()) Enter(s.step.do_initialize());
    const bool isUnfinished = Act(s.step.do_execution(delta_time));
    // Cleared before another pass, or that pass would also complete whatever this one has just
    // begun.
    s.req_skip = false;
    return isUnfinished;
}

// Only keeps the books; the caller sees to the animation.
void CharacterActorCommu::BackToIdle() {
    state_->current_pose = Idle;
    state_->step.set_next(STEP::Pose);
}

void CharacterActorCommu::CheckEnd(STEP now) {
    State& s = *state_;
    switch (now) {
        case STEP::YesNo: {
            const CommuPose* pose = s.poses.Find(s.current_pose);
            const std::string held = pose ? HeldState(*pose) : std::string(Idle);
            // The controller finds its own way back from the nod. IsIn is false during a
            // transition, so the nod lasts until the blend is over.
            if (!IsIn(held)) break;
            SetAnimationState(held);
            s.step.set_next(STEP::Pose);
            break;
        }
        case STEP::ComeIn:
            if (!IsNowAnimationLooped()) break;
            SetAnimationState(Idle);
            BackToIdle();
            break;
        case STEP::GoOut: {
            // With an end time of 1.5 she is gone once the clip has reached 1.5 seconds; with 0,
            // once it has ended. An end time shorter than the fade has to wait for the blend, as
            // tested below.
            const bool isGone = s.go_out.time > 0 ? GetCurrentAnimationTime() >= s.go_out.time : IsCurrentAnimationEnded();
            if (anim_->IsBlending() || !isGone) break;
            // Enter emptied the queue when the walk began, so anything in it was requested on the
            // way out: she then returns in idle instead of waiting.
            if (!s.next_poses.GetCount()) {
                s.step.set_next(STEP::Waiting);
            } else {
                PlayAnimation(Idle, 0);
                BackToIdle();
            }
            break;
        }
        default: break;
    }
}

void CharacterActorCommu::Enter(STEP next) {
    State& s = *state_;
    // Undoes the speed of 0 that Waiting leaves behind.
    anim_->speed = 1;
    switch (next) {
        case STEP::YesNo: {
            const CommuPose* pose = s.poses.Find(s.current_pose);
            const std::string stem = pose ? pose->Stem() : s.current_pose;
            // Idle joins its nods with "_", other poses with ".": a stem "x" gives "x.yes" or
            // "x.no".
            PlayAnimation(stem + (s.current_pose == Idle ? "_" : ".") + (s.is_yes ? "yes" : "no"), Fade);
            break;
        }
        case STEP::ComeIn:
            PlayAnimation(std::string(s.come_in.is_run ? "run_in." : "in.") + NameOf(s.come_in.direction), 0, s.come_in.time);
            s.current_pose = "in";
            s.is_pose_changing = false;
            // Drops poses requested before the walk starts. One requested during the walk stays
            // queued and follows it.
            s.next_poses.clear();
            chr_.ResetSway();
            break;
        case STEP::GoOut:
            PlayAnimation(std::string(s.go_out.is_run ? "run_out." : "out.") + NameOf(s.go_out.direction), Fade);
            s.current_pose = Out;
            s.is_pose_changing = false;
            s.next_poses.clear();
            break;
        // Freezes her in the last posture of the way out until another step is entered or SetPose
        // wakes her.
        case STEP::Waiting: anim_->speed = 0; break;
        default: break;
    }
}

bool CharacterActorCommu::Act(STEP now) {
    State& s = *state_;
    bool isUnfinished = false;
    switch (now) {
        case STEP::Pose:
            if (s.next_poses.GetCount() && s.next_poses.get_front().id == Out) {
                const auto way = s.next_poses.get_front();
                // She stays out only if nothing is queued behind "out". If SetPose follows a
                // direct PlayGoOut in the same frame, she goes on to that pose instead.
                if (JumpToEnd("out." + std::string(NameOf(InOutDirection(way.variation)))) && s.next_poses.GetCount() == 1) {
                    // Otherwise an animation chosen earlier in this frame would start after the
                    // jump and bring her back.
                    s.play = {};
                    s.current_pose = Out;
                    s.step.set_next(STEP::Waiting);
                }
                s.is_pose_changing = false;
                s.next_poses.pop_front();
                isUnfinished = true;
            }
            // Leaves with isUnfinished still true, so the next pass enters Waiting within this
            // frame.
            if (s.step.get_next() == STEP::Waiting) break;
            if (s.req_skip) FinishPose();
            isUnfinished = TakeNextPose();
            break;
        case STEP::YesNo:
            // The step stays YesNo; CheckEnd leaves it once the controller is in the held state.
            if (const CommuPose* pose = s.poses.Find(s.current_pose); s.req_skip && pose) PlayAnimation(HeldState(*pose), 0);
            break;
        case STEP::ComeIn:
            if (!s.req_skip) break;
            s.play = {std::string(Idle)};
            s.is_pose_changing = false;
            BackToIdle();
            isUnfinished = true;
            break;
        case STEP::GoOut:
            // Without a clip to jump to, the walk simply goes on to its normal end.
            if (!s.req_skip || !JumpToEnd("out." + std::string(NameOf(s.go_out.direction)))) break;
            s.step.set_next(STEP::Waiting);
            isUnfinished = true;
            break;
        default: break;
    }
    return isUnfinished;
}

// Evaluates at once, so that callers can read where the motion has put her. It drives anim_
// directly, not through PlayAnimation, which is why FinishPose has to report the new state with
// SetAnimationState.
bool CharacterActorCommu::JumpToEnd(const std::string& state) {
    const Clip* clip = GetAnimationAtState(state);
    if (!clip) return false;
    anim_->Play(state, clip->Length());
    anim_->Evaluate();
    return true;
}

// The controller passes from the lead-in to the held state by itself. The change is over when it
// has arrived and the blend is done, and the base is then told of the new state.
void CharacterActorCommu::CheckHeld(const std::string& state) {
    state_->is_pose_changing = !IsIn(state);
    if (!state_->is_pose_changing) SetAnimationState(state);
}

void CharacterActorCommu::UpdatePoseChanging(const CommuPose& pose) {
    State& s = *state_;
    if (pose.id == Idle) return CheckHeld(pose.id);
    if (IsOneShot(pose)) {
        s.is_pose_changing = true;
        if (!pose.etc.terminate_motion) return;
        // This kind of one-shot takes over only the height at a clip's end; the other kind, in
        // TakeNextPose, takes over all three axes.
        if (IsNowAnimationLooped()) MoveByMotion({0, 1, 0});
        if (IsAnimationEnded()) s.is_pose_changing = false;
        return;
    }
    // An action counts as changing until TakeNextPose sees the controller back in idle.
    if (pose.is_action && pose.private_pose != Private::Etc) s.is_pose_changing = true;
    else CheckHeld(HeldState(pose));
}

// Starts the first queued pose if she is ready for it. True if the next one can follow in this frame.
bool CharacterActorCommu::TakeNextPose() {
    State& s = *state_;
    // This is how an action ends: its state has led back to idle, while current_pose still names
    // the action.
    if (s.current_pose != Idle && IsIn(Idle)) {
        SetAnimationState(Idle);
        s.current_pose = Idle;
    }
    const CommuPose* now = s.poses.Find(s.current_pose);
    if (!now) {  // a pose that the table lacks
        Break();
        now = s.poses.Find(s.current_pose);
    }
    UpdatePoseChanging(*now);
    // The chosen animation hasn't started yet, so IsIn, asked just above, still answers for the
    // old state. The change is already decided, and the queue may go on.
    if (!s.play.state.empty()) {
        s.is_pose_changing = false;
    } else if (s.is_pose_changing) {
        if (IsOneShot(*now) && !now->etc.terminate_motion && IsNowCurrentAnimationLooped()) {
            s.current_pose = Idle;
            // Her place takes over the motion's offset as idle starts, so she remains where the
            // motion brought her. is_pose_changing stays true until a later frame finds her in
            // idle.
            MoveByMotion({1, 1, 1});
            PlayAnimation(Idle, 0);
        }
        return false;
    }

    if (!s.next_poses.GetCount()) {
        const bool isHeld = now->has_loop || (now->private_pose == Private::Etc && now->etc.type == EtcType::Pose);
        // Keeps a held pose going when its clip doesn't loop by itself.
        if (isHeld && IsNowCurrentAnimationLooped()) LoopCurrentAnimation();
        return false;
    }

    // A copy, since the entry is popped before it is used.
    const auto wanted = s.next_poses.get_front();
    s.next_poses.pop_front();
    return ChangePose(*now, *s.poses.Find(wanted.id), wanted.is_direct) && s.next_poses.GetCount();
}

// Starts the way from one pose to the next. True if there is nothing to wait for.
bool CharacterActorCommu::ChangePose(const CommuPose& now, const CommuPose& next, bool isDirect) {
    State& s = *state_;
    std::string state, reached = next.IsSwitch() ? next.switch_to : next.id;
    if (next.id != Idle) {
        // Taken directly, a held pose goes straight to its loop. An action or a one-shot has
        // nothing to hold, so she goes to idle.
        state = !isDirect ? FirstState(next) : IsHeld(next) ? HeldState(next) : std::string(Idle);
        // The motion isn't shown, but its result counts: she is moved and turned to where it would
        // have ended.
        if (isDirect && IsOneShot(next) && JumpToEnd(HeldState(next))) {
            TakeOverPosture();
            reached = Idle;
        }
    } else if (now.id != Idle) {
        // A one-shot has no state that leads back, so idle follows without a fade and the next
        // request can be handled in this frame.
        isDirect |= IsOneShot(now);
        state = isDirect ? std::string(Idle) : LastState(now);
    } else if (!s.play.state.empty()) {
        state = Idle;
    }
    // Without a state to play, the request is dropped and current_pose stays as it was.
    if (state.empty() || !HasAnimationState(state)) return isDirect;
    s.current_pose = reached;
    s.play = {state, isDirect ? 0 : Fade, isDirect};
    s.is_pose_changing = !isDirect;
    return isDirect;
}

// Completes the present change of poses at once, after Skip.
void CharacterActorCommu::FinishPose() {
    State& s = *state_;
    const CommuPose* pose = s.poses.Find(s.current_pose);
    // Does nothing unless a change is under way; the flag is cleared even if no case below
    // applies.
    if (!std::exchange(s.is_pose_changing, false) || !pose) return;
    const auto show = [&](const std::string& state, const std::string& id) {
        // Only prepares the animation; execute_entity starts it. The base is told of the state
        // now, so that the rest of the pass reckons with it.
        s.play = {state, 0, s.play.is_direct};
        SetAnimationState(state);
        s.current_pose = id;
    };
    if (IsOneShot(*pose)) {
        if (!JumpToEnd(HeldState(*pose))) return;
        // Has to come before idle is evaluated, while the position node still holds the end of the
        // motion.
        TakeOverPosture();
        anim_->Play(Idle);
        anim_->Evaluate();
        SetAnimationState(Idle);
        s.current_pose = Idle;
    } else if (pose->private_pose == Private::Pose || pose->private_pose == Private::Switch) {
        PlayAnimation(HeldState(*pose), 0);
    } else if (pose->private_pose == Private::Etc) {
        return;
    } else if (pose->is_action || pose->id == Idle) {
        show(std::string(Idle), std::string(Idle));
    } else {
        show(HeldState(*pose), pose->id);
    }
}

// ---- motions that move her ----

void CharacterActorCommu::MoveByMotion(Vector3 axes) {
    Vector3 by = chr_.GetPositionNode()->place.LocalPosition() * axes;
    by.y *= chr_.GetHeightScale();
    chr_.Place().Move(by);
}

void CharacterActorCommu::TakeOverPosture() {
    MoveByMotion({1, 1, 1});
    // Only the turn about the vertical axis is taken over, so a lean at the end of the motion
    // doesn't stay with her.
    chr_.Place().Turn({0, chr_.GetPositionNode()->place.LocalEuler().y, 0});
}

}  // namespace Ovra

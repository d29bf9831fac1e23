#include "chara/actors/CharacterActorLumeth.h"

#include <algorithm>

#include "chara/actors/CharacterManager_Lumeth.h"
#include "chara/actors/LumethSteps.h"
#include "chara/model/ResourceLoader.h"
#include "chara/runtime/Character.h"
#include "chara/runtime/CharacterManager.h"
#include "engine/core/Format.h"
#include "engine/core/Maths.h"
#include "engine/motion/Overrides.h"

namespace Ovra {

using CharaInternal::StepMove;

namespace {

constexpr float FadeSeconds = 0.1f;
// Enough for the longest walk: standing up, turning, walking, turning again and sitting down.
constexpr size_t QueueLength = 5;
constexpr std::string_view StandIn = "dmy_zoq_", LoginBundles = "chr_anim_lgn_";

// True for the placeholder clips of acts and touch reactions. Only their replacements change when other acts are attached.
bool IsOfAct(std::string_view standIn) { return standIn.starts_with("dmy_zoq_act") || standIn.starts_with("dmy_zoq_t_react"); }

AnimBundleCategory CategoryOf(std::string_view bundle) {
    return bundle.starts_with(LoginBundles) ? AnimBundleCategory::Login : AnimBundleCategory::Lumeth;
}

template <class List>
int SlotOf(const List& list, std::string_view name) {
    const auto found = std::ranges::find_if(list, [&](const auto& one) { return one && one->name == name; });
    return found == list.end() ? -1 : int(found - list.begin());
}

// Puts an act or a touch reaction into the first free slot, if there is one.
template <class List, class T>
void Put(List& list, const T& one) {
    if (const auto place = std::ranges::find(list, nullptr); place != list.end()) *place = one;
}

}  // namespace

CharacterActorLumeth::CharacterActorLumeth(Character& chr) : CharacterActorBase(chr), state_(std::make_unique<State>(*this)) {
    state_->step.set_next(STEP::Idle);
}
CharacterActorLumeth::~CharacterActorLumeth() = default;

// ---- creation ----

void CharacterActorLumeth::on_create_entity() {
    State& s = *state_;
    // The lumeth part of the descriptor must be set before the entity is created, since it is read
    // here without a test.
    const CharacterDescriptor::Lumeth& wishes = *chr_.GetDescriptor().lumeth;
    const CharacterManager_Lumeth& tables = CharacterManager::Instance()->Lumeth();
    s.script = wishes.script;
    s.move_anim_set = tables.FindMoveAnimationSet(wishes.move_anim_set_name);
    // An unknown set name falls back to the set of the character. The pointer must be set before
    // BasicClips is called, which builds names from it.
    if (!s.move_anim_set) s.move_anim_set = &tables.GetMoveAnimationSet(chr_.GetCharacterID());
    // These bundles are classed as common, so DetachActs, which drops those classed as Lumeth_Act,
    // leaves them loaded.
    chr_.RegisterRequireAnimBundle(AnimBundleCategory::Lumeth, AnimBundles::LumethCommon, AnimBundleClassify::Lumeth_Common);
    for (const auto& [standIn, clip] : BasicClips())
        chr_.RegisterRequireAnimBundle(AnimBundleCategory::Lumeth, tables.FindBundleContainsAnim(clip), AnimBundleClassify::Lumeth_Common);
    // Needs the script set above; without one it registers nothing.
    RegisterActs(wishes.require_acts);
    if (s.script) trackPlayer_ = std::make_unique<CharaLumethActScript::Internal::TrackPlayer>(*this, s.script);
}

void CharacterActorLumeth::OnAnimatorAttached() {
    CharacterActorBase::OnAnimatorAttached();
    eyeGlances_.emplace(uint32_t(chr_.GetUid()));
    create_animator_override_controller();
    OverrideAnimations(BasicClips());
    OverrideActs();
    add_event_to_overrides();
    state_->move.Create(*this, *state_->move_anim_set);
}

CharacterActorLumeth::Pairs CharacterActorLumeth::BasicClips() const {
    const CharaInternal::MoveAnimSet& walk = *state_->move_anim_set;
    // Used twice: at creation to require the bundles and later to replace the clips. An entry
    // added here is therefore both loaded and put in place. The first names are without the common
    // prefix, so "idle" stands for "dmy_zoq_idle".
    return {{"idle", walk.stance + "_base_lop_ver01"},
            {"idle_sit", "zoq_sitchr_base_lop_ver01"},
            {"sitdown_left", "zoq_standd_sitl_str_ver01"},
            {"sitdown_right", "zoq_standd_sitr_str_ver01"},
            {"standup_left", "zoq_standd_sitl_end_ver01"},
            {"standup_right", "zoq_standd_sitr_end_ver01"},
            {"turn_right", walk.stance + "_trnr90_act_ver02"},
            {"turn_left", walk.stance + "_trnl90_act_ver02"},
            {"walk00_start", walk.anim_name_start},
            {"walk00_loop", walk.anim_name_loop},
            {"walk00_end", walk.anim_name_end}};
}

void CharacterActorLumeth::OverrideAnimations(const Pairs& pairs) {
    const auto manager = CharacterManager::Instance();
    for (const auto& [standIn, name] : pairs) {
        const std::string bundle = manager->Lumeth().FindBundleContainsAnim(name);
        if (const auto clip = CharaInternal::ResourceLoader::LoadAnimationClip(manager->GetAnimBundle(CategoryOf(bundle), bundle), name))
            override_animation(std::string(StandIn) + standIn, clip);
    }
}

void CharacterActorLumeth::OverrideActs() {
    Pairs pairs;
    const auto take = [&](const std::string& standIn, const TrackPtr& track) {
        if (track) pairs.emplace_back(standIn, track->anim_name);
    };
    for (int slot = 0; slot < ACT_NUM_MAX; ++slot)
        if (const ActPtr& act = state_->acts[slot]) {
            const std::string standIn = Format("act{0:00}_", slot);
            take(standIn + "come_in", act->come_in);
            take(standIn + "start", act->start);
            for (size_t i = 0; i < act->loops.size(); ++i) take(Format("{0}loop_{1}", standIn, i), act->loops[i].track);
            take(standIn + "end", act->end);
        }
    for (int slot = 0; slot < T_REACT_NUM_MAX; ++slot)
        if (const TouchReactionPtr& touch = state_->touches[slot]) {
            const std::string standIn = Format("t_react{0:00}_", slot);
            take(standIn + "start", touch->start);
            take(standIn + "loop", touch->loop);
            take(standIn + "end", touch->end);
        }
    OverrideAnimations(pairs);
}

void CharacterActorLumeth::ResetActOverrides() {
    for (const Overrides::Pair& pair : create_animator_override_controller().Pairs())
        if (pair.with && IsOfAct(pair.own->Name())) reset_animation_override(std::string(pair.own->Name()));
}

void CharacterActorLumeth::on_finish_reload_anim_bundle_entity() {
    // The reset comes first, so that a slot which is now empty or has fewer tracks doesn't keep
    // the clips of an earlier act.
    ResetActOverrides();
    OverrideActs();
}

// ---- acts that she can play ----

void CharacterActorLumeth::RegisterActs(const std::vector<std::string>& act_names) {
    // Adds to the slots without emptying them; DetachActs does that. Names that the script doesn't
    // know are passed over.
    State& s = *state_;
    if (!s.script) return;
    for (const std::string& name : act_names)
        if (const ActPtr act = s.script->FindAct(name)) Put(s.acts, act);
    // General reactions are entered before those of the acts, so they get the free slots first
    // when there are too few for all. The count keeps a reaction shared by several acts from
    // taking two slots.
    for (const TouchReactionPtr& touch : s.script->touch_reactions)
        if (touch->purpose == CharaLumethActScript::TouchReactionPurpose::General && !std::ranges::count(s.touches, touch)) Put(s.touches, touch);
    for (const ActPtr& act : s.acts)
        if (act)
            for (const TouchReactionPtr& touch : act->GetPlayableTouchReactions(chr_))
                if (touch && !std::ranges::count(s.touches, touch)) Put(s.touches, touch);

    const auto require = [&](const TrackPtr& track) {
        if (!track) return;
        const std::string bundle = CharacterManager::Instance()->Lumeth().FindBundleContainsAnim(track->anim_name);
        // The class marks what DetachActs may give back later.
        chr_.RegisterRequireAnimBundle(CategoryOf(bundle), bundle, AnimBundleClassify::Lumeth_Act);
    };
    for (const ActPtr& act : s.acts)
        if (act) {
            for (const TrackPtr& track : {act->come_in, act->start, act->end}) require(track);
            for (const auto& loop : act->loops) require(loop.track);
        }
    for (const TouchReactionPtr& touch : s.touches)
        if (touch)
            for (const TrackPtr& track : {touch->start, touch->loop, touch->end}) require(track);
}

void CharacterActorLumeth::AttachActScript(CharaLumethActScript::ScriptPtr script) {
    state_->script = script;
    if (trackPlayer_) return trackPlayer_->AttachScript(std::move(script));
    // Reached when she was created without a script. The new player has missed the attaching of
    // the animator, so it is handed over right away.
    trackPlayer_ = std::make_unique<CharaLumethActScript::Internal::TrackPlayer>(*this, std::move(script));
    trackPlayer_->AttachAnimator(anim_);
}

void CharacterActorLumeth::DetachActScript() {
    // The acts go first, so that the running track is stopped before the player loses its script.
    DetachActs();
    if (trackPlayer_) trackPlayer_->AttachScript(nullptr);
    state_->script = nullptr;
}

void CharacterActorLumeth::AttachAct(const std::vector<std::string>& act_names) {
    RegisterActs(act_names);
    chr_.StartReloadAnimBundle();
}

void CharacterActorLumeth::DetachActs() {
    State& s = *state_;
    // Stopped before the slots are emptied and the clips reset, so that no track goes on with an
    // act that is being taken away.
    if (trackPlayer_) trackPlayer_->StopPlayTrack();
    s.acts = {};
    s.touches = {};
    ResetActOverrides();
    // The test also has an effect: for each entry it removes, it gives back her reference to the
    // bundle. Both must happen together, or the manager's count would no longer fit this list.
    std::erase_if(chr_.RequiredAnimBundles(), [&](const Character::RequiredAnimBundle& bundle) {
        if (bundle.classify != AnimBundleClassify::Lumeth_Act) return false;
        CharacterManager::Instance()->RemoveReferenceFromAnimBundle(bundle.name, chr_.GetUid());
        return true;
    });
    s.queue.clear();
    s.step.init();
    s.step.set_next(STEP::Idle);
    // Played now and not on the next frame, because the state she was in may just have lost its
    // clip.
    PlayAnimation("idle", 0);
}

const CharaLumethActScript::Script* CharacterActorLumeth::GetActScript() const { return state_->script.get(); }
int CharacterActorLumeth::FindAct(std::string_view name) const { return SlotOf(state_->acts, name); }
int CharacterActorLumeth::FindTouchReaction(std::string_view name) const { return SlotOf(state_->touches, name); }
bool CharacterActorLumeth::IsActRegistered(std::string_view act_name) const { return FindAct(act_name) >= 0; }
const std::array<ActPtr, CharacterActorLumeth::ACT_NUM_MAX>& CharacterActorLumeth::GetRegisteredAct() const { return state_->acts; }
const std::array<TouchReactionPtr, CharacterActorLumeth::T_REACT_NUM_MAX>& CharacterActorLumeth::GetRegisteredTouchReaction() const {
    return state_->touches;
}

// ---- requests: standing, sitting, turning ----

CharacterActorLumeth::STEP CharacterActorLumeth::GetStep() const { return state_->step.get_current(); }
bool CharacterActorLumeth::IsNowIdlePose() const {
    // Between the parts of a walk she passes through Idle for a moment. The queue and the pending
    // step are checked so that this doesn't count as rest.
    return (GetStep() == STEP::Idle || GetStep() == STEP::Idle_sit) && !state_->step.is_has_next() && state_->queue.empty();
}

void CharacterActorLumeth::PlayIdlePose() {
    // An act is asked to end by itself, and CheckEnd then picks standing or sitting by the act's
    // pose. Setting Idle directly would cut off its end track.
    if (GetStep() == STEP::Act) state_->act.End();
    else state_->step.set_next(STEP::Idle);
}

void CharacterActorLumeth::PlayIdleSitPose() {
    state_->blendsIntoSitting = true;
    state_->step.set_next(STEP::Idle_sit);
}

void CharacterActorLumeth::ForceIdlePose() {
    ForceIdle(STEP::Idle);
    PlayAnimation("idle", 0);
    // ForceIdle bypasses Enter, which otherwise restores this flag, so it is set here. The next
    // change to idle then fades as usual.
    state_->blendsIntoIdle = true;
}

void CharacterActorLumeth::ForceIdleSitPose() {
    ForceIdle(STEP::Idle_sit);
    PlayAnimation("idle_sit", 0);
    state_->blendsIntoSitting = true;
}

void CharacterActorLumeth::ForceIdle(STEP next) {
    if (trackPlayer_) {
        trackPlayer_->StopPlayTrack();
        trackPlayer_->SetLipMode(CharaLumethActScript::LipMode::Auto);
    }
    state_->queue.clear();
    state_->step.set_next(next);
    // Makes the step current at once instead of on the next frame. RePlayCurrentAct depends on
    // this, as PlayAct right after it must find her idle.
    state_->step.do_initialize();
    SetExpression(CharacterExpressionID::Normal, false);
    SetCheekRedden(0);
    // Just closed eyes are changed; any other eye mode stays as it was.
    if (GetEyeMode() == CharacterEyeMode::Close) SetEyeMode(CharacterEyeMode::Blink);
    StopEyeDirectionControl(0);
    SetLipMode(CharacterLipMode::Close);
    chr_.ResetSway();
}

void CharacterActorLumeth::StartTurn(float angle) {
    // The angle is the heading she should end with, not the amount to turn by.
    state_->turn.goal_angle = angle;
    state_->step.set_next(STEP::Turn);
}

void CharacterActorLumeth::SitDown(ActDirection direction) {
    state_->sit_down = direction;
    state_->step.set_next(STEP::SitDown);
}

void CharacterActorLumeth::StandUp(ActDirection direction) {
    state_->stand_up = direction;
    state_->step.set_next(STEP::StandUp);
}

void CharacterActorLumeth::PlayComeIn() { state_->step.set_next(STEP::ComeIn); }

// ---- requests: walking ----

bool CharacterActorLumeth::StartMove(Ref<Lumeth::LumethPath> path, const CharacterMoveOptions& options) {
    const STEP now = GetStep();
    if (!path || (now != STEP::Idle && now != STEP::Act && now != STEP::Idle_sit)) return false;
    StartMove(*path, options, now);
    return true;
}

// Queues the parts of a walk: standing up, a turn, the walk itself, a turn, sitting down.
void CharacterActorLumeth::StartMove(Lumeth::LumethPath& path, const CharacterMoveOptions& options, STEP now) {
    State& s = *state_;
    using PointType = StepMove::PointType;
    const PointType from = StepMove::GetPathStartPointType(path), to = StepMove::GetPathEndPointType(path);
    const bool turnsAtStart = StepMove::IsWalkingTurnStart(chr_, path), turnsAtGoal = StepMove::IsWalkingTurnGoal(path);
    // From a seat on the left to a seat on the right, with no turns made while walking, the queue
    // gets StandUp, Turn, Move, Turn and SitDown: five, which fills it. Anything beyond that is
    // dropped without notice, so a walk asked for while commands still wait may lose parts.
    const auto push = [&](State::Command command) {
        if (s.queue.size() < QueueLength) s.queue.push_back(std::move(command));
    };

    // The commands wait until she is at rest. An act therefore has to end first; otherwise her
    // present step is set again, which replaces a step that was requested but not yet entered.
    if (now == STEP::Act) s.act.End();
    else s.step.set_next(now);
    if (from == PointType::SitEntry_L || from == PointType::SitEntry_R)
        push({.step = STEP::StandUp, .direction = from == PointType::SitEntry_L ? ActDirection::Left : ActDirection::Right});
    // Someone coming in by a room entry isn't turned on the spot, and neither is one whose walk
    // contains the turn itself.
    if (from != PointType::RoomEntry && !turnsAtStart) push({.step = STEP::Turn, .angle = StepMove::GetPathAngleByDistance(path, 0)});
    push({.step = STEP::Move, .path = &path, .options = options, .turnsAtStart = turnsAtStart, .turnsAtGoal = turnsAtGoal});
    if (to != PointType::RoomEntry && !turnsAtGoal && path.GetEndTransform())
        push({.step = STEP::Turn, .angle = path.GetEndTransform()->place.Euler().y});
    if (to == PointType::SitEntry_L || to == PointType::SitEntry_R)
        push({.step = STEP::SitDown, .direction = to == PointType::SitEntry_L ? ActDirection::Left : ActDirection::Right});
}

void CharacterActorLumeth::TakeCommand() {
    State& s = *state_;
    if (s.queue.empty()) return;
    // A copy, because the erase below would leave a reference to the front invalid. One command is
    // taken per call; the next follows when its step has led back to rest.
    const State::Command command = s.queue.front();
    s.queue.erase(s.queue.begin());
    switch (command.step) {
        case STEP::Move:
            if (!command.path) return;  // its room has been unloaded
            s.move.StartMove(*command.path, command.options);
            s.move.SetWalkingTurns(command.turnsAtStart, command.turnsAtGoal);
            return s.step.set_next(STEP::Move);
        case STEP::Turn: return StartTurn(command.angle);
        case STEP::SitDown: return SitDown(command.direction);
        case STEP::StandUp: return StandUp(command.direction);
        default: return;
    }
}

// ---- requests: acts and touches ----

bool CharacterActorLumeth::PlayAct(std::string_view actId, ActSequencePtr sequence) {
    State& s = *state_;
    const int slot = FindAct(actId);
    // Acts of the WalkThrough type need a path and are left to PlayWalkThroughAct.
    if (slot < 0 || s.acts[slot]->type == CharaLumethActScript::ActType::WalkThrough) return false;
    if (GetStep() != STEP::Idle && GetStep() != STEP::Idle_sit) return false;
    s.act.Start(s.acts[slot], slot, std::move(sequence));
    s.step.set_next(STEP::Act);
    return true;
}

bool CharacterActorLumeth::PlayAct(std::string_view actId, int loopVariation) {
    State& s = *state_;
    const int slot = FindAct(actId);
    // With two loops, 0 and 1 are accepted and 2 is refused. The cast keeps the comparison signed,
    // so a negative number passes and goes on to the act as it is.
    if (slot < 0 || loopVariation >= int(s.acts[slot]->loops.size())) return false;
    switch (GetStep()) {
        case STEP::Idle:
        case STEP::Idle_sit: s.act.Start(s.acts[slot], slot, loopVariation); break;
        case STEP::Act:
            // During an act the step stays the same: the act under way changes its loop, and a
            // different one is switched to inside the step. Both return before set_next, which
            // would enter Act anew.
            if (s.act.sact == s.acts[slot]) {
                s.act.ChangeLoopVariation(loopVariation);
                return true;
            }
            s.act.Switch(s.acts[slot], slot, loopVariation);
            return true;
        default: return false;
    }
    s.step.set_next(STEP::Act);
    return true;
}

bool CharacterActorLumeth::PlayWalkThroughAct(std::string_view actId, Ref<Lumeth::LumethPath> path, const CharacterMoveOptions& options) {
    const int slot = FindAct(actId);
    return slot >= 0 && state_->acts[slot]->type == CharaLumethActScript::ActType::WalkThrough && StartMove(path, options);
}

bool CharacterActorLumeth::RePlayCurrentAct() {
    const ActPtr act = state_->act.sact;
    if (!act) return false;
    // Both the act and its sequence are held here before she is forced to rest, so they outlive
    // whatever that changes.
    const ActSequencePtr sequence = state_->act.act_player.GetSequence();
    if (act->pose == CharaLumethActScript::Pose::Sit) ForceIdleSitPose();
    else ForceIdlePose();
    // A sequence takes precedence over a single loop. A negative variation, such as -1, is
    // replayed as 0.
    return sequence ? PlayAct(act->name, sequence) : PlayAct(act->name, std::max(state_->act.loop_variation, 0));
}

std::string CharacterActorLumeth::GetCurrentAct() const {
    return GetStep() == STEP::Act && state_->act.sact ? state_->act.sact->name : std::string();
}
int CharacterActorLumeth::GetCurrentActLoopVariation() const { return GetStep() == STEP::Act ? state_->act.loop_variation : -1; }

// Also true while she plays no act, so that callers don't wait for ever.
bool CharacterActorLumeth::IsNowActLooped() const {
    // During an act the loop part must be running and the animation state settled, so that the end
    // of the start clip isn't taken for a finished loop.
    return GetStep() != STEP::Act || (state_->act.GetStep() == StepAct::STEP::Loop && !IsNowAnimationStateChanged() && IsNowAnimationLooped());
}

bool CharacterActorLumeth::PlayTouchReaction(std::string_view id) {
    const int slot = FindTouchReaction(id);
    const STEP now = GetStep();
    if (slot < 0 || (now != STEP::Idle && now != STEP::Act && now != STEP::Idle_sit)) return false;
    // Stored first and begun in Enter, which finds the reaction set and starts it instead of the
    // plain "reac" state.
    state_->touch.Ask(state_->touches[slot], slot);
    state_->step.set_next(STEP::TouchReaction);
    return true;
}

bool CharacterActorLumeth::PlayTouchReaction() {
    if (GetStep() != STEP::Idle) return false;
    state_->step.set_next(STEP::TouchReaction);
    return true;
}

bool CharacterActorLumeth::SetTouchReactionEndTrigger() { return GetStep() == STEP::TouchReaction && state_->touch.IsDoing(); }
bool CharacterActorLumeth::IsNowTouchReaction() const { return GetStep() == STEP::TouchReaction && !state_->step.is_has_next(); }
bool CharacterActorLumeth::IsNowTouchReactionEnable() const { return state_->is_now_touch_enable; }
std::string CharacterActorLumeth::GetCurrentTouchReaction() const {
    return IsNowTouchReaction() && state_->touch.sact ? state_->touch.sact->name : std::string();
}

// ---- each frame ----

void CharacterActorLumeth::execute_entity(float delta_time) {
    State& s = *state_;
    // The end is checked before anything is entered, so a step that is over and the one that
    // follows it are handled in the same frame. Running Act last gives a new step its first update
    // at once.
    CheckEnd(s.step.do_transition());
    // A loop, because entering a step may request another: a touch reaction whose state can't be
    // played falls back to Idle right here.
    while (s.step.is_has_next()) {
        s.is_now_touch_enable = false;
        Enter(s.step.do_initialize());
    }
    Act(s.step.do_execution(delta_time), delta_time);
}

void CharacterActorLumeth::CheckEnd(STEP now) {
    State& s = *state_;
    const bool isLooped = IsNowAnimationLooped();
    // For motions whose end already matches the resting pose. Clearing the flag makes the next
    // Enter start the idle clip without a fade, and Enter then sets it again, so this holds for
    // one change.
    const auto rest = [&](bool isSitting) {
        (isSitting ? s.blendsIntoSitting : s.blendsIntoIdle) = false;
        s.step.set_next(isSitting ? STEP::Idle_sit : STEP::Idle);
    };
    switch (now) {
        case STEP::Idle:
        case STEP::Idle_sit: return TakeCommand();
        case STEP::Move:
            // The flag is left alone here, so she normally fades from the walk into idle over 0.1
            // seconds.
            if (s.move.IsFinished()) s.step.set_next(STEP::Idle);
            return;
        case STEP::Turn:
            // The second test makes sure that the loop belongs to the turn and not to the clip she
            // is still fading from.
            if (!isLooped || !IsIn(currentStateName_)) return;
            // Sets the exact heading as the clip's own rotation ends with it.
            chr_.SetAngle(s.turn.goal_angle);
            return rest(false);
        case STEP::Act:
            if (s.act.IsDoing()) return;
            // Must come before the rest step: the idle clip starts without a fade, and where the
            // act has carried her would otherwise be lost.
            TakeOverPosture();
            return rest(s.act.sact->pose == CharaLumethActScript::Pose::Sit);
        case STEP::TouchReaction:
            if (!s.touch.sact) {
                // The plain reaction has no track to ask, so it is over once the animator has gone
                // on from "reac" to another state.
                if (IsNowAnimationStateChanged() && !anim_->Current().Is("reac")) s.step.set_next(STEP::Idle);
            } else if (!s.touch.IsDoing()) {
                s.touch.Revert();
            }
            return;
        case STEP::SitDown:
        case STEP::StandUp:
        case STEP::ComeIn:
            if (!isLooped || !IsIn(currentStateName_)) return;
            MoveByMotion();
            // After standing up or coming in she stands; after sitting down she sits.
            return rest(now == STEP::SitDown);
        default: return;
    }
}

void CharacterActorLumeth::Enter(STEP next) {
    State& s = *state_;
    const auto side = [](ActDirection direction) { return direction == ActDirection::Left ? "left" : "right"; };
    switch (next) {
        case STEP::Idle:
            PlayAnimation("idle", s.blendsIntoIdle ? FadeSeconds : 0);
            s.blendsIntoIdle = true;
            return;
        case STEP::Idle_sit:
            // If she already sits idle, the clip runs on without a restart.
            if (!anim_->Current().Is("idle_sit")) PlayAnimation("idle_sit", s.blendsIntoSitting ? FadeSeconds : 0);
            s.blendsIntoSitting = true;
            return;
        case STEP::Turn: {
            // The clip turns her by 90 degrees; the rest of the angle is added meanwhile.
            s.turn.start_angle = chr_.GetAngle();
            // The wrapped difference picks the shorter way: from 170 to -170 it is 20 and not
            // -340, so she turns right. A difference of 0 also counts as right.
            const bool isLeft = Character::SNormDegree(s.turn.goal_angle - s.turn.start_angle) < 0;
            s.turn.state = isLeft ? "turn.left" : "turn.right";
            // From 10 to 130, the clip to the right brings her to 100, so 30 is left to add. From
            // 0 to -60, the clip to the left goes to -90, and 30 has to be taken back.
            s.turn.base_turn_angle = Character::SNormDegree(s.turn.goal_angle - Character::SNormDegree(s.turn.start_angle + (isLeft ? -90 : 90)));
            PlayAnimation(s.turn.state, FadeSeconds);
            return;
        }
        case STEP::TouchReaction:
            // With no reaction stored, the controller's own "reac" state is played.
            if (s.touch.sact) s.touch.Start();
            else if (!PlayAnimation("reac", FadeSeconds)) s.step.set_next(STEP::Idle);
            return;
        case STEP::SitDown: PlayAnimation(std::string("sitdown.") + side(s.sit_down), FadeSeconds); return;
        case STEP::StandUp: PlayAnimation(std::string("standup.") + side(s.stand_up), 0); return;
        case STEP::ComeIn: PlayAnimation("come_in", 0); return;
        default: return;
    }
}

void CharacterActorLumeth::Act(STEP now, float delta_time) {
    State& s = *state_;
    switch (now) {
        case STEP::Idle:
        case STEP::Idle_sit:
            // The idle clips are started again from here at the end of each pass.
            if (IsNowCurrentAnimationLooped()) LoopCurrentAnimation();
            return;
        case STEP::Move: return s.move.Execute(delta_time);
        case STEP::Turn:
            // Nothing is added until the turn clip is the current state, since the progress read
            // would be another clip's. With start 10 and 30 to add, half the clip gives 25 and its
            // end 40; the clip's own 90 makes up the rest. The clamp stops the sum from growing if
            // the clip runs past its end.
            if (anim_->Current().Is(s.turn.state))
                chr_.SetAngle(Character::SNormDegree(s.turn.start_angle + Maths::Clamp01(float(anim_->Current().Passes())) * s.turn.base_turn_angle));
            return;
        case STEP::Act: return s.act.Execute(delta_time);
        case STEP::TouchReaction:
            if (s.touch.sact) s.touch.Execute(delta_time);
            return;
        default: return;
    }
}

// ---- motions that move her ----

void CharacterActorLumeth::MoveByMotion() { chr_.Place().Move(chr_.GetPositionNode()->place.LocalPosition()); }

void CharacterActorLumeth::TakeOverPosture() {
    // Moved before she is turned, because the offset was made under her old heading.
    MoveByMotion();
    // Just the rotation about the vertical axis is taken over, so a lean at the end of the clip
    // doesn't leave her tilted.
    chr_.Place().Turn({0, chr_.GetPositionNode()->place.LocalEuler().y, 0});
}

}  // namespace Ovra

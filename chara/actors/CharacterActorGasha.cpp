/*
 * Plays the start track of one act and then its first loop, where tracks may name story poses
 * instead of clips. The act is looked up once at creation, when its poses are also written into
 * the descriptor for the base class. After that, PlayAct and SkipToStationaryLoop leave requests
 * in State, and execute_entity turns them into steps: Start gives way to Loop when the pose change
 * is over or a skip is asked for. The base class runs last in the frame, after the poses have been
 * set.
 */
#include "chara/actors/CharacterActorGasha.h"

#include "chara/actors/CharacterManager_Commu.h"
#include "chara/acts/TrackPlayer.h"
#include "chara/model/Step.h"
#include "chara/runtime/Character.h"
#include "chara/runtime/CharacterManager.h"

namespace Ovra {

using CharaLumethActScript::ActPtr;
using CharaLumethActScript::TrackPtr;

namespace {

enum class ActStep { None = -1, Idle, Start, Loop, Num };

// In the gasha, a track names a story pose instead of a clip: "@cp05" is the pose p05, "@cp05/b" its variation b.
struct TrackPose {
    std::string pose, variation;
};
// Gives an empty pose for a missing track or one without the mark. "@cp05/b" loses the mark and
// becomes "p05/b"; the slash is at 3, so the pose is "p05" and the variation "b". A second slash
// ends the variation: "@cp05/b/x" gives the same result.
TrackPose PoseOf(const TrackPtr& track) {
    constexpr std::string_view Mark = "@c";
    if (!track || !track->anim_name.starts_with(Mark)) return {};
    const std::string name = track->anim_name.substr(Mark.size());
    const size_t split = name.find('/');
    if (split == name.npos) return {name, ""};
    return {name.substr(0, split), name.substr(split + 1, name.find('/', split + 1) - split - 1)};
}

}  // namespace

struct CharacterActorGasha::State {
    CharaInternal::Step<ActStep> step{ActStep::None};
    CharaLumethActScript::ScriptPtr script;
    ActPtr act;
    bool is_now_stationary_loop = false, req_skip = false;
    bool has_loop_pose = false;  // the loop has a pose, and she changes to it

    TrackPtr StartTrack() const { return act ? act->start : nullptr; }
    TrackPtr LoopTrack() const { return act && !act->loops.empty() ? act->loops[0].track : nullptr; }
};

CharacterActorGasha::CharacterActorGasha(Character& chr) : CharacterActorCommu(chr), state_(std::make_unique<State>()) {
    state_->step.set_next(ActStep::Idle);
}
CharacterActorGasha::~CharacterActorGasha() = default;

void CharacterActorGasha::on_create_entity() {
    State& s = *state_;
    CharacterDescriptor& desc = chr_.GetDescriptor();
    s.script = desc.gasha->script;
    if (s.script) s.act = s.script->FindAct(desc.gasha->act);

    std::vector<std::string> poses;
    // The loop comes second, so if both tracks give a variation for the same pose, the loop's one
    // stays.
    for (const TrackPtr& track : {s.StartTrack(), s.LoopTrack()}) {
        const auto [pose, variation] = PoseOf(track);
        if (!pose.empty()) poses.push_back(pose);
        if (variation.empty()) continue;
        if (!desc.commu.pose_set) desc.commu.pose_set = CharacterManager::Instance()->Commu().GetPoseSet(chr_.GetCharacterID());
        if (!desc.commu.pose_set) desc.commu.pose_set = std::make_shared<PoseSet>(PoseSet{chr_.GetCommuMotionCategory(), "", {}});
        desc.commu.pose_set->variations[pose] = variation;
    }
    desc.commu.use_poses = poses;
    CharacterActorCommu::on_create_entity();
    trackPlayer_ = std::make_unique<CharaLumethActScript::Internal::TrackPlayer>(*this, s.script);
}

void CharacterActorGasha::PlayAct() {
    Break();
    // Cleared here and not just on entering Start, so that a caller who asks right after PlayAct
    // doesn't get the answer of the previous loop.
    state_->is_now_stationary_loop = false;
    state_->step.set_next(ActStep::Start);
}

void CharacterActorGasha::SkipToStationaryLoop() { state_->req_skip = true; }
bool CharacterActorGasha::IsNowStationaryLoop() const { return state_->is_now_stationary_loop; }
const CharaLumethActScript::Act* CharacterActorGasha::GetRegisteredAct() const { return state_->act.get(); }
const CharaLumethActScript::Script* CharacterActorGasha::GetActScript() const { return state_->script.get(); }

void CharacterActorGasha::execute_entity(float delta_time) {
    State& s = *state_;
    const auto play = [&](const TrackPtr& track, bool isDirect) {
        const std::string pose = PoseOf(track).pose;
        // If start and loop both name p05, the loop finds it current and doesn't set it again, yet
        // still counts as posed. A direct call sets the pose in any case.
        const bool isHeld = !isDirect && pose == GetCurrentPose();  // what she has begun goes on
        const bool isPosed = !pose.empty() && (isHeld || SetPose(pose, isDirect));
        if (!track) return isPosed;
        trackPlayer_->PlayTrack(track);
        trackPlayer_->SetOmitAnimCheck(true);
        trackPlayer_->SetForceNoLoop(true);
        return isPosed;
    };

    switch (s.step.do_transition()) {
        case ActStep::Idle:
            if (s.req_skip) s.step.set_next(ActStep::Loop);
            break;
        case ActStep::Start:
            if (s.req_skip || !IsNowPoseChanging()) s.step.set_next(ActStep::Loop);
            break;
        default: break;
    }
    while (s.step.is_has_next()) switch (s.step.do_initialize()) {
            case ActStep::Start:
                s.is_now_stationary_loop = false;
                play(s.StartTrack(), false);
                break;
            case ActStep::Loop: {
                // The exchange comes first in the condition, so the request is used up even if the
                // act has no loop track.
                const bool isSkipped = std::exchange(s.req_skip, false) && s.LoopTrack();
                if (isSkipped) Break();
                s.has_loop_pose = play(s.LoopTrack(), isSkipped);
                break;
            }
            default: break;
        }
    if (s.step.do_execution(delta_time) == ActStep::Loop) {
        // A skip that arrives during the loop cuts the way into the pose short, unless she is
        // already in the stationary part. Either way the loop counts as reached from this frame
        // on.
        const bool isSkipped = std::exchange(s.req_skip, false);
        if (isSkipped && !s.is_now_stationary_loop) Skip();
        // Without a pose for the loop there is nothing to wait for.
        if (isSkipped || !s.has_loop_pose || GetCurrentAnimationStateName().ends_with(".loop")) s.is_now_stationary_loop = true;
    }
    CharacterActorCommu::execute_entity(delta_time);
}

}  // namespace Ovra

#include "chara/actors/CharacterActorLogin.h"

#include "chara/model/Step.h"
#include "chara/runtime/Character.h"
#include "chara/runtime/CharacterManager.h"

namespace Ovra {
namespace {

enum class LoginStep { None = -1, Idle, Act, Num };

// clang-format off
constexpr std::pair<const char*, const char*> LoginClips[] = {
    {"dmy_log_idle", "zoq_std_cut_01z_all"},
    {"dmy_log_walk", "zoq_walk_aisatu"},
    {"dmy_log_talk_r", "zoq_talk_r_aisatu"},
    {"dmy_log_talk_l", "zoq_talk_l_aisatu"},
    {"dmy_log_stand_st", "zoq_log_std_wnd_all_srt"},
    {"dmy_log_stand_lp", "zoq_log_std_wnd_all_lop"},
    {"dmy_log_stand_ed", "zoq_log_std_wnd_all_end"},
    {"dmy_log_turn", "zoq_turn180_r"},
    {"dmy_log_aisatsu_st", "zoq_run_aisatu_srt"},
    {"dmy_log_aisatsu_lp", "zoq_run_aisatu_lop"},
    {"dmy_log_talk2_r", "zoq_talk_r_aisatu2"},
    {"dmy_log_talk2_l", "zoq_talk_l_aisatu2"},
};
// clang-format on

struct ActState {
    const char* state;
    float blend;
};
// Indexed by the value of Act, so both must keep the same order: Stand is 3 and gives "stand_st",
// StandToAisatsu is 4 and gives "stand_ed" with a blend of 0.2. None, cast to size_t, becomes huge
// and fails the bounds check, as Num does with 9.
constexpr ActState ActStates[] = {{"walk", 0},    {"talk_r", 0},     {"talk_l", 0},  {"stand_st", 0}, {"stand_ed", 0.2f},
                                  {"turn", 0.1f}, {"aisatsu_st", 0}, {"talk2_r", 0}, {"talk2_l", 0}};

}  // namespace

struct CharacterActorLogin::State {
    CharaInternal::Step<LoginStep> step{LoginStep::None};
    Act act = Act::Walk;
};

CharacterActorLogin::CharacterActorLogin(Character& chr) : CharacterActorBase(chr), state_(std::make_unique<State>()) { PlayIdlePose(); }
CharacterActorLogin::~CharacterActorLogin() = default;

void CharacterActorLogin::PlayIdlePose() { state_->step.set_next(LoginStep::Idle); }

void CharacterActorLogin::PlayAct(Act act) {
    state_->act = act;
    state_->step.set_next(LoginStep::Act);
}

void CharacterActorLogin::on_create_entity() { chr_.RegisterRequireAnimBundle(AnimBundles::Login); }

void CharacterActorLogin::OnAnimatorAttached() {
    CharacterActorBase::OnAnimatorAttached();
    create_animator_override_controller();
    if (const Asset<Bundle> bundle = CharacterManager::Instance()->GetAnimBundle(AnimBundles::Login))
        for (const auto& [standIn, name] : LoginClips)
            if (const auto clip = bundle->Get<Clip>(name)) override_animation(standIn, clip);
    add_event_to_overrides();
}

void CharacterActorLogin::execute_entity(float delta_time) {
    State& s = *state_;
    // Read once, before this frame starts another clip, so it speaks of the clip that was playing
    // until now.
    const bool isLooped = IsNowAnimationLooped();
    SceneObject* position = chr_.GetPositionNode();
    const auto isShown = [&](const char* state) { return anim_->Current().Is(state); };

    // After the clips of Turn and Aisatsu, the character herself is turned or moved, so that the next clip begins where this one has ended.
    if (s.step.do_transition() == LoginStep::Act && isLooped) switch (s.act) {
            // The follow-up is requested before the loop below takes pending steps, so it starts
            // in this same frame.
            case Act::StandToAisatsu: PlayAct(Act::Turn); break;
            case Act::Turn:
                // While the previous clip is still fading out, the loop seen may be its own; she
                // must not be turned until the turn clip itself has looped.
                if (!isShown("turn")) break;
                chr_.Place().Turn(position->place.LocalEuler());
                PlayAct(Act::Aisatsu);
                break;
            case Act::Aisatsu:
                chr_.Place().Move(position->place.LocalPosition());
                anim_->Blend("aisatsu_lp", 0);
                break;
            default: break;
        }

    while (s.step.is_has_next())
        if (s.step.do_initialize() == LoginStep::Idle) anim_->Blend("idle", 0);
        else if (size_t(s.act) < std::size(ActStates)) anim_->Blend(ActStates[size_t(s.act)].state, ActStates[size_t(s.act)].blend);

    const LoginStep step = s.step.do_execution(delta_time);
    // At time 0 the step has just been entered and isLooped still belongs to the clip before it.
    // Going on would restart the new step too early.
    if (!isLooped || s.step.get_time() == 0) return;
    if (step == LoginStep::Idle) anim_->Blend("idle", 0);
    // Stand opens with "stand_st" and then begins "stand_lp" anew at the end of each pass, until
    // another act is requested.
    if (step == LoginStep::Act && s.act == Act::Stand && (isShown("stand_st") || isShown("stand_lp"))) anim_->Blend("stand_lp", 0);
}

}  // namespace Ovra

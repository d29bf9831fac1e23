/*
 * Keeps a character standing in idle or shows her result motion. PlayIdle and PlayResult just
 * store the next step; execute_entity enters it on its next run and blends to the matching state,
 * so a request shows no earlier than that.
 */
#include "chara/actors/CharacterActorEtc.h"

#include "chara/model/Step.h"
#include "chara/runtime/Character.h"
#include "engine/data/Resources.h"
#include "engine/motion/Overrides.h"

namespace Ovra {
namespace {

enum class STEP { None = -1, Idle, Result, Num };

// These replace the controller's own clips, in the same order.
constexpr const char* Clips[] = {"com_cut_01z_lop", "res_grd_gut_1_srt"};

}  // namespace

struct CharacterActorEtc::State {
    CharaInternal::Step<STEP> step{STEP::None};
};

CharacterActorEtc::CharacterActorEtc(Character& chr) : CharacterActorBase(chr), state_(std::make_unique<State>()) { PlayIdle(); }
CharacterActorEtc::~CharacterActorEtc() = default;

void CharacterActorEtc::PlayIdle() { state_->step.set_next(STEP::Idle); }
void CharacterActorEtc::PlayResult() { state_->step.set_next(STEP::Result); }

void CharacterActorEtc::OnAnimatorAttached() {
    CharacterActorBase::OnAnimatorAttached();
    const Overrides& over = create_animator_override_controller();
    // Clips are matched to the controller by index, so the shorter of the two lists ends the loop.
    // A clip that isn't found leaves the controller's own one in place.
    for (size_t i = 0; i < std::min(std::size(Clips), over.Pairs().size()); ++i)
        if (const auto clip = Resources::Get<Clip>(std::string("Motion/Etc/") + Clips[i])) override_animation(over.Pairs()[i].own->Name(), clip);
    add_event_to_overrides();
}

void CharacterActorEtc::execute_entity(float delta_time) {
    State& s = *state_;
    s.step.do_transition();
    while (s.step.is_has_next()) switch (s.step.do_initialize()) {
            case STEP::Idle: anim_->Blend("anim00", 0); break;
            case STEP::Result: anim_->Blend("result", 0); break;
            default: break;
        }
    // Once the opening idle clip has looped, the lasting idle state takes over. Result has no such
    // follow-up here.
    if (s.step.do_execution(delta_time) == STEP::Idle && IsNowAnimationLooped()) anim_->Blend("idle", 0);
}

}  // namespace Ovra

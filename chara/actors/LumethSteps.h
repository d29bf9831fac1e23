// The phases of an act, and of a reaction to a touch. Only for the source files of CharacterActorLumeth.
#pragma once
#include <optional>

#include "chara/actors/CharacterActorLumeth.h"
#include "chara/actors/StepMove.h"
#include "chara/acts/ActSequence.h"
#include "chara/acts/TrackPlayer.h"
#include "chara/model/Step.h"

namespace Ovra {

using CharaLumethActScript::ActPtr;
using CharaLumethActScript::ActSequencePtr;
using CharaLumethActScript::TouchReactionPtr;
using CharaLumethActScript::TrackPtr;

// Plays an act: entrance and start, if it has them, then loops until End is called, then its end.
class CharacterActorLumeth::StepAct {
public:
    enum class STEP { None = -1, Wait, ComeIn, Start, Loop, End, Num };

    explicit StepAct(CharacterActorLumeth& actor) : actor_(actor) {}

    void Start(ActPtr act, int slot, ActSequencePtr sequence);
    void Start(ActPtr act, int slot, int loop_variation);  // repeats this loop until End; Login and LoginCenter acts go on to the later loops
    // If the present act is in its loop, its end is played first.
    void Switch(ActPtr act, int slot, int loop_variation);
    void ChangeLoopVariation(int value);
    void GoOn() { step_.set_next(STEP::Loop); }  // returns to the loop after an interruption
    void End() { step_.set_next(STEP::End); }

    bool IsDoing() const { return step_.is_has_next() || step_.get_current() > STEP::Wait; }
    STEP GetStep() const { return step_.get_current(); }
    void Execute(float delta_time);

    ActPtr sact;
    int slot = 0;
    int loop_variation = -1;
    CharaLumethActScript::ActPlayer act_player;

private:
    void Begin(ActPtr act, int newSlot, int loop);
    void CheckEnd();
    void Enter(STEP next);
    void PlayTrack(const TrackPtr& track);
    void PlayLoop();
    bool IsLoopOnly() const { return !sact->start || !sact->end; }
    std::string StateOf(const char* part) const;

    CharacterActorLumeth& actor_;
    CharaInternal::Step<STEP> step_{STEP::None};
    bool blendStart_ = true;
    struct Next {
        ActPtr act;
        int slot, loop_variation;
    };
    std::optional<Next> next_;
};

// Plays a reaction to a touch once. Revert then continues what the reaction has interrupted.
class CharacterActorLumeth::StepTouchReac {
public:
    enum class STEP { None = -1, Wait, Start, Loop, End, Num };

    explicit StepTouchReac(CharacterActorLumeth& actor) : actor_(actor) {}

    void Ask(TouchReactionPtr reaction, int slot);
    void Start() { step_.set_next(sact->start ? STEP::Start : STEP::Loop); }
    void Execute(float delta_time);
    void Revert();
    bool IsDoing() const { return step_.is_has_next() || step_.get_current() > STEP::Wait; }

    TouchReactionPtr sact;  // the latest reaction; stays set after its end

private:
    void CheckEnd(float delta_time);
    void Enter(STEP next);
    void PlayTrack(const TrackPtr& track);

    CharacterActorLumeth& actor_;
    CharaInternal::Step<STEP> step_{STEP::None};
    std::string stateName_;
    struct {
        int expression_id = 1, cheek_redden_level = 0;
        CharacterLipMode lip_mode = CharacterLipMode::Close;
        Ref<SceneObject> eye_target;
        bool are_eyes_closed = false;
        CharacterActorLumeth::STEP step = CharacterActorLumeth::STEP::Idle;
    } revertInfo_;
};

struct CharacterActorLumeth::State {
    explicit State(CharacterActorLumeth& actor) : act(actor), touch(actor) {}

    CharaInternal::Step<STEP> step{STEP::None};
    bool blendsIntoIdle = false, blendsIntoSitting = false;
    CharaInternal::StepMove move;
    const CharaInternal::MoveAnimSet* move_anim_set = nullptr;
    StepAct act;
    StepTouchReac touch;
    struct {
        const char* state = "";
        float start_angle = 0, goal_angle = 0, base_turn_angle = 0;  // degrees
    } turn;
    ActDirection sit_down = ActDirection::Right, stand_up = ActDirection::Right;

    struct Command {
        STEP step;
        Ref<Lumeth::LumethPath> path;
        CharacterMoveOptions options;
        bool turnsAtStart = false, turnsAtGoal = false;
        float angle = 0;
        ActDirection direction = ActDirection::Right;
    };
    std::vector<Command> queue;  // the parts of a walk: five at most

    CharaLumethActScript::ScriptPtr script;
    std::array<ActPtr, ACT_NUM_MAX> acts;
    std::array<TouchReactionPtr, T_REACT_NUM_MAX> touches;
    bool is_now_touch_enable = false;
};

}  // namespace Ovra

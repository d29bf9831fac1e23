// Plays the little scenes of the title.
#pragma once
#include "chara/actors/CharacterActorBase.h"

namespace Ovra {

class CharacterActorLogin : public CharacterActorBase {
public:
    enum class Act { None = -1, Walk, Talk_r, Talk_l, Stand, StandToAisatsu, Turn, Aisatsu, Talk2_r, Talk2_l, Num };

    explicit CharacterActorLogin(Character& chr);
    ~CharacterActorLogin() override;

    void PlayIdlePose();
    void PlayAct(Act act);  // StandToAisatsu is followed by a turn, and that by a greeting

    void OnAnimatorAttached() override;

protected:
    void on_create_entity() override;
    void execute_entity(float delta_time) override;

private:
    struct State;
    std::unique_ptr<State> state_;
};

}  // namespace Ovra

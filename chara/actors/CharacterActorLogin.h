// Plays short acts for the title screen. Only the developers' trials use it.
#pragma once
#include "chara/actors/CharacterActorBase.h"

namespace Ovra {

class CharacterActorLogin : public CharacterActorBase {
public:
    enum class Act { None = -1, Walk, Talk_r, Talk_l, Stand, StandToAisatsu, Turn, Aisatsu, Talk2_r, Talk2_l, Num };

    explicit CharacterActorLogin(Character& chr);
    ~CharacterActorLogin() override;

    void PlayIdlePose();
    void PlayAct(Act act);  // StandToAisatsu continues with Turn and then Aisatsu (a greeting) by itself

    void OnAnimatorAttached() override;

protected:
    void on_create_entity() override;
    void execute_entity(float delta_time) override;

private:
    struct State;
    std::unique_ptr<State> state_;
};

}  // namespace Ovra

// For screens that just show an idol: she stands, or cheers.
#pragma once
#include "chara/actors/CharacterActorBase.h"

namespace Ovra {

class CharacterActorEtc : public CharacterActorBase {
public:
    explicit CharacterActorEtc(Character& chr);
    ~CharacterActorEtc() override;

    void PlayIdle();
    void PlayResult();

    void OnAnimatorAttached() override;

protected:
    void execute_entity(float delta_time) override;

private:
    struct State;
    std::unique_ptr<State> state_;
};

}  // namespace Ovra

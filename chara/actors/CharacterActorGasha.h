// Plays one act for the gasha: its start, then its first loop, whose pose the character holds.
#pragma once
#include "chara/actors/CharacterActorCommu.h"

namespace Ovra {

namespace CharaLumethActScript {
struct Act;
struct Script;
}  // namespace CharaLumethActScript

class CharacterActorGasha : public CharacterActorCommu {
public:
    explicit CharacterActorGasha(Character& chr);
    ~CharacterActorGasha() override;

    void PlayAct();
    void SkipToStationaryLoop();
    bool IsNowStationaryLoop() const;
    const CharaLumethActScript::Act* GetRegisteredAct() const;  // null if the requested act wasn't found
    const CharaLumethActScript::Script* GetActScript() const;

protected:
    void on_create_entity() override;
    void execute_entity(float delta_time) override;

private:
    struct State;
    std::unique_ptr<State> state_;
};

}  // namespace Ovra

// States of the story's flow that make its idols and its set, before the first cut.
#pragma once
#include <map>
#include <optional>
#include <vector>

#include "engine/motion/StateAction.h"

namespace Ovra {
class Character;
struct CreateCharacterCommand;
struct ScenarioData;
}  // namespace Ovra

namespace Flowmark::Actions {

// Everybody whom the script names, in each of her costumes, with the poses that she will take.
struct CharacterCreateBeforeScript : StateAction {
    VARIANT_RECORD(CharacterCreateBeforeScript, StateAction)
    void OnEnter(StateEntry entry) override;
    void OnStep() override;

    using Poses = std::map<std::string, std::optional<std::vector<std::string>>>;  // by idol; none: all that there are
    static Poses PosesOf(const Ovra::ScenarioData& script);
    static inline size_t poseCount = 0;  // of the last story

private:
    std::vector<Ref<Ovra::Character>> characterList_;
};

// The 3D set, for stories that are played in one. Sends "next".
struct RoomCreateBeforeScript : StateAction {
    VARIANT_RECORD(RoomCreateBeforeScript, StateAction)
    void OnEnter(StateEntry entry) override;

private:
    Routine Load();
};

// Sends "next" when all could be made. Else it asks, and sends "retry" or leads to the title.
struct CharacterErrorDetectAction : StateAction {
    VARIANT_RECORD(CharacterErrorDetectAction, StateAction)
    void OnEnter(StateEntry entry) override;
};

// One more while the story runs: the present row's.
struct CreateCharacterAction : StateAction {
    VARIANT_RECORD(CreateCharacterAction, StateAction)
    void OnEnter(StateEntry entry) override;

private:
    Routine Make(std::shared_ptr<Ovra::CreateCharacterCommand> row, StateEntry entry);
};

}  // namespace Flowmark::Actions

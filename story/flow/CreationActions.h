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

// Creates all idols of the script, in each of their costumes, with the poses that they will take.
struct CharacterCreateBeforeScript : StateAction {
    VARIANT_RECORD(CharacterCreateBeforeScript, StateAction)
    void OnEnter(StateEntry entry) override;
    void OnStep() override;

    using Poses = std::map<std::string, std::optional<std::vector<std::string>>>;  // by idol; nullopt: all poses
    static Poses PosesOf(const Ovra::ScenarioData& script);
    static inline size_t poseCount = 0;  // of the last story

private:
    std::vector<Ref<Ovra::Character>> characterList_;
};

// Creates the 3D set if the story has one. Sends "next".
struct RoomCreateBeforeScript : StateAction {
    VARIANT_RECORD(RoomCreateBeforeScript, StateAction)
    void OnEnter(StateEntry entry) override;

private:
    Routine Load();
};

// Sends "next" if all idols could be created. Otherwise asks the player, and sends "retry" or leads to the title.
struct CharacterErrorDetectAction : StateAction {
    VARIANT_RECORD(CharacterErrorDetectAction, StateAction)
    void OnEnter(StateEntry entry) override;
};

// Creates another idol while the story runs, as the current command says.
struct CreateCharacterAction : StateAction {
    VARIANT_RECORD(CreateCharacterAction, StateAction)
    void OnEnter(StateEntry entry) override;

private:
    Routine Make(std::shared_ptr<Ovra::CreateCharacterCommand> row, StateEntry entry);
};

}  // namespace Flowmark::Actions

// Actions of the story's state graph that create its idols and its 3D room.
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

// Creates the idols of all cuts, in each of their costumes, with the poses that they will take.
struct CharacterCreateBeforeScript : StateAction {
    VARIANT_RECORD(CharacterCreateBeforeScript, StateAction)
    void OnEnter(StateEntry entry) override;
    void OnStep() override;

    using Poses = std::map<std::string, std::optional<std::vector<std::string>>>;  // by idol; nullopt: all poses
    static Poses PosesOf(const Ovra::ScenarioData& script);
    static inline size_t poseCount = 0;  // the number of poses in the latest story; developers' tools show it

private:
    std::vector<Ref<Ovra::Character>> characterList_;
};

// Creates the 3D room if the story has one. Sends "next".
struct RoomCreateBeforeScript : StateAction {
    VARIANT_RECORD(RoomCreateBeforeScript, StateAction)
    void OnEnter(StateEntry entry) override;

private:
    Routine Load();
};

// Sends "next" if ADVCharaManager has no idol whose creation has failed. Otherwise asks the player, and sends "retry" or leads to the title.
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

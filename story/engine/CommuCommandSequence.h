// The commands of the current story, and which one is current.
#pragma once
#include <vector>

#include "story/engine/ADVSingletonSceneBehaviour.h"
#include "story/engine/Command.h"

namespace Ovra {

class CommuCommandSequence : public ADVSingletonSceneBehaviour<CommuCommandSequence> {
    COMPONENT(CommuCommandSequence, SceneBehaviour)
public:
    using Commands = std::vector<std::shared_ptr<Command>>;  // by sequence id; null for ids without a known command

    void SetCommand(Commands commands) { commands_ = std::move(commands); }
    const Commands& GetCommandList() const { return commands_; }
    int GetCurrentSequenceID() const { return current_; }
    void SetCurrentSequenceID(int id) { current_ = id; }
    void Proceed() { ++current_; }

    // The current command, for the state that executes it: GetCurrentCommand<FadeCommand>(). Null if it has another type.
    template <class T = Command> std::shared_ptr<T> GetCurrentCommand() const {
        const auto command = current_ >= 0 && current_ < int(commands_.size()) ? commands_[current_] : nullptr;
        return command && command->Class().Is(T::Info()) ? std::static_pointer_cast<T>(command) : nullptr;
    }

    // The first command with this name, or null.
    std::shared_ptr<Command> GetNextCommand(std::string_view name) const { return Find(current_, name); }  // searches from the current one on
    std::shared_ptr<Command> GetCommandFromAll(std::string_view name) const { return Find(0, name); }
    std::shared_ptr<Command> GetNextTSelect3() const { return GetNextCommand("tselect3"); }
    std::shared_ptr<Command> GetNextNameInput() const;
    std::shared_ptr<Command> GetEnd() const { return GetNextCommand("end_lumeth"); }
    // The labels at which a skipped tutorial continues.
    std::shared_ptr<Command> GetNextTSelect3Bypass() const { return GetCommandFromAll("*tuto_skip_tselect3"); }
    std::shared_ptr<Command> GetNextNameInputBypass() const { return GetCommandFromAll("*tuto_skip_input_name"); }

private:
    std::shared_ptr<Command> Find(int from, std::string_view name) const;

    Commands commands_;
    int current_ = 0;
};

// Holds the number of the latest frame that the current cut has played; -1 if it hasn't played any.
class PlayCutCommandSequence : public ADVSingletonSceneBehaviour<PlayCutCommandSequence> {
    COMPONENT(PlayCutCommandSequence, SceneBehaviour)
public:
    int PlayCutFrame = -1;
};

}  // namespace Ovra

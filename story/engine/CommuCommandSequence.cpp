/*
 * Searches the command list forward from an index, passes over null entries, and returns null if
 * nothing matches.
 */
#include "story/engine/CommuCommandSequence.h"

namespace Ovra {

std::shared_ptr<Command> CommuCommandSequence::Find(int from, std::string_view name) const {
    // A negative index is raised to 0; converted to size_t it would be huge and end the loop at
    // once.
    for (size_t i = size_t(std::max(from, 0)); i < commands_.size(); ++i)
        if (commands_[i] && commands_[i]->command == name) return commands_[i];
    return nullptr;
}

std::shared_ptr<Command> CommuCommandSequence::GetNextNameInput() const {
    for (size_t i = size_t(std::max(current_, 0)); i < commands_.size(); ++i) {
        const auto popup = std::dynamic_pointer_cast<TutorialPopupCommand>(commands_[i]);
        if (popup && popup->ExecType == "input_name") return popup;
    }
    return nullptr;
}

}  // namespace Ovra

DESCRIBE(Ovra::CommuCommandSequence)
DESCRIBE(Ovra::PlayCutCommandSequence)

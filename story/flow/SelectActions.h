// States of the story's flow that ask the player: one, two or three buttons. An answer sets where the walk goes on, and
// sends "selected".
#pragma once
#include <functional>
#include <vector>

#include "engine/motion/StateAction.h"
#include "story/engine/Command.h"

namespace Flowmark::Actions {

struct SelectBase : StateAction {
    VARIANT_RECORD(SelectBase, StateAction)
    void OnExit() override;

protected:
    struct Answer {
        std::string text, label;
        std::string rate;               // how many took it
        std::function<void()> onTaken;  // before the story goes on
    };
    void Ask(const std::string& menu, const std::vector<Answer>& answers);
    void Take(const Answer& answer);

private:
    Routine LetSleep();
    SceneObject* Menu() const;
    std::string menu_;
    RoutineHandle sleep_;
};

struct Select1Action : SelectBase {  // answers itself after a while
    VARIANT_RECORD(Select1Action, SelectBase)
    void OnEnter(StateEntry entry) override;
    void OnExit() override;

private:
    Routine GoOn(Answer answer);
    RoutineHandle AutoNextCoroutine;
};

struct Select2Action : SelectBase {
    VARIANT_RECORD(Select2Action, SelectBase)
    void OnEnter(StateEntry entry) override;
};

struct Select3Action : SelectBase {  // answers have points
    VARIANT_RECORD(Select3Action, SelectBase)
    void OnEnter(StateEntry entry) override;
    void OnExit() override;

private:
    std::string BeforeCuesheet, BeforeCueName;  // the music before the question
};

}  // namespace Flowmark::Actions

namespace Ovra {

// The shares of those who gave each answer before, as texts.
std::array<std::string, 3> GetSelectRate(const Select3Command& command);

}  // namespace Ovra

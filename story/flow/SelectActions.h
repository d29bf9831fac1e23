// States of the story's flow that ask the player: one, two or three buttons. An answer sets the next command, and sends "selected".
#pragma once
#include <functional>
#include <optional>
#include <vector>

#include "engine/motion/StateAction.h"
#include "story/engine/Command.h"

namespace Ovra {
struct AdvChoiceEffect;
class AdvStayingEffect;
}

namespace Flowmark::Actions {

struct SelectBase : StateAction {
    VARIANT_RECORD(SelectBase, StateAction)
    void OnStep() override;
    void OnExit() override;

protected:
    struct Answer {
        std::string text, label;
        std::string rate;               // the share of players who chose it
        std::function<void()> onTaken;  // before the story goes on
    };
    // Asks the player. If onExpire is given, the time is limited, and this is the answer at its end.
    void Ask(const std::string& menu, const std::vector<Answer>& answers, std::optional<Answer> onExpire = {});
    void Take(const Answer& answer);  // further answers are ignored
    SceneObject* Menu() const;
    bool IsInterrupted() const;  // this question was interrupted before an answer, and continues

private:
    Routine LetAnswer(std::optional<Answer> onExpire);
    Routine LetSleep();
    std::string menu_;
    RoutineHandle answering_, sleep_;
    std::optional<Answer> taken_;
    int interruptedRow_ = -1;
    float secondsLeft_ = 0;  // when it was interrupted
};

struct Select1Action : SelectBase {  // answered automatically after a while, but not in the tutorial
    VARIANT_RECORD(Select1Action, SelectBase)
    void OnEnter(StateEntry entry) override;
    void OnExit() override;

private:
    Routine GoOn(Answer answer);
    RoutineHandle autoNextCoroutine_;
    std::shared_ptr<Ovra::AdvChoiceEffect> effect_;
};

struct Select2Action : SelectBase {  // in six seconds
    VARIANT_RECORD(Select2Action, SelectBase)
    void OnEnter(StateEntry entry) override;
    void OnExit() override;
};

struct Select3Action : SelectBase {  // answers have points; six seconds, if the row says so. The menu stays available
    VARIANT_RECORD(Select3Action, SelectBase)
    void OnEnter(StateEntry entry) override;
    void OnExit() override;

private:
    std::string beforeCuesheet_, beforeCueName_;  // the music before the question
};

// Shows whether the last answer was right, if it could be.
struct ADVAfterSelectAction : StateAction {
    VARIANT_RECORD(ADVAfterSelectAction, StateAction)
    void OnEnter(StateEntry entry) override;
    void OnStep() override;
    void OnExit() override;

private:
    std::shared_ptr<Ovra::AdvStayingEffect> effect_;
};

// The effects of a single button, for a choice that was made elsewhere. They end by themselves.
struct ADVAfterSelect1Action : StateAction {
    VARIANT_RECORD(ADVAfterSelect1Action, StateAction)
    void OnEnter(StateEntry entry) override;
    void OnStep() override;

private:
    std::shared_ptr<Ovra::AdvStayingEffect> effect_;
};

}  // namespace Flowmark::Actions

namespace Ovra {

// The shares of those who gave each answer before, as texts.
std::array<std::string, 3> GetSelectRate(const Select3Command& command);

}  // namespace Ovra

// Actions of the story's state graph for questions with one to three buttons. An answer sets the next command, and sends "selected".
#pragma once
#include <functional>
#include <optional>
#include <vector>

#include "engine/motion/StateAction.h"
#include "story/engine/Command.h"

namespace Ovra {
struct AdvChoiceEffect;
class AdvStayingEffect;
}  // namespace Ovra

namespace Flowmark::Actions {

struct SelectBase : StateAction {
    VARIANT_RECORD(SelectBase, StateAction)
    void OnStep() override;
    void OnExit() override;

protected:
    struct Answer {
        std::string text, label;
        std::string rate;               // the share of players who chose it
        std::function<void()> onTaken;  // called before the story goes on
    };
    // Asks the player. If onExpire is given, the time is limited: when it has run out, onExpire is taken as the answer.
    void Ask(const std::string& menu, const std::vector<Answer>& answers, std::optional<Answer> onExpire = {});
    void Take(const Answer& answer);  // further answers are ignored
    SceneObject* Menu() const;
    bool IsInterrupted() const;  // true if this question was interrupted before the player answered

private:
    Routine LetAnswer(std::optional<Answer> onExpire);
    Routine LetSleep();
    std::string menu_;
    RoutineHandle answering_, sleep_;
    std::optional<Answer> taken_;
    int interruptedRow_ = -1;
    float secondsLeft_ = 0;  // the time that was left when the question was interrupted
};

struct Select1Action : SelectBase {  // answered automatically after five seconds, but not in the tutorial
    VARIANT_RECORD(Select1Action, SelectBase)
    void OnEnter(StateEntry entry) override;
    void OnExit() override;

private:
    Routine GoOn(Answer answer);
    RoutineHandle autoNextCoroutine_;
    std::shared_ptr<Ovra::AdvChoiceEffect> effect_;
};

struct Select2Action : SelectBase {  // when six seconds have run out, the first answer is taken
    VARIANT_RECORD(Select2Action, SelectBase)
    void OnEnter(StateEntry entry) override;
    void OnExit() override;
};

struct Select3Action : SelectBase {  // each answer gives points; the command says whether the time is limited. The story's menu isn't hidden
    VARIANT_RECORD(Select3Action, SelectBase)
    void OnEnter(StateEntry entry) override;
    void OnExit() override;

private:
    std::string beforeCuesheet_, beforeCueName_;  // the music before the question
};

// Shows whether the player's answer was right. After a question without a right answer, the action ends at once.
struct ADVAfterSelectAction : StateAction {
    VARIANT_RECORD(ADVAfterSelectAction, StateAction)
    void OnEnter(StateEntry entry) override;
    void OnStep() override;
    void OnExit() override;

private:
    std::shared_ptr<Ovra::AdvStayingEffect> effect_;
};

// Plays the effect of a question with one button, as LumethADVScenario::SelectedEffect says. It ends without a tap.
struct ADVAfterSelect1Action : StateAction {
    VARIANT_RECORD(ADVAfterSelect1Action, StateAction)
    void OnEnter(StateEntry entry) override;
    void OnStep() override;

private:
    std::shared_ptr<Ovra::AdvStayingEffect> effect_;
};

}  // namespace Flowmark::Actions

namespace Ovra {

// How many of the players chose each answer, as texts in percent.
std::array<std::string, 3> GetSelectRate(const Select3Command& command);

}  // namespace Ovra

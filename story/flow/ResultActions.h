// Actions of the story's state graph that show titles and results.
#pragma once
#include "engine/motion/StateAction.h"
#include "engine/motion/Tween.h"
#include "wire/Enums.h"

namespace Ovra {
struct AdvComEffect;
struct ChanceEffect;
}  // namespace Ovra

namespace Flowmark::Actions {

struct ADVSetResultAction : StateAction {  // sets the story's result, or lets the points decide, as the current command says
    VARIANT_RECORD(ADVSetResultAction, StateAction)
    void OnEnter(StateEntry entry) override;
};

// Chooses what to show at the end: sends "result_chance", "result_commu" or "main_befo", or just ends.
struct ADVDetectResultAction : StateAction {
    VARIANT_RECORD(ADVDetectResultAction, StateAction)
    void OnEnter(StateEntry entry) override;
};

// Shows the story's result until a tap; ignores taps in the first three seconds. The points decide the result, unless a command has set it.
struct CommuResultAction : StateAction {
    VARIANT_RECORD(CommuResultAction, StateAction)
    void OnEnter(StateEntry entry) override;
    void OnStep() override;

private:
    std::shared_ptr<Ovra::AdvComEffect> comEffect_;
    double startFromEnter_ = 0;
};

struct ADVJobTextResultAction : StateAction {  // tells that a story follows the job, if one does
    VARIANT_RECORD(ADVJobTextResultAction, StateAction)
    void OnEnter(StateEntry entry) override;
    void OnStep() override;

private:
    std::shared_ptr<Ovra::ChanceEffect> chanceEffect_;
};

struct ADVMainBefoResultAction : StateAction {  // asks whether to skip the live that follows
    VARIANT_RECORD(ADVMainBefoResultAction, StateAction)
    void OnEnter(StateEntry entry) override;
};

// Shows the title of a chapter, or of an event's story, before it begins.
struct ADVShowMainTitleAction : StateAction {
    VARIANT_RECORD(ADVShowMainTitleAction, StateAction)
    void OnEnter(StateEntry entry) override;

private:
    Routine Show(StateEntry entry, Tween fading);
};

}  // namespace Flowmark::Actions

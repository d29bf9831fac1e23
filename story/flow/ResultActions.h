// States of the story's flow that judge how it went, and tell the player.
#pragma once
#include "engine/motion/StateAction.h"
#include "engine/motion/Tween.h"
#include "wire/Enums.h"

namespace Ovra {
struct AdvComEffect;
struct ChanceEffect;
}  // namespace Ovra

namespace Flowmark::Actions {

struct ADVSetResultAction : StateAction {  // the command sets the story's result; the last one counts
    VARIANT_RECORD(ADVSetResultAction, StateAction)
    void OnEnter(StateEntry entry) override;
};

// Chooses what to show at the end: sends "result_chance", "result_commu" or "main_befo", or just ends.
struct ADVDetectResultAction : StateAction {
    VARIANT_RECORD(ADVDetectResultAction, StateAction)
    void OnEnter(StateEntry entry) override;
};

// Shows the result until a tap: by points, unless the story has set one. Ignores taps in the first three seconds.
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

struct ADVMainBefoResultAction : StateAction {  // asks whether to watch the live that follows
    VARIANT_RECORD(ADVMainBefoResultAction, StateAction)
    void OnEnter(StateEntry entry) override;
};

// The name of a chapter, or of an event's story, over its beginning.
struct ADVShowMainTitleAction : StateAction {
    VARIANT_RECORD(ADVShowMainTitleAction, StateAction)
    void OnEnter(StateEntry entry) override;

private:
    Routine Show(StateEntry entry, Tween fading);
};

}  // namespace Flowmark::Actions

/*
 * Plays the current command's cut from within the story's state graph and logs its line. The two
 * playing actions share PlayCutBase, which finds the cut on entry and advances it in fixed steps;
 * they differ in what they do at its end. The frame number is kept in PlayCutCommandSequence, not
 * in an action, so one action can go on where the other stopped.
 */
#include "story/engine/PlayCutActions.h"

#include <stdexcept>

#include "session/CommuSettings.h"
#include "story/engine/CommuCommandSequence.h"
#include "story/engine/CommuUtility.h"
#include "story/flow/ADVBacklogManager.h"
#include "story/flow/ADVManager.h"

namespace Flowmark::Actions {

using namespace Ovra;

static Cut* CutOfRow() {
    const auto command = CommuCommandSequence::Instance()->GetCurrentCommand<PlayCutCommand>();
    return command ? CutManager::FindCut(command->cutId) : nullptr;
}

bool PlayCutBase::Begin() {
    cut_ = CutOfRow();
    if (!cut_) Finish();
    return cut_;
}

void PlayCutBase::OnFixedStep() {
    ++fixedUpdateCount_;
    const int rate = CommuSettings::TARGET_FRAME_RATE;
    if (rate != 60 && rate != 30) throw std::logic_error("not defined framerate");
    // At 30 frames a second every other step is passed over: step 1 does nothing, step 2 plays a
    // frame, step 3 does nothing.
    if (!cut_ || (rate == 30 && fixedUpdateCount_ % 2)) return;
    // After the end, update returns TIME_OVER for each further frame, so OnTimeOver may be called
    // repeatedly until the graph leaves this state.
    if (cut_->update(++PlayCutCommandSequence::Instance()->PlayCutFrame) == Cut::CUT_RTN::TIME_OVER) OnTimeOver();
}

void PlayCutAction::OnEnter(StateEntry) {
    fixedUpdateCount_ = 0;
    if (Begin() && cut_->IsMenubar && CommuUtility::IsMenubarByScenaryoType()) ADVManager::Instance()->Menu->SetActive(true);
}
void PlayCutAction::OnTimeOver() { Send(cut_->isAuto ? "auto" : "FINISHED"); }

void PlayCutActionAfterWordSkip::OnEnter(StateEntry) {
    Begin();
    // Only whether this number is odd or even matters, and only at 30 frames a second.
    fixedUpdateCount_ = PlayCutCommandSequence::Instance()->PlayCutFrame;
}
void PlayCutActionAfterWordSkip::OnTimeOver() {
    if (CommuSettings::CinemaMode) Send("next");
}

void ADVLoggingAction::OnEnter(StateEntry entry) {
    if (const Cut* cut = CutOfRow())
        if (LogContent line = cut->CreateComment(); !line.bDontshowLog) ADVBacklogManager::Instance()->Add(std::move(line));
    // Finishes in either case, so a cut without a line doesn't hold up the graph.
    entry.Finish();
}

}  // namespace Flowmark::Actions

DESCRIBE(Flowmark::Actions::PlayCutBase)
DESCRIBE(Flowmark::Actions::PlayCutAction)
DESCRIBE(Flowmark::Actions::PlayCutActionAfterWordSkip)
DESCRIBE(Flowmark::Actions::ADVLoggingAction)

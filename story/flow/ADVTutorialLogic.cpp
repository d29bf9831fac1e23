/*
 * Decides how far a skip may jump in the tutorial's stories and moves the running sequence there.
 * GetBeforeSkipPtn asks the sequence for the next required input, and SkipExecute turns the answer
 * into the row at which the sequence goes on. The position itself is kept by CommuCommandSequence,
 * which these functions share with the rest of the story.
 */
#include "story/flow/ADVTutorialLogic.h"

#include <stdexcept>

#include "engine/toolkit/Image.h"
#include "story/actors/TextActor.h"
#include "story/engine/CommuCommandSequence.h"
#include "story/engine/CommuUtility.h"
#include "story/engine/Cut.h"
#include "story/flow/ADVManager.h"

namespace Ovra {

using SKIPPTN = ADVTutorialLogic::SKIPPTN;

SKIPPTN ADVTutorialLogic::GetSkipPtn() {
    switch (CommuUtility::GetScenarioInfo().TutorialType) {
        case CommuUtility::TutorialType::BEFORE: return GetBeforeSkipPtn();
        case CommuUtility::TutorialType::MIDDLE: return SKIPPTN::Middle;
        default: return SKIPPTN::After;
    }
}

SKIPPTN ADVTutorialLogic::GetBeforeSkipPtn() {
    const auto walk = CommuCommandSequence::Instance();
    if (!walk->GetEnd()) throw std::runtime_error("end_lumeth not found");
    // The name input is checked first, so it wins if both inputs are still to come. ALL remains
    // only if neither is.
    return walk->GetNextNameInput() ? SKIPPTN::NameInput : walk->GetNextTSelect3() ? SKIPPTN::SelectAttr : SKIPPTN::ALL;
}

void ADVTutorialLogic::SkipExecute() {
    const auto walk = CommuCommandSequence::Instance();
    const SKIPPTN until = GetBeforeSkipPtn();
    // The bypass label is looked up separately from the input, so it can be absent although the
    // input was found. The check below covers that.
    const auto row = until == SKIPPTN::NameInput    ? walk->GetNextNameInputBypass()
                     : until == SKIPPTN::SelectAttr ? walk->GetNextTSelect3Bypass()
                                                    : walk->GetEnd();
    if (!row) throw std::runtime_error("the tutorial's story lacks the label to which a skip leads");
    walk->SetCurrentSequenceID(row->seq_id);
    // After a jump to the end, the button is left as it is.
    if (until != SKIPPTN::ALL) TutorialSkipButtonSetActive(false);
}

void ADVTutorialLogic::TutorialSkipButtonSetActive(bool active) {
    if (CommuUtility::GetScenarioInfo().ScenarioType != CommuScenarioType::Others) return;
    if (SceneObject* button = ADVManager::Instance()->Find("TutorialSkipButton")) button->SetActive(active);
}

void ADVTutorialLogic::ShowoffFaceSymbol() { ADVManager::Instance()->Find("Message/FaceSymbol")->Get<Image>()->SetEnabled(false); }

void ADVTutorialLogic::ReimportProducerName() {
    for (const auto& command : CommuCommandSequence::Instance()->GetCommandList()) {
        const auto* play = dynamic_cast<const PlayCutCommand*>(command.get());
        // Commands of other kinds, unknown cuts and cuts without a TextActor are passed over. Only
        // the first TextActor of a cut gets the name.
        const Cut* cut = play ? CutManager::FindCut(play->cutId) : nullptr;
        if (TextActor* line = cut ? cut->mADVActorList.First<TextActor>() : nullptr) line->AssignProducerName();
    }
}

void ADVTutorialSkipLogic::OnClickTutorialSkipButton() {
    const auto walk = CommuCommandSequence::Instance();
    const auto choice = walk->GetNextTSelect3();
    if (!choice) return;
    // Sets the position just before the choice, whereas SkipExecute sets the found row's own id: a
    // choice with seq_id 40 gives 39.
    walk->SetCurrentSequenceID(choice->seq_id - 1);
    CutManager::reloadActor();
    PlayCutCommandSequence::Instance()->PlayCutFrame = -1;
}

}  // namespace Ovra

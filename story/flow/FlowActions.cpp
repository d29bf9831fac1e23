/*
 * Carries out steps of the story's state graph on objects that they share: the scenario loader on
 * the graph's owner, the command sequence and the cuts. An action for a command reads it from
 * CommuCommandSequence while it is still the current one, applies it and finishes its entry;
 * moving on is left to UpdateSequenceIDAction. CommandExecuteAction doesn't finish its entry, so
 * the graph goes on by the event that the command sends. A failed preparation sends "error"
 * instead of finishing.
 */
#include "story/flow/FlowActions.h"

#include "engine/core/Event.h"
#include "engine/core/Log.h"
#include "engine/core/Random.h"
#include "engine/core/Scenes.h"
#include "engine/draw/Afterimage.h"
#include "engine/motion/StateMachine.h"
#include "engine/toolkit/Image.h"
#include "session/CommuSettings.h"
#include "sound/SoundManager.h"
#include "sound/TavicInterruptWatcher.h"
#include "story/actors/PoseActor.h"
#include "story/engine/CommuUtility.h"
#include "story/engine/LumethScenarioLoader.h"
#include "story/flow/ADVManager.h"
#include "story/flow/ADVUIResourceManager.h"
#include "story/flow/CommuMessageWindowCtrl.h"

namespace Flowmark::Actions {

using namespace Ovra;
using Sonex::SoundManager;

// ---- before the first command ----

void ComposeScriptDataAction::OnEnter(StateEntry entry) {
    // A broken scenario shows itself as an exception from ComposeScriptData. Finish stands inside
    // the try, so it is skipped then and the graph gets only "error".
    try {
        Owner()->Get<LumethScenarioLoader>()->ComposeScriptData();
        entry.Finish();
    } catch (...) {
        LogFailure("the scenario", &Machine());
        Send("error");
    }
}

void ADVUISetupAtStartAction::OnEnter(StateEntry entry) {
    if (CommuUtility::GetScenarioInfo().ScenarioType == CommuScenarioType::Others) ADVManager::Instance()->SetUIAtTutorial();
    else ADVManager::Instance()->SetUIAtStart();
    entry.Finish();
}

Routine ADVUIResourceDownloadAction::Load(StateEntry entry) {
    const auto pictures = ADVUIResourceManager::Instance();
    pictures->Init();
    if (CommuSettings::DownloadUI) co_await pictures->Download();
    else pictures->LoadLocal();
    // Download and LoadLocal both report through Error, so one check serves the two ways.
    // BindResource must stay behind it, so that the screen is bound only to pictures that were
    // loaded.
    if (!pictures->Error.empty()) {
        Send("error");
        co_return;
    }
    ADVManager::Instance()->BindResource();
    entry.Finish();
}

// ---- stepping through the commands ----

void CommandExecuteAction::OnEnter(StateEntry) { Owner()->Get<LumethScenarioLoader>()->executeCommand(); }

void UpdateSequenceIDAction::OnEnter(StateEntry entry) {
    CommuCommandSequence::Instance()->Proceed();
    entry.Finish();
}

Routine ForceExitAction::Skip(StateEntry entry) {
    Afterimage::Keep(6, 0);  // shows the present picture for six frames, which hides the skipping
    ADVPoseSkipLogic::SkipAll();
    ADVPoseSkipLogic::Execute();
    // A skip can come when no cut is current, so the pointer is checked before its actors' word
    // skipping is executed.
    if (Cut* cut = CutManager::CurrentCut()) cut->mADVActorList.WordSkipExecute();
    co_await Frames(3);  // the idols take their final poses in these frames
    // Must come after the wait: reloading the actors earlier would cut into the frames in which
    // they take their final poses. JumpAction resets the same two things, but without a wait, as
    // it has no cut to bring to its end.
    CutManager::reloadActor();
    PlayCutCommandSequence::Instance()->PlayCutFrame = -1;
    entry.Finish();
}

void JumpAction::OnEnter(StateEntry entry) {
    CutManager::reloadActor();
    PlayCutCommandSequence::Instance()->PlayCutFrame = -1;
    Owner()->Get<LumethScenarioLoader>()->JumpTo(CommuCommandSequence::Instance()->GetCurrentCommand<JumpCommand>()->jumpLabel);
    entry.Finish();
}

void GotoAction::OnEnter(StateEntry entry) {
    const auto labels = CommuCommandSequence::Instance()->GetCurrentCommand<GotoCommand>()->JumpLabels();
    // The number of labels is the upper bound, so this relies on Random::Int leaving that bound
    // out: with two labels the index is 0 or 1. An empty list would leave nothing to choose.
    Owner()->Get<LumethScenarioLoader>()->JumpTo(labels[Random::Int(0, int(labels.size()))]);
    entry.Finish();
}

// ---- commands without a cut ----

void PutsAction::OnEnter(StateEntry entry) {
    CommuMessageWindowCtrl::Instance()->SetActive(true);
    CommuMessageWindowCtrl::Instance()->SetLine(CommuCommandSequence::Instance()->GetCurrentCommand<PutsCommand>()->message);
    entry.Finish();
}

// Finds the object by name and passes its placement to the callback, which runs before Move
// returns; the callers' lambdas can therefore capture row by reference. An unknown name is only
// logged, and as the callers finish their entry anyway, the story goes on.
template <class Place>
static void Move(const std::string& name, Place place) {
    if (SceneObject* object = Scenes::FindObject(name)) place(object->place);
    else Log::Error("selected sceneobject not found. scenario wrong");
}
void SetPositionAction::OnEnter(StateEntry entry) {
    const auto row = CommuCommandSequence::Instance()->GetCurrentCommand<SetPositionCommand>();
    Move(row->sceneObjectName, [&](Placement& place) { place.SetLocalPosition(row->position); });
    entry.Finish();
}
void SetRotationAction::OnEnter(StateEntry entry) {
    const auto row = CommuCommandSequence::Instance()->GetCurrentCommand<SetRotationCommand>();
    Move(row->sceneObjectName, [&](Placement& place) { place.SetLocalEuler(row->rotation); });
    entry.Finish();
}

void ClearFaceSymbolAction::OnEnter(StateEntry entry) {
    // The symbol stays if there is no current cut or the cut doesn't mark it as changed. Only the
    // Image is disabled, so the object itself remains active and can still be found by its path.
    if (const Cut* cut = CutManager::CurrentCut(); cut && cut->IsFaceSymbolChanged)
        ADVManager::Instance()->Find("Message/FaceSymbol")->Get<Image>()->SetEnabled(false);
    entry.Finish();
}

void SonexAction::OnEnter(StateEntry entry) {
    SoundManager::Instance()->playBack(SoundManager::SE, cuesheet.Get(), cuename.Get(), 0, false, true);
    entry.Finish();
}

void LumethEndAction::OnEnter(StateEntry entry) {
    // The watcher may be absent, so it is checked first. It is cleared before the loader resumes.
    if (const auto watcher = SoundManager::Instance()->TavicInterruptWatcher) watcher->Clear();
    Owner()->Get<LumethScenarioLoader>()->resume();
    entry.Finish();
}

}  // namespace Flowmark::Actions

DESCRIBE(Flowmark::Actions::ComposeScriptDataAction)
DESCRIBE(Flowmark::Actions::ADVUISetupAtStartAction)
DESCRIBE(Flowmark::Actions::ADVUIResourceDownloadAction)
DESCRIBE(Flowmark::Actions::CommandExecuteAction)
DESCRIBE(Flowmark::Actions::UpdateSequenceIDAction)
DESCRIBE(Flowmark::Actions::ForceExitAction)
DESCRIBE(Flowmark::Actions::JumpAction)
DESCRIBE(Flowmark::Actions::GotoAction)
DESCRIBE(Flowmark::Actions::PutsAction)
DESCRIBE(Flowmark::Actions::SetPositionAction)
DESCRIBE(Flowmark::Actions::SetRotationAction)
DESCRIBE(Flowmark::Actions::ClearFaceSymbolAction)
DESCRIBE(Flowmark::Actions::SonexAction, FIELDS(cuesheet, cuename))
DESCRIBE(Flowmark::Actions::LumethEndAction)

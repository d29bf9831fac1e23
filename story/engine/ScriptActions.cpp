/*
 * Runs the loading states of a story: one action fetches the scenario and its texts and hands them
 * to the LumethScenarioLoader, and two others put a failure to the player through ADVManager. The
 * actions speak to the graph by events and by the variable "isLoaded". ScriptDataLoader reports
 * failure in its Error string, so that string is read before the scenario is passed on.
 */
#include "story/engine/ScriptActions.h"

#include "engine/motion/StateMachine.h"
#include "frame/data/TextManager.h"
#include "session/CommuSettings.h"
#include "story/engine/LumethScenarioLoader.h"
#include "story/engine/ScriptDataLoader.h"
#include "story/flow/ADVManager.h"

namespace Flowmark::Actions {

using namespace Ovra;

void ScriptDataLoadAction::OnEnter(StateEntry entry) { StartRoutine(Load(entry)); }

Routine ScriptDataLoadAction::Load(StateEntry entry) {
    const std::shared_ptr<LumethADVScenario> held = CommuSettings::lumethAdvScenario;  // another story may be set meanwhile
    const LumethADVScenario& ticket = *held;
    const Ref<ScriptDataLoader> reader = Owner()->Get<ScriptDataLoader>();
    // Clears Error, which the check below relies on: the debug branch loads nothing, so there
    // Error stays empty and the check passes.
    reader->Init();
    if (ticket.isDebug) {
        reader->ScenarioData = ticket.DebugScenarioData;
    } else {
        reader->ScriptName = ticket.scenarioFileName;
        // Both routines look for ScriptName, so it must be set before either starts.
        co_await (ticket.ScenarioType == CommuScenarioType::DebugStory ? reader->LoadDebugScript() : reader->LoadDefault());
        co_await TextManager::Instance()->LoadAssetBundleText(Wanted::Needed, {ticket.scenarioFileName});
    }
    // After a failure the entry isn't finished and "isLoaded" isn't set; the event alone moves the
    // graph on.
    if (!reader->Error.empty()) {
        Send("error");
        co_return;
    }
    const Ref<LumethScenarioLoader> loader = Owner()->Get<LumethScenarioLoader>();
    loader->loaded = reader->ScenarioData;
    loader->isLoaded = true;
    Machine().Set("isLoaded", true);
    entry.Finish();
}

void ScriptDownloadErrorAction::OnEnter(StateEntry) {
    ADVManager::Instance()->AskToRetry("common_popup_btn_title", [machine = Ref<StateMachine>(&Machine())] { machine->Send("retry"); });
}

void ScriptRefusedAction::OnEnter(StateEntry) { ADVManager::Instance()->TellBroken(); }

}  // namespace Flowmark::Actions

DESCRIBE(Flowmark::Actions::ScriptDataLoadAction)
DESCRIBE(Flowmark::Actions::ScriptDownloadErrorAction)
DESCRIBE(Flowmark::Actions::ScriptRefusedAction)

#include "story/engine/ScriptActions.h"

#include "engine/core/Scenes.h"
#include "engine/motion/StateMachine.h"
#include "frame/boot/ViewConnecter.h"
#include "frame/data/TextManager.h"
#include "frame/popups/PopupManager.h"
#include "story/engine/CommuSettings.h"
#include "story/engine/LumethScenarioLoader.h"
#include "story/engine/ScriptDataLoader.h"
#include "story/flow/ADVManager.h"

namespace Flowmark::Actions {

using namespace Ovra;

void ScriptDataLoadAction::OnEnter(StateEntry entry) { StartRoutine(Load(entry)); }

Routine ScriptDataLoadAction::Load(StateEntry entry) {
    const LumethADVScenario& ticket = *CommuSettings::lumethAdvScenario;
    const Ref<ScriptDataLoader> reader = Owner()->Get<ScriptDataLoader>();
    reader->Init();
    if (ticket.isDebug) {
        reader->ScenarioData = ticket.DebugScenarioData;
    } else {
        reader->ScriptName = ticket.scenarioFileName;
        co_await (ticket.ScenarioType == CommuScenarioType::DebugStory ? reader->LoadDebugScript() : reader->LoadDefault());
        co_await TextManager::Instance()->LoadAssetBundleText({ticket.scenarioFileName});
    }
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
    const auto texts = TextManager::Instance();
    MessagePopupParam message;
    message.ButtonType = MessagePopupButtonType::Custom;
    message.Title = texts->GetText("common_popup_network_error_title");
    message.Message = texts->GetText("common_popup_network_error_line1");
    message.CustomButtonList = {{.ID = 1, .TextKey = "common_popup_btn_retry"}, {.ID = 2, .TextKey = "common_popup_btn_title"}};
    PopupManager::Instance()->ShowMessagePopup(message, nullptr, [machine = Ref<StateMachine>(&Machine())](int id) {
        if (id == 1) machine->Send("retry");
        if (id != 2) return;
        Lumeth::ViewConnecter::Instance()->InitView = ViewType::Title;
        Scenes::Load("Lumeth");
    });
    ADVManager::Instance()->PopupGroup->SetLast();
}

}  // namespace Flowmark::Actions

DESCRIBE(Flowmark::Actions::ScriptDataLoadAction)
DESCRIBE(Flowmark::Actions::ScriptDownloadErrorAction)

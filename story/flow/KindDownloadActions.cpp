// Actions for downloads by kind of file. The story's state graph uses only ADVItemDownloadAction.
#include "chara/runtime/CharItemManager.h"
#include "engine/core/Scenes.h"
#include "engine/motion/StateMachine.h"
#include "frame/data/LocalData.h"
#include "frame/data/TextManager.h"
#include "frame/popups/PopupManager.h"
#include "session/CommuSettings.h"
#include "shell/boot/ViewConnecter.h"
#include "sound/DefaultAmbiLoader.h"
#include "sound/DefaultCommuVoiceLoader.h"
#include "sound/SoundManager.h"
#include "story/actors/ADV2DBGManager.h"
#include "story/actors/CommuHoutMumbleList.h"
#include "story/actors/CommuParams.h"
#include "story/engine/LumethScenarioLoader.h"
#include "story/flow/ADVManager.h"
#include "story/flow/DownloadActions.h"

namespace Flowmark::Actions {

using namespace Ovra;
using Script = std::shared_ptr<ScenarioData>;

// ---- voices ----

void VoiceDownloadAction::OnEnter(StateEntry entry) {
    // Relies on the order of the enum: types after Others have no voices to load here, so their
    // entry finishes at once.
    const CommuScenarioType type = CommuUtility::GetScenarioInfo().ScenarioType;
    if (type > CommuScenarioType::Others) return entry.Finish();
    // For a job text the voices are optional: if they can't be loaded, the story goes on without
    // them. For the other types a failure sends "error".
    StartRoutine(Load(entry, type != CommuScenarioType::JobText));
}

// Loads the cue sheet that has the scenario's file name and registers it only if the loader
// reports no error. After a failure of needed voices, the coroutine returns without finishing the
// entry, so "error" is the only way on.
Routine VoiceDownloadAction::Load(StateEntry entry, bool isNeeded) {
    const auto sounds = Sonex::SoundManager::Instance();
    const auto loader = sounds->DefaultCommuVoiceLoader;
    loader->Clear();
    loader->CueSheetName = CommuSettings::lumethAdvScenario->scenarioFileName;
    co_await loader->LoadVoice();
    if (loader->Error.empty()) sounds->AddCommuVoiceCueSheet(loader->CueSheetName);
    else if (isNeeded) co_return Send("error");
    entry.Finish();
}

void VoiceDownloadErrorAction::OnEnter(StateEntry) {
    // The player may answer long after OnEnter has returned, so the callback holds a Ref to the
    // state machine instead of using this action.
    ADVManager::Instance()->AskToRetry("common_popup_btn_top", [machine = Ref<StateMachine>(&Machine())] { machine->Send("retry"); });
}

// ---- tables ----

Routine CVaultDataLoadAction::Load(StateEntry entry) {
    const LumethADVScenario& ticket = *CommuSettings::lumethAdvScenario;
    // The same choice of types as for the voices: nothing after Others, and no job texts. In those
    // cases the entry finishes without a load.
    if (ticket.ScenarioType != CommuScenarioType::JobText && ticket.ScenarioType <= CommuScenarioType::Others) {
        const auto lips = CommuHoutMumbleList::Instance();
        lips->ScriptName = ticket.scenarioFileName;
        co_await lips->Load();
    }
    entry.Finish();
}

Routine CommuParamDownloadAction::Load(StateEntry entry) {
    const auto places = CommuPresetTransformList::Instance();
    // The three tables load one after the other, and the entry finishes only when the last load
    // has ended.
    co_await places->Load();
    if (!places->Error.empty()) Send("error");
    places->Bind();
    co_await CommuCharaYCorrectionList::Instance()->Load();
    co_await CommuLightList::Instance()->Load();
    entry.Finish();
}

// Loads and binds only the preset transforms. It takes no entry and leaves its state by sending
// "next", so a graph that uses it needs a transition for that event. Bind must wait for the load,
// as it works on the loaded table.
Routine PresetTransformLoadAction::Load() {
    co_await CommuPresetTransformList::Instance()->Load();
    CommuPresetTransformList::Instance()->Bind();
    Send("next");
}

// ---- by rows ----

void RowDownload::OnEnter(StateEntry entry) {
    // Shared start of the downloads that go through the script's rows. Without a loaded script
    // there are no rows to read, so the entry finishes at once. The script is passed on as a
    // shared pointer by value, which keeps it alive in the coroutine even if the loader lets go of
    // it during a wait.
    const Ref<LumethScenarioLoader> loader = Owner()->Get<LumethScenarioLoader>();
    if (loader->isLoaded) StartRoutine(Load(loader->loaded, entry));
    else entry.Finish();
}

// Loads the backgrounds one by one, as the single loader holds one FileName at a time. The first
// failure ends the loop: if the second of three fails, the third isn't tried, "error" is sent and
// the entry stays unfinished.
Routine ADV2DBGDownloadAction::Load(Script script, StateEntry entry) {
    const auto loader = Commu2DBGLoader::Instance();
    loader->Clear();
    for (const std::string& id : CommuAssetBundleUtility::Backgrounds(*script)) {
        loader->FileName = id;
        co_await loader->LoadAsset();
        if (!loader->Error.empty()) co_return Send("error");
    }
    entry.Finish();
}

Routine ADVAmbiDownloadAction::Load(Script script, StateEntry entry) {
    const auto sounds = Sonex::SoundManager::Instance();
    const auto loader = sounds->DefaultAmbiLoader;
    for (const std::string& id : CommuAssetBundleUtility::Backgrounds(*script)) {
        // The ambient sheet of a background comes from the local data: for the id "room" the key
        // is "amb_cuesheet_room". A background without such a key has no ambient sound, which is
        // no error, so it is skipped.
        const auto sheet = LocalData::Instance()->GetString("amb_cuesheet_" + id);
        if (!sheet) continue;
        loader->Clear();
        loader->CueSheetName = *sheet;
        co_await loader->Load();
        if (!loader->Error.empty()) Send("error");
        sounds->AddAmbiCueSheet(*sheet);
    }
    entry.Finish();
}

// Uses the same DefaultCommuVoiceLoader as VoiceDownloadAction. It is cleared and given a new name
// for each sheet, and the wait keeps the next name from replacing this one during a load. For the
// same reason the two actions mustn't run at once.
Routine ADVCueSheetDownloadAction::Load(Script script, StateEntry entry) {
    const auto sounds = Sonex::SoundManager::Instance();
    const auto loader = sounds->DefaultCommuVoiceLoader;
    for (const std::string& sheet : CommuAssetBundleUtility::Named(*script, "actor_load_cuesheet")) {
        loader->Clear();
        loader->CueSheetName = sheet;
        co_await loader->LoadVoice();
        if (!loader->Error.empty()) Send("error");
        sounds->AddCommuVoiceCueSheet(sheet);
    }
    entry.Finish();
}

Routine ADVCVaultDownloadACtion::Load(Script script, StateEntry entry) {
    // This list is the one that CVaultDataLoadAction fills too. ScriptName tells it what to load,
    // so it must be set before each Load and left alone until that load ends.
    const auto lips = CommuHoutMumbleList::Instance();
    for (const std::string& name : CommuAssetBundleUtility::Named(*script, "actor_load_cvault")) {
        lips->ScriptName = name;
        co_await lips->Load();
        if (!lips->Error.empty()) Send("error");
    }
    entry.Finish();
}

Routine ADVItemDownloadAction::Load(Script script, StateEntry entry) {
    // The item manager must be ready before the first item is requested, so this wait stands ahead
    // of the loop, even for a script that names no items.
    co_await CharItemManager::Init();
    for (const std::string& item : CommuAssetBundleUtility::Named(*script, "actor_load_item")) {
        co_await CharItemManager::LoadCharItemAsync(item);
        if (!CharItemManager::Instance()->Error.empty()) Send("error");
    }
    entry.Finish();
}

}  // namespace Flowmark::Actions

DESCRIBE(Flowmark::Actions::VoiceDownloadAction)
DESCRIBE(Flowmark::Actions::VoiceDownloadErrorAction)
DESCRIBE(Flowmark::Actions::CVaultDataLoadAction)
DESCRIBE(Flowmark::Actions::CommuParamDownloadAction)
DESCRIBE(Flowmark::Actions::PresetTransformLoadAction)
DESCRIBE(Flowmark::Actions::RowDownload)
DESCRIBE(Flowmark::Actions::ADV2DBGDownloadAction)
DESCRIBE(Flowmark::Actions::ADVAmbiDownloadAction)
DESCRIBE(Flowmark::Actions::ADVCueSheetDownloadAction)
DESCRIBE(Flowmark::Actions::ADVCVaultDownloadACtion)
DESCRIBE(Flowmark::Actions::ADVItemDownloadAction)

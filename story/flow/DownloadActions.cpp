/*
 * Downloads and unpacks what a story needs, in two rounds: first the bundles known from its name,
 * then those that its script asks for. StoryDownload::Load serves both: it registers sounds that
 * are already on the device, fetches the rest by importance and hands each bundle to Extract. The
 * script from the first round is stored in LumethScenarioLoader, which the later actions read, so
 * they have to run after it. Failures of needed files lead to the "error" event, while other files
 * may be missing. KindDownload repeats the work for a single type of bundle.
 */
#include <algorithm>
#include <iterator>

#include "assets/AssetBundleDownloader.h"
#include "chara/runtime/CharItemManager.h"
#include "engine/core/Event.h"
#include "engine/core/Random.h"
#include "engine/motion/StateMachine.h"
#include "engine/toolkit/Canvas.h"
#include "frame/data/TextManager.h"
#include "frame/data/UserSetting.h"
#include "session/CommuSettings.h"
#include "sound/DefaultAmbiLoader.h"
#include "sound/DefaultBGMInstLoader.h"
#include "sound/DefaultCommuVoiceLoader.h"
#include "sound/GeneralSoundLoader.h"
#include "sound/SonexFileInfoList.h"
#include "sound/SonexSoundUtility.h"
#include "sound/SoundManager.h"
#include "story/actors/ADV2DBGManager.h"
#include "story/actors/ADVChara2dStandManager.h"
#include "story/actors/ADVParticleManager.h"
#include "story/actors/CommuHoutMumbleList.h"
#include "story/actors/CommuParams.h"
#include "story/engine/LumethScenarioLoader.h"
#include "story/engine/ScriptDataLoader.h"
#include "story/flow/ADVFlipstageExecuter.h"
#include "story/flow/ADVManager.h"
#include "story/flow/ADVUIResourceManager.h"
#include "story/flow/DownloadActions.h"

namespace Flowmark::Actions {

using namespace Ovra;
using AssetBundles::AssetBundleManager;
using AssetBundles::AssetBundleTag;
using Sonex::SoundManager;
using Type = CommuAssetBundle::BundleType;

namespace {

// How much a story needs a file. Voices aren't optional, since the player may have chosen to hear them.
Wanted What(const CommuAssetBundle& bundle) {
    // A type in neither array counts as optional, so a new type that the story can't do without
    // has to be added here.
    constexpr Type needed[] = {Type::Script, Type::DebugScript, Type::CommuUI, Type::CommuParams, Type::BG2D},
                   voices[] = {Type::CommuVoice, Type::CommuVoiceByCommand};
    return std::ranges::count(needed, bundle.Type) ? Wanted::Needed : std::ranges::count(voices, bundle.Type) ? Wanted::OrBack : Wanted::Optional;
}

// Nullopt if a needed file couldn't be loaded.
RoutineOf<std::optional<AssetBundleDownloader::DownloadResult>> Fetch(const CommuAssetBundles& files, int errorId) {
    // Each level of need gets its own downloader, as the level decides how a failure is handled.
    // Needed files go first, so that their failure ends the routine before time is spent on the
    // others.
    AssetBundleDownloader::DownloadResult fetched;
    for (const Wanted wanted : {Wanted::Needed, Wanted::OrBack, Wanted::Optional}) {
        AssetBundleDownloader downloader(wanted);
        downloader.ErrorDisplayID = errorId;
        downloader.CancelTextKey = "adv_voice_error_btn";  // only voices are OrBack
        downloader.NotFoundContinue = true;
        downloader.UseDefaultProgress(ADVManager::Instance()->canvas->Host());
        for (const CommuAssetBundle& bundle : files)
            if (What(bundle) == wanted) downloader.AddFile({bundle.BundleName}, bundle.IsCache());
        co_await downloader.Run();
        // Errors of the other two levels aren't reported here. Their files are simply absent from
        // the result, and Load then passes a null bundle to Extract.
        if (wanted == Wanted::Needed && downloader.Result.IsError()) co_return std::nullopt;
        std::ranges::copy(downloader.Result.DownloadList, std::back_inserter(fetched.DownloadList));
    }
    co_return fetched;
}

// True for sounds that an earlier download has unpacked.
bool IsOnDevice(const CommuAssetBundle& what) {
    // Other kinds of sounds, such as voices named by a command, give false here and go through the
    // download.
    return (what.Type == Type::CommuVoice || what.Type == Type::Ambient) && !SonexFileInfoList::Instance().CheckDownloadNecessity({what.BundleName});
}

}  // namespace

// ---- any files ----

RoutineOf<bool> StoryDownload::Load(CommuAssetBundles files, int errorId) {
    // The predicate also does work: it registers the cue sheets found on the device. An entry is
    // dropped only if that succeeds, so an unpacked sound that can't be added is downloaded again.
    std::erase_if(files, [](const CommuAssetBundle& what) {
        if (!IsOnDevice(what)) return false;
        const auto sounds = SoundManager::Instance();
        return what.Type == Type::Ambient ? sounds->AddAmbiCueSheet(what.What) : sounds->AddCommuVoiceCueSheet(what.What);
    });
    const auto fetched = co_await Fetch(files, errorId);
    if (!fetched) co_return false;
    bool isFine = true;
    for (const CommuAssetBundle& what : files) {
        const auto* entry = (*fetched)[what.BundleName];
        // Extract stands on the left so that it runs for missing bundles too; a missing voice has
        // to switch the voices off there. Its failure counts only for needed files, and the loop
        // goes on after one.
        isFine &= Extract(what, entry ? entry->Asset.Get() : nullptr) || What(what) != Wanted::Needed;
    }
    co_return isFine;
}

// Sets the script, the loader's flag and the machine's "isLoaded" together, so that they can't
// disagree. A null script counts as not loaded, and most later actions then finish without doing
// anything.
void StoryDownload::Take(std::shared_ptr<ScenarioData> script) {
    const Ref<LumethScenarioLoader> loader = Owner()->Get<LumethScenarioLoader>();
    loader->loaded = std::move(script);
    loader->isLoaded = loader->loaded != nullptr;
    Machine().Set("isLoaded", loader->isLoaded);
}

// Unpacks one bundle into the manager for its type and tells whether it can be used. The bundle is
// null if the download gave none.
bool StoryDownload::Extract(const CommuAssetBundle& what, Bundle* bundle) {
    const auto sounds = SoundManager::Instance();
    switch (what.Type) {
        case Type::Script:
        case Type::DebugScript: {
            const Ref<ScriptDataLoader> reader = Owner()->Get<ScriptDataLoader>();
            reader->Init();
            if (what.Type == Type::Script) reader->ExtractAssetbundle(bundle);
            else reader->ExtractDebugAssetBundle(bundle, CommuUtility::GetScenarioInfo().InputScenarioID);
            Take(reader->ScenarioData);
            return reader->ScenarioData != nullptr;
        }
        case Type::CommuUI:
            if (!bundle) return false;
            ADVUIResourceManager::Instance()->ExtractAssetbundle(bundle);
            // Binding comes after the extraction, since it uses the resources taken from the
            // bundle.
            ADVManager::Instance()->BindResource();
            return true;
        case Type::CommuParams:
            CommuPresetTransformList::Instance()->ExtractAssetbundle(bundle);
            CommuPresetTransformList::Instance()->Bind();
            CommuCharaYCorrectionList::Instance()->ExtractAssetbundle(bundle);
            CommuLightList::Instance()->ExtractAssetbundle(bundle);
            CommuMouthList::Instance()->ExtractAssetbundle(bundle);
            // ADVRewriteScriptForJobTextAction picks its backgrounds from this list, so the
            // parameters must be unpacked before it runs.
            CommuJobtext2DBGList::Instance()->ExtractAssetbundle(bundle);
            return true;
        case Type::CommuVoice:
        case Type::CommuVoiceByCommand: {
            const auto loader = sounds->DefaultCommuVoiceLoader;
            // The cue sheet is registered from the saved file, so saving comes first.
            if (bundle) loader->ExtractAssetbundle(bundle, loader->GetSavePath(what.What));
            const bool isHeard = bundle && sounds->AddCommuVoiceCueSheet(what.What);
            // A missing sheet named by a command leaves the voices on; only the story's main sheet
            // switches them off. The second round then also leaves out the sheets named by
            // commands.
            if (!isHeard && what.Type == Type::CommuVoice) CommuSettings::isVoice = false;  // so that all lines are shown
            return isHeard;
        }
        case Type::LipSync:
        case Type::LipSyncByCommand: CommuHoutMumbleList::Instance()->ExtractAssetbundle(bundle, what.What); return true;
        case Type::Flipstage: ADVFlipstageExecuter::Instance()->CreateBlueprint(bundle, what.BundleName); return true;
        case Type::JobTextIdleSprite: return ADVChara2dStandManager::ExtractAssetbundle(bundle);
        case Type::BG2D: {
            const auto loader = Commu2DBGLoader::Instance();
            // The error text serves as the result of this one extraction. Without clearing it, an
            // earlier failure would be counted against this picture as well.
            loader->Error.clear();
            loader->Extract(bundle, what.What);
            return loader->Error.empty();
        }
        case Type::Ambient:
            sounds->DefaultAmbiLoader->Error.clear();
            sounds->DefaultAmbiLoader->Extract(bundle, what.What);
            // The sheet is registered only after an extraction without errors.
            return sounds->DefaultAmbiLoader->Error.empty() && sounds->AddAmbiCueSheet(what.What);
        case Type::BGMInstCommand: {
            // The name in the script is first translated through the sound table, and both calls
            // use the name found there.
            const std::string sheet = SonexSoundUtility::GetSoundInfoByCuesheetname(what.What).CuesheetName;
            sounds->DefaultBGMInstLoader->Extract(bundle, sheet);
            return sounds->AddBGMInstCuesheet(sheet);
        }
        case Type::Particle: ADVParticleManager::Instance()->Extract(bundle, what.What); return true;
        // Reached for PanoramaBG2D, Item and Character, which neither ListByName nor ListByScript
        // puts in a list.
        default: throw std::logic_error("download extract method not found. name:" + what.BundleName);
    }
}

// ---- by the story's name ----

Routine ADVAssetDownloadAction::Run(StateEntry entry) {
    const auto sounds = SoundManager::Instance();
    // Has to come before Load, which registers the story's cue sheets; unloading later would
    // remove them again.
    sounds->UnloadCuesheetAll();
    co_await sounds->GeneralSoundLoader->LoadAndAddAll();

    const CommuUtility::ScenarioInfo story = CommuUtility::GetScenarioInfo();
    const std::shared_ptr<LumethADVScenario> held = CommuSettings::lumethAdvScenario;  // another story may be set meanwhile
    const LumethADVScenario& ticket = *held;
    // Voices need both the story's wish and the player's setting. Extract may still switch them
    // off if the main sheet fails.
    CommuSettings::isVoice = ticket.wantsVoices && UserSetting::LoadSystemSetting().HearsVoices();
    CommuAssetBundles files = CommuAssetBundleUtility::ListByName(story, ticket.isDebug);
    // Without voices the main sheet isn't downloaded, but one already on the device stays in the
    // list and is registered. Job texts keep theirs in either case.
    if (!CommuSettings::isVoice && story.ScenarioType != CommuScenarioType::JobText)
        std::erase_if(files, [](const CommuAssetBundle& what) { return what.Type == Type::CommuVoice && !IsOnDevice(what); });

    co_await AssetBundleManager::InitDefaultSettings();
    co_await TextManager::Instance()->LoadSystemText();
    // A story of type None has no text bundle of its own.
    if (story.ScenarioType != CommuScenarioType::None) co_await TextManager::Instance()->LoadAssetBundleText(Wanted::Needed, {story.InputScenarioID});

    if (!co_await Load(std::move(files), -50001)) co_return Send("error");
    // ListByName has left out the script's bundle in this case, so the script supplied with the
    // story takes its place.
    if (ticket.isDebug) Take(ticket.DebugScenarioData);
    entry.Finish();
}

// ---- by the script ----

void ADVRewriteScriptForJobTextAction::OnEnter(StateEntry entry) {
    const Ref<LumethScenarioLoader> loader = Owner()->Get<LumethScenarioLoader>();
    if (!loader->isLoaded) return entry.Finish();
    for (Sequences& row : loader->loaded->datas.CutRecord) {
        if (row.command != "actor_job_2dbg") continue;
        // "1" and "2" select their own group; any other text, including an empty one, selects
        // group 0.
        const int group = row.arg5 == "1" ? 1 : row.arg5 == "2" ? 2 : 0;
        std::vector<std::string> ids;
        for (const CommuJobtext2DBGRecord& record : CommuJobtext2DBGList::Instance()->List)
            if (record.GroupId == group) ids.push_back(record.BG2DId);
        if (ids.empty()) continue;  // then the row shows the background that was loaded first
        row.command = "actor_2d_bg";
        // Relies on Random::Int leaving out its upper bound: with three ids the index is 0, 1 or
        // 2.
        row.arg5 = ids[size_t(Random::Int(0, int(ids.size())))];
    }
    entry.Finish();
}

// An empty list means that there is no script and nothing to load, while nullopt means that the
// script's needs couldn't be worked out. Callers treat only the latter as an error.
std::optional<CommuAssetBundles> StoryDownload::FilesByScript() const {
    const Ref<LumethScenarioLoader> loader = Owner()->Get<LumethScenarioLoader>();
    if (!loader->isLoaded) return CommuAssetBundles();
    try {
        return CommuAssetBundleUtility::ListByScript(*loader->loaded, CommuSettings::isVoice);
    } catch (...) {
        LogFailure("what the story needs", &Machine());
        return std::nullopt;
    }
}

Routine ADVSecondDownloadAction::Run(StateEntry entry) {
    if (!Owner()->Get<LumethScenarioLoader>()->isLoaded) co_return entry.Finish();
    auto files = FilesByScript();
    // If the list couldn't be made, the && skips the download and "error" is sent directly.
    Send(files && co_await Load(std::move(*files), -50002) ? "next" : "error");
}

// Items are loaded by CharItemManager, one after another in the order of the script, and don't
// pass through Load or Extract.
Routine ADVItemDownloadAction::Load(StateEntry entry) {
    const Ref<LumethScenarioLoader> loader = Owner()->Get<LumethScenarioLoader>();
    if (!loader->isLoaded) co_return entry.Finish();
    const std::shared_ptr<ScenarioData> script = loader->loaded;  // kept alive while its things are loaded
    co_await CharItemManager::Init();
    for (const std::string& item : CommuAssetBundleUtility::Named(*script, "actor_load_item")) {
        co_await CharItemManager::LoadCharItemAsync(item);
        if (!CharItemManager::Instance()->Error.empty()) Send("error");
    }
    entry.Finish();
}

// ---- by kind ----

Routine KindDownload::Run(StateEntry entry) {
    auto files = FilesByScript();
    if (!files) co_return Send("error");
    // Passing true leaves out the script's bundle, so this action can't replace the script that is
    // already loaded.
    std::ranges::copy(CommuAssetBundleUtility::ListByName(CommuUtility::GetScenarioInfo(), true), std::back_inserter(*files));
    std::erase_if(*files, [this](const CommuAssetBundle& what) { return what.Type != kind_; });
    if (!co_await Load(std::move(*files), -50002)) Send("error");
    else if (event_.empty()) entry.Finish();
    else Send(event_);
}

void VoiceDownloadErrorAction::OnEnter(StateEntry) {
    // The player answers later, so the callback keeps a reference to the machine instead of using
    // this action.
    ADVManager::Instance()->AskToRetry("common_popup_btn_top", [machine = Ref<StateMachine>(&Machine())] { machine->Send("retry"); });
}

}  // namespace Flowmark::Actions

DESCRIBE(Flowmark::Actions::StoryDownload)
DESCRIBE(Flowmark::Actions::ADVAssetDownloadAction)
DESCRIBE(Flowmark::Actions::ADVRewriteScriptForJobTextAction)
DESCRIBE(Flowmark::Actions::ADVSecondDownloadAction)
DESCRIBE(Flowmark::Actions::ADVItemDownloadAction)
DESCRIBE(Flowmark::Actions::KindDownload)
DESCRIBE(Flowmark::Actions::VoiceDownloadAction)
DESCRIBE(Flowmark::Actions::CVaultDataLoadAction)
DESCRIBE(Flowmark::Actions::CommuParamDownloadAction)
DESCRIBE(Flowmark::Actions::PresetTransformLoadAction)
DESCRIBE(Flowmark::Actions::ADV2DBGDownloadAction)
DESCRIBE(Flowmark::Actions::ADVAmbiDownloadAction)
DESCRIBE(Flowmark::Actions::ADVCueSheetDownloadAction)
DESCRIBE(Flowmark::Actions::ADVCVaultDownloadACtion)
DESCRIBE(Flowmark::Actions::VoiceDownloadErrorAction)

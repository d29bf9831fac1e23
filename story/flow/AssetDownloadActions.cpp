// The two main downloads of a story: the files that follow from its name, then those that its script names.
#include <algorithm>

#include "assets/AssetBundleDownloader.h"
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
    constexpr Type needed[] = {Type::Script, Type::DebugScript, Type::CommuUI, Type::CommuParams, Type::BG2D}, voices[] = {Type::CommuVoice, Type::CommuVoiceByCommand};
    // A type in neither list is optional. A Particle bundle, for example, may fail to load without
    // stopping the story.
    return std::ranges::count(needed, bundle.Type) ? Wanted::Needed : std::ranges::count(voices, bundle.Type) ? Wanted::OrBack : Wanted::Optional;
}

// Nullopt if a needed file couldn't be loaded.
RoutineOf<std::optional<AssetBundleDownloader::DownloadResult>> Fetch(CommuAssetBundles list, int errorId) {
    AssetBundleDownloader::DownloadResult fetched;
    // One downloader runs for each level of need. The needed files come first, so that a failure
    // among them ends the fetch before time is spent on the others.
    for (const Wanted wanted : {Wanted::Needed, Wanted::OrBack, Wanted::Optional}) {
        AssetBundleDownloader downloader(wanted);
        downloader.ErrorDisplayID = errorId;
        downloader.NotFoundContinue = true;
        downloader.UseDefaultProgress(ADVManager::Instance()->canvas->Host());
        for (const CommuAssetBundle& bundle : list)
            if (What(bundle) == wanted) downloader.AddFile({bundle.BundleName}, bundle.IsCache());
        co_await downloader.Run();
        // Failures at the other two levels don't end the fetch. The callers pass a null bundle for
        // a name that has no entry in the result.
        if (wanted == Wanted::Needed && downloader.Result.IsError()) co_return std::nullopt;
        // Merges the three results, so that callers can look up a name without knowing its level.
        std::ranges::copy(downloader.Result.DownloadList, std::back_inserter(fetched.DownloadList));
    }
    co_return fetched;
}

// Registers the voices that are on the device and removes them from the list. Removes all other voices, too, unless isWanted.
void DropVoices(CommuAssetBundles& list, bool isWanted) {
    std::erase_if(list, [isWanted](const CommuAssetBundle& bundle) {
        if (bundle.Type != Type::CommuVoice) return false;
        // A voice that still needs its download stays in the list only if it is wanted. One that
        // is on the device leaves the list in any case, and since Extract then won't see it, its
        // cue sheet has to be added here.
        if (SonexFileInfoList::Instance().CheckDownloadNecessity({bundle.BundleName})) return !isWanted;
        SoundManager::Instance()->AddCommuVoiceCueSheet(bundle.What);
        return true;
    });
}

}  // namespace

// ---- by the story's name ----

Routine ADVAssetDownloadAction::Run(StateEntry entry) {
    const auto sounds = SoundManager::Instance();
    // Has to come before the rest: done later, it would also drop the voices that DropVoices
    // registers below.
    sounds->UnloadCuesheetAll();
    co_await sounds->GeneralSoundLoader->LoadAndAddAll();

    const CommuUtility::ScenarioInfo story = CommuUtility::GetScenarioInfo();
    const std::shared_ptr<LumethADVScenario> held = CommuSettings::lumethAdvScenario;  // another story may be set meanwhile
    const LumethADVScenario& ticket = *held;
    // Applies the player's setting before isVoice is read for DropVoices.
    CommuSettings::TryVoices(UserSetting::LoadSystemSetting().HearsVoices());
    downloadAssetbundleList_ = CommuAssetBundleUtility::ListByName(story, ticket.isDebug);
    // For a JobText story, voices that aren't on the device stay in the list even if isVoice is
    // false.
    DropVoices(downloadAssetbundleList_, CommuSettings::isVoice || story.ScenarioType == CommuScenarioType::JobText);

    co_await AssetBundleManager::InitDefaultSettings();
    co_await TextManager::Instance()->LoadSystemText();
    if (story.ScenarioType != CommuScenarioType::None) co_await TextManager::Instance()->LoadAssetBundleText(Wanted::Needed, {story.InputScenarioID});

    // Extract works with raw pointers taken from this result, so it is kept until Extract has
    // returned.
    const auto fetched = co_await Fetch(downloadAssetbundleList_, -50001);
    if (!fetched || !Extract([&](const std::string& name) { return (*fetched)[name] ? (*fetched)[name]->Asset.Get() : nullptr; })) co_return Send("error");
    // Comes after Extract, so that the ticket's script replaces one that was taken from a bundle.
    if (ticket.isDebug) Take(ticket.DebugScenarioData);
    entry.Finish();
}

// Hands the script to the later actions. Whether there is one is noted twice, on the loader and in
// the state machine, and the two must agree. A null script gives false, on which the two actions
// below finish without doing any work.
void ADVAssetDownloadAction::Take(std::shared_ptr<ScenarioData> script) {
    const Ref<LumethScenarioLoader> loader = Owner()->Get<LumethScenarioLoader>();
    loader->loaded = std::move(script);
    loader->isLoaded = loader->loaded != nullptr;
    Machine().Set("isLoaded", loader->isLoaded);
}

// Passes each downloaded bundle to the part of the story that uses it. The result is false, which
// leads to "error", if a script can't be read or the bundle with the pictures is missing. Missing
// voices don't count as a failure.
bool ADVAssetDownloadAction::Extract(const std::function<Bundle*(const std::string&)>& fetched) {
    const CommuUtility::ScenarioInfo story = CommuUtility::GetScenarioInfo();
    bool isFine = true;
    for (const CommuAssetBundle& what : downloadAssetbundleList_) {
        Bundle* bundle = fetched(what.BundleName);
        switch (what.Type) {
            case Type::Script:
            case Type::DebugScript: {
                const Ref<ScriptDataLoader> reader = Owner()->Get<ScriptDataLoader>();
                reader->Init();
                if (what.Type == Type::Script) reader->ExtractAssetbundle(bundle);
                else reader->ExtractDebugAssetBundle(bundle, story.InputScenarioID);
                // Only noted, so the remaining files are still extracted before the caller learns
                // of the failure.
                isFine &= reader->ScenarioData != nullptr;
                Take(reader->ScenarioData);
                break;
            }
            case Type::CommuUI:
                if (!bundle) return false;
                ADVUIResourceManager::Instance()->ExtractAssetbundle(bundle);
                // Follows the extraction, so that the new pictures are already in the list when
                // they are bound.
                ADVManager::Instance()->BindResource();
                break;
            case Type::CommuParams:
                CommuPresetTransformList::Instance()->ExtractAssetbundle(bundle);
                CommuPresetTransformList::Instance()->Bind();
                CommuCharaYCorrectionList::Instance()->ExtractAssetbundle(bundle);
                CommuLightList::Instance()->ExtractAssetbundle(bundle);
                CommuMouthList::Instance()->ExtractAssetbundle(bundle);
                CommuJobtext2DBGList::Instance()->ExtractAssetbundle(bundle);
                break;
            case Type::CommuVoice: {
                // The story can be played without voices, so a missing bundle changes the setting
                // instead of the result.
                if (!bundle) {
                    CommuSettings::GoOnWithoutVoices();
                    break;
                }
                const auto loader = SoundManager::Instance()->DefaultCommuVoiceLoader;
                // The sound file is written under the story's id first, and its cue sheet is added
                // only then.
                loader->ExtractAssetbundle(bundle, loader->GetSavePath(story.InputScenarioID));
                SoundManager::Instance()->AddCommuVoiceCueSheet(what.What);
                break;
            }
            case Type::LipSync: CommuHoutMumbleList::Instance()->ExtractAssetbundle(bundle); break;
            case Type::Flipstage: ADVFlipstageExecuter::Instance()->CreateBlueprint(bundle, what.BundleName); break;
            // A type that ListByName newly returns needs a case here. The second download, in
            // contrast, ignores types that it doesn't know.
            default: throw std::logic_error("download extract method not found. name:" + what.BundleName);
        }
    }
    return isFine;
}

// ---- by the script ----

void ADVRewriteScriptForJobTextAction::OnEnter(StateEntry entry) {
    // Replaces each "actor_job_2dbg" row by an ordinary background row with a random picture of
    // its group. This belongs between the two downloads: it needs the CommuJobtext2DBGList that
    // the first one fills, and the second one lists its files from the rewritten script.
    const Ref<LumethScenarioLoader> loader = Owner()->Get<LumethScenarioLoader>();
    if (!loader->isLoaded) return entry.Finish();
    for (Sequences& row : loader->loaded->datas.CutRecord) {
        if (row.command != "actor_job_2dbg") continue;
        // Anything but "1" or "2", including an empty argument, means group 0.
        const int group = row.arg5 == "1" ? 1 : row.arg5 == "2" ? 2 : 0;
        std::vector<std::string> ids;
        for (const CommuJobtext2DBGRecord& record : CommuJobtext2DBGList::Instance()->List)
            if (record.GroupId == group) ids.push_back(record.BG2DId);
        if (ids.empty()) continue;  // then the row shows the background that was loaded first
        row.command = "actor_2d_bg";
        // Relies on Random::Int leaving out its upper bound: with three ids, only the indices 0 to
        // 2 are valid.
        row.arg5 = ids[size_t(Random::Int(0, int(ids.size())))];
    }
    entry.Finish();
}

void ADVSecondDownloadAction::OnEnter(StateEntry entry) {
    const Ref<LumethScenarioLoader> loader = Owner()->Get<LumethScenarioLoader>();
    if (!loader->isLoaded) return entry.Finish();
    // A script from which no list can be made ends in the "error" event, like a failed download,
    // instead of an exception that leaves this action.
    try {
        downloadAssetbundleList_ = CommuAssetBundleUtility::ListByScript(*loader->loaded, CommuSettings::isVoice);
    } catch (...) {
        LogFailure("what the story needs", &Machine());
        return Send("error");
    }
    // Ambient sounds that are on the device need no fetch. As they leave the list here, their cue
    // sheets are added now and not in Extract.
    std::erase_if(downloadAssetbundleList_, [](const CommuAssetBundle& what) {
        if (what.Type != Type::Ambient || SonexFileInfoList::Instance().CheckDownloadNecessity({what.BundleName})) return false;
        SoundManager::Instance()->AddAmbiCueSheet(what.What);
        return true;
    });
    // Started last, because Download works on the member list, which must be complete by then.
    StartRoutine(Download());
}

Routine ADVSecondDownloadAction::Download() {
    const auto fetched = co_await Fetch(downloadAssetbundleList_, -50002);
    bool isFine = bool(fetched);
    if (fetched)
        for (const CommuAssetBundle& what : downloadAssetbundleList_) {
            const auto* entry = (*fetched)[what.BundleName];
            // Extract stands on the left of ||, so it runs for optional files, too. Its failure
            // counts only for needed ones: a bad Ambient file still leads to "next", a bad BG2D
            // file to "error".
            isFine &= Extract(what, entry ? entry->Asset.Get() : nullptr) || What(what) != Wanted::Needed;
        }
    Send(isFine ? "next" : "error");
}

bool ADVSecondDownloadAction::Extract(const CommuAssetBundle& what, Bundle* bundle) {
    const auto sounds = SoundManager::Instance();
    switch (what.Type) {
        case Type::JobTextIdleSprite: return ADVChara2dStandManager::ExtractAssetbundle(bundle);
        case Type::BG2D: {
            const auto loader = Commu2DBGLoader::Instance();
            // The loader is shared and keeps its last error. Without this, one failed background
            // would make the following ones look failed, too.
            loader->Error.clear();
            loader->Extract(bundle, what.What);
            return loader->Error.empty();
        }
        case Type::Ambient:
            sounds->DefaultAmbiLoader->Error.clear();
            sounds->DefaultAmbiLoader->Extract(bundle, what.What);
            // The cue sheet is added only if the extraction left no error.
            return sounds->DefaultAmbiLoader->Error.empty() && sounds->AddAmbiCueSheet(what.What);
        case Type::CommuVoiceByCommand:
            sounds->DefaultCommuVoiceLoader->ExtractAssetbundle(bundle, sounds->DefaultCommuVoiceLoader->GetSavePath(what.What));
            sounds->AddCommuVoiceCueSheet(what.What);
            return true;
        case Type::BGMInstCommand: {
            // The file is extracted and registered under the sheet's name from the sound table,
            // not under the name in the list, so both calls must use the same value.
            const std::string sheet = SonexSoundUtility::GetSoundInfoByCuesheetname(what.What).CuesheetName;
            sounds->DefaultBGMInstLoader->Extract(bundle, sheet);
            sounds->AddBGMInstCuesheet(sheet);
            return true;
        }
        case Type::LipSyncByCommand: CommuHoutMumbleList::Instance()->ExtractAssetbundle(bundle); return true;
        case Type::Particle: ADVParticleManager::Instance()->Extract(bundle, what.What); return true;
        default: return true;
    }
}

}  // namespace Flowmark::Actions

DESCRIBE(Flowmark::Actions::ADVAssetDownloadAction)
DESCRIBE(Flowmark::Actions::ADVRewriteScriptForJobTextAction)
DESCRIBE(Flowmark::Actions::ADVSecondDownloadAction)

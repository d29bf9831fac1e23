/*
 * Collects the names of a live's bundles, hands them to a downloader and keeps what was loaded.
 * MakeLoadList must add entries in the order of AB_LABELS, since BundleAt finds a bundle by its
 * index alone. One bundle is downloaded while the list is still being made, because it names the
 * stage textures that end the list.
 */
#include "live/core/AssetBundleLoader.h"

#include "assets/AssetBundleDownloader.h"
#include "assets/AssetBundleManager.h"
#include "chara/runtime/IdolModels.h"
#include "engine/data/AssetKinds.h"
#include "engine/data/Resources.h"
#include "live/core/LiveParams.h"
#include "live/direction/ScenarioMgr.h"

namespace Ovra::Live {

namespace {

using AssetBundles::AssetBundleManager;
using AssetBundles::AssetBundleTag;

// With the training wear, these idols have their plain head, not its second version ("_v2").
constexpr std::string_view PlainHeads[] = {"039gre", "049emb"};

std::unique_ptr<AssetBundleLoader>& Current() {
    static std::unique_ptr<AssetBundleLoader> current;
    return current;
}

std::string BaseName(std::string_view path) { return std::string(AssetBundleManager::GetResourceName(path)); }
std::string FileName(std::string_view path) { return BaseName(path) + std::string(Bundle::Extension); }

std::string HeadBundle(const LiveParams& names, int pos) {
    const std::string head = BaseName(names.Get_headName(pos));
    const bool isPlain = names.Get_costumeName(pos) == "tr" && std::ranges::find(PlainHeads, names.idols[pos]->idolID) != std::end(PlainHeads);
    // The "_v2" head is used only where AssetBundleManager knows such a bundle; other heads keep
    // their plain name.
    return !isPlain && AssetBundleManager::HasAssetBundleName(FileName(head + "_v2")) ? head + "_v2" : head;
}

std::string DanceBundle(const LiveParams& names, int pos) {
    const std::string dance = BaseName(names.Get_danceClipName(pos));
    // An empty name means that there is no reduced dance, or no IdolModels to ask, so the full one
    // is used.
    const std::string reduced = IdolModels::inst ? IdolModels::inst->GetReducedDanceName(dance) : "";
    return reduced.empty() ? dance : reduced;
}

}  // namespace

AssetBundleLoader& AssetBundleLoader::inst() {
    if (!Current()) Current() = std::make_unique<AssetBundleLoader>();
    return *Current();
}

void AssetBundleLoader::DisposeAll() {
    for (const AssetBundleTag tag : {AssetBundleTag::Live3D, AssetBundleTag::Live2D, AssetBundleTag::Live_Common})
        AssetBundleManager::UnloadAssetBundleTag(tag);
    // Also drops the local_ flags and isLoadJsonOnly. References taken from inst() earlier are
    // invalid from here on.
    Current().reset();
}

Routine AssetBundleLoader::MakeLoadList(const LiveParams& names) {
    bundles.clear();
    Add(bundles, local_Json, names.Get_scrobjName());
    if (!isLoadJsonOnly) co_await AddSongBundles(names, true, bundles);
}

// A built-in file still takes its place in the list, with an empty name; otherwise all later
// labels would point to the wrong bundles. AssetBundleRequest skips such entries.
void AssetBundleLoader::Add(std::vector<ABNamInst>& list, bool isLocal, const std::string& path) { list.push_back({isLocal ? "" : BaseName(path)}); }

// Keep this order in step with AB_LABELS, which reserve five places each: heads start at 3, bodies
// at 8, dances at 13. Without hasIdols, heads and bodies leave no gap, so the labels don't fit the
// list; GetPreLoadList can do this because it reads only the names.
Routine AssetBundleLoader::AddSongBundles(const LiveParams& names, bool hasIdols, std::vector<ABNamInst>& list) {
    Add(list, local_dances, "dance_base");
    Add(list, local_MayaCamera, "camera_base");
    if (hasIdols) {
        for (int pos = 0; pos < int(names.idols.size()); ++pos) Add(list, local_idolhead, HeadBundle(names, pos));
        for (int pos = 0; pos < int(names.idols.size()); ++pos) Add(list, local_idolbody, names.Get_bodyName(pos));
    }
    for (int pos = 0; pos < int(names.idols.size()); ++pos) Add(list, local_dances, DanceBundle(names, pos));
    Add(list, local_MayaCamera, names.Get_mayaCameraPath(""));
    Add(list, local_Live3D, "live_3d");
    Add(list, local_StageScene, names.Get_stageName1());
    Add(list, local_StageSceneST, names.Get_stageName2());
    Add(list, false, names.Get_facialParamName());
    Add(list, false, "chara_shadow");
    Add(list, false, "chemicallight_motion");
    co_await AddStageTextures(names, list);
}

Routine AssetBundleLoader::AddStageTextures(const LiveParams& names, std::vector<ABNamInst>& list) {
    co_await AssetBundleManager::InitDefaultSettings();
    ABSets.clear();  // their indices belong to the previous list
    Asset<ScenarioScrObj> scenario;
    if (local_Json) {
        ScenarioMgr texts;
        if (const auto text = Resources::Get<TextAsset>("JSON/" + names.Get_stageEventName())) texts.GetEventTextures(text->Text());
        scenario = texts.sobj;
    } else {
        scenario = co_await LoadScenario(names);
    }
    if (!scenario) co_return;
    for (const TexTargetName& texture : scenario->texs) {
        // inx is taken before Add, so it is the index that the new entry gets: with five idols, 25
        // (Option) for the first texture.
        ABSets.push_back({.name = texture.name, .inx = int(list.size()), .isOnScreen = texture.target == StageTarget::LED_SCREEN});
        Add(list, local_StageTex, texture.name);
    }
}

RoutineOf<Asset<ScenarioScrObj>> AssetBundleLoader::LoadScenario(const LiveParams& names) {
    AssetBundleDownloader downloader(Wanted::Needed);
    downloader.AddFile({{.FileName = FileName(names.Get_scrobjName()), .DownloadAsseBundleTag = AssetBundleTag::Live3D}});
    co_await downloader.Run();
    err = downloader.Result.IsError();
    // AddStageTextures then stops, and the list stays complete except for the textures.
    if (err) co_return nullptr;
    const Asset<Bundle> bundle = downloader.Result.DownloadList[0].Asset;
    co_return AssetBundleManager::GetResource<ScenarioScrObj>(bundle, "SCROBJ/" + names.Get_scenarioName() + "_sobj");
}

void AssetBundleLoader::AssetBundleRequest(AssetBundleDownloader& downloader) {
    std::vector<std::string> names;
    // Labels from FirstOptional (22) on go only into the optional download, labels up to 21 only
    // into the other.
    for (size_t label = 0; label < bundles.size(); ++label)
        if (!bundles[label].name.empty() && (label >= FirstOptional) == (downloader.What == Wanted::Optional)) names.push_back(bundles[label].name);
    downloader.AddFile(names, true, AssetBundles::CachePriority::Low, AssetBundleTag::Live3D);
}

void AssetBundleLoader::Load(const AssetBundleDownloader& downloader) {
    // Entries that failed or aren't in this result keep what they have, so the Load after the
    // second download doesn't clear the bundles of the first.
    for (ABNamInst& entry : bundles)
        if (const auto* asset = downloader.Result[entry.name]; asset && asset->ErrorCode == 0) entry.bundle = asset->Asset;
    // Must follow the loop above, because BundleAt reads the bundles set there.
    for (StageTexSet& set : ABSets) {
        const std::string folder = set.isOnScreen ? "vj/" : "lt_floor/";
        set.texture = AssetBundleManager::GetResource<Texture>(BundleAt(set.inx), "3dbg/stage/stage_common/Textures/" + folder + set.name);
    }
}

RoutineOf<std::vector<std::string>> AssetBundleLoader::GetPreLoadList(std::string songID) {
    LiveParams names;
    names.SetupSong(songID);
    // The chart's bundle is put in here because AddSongBundles starts with the dances. The
    // separate list leaves `bundles` unchanged.
    std::vector<ABNamInst> entries{{BaseName(names.Get_scrobjName())}};
    co_await AddSongBundles(names, false, entries);
    std::vector<std::string> list;
    for (const ABNamInst& entry : entries) list.push_back(entry.name);
    list.push_back("songname_" + songID);
    list.push_back(names.Get_cueSheetName(-1) + ".cue");
    co_return list;
}

}  // namespace Ovra::Live

#include "live/core/AssetBundleLoader.h"

#include "assets/AssetBundleDownloader.h"
#include "assets/AssetBundleManager.h"
#include "chara/runtime/IdolModels.h"
#include "frame/data/GeneralUtility.h"
#include "frame/data/TextManager.h"
#include "frame/popups/PopupManager.h"
#include "live/core/LiveParams.h"
#include "live/direction/ScenarioScrObj.h"

namespace Ovra::Live {

namespace {

using AssetBundles::AssetBundleManager;
using AssetBundles::AssetBundleTag;

// They train with their plain heads.
constexpr std::string_view PlainHeads[] = {"039gre", "049emb"};
constexpr int Retry = 1;

std::unique_ptr<AssetBundleLoader>& Current() {
    static std::unique_ptr<AssetBundleLoader> current;
    return current;
}

std::string BaseName(std::string_view path) { return std::string(AssetBundleManager::GetResourceName(path)); }
std::string FileName(std::string_view path) { return BaseName(path) + std::string(Bundle::Extension); }

std::string HeadBundle(const LiveParams& names, int pos) {
    const std::string head = BaseName(names.Get_headName(pos));
    const bool isPlain = names.Get_costumeName(pos) == "tr" && std::ranges::find(PlainHeads, names.idols[pos]->idolID) != std::end(PlainHeads);
    return !isPlain && AssetBundleManager::HasAssetBundleName(FileName(head + "_v2")) ? head + "_v2" : head;
}

std::string DanceBundle(const LiveParams& names, int pos) {
    const std::string dance = BaseName(names.Get_danceClipName(pos));
    const std::string reduced = IdolModels::inst ? IdolModels::inst->GetReducedDanceName(dance) : "";
    return reduced.empty() ? dance : reduced;
}

}  // namespace

AssetBundleLoader& AssetBundleLoader::inst() {
    if (!Current()) Current() = std::make_unique<AssetBundleLoader>();
    return *Current();
}

void AssetBundleLoader::DisposeAll() {
    for (const AssetBundleTag tag : {AssetBundleTag::Live3D, AssetBundleTag::Live2D, AssetBundleTag::Live_Common}) AssetBundleManager::UnloadAssetBundleTag(tag);
    Current().reset();
}

Routine AssetBundleLoader::MakeLoadList(const LiveParams& names) {
    bundles.clear();
    bundles.push_back({BaseName(names.Get_scrobjName())});
    if (!isLoadJsonOnly) co_await AddSongBundles(names, true, bundles);
}

Routine AssetBundleLoader::AddSongBundles(const LiveParams& names, bool hasIdols, std::vector<ABNamInst>& list) {
    for (const std::string& name : {std::string("dance_base"), std::string("camera_base"), names.Get_facialParamName(), std::string("chara_shadow")})
        list.push_back({name});
    if (hasIdols) {
        for (int pos = 0; pos < int(names.idols.size()); ++pos) list.push_back({HeadBundle(names, pos)});
        for (int pos = 0; pos < int(names.idols.size()); ++pos) list.push_back({BaseName(names.Get_bodyName(pos))});
    }
    for (int pos = 0; pos < int(names.idols.size()); ++pos) list.push_back({DanceBundle(names, pos)});
    for (const std::string& name : {BaseName(names.Get_mayaCameraPath("")), std::string("live_3d"), std::string("chemicallight_motion"),
                                    BaseName(names.Get_stageName1()), BaseName(names.Get_stageName2())})
        list.push_back({name});
    co_await AddStageTextures(names, list);
}

Routine AssetBundleLoader::AddStageTextures(const LiveParams& names, std::vector<ABNamInst>& list) {
    co_await AssetBundleManager::InitDefaultSettings();
    ABSets.clear();  // what was listed before has other places
    Asset<ScenarioScrObj> scenario;
    co_await LoadScenario(names, scenario);
    if (!scenario) co_return;
    for (const TexTargetName& texture : scenario->texs) {
        ABSets.push_back({.name = texture.name, .inx = int(list.size()), .isOnScreen = texture.target == StageTarget::LED_SCREEN});
        list.push_back({texture.name});
    }
}

Routine AssetBundleLoader::LoadScenario(const LiveParams& names, Asset<ScenarioScrObj>& scenario) {
    while (true) {
        const auto load = AssetBundleManager::LoadAssetBundleAsync(FileName(names.Get_scrobjName()), AssetBundleTag::Live3D);
        co_await load;
        if (const Asset<Bundle> bundle = load->GetAssetBundle()) {
            scenario = AssetBundleManager::GetResource<ScenarioScrObj>(bundle, "SCROBJ/" + names.Get_scenarioName() + "_sobj");
            co_return;
        }
        MessagePopupParam message{.ButtonType = MessagePopupButtonType::Custom,
                                  .Title = TextManager::Instance()->GetText("common_popup_ab_error_title"),
                                  .Message = TextManager::Instance()->GetText("common_popup_ab_error_msg_00")};
        message.CustomButtonList = {{.ID = 0, .TextKey = "common_popup_btn_title"},
                                    {.ID = Retry, .Type = PopupButtonType::Red, .TextKey = "common_popup_error_btn_0"}};
        const auto chosen = std::make_shared<std::optional<int>>();
        if (!PopupManager::Instance()->ShowMessagePopup(std::move(message), {}, [chosen](int id) { *chosen = id; })) *chosen = 0;
        co_await Until([chosen] { return chosen->has_value(); });
        if (*chosen == Retry) continue;
        err = true;
        GeneralUtility::JumpTitle();
        co_return;
    }
}

void AssetBundleLoader::AssetBundleRequest(AssetBundleDownloader& downloader) {
    std::vector<std::string> names;
    for (const ABNamInst& entry : bundles) names.push_back(entry.name);
    downloader.AddFile(names, true, AssetBundles::CachePriority::Low, AssetBundleTag::Live3D);
}

void AssetBundleLoader::Load(const AssetBundleDownloader& downloader) {
    if (downloader.Result.IsError(false)) {
        err = true;
        return;
    }
    for (ABNamInst& entry : bundles)
        if (const auto* asset = downloader.Result[entry.name]; asset && asset->ErrorCode == 0) entry.bundle = asset->Asset;
    for (StageTexSet& set : ABSets) {
        const std::string folder = set.isOnScreen ? "vj/" : "lt_floor/";
        if (const Asset<Bundle> bundle = BundleAt(set.inx))
            set.texture = AssetBundleManager::GetResource<Texture>(bundle, "3dbg/stage/stage_common/Textures/" + folder + set.name);
    }
    assetBundleInitOK = true;
}

Routine AssetBundleLoader::GetPreLoadList(std::string songID, std::vector<std::string>& list) {
    LiveParams names;
    names.SetupSong(songID);
    std::vector<ABNamInst> entries{{BaseName(names.Get_scrobjName())}};
    co_await AddSongBundles(names, false, entries);
    list.clear();
    for (const ABNamInst& entry : entries) list.push_back(entry.name);
    list.push_back("songname_" + songID);
    list.push_back(names.Get_cueSheetName(-1) + ".cue");
}

}  // namespace Ovra::Live

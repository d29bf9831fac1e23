/*
 * Loads the files of a batch, a few at a time, and gathers one list of results. Run first sorts
 * the files into cached ones, ones to download and ones that the catalogue lacks. LoadAll then
 * loads the cached files, and after them the others, in rounds that repeat as long as Ask returns
 * true. In each frame, Load fills running_ and Collect moves finished loads to Result. The
 * routines work on the members of the downloader, so it must live until Run has ended.
 */
#include "assets/AssetBundleDownloader.h"

#include <algorithm>
#include <limits>

#include "assets/AssetBundleDownloadProgressBase.h"
#include "engine/core/FrameTime.h"
#include "engine/core/Scenes.h"
#include "engine/data/Files.h"
#include "ui/core/Extensions.h"
#include "ui/core/TouchLock.h"

namespace Ovra {

using AssetBundles::AssetBundleErrorCode;
using Manager = AssetBundles::AssetBundleManager;

namespace {

constexpr std::string_view DefaultProgressPath = "UI/AssetBundleDownloader/AssetBundleDefaultProgress",
                           GroupPath = "UICanvas/AssetBundleDownloaderGroup";
constexpr int64_t AdvanceFrameSize = 100'000'000;           // the most bytes by which the progress bar can advance in a frame
constexpr float LongestHold = 5;                            // the most seconds to wait at the end for the bar to fill
constexpr float ProgressDelay = 0.5f, ProgressFade = 0.2f;  // seconds; the bar that Run creates appears only after the delay

// Cuts from the last dot on, so "cm_jp.gtx.x" becomes "cm_jp.gtx". A name without a dot stays
// whole, since rfind then gives npos.
std::string_view BaseName(std::string_view file) {
    file = Files::NameOf(file);
    return file.substr(0, file.rfind('.'));
}

}  // namespace

void AssetBundleDownloader::DownloadAsset::Unload() const {
    if (Asset) Manager::UnloadAssetBundle(Asset, AssetBundles::AssetBundleTag::Downloader);
}

// LoadAll passes !NotFoundContinue, so that files missing from the catalogue don't fail a batch
// that may go on without them. An empty list has no error.
bool AssetBundleDownloader::DownloadResult::IsError(bool iNotFoundToo) const {
    return std::ranges::any_of(DownloadList, [&](const DownloadAsset& asset) {
        return asset.ErrorCode != 0 && (iNotFoundToo || asset.ErrorCode != int(AssetBundleErrorCode::NotFoundError));
    });
}

// The pointer leads into DownloadList, so it must not be used after another Run, which builds the
// list anew.
const AssetBundleDownloader::DownloadAsset* AssetBundleDownloader::DownloadResult::operator[](std::string_view iName) const {
    const auto found = std::ranges::find(DownloadList, iName, [](const DownloadAsset& asset) { return BaseName(asset.FileName); });
    return found == DownloadList.end() ? nullptr : &*found;
}

AssetBundleDownloader::~AssetBundleDownloader() { EndProgress(); }

// The group is looked up right here, so it must already exist. Without a parent, Initialize
// creates no bar.
void AssetBundleDownloader::UseDefaultProgress(SceneObject* iParent) {
    ProgressBlueprintPath = DefaultProgressPath;
    ProgressObjectParent = iParent ? iParent : Scenes::FindObject(GroupPath);
}

void AssetBundleDownloader::AddFile(const std::vector<std::string>& iFileBaseNameList, bool iCacheFlg, AssetBundles::CachePriority iCachePriority,
                                    AssetBundles::AssetBundleTag iTag, std::string_view iExtension) {
    for (const std::string& name : iFileBaseNameList) fileList_.push_back({name + std::string(iExtension), iCacheFlg, iCachePriority, iTag});
}

void AssetBundleDownloader::AddFile(const std::vector<DownloadFileInfo>& iFileInfoList) {
    fileList_.insert(fileList_.end(), iFileInfoList.begin(), iFileInfoList.end());
}

// The parameters are taken by value, since the routine still needs them after its first wait.
// NotFoundContinue lets a file that the catalogue lacks end as null without asking the player. The
// one file leaves one result, so index 0 exists.
RoutineOf<::Asset<Bundle>> AssetBundleDownloader::LoadOne(Wanted wanted, std::string iFileName, AssetBundles::AssetBundleTag iTag) {
    co_await Manager::InitDefaultSettings();
    AssetBundleDownloader downloader(wanted);
    downloader.NotFoundContinue = true;
    downloader.AddFile({{.FileName = std::move(iFileName), .DownloadAsseBundleTag = iTag}});
    co_await downloader.Run();
    co_return downloader.Result.DownloadList[0].Asset;
}

// True for an empty list too.
bool AssetBundleDownloader::IsCacheAll() const {
    return std::ranges::all_of(fileList_, [](const DownloadFileInfo& file) { return Manager::IsCached(file.FileName, file.CachePriority); });
}

// Leaves progress_ null if the blueprint is missing or lacks the component; the batch then loads
// without a bar. A bar made before Run skips the delayed fade in Initialize.
void AssetBundleDownloader::CreateProgress() {
    const Asset<SceneObject> blueprint = Resources::Get<SceneObject>(ProgressBlueprintPath);
    if (!blueprint || !blueprint->Get<AssetBundleDownloadProgressBase>()) return;
    SceneObject* object = Clone(blueprint.Get(), ProgressObjectParent);
    object->SetName(blueprint->Name());
    progress_ = object->Get<AssetBundleDownloadProgressBase>();
    progress_->Initialize();
}

// progress_ is cleared first, so the call from the destructor does nothing after a finished Run.
// The last step of the fade holds its own copy of gui, because the downloader may be gone by then.
void AssetBundleDownloader::EndProgress() {
    if (!progress_) return;
    const auto gui = Vyxo::GetGUI(std::exchange(progress_, nullptr));
    gui.DestroyAllOneshotAnimationController();
    gui.SetEnableCollision(false);
    gui.AnimFadeTo(0, ProgressFade, 0, {}, [gui] { Destroy(gui.GO); });
}

// The callback gets a reference into the list, which the next push_back may move, so it must copy
// what it wants to keep.
void AssetBundleDownloader::AddResult(DownloadAsset asset) {
    Result.DownloadList.push_back(std::move(asset));
    if (CompleteCallback) CompleteCallback(Result.DownloadList.back());
}

void AssetBundleDownloader::Initialize() {
    downloadSize_ = completeDownloadFileSize_ = completeDownloadSize_ = 0;
    cached_.clear();
    remaining_.clear();
    running_.clear();
    Result = {};
    for (const DownloadFileInfo& file : fileList_) {
        // With IsCacheProgress, cached files join remaining_, and their sizes count in the bar's
        // total. Otherwise they go to cached_ and are loaded without moving the bar.
        if (!IsCacheProgress && Manager::IsCached(file.FileName, file.CachePriority)) cached_.push_back(file);
        else if (Manager::HasAssetBundleName(file.FileName)) {
            downloadSize_ += Manager::GetFileSize(file.FileName);
            remaining_.push_back(file);
        } else AddResult({file.FileName, int(AssetBundleErrorCode::NotFoundError), nullptr});
    }
    // So far Result holds only files that the catalogue lacks. If these stop the batch, no bar is
    // needed.
    const bool willLoad = NotFoundContinue || !Result.IsError();
    if (willLoad && downloadSize_ > 0 && !progress_ && !ProgressBlueprintPath.empty() && ProgressObjectParent) {
        CreateProgress();
        if (!progress_) return;
        const auto gui = Vyxo::GetGUI(progress_);
        gui.SetAlpha(0);
        gui.AnimFade(0, 1, ProgressFade, ProgressDelay);
    }
}

// Starts loads until MaxConnectionValue are running: with 3 allowed and 1 running, 2 more start.
// The limit must be at least 1, or the loops in LoadAll would never end. The reference to the
// front stays valid, as pop_front comes after its use.
void AssetBundleDownloader::Load(std::deque<DownloadFileInfo>& files) {
    for (; !files.empty() && int(running_.size()) < MaxConnectionValue; files.pop_front()) {
        const DownloadFileInfo& file = files.front();
        running_.push_back(Manager::LoadAssetBundleAsync(file.FileName,
                                                         file.CacheFlg ? AssetBundles::CacheType::Save : AssetBundles::CacheType::DontSave,
                                                         file.CachePriority, file.DownloadAsseBundleTag));
    }
}

// Moves finished loads to the result: first the failed ones, then the others. Stalled optional downloads count as failed, but continue
// in the background.
void AssetBundleDownloader::Collect() {
    if (What == Wanted::Optional)
        std::erase_if(running_, [this](const AssetBundles::AssetBundleLoad& load) {
            if (load->IsDone() || !Manager::HasStalled(load->GetName())) return false;
            AddResult({load->GetName(), int(AssetBundleErrorCode::HTTPError), nullptr});
            return true;
        });
    for (const bool isError : {true, false})
        for (size_t i = 0; i < running_.size();) {
            // A copy, because erase removes the element from running_ while its name, error and
            // bundle are still needed. The next load then moves to index i, so i stays.
            const AssetBundles::AssetBundleLoad load = running_[i];
            if (!load->IsDone() || load->IsError() != isError) {
                ++i;
                continue;
            }
            running_.erase(running_.begin() + ptrdiff_t(i));
            if (!isError) completeDownloadFileSize_ += Manager::GetFileSize(load->GetName());
            AddResult({load->GetName(), int(load->GetErrorCode()), load->GetAssetBundle()});
        }
}

void AssetBundleDownloader::ShowProgress() {
    int64_t complete = completeDownloadFileSize_;
    for (const auto& load : running_)
        complete += int64_t(float(Manager::GetFileSize(load->GetName())) * std::max(0.0f, Manager::GetHTTPRequestProgress(load->GetName())));
    // The sum can also shrink, when Collect gives up a stalled load that had counted in part. The
    // bar then stays where it is.
    if (complete <= completeDownloadSize_) return;  // the bar goes back only at a retry
    // If 250 MB arrive at once, the bar shows 100, 200 and 250 MB in three successive calls.
    completeDownloadSize_ = std::min({complete, completeDownloadSize_ + AdvanceFrameSize, downloadSize_});
    if (progress_) progress_->Progrsss(completeDownloadSize_, downloadSize_);
}

Routine AssetBundleDownloader::Run() {
    Initialize();
    std::optional<TouchLock> lock;
    if (progress_ && !IsProgressTouchOK) lock.emplace();
    // A missing file that may not be skipped ends the batch before any load starts, whatever Ask
    // returns. Result then lists only the missing files, and operator[] gives null for the others.
    if (Result.IsError() && !NotFoundContinue) co_await Ask();
    else co_await LoadAll();
    EndProgress();

    // Sorts the result into the order of the file list.
    std::unordered_map<std::string_view, size_t> places;
    // A name that is listed twice keeps its first place, so its results end up side by side. The
    // keys are views of the names in fileList_, which must not change until the sort is done.
    for (const DownloadFileInfo& file : fileList_) places.emplace(file.FileName, places.size());
    std::ranges::sort(Result.DownloadList, {}, [&](const DownloadAsset& asset) { return places[asset.FileName]; });
    if (ResultCallback) ResultCallback(Result);
}

// Without a DefaultErrorProc, and for optional files, the answer is no at once, so there is no
// second round.
RoutineOf<bool> AssetBundleDownloader::Ask() {
    if (What == Wanted::Optional || !DefaultErrorProc) co_return false;
    if (progress_) progress_->Host()->SetActive(false);  // hidden while the popup asks
    const bool isAgain = co_await DefaultErrorProc(*this);
    if (progress_) progress_->Host()->SetActive(true);
    co_return isAgain;
}

Routine AssetBundleDownloader::LoadAll() {
    while (!cached_.empty() || !running_.empty()) {
        Load(cached_);
        co_await EndOfFrame();
        Collect();
    }
    // Damaged cached files have been downloaded again. Those whose download failed join the normal downloads.
    std::erase_if(Result.DownloadList, [this](const DownloadAsset& asset) {
        // Other errors stay in the result and are judged after the first round below.
        if (asset.ErrorCode != int(AssetBundleErrorCode::HTTPError)) return false;
        remaining_.push_back(*std::ranges::find(fileList_, asset.FileName, &DownloadFileInfo::FileName));
        // The total grows, but no bar is created any more if Initialize found nothing to download.
        downloadSize_ += Manager::GetFileSize(asset.FileName);
        return true;
    });
    // A retry requests all of `files` again; those already downloaded are ready at once.
    const std::deque<DownloadFileInfo> files = remaining_;
    // Keeps the results of the cached and the missing files, so that a retry drops only those of
    // the failed round.
    const DownloadResult before = Result;
    bool isAgain;
    do {
        isAgain = false;
        completeDownloadFileSize_ = completeDownloadSize_ = 0;
        remaining_ = files;
        Result = before;
        // A failed round can leave loads in running_. If they stayed, they would be collected
        // beside the new requests for the same files and be listed twice.
        running_.clear();
        if (progress_) progress_->Progrsss(0, downloadSize_);
        while (!remaining_.empty() || !running_.empty()) {
            Load(remaining_);
            co_await EndOfFrame();
            Collect();
            // Unless the files are optional, the first failure ends the round. Result then lacks
            // the files that were still loading or waiting.
            if (What != Wanted::Optional && Result.IsError(!NotFoundContinue)) break;
            ShowProgress();
        }
        if (Result.IsError(!NotFoundContinue)) isAgain = co_await Ask();
        else
            for (float hold = LongestHold; completeDownloadSize_ < downloadSize_ && hold > 0; hold -= FrameTime::UnscaledDelta()) {
                // Everything is loaded here, and the bar only catches up by AdvanceFrameSize in
                // each frame.
                co_await EndOfFrame();
                ShowProgress();
            }
    } while (isAgain);
}

}  // namespace Ovra

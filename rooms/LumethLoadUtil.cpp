/*
 * Downloads a bundle and takes assets or scenes from it, as routines that the caller awaits. The
 * asset and scene routines load the bundle themselves if it isn't there yet, so LoadBundleAsync
 * need not be called first. Failures aren't thrown: each routine clears the error at its start and
 * leaves a text if it fails, so check IsError after each await, before the next load wipes it.
 */
#include "rooms/LumethLoadUtil.h"

#include <algorithm>

#include "assets/AssetBundleDownloader.h"
#include "engine/core/Format.h"
#include "engine/data/Resources.h"

namespace Ovra::Lumeth::Home::LumethLoadUtil {

using AssetBundles::AssetBundleManager;
using AssetBundles::AssetBundleTag;

HandlePtr CreateHandle(Wanted wanted, std::string bundle_name, Target load_target, bool progress_bar, int error_display_id) {
    return std::make_shared<Handle>(wanted, std::move(bundle_name), load_target, progress_bar, error_display_id);
}

// Default is resolved here, so the other methods never meet it in mode_.
Handle::Handle(Wanted wanted, std::string bundle_name, Target load_target, bool progress_bar, int error_display_id)
    : wanted_(wanted), mode_(load_target == Target::Default ? defaultTarget : load_target), bundleName_(std::move(bundle_name)),
      enableProgressBar_(progress_bar), errorDisplayId_(error_display_id) {}

void Handle::UnloadBundle() {
    if (bundleData_) AssetBundleManager::UnloadAssetBundle(bundleData_, AssetBundleTag::Default);
    // Cleared so that the destructor doesn't release the bundle a second time after an explicit
    // unload.
    bundleData_ = nullptr;
}

Routine Handle::LoadBundleAsync() {
    error_.clear();
    if (mode_ == Target::Resources) {
        co_await NextFrame();
        co_return;
    }
    if (bundleName_.empty()) {
        error_ = "error : bundleName is null.";
        co_return;
    }
    AssetBundleDownloader downloader(wanted_);
    if (enableProgressBar_) downloader.UseDefaultProgress();
    downloader.IsProgressTouchOK = true;
    downloader.ErrorDisplayID = errorDisplayId_;
    // The downloader wants the name without its extension. If the extension isn't found, rfind
    // gives npos and substr keeps the whole name.
    const std::string name = bundleName_.substr(0, bundleName_.rfind(Bundle::Extension));
    downloader.AddFile({name}, true, AssetBundles::CachePriority::Low, AssetBundleTag::Default);
    co_await downloader.Run();
    if (downloader.Result.IsError()) {
        const auto& list = downloader.Result.DownloadList;
        error_ = Format("AssetBundleDownloader error code : {0}", list.empty() ? 0 : list[0].ErrorCode);
    } else if (const auto* entry = downloader.Result[name]) bundleData_ = entry->Asset;
    co_await NextFrame();
}

Routine Handle::LoadAssetAsync(std::string resource_path) {
    error_.clear();
    if (!bundleData_) co_await LoadBundleAsync();
    // This also holds for Both: a built-in file replaces an asset that the bundle lacks, not a
    // bundle that failed to load.
    if (IsError()) co_return;
    const std::string_view name = AssetBundleManager::GetResourceName(resource_path);
    // Cleared before the search, so that Get doesn't return the previous asset when this one isn't
    // found.
    asset_ = nullptr;
    if (mode_ != Target::Resources && bundleData_) {
        const auto loading = bundleData_->GetInBackground<Object>(name);
        co_await loading;
        asset_ = loading.Get();
    }
    // Reached with Resources, or with Both when the bundle had nothing. Built-in files are found
    // by their whole path, assets in a bundle by the name taken from it.
    if (!asset_ && mode_ != Target::AssetBundle) {
        const Loading<Object> loading(Resources::BeginGet(resource_path, nullptr));
        co_await loading;
        asset_ = loading.Get();
    }
    if (!asset_) error_ = Format("ERROR: asset not found. {0}", name);
}

Routine Handle::LoadSceneAsync(std::string scene_name, LoadMode mode) {
    error_.clear();
    if (!bundleData_) co_await LoadBundleAsync();
    // If the bundle failed to load, its error stays for the caller.
    if (!bundleData_ || Scenes::IsLoaded(scene_name)) co_return;
    // The bundle lists paths, so the name is looked for inside each of them.
    if (!std::ranges::any_of(bundleData_->ScenePaths(), [&](const std::string& path) { return path.find(scene_name) != path.npos; })) {
        error_ = scene_name + " is not found.";
        co_return;
    }
    const auto loading = Scenes::LoadInBackground(scene_name, mode);
    // A shared_ptr calls its deleter even for a null pointer, which a unique_ptr wouldn't do. So
    // this runs whenever the routine's frame is destroyed, also in the middle of the wait.
    const std::shared_ptr<void> waiting(nullptr, [loading](void*) { loading->isDone = true; });  // cancels the loading if this routine ends first
    co_await loading;
    if (loading->HasFailed()) error_ = scene_name + " is not found.";
}

}  // namespace Ovra::Lumeth::Home::LumethLoadUtil

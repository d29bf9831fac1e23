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

Handle::Handle(Wanted wanted, std::string bundle_name, Target load_target, bool progress_bar, int error_display_id)
    : wanted(wanted), mode(load_target == Target::Default ? defaultTarget : load_target), bundleName(std::move(bundle_name)),
      enableProgressBar(progress_bar), errorDisplayId(error_display_id) {}

void Handle::UnloadBundle() {
    if (bundleData) AssetBundleManager::UnloadAssetBundle(bundleData, AssetBundleTag::Default);
    bundleData = nullptr;
}

Routine Handle::LoadBundleAsync() {
    error.clear();
    if (mode == Target::Resources) {
        co_await NextFrame();
        co_return;
    }
    if (bundleName.empty()) {
        error = "error : bundleName is null.";
        co_return;
    }
    AssetBundleDownloader downloader(wanted);
    if (enableProgressBar) downloader.UseDefaultProgress();
    downloader.IsProgressTouchOK = true;  // the room fills while the player may already go elsewhere
    downloader.ErrorDisplayID = errorDisplayId;
    const std::string name = bundleName.substr(0, bundleName.rfind(Bundle::Extension));
    downloader.AddFile({name}, true, AssetBundles::CachePriority::Low, AssetBundleTag::Default);
    co_await downloader.Run();
    if (downloader.Result.IsError()) {
        const auto& list = downloader.Result.DownloadList;
        error = Format("AssetBundleDownloader error code : {0}", list.empty() ? 0 : list[0].ErrorCode);
    } else if (const auto* entry = downloader.Result[name]) bundleData = entry->Asset;
    co_await NextFrame();
}

Routine Handle::LoadAssetAsync(std::string resource_path) {
    error.clear();
    if (!bundleData) co_await LoadBundleAsync();
    if (IsError()) co_return;
    const std::string_view name = AssetBundleManager::GetResourceName(resource_path);
    asset = nullptr;
    if (mode != Target::Resources && bundleData) {
        const auto loading = bundleData->GetInBackground<Object>(name);
        co_await loading;
        asset = loading.Get();
    }
    if (!asset && mode != Target::AssetBundle) {
        const Loading<Object> loading(Resources::BeginGet(resource_path, nullptr));
        co_await loading;
        asset = loading.Get();
    }
    if (!asset) error = Format("ERROR: asset not found. {0}", name);
}

Routine Handle::LoadSceneAsync(std::string scene_name, LoadMode mode) {
    error.clear();
    if (!bundleData) co_await LoadBundleAsync();
    if (!bundleData || Scenes::IsLoaded(scene_name)) co_return;
    if (!std::ranges::any_of(bundleData->ScenePaths(), [&](const std::string& path) { return path.find(scene_name) != path.npos; })) {
        error = scene_name + " is not found.";
        co_return;
    }
    const auto loading = Scenes::LoadInBackground(scene_name, mode);
    const std::shared_ptr<void> waiting(nullptr, [loading](void*) { loading->isDone = true; });  // who no longer waits gives it up
    co_await loading;
    if (loading->HasFailed()) error = scene_name + " is not found.";
}

}  // namespace Ovra::Lumeth::Home::LumethLoadUtil

#include "rooms/LumethLoadUtil.h"

#include <algorithm>

#include "assets/AssetBundleDownloader.h"
#include "engine/core/Format.h"
#include "frame/data/GeneralUtility.h"
#include "frame/data/TextManager.h"
#include "frame/popups/PopupManager.h"
#include "ui/controls/VyxoDialogSystem.h"

namespace Ovra::Lumeth::Home::LumethLoadUtil {

using AssetBundles::AssetBundleManager;
using AssetBundles::AssetBundleTag;

HandlePtr CreateHandle(std::string bundle_name, Target load_target, bool progress_bar, int error_display_id) {
    return std::make_shared<Handle>(std::move(bundle_name), load_target, progress_bar, error_display_id);
}

Handle::Handle(std::string bundle_name, Target load_target, bool progress_bar, int error_display_id)
    : mode(load_target == Target::Default ? defaultTarget : load_target), bundleName(std::move(bundle_name)), enableProgressBar(progress_bar),
      errorDisplayId(error_display_id) {}

void Handle::UnloadBundle() {
    if (bundleData) AssetBundleManager::UnloadAssetBundle(bundleData, AssetBundleTag::Default);
    bundleData = nullptr;
}

// ---- one try ----

Routine Handle::LoadBundleAsyncSub() {
    error.clear();
    if (mode == Target::Resources) {
        co_await NextFrame();
        co_return;
    }
    if (bundleName.empty()) {
        error = "error : bundleName is null.";
        co_return;
    }
    AssetBundleDownloader downloader;
    downloader.UseDefaultErrorProc = true;
    downloader.CanAsk = CanAsk;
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

Routine Handle::LoadAssetAsyncSub(std::string resource_path) {
    error.clear();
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

Routine Handle::LoadSceneAsyncSub(std::string scene_name, LoadMode mode) {
    error.clear();
    if (Scenes::IsLoaded(scene_name)) co_return;
    if (!std::ranges::any_of(bundleData->ScenePaths(), [&](const std::string& path) { return path.find(scene_name) != path.npos; })) {
        error = scene_name + " is not found.";
        co_return;
    }
    const auto loading = Scenes::LoadInBackground(scene_name, mode);
    const std::shared_ptr<void> waiting(nullptr, [loading](void*) { loading->isDone = true; });  // who no longer waits gives it up
    co_await loading;
    if (loading->HasFailed()) error = scene_name + " is not found.";
}

// ---- as often as the player likes ----

Routine AskForRetry(std::shared_ptr<bool> retry) {
    *retry = true;
    if (!CanAsk()) {
        co_await Until(CanAsk);
        co_return;
    }
    const auto texts = TextManager::Instance();
    MessagePopupParam param;
    param.ButtonType = MessagePopupButtonType::Custom;
    param.CustomButtonList = {{.ID = 1, .Type = PopupButtonType::White, .TextKey = "common_popup_btn_title"},
                              {.ID = 0, .Type = PopupButtonType::Red, .TextKey = "common_popup_error_btn_0"}};
    param.Title = texts->GetText("common_popup_error_title");
    param.Message = texts->GetText("common_popup_error_msg_1", texts->GetText("common_popup_error_read_data"));
    const auto popup = PopupManager::Instance()->ShowMessagePopup(param, {}, [retry](int id) { *retry = id == 0; });
    if (popup) co_await Vyxo::Dialog::VyxoDialogSystem::Instance()->WaitHiddenDialog(popup->DialogID);
}

Routine Handle::AskForRetry() {
    loadRetryFlag = false;
    if (!PopupManager::Instance()) co_return;  // the player is on the way to the title already
    const auto retry = std::make_shared<bool>(true);
    co_await LumethLoadUtil::AskForRetry(retry);
    loadRetryFlag = *retry;
    if (loadRetryFlag) co_return;
    GeneralUtility::JumpTitle();
    co_await NextFrame();
}

Routine Handle::LoadBundleAsync() {
    do {
        co_await LoadBundleAsyncSub();
        if (IsError() && !bundleName.empty()) co_await AskForRetry();
        else co_return;
    } while (loadRetryFlag);
}

Routine Handle::LoadAssetAsync(std::string resource_path) {
    if (!bundleData) co_await LoadBundleAsync();
    if (IsError()) co_return;
    do {
        co_await LoadAssetAsyncSub(resource_path);
        if (!IsError()) co_return;
        co_await AskForRetry();
    } while (loadRetryFlag);
}

Routine Handle::LoadSceneAsync(std::string scene_name, LoadMode mode) {
    if (!bundleData) co_await LoadBundleAsync();
    if (!bundleData) co_return;
    do {
        co_await LoadSceneAsyncSub(scene_name, mode);
        if (!IsError()) co_return;
        co_await AskForRetry();
    } while (loadRetryFlag);
}

}  // namespace Ovra::Lumeth::Home::LumethLoadUtil

#include "assets/AssetBundleDownloader.h"

#include <algorithm>
#include <limits>

#include "assets/AssetBundleDownloadProgressBase.h"
#include "engine/core/FrameTime.h"
#include "engine/core/Scenes.h"
#include "engine/data/Files.h"
#include "engine/data/Settings.h"

namespace Ovra {

using AssetBundles::AssetBundleErrorCode;
using Manager = AssetBundles::AssetBundleManager;

namespace {

constexpr std::string_view DefaultProgressPath = "UI/AssetBundleDownloader/AssetBundleDefaultProgress", GroupPath = "UICanvas/AssetBundleDownloaderGroup";

std::string_view BaseName(std::string_view file) {
    file.remove_prefix(file.rfind('/') + 1);
    return file.substr(0, file.rfind('.'));
}

}  // namespace

void AssetBundleDownloader::DownloadAsset::Unload() const {
    if (Asset) Manager::UnloadAssetBundle(Asset, AssetBundles::AssetBundleTag::Downloader);
}

bool AssetBundleDownloader::DownloadResult::IsError() const {
    return std::ranges::any_of(DownloadList, [](const DownloadAsset& asset) { return asset.ErrorCode != 0; });
}

const AssetBundleDownloader::DownloadAsset* AssetBundleDownloader::DownloadResult::operator[](std::string_view iName) const {
    const auto found = std::ranges::find(DownloadList, iName, [](const DownloadAsset& asset) { return BaseName(asset.FileName); });
    return found == DownloadList.end() ? nullptr : &*found;
}

AssetBundleDownloader::~AssetBundleDownloader() {
    if (mProgress) Destroy(mProgress->Host());
}

void AssetBundleDownloader::UseDefaultProgress(SceneObject* iParent) {
    ProgressBlueprintPath = DefaultProgressPath;
    ProgressObjectParent = iParent ? iParent : Scenes::FindObject(GroupPath);
}

void AssetBundleDownloader::AddFile(const std::vector<std::string>& iFileBaseNameList, bool iCasheFlg, AssetBundles::CachePriority iCashePriority,
                                    AssetBundles::AssetBundleTag iTag, std::string_view iExtension) {
    for (const std::string& name : iFileBaseNameList) mFileList.push_back({name + std::string(iExtension), iCasheFlg, iCashePriority, iTag});
}

void AssetBundleDownloader::AddFile(const std::vector<DownloadFileInfo>& iFileInfoList) {
    mFileList.insert(mFileList.end(), iFileInfoList.begin(), iFileInfoList.end());
}

bool AssetBundleDownloader::IsCacheAll() const {
    return std::ranges::all_of(mFileList, [](const DownloadFileInfo& file) { return Manager::IsCached(file.FileName, file.CachePriority); });
}

// From the folder of the bundles that the build has made.
Routine AssetBundleDownloader::Run() {
    const std::string folder = Settings::Text("BundleFolder", Files::Join(Files::BuiltInFolder(), "bundles"));
    for (const DownloadFileInfo& info : mFileList) {
        const auto file = Files::JoinOutside(folder, info.FileName);
        Loading<Bundle> loading;
        if (file) loading = Bundle::OpenInBackground(*file);
        co_await loading;
        Result.DownloadList.push_back({info.FileName, int(loading.Get() ? AssetBundleErrorCode::None : AssetBundleErrorCode::NotFoundError), loading.Get()});
    }
}

}  // namespace Ovra

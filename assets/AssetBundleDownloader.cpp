#include "assets/AssetBundleDownloader.h"

#include <algorithm>

#include "engine/data/Files.h"

namespace Ovra {

bool AssetBundleDownloader::DownloadResult::IsError() const {
    return std::ranges::any_of(DownloadList, [](const DownloadAsset& asset) { return asset.ErrorCode != 0; });
}

AssetBundleDownloader::~AssetBundleDownloader() = default;

void AssetBundleDownloader::AddFile(const std::vector<std::string>& iFileBaseNameList, bool iCasheFlg, AssetBundles::CachePriority iCashePriority,
                                    AssetBundles::AssetBundleTag iTag, std::string_view iExtension) {
    for (const std::string& name : iFileBaseNameList) mFileList.push_back({name + std::string(iExtension), iCasheFlg, iCashePriority, iTag});
}

// From the bundles that the build has put beside the program.
Routine AssetBundleDownloader::Run() {
    using enum AssetBundles::AssetBundleErrorCode;
    for (const DownloadFileInfo& info : mFileList) {
        const auto file = Files::JoinOutside(Files::Join(Files::BuiltInFolder(), "bundles"), info.FileName);
        Loading<Bundle> loading;
        if (file) loading = Bundle::OpenInBackground(*file);
        co_await loading;
        Result.DownloadList.push_back({info.FileName, int(loading.Get() ? None : NotFoundError), loading.Get()});
    }
}

}  // namespace Ovra

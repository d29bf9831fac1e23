#include "assets/AssetBundleDownloader.h"

#include <algorithm>

#include "engine/data/Files.h"

namespace Ovra {

bool AssetBundleDownloader::DownloadResult::IsError() const {
    return std::ranges::any_of(DownloadList, [](const DownloadAsset& asset) { return asset.ErrorCode != 0; });
}

void AssetBundleDownloader::AddFile(const std::vector<std::string>& iFileBaseNameList, bool, AssetBundles::CachePriority,
                                    AssetBundles::AssetBundleTag, std::string_view iExtension) {
    for (const std::string& name : iFileBaseNameList) mFileNames.push_back(name + std::string(iExtension));
}

// From the bundles that the build has put beside the program.
Routine AssetBundleDownloader::Run() {
    using enum AssetBundles::AssetBundleErrorCode;
    for (const std::string& name : mFileNames) {
        const auto file = Files::JoinOutside(Files::Join(Files::BuiltInFolder(), "bundles"), name);
        Loading<Bundle> loading;
        if (file) loading = Bundle::OpenInBackground(*file);
        co_await loading;
        Result.DownloadList.push_back({name, int(loading.Get() ? None : NotFoundError), loading.Get()});
    }
}

}  // namespace Ovra

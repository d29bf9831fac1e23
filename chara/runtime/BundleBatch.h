// Loads bundles for characters by file names. Failures aren't shown to the player.
#pragma once
#include <memory>
#include <string>
#include <vector>

#include "assets/AssetBundleDownloader.h"

namespace Ovra::CharaInternal {

struct BundleBatch {
    // The names may include the file extension.
    static std::unique_ptr<AssetBundleDownloader> Make(const std::vector<std::string>& names, AssetBundles::AssetBundleTag tag, bool showsProgress) {
        auto downloader = std::make_unique<AssetBundleDownloader>(Wanted::Optional);
        if (showsProgress) downloader->UseDefaultProgress();
        downloader->IsProgressTouchOK = true;  // players can go on while idols load
        std::vector<std::string> bases;
        for (const std::string& name : names) bases.push_back(Base(name));
        downloader->AddFile(bases, true, AssetBundles::CachePriority::Low, tag);
        return downloader;
    }
    // Null if the bundle couldn't be loaded.
    static Asset<Bundle> Get(const AssetBundleDownloader& downloader, std::string_view name) {
        const auto* entry = downloader.Result[Base(name)];
        return entry && entry->ErrorCode == 0 ? entry->Asset : nullptr;
    }
    static std::string Base(std::string_view name) {
        if (name.ends_with(Bundle::Extension)) name.remove_suffix(Bundle::Extension.size());
        return std::string(name);
    }
};

}  // namespace Ovra::CharaInternal

/*
 * Turns MessagePack data into a catalogue that other classes share as const, keeping just the
 * entries that pass a check.
 */
#include "assets/AssetBundleInfoList.h"

#include "engine/core/Log.h"
#include "engine/data/Files.h"
#include "engine/data/MessagePack.h"

namespace AssetBundles {

std::shared_ptr<const AssetBundleInfoList> AssetBundleInfoList::LoadFromData(std::string_view iData) {
    auto read = MessagePack::Read<AssetBundleInfoList>(iData);
    if (!read || read->assetbundles.empty()) return nullptr;
    auto list = std::make_shared<AssetBundleInfoList>();
    for (auto& [name, info] : read->assetbundles) {
        // The joined name is tested because it becomes the file's name in the cache: bundle
        // "a.engine3d" with hash "x" is checked as "a.engine3d.x".
        const bool isValid = Files::IsFileName(CacheFileName(name, info.Hash)) && info.Size >= 0;
        if (isValid) list->assetbundles[name] = std::move(info);
        else Log::Warning("The catalogue lists a bundle with an invalid name or size");
    }
    return list;
}

}  // namespace AssetBundles

DESCRIBE(AssetBundles::AssetBundleInfo, FIELDS(Hash, Name, Size))
DESCRIBE(AssetBundles::AssetBundleInfoList, FIELDS(assetbundles))

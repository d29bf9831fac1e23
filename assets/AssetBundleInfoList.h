// The catalogue: every bundle that the content server has.
#pragma once
#include <memory>
#include <string>
#include <string_view>

#include "engine/core/Fields.h"
#include "engine/core/OrderedMap.h"

namespace AssetBundles {

struct AssetBundleInfo {
    RECORD(AssetBundleInfo)
    std::string Hash;  // changes with the bundle's content
    std::string Name;  // path of its file on the server, relative to the base address
    int64_t Size = 0;
};

// What the bundle's file is called in the disk cache.
inline std::string CacheFileName(const std::string& bundleName, const std::string& hash) { return bundleName + "." + hash; }

class AssetBundleInfoList {
public:
    RECORD(AssetBundleInfoList)
    OrderedMap<std::string, AssetBundleInfo> assetbundles;  // by bundle name, which ends in ".engine3d"

    // Reads the catalogue from MessagePack; null if it is damaged or empty. Leaves out invalid entries. Works on any thread.
    static std::shared_ptr<const AssetBundleInfoList> LoadFromData(std::string_view iData);

    const AssetBundleInfo* GetAssetBundleInfo(const std::string& iName) const { return assetbundles.Find(iName); }
};

}  // namespace AssetBundles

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
    std::string Name;  // of its file on the server, below the base address
    int64_t Size = 0;
};

class AssetBundleInfoList {
public:
    RECORD(AssetBundleInfoList)
    OrderedMap<std::string, AssetBundleInfo> assetbundles;  // by bundle name, which ends in ".engine3d"

    // From MessagePack; none when it can't be read or lists nothing. Entries that no file could bear are left out. On any thread.
    static std::shared_ptr<const AssetBundleInfoList> LoadFromData(std::string_view iData);

    const AssetBundleInfo* GetAssetBundleInfo(const std::string& iName) const { return assetbundles.Find(iName); }
};

}  // namespace AssetBundles

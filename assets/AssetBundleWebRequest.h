// Brings one bundle into memory: from the disk cache if an undamaged copy is there, else from the content server.
#pragma once
#include <string>

#include "assets/AssetBundleInfoList.h"
#include "assets/AssetBundleTypes.h"
#include "assets/ContentRequest.h"
#include "engine/data/Bundle.h"

namespace AssetBundles {

class BundleCache;

class AssetBundleWebRequest {
public:
    AssetBundleWebRequest(std::string name, AssetBundleInfo info, CacheType cacheType, CachePriority priority)
        : requestname(std::move(name)), info(std::move(info)), cacheType_(cacheType), priority_(priority) {}

    Routine Run(std::string url, BundleCache* cache);

    float GetProgress() const;
    double Silence() const { return download_.Silence(); }

    const std::string requestname;
    const AssetBundleInfo info;
    Asset<Bundle> assetBundle;  // null until it is loaded, and after an error
    RequestError error;

private:
    Routine Download(std::string url, BundleCache* cache);
    Routine Create(Loading<Bundle> creation);

    const CacheType cacheType_;
    const CachePriority priority_;
    ContentRequest download_;
    Loading<Bundle> creation_;
};

}  // namespace AssetBundles

// Brings the catalogue up to date: asks the server whether the stored one still holds, else downloads it.
#pragma once
#include <memory>

#include "assets/AssetBundleInfoList.h"
#include "assets/AssetBundleTypes.h"
#include "assets/ContentRequest.h"

namespace AssetBundles {

class BundleCache;

class AssetBundleLoadInfoOperation {
public:
    // Without room on the disk the cache's low files go, so that the catalogue can be stored.
    Routine Run(std::string url, BundleCache* cache);
    static void RemoveAssetBundleInfo();  // what is stored

    float GetProgress() const { return request_.answer ? request_.answer.Progress() : 0; }

    std::shared_ptr<const AssetBundleInfoList> catalogue;
    RequestError error;

private:
    Routine CheckUpdate(std::string url);
    Routine Download(std::string url, BundleCache* cache);

    ContentRequest request_;
    bool isNeedUpdate_ = true;
};

}  // namespace AssetBundles

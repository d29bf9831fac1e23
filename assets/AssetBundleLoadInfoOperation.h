// Brings the catalogue up to date: asks the server whether the stored one is current, and downloads a newer one.
#pragma once
#include <memory>

#include "assets/AssetBundleInfoList.h"
#include "assets/AssetBundleTypes.h"
#include "assets/ContentRequest.h"

namespace AssetBundles {

class BundleCache;

class AssetBundleLoadInfoOperation {
public:
    // If the catalogue can't be stored, deletes the bundles cached with low priority and tries again.
    Routine Run(std::string url, BundleCache* cache);
    static void RemoveAssetBundleInfo();  // deletes the stored catalogue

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

// One load of a bundle: whether it has ended, and its result.
//
//   auto load = AssetBundleManager::LoadAssetBundleAsync("hitokoma.engine3d", AssetBundleTag::Default);
//   co_await load;
//   if (!load->IsError()) Use(load->GetAssetBundle());
#pragma once
#include <memory>

#include "assets/AssetBundleTypes.h"
#include "engine/data/Bundle.h"

namespace AssetBundles {

class AssetBundleLoadBundleOperation {
public:
    explicit AssetBundleLoadBundleOperation(std::string name) : assetBundleName_(std::move(name)) {}

    const std::string& GetName() const { return assetBundleName_; }
    bool IsDone() const { return isDone_; }
    bool IsError() const { return bool(downloadingError_); }
    AssetBundleErrorCode GetErrorCode() const { return downloadingError_.type; }
    const RequestError& GetError() const { return downloadingError_; }
    // Null until the load has ended, after an error, and once the bundle has been unloaded.
    Asset<Bundle> GetAssetBundle() const { return assetBundle_; }

private:
    friend class AssetBundleManager;
    void Finish(Asset<Bundle> bundle, RequestError error = {}) {
        assetBundle_ = std::move(bundle);
        downloadingError_ = std::move(error);
        isDone_ = true;
    }

    std::string assetBundleName_;
    Asset<Bundle> assetBundle_;
    RequestError downloadingError_;
    bool isDone_ = false;
};

using AssetBundleLoad = std::shared_ptr<const AssetBundleLoadBundleOperation>;

}  // namespace AssetBundles

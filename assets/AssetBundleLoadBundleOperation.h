// The load of one bundle, as its caller sees it.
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
    explicit AssetBundleLoadBundleOperation(std::string name) : m_AssetBundleName(std::move(name)) {}

    const std::string& GetName() const { return m_AssetBundleName; }
    bool IsDone() const { return isDone_; }
    bool IsError() const { return bool(m_DownloadingError); }
    AssetBundleErrorCode GetErrorCode() const { return m_DownloadingError.type; }
    const RequestError& GetError() const { return m_DownloadingError; }
    // None before the end, after a failure, and once the bundle has been unloaded.
    Asset<Bundle> GetAssetBundle() const { return m_AssetBundle; }

private:
    friend class AssetBundleManager;
    void Finish(Asset<Bundle> bundle, RequestError error = {}) {
        m_AssetBundle = std::move(bundle);
        m_DownloadingError = std::move(error);
        isDone_ = true;
    }

    std::string m_AssetBundleName;
    Asset<Bundle> m_AssetBundle;
    RequestError m_DownloadingError;
    bool isDone_ = false;
};

using AssetBundleLoad = std::shared_ptr<const AssetBundleLoadBundleOperation>;

}  // namespace AssetBundles

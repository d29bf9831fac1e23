// The one way to downloaded content: loads bundles by name, from the disk or the content server, and keeps each as long
// as a tag holds it.
//
//   co_await AssetBundleManager::InitDefaultSettings();
//   auto load = AssetBundleManager::LoadAssetBundleAsync("hitokoma.engine3d", AssetBundleTag::Default);
//   co_await load;
//   if (Asset<Bundle> bundle = load->GetAssetBundle()) ...
//   AssetBundleManager::UnloadAssetBundle("hitokoma.engine3d", AssetBundleTag::Default);
#pragma once
#include <functional>
#include <map>
#include <memory>
#include <set>
#include <string>
#include <string_view>
#include <vector>

#include "assets/AssetBundleInfoList.h"
#include "assets/AssetBundleLoadBundleOperation.h"
#include "assets/AssetBundleTypes.h"
#include "assets/RemoveInfo.h"
#include "engine/core/SceneBehaviour.h"
#include "engine/data/Resources.h"

namespace AssetBundles {

class AssetBundleLoadInfoOperation;
class BundleCache;
struct CacheClearing;

// Its object is made on first use and lives until the program ends.
class AssetBundleManager : public SceneBehaviour {
    COMPONENT(AssetBundleManager, SceneBehaviour)
public:
    // ---- start-up ----

    // What the asset-version call tells of this client.
    struct AssetVersionParam {
        std::string engineVersion, osName, environment;
    };
    static AssetVersionParam GetAssetVersionParam();

    static void SetSourceAssetBundleURL(std::string iURL);  // ends in "/"
    static void SetAssetsInfoName(std::string iName);       // of the catalogue, below that address
    static std::string GetAssetsInfoName();

    // Brings the catalogue up to date and looks through the cache. Everyone awaits it before loading; only the login
    // forces it, to begin anew. Afterwards IsInitError tells how it went.
    static Routine InitDefaultSettings(bool isForce = false);
    static bool IsInitCompleted();
    static bool IsRunningInit();
    static bool IsInitError() { return GetInitErrorCode() != AssetBundleErrorCode::None; }
    static AssetBundleErrorCode GetInitErrorCode();

    // ---- catalogue; safe to ask before there is one ----

    static bool HasAssetBundleName(const std::string& iName) { return GetBundleInfo(iName); }
    static const AssetBundleInfo* GetBundleInfo(const std::string& iName);  // valid until the next forced start-up
    static const AssetBundleInfo* GetBundleInfoByBundlenameWithoutEngine3d(const std::string& iName);
    static int64_t GetFileSize(const std::string& iName);  // 0 when it isn't listed

    // ---- bundles ----

    // Always ends, with the bundle or an error. What nobody waits for any more is only kept on the disk.
    // One that the catalogue has in a newer version by now is loaded anew; who holds the old one goes on with that.
    static AssetBundleLoad LoadAssetBundleAsync(const std::string& iName, AssetBundleTag iTag) {
        return LoadAssetBundleAsync(iName, CacheType::Save, CachePriority::Low, iTag);
    }
    static AssetBundleLoad LoadAssetBundleAsync(const std::string& iName, CachePriority iPriority, AssetBundleTag iTag) {
        return LoadAssetBundleAsync(iName, CacheType::Save, iPriority, iTag);
    }
    static AssetBundleLoad LoadAssetBundleAsync(const std::string& iName, CacheType iCacheType, CachePriority iPriority, AssetBundleTag iTag);

    // What was taken from a bundle outlives it. Those still on their way are not affected.
    static void UnloadAssetBundle(const std::string& iName, AssetBundleTag iTag);
    static void UnloadAssetBundle(const Bundle* iBundle, AssetBundleTag iTag);
    static void UnloadAssetBundleTag(AssetBundleTag iTag);

    static Asset<Bundle> GetLoadedAssetBundle(const std::string& iName);
    static float GetHTTPRequestProgress(const std::string& iName);  // 0..1; -1 when it isn't on its way
    // Its download has stalled: whoever can do without it stops waiting.
    static bool HasStalled(const std::string& iName);
    // What is on its way, the catalogue first, then what has failed and wasn't asked for again.
    struct RequestInfo {
        std::string name;
        float progress = 0;
        bool isFailed = false;
    };
    static std::vector<RequestInfo> GetRequestInfo();

    // From a bundle by the last part of the path, or built in by all of it.
    template <class T> static Asset<T> GetResource(const Asset<Bundle>& iBundle, std::string_view iPath) {
        return iBundle ? iBundle->Get<T>(GetResourceName(iPath)) : Resources::Get<T>(iPath);
    }
    template <class T> static Loading<T> GetResourceAsync(const Asset<Bundle>& iBundle, std::string_view iPath) {
        return iBundle ? iBundle->GetInBackground<T>(GetResourceName(iPath)) : Resources::GetInBackground<T>(iPath);
    }
    static std::string_view GetResourceName(std::string_view iPath) { return iPath.substr(iPath.rfind('/') + 1); }

    // ---- the cache on the disk ----

    static bool IsCached(const std::string& iName, CachePriority iPriority);
    // False when it isn't listed, is loaded or on its way.
    static bool RemoveCacheFile(const std::string& iName, CachePriority iPriority);
    struct StorageSize {
        int64_t free = 0;               // on the volume
        int64_t low = -1, high = -1;    // used by the cache; -1 without a catalogue
    };
    static StorageSize GetStorageSize();
    // Waits for downloads that somebody wants, unloads what is cached and deletes it: the low files, for High all.
    static Routine CleanCache(CachePriority iPriority, std::function<void(const RemoveInfo&)> iCallback = {});
    static Routine CleanAllCacheSystem();  // and the catalogue

    AssetBundleManager();
    ~AssetBundleManager() override;

private:
    struct RequestWWWData;
    struct LoadedAssetBundle {
        Asset<Bundle> m_AssetBundle;
        std::vector<AssetBundleTag> m_Tags;
        std::string hash;  // of the content that it came with
    };

    static AssetBundleManager& Get();
    static bool IsComing(const std::string& name);
    Routine StartUp();
    Routine Load(std::shared_ptr<RequestWWWData> request);
    Routine Clean(CachePriority priority, std::shared_ptr<CacheClearing> clearing);
    template <class F> static void Release(AssetBundleTag tag, F&& concerns);
    void Unload(std::map<std::string, LoadedAssetBundle>::iterator loaded);

    static inline Ref<AssetBundleManager> instance_;

    std::string baseUrl_, assetsInfoName_;
    std::optional<RoutineHandle> runningInit_;
    bool isInitCompleted_ = false;
    AssetBundleErrorCode assetError_ = AssetBundleErrorCode::None;
    std::unique_ptr<AssetBundleLoadInfoOperation> infoLoad_;
    std::shared_ptr<const AssetBundleInfoList> assetInfo_;
    std::unique_ptr<BundleCache> cache_;
    std::map<std::string, std::shared_ptr<RequestWWWData>> downloadingWWWs_;
    std::set<std::string> downloadingErrors_;
    std::map<std::string, LoadedAssetBundle> loadedAssetBundles_;
};

}  // namespace AssetBundles

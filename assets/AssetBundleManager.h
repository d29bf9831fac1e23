// Loads bundles by name, from the disk cache or the content server, and keeps each loaded while a tag holds it.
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
#include "engine/data/Files.h"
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

    // What the asset-version call tells the server about this client.
    struct AssetVersionParam {
        std::string engineVersion, osName, environment;
    };
    static AssetVersionParam GetAssetVersionParam();

    static void SetSourceAssetBundleURL(std::string iURL);  // ends in "/"
    static void SetAssetsInfoName(std::string iName);       // the catalogue's path, relative to that URL
    static std::string GetAssetsInfoName();

    // Brings the catalogue up to date and lists the cached files. Await it before loading bundles: it does the work only once,
    // unless it is forced, as by each login. Afterwards IsInitError tells whether it failed.
    static Routine InitDefaultSettings(bool isForce = false);
    static bool IsInitCompleted();
    static bool IsRunningInit();
    static bool IsInitError() { return GetInitErrorCode() != AssetBundleErrorCode::None; }
    static AssetBundleErrorCode GetInitErrorCode();

    // ---- catalogue; before it is loaded, these find nothing ----

    static bool HasAssetBundleName(const std::string& iName) { return GetBundleInfo(iName); }
    static const AssetBundleInfo* GetBundleInfo(const std::string& iName);  // valid until the next forced start-up
    static const AssetBundleInfo* GetBundleInfoByBundlenameWithoutEngine3d(const std::string& iName);
    static int64_t GetFileSize(const std::string& iName);  // 0 when it isn't listed

    // ---- bundles ----

    // The load always ends, with the bundle or an error. If all callers have dropped their loads by then, the bundle isn't kept in memory.
    // If the loaded version isn't the one in the catalogue, the catalogue's version is loaded; holders of the old one keep it.
    static AssetBundleLoad LoadAssetBundleAsync(const std::string& iName, AssetBundleTag iTag) {
        return LoadAssetBundleAsync(iName, CacheType::Save, CachePriority::Low, iTag);
    }
    static AssetBundleLoad LoadAssetBundleAsync(const std::string& iName, CachePriority iPriority, AssetBundleTag iTag) {
        return LoadAssetBundleAsync(iName, CacheType::Save, iPriority, iTag);
    }
    static AssetBundleLoad LoadAssetBundleAsync(const std::string& iName, CacheType iCacheType, CachePriority iPriority, AssetBundleTag iTag);

    // Assets taken from the bundle stay valid. Bundles that are still loading are not affected.
    static void UnloadAssetBundle(const std::string& iName, AssetBundleTag iTag);
    static void UnloadAssetBundle(const Bundle* iBundle, AssetBundleTag iTag);
    static void UnloadAssetBundleTag(AssetBundleTag iTag);

    static Asset<Bundle> GetLoadedAssetBundle(const std::string& iName);
    static float GetHTTPRequestProgress(const std::string& iName);  // 0 to 1; -1 if the bundle isn't loading
    // True when the download has stalled. Callers who can do without the bundle then stop waiting.
    static bool HasStalled(const std::string& iName);
    // The running loads, the catalogue first, then the failed ones that weren't requested again.
    struct RequestInfo {
        std::string name;
        float progress = 0;
        bool isFailed = false;
    };
    static std::vector<RequestInfo> GetRequestInfo();

    // Finds an asset in the bundle by the last part of the path. Without a bundle, finds it in the built-in content by the whole path.
    template <class T> static Asset<T> GetResource(const Asset<Bundle>& iBundle, std::string_view iPath) {
        return iBundle ? iBundle->Get<T>(GetResourceName(iPath)) : Resources::Get<T>(iPath);
    }
    template <class T> static Loading<T> GetResourceAsync(const Asset<Bundle>& iBundle, std::string_view iPath) {
        return iBundle ? iBundle->GetInBackground<T>(GetResourceName(iPath)) : Resources::GetInBackground<T>(iPath);
    }
    static std::string_view GetResourceName(std::string_view iPath) { return Files::NameOf(iPath); }

    // ---- the cache on the disk ----

    static bool IsCached(const std::string& iName, CachePriority iPriority);
    // False if the bundle isn't in the catalogue, or is loaded or loading: then nothing is deleted.
    static bool RemoveCacheFile(const std::string& iName, CachePriority iPriority);
    struct StorageSize {
        int64_t free = 0;             // bytes free on the volume
        int64_t low = -1, high = -1;  // bytes of the cached files with this priority; -1 without a catalogue
    };
    static StorageSize GetStorageSize();
    // Waits for the loads that callers await, then unloads cached bundles and deletes their files. Low: those of low priority. High: all.
    static Routine CleanCache(CachePriority iPriority, std::function<void(const RemoveInfo&)> iCallback = {});
    static Routine CleanAllCacheSystem();  // deletes all cached files and the stored catalogue

    AssetBundleManager();
    ~AssetBundleManager() override;

private:
    struct RequestWWWData;
    struct LoadedAssetBundle {
        Asset<Bundle> m_AssetBundle;
        std::vector<AssetBundleTag> m_Tags;
        std::string hash;  // the catalogue's hash of the loaded version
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

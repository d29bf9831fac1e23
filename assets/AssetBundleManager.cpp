/*
 * Hands out bundles by name and tracks them from request to unloading. StartUp fetches the
 * catalogue, without which new loads end in an error. LoadAssetBundleAsync then answers from
 * loadedAssetBundles_, joins a running request in downloadingWWWs_, or starts Load, which finishes
 * the waiting operations and keeps the bundle under their tags. Release removes tags and calls
 * Unload when the last is gone. The cache's ledger locks a bundle's file from the start of its
 * request until the request fails, ends without callers, or the bundle is unloaded.
 */
#include "assets/AssetBundleManager.h"

#include <algorithm>

#include "assets/AssetBundleLoadInfoOperation.h"
#include "assets/AssetBundleWebRequest.h"
#include "assets/BundleCache.h"
#include "assets/Utility.h"
#include "engine/core/Log.h"
#include "engine/core/SceneObject.h"
#include "engine/data/Files.h"
#include "engine/data/Settings.h"
#include "engine/device/DeviceInfo.h"

namespace AssetBundles {

// One running request for a bundle, shared by the callers that ask for it meanwhile. Both the map
// and the Load routine own it, so it outlives its removal from the map.
struct AssetBundleManager::RequestWWWData {
    struct Waiting {
        std::shared_ptr<AssetBundleLoadBundleOperation> load;
        AssetBundleTag tag;
    };
    AssetBundleWebRequest req;
    std::vector<Waiting> waiting;
};

AssetBundleManager::AssetBundleManager()
    : baseUrl_(Settings::Text("ContentRoot")), assetsInfoName_("catalogue"), cache_(std::make_unique<BundleCache>(Files::PersistentFolder())) {}
AssetBundleManager::~AssetBundleManager() = default;

AssetBundleManager& AssetBundleManager::Get() {
    if (!instance_) {
        SceneObject* object = SceneObject::Create("AssetBundleManager");
        object->Keep();
        instance_ = object->Add<AssetBundleManager>();
    }
    return *instance_;
}

// ---- start-up ----

AssetBundleManager::AssetVersionParam AssetBundleManager::GetAssetVersionParam() {
    const std::string& engine = DeviceInfo::Get().engineVersion;
    // Cuts off the last part: "2.5.1" becomes "2.5". Without a dot the result is empty.
    const size_t last = engine.rfind('.');
    return {last == engine.npos ? "" : engine.substr(0, last), Utility::GetPlatformName(), "production"};
}

void AssetBundleManager::SetSourceAssetBundleURL(std::string iURL) { Get().baseUrl_ = std::move(iURL); }
void AssetBundleManager::SetAssetsInfoName(std::string iName) { Get().assetsInfoName_ = std::move(iName); }
std::string AssetBundleManager::GetAssetsInfoName() { return Get().assetsInfoName_; }

bool AssetBundleManager::IsInitCompleted() { return instance_ && instance_->isInitCompleted_; }
bool AssetBundleManager::IsRunningInit() { return instance_ && instance_->runningInit_ && instance_->runningInit_->IsRunning(); }
AssetBundleErrorCode AssetBundleManager::GetInitErrorCode() { return instance_ ? instance_->assetError_ : AssetBundleErrorCode::None; }

// The start-up runs on the manager, so it continues when the screen that requested it is closed.
Routine AssetBundleManager::InitDefaultSettings(bool isForce) {
    AssetBundleManager& manager = Get();
    if (isForce || !manager.runningInit_) {
        // StartUp replaces infoLoad_, which the old run still refers to, so that run is stopped
        // first.
        if (manager.runningInit_) manager.runningInit_->Stop();
        manager.runningInit_ = manager.StartRoutine(manager.StartUp());
    }
    while (IsRunningInit()) co_await *instance_->runningInit_;  // another start-up may have replaced it
}

Routine AssetBundleManager::StartUp() {
    // During a forced start-up, assetInfo_ keeps the former catalogue, so loads can go on until
    // the new one is set or the update fails.
    isInitCompleted_ = false;
    infoLoad_ = std::make_unique<AssetBundleLoadInfoOperation>();
    const AssetBundleLoadInfoOperation& load = *infoLoad_;
    co_await infoLoad_->Run(baseUrl_ + assetsInfoName_, cache_.get());
    assetError_ = load.error.type;
    if (load.error) {
        Log::Warning("The bundle catalogue: " + load.error.ToString());
        assetInfo_ = nullptr;
        co_return;
    }
    co_await cache_->InitCacheSystem(load.catalogue);
    assetInfo_ = load.catalogue;  // set only after the cache has received the same catalogue
    isInitCompleted_ = true;
    // Not awaited: the start-up counts as done while this continues.
    StartRoutine(cache_->RemoveVoidFiles());
}

// ---- catalogue ----

const AssetBundleInfo* AssetBundleManager::GetBundleInfo(const std::string& iName) {
    return instance_ && instance_->assetInfo_ ? instance_->assetInfo_->GetAssetBundleInfo(iName) : nullptr;
}

const AssetBundleInfo* AssetBundleManager::GetBundleInfoByBundlenameWithoutEngine3d(const std::string& iName) {
    return GetBundleInfo(iName + std::string(Bundle::Extension));
}

int64_t AssetBundleManager::GetFileSize(const std::string& iName) {
    const AssetBundleInfo* info = GetBundleInfo(iName);
    return info ? info->Size : 0;
}

// ---- bundles ----

AssetBundleLoad AssetBundleManager::LoadAssetBundleAsync(const std::string& iName, CacheType iCacheType, CachePriority iPriority,
                                                         AssetBundleTag iTag) {
    AssetBundleManager& manager = Get();
    auto operation = std::make_shared<AssetBundleLoadBundleOperation>(iName);
    const AssetBundleInfo* info = GetBundleInfo(iName);
    auto loaded = manager.loadedAssetBundles_.find(iName);
    // A different hash means that the catalogue now has another version. The entry is erased
    // without Unload, which would close the bundle under those who still use it. Without a
    // catalogue there is nothing to compare, and the loaded version is served.
    if (loaded != manager.loadedAssetBundles_.end() && info && info->Hash != loaded->second.hash) {
        manager.loadedAssetBundles_.erase(loaded);
        loaded = manager.loadedAssetBundles_.end();
    }
    if (loaded != manager.loadedAssetBundles_.end()) {
        std::vector<AssetBundleTag>& tags = loaded->second.m_Tags;
        if (std::ranges::find(tags, iTag) == tags.end()) tags.push_back(iTag);
        operation->Finish(loaded->second.m_AssetBundle);
    } else if (const auto coming = manager.downloadingWWWs_.find(iName); coming != manager.downloadingWWWs_.end()) {
        // Only the operation and the tag are added: the cache type and priority of the first
        // caller stay in force.
        coming->second->waiting.push_back({operation, iTag});
    } else if (iName.empty() || !manager.assetInfo_) {
        operation->Finish(nullptr, {AssetBundleErrorCode::RequestError, iName.empty() ? "no name" : "no catalogue yet"});
    } else if (info) {
        const auto request = std::make_shared<RequestWWWData>(AssetBundleWebRequest(iName, *info, iCacheType, iPriority),
                                                              std::vector{RequestWWWData::Waiting{operation, iTag}});
        manager.downloadingWWWs_[iName] = request;
        manager.downloadingErrors_.erase(iName);
        manager.cache_->ledger.LockCacheFile(iName);
        manager.StartRoutine(manager.Load(request));
    } else {
        Log::Once(Log::Level::Warning, "The catalogue doesn't list the bundle \"" + iName + "\"");
        manager.downloadingErrors_.insert(iName);
        operation->Finish(nullptr, {AssetBundleErrorCode::NotFoundError, iName});
    }
    return operation;
}

// Runs one request to its end and gives its result to the waiting operations. The request is
// passed by value, because the erase below drops the map's ownership while `req` is still used.
Routine AssetBundleManager::Load(std::shared_ptr<RequestWWWData> request) {
    AssetBundleWebRequest& req = request->req;
    try {
        co_await req.Run(baseUrl_ + req.info.Name, cache_.get());
    } catch (const std::exception& raised) {
        // An exception becomes an error here so that the steps below still run; otherwise the
        // waiting loads would never end and the name would stay in downloadingWWWs_.
        req.error = {AssetBundleErrorCode::AssetBundleBroken, raised.what()};
    }
    downloadingWWWs_.erase(req.requestname);
    std::vector<AssetBundleTag> tags;
    for (const auto& [load, tag] : request->waiting) {
        // The waiting list owns one reference itself, so a count above 1 means that a caller still
        // holds the load. With two held loads under Default and a dropped one under Live2D, tags
        // ends as {Default}.
        const bool isAwaited = load.use_count() > 1;
        if (isAwaited && std::ranges::find(tags, tag) == tags.end()) tags.push_back(tag);
        load->Finish(req.assetBundle, req.error);
    }
    if (req.error) {
        Log::Warning("The bundle \"" + req.requestname + "\": " + req.error.ToString());
        downloadingErrors_.insert(req.requestname);
    }
    // A kept bundle keeps the lock from LoadAssetBundleAsync until Unload. After an error or
    // without a remaining caller nothing is kept, so the lock is lifted at once.
    if (req.error || tags.empty()) cache_->ledger.UnlockCacheFile(req.requestname);
    else loadedAssetBundles_[req.requestname] = {req.assetBundle, std::move(tags), req.info.Hash};
}

// Removes a tag from the bundles that `concerns` selects. Bundles without tags are unloaded.
template <class F>
void AssetBundleManager::Release(AssetBundleTag tag, F&& concerns) {
    if (!instance_) return;
    auto& all = instance_->loadedAssetBundles_;
    for (auto loaded = all.begin(); loaded != all.end();) {
        // Unload erases the entry and so invalidates its iterator; the next one has to be taken
        // beforehand.
        const auto next = std::next(loaded);
        std::vector<AssetBundleTag>& tags = loaded->second.m_Tags;
        // erase returns how many tags it removed, so a bundle is unloaded only when this call took
        // its last tag. With {Default, Live2D}, releasing Default leaves Live2D; releasing Default
        // again removes 0 and changes nothing. Tags aren't counted: two loads under Default end
        // with one release.
        if (concerns(loaded->first, loaded->second.m_AssetBundle) && std::erase(tags, tag) && tags.empty()) instance_->Unload(loaded);
        loaded = next;
    }
}

void AssetBundleManager::Unload(std::map<std::string, LoadedAssetBundle>::iterator loaded) {
    // The pointer can be null, as Load tests only the request's error before it stores the bundle.
    if (loaded->second.m_AssetBundle) loaded->second.m_AssetBundle->Close();
    cache_->ledger.UnlockCacheFile(loaded->first);
    loadedAssetBundles_.erase(loaded);
}

void AssetBundleManager::UnloadAssetBundle(const std::string& iName, AssetBundleTag iTag) {
    Release(iTag, [&](const std::string& name, const Asset<Bundle>&) { return name == iName; });
}
// Compares addresses, so a version that another has replaced in the map matches nothing, whereas
// its name would match the new one.
void AssetBundleManager::UnloadAssetBundle(const Bundle* iBundle, AssetBundleTag iTag) {
    Release(iTag, [&](const std::string&, const Asset<Bundle>& bundle) { return bundle == iBundle; });
}
void AssetBundleManager::UnloadAssetBundleTag(AssetBundleTag iTag) {
    Release(iTag, [](const std::string&, const Asset<Bundle>&) { return true; });
}

Asset<Bundle> AssetBundleManager::GetLoadedAssetBundle(const std::string& iName) {
    if (!instance_) return nullptr;
    const auto loaded = instance_->loadedAssetBundles_.find(iName);
    return loaded == instance_->loadedAssetBundles_.end() ? nullptr : loaded->second.m_AssetBundle;
}

bool AssetBundleManager::IsComing(const std::string& iName) { return instance_ && instance_->downloadingWWWs_.contains(iName); }
float AssetBundleManager::GetHTTPRequestProgress(const std::string& iName) {
    return IsComing(iName) ? instance_->downloadingWWWs_[iName]->req.GetProgress() : -1;
}

bool AssetBundleManager::HasStalled(const std::string& iName) {
    constexpr double Patience = 5, OnLostLine = 1;  // seconds without data after which a download counts as stalled
    if (!IsComing(iName)) return false;
    auto& all = instance_->downloadingWWWs_;
    const auto stalled = std::ranges::count_if(all, [](const auto& one) { return one.second->req.Silence() > Patience; });
    // Example: two downloads silent for 6 seconds and SilenceOfAll at 5.5 mean a lost line, so one
    // silent for 2 seconds counts as stalled. With a single download silent for so long, the limit
    // stays at 5.
    const bool isLineLost = ContentRequest::SilenceOfAll() > Patience && stalled > 1;  // if only one has stalled, its file may be the cause
    return all[iName]->req.Silence() > (isLineLost ? OnLostLine : Patience);
}

std::vector<AssetBundleManager::RequestInfo> AssetBundleManager::GetRequestInfo() {
    std::vector<RequestInfo> all;
    if (!instance_) return all;
    if (IsRunningInit()) all.push_back({instance_->baseUrl_ + instance_->assetsInfoName_, instance_->infoLoad_->GetProgress()});
    for (const auto& [name, request] : instance_->downloadingWWWs_) all.push_back({name, request->req.GetProgress()});
    for (const std::string& name : instance_->downloadingErrors_) all.push_back({name, 1, true});
    return all;
}

// ---- the cache on the disk ----

bool AssetBundleManager::IsCached(const std::string& iName, CachePriority iPriority) {
    return HasAssetBundleName(iName) && instance_->cache_->IsCached(iName, iPriority);
}

bool AssetBundleManager::RemoveCacheFile(const std::string& iName, CachePriority iPriority) {
    if (!HasAssetBundleName(iName) || instance_->cache_->ledger.IsLocked(iName)) return false;
    instance_->cache_->Delete(iName, iPriority);
    return true;
}

AssetBundleManager::StorageSize AssetBundleManager::GetStorageSize() {
    StorageSize size{.free = Utility::GetFreePersistentDataSize()};
    if (instance_ && instance_->assetInfo_) {
        size.low = instance_->cache_->ledger.GetCacheFileSize(CachePriority::Low);
        size.high = instance_->cache_->ledger.GetCacheFileSize(CachePriority::High);
    }
    return size;
}

Routine AssetBundleManager::CleanCache(CachePriority iPriority, std::function<void(const RemoveInfo&)> iCallback) {
    const auto clearing = std::make_shared<CacheClearing>();
    // Clean runs on the manager, so it goes on if the caller's routine is stopped. It shares
    // `clearing` with the loop below, which reads the counts once a frame and ends after iCallback
    // has had the final report.
    const RoutineHandle run = Get().StartRoutine(Get().Clean(iPriority, clearing));
    for (RemoveInfo info; !info.isDone;) {
        co_await NextFrame();
        info = {run.IsDone(), clearing->failed > 0, clearing->total, clearing->removed};
        if (iCallback) iCallback(info);
    }
}

Routine AssetBundleManager::Clean(CachePriority priority, std::shared_ptr<CacheClearing> clearing) {
    const auto isAwaited = [](const auto& coming) {
        return std::ranges::any_of(coming.second->waiting, [](const auto& one) { return one.load.use_count() > 1; });
    };
    // Abandoned downloads don't hold this up: an operation that only the waiting list owns has a
    // count of 1.
    co_await Until([&] { return std::ranges::none_of(downloadingWWWs_, isAwaited); });
    for (auto loaded = loadedAssetBundles_.begin(); loaded != loadedAssetBundles_.end();) {
        const auto next = std::next(loaded);
        const bool isHigh = priority == CachePriority::High && cache_->IsCached(loaded->first, CachePriority::High);
        // Unloading closes the bundle and lifts its lock before RemoveCache deletes files. A
        // bundle that the cache doesn't report under the chosen priority, such as one that was
        // never stored, stays loaded.
        if (isHigh || cache_->IsCached(loaded->first, CachePriority::Low)) Unload(loaded);
        loaded = next;
    }
    co_await cache_->RemoveCache(priority, clearing);
}

Routine AssetBundleManager::CleanAllCacheSystem() {
    // With the ETag file gone, the next start-up skips the HEAD request and downloads the
    // catalogue in full. The one in memory stays in use until then.
    AssetBundleLoadInfoOperation::RemoveAssetBundleInfo();
    co_await CleanCache(CachePriority::High);
}

}  // namespace AssetBundles

DESCRIBE(AssetBundles::AssetBundleManager)

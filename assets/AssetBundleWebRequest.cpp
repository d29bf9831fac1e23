#include "assets/AssetBundleWebRequest.h"

#include "assets/BundleCache.h"

namespace AssetBundles {

Routine AssetBundleWebRequest::Run(std::string url, BundleCache* cache) {
    if (const std::string file = cache->Use(requestname, priority_); !file.empty()) co_await Create(Bundle::OpenInBackground(file));
    if (assetBundle) co_return;
    cache->Delete(requestname, priority_);  // the cached file is incomplete or damaged, if there is one
    creation_ = {};
    co_await Download(std::move(url), cache);
    if (error || assetBundle) co_return;
    cache->Delete(requestname, priority_);
    error = {AssetBundleErrorCode::AssetBundleBroken, "AssetBundleが壊れている可能性[" + requestname + "]"};
}

Routine AssetBundleWebRequest::Download(std::string url, BundleCache* cache) {
    co_await download_.Send(std::move(url));
    if (!download_.IsFine()) {
        error = {AssetBundleErrorCode::HTTPError, download_.Failure()};
        co_return;
    }
    std::string data = download_.answer.TakeData();
    if (data.empty()) {
        error = {AssetBundleErrorCode::AssetBundleBroken, "ダウンロードしたデータが空です"};
        co_return;
    }
    if (cacheType_ == CacheType::DontSave) {
        co_await Create(Bundle::FromBytesInBackground(std::move(data)));
        co_return;
    }
    const BundleCache::SaveResult saved = co_await cache->SaveFile(requestname, priority_, info.Hash, std::move(data));
    if (saved.path.empty())
        error = {AssetBundleErrorCode::StorageError, (saved.hadRoom ? "" : "容量不足: ") + ("ファイル保存失敗[" + requestname + "]")};
    else co_await Create(Bundle::OpenInBackground(saved.path));
}

Routine AssetBundleWebRequest::Create(Loading<Bundle> creation) {
    creation_ = creation;
    co_await creation_;
    assetBundle = creation_.Get();
}

float AssetBundleWebRequest::GetProgress() const {
    if (error || assetBundle) return 1;
    const float download = download_.answer ? download_.answer.Progress() : 0, creation = creation_ ? creation_.Progress() : 0;
    if (cacheType_ == CacheType::DontSave) return creation_ ? creation : download;
    return creation_ ? 0.8f + 0.2f * creation : 0.8f * download;
}

}  // namespace AssetBundles

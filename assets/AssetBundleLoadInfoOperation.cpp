/*
 * Keeps the catalogue in the persistent folder, beside a file with its ETag and checksum, to avoid
 * needless downloads. Run first sends a HEAD request through CheckUpdate and, if the stored copy
 * is current, reads it on a worker. If that copy is outdated or fails its checksum, Download
 * fetches, parses and stores a new one. Callers have to look at `error` before they use
 * `catalogue`.
 */
#include "assets/AssetBundleLoadInfoOperation.h"

#include "assets/BundleCache.h"
#include "engine/core/Workers.h"
#include "engine/data/Files.h"
#include "engine/link/Codecs.h"

namespace AssetBundles {
namespace {

std::string CatalogueFile() { return Files::Join(Files::PersistentFolder(), "e821415207bf0601ed040cb438d526c478a22873"); }
std::string EtagFile() { return Files::Join(Files::PersistentFolder(), "45e9e3ebfec8aac484f8c7855160355825cd390f"); }

// The catalogue's checksum, stored in the line below the ETag. It detects a file that was damaged on the disk.
std::string DigestLine(std::string_view catalogue) { return "\n" + Codecs::ToHex(Codecs::Md5(catalogue)); }

std::shared_ptr<const AssetBundleInfoList> ReadStored() {
    const std::string data = Files::Read(CatalogueFile()).value_or("");
    // A missing ETag file reads as empty text, which can't end with the digest, so it gives null
    // like a damaged catalogue; Run then downloads.
    return Files::Read(EtagFile()).value_or("").ends_with(DigestLine(data)) ? AssetBundleInfoList::LoadFromData(data) : nullptr;
}

}  // namespace

void AssetBundleLoadInfoOperation::RemoveAssetBundleInfo() {
    Files::Delete(CatalogueFile());
    Files::Delete(EtagFile());
}

Routine AssetBundleLoadInfoOperation::Run(std::string url, BundleCache* cache) {
    co_await CheckUpdate(url);
    if (error) co_return;
    if (!isNeedUpdate_) {
        const auto stored = Workers::Run(ReadStored);
        co_await stored;
        catalogue = stored.Get();
    }
    if (!catalogue) co_await Download(std::move(url), cache);
}

Routine AssetBundleLoadInfoOperation::CheckUpdate(std::string url) {
    std::string etag = Files::Read(EtagFile()).value_or("");
    // Keeps the text before the line break, so "abc\n9f" gives "abc". Without a break, find
    // returns npos and the length stays.
    etag.resize(std::min(etag.find('\n'), etag.size()));
    if (etag.empty() || !Files::Exists(CatalogueFile())) co_return;
    HttpHeaders headers;
    headers.Add("If-None-Match", etag);
    co_await request_.Send(std::move(url), ContentRequest::Method::Head, std::move(headers));
    if (!request_.IsAnswered()) co_return;  // if the error lasts, the download that follows reports it
    const int status = request_.answer.Status();
    // Some servers answer 200 instead of 304, so an unchanged ETag also counts as current.
    isNeedUpdate_ = status != 304 && !(status == 200 && request_.answer.Header("ETag") == etag);
    if (status >= 400) error = {AssetBundleErrorCode::HTTPError, request_.Failure()};
}

Routine AssetBundleLoadInfoOperation::Download(std::string url, BundleCache* cache) {
    request_ = {};
    co_await request_.Send(std::move(url));
    if (!request_.IsFine()) {
        error = {AssetBundleErrorCode::HTTPError, request_.Failure()};
        co_return;
    }
    const auto data = std::make_shared<const std::string>(request_.answer.TakeData());
    const auto read = Workers::Run([data] { return AssetBundleInfoList::LoadFromData(*data); });
    co_await read;
    catalogue = read.Get();
    if (!catalogue) {
        error = {AssetBundleErrorCode::AssetBundleBroken, "the catalogue can't be read"};
        co_return;
    }
    const auto save = [data, etag = request_.answer.Header("ETag")] {
        // The digest goes last: if this second write fails, the old digest doesn't match the new
        // catalogue, and ReadStored rejects the pair.
        return Files::Replace(CatalogueFile(), *data) && Files::Replace(EtagFile(), etag + DigestLine(*data));
    };
    auto saved = Workers::Run(save);
    co_await saved;
    if (!saved.Get()) {
        co_await cache->RemoveCache(CachePriority::Low, std::make_shared<CacheClearing>());
        saved = Workers::Run(save);
        co_await saved;
    }
    // `catalogue` stays set here, but StartUp goes by `error` and treats the start-up as failed.
    if (!saved.Get()) error = {AssetBundleErrorCode::StorageError, "the catalogue can't be stored"};
}

}  // namespace AssetBundles

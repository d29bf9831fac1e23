#include "assets/BundleCache.h"

#include <algorithm>

#include "engine/core/DateTime.h"
#include "engine/core/Workers.h"
#include "engine/data/Files.h"

namespace AssetBundles {
namespace {

constexpr double MeasureSeconds = 3;  // how long a measurement of the free disk space stays valid
constexpr CachePriority Priorities[] = {CachePriority::Low, CachePriority::High};

constexpr int Alone = -1;

// Marks the cache's files as in use while a task runs.
class Turn {
public:
    explicit Turn(int& busy, int with) : busy_(busy), with_(with) { busy_ += with_; }
    Turn(const Turn&) = delete;
    ~Turn() { busy_ -= with_; }

private:
    int& busy_;
    const int with_;
};

struct Found {
    std::vector<CacheLedger::Entry> entries[2];
    std::vector<std::string> others;
};

// Files are named as in CacheFileName.
void LookThrough(const std::string& folder, const AssetBundleInfoList& catalogue, std::vector<CacheLedger::Entry>& entries,
                 std::vector<std::string>& others) {
    std::vector<std::pair<DateTime, CacheLedger::Entry>> found;
    std::vector<std::string> paths = Files::List(folder);
    found.reserve(paths.size());
    for (std::string& path : paths) {
        const size_t name = path.rfind('/') + 1, point = path.rfind('.');
        const AssetBundleInfo* info = point == path.npos || point < name ? nullptr : catalogue.GetAssetBundleInfo(path.substr(name, point - name));
        if (info && std::string_view(path).substr(point + 1) == info->Hash)
            found.push_back({Files::LastWrite(path), {path.substr(name, point - name), info->Hash, info->Size}});
        else others.push_back(std::move(path));
    }
    std::ranges::sort(found, {}, &std::pair<DateTime, CacheLedger::Entry>::first);
    for (auto& [time, entry] : found) entries.push_back(std::move(entry));
}

}  // namespace

std::string BundleCache::FolderOf(CachePriority priority) const {
    return Files::Join(folder_, priority == CachePriority::Low ? CacheLow : CacheHigh);
}

std::string BundleCache::PathOf(const CacheLedger::Entry& entry, CachePriority priority) const {
    return Files::Join(FolderOf(priority), CacheFileName(entry.name, entry.hash));
}

Routine BundleCache::InitCacheSystem(std::shared_ptr<const AssetBundleInfoList> iCatalogue) {
    co_await Until([this] { return busy_ == 0; });
    const Turn turn(busy_, Alone);
    const auto scan = Workers::Run([catalogue = iCatalogue, low = FolderOf(CachePriority::Low), high = FolderOf(CachePriority::High)] {
        Found found;
        LookThrough(low, *catalogue, found.entries[0], found.others);
        LookThrough(high, *catalogue, found.entries[1], found.others);
        return found;
    });
    co_await scan;
    Found& found = scan.Get();
    for (int i = 0; i < 2; ++i) ledger.Fill(Priorities[i], std::move(found.entries[i]));
    voidList_ = std::move(found.others);
    catalogue_ = std::move(iCatalogue);
}

Routine BundleCache::RemoveVoidFiles() {
    co_await Until([this] { return busy_ == 0; });
    const Turn turn(busy_, Alone);
    co_await Workers::Run([files = std::exchange(voidList_, {})] {
        for (const std::string& file : files) Files::Delete(file);
    });
}

std::string BundleCache::Use(std::string_view iName, CachePriority iPriority) {
    const CacheLedger::Entry* entry = ledger.Find(iName, iPriority);
    if (!entry) return {};
    std::string path = PathOf(*entry, iPriority);
    if (Files::Size(path) != entry->size) return {};
    Files::SetLastWrite(path, DateTime::UtcNow());  // the next start sorts the files by this time
    ledger.Touch(iName, iPriority);
    return path;
}

void BundleCache::Delete(std::string_view iName, CachePriority iPriority) {
    const CacheLedger::Entry* entry = ledger.Find(iName, iPriority);
    if (!entry) return;
    Files::Delete(PathOf(*entry, iPriority));
    ledger.Remove(iName, iPriority);
}

RoutineOf<BundleCache::SaveResult> BundleCache::SaveFile(std::string iName, CachePriority iPriority, std::string iHash, std::string iData) {
    co_await Until([this] { return busy_ != Alone; });
    const Turn turn(busy_, 1);
    if (!sinceMeasure_.IsRunning() || sinceMeasure_.ElapsedSeconds() > MeasureSeconds) {
        ledger.SetStorageFree(Files::FreeBytes(folder_));
        sinceMeasure_.Restart();
    }
    const auto reservation = ledger.ReserveFileWrite(int64_t(iData.size()));
    if (!reservation) co_return SaveResult{.hadRoom = false};
    for (const CacheLedger::Entry& entry : reservation->evicted) Files::Delete(PathOf(entry, CachePriority::Low));
    CacheLedger::Entry entry{std::move(iName), std::move(iHash), reservation->size};
    std::string path = PathOf(entry, iPriority);
    const auto write = Workers::Run(
        [folder = FolderOf(iPriority), path, data = std::move(iData)] { return Files::CreateFolder(folder) && Files::ReplaceQuickly(path, data); });
    co_await write;
    // The catalogue may have been replaced meanwhile.
    const AssetBundleInfo* info = catalogue_ ? catalogue_->GetAssetBundleInfo(entry.name) : nullptr;
    if (write.Get() && info && info->Hash == entry.hash) ledger.CompleteFileWrite(*reservation, iPriority, std::move(entry));
    else ledger.ErrorWriteFile(*reservation);
    co_return SaveResult{write.Get() ? std::move(path) : ""};
}

Routine BundleCache::RemoveCache(CachePriority iPriority, std::shared_ptr<CacheClearing> oClearing) {
    co_await Until([this] { return busy_ == 0; });
    const Turn turn(busy_, Alone);
    std::vector<std::string> folders;
    for (const CachePriority priority : Priorities)
        if (priority <= iPriority) {
            ledger.Fill(priority, {});
            folders.push_back(FolderOf(priority));
        }
    co_await Workers::Run([folders = std::move(folders), clearing = std::move(oClearing)] {
        std::vector<std::string> files;
        for (const std::string& folder : folders)
            for (std::string& file : Files::List(folder)) files.push_back(std::move(file));
        clearing->total = int(files.size());
        for (const std::string& file : files) ++(Files::Delete(file) ? clearing->removed : clearing->failed);
    });
}

}  // namespace AssetBundles

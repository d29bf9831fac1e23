// The disk cache of downloaded bundles. Call its functions on the main thread. Worker threads write files, and scan or clear
// the folders: several writes can run at once, but a scan or a clearing runs alone.
#pragma once
#include <atomic>
#include <memory>
#include <string>
#include <vector>

#include "assets/AssetBundleInfoList.h"
#include "assets/CacheLedger.h"
#include "engine/core/Routine.h"
#include "engine/core/Stopwatch.h"

namespace AssetBundles {

struct CacheClearing {  // numbers of files
    std::atomic<int> total{0}, removed{0}, failed{0};
};

class BundleCache {
public:
    static constexpr std::string_view CacheLow = "Cache00", CacheHigh = "Cache05";

    explicit BundleCache(std::string folder, int64_t limit = CacheLedger::MaxSize) : ledger(limit), folder_(std::move(folder)) {}

    CacheLedger ledger;

    // Lists the cached files that belong to this catalogue. RemoveVoidFiles deletes the others.
    Routine InitCacheSystem(std::shared_ptr<const AssetBundleInfoList> iCatalogue);
    Routine RemoveVoidFiles();

    bool IsCached(std::string_view iName, CachePriority iPriority) const { return ledger.Find(iName, iPriority); }
    // Returns the path of a cached bundle and marks it as most recently used. "" if the bundle isn't cached or its file is incomplete.
    std::string Use(std::string_view iName, CachePriority iPriority);
    void Delete(std::string_view iName, CachePriority iPriority);

    struct SaveResult {
        std::string path;  // "" if the file could not be written
        bool hadRoom = true;
    };
    RoutineOf<SaveResult> SaveFile(std::string iName, CachePriority iPriority, std::string iHash, std::string iData);

    // Low: deletes all files of the folder for low priority. High: those of both folders.
    Routine RemoveCache(CachePriority iPriority, std::shared_ptr<CacheClearing> oClearing);

private:
    std::string FolderOf(CachePriority priority) const;
    std::string PathOf(const CacheLedger::Entry& entry, CachePriority priority) const;

    std::string folder_;
    std::shared_ptr<const AssetBundleInfoList> catalogue_;
    std::vector<std::string> voidList_;
    Stopwatch sinceMeasure_;
    int busy_ = 0;  // number of running writes; -1 while a worker scans the folders or deletes files
};

}  // namespace AssetBundles

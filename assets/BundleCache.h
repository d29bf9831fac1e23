// Downloaded bundles on the disk: finds them again at the start, writes new ones, makes room and clears. Other threads
// work on the files, writers side by side, all else alone; everything here is for the main thread.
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

struct CacheClearing {  // how many files
    std::atomic<int> total{0}, removed{0}, failed{0};
};

class BundleCache {
public:
    static constexpr std::string_view CacheLow = "Cache00", CacheHigh = "Cache05";

    explicit BundleCache(std::string folder, int64_t limit = CacheLedger::CachMaxSize) : ledger(limit), folder_(std::move(folder)) {}

    CacheLedger ledger;

    // Takes in what the folders hold of this catalogue. The rest is void: RemoveVoidFiles deletes it.
    Routine InitCacheSystem(std::shared_ptr<const AssetBundleInfoList> iCatalogue);
    Routine RemoveVoidFiles();

    bool IsCached(std::string_view iName, CachePriority iPriority) const { return ledger.Find(iName, iPriority); }
    // The file of a cached bundle, which becomes the newest; "" when it isn't cached or is cut.
    std::string Use(std::string_view iName, CachePriority iPriority);
    void Delete(std::string_view iName, CachePriority iPriority);

    struct SaveResult {
        std::string path;     // "" when it could not be written
        bool hadRoom = true;
    };
    RoutineOf<SaveResult> SaveFile(std::string iName, CachePriority iPriority, std::string iHash, std::string iData);

    // The low folder, for High both.
    Routine RemoveCache(CachePriority iPriority, std::shared_ptr<CacheClearing> oClearing);

private:
    std::string FolderOf(CachePriority priority) const;
    std::string PathOf(const CacheLedger::Entry& entry, CachePriority priority) const;

    std::string folder_;
    std::shared_ptr<const AssetBundleInfoList> catalogue_;
    std::vector<std::string> voidList_;
    Stopwatch sinceMeasure_;
    int busy_ = 0;  // writers at work on the files, or Alone
};

}  // namespace AssetBundles

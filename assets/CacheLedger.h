// The list of the disk cache: which bundles are in its two folders, oldest first, and which must be deleted to make room.
// It doesn't access the files: BundleCache does.
#pragma once
#include <list>
#include <optional>
#include <string>
#include <string_view>
#include <unordered_map>
#include <unordered_set>
#include <vector>

#include "assets/AssetBundleTypes.h"

namespace AssetBundles {

class CacheLedger {
public:
    static constexpr int64_t MaxSize = int64_t(4) << 30;  // bytes of both folders together

    struct Entry {
        std::string name, hash;
        int64_t size = 0;
    };
    // Disk space reserved for one write, until CompleteFileWrite or ErrorWriteFile is called.
    struct Reservation {
        int64_t size = 0;
        int64_t surplus = 0;         // bytes freed beyond that; other writes can't use them until this one has ended
        std::vector<Entry> evicted;  // their files are to be deleted before the write
    };

    explicit CacheLedger(int64_t limit = MaxSize) : limit_(limit) {}

    void Fill(CachePriority iPriority, std::vector<Entry> oldestFirst);
    void SetStorageFree(int64_t bytes) { storageFree_ = bytes; }

    const Entry* Find(std::string_view iName, CachePriority iPriority) const;  // null if it isn't cached
    void Touch(std::string_view iName, CachePriority iPriority);               // makes it the newest
    void Remove(std::string_view iName, CachePriority iPriority);

    // A locked bundle is in use: it is never evicted. Fill keeps the locks.
    void LockCacheFile(const std::string& iName) { locks_.insert(iName); }
    void UnlockCacheFile(const std::string& iName) { locks_.erase(iName); }
    bool IsLocked(const std::string& iName) const { return locks_.contains(iName); }

    // Returns nothing if there is no room even after evicting all unlocked bundles of low priority.
    std::optional<Reservation> ReserveFileWrite(int64_t iSize);
    void CompleteFileWrite(const Reservation& iReservation, CachePriority iPriority, Entry iEntry);
    void ErrorWriteFile(const Reservation& iReservation);

    int64_t GetCacheFileSize(CachePriority iPriority) const { return Of(iPriority).total; }
    int64_t GetCacheFileSizeTotal() const { return low_.total + high_.total; }
    int64_t GetWritingSize() const { return sizeWriting_; }
    const std::list<Entry>& Entries(CachePriority iPriority) const { return Of(iPriority).entries; }

private:
    struct Folder {
        std::list<Entry> entries;
        std::unordered_map<std::string_view, std::list<Entry>::iterator> places;  // by name; the keys point into the entries
        int64_t total = 0;
        void Add(Entry entry);
        Entry Take(std::list<Entry>::iterator place);
    };
    Folder& Of(CachePriority priority) { return priority == CachePriority::Low ? low_ : high_; }
    const Folder& Of(CachePriority priority) const { return const_cast<CacheLedger*>(this)->Of(priority); }
    int64_t Room() const;
    void Release(const Reservation& reservation);

    const int64_t limit_;
    Folder low_, high_;
    std::unordered_set<std::string> locks_;
    int64_t storageFree_ = 0;  // bytes free on the volume: the last measurement, adjusted by later writes and evictions
    int64_t sizeWriting_ = 0;
};

}  // namespace AssetBundles

/*
 * Tests the bookkeeping of the cache, which decides what to evict before a file is written. A
 * write first reserves its space and is later reported as complete or failed; until then its size
 * and surplus count as used. Two tests follow small examples by hand. The third runs random
 * operations on the ledger and on plain maps, and compares both after each step.
 */
#include "assets/CacheLedger.h"

#include <algorithm>
#include <deque>
#include <map>
#include <random>
#include <set>

using namespace AssetBundles;

namespace {

constexpr int64_t Limit = 1000;

// Lists the names from the oldest to the most recently used, which is also the order of eviction.
std::string Names(const CacheLedger& ledger, CachePriority priority) {
    std::string names;
    for (const auto& entry : ledger.Entries(priority)) names += entry.name + " ";
    return names;
}

CacheLedger::Entry Named(const std::string& name, int64_t size) { return {name, "hash", size}; }

}  // namespace

TEST(CacheLedger, TheOldestThatNobodyUsesGoFirst) {
    CacheLedger ledger(Limit);
    ledger.SetStorageFree(10'000);
    ledger.Fill(CachePriority::High, {Named("h", 300)});
    ledger.Fill(CachePriority::Low, {Named("a", 100), Named("b", 100), Named("c", 100), Named("d", 100)});
    ledger.LockCacheFile("b");
    ledger.Touch("a", CachePriority::Low);

    EXPECT_TRUE(ledger.ReserveFileWrite(299)->evicted.empty());  // fits: 300 bytes are free, and one must stay free
    // The 299 bytes above are still reserved, so 1 byte is free. The oldest file, b, is locked,
    // and a was touched, so c goes first. That makes 101 bytes, too few for 150, so d goes as
    // well: 201 - 150 leaves 51.
    const auto reservation = ledger.ReserveFileWrite(150);
    ASSERT_TRUE(reservation);
    EXPECT_EQ(Names(ledger, CachePriority::Low), "b a ");
    EXPECT_EQ(reservation->surplus, 51);
    // All space that a write has freed stays reserved until the write is complete. Another write must free other space.
    EXPECT_EQ(ledger.ReserveFileWrite(1)->evicted[0].name, "a");
    // What is left is b, which is locked, and h, whose high priority protects it. The reservation
    // fails, and a failed one removes nothing.
    EXPECT_FALSE(ledger.ReserveFileWrite(100));
    EXPECT_EQ(Names(ledger, CachePriority::Low) + Names(ledger, CachePriority::High), "b h ");
}

TEST(CacheLedger, AFullDiskMakesRoomToo) {
    CacheLedger ledger(Limit);
    ledger.Fill(CachePriority::Low, {Named("a", 100), Named("b", 100)});
    ledger.SetStorageFree(50);
    // The limit of 1000 is far away here, but the disk has just 50 bytes left. Evicting one file
    // gives 150, enough for 120.
    EXPECT_EQ(ledger.ReserveFileWrite(120)->evicted.size(), 1u);
}

// Random operations, compared with the simplest possible implementation.
TEST(CacheLedger, TheBooksStayRight) {
    // The fixed seed repeats the same operations on every run, so the step number in a failure can
    // be reproduced.
    std::mt19937 random(5);
    const auto pick = [&](int count) { return int(random() % count); };
    CacheLedger ledger(Limit);
    ledger.SetStorageFree(1'000'000'000);
    // The model: index 0 holds the files of low priority, index 1 those of high priority. The same
    // name may be in both.
    std::map<std::string, int64_t> files[2];
    std::set<std::string> locked;
    std::deque<std::pair<CacheLedger::Reservation, std::string>> writes;
    int64_t held = 0;
    constexpr CachePriority priorities[] = {CachePriority::Low, CachePriority::High};
    for (int step = 0; step < 100'000; ++step) {
        const int which = pick(8) == 0;
        const CachePriority priority = priorities[which];
        // Sixty names with up to 119 bytes each don't fit into the limit together, so evictions
        // are frequent.
        const std::string name = "b" + std::to_string(pick(60));
        switch (pick(7)) {
            case 0:
            case 1:
                if (auto reservation = ledger.ReserveFileWrite(pick(120))) {
                    for (const auto& entry : reservation->evicted) {
                        ASSERT_FALSE(locked.contains(entry.name));
                        // Evicted files must be known to the model and of low priority, and none
                        // may be evicted twice.
                        ASSERT_EQ(files[0].erase(entry.name), 1u);
                    }
                    held += reservation->size + reservation->surplus;
                    writes.emplace_back(std::move(*reservation), name);
                }
                break;
            case 2:
                if (writes.empty()) break;
                held -= writes.front().first.size + writes.front().first.surplus;
                // Three of four writes succeed. A finished write replaces a file of the same name
                // and priority, and a failed one just gives its space back.
                if (pick(4)) {
                    const int64_t size = files[which][writes.front().second] = writes.front().first.size;
                    ledger.CompleteFileWrite(writes.front().first, priority, Named(writes.front().second, size));
                } else ledger.ErrorWriteFile(writes.front().first);
                writes.pop_front();
                break;
            case 3: ledger.Touch(name, priority); break;
            case 4:
                if (pick(3)) break;
                ledger.Remove(name, priority);
                files[which].erase(name);
                break;
            case 5:
                // At most six names are locked at a time, so locks alone can't fill the cache.
                if (locked.size() > 5) break;
                ledger.LockCacheFile(name);
                locked.insert(name);
                break;
            case 6:
                ledger.UnlockCacheFile(name);
                locked.erase(name);
                break;
        }
        for (int i = 0; i < 2; ++i) {
            std::map<std::string, int64_t> listed;
            int64_t total = 0;
            for (const auto& entry : ledger.Entries(priorities[i])) listed[entry.name] = entry.size, total += entry.size;
            ASSERT_EQ(listed, files[i]) << step;
            ASSERT_EQ(ledger.GetCacheFileSize(priorities[i]), total);
        }
        ASSERT_EQ(ledger.GetWritingSize(), held);
        // The limit covers the space of unfinished writes too, not just the files that exist.
        ASSERT_LE(ledger.GetCacheFileSizeTotal() + held, Limit);
    }
}

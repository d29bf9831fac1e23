// A cache of 20,000 bundles. The game scans it at each start; during play, it adds, uses and deletes single bundles.
#include "assets/BundleCache.h"

#include <benchmark/benchmark.h>

#include "engine/data/Files.h"

using namespace AssetBundles;

constexpr int Files20k = 20'000;

static std::string NameOf(int i) { return "character_model_" + std::to_string(i) + ".engine3d"; }

static void Scan(benchmark::State& state) {
    const std::string folder = Files::Join(Files::TemporaryFolder(), "bench-cache"), low = Files::Join(folder, BundleCache::CacheLow);
    Files::CreateFolder(low);
    const auto catalogue = std::make_shared<AssetBundleInfoList>();
    for (int i = 0; i < Files20k; ++i) {
        const std::string hash = "0123456789abcdef0123456789abcdef";
        catalogue->assetbundles[NameOf(i)] = {hash, NameOf(i), 0};
        const std::string file = Files::Join(low, NameOf(i) + "." + hash);
        if (FILE* made = fopen(file.c_str(), "w")) fclose(made);
    }
    for (auto _ : state) {
        BundleCache cache(folder);
        cache.InitCacheSystem(catalogue).RunToEnd();
        if (cache.ledger.Entries(CachePriority::Low).size() != Files20k) state.SkipWithError("files are missing");
    }
    Files::Delete(folder);
}
BENCHMARK(Scan)->Unit(benchmark::kMillisecond)->UseRealTime();

// Adds a bundle and uses another. To make room, the oldest bundle that isn't in use is deleted.
static void EvictAndTouch(benchmark::State& state) {
    CacheLedger ledger(int64_t(Files20k) * 100);
    ledger.SetStorageFree(int64_t(1) << 40);
    std::vector<CacheLedger::Entry> entries;
    for (int i = 0; i < Files20k; ++i) entries.push_back({NameOf(i), "hash", 100});
    ledger.Fill(CachePriority::Low, std::move(entries));
    for (int i = 0; i < 100; ++i) ledger.LockCacheFile(NameOf(i));  // in use, so they can't be deleted, though they are the oldest
    int next = Files20k;
    for (auto _ : state) {
        const auto reservation = ledger.ReserveFileWrite(99);
        ledger.CompleteFileWrite(*reservation, CachePriority::Low, {NameOf(next), "hash", 99});
        ledger.SetStorageFree(int64_t(1) << 40);
        ledger.Touch(NameOf(next++ - Files20k / 2), CachePriority::Low);
    }
}
BENCHMARK(EvictAndTouch)->Unit(benchmark::kMicrosecond);

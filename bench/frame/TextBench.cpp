// The cost of loading a table of 50,000 texts, and of finding one.
#include <benchmark/benchmark.h>

#include "engine/core/FrameLoop.h"
#include "engine/data/AssetStore.h"
#include "frame/data/TableCipher.h"
#include "frame/data/TextManager.h"
#include "tests/support/Content.h"

namespace {

constexpr int Count = 50'000;

// 7919 shares no factor with 50,000, so the numbers below Count give 50,000 different keys in
// scattered order: Key(1) ends in 7919, Key(7) in 5433.
std::string Key(int number) { return "screen_of_some_length_" + std::to_string(number * 7919 % Count); }

void UseTexts() {
    std::string table;
    // Entries are joined by "|", and "^" parts a key from its text. The number at the end makes
    // each text different.
    for (int i = 0; i < Count; ++i) table += (i ? "|" : "") + Key(i) + "^A text of the usual length, with a {0} and a break\n" + std::to_string(i);
    UseContent({{"TextAsset/jp/BI_jp.gtx", Ovra::TableCipher::Encrypt(table)}});
}

void Load(benchmark::State& state) {
    UseTexts();
    for (auto _ : state) {
        Ovra::TextManager* manager = SceneObject::Create("texts")->Add<Ovra::TextManager>();
        manager->Initialize();
        // Without this check, a load that failed would pass for a very fast one.
        if (!manager->IsRegistTextKey(Key(1))) state.SkipWithError("nothing was loaded");
        DestroyNow(manager->Host());
    }
}
BENCHMARK(Load)->Unit(benchmark::kMillisecond);

void LookUp(benchmark::State& state) {
    UseTexts();
    Ovra::TextManager* manager = SceneObject::Create("texts")->Add<Ovra::TextManager>();
    manager->Initialize();
    std::vector<std::string> keys;
    // Builds 7143 keys ahead of the loop, so that making strings is not timed with the look-ups.
    for (int i = 0; i < Count; i += 7) keys.push_back(Key(i));
    size_t next = 0;
    for (auto _ : state) {
        benchmark::DoNotOptimize(manager->GetText(keys[next]));
        if (++next == keys.size()) next = 0;
    }
    DestroyNow(manager->Host());
}
BENCHMARK(LookUp);

}  // namespace

/*
 * Reads the needs of some entries on worker threads, one job for each need whose kind allows it,
 * and hands each result to the main thread. When the last job has arrived, or when somebody waits,
 * Finish reads the entries themselves there and sets the result.
 */
#include "engine/data/StoreLoading.h"

#include "engine/core/Workers.h"
#include "engine/data/StoreReader.h"

void StoreLoading::Start() {
    std::vector<std::pair<AssetStore*, size_t>> needs;
    for (size_t entry : entries) store->CollectNeeds(entry, needs);
    std::erase_if(needs, [](auto& need) { return !AssetKind::Of(need.first->Entries()[need.second].path).onAnyThread; });
    // The extra one is the arrival posted at the end of Start. It lets the work finish even
    // without needs; with three needs, each arrival adds 0.25.
    left_ = total_ = needs.size() + 1;
    for (auto [source, entry] : needs) {
        Workers::Run([self = shared_from_this(), source = source->shared_from_this(), entry = entry]() mutable {
            StoreReader reader(*source, entry, false);
            AssetStore::Item item;
            try {
                item.whole = AssetKind::Of(reader.Path()).read(reader);
                item.parts = reader.Parts();
            } catch (const std::exception& error) {
                reader.Fault(error.what());
            }
            // The asset moves to the main thread, which will also destroy it.
            MainQueue::Post([self = std::move(self), source = std::move(source), entry, item = std::move(item)]() mutable {
                // The entry may have been read in the meantime, for example by Finish. The asset
                // already in use then stays.
                if (!source->items_[entry].isRead) source->Keep(entry, std::move(item));
                self->Arrive();
            });
        });
    }
    MainQueue::Post([self = shared_from_this()] { self->Arrive(); });
}

void StoreLoading::Arrive() {
    progress = float(total_ - --left_) / float(total_);
    if (!left_) Finish();
}

void StoreLoading::Finish() {
    // After an early Wait, the remaining jobs still arrive, and the last one calls this again.
    if (isDone) return;
    for (size_t entry : entries) {
        const AssetStore::Item& item = store->Read(entry);
        result = item.whole;
    }
    if (!name.empty()) result = store->Get(name, type, by);
    isDone = true;
    pending_.reset();
}

// Reads assets on background threads. At the end, the main thread reads the assets that only it can read, all in one call.
#pragma once
#include "engine/core/MainQueue.h"
#include "engine/data/AssetStore.h"

class StoreLoading : public LoadingWork, public std::enable_shared_from_this<StoreLoading> {
public:
    std::shared_ptr<AssetStore> store;
    std::vector<size_t> entries;
    std::string name;
    const ClassInfo* type;
    AssetStore::By by;

    void Start();
    void Wait() override { Finish(); }

private:
    void Arrive();
    void Finish();

    size_t total_ = 0, left_ = 0;
    std::optional<MainQueue::Pending> pending_{std::in_place};
};

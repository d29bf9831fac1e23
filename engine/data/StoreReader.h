// The AssetReader for bundles and for the built-in content.
#pragma once
#include "engine/data/AssetStore.h"

class StoreReader : public AssetReader {
public:
    StoreReader(AssetStore& store, size_t entry, bool isMainThread = true);

    JsonValue Json() override;
    // On a worker this is false: Publish does nothing there, so the asset must be complete when it
    // is handed over.
    bool CanFinishLater() const override { return isMainThread_; }
    Asset<Object> Get(std::string_view path, const ClassInfo& type, const JsonValue& place) override;
    AssetReader* Open(std::string_view path, const ClassInfo& type, const JsonValue& place) override;
    void Fault(std::string_view what, const JsonValue& place = {}) override;
    void Publish(const Asset<Object>& unfinished) override;

private:
    AssetStore& store_;
    size_t entry_;
    bool isMainThread_;
    // Owns the readers that Open has returned. Their addresses stay the same when the vector
    // grows, and callers must not delete them.
    std::vector<std::unique_ptr<StoreReader>> opened_;
};

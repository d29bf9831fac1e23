/*
 * Gives the code that builds an asset the text of its entry and access to the assets that it
 * refers to, which are searched in the entry's own store first and then in the built-in content.
 * On the main thread it works with the store's items; on a worker it parses the bytes itself and
 * refuses references. Problems are logged with the store, path and line.
 */
#include "engine/data/StoreReader.h"

#include "engine/core/Log.h"

StoreReader::StoreReader(AssetStore& store, size_t entry, bool isMainThread) : store_(store), entry_(entry), isMainThread_(isMainThread) {
    path_ = store.Entries()[entry].path;
    description_ = store.Entries()[entry].description;
    bytes_ = store.Bytes(entry);
    keeper_ = store.keeper_;
}

JsonValue StoreReader::Json() {
    try {
        return isMainThread_ ? store_.Text(entry_) : JsonValue::Parse(bytes_);
    } catch (const JsonError& error) {
        // A syntax error becomes a logged fault and an empty value, for which builders test with
        // Exists().
        Fault(error.what());
        return {};
    }
}

Asset<Object> StoreReader::Get(std::string_view path, const ClassInfo& type, const JsonValue& place) {
    if (path.empty()) return nullptr;
    // On a worker, StoreLoading catches this and logs it as a fault of the asset.
    if (!isMainThread_) throw std::logic_error(path_ + " leads to others, so it can't be read on any thread");
    Asset<Object> found = store_.Get(path, &type, AssetStore::By::WholePath);
    if (!found && &store_ != &AssetStore::BuiltIn()) found = AssetStore::BuiltIn().Get(path, &type, AssetStore::By::WholePath);
    if (!found) Fault("there is no " + std::string(type.ShortName()) + " \"" + std::string(path) + "\"", place);
    return found;
}

AssetReader* StoreReader::Open(std::string_view path, const ClassInfo& type, const JsonValue& place) {
    for (AssetStore* store : {&store_, &AssetStore::BuiltIn()})
        if (size_t entry = store->Find(path, &type, AssetStore::By::WholePath); entry != AssetStore::None)
            return opened_.emplace_back(std::make_unique<StoreReader>(*store, entry)).get();
    Fault("there is no " + std::string(type.ShortName()) + " \"" + std::string(path) + "\"", place);
    return nullptr;
}

void StoreReader::Fault(std::string_view what, const JsonValue& place) {
    std::string line = place.Exists() ? ":" + std::to_string(place.Line()) : "";
    Log::Warning(store_.Name() + ", " + path_ + line + ": " + std::string(what));
}

void StoreReader::Publish(const Asset<Object>& unfinished) {
    // On a worker the store's item stays untouched; the main thread puts the finished asset there.
    if (isMainThread_) store_.items_[entry_].whole = unfinished;
}

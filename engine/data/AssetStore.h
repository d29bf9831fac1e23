// The contents of one packed file, and the assets that have been read from it. Bundle and Resources use it.
#pragma once
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

#include "engine/data/AssetKinds.h"
#include "engine/data/Loading.h"

class AssetStore : public std::enable_shared_from_this<AssetStore> {
public:
    static constexpr uint32_t Version = 1;  // of the file's format: files of other versions aren't read, and the packer replaces them

    // What the file's index says of one asset.
    struct Entry {
        RECORD(Entry)
        std::string path;
        std::string type;                // the class of the asset
        std::string description;         // see AssetReader
        std::vector<std::string> parts;  // names of the asset's parts, in order
        std::vector<std::string> needs;  // paths of the assets to which it refers
        uint64_t stamp = 0;              // shows the packer whether a built-in asset has changed; 0 in bundles
        uint64_t offset = 0, length = 0;
    };
    struct Index {
        RECORD(Index)
        std::string name;
        std::vector<Entry> entries;
    };

    enum class Check { Index, Contents };
    // Null when the file is missing or damaged. Downloaded files need Check::Contents.
    static std::shared_ptr<AssetStore> Open(const std::string& path, Check check);
    static std::shared_ptr<AssetStore> FromBytes(std::string bytes);
    // Returns the whole file. Fills in the offsets and lengths of the index's entries, and types that are missing there.
    static std::string Pack(Index index, const std::vector<std::string_view>& contents);
    // The same, written piece by piece. With hasSums off, the contents have no checksum, so Open must not check them.
    static void Pack(Index index, const std::vector<std::string_view>& contents, bool hasSums, const std::function<void(std::string_view)>& write);

    // A store without contents, in which assets can only be looked up.
    static std::shared_ptr<AssetStore> ForIndex(Index index);

    static void UseLayers(std::string_view text);  // sets the names of all layers: {"render": [names], "sorting": [names]}

    static AssetStore& BuiltIn();
    static void SetBuiltIn(std::shared_ptr<AssetStore> store);

    const std::string& Name() const { return index_.name; }
    const std::vector<Entry>& Entries() const { return index_.entries; }
    std::string_view Bytes(size_t entry) const { return contents_.substr(index_.entries[entry].offset, index_.entries[entry].length); }
    // For other threads: the bytes stay valid as long as this exists.
    struct HeldBytes {
        std::shared_ptr<const void> keeper;
        std::string_view bytes;
    };
    HeldBytes Hold(size_t entry) const { return {keeper_, Bytes(entry)}; }

    static constexpr size_t None = SIZE_MAX;
    enum class By { WholePath, LastPartToo };
    // An exact match is preferred to one that ignores case. The ending may be missing. Without a type, any asset fits.
    size_t Find(std::string_view name, const ClassInfo* type, By by) const;
    bool Gives(size_t entry, const ClassInfo& type) const;  // whether the asset or its parts are of that type

    Asset<Object> Get(std::string_view name, const ClassInfo* type, By by);  // the name may be "path#part", too
    std::vector<Asset<Object>> GetAll(size_t entry, const ClassInfo* type);  // the asset if it is of that type, else its parts of that type
    std::shared_ptr<LoadingWork> Begin(std::vector<size_t> entries, std::string name, const ClassInfo* type, By by);

    std::unique_ptr<AssetReader> Reader(size_t entry);
    JsonValue Text(size_t entry);        // the asset's bytes as JSON; raises a JsonError if they aren't valid
    bool DropUnused(bool keepsRecords);  // frees assets that nobody holds, except .record files if keepsRecords; returns whether it freed any
    void DropAll();

    // The living assets that were read from any store, and their parts.
    static std::vector<Object*> AllRead();

private:
    friend class StoreReader;
    friend class StoreLoading;
    struct Item {
        Asset<Object> whole;
        std::vector<Asset<Object>> parts;
        JsonValue text;
        bool isRead = false;
    };

    AssetStore() = default;
    bool ReadIndex(Check check);
    void NameEntries();
    const Item& Read(size_t entry);
    void Keep(size_t entry, Item item);
    void CollectNeeds(size_t entry, std::vector<std::pair<AssetStore*, size_t>>& all);

    std::shared_ptr<const void> keeper_;  // keeps the file's memory
    std::string_view file_, contents_;
    Index index_;
    std::vector<Item> items_;
    std::unordered_multimap<std::string, uint32_t> byName_;  // entries by whole path and by its last part, in lower case, without ending
};

// The contents of one packed file and what has been read from it. Bundle and Resources stand on it.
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
    // What the file's index says of one asset.
    struct Entry {
        RECORD(Entry)
        std::string path;
        std::string type;                // the class of what it gives
        std::string description;         // see AssetReader
        std::vector<std::string> parts;  // by name, in order
        std::vector<std::string> needs;  // paths of what it leads to
        uint64_t stamp = 0;              // another one when the content has changed; the packer's note
        uint64_t offset = 0, length = 0;
    };
    struct Index {
        RECORD(Index)
        std::string name;
        std::vector<Entry> entries;
    };

    // None when the file is cut or altered. The contents of files that came from outside are checked too.
    static std::shared_ptr<AssetStore> Open(const std::string& path, bool checksContents);
    static std::shared_ptr<AssetStore> FromBytes(std::string bytes);
    // The whole file. Offsets, lengths and, where they are empty, types are filled in.
    static std::string Pack(Index index, const std::vector<std::string_view>& contents);
    // The same piece by piece. Without sums it is for Open without checks only.
    static void Pack(Index index, const std::vector<std::string_view>& contents, bool hasSums,
                     const std::function<void(std::string_view)>& write);

    // Without contents: for look-ups alone.
    static std::shared_ptr<AssetStore> ForIndex(Index index);

    static void UseLayers(std::string_view text);  // {"render": [names], "sorting": [names]}

    static AssetStore& BuiltIn();
    static void SetBuiltIn(std::shared_ptr<AssetStore> store);

    const std::string& Name() const { return index_.name; }
    const std::vector<Entry>& Entries() const { return index_.entries; }
    std::string_view Bytes(size_t entry) const { return contents_.substr(index_.entries[entry].offset, index_.entries[entry].length); }
    // For other threads: good as long as it is held.
    struct HeldBytes {
        std::shared_ptr<const void> keeper;
        std::string_view bytes;
    };
    HeldBytes Hold(size_t entry) const { return {keeper_, Bytes(entry)}; }

    static constexpr size_t None = SIZE_MAX;
    enum class By { WholePath, LastPartToo };
    // Without a type: whatever bears the name. Exactly, else ignoring case; with the ending or without.
    size_t Find(std::string_view name, const ClassInfo* type, By by) const;
    bool Gives(size_t entry, const ClassInfo& type) const;  // as the whole or as its parts

    Asset<Object> Get(std::string_view name, const ClassInfo* type, By by);  // "path#part" too
    std::vector<Asset<Object>> GetAll(size_t entry, const ClassInfo* type);  // the whole, else the parts of that type
    std::shared_ptr<LoadingWork> Begin(std::vector<size_t> entries, std::string name, const ClassInfo* type, By by);

    std::unique_ptr<AssetReader> Reader(size_t entry);
    JsonValue Text(size_t entry);  // as JSON; raises a JsonError
    bool DropUnused(bool keepsRecords);  // whether anything went
    void DropAll();

    // Everything that was read from any store and lives.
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
    bool ReadIndex(bool checksContents);
    void NameEntries();
    const Item& Read(size_t entry);
    void Keep(size_t entry, Item item);
    void CollectNeeds(size_t entry, std::vector<std::pair<AssetStore*, size_t>>& all);

    std::shared_ptr<const void> keeper_;  // of the file's memory
    std::string_view file_, contents_;
    Index index_;
    std::vector<Item> items_;
    std::unordered_multimap<std::string, uint32_t> byName_;  // small letters, no ending; whole paths and last parts
};

/*
 * Writes packed asset files, reads them back, and makes objects from their entries on demand. Pack
 * lays out a header, an index and padded contents; ReadIndex checks that layout for Open and
 * FromBytes, and fills the table of names that Find searches. Get goes from Find to Read, which
 * runs the reading function of the asset's kind and has Keep store the result until DropUnused or
 * DropAll lets it go. Items, the built-in store and the list of known objects are used without a
 * lock.
 */
#include "engine/data/AssetStore.h"

#include <fcntl.h>
#include <sys/mman.h>
#include <sys/stat.h>
#include <unistd.h>
#include <zlib.h>

#include "engine/core/Log.h"
#include "engine/data/Files.h"
#include "engine/data/MessagePack.h"
#include "engine/data/StoreLoading.h"
#include "engine/data/StoreReader.h"
#include "engine/draw/Layers.h"

DESCRIBE(AssetStore::Entry, FIELDS(path, type, description, parts, needs, stamp, offset, length))
DESCRIBE(AssetStore::Index, FIELDS(name, entries))

namespace {

// Copied to and from the file byte for byte, so the order and sizes of the members are part of the
// format.
struct Header {
    char magic[4] = {'E', 'N', '3', 'D'};
    uint32_t version = AssetStore::Version;
    // contentsSum covers all that follows the index, including the padding, so the index can be
    // checked without reading the contents.
    uint32_t indexSize = 0, indexSum = 0, contentsSum = 0;
    uint32_t unused = 0;
};
constexpr size_t Alignment = 16;
static_assert(sizeof(Header) % 8 == 0);
size_t Aligned(size_t size) { return (size + Alignment - 1) / Alignment * Alignment; }

// Passing the last result as before continues a sum over several pieces. For a null pointer zlib
// returns the starting value and would forget the pieces so far, so an empty view gets a real
// address.
uint32_t Sum(std::string_view bytes, uint32_t before = 0) {
    return uint32_t(crc32_z(before, reinterpret_cast<const Bytef*>(bytes.data() ? bytes.data() : ""), bytes.size()));
}

std::string Small(std::string_view text) {
    std::string small(text);
    for (char& c : small)
        if (c >= 'A' && c <= 'Z') c = char(c - 'A' + 'a');
    return small;
}
// Only a dot after the last slash starts an ending: "Hero.v2.png" gives "Hero.v2", while
// "Art.v2/Hero" stays whole.
std::string_view WithoutEnding(std::string_view path) {
    const size_t dot = path.rfind('.'), slash = path.rfind('/');
    return dot == path.npos || (slash != path.npos && dot < slash) ? path : path.substr(0, dot);
}

// The mapping outlasts the closed file and ends with the last share of the returned keeper. An
// empty file can't be mapped, so it gives null.
std::shared_ptr<const void> Map(const std::string& path, std::string_view& bytes) {
    const int file = open(path.c_str(), O_RDONLY | O_CLOEXEC);
    if (file < 0) return nullptr;
    struct stat status{};
    void* memory =
        fstat(file, &status) == 0 && status.st_size > 0 ? mmap(nullptr, size_t(status.st_size), PROT_READ, MAP_PRIVATE, file, 0) : MAP_FAILED;
    close(file);
    if (memory == MAP_FAILED) return nullptr;
    bytes = {static_cast<const char*>(memory), size_t(status.st_size)};
    return {memory, [size = bytes.size()](const void* address) { munmap(const_cast<void*>(address), size); }};
}

std::vector<Ref<Object>>& Known() {
    static auto& known = *new std::vector<Ref<Object>>;
    return known;
}

std::shared_ptr<AssetStore>& BuiltInStore() {
    static auto& store = *new std::shared_ptr<AssetStore>;  // static objects that end late may still use assets
    return store;
}

}  // namespace

std::shared_ptr<AssetStore> AssetStore::Open(const std::string& path, Check check) {
    std::shared_ptr<AssetStore> store(new AssetStore);
    store->keeper_ = Map(path, store->file_);
    return store->keeper_ && store->ReadIndex(check) ? store : nullptr;
}

std::shared_ptr<AssetStore> AssetStore::FromBytes(std::string bytes) {
    std::shared_ptr<AssetStore> store(new AssetStore);
    // The string is moved to its final place before file_ points into it: a short string holds its
    // characters inside itself, so a later move would leave the view behind.
    auto owned = std::make_shared<const std::string>(std::move(bytes));
    store->file_ = *owned;
    store->keeper_ = std::move(owned);
    return store->ReadIndex(Check::Contents) ? store : nullptr;
}

std::string AssetStore::Pack(Index index, const std::vector<std::string_view>& contents) {
    std::string file;
    Pack(std::move(index), contents, true, [&](std::string_view piece) { file += piece; });
    return file;
}

// The index must have an entry for each of the contents, in the same order. Offsets count from the
// start of the contents, not of the file: contents of 5 and 20 bytes get the offsets 0 and 16.
void AssetStore::Pack(Index index, const std::vector<std::string_view>& contents, bool hasSums, const std::function<void(std::string_view)>& write) {
    uint64_t end = 0;
    for (size_t i = 0; i < contents.size(); ++i) {
        Entry& entry = index.entries[i];
        const AssetKind::Data& kind = AssetKind::Of(entry.path);
        if (entry.type.empty()) entry.type = kind.type ? kind.type().name : JsonValue::Parse(contents[i])["type"].Text();
        entry.offset = end;
        entry.length = contents[i].size();
        end = Aligned(end + contents[i].size());
    }
    const std::string packed = MessagePack::Write(index);
    Header header;
    header.indexSize = uint32_t(packed.size());
    header.indexSum = Sum(packed);

    // Each asset's content begins at a multiple of the alignment.
    static constexpr char zeros[Alignment] = {};
    // Runs once for the sum, which the header needs before the contents are written, and once for
    // writing. With an index of 100 bytes, header and index take 124, so 4 zeros follow and the
    // contents begin at 128.
    const auto pieces = [&](auto&& take) {
        size_t size = sizeof header + packed.size();
        take(std::string_view(zeros, Aligned(size) - size));
        for (std::string_view content : contents) {
            take(content);
            take(std::string_view(zeros, Aligned(content.size()) - content.size()));
        }
    };
    uint32_t sum = Sum({});
    if (hasSums) pieces([&](std::string_view piece) { sum = Sum(piece, sum); });
    header.contentsSum = sum;
    write({reinterpret_cast<const char*>(&header), sizeof header});
    write(packed);
    pieces(write);
}

// The order matters: sizes are compared before pieces are cut out, and the index's sum is checked
// before it is parsed. After false the store may be half filled, so the callers discard it.
bool AssetStore::ReadIndex(Check check) {
    Header header;
    const Header own;
    if (file_.size() < sizeof header) return false;
    std::memcpy(&header, file_.data(), sizeof header);
    if (std::memcmp(header.magic, own.magic, sizeof own.magic) || header.version != own.version || header.unused) return false;
    if (header.indexSize > file_.size() - sizeof header) return false;
    const std::string_view packed = file_.substr(sizeof header, header.indexSize);
    const size_t begin = Aligned(sizeof header + header.indexSize);
    if (Sum(packed) != header.indexSum || begin > file_.size()) return false;
    contents_ = file_.substr(begin);
    if (check == Check::Contents && Sum(file_.substr(sizeof header + header.indexSize)) != header.contentsSum) return false;
    if (!MessagePack::Read(packed, fields::typeInfo<Index>, &index_)) return false;
    // Comparing the length with what is left after the offset avoids adding the two, which could
    // wrap around and seem to fit.
    for (const Entry& entry : index_.entries)
        if (entry.offset > contents_.size() || entry.length > contents_.size() - entry.offset) return false;

    NameEntries();
    return true;
}

std::shared_ptr<AssetStore> AssetStore::ForIndex(Index index) {
    std::shared_ptr<AssetStore> store(new AssetStore);
    store->index_ = std::move(index);
    store->NameEntries();
    return store;
}

// "Art/Hero.png" is entered as "art/hero" and "hero", but "Hero.png" only once. items_ gets its
// size here; the references that Read returns rely on it not being resized later.
void AssetStore::NameEntries() {
    items_.resize(index_.entries.size());
    for (uint32_t i = 0; i < index_.entries.size(); ++i) {
        const std::string name = Small(WithoutEnding(index_.entries[i].path));
        byName_.emplace(name, i);
        if (name.find('/') != name.npos) byName_.emplace(Files::NameOf(name), i);
    }
}

// Opened at first use. If that fails, an empty store takes its place, so the caller still gets a
// store and the error isn't logged at each call.
AssetStore& AssetStore::BuiltIn() {
    if (!BuiltInStore()) {
        const std::string path = Files::Join(Files::BuiltInFolder(), "resources.engine3d");
        std::shared_ptr<AssetStore> store = Open(path, Check::Index);
        if (!store) Log::Error("The built-in content " + path + " is missing or damaged");
        SetBuiltIn(store ? store : ForIndex({}));
    }
    return *BuiltInStore();
}

// Null leaves the layers as they are and makes the next call of BuiltIn open the file again.
void AssetStore::SetBuiltIn(std::shared_ptr<AssetStore> store) {
    if (size_t layers = store ? store->Find("Layers.json", nullptr, By::WholePath) : None; layers != None) UseLayers(store->Bytes(layers));
    BuiltInStore() = std::move(store);
}

void AssetStore::UseLayers(std::string_view text) {
    try {
        const JsonValue layers = JsonValue::Parse(text);
        Layers::Use(layers["render"].Read<std::vector<std::string>>(), layers["sorting"].Read<std::vector<std::string>>());
    } catch (const JsonError& error) {
        Log::Error(std::string("Layers.json: ") + error.what());
    }
}

// Decides without reading the asset. For a part type, true means only that the kind can have such
// parts, not that this asset has one.
bool AssetStore::Gives(size_t entry, const ClassInfo& type) const {
    if (const ClassInfo* own = Classes::Find(index_.entries[entry].type); own && own->Is(type)) return true;
    const AssetKind::Data& kind = AssetKind::Of(index_.entries[entry].path);
    return kind.partType && kind.partType().Is(type);
}

// Ranks 0 to 3 are exact matches with the forms below, 4 to 7 the same forms ignoring case; the
// lowest wins. For "hero", the entry "Art/Hero.png" fits no form exactly and then the last one,
// with rank 7. By::WholePath tries only the first two forms, so its ranks are 0, 1, 4 and 5.
size_t AssetStore::Find(std::string_view name, const ClassInfo* type, By by) const {
    // What follows the last dot may be a file ending or a part of the name, so the name is looked up both with and without it.
    size_t best = None, bestRank = SIZE_MAX;
    for (const std::string& key : {Small(name), Small(WithoutEnding(name))}) {
        auto [from, to] = byName_.equal_range(key);
        for (auto it = from; it != to; ++it) {
            const std::string_view path = index_.entries[it->second].path, last = Files::NameOf(path);
            const std::string_view forms[] = {path, WithoutEnding(path), last, WithoutEnding(last)};
            size_t rank = 0;
            const size_t count = by == By::WholePath ? 2 : 4;
            while (rank < count && forms[rank] != name) ++rank;
            if (rank == count) {
                const std::string small = Small(name);
                for (rank = 4; rank < 4 + count && Small(forms[rank - 4]) != small;) ++rank;
                if (rank == 4 + count) continue;
            }
            // Of two that fit equally well, the first in the file is chosen.
            if (rank > bestRank || (rank == bestRank && it->second > best)) continue;
            if (type && !Gives(it->second, *type)) continue;
            best = it->second;
            bestRank = rank;
        }
    }
    return best;
}

// A failed reading leaves whole null but isRead true, so it isn't repeated until the item is
// dropped.
const AssetStore::Item& AssetStore::Read(size_t entry) {
    Item& item = items_[entry];
    if (item.isRead || item.whole) return item;  // perhaps unfinished: an outer call may still be reading it
    // Set before reading, so an asset whose references lead back to it gets the item as it stands
    // instead of recursing endlessly.
    item.isRead = true;
    StoreReader reader(*this, entry);
    Asset<Object> whole;
    try {
        whole = AssetKind::Of(reader.Path()).read(reader);
    } catch (const std::exception& error) {
        reader.Fault(error.what());
    }
    Keep(entry, {std::move(whole), reader.Parts(), std::move(item.text), true});
    return item;
}

void AssetStore::Keep(size_t entry, Item item) {
    auto& known = Known();
    // Dead objects are cleared out only when the list would have to grow, which saves searching it
    // at each addition.
    if (known.size() == known.capacity()) std::erase_if(known, [](const Ref<Object>& object) { return !object; });
    const auto note = [&](const Asset<Object>& asset) {
        if (!asset) return;
        asset->SetLoaded();
        known.emplace_back(asset.Get());
    };
    note(item.whole);
    for (const Asset<Object>& part : item.parts) note(part);
    item.isRead = true;
    items_[entry] = std::move(item);
}

// In "Art/Hero.png#Run", the text before the last # finds the entry and "Run" names the part. If
// there is no such part, the result is null, not the whole asset.
Asset<Object> AssetStore::Get(std::string_view name, const ClassInfo* type, By by) {
    const size_t hash = name.rfind('#');
    const std::string_view part = hash == name.npos ? "" : name.substr(hash + 1);
    const size_t entry = Find(name.substr(0, hash), type, by);
    if (entry == None) return nullptr;
    const Item& item = Read(entry);
    if (part.empty() && (!type || (item.whole && item.whole->Class().Is(*type)))) return item.whole;
    // Without "#part", this gives the part of that type that has the same name as the asset, or else the first part of that type.
    Asset<Object> first;
    const std::string_view wanted = part.empty() ? WithoutEnding(Files::NameOf(index_.entries[entry].path)) : part;
    for (const Asset<Object>& candidate : item.parts) {
        if (type && !candidate->Class().Is(*type)) continue;
        if (candidate->Name() == wanted) return candidate;
        if (!first) first = candidate;
    }
    return part.empty() ? first : nullptr;
}

std::vector<Asset<Object>> AssetStore::GetAll(size_t entry, const ClassInfo* type) {
    const Item& item = Read(entry);
    if (item.whole && (!type || item.whole->Class().Is(*type))) return {item.whole};
    std::vector<Asset<Object>> parts;
    for (const Asset<Object>& part : item.parts)
        if (part->Class().Is(*type)) parts.push_back(part);
    return parts;
}

std::unique_ptr<AssetReader> AssetStore::Reader(size_t entry) { return std::make_unique<StoreReader>(*this, entry); }

// Parsed once and then held in the item. If parsing fails nothing is stored, so the next call
// raises the error again.
JsonValue AssetStore::Text(size_t entry) {
    JsonValue& text = items_[entry].text;
    if (!text.Exists()) text = JsonValue::Parse(Bytes(entry));
    return text;
}

// One pass may not free everything: an asset held by a later entry is passed over before that
// entry goes. The result tells whether another pass may find more.
bool AssetStore::DropUnused(bool keepsRecords) {
    bool hasDropped = false;
    for (size_t i = 0; i < items_.size(); ++i) {
        Item& item = items_[i];
        item.text = {};
        if (!item.whole || (keepsRecords && index_.entries[i].path.ends_with(".record"))) continue;
        // The store and each part hold a share of the whole asset. Only further shares mean that it is used.
        bool isUsed = item.whole->Shares() > int(1 + item.parts.size());
        // For a texture with 3 sprites, 4 shares are expected and a fifth means use. For a part,
        // the store's own share is the only one expected.
        for (const Asset<Object>& part : item.parts) isUsed = isUsed || part->Shares() > 1;
        if (isUsed) continue;
        item = {};
        hasDropped = true;
    }
    return hasDropped;
}

// Only the store's shares are given up. If an asset is still held elsewhere, reading its entry
// again makes a second object.
void AssetStore::DropAll() {
    for (Item& item : items_) item = {};
}

std::vector<Object*> AssetStore::AllRead() {
    std::vector<Object*> all;
    for (const Ref<Object>& object : Known())
        if (object) all.push_back(object.Get());
    return all;
}

// ---- in the background ----

void AssetStore::CollectNeeds(size_t entry, std::vector<std::pair<AssetStore*, size_t>>& all) {
    // Adding the entry before following its needs ends circles. The order is only that of
    // discovery: if A needs B and C, and C needs B, the list is A, B, C.
    const std::pair<AssetStore*, size_t> self(this, entry);
    if (items_[entry].isRead || std::ranges::find(all, self) != all.end()) return;
    all.push_back(self);
    // The asset's own store comes before the built-in one. A need found in neither is skipped here
    // without a fault.
    for (const std::string& path : index_.entries[entry].needs)
        for (AssetStore* store : {this, &BuiltIn()})
            if (size_t needed = store->Find(path, nullptr, By::WholePath); needed != None) {
                store->CollectNeeds(needed, all);
                break;
            }
}

// The work holds a share of the store, so the store outlives its bundle if need be. Start comes
// last because the fields must be set by then.
std::shared_ptr<LoadingWork> AssetStore::Begin(std::vector<size_t> entries, std::string name, const ClassInfo* type, By by) {
    auto work = std::make_shared<StoreLoading>();
    work->store = shared_from_this();
    work->entries = std::move(entries);
    work->name = std::move(name);
    work->type = type;
    work->by = by;
    work->Start();
    return work;
}

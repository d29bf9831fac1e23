/*
 * Turns the files below the roots into one built-in file, a file for each bundle and a catalogue
 * of the bundles, redoing only what has changed. Scan assigns files to packages, Convert makes
 * their items, Index makes these findable, CheckAll reads them and records what they need, and
 * Write packs them. Each step relies on the ones before it. Stamps of files and contents, kept in
 * the state file between runs, decide what can be taken over from old_ into state_. Faults gather
 * in faults_, and nothing is packed while there are some.
 */
#include "tools/pack/Packer.h"

#include <sys/stat.h>

#include <algorithm>
#include <chrono>
#include <filesystem>
#include <fstream>
#include <thread>

#include "engine/core/Strings.h"
#include "engine/data/Bundle.h"
#include "engine/data/Files.h"
#include "engine/data/MessagePack.h"
#include "engine/link/Codecs.h"
#include "tools/pack/CheckReader.h"
#include "tools/shared/PackedFiles.h"
#include "tools/shared/Parallel.h"
#include "tools/shared/ReadText.h"

namespace tools::pack {

DESCRIBE(Packer::Beside, FIELDS(file, stamp))
DESCRIBE(Packer::Item, FIELDS(path, type, file, description, parts, stamp, made, source))
DESCRIBE(Packer::Source, FIELDS(stamp, beside, items))
DESCRIBE(Packer::Reference, FIELDS(package, path, type, answer))
DESCRIBE(Packer::Check, FIELDS(stamp, references, needs))
DESCRIBE(Packer::PackedFile, FIELDS(contents, made, hash))
DESCRIBE(Packer::State, FIELDS(program, converters, sources, checks, packages))

namespace fs = std::filesystem;

namespace {

// Package names: "" is the built-in content, "shared" holds what lies in Bundles/ outside a
// bundle's folder, and any other name is that of a bundle.
constexpr std::string_view Shared = "shared", Bundles = "Bundles/", LayerFile = "Layers.json", OrderFile = "order.txt", CatalogueFile = "catalogue",
                           BuiltInFile = "resources.engine3d";

// The program reads this format. Name is the path of the bundle's file on the server, here the same as the bundle's name.
struct CatalogueEntry {
    RECORD(CatalogueEntry)
    std::string Hash, Name;
    int64_t Size = 0;
};
struct Catalogue {
    RECORD(Catalogue)
    OrderedMap<std::string, CatalogueEntry> assetbundles;
};

// A running hash of texts and numbers, in which the order of the calls matters. It only serves to
// notice changes.
class Stamp {
public:
    Stamp& Add(std::string_view text) {
        for (char c : text) value = (value ^ uint8_t(c)) * 0x100000001B3;
        // The length marks where a text ends: without it, adding "ab" and "c" would give the same
        // value as adding "a" and "bc".
        return Add(text.size());
    }
    Stamp& Add(uint64_t number) {
        value = (value ^ number) * 0x9E3779B97F4A7C15;
        value ^= value >> 29;
        return *this;
    }
    uint64_t value = 0xCBF29CE484222325;
};

bool WriteFile(const std::string& path, std::string_view content) {
    return Files::CreateFolder(fs::path(path).parent_path()) && Files::ReplaceQuickly(path, content);
}

// One thread for every four works, up to the number of cores: 10 works get 10 / 4 + 1 = 3 threads,
// and a single work gets 1.
size_t Threads(size_t works) { return std::min<size_t>(std::thread::hardware_concurrency(), works / 4 + 1); }

using Strings::Quoted;

}  // namespace
DESCRIBE(CatalogueEntry, FIELDS(Hash, Name, Size))
DESCRIBE(Catalogue, FIELDS(assetbundles))

uint64_t Packer::StampOf(const std::string& file) {
    // Only size and modification time count, so no content needs to be read. 0 stands for a file
    // that isn't there, and callers compare it like any other stamp.
    struct stat status{};
    if (stat(file.c_str(), &status) != 0) return 0;
    return Stamp().Add(uint64_t(status.st_size)).Add(uint64_t(status.st_mtim.tv_sec)).Add(uint64_t(status.st_mtim.tv_nsec)).value;
}

bool Packer::Run() {
    const auto begin = std::chrono::steady_clock::now();
    const std::string stateFile = Files::Join(output_, "pack.state");
    // If the state is missing or can't be read, old_ stays empty, so everything is converted,
    // checked and written anew.
    if (auto bytes = Files::Read(stateFile))
        if (auto state = MessagePack::Read<State>(*bytes)) old_ = std::move(*state);
    // The stamp of the running program itself: once it is rebuilt, CheckAll accepts none of the
    // old checks, as the code that reads assets may have changed.
    state_.program = StampOf("/proc/self/exe");
    state_.converters = converters_;

    Scan();
    Convert();
    Index();
    CheckAll();
    if (faults_.empty()) Write();
    else state_.packages = old_.packages;
    if (!WriteFile(stateFile, MessagePack::Write(state_))) {
        Files::Delete(stateFile);  // an old state could take the new files for those of an earlier run
        faults_.insert(stateFile + ": can't be written");
    }

    size_t assets = 0;
    for (const auto& [name, package] : packages_) assets += package.items.size();
    const auto spent = std::chrono::duration_cast<std::chrono::milliseconds>(std::chrono::steady_clock::now() - begin);
    // summary_ already holds the counts that the steps have appended, each ending in a comma and a
    // space.
    summary_ = std::to_string(assets) + " assets, " + summary_ + std::to_string(spent.count()) + " ms";
    return faults_.empty();
}

// Where a source file belongs. path: below its root, such as "Bundles/commu_ui.engine3d/001.svg".
Packer::Place Packer::PlaceOf(const std::string& file, const std::string& path) {
    // "Layers.json" belongs to the built-in package under its own path, "Bundles/icons/a.png" to
    // the shared one as "icons/a.png", and "Bundles/commu_ui.engine3d/001.svg" to
    // "commu_ui.engine3d" as "001.svg".
    const std::string extension(Bundle::Extension);
    if (!path.starts_with(Bundles)) return {"", path, file};
    const size_t ending = path.find(extension + "/");
    if (ending == path.npos) return {std::string(Shared), path.substr(Bundles.size()), file};
    // Only the folder that has the ending names the bundle. Folders above it are dropped, so
    // bundles can be grouped in folders without a change of name.
    const size_t begin = path.rfind('/', ending) + 1, end = ending + extension.size();
    return {path.substr(begin, end - begin), path.substr(end + 1), file};
}

void Packer::Scan() {
    // These two packages exist even if no file belongs to them, because Find and Collect look them
    // up by name.
    packages_[""].name = "";
    packages_[std::string(Shared)].name = Shared;
    for (const std::string& root : roots_) {
        std::error_code error;
        for (fs::recursive_directory_iterator it(root, error), end; it != end; it.increment(error)) {
            const std::string name = it->path().filename().string();
            // Folders directly below a root whose names begin with a small letter are not entered.
            // Deeper ones may have such names.
            if (it.depth() == 0 && it->is_directory() && std::islower((unsigned char)name[0])) it.disable_recursion_pending();
            if (!IsPacked(*it)) continue;
            const std::string file = it->path().string();
            // The path below the root has no leading slash, whether or not the root was given with
            // one at its end.
            Place place = PlaceOf(file, file.substr(root.ends_with('/') ? root.size() : root.size() + 1));
            Package& package = packages_[place.package];
            package.name = place.package;
            // The list only orders its package and isn't an asset. In the built-in content a file
            // of this name is packed like any other.
            if (place.path == OrderFile && !place.package.empty()) {
                std::ifstream lines(place.file);
                for (std::string line; std::getline(lines, line);)
                    if (!line.empty()) package.order.push_back(line);
                continue;
            }
            // The layers are set here, before any asset is read. Unlike an order list, the file is
            // then packed as well.
            if (place.package.empty() && place.path == LayerFile) AssetStore::UseLayers(Files::Read(place.file).value_or(""));
            place.stamp = StampOf(place.file);
            places_.push_back(std::move(place));
        }
    }
    // Disks list files in no certain order. Sorting keeps the order of assets, and with it the
    // packed bytes, the same from run to run.
    std::sort(places_.begin(), places_.end(), [](const Place& a, const Place& b) { return a.path < b.path; });
}

// The name of an asset's class. That of a record is in its text.
static std::string TypeOf(const Packer::Item& item, std::vector<std::string>& faults) {
    // A kind that has a type of its own needs no reading. For the others the file is parsed, and a
    // broken one gives a fault and an empty type.
    const AssetKind::Data& kind = AssetKind::Of(item.path);
    if (kind.type) return std::string(kind.type().name);
    try {
        return std::string(JsonValue::Parse(Files::Read(item.file).value_or(""))["type"].Text());
    } catch (const JsonError& error) {
        faults.push_back(error.In(item.source));
        return "";
    }
}

Packer::Source Packer::ConvertOne(const Place& place, std::vector<std::string>& faults) const {
    Source source;
    source.stamp = place.stamp;
    Item item;
    item.source = item.file = place.file;
    // `stamp` tells what the item was made from, `made` what its stored file looks like. They are
    // equal here because the source itself is the stored file; the loop below sets both anew for
    // converted items.
    item.stamp = item.made = place.stamp;
    item.path = place.path;
    if (const Converter* converter = ConverterFor(place.path)) {
        Conversion conversion(place.path, place.file, converter->ending);
        converter->convert(conversion);
        Stamp stamp;
        // With the converters' stamp included, new converter code gives its items new stamps, so
        // they are checked and packed again even if their sources are untouched.
        stamp.Add(place.stamp).Add(converters_);
        for (const std::string& file : conversion.beside) {
            // A file that was asked for but doesn't exist gets the stamp 0. When it appears, its
            // stamp differs and the source is converted again.
            source.beside.push_back({file, StampOf(file)});
            stamp.Add(source.beside.back().stamp);
        }
        for (Output& output : conversion.outputs) {
            item.path = output.path;
            // The path keeps the outputs of one source apart: the ".controller" and the
            // ".state_list" of a controller get different stamps.
            item.stamp = Stamp(stamp).Add(output.path).value;
            item.description = std::move(output.description);
            item.parts = std::move(output.parts);
            // Output with bytes goes to a file of its own, such as
            // "converted/commu_ui.engine3d/001.clip" in the output folder. Output without bytes
            // refers to the source file, so nothing is copied.
            item.file = output.bytes ? Files::Join(output_, "converted/" + place.package + "/" + output.path) : place.file;
            if (output.bytes && !WriteFile(item.file, *output.bytes)) conversion.Fault("its " + output.path + " can't be written");
            // Taken after the write, or it would describe the file that was there before.
            item.made = StampOf(item.file);
            source.items.push_back(item);
        }
        // Moved only after the loop, which can still add faults for files that couldn't be
        // written.
        faults = std::move(conversion.faults);
    } else {
        // "Title.blueprint.json" is stored as "Title.blueprint"; its last ending only tells editors that it is JSON.
        constexpr std::string_view json = ".json";
        if (item.path.ends_with(json)) {
            const std::string inner = item.path.substr(0, item.path.size() - json.size());
            // An unknown kind keeps its full name: "x.json" stays "x.json" unless "x" is a known
            // kind.
            if (AssetKind::IsKnown(inner)) item.path = inner;
        }
        source.items.push_back(std::move(item));
    }
    // Comes last because TypeOf needs the final path and may read the stored file.
    for (Item& made : source.items) made.type = TypeOf(made, faults);
    return source;
}

// Whether a source, what was read beside it and what was made of it are as they were.
static bool IsAsBefore(const Packer::Source& source, uint64_t stamp) {
    // A file that was missing then and is missing now has the stamp 0 both times, which counts as
    // unchanged.
    const auto holds = [](const Packer::Beside& beside) { return Packer::StampOf(beside.file) == beside.stamp; };
    // Notices converted files that were deleted or altered since, though their source is the same.
    const auto isWhole = [](const Packer::Item& item) { return Packer::StampOf(item.file) == item.made; };
    return source.stamp == stamp && std::ranges::all_of(source.beside, holds) && std::ranges::all_of(source.items, isWhole);
}

void Packer::Convert() {
    std::vector<Source> sources(places_.size());
    std::vector<std::vector<std::string>> faults(places_.size());
    std::vector<size_t> changed;
    for (size_t i = 0; i < places_.size(); ++i) {
        Source* old = old_.converters == converters_ ? old_.sources.Find(places_[i].file) : nullptr;
        // Moving empties the old source's list of items, which is how the loop below tells the
        // outdated sources from those still in use.
        if (old && IsAsBefore(*old, places_[i].stamp)) sources[i] = std::move(*old);
        else changed.push_back(i);
    }
    const std::string converted = Files::Join(output_, "converted/");  // if this folder is a copy, the old state names files of the original
    for (const auto& [file, source] : old_.sources)                    // only those that have changed or are gone still have items
        for (const Item& item : source.items) {
            if (!item.file.starts_with(converted)) continue;
            // Must happen before the conversion, which may write files with the same paths.
            Files::Delete(item.file);
            std::error_code isInUse;  // its folder goes, too, unless it has other files
            fs::remove(fs::path(item.file).parent_path(), isInUse);
        }
    // Every work writes only to its own places in `sources` and `faults`, whose sizes are fixed
    // beforehand, so no lock is needed.
    InParallel(changed.size(), Threads(changed.size()), [&](size_t i) { sources[changed[i]] = ConvertOne(places_[changed[i]], faults[changed[i]]); });

    std::set<std::string> taken;  // files that are part of another source
    for (const Source& source : sources)
        for (const Beside& beside : source.beside)
            if (beside.stamp) taken.insert(beside.file);
    for (size_t i = 0; i < places_.size(); ++i) {
        // A file that was read beside another gives no asset, and faults from its own conversion
        // aren't reported.
        if (!taken.contains(places_[i].file)) {
            faults_.insert(faults[i].begin(), faults[i].end());
            Package& package = packages_[places_[i].package];
            package.items.insert(package.items.end(), sources[i].items.begin(), sources[i].items.end());
        }
        // A source with faults isn't remembered, so the next run converts it again and reports
        // them again. The move comes last, as the items were copied from it just above.
        if (faults[i].empty()) state_.sources[places_[i].file] = std::move(sources[i]);
    }
    summary_ = std::to_string(changed.size()) + " sources changed, ";
}

void Packer::Index() {
    for (auto& [name, package] : packages_) {
        // Assets that order.txt lists come first.
        const auto rank = [&](const Item& item) { return std::find(package.order.begin(), package.order.end(), item.path) - package.order.begin(); };
        // An item that isn't listed gets the length of the list as its rank. If the list has b and
        // a, the items a, b, c rank 1, 0, 2 and become b, a, c; the stable sort leaves unlisted
        // ones in order of path.
        std::ranges::stable_sort(package.items, [&](const Item& a, const Item& b) { return rank(a) < rank(b); });
        AssetStore::Index index{name, {}};
        std::map<std::string, const Item*> paths;  // in lower case: some disks, and the look-up of assets, ignore the difference
        for (const Item& item : package.items) {
            // try_emplace keeps the first item with this path, so each later one is reported
            // against that first one.
            if (const auto [first, isNew] = paths.try_emplace(Strings::Lower(item.path), &item); !isNew) {
                const std::string& other = first->second->path;
                faults_.insert(item.source + ": another file is already packed as " + Quoted(other) +
                               (other == item.path ? "" : ": their names must differ in more than case"));
                // Both may have been converted into the same file, so the next run converts them again.
                for (const Item* each : {first->second, &item}) state_.sources.Remove(each->source);
            }
            AssetStore::Entry& entry = index.entries.emplace_back();
            entry.path = item.path;
            entry.type = item.type;
        }
        for (const std::string& path : package.order)
            if (std::ranges::find(package.items, path, &Item::path) == package.items.end())
                faults_.insert(name + "/" + std::string(OrderFile) + ": there is no " + Quoted(path));
        package.index = AssetStore::ForIndex(std::move(index));
    }
}

Packer::Found Packer::Find(const Package& from, std::string_view path, const ClassInfo* type) {
    // A bundle's asset is sought in the bundle, then in the shared package, then in the built-in
    // content, and the first match wins. Shared assets see the last two, built-in assets only
    // their own package. Index must have run, since the search uses each package's index.
    std::vector<std::string> names{from.name};
    if (!from.name.empty() && from.name != Shared) names.emplace_back(Shared);
    if (!from.name.empty()) names.emplace_back();
    for (const std::string& name : names) {
        Package& package = packages_[name];
        if (const size_t item = package.index->Find(path, type, AssetStore::By::WholePath); item != AssetStore::None) return {&package, item};
    }
    return {};
}

uint64_t Packer::Answer(const Reference& reference) {
    // Each question is worked out once per run. The new entry starts as 0, which therefore remains
    // the answer if one of the returns below is taken.
    auto [answer, isNew] = answers_.try_emplace(reference.package + "\n" + reference.type + "\n" + reference.path);
    if (!isNew) return answer->second;
    const ClassInfo* type = Classes::Find(reference.type);
    auto package = packages_.find(reference.package);
    if (!type || package == packages_.end()) return 0;
    const Found found = Find(package->second, reference.path, type);
    if (!found.package) return 0;
    Stamp stamp;
    // The key is included because the same path can come to mean an asset of another package, for
    // example when a bundle gets its own version of a shared one. The references to it then no
    // longer hold.
    stamp.Add(found.Key()).Add(found->stamp).Add(found->description);
    for (const std::string& part : found->parts) stamp.Add(part);
    return answer->second = stamp.value;
}

// The value that `make` returned for this key when it was first needed. Threads don't wait for each other while they make values.
template <class Value, class Make>
static const Value& Cached(std::unordered_map<std::string, Value>& values, std::mutex& isBusy, const std::string& key, const Make& make) {
    {
        const std::lock_guard lock(isBusy);
        if (const auto known = values.find(key); known != values.end()) return known->second;
    }
    // Made without the lock, and not only for speed: Text makes its value by calling Content,
    // which takes the same lock and would wait forever.
    Value made = make();
    const std::lock_guard lock(isBusy);
    // If two threads made the same value, the first one stored is kept and both get it. References
    // into an unordered_map stay valid when it grows.
    return values.try_emplace(key, std::move(made)).first->second;
}

const std::string& Packer::Content(const Item& item) {
    // A file that can't be read counts as empty, and so does its content for the rest of the run.
    return Cached(contents_, lock_, item.file, [&] { return Files::Read(item.file).value_or(""); });
}

JsonValue Packer::Text(const Item& item) {
    // If parsing throws, nothing is stored, so each later call for this file throws again.
    // CheckReader::Json turns that into a fault.
    return Cached(texts_, lock_, item.file, [&] { return JsonValue::Parse(Content(item)); });
}

void Packer::AddFault(Check& check, std::string fault) {
    // With the stamp 0 the check won't match its item in the next run, so the asset is read again
    // and the fault reported again. It also tells CheckItem that a fault has been reported.
    check.stamp = 0;
    const std::lock_guard lock(lock_);
    faults_.insert(std::move(fault));
}

Asset<Object> Packer::Read(const Found& found, Check& check) {
    CheckReader reader(*this, found, check);
    try {
        // Parsed for its faults alone, so that broken JSON is reported whether or not the kind's
        // own function parses it.
        if (found->path.ends_with(".json")) reader.Json();
        return AssetKind::Of(found->path).read(reader);
    } catch (const std::exception& error) {
        // Whatever the kind's function throws becomes a fault of this asset, so one broken asset
        // doesn't end the run.
        reader.Fault(error.what());
        return nullptr;
    }
}

Asset<Object> Packer::Read(const Found& found) {
    // Besides finished assets, this finds null for those that failed, which aren't tried again,
    // and objects that a reader has published before finishing them.
    if (const auto known = read_.find(found.Key()); known != read_.end()) return known->second;
    // The references found here go into a check that is thrown away. The asset gets its own record
    // from CheckItem; only faults are kept from this reading.
    Check check;
    const Asset<Object> asset = Read(found, check);
    return read_[found.Key()] = asset;
}

void Packer::CheckItem(const Found& found) {
    Check check;
    check.stamp = found->stamp;
    // The asset is null but the stamp is still set, so nothing has said why, and a general fault
    // is added. This must come before the lock below, which AddFault takes itself.
    if (!Read(found, check) && check.stamp != 0) AddFault(check, found->source + ": can't be read");
    const std::lock_guard lock(lock_);
    state_.checks[found.Key()] = std::move(check);
}

void Packer::CheckAll() {
    std::vector<Found> alone, others;  // those to check; `alone` need no other assets, so threads can read them
    for (auto& [name, package] : packages_)
        for (size_t i = 0; i < package.items.size(); ++i) {
            const Found found{&package, i};
            // Creates the entry for every item before the threads start, so that CheckItem only
            // fills in existing ones.
            Check& check = state_.checks[found.Key()];
            Check* old = old_.program == state_.program ? old_.checks.Find(found.Key()) : nullptr;
            const auto holds = [this](const Reference& reference) { return Answer(reference) == reference.answer; };
            // An old check holds if the asset is the same and everything it looked up still gives
            // the same answer. A change in an asset thus also causes those that look it up to be
            // checked again.
            if (old && old->stamp == found->stamp && std::ranges::all_of(old->references, holds)) check = std::move(*old);
            else (AssetKind::Of(found->path).onAnyThread ? alone : others).push_back(found);
        }
    InParallel(alone.size(), Threads(alone.size()), [&](size_t i) { CheckItem(alone[i]); });
    // One after the other, because reading these can read further assets and fill read_ and
    // answers_, which are used without a lock.
    for (const Found& found : others) {
        CheckItem(found);
        // The check may have published an object that it then failed to finish. Without this, a
        // later reference would be given that object.
        read_.erase(found.Key());
    }
    summary_ += std::to_string(alone.size() + others.size()) + " checked, ";
}

// The built-in content is a large file, so unchanged parts are copied from the old one.
bool Packer::WriteBuiltIn(const std::string& file, AssetStore::Index index, const std::vector<Found>& items) {
    // The views in `entries` and `contents` point into the old file's data, so `old` must live
    // until the new file is packed. It is null if there is no usable file, and then every part is
    // read from its source.
    const std::shared_ptr<AssetStore> old = AssetStore::Open(file, AssetStore::Check::Index);
    std::unordered_map<std::string_view, size_t> entries;
    for (size_t i = 0; old && i < old->Entries().size(); ++i) entries[old->Entries()[i].path] = i;
    std::vector<std::string_view> contents;
    for (const Found& item : items) {
        const auto entry = entries.find(item->path);
        // Built-in entries carry their item's stamp, so an equal one means that the old bytes can
        // be used.
        const bool isSame = entry != entries.end() && old->Entries()[entry->second].stamp == item->stamp;
        contents.push_back(isSame ? old->Bytes(entry->second) : std::string_view(Content(*item)));
    }
    // Written aside because unchanged parts are still being read from the old file. The rename
    // then puts the new one in its place in one step.
    const std::string aside = file + ".new";
    std::ofstream stream(aside, std::ios::binary);
    AssetStore::Pack(std::move(index), contents, false, [&](std::string_view piece) { stream.write(piece.data(), std::streamsize(piece.size())); });
    // Closing writes out what is still buffered, so the test below also notices a disk that became
    // full at the end.
    stream.close();
    return stream && rename(aside.c_str(), file.c_str()) == 0;
}

// The package's own assets come first, then the shared ones that they refer to.
Packer::Contents Packer::Collect(Package& package) {
    const std::string& name = package.name;
    Package& shared = packages_[std::string(Shared)];
    Contents all{{name.empty() ? std::string(BuiltInFile) : name, {}}, {}};
    for (size_t i = 0; i < package.items.size(); ++i) all.items.push_back({&package, i});
    Stamp stamp;
    // A new version of the format changes every package's stamp, so all files are written again.
    stamp.Add(AssetStore::Version);
    // The list grows while it is walked, hence the index instead of an iterator. If a bundle's
    // asset needs the shared B, and B needs the shared C, B is added first and C when the loop
    // reaches B.
    for (size_t i = 0; i < all.items.size(); ++i) {
        const Item& item = *all.items[i];
        AssetStore::Entry& entry = all.index.entries.emplace_back();
        entry.path = item.path;
        entry.type = item.type;
        entry.description = item.description;
        entry.parts = item.parts;
        // Filled in by CheckAll, either now or in the earlier run whose check still holds.
        entry.needs = state_.checks[all.items[i].Key()].needs;
        entry.stamp = name.empty() ? item.stamp : 0;  // 0 in bundles, or players would download them again when only a file's time has changed
        // The item's stamp does count here. A source with only a new time makes its bundle be
        // packed again, but equal content gives the same bytes and the same hash.
        stamp.Add(item.path).Add(item.stamp).Add(item.description).Add(item.type);
        for (const std::string& part : item.parts) stamp.Add(part);
        for (const std::string& need : entry.needs) {
            stamp.Add(need);
            const Found found = name.empty() ? Found() : Find(package, need, nullptr);
            const auto isSame = [&](const Found& other) { return other.package == found.package && other.item == found.item; };
            // Needs met by the bundle itself are in the list already, and those met by the
            // built-in content aren't copied into bundles. A shared asset that several others need
            // is added once.
            if (found.package == &shared && std::ranges::none_of(all.items, isSame)) all.items.push_back(found);
        }
    }
    all.stamp = stamp.value;
    return all;
}

// Writes the package unless the file is as it was written and nothing has changed. Returns whether the file is there.
bool Packer::WritePackage(Package& package, const std::string& file) {
    const std::string& name = package.name;
    Contents all = Collect(package);
    PackedFile& packed = state_.packages[name];
    const PackedFile* old = old_.packages.Find(name);
    // The file on disk is still the one that the last run wrote. If it was deleted or changed
    // since, it is written again even if its contents are the same.
    const bool isWhole = old && old->made == StampOf(file);
    if (isWhole && old->contents == all.stamp) {
        // Takes over the hash too, which the catalogue needs although the bundle isn't packed in
        // this run.
        packed = *old;
        return true;
    }
    ++written_;
    if (name.empty()) {
        if (!isWhole) Files::Delete(file);  // or parts of it would be copied
        if (!WriteBuiltIn(file, std::move(all.index), all.items)) return false;
    } else {
        std::vector<std::string_view> contents;
        for (const Found& found : all.items) contents.push_back(Content(*found));
        const std::string bytes = AssetStore::Pack(std::move(all.index), contents);
        packed.hash = Codecs::ToHex(Codecs::Md5(bytes));
        if (!WriteFile(file, bytes)) return false;
    }
    // Recorded only once the new file is in place; after a failed write the returns above skip
    // this, so the file isn't taken for a current one.
    packed.contents = all.stamp;
    packed.made = StampOf(file);
    return true;
}

void Packer::Write() {
    fs::create_directories(output_);
    const std::string folder = Files::Join(output_, "bundles"), catalogueFile = Files::Join(folder, CatalogueFile);
    Catalogue catalogue;
    const auto fileOf = [&](const std::string& name) { return name.empty() ? Files::Join(output_, BuiltInFile) : Files::Join(folder, name); };
    std::vector<Package*> packages;
    for (auto& [name, package] : packages_) {
        // Shared assets get no file of their own: Collect puts them into each bundle that needs
        // them.
        if (name == Shared) continue;
        packages.push_back(&package);
        state_.packages[name];  // the threads fill it in
    }
    // Bytes rather than bools: a vector<bool> packs several values into one byte, which threads
    // can't write independently.
    std::vector<uint8_t> isThere(packages.size());
    InParallel(packages.size(), Threads(packages.size()), [&](size_t i) { isThere[i] = WritePackage(*packages[i], fileOf(packages[i]->name)); });
    for (size_t i = 0; i < packages.size(); ++i) {
        const std::string &name = packages[i]->name, file = fileOf(name);
        if (!isThere[i]) faults_.insert(file + ": can't be written");
        // The built-in file isn't a bundle, so it is left out of the catalogue.
        if (!name.empty()) catalogue.assetbundles[name] = {state_.packages[name].hash, name, Files::Size(file)};
    }
    if (!faults_.empty()) return;  // the catalogue must not list files that aren't there
    for (const std::string& other : Files::List(folder))
        if (other != catalogueFile && !packages_.contains(other.substr(other.rfind('/') + 1))) Files::Delete(other);
    const std::string bytes = MessagePack::Write(catalogue);
    // Written after all bundles, and only if it differs, so an unchanged catalogue keeps its file
    // time.
    if (Files::Read(catalogueFile) != bytes && !WriteFile(catalogueFile, bytes)) faults_.insert(catalogueFile + ": can't be written");
    summary_ += std::to_string(written_) + " files written, ";
}

}  // namespace tools::pack

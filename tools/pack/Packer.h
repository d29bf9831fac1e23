// Packs content/ into the files that the program and the content server read, and reports inconsistent content.
//
//   content/UI/CardIcon.blueprint.json          built in, as "UI/CardIcon"
//   content/Bundles/commu_ui.engine3d/...       the bundle "commu_ui.engine3d": all files below its folder, sorted by path.
//                                               A file order.txt there may list the paths that come first, one a line
//   content/Bundles/stage_parts/SpinCalm.clip.json   goes into every bundle that refers to it, as "stage_parts/SpinCalm"
//   content/sound/...                           top folders in lower case belong to other tools
//
// Several roots of this form are packed as one; a bundle can have each path only once. The output is resources.engine3d and a
// folder bundles/, which a content server hands out file by file: the bundles by name, and "catalogue" with the name, hash and
// size of each in MessagePack. The catalogue's file changes only when a bundle does, so its checksum serves as entity tag and as
// version of all content.
#pragma once
#include <atomic>
#include <map>
#include <mutex>
#include <set>
#include <string>
#include <vector>

#include "engine/core/OrderedMap.h"
#include "engine/data/AssetStore.h"
#include "tools/pack/Converter.h"

namespace tools::pack {

class Packer {
public:
    // `converters`: any text that identifies the converters' version. When it changes, all of them run again.
    Packer(std::vector<std::string> roots, std::string output, std::string converters = "")
        : roots_(std::move(roots)), output_(std::move(output)), converters_(std::move(converters)) {}

    // False when there are faults. If the content has any, the packed files stay as they were.
    bool Run();
    const std::set<std::string>& Faults() const { return faults_; }  // each is "file:line: what" or "file: what"
    const std::string& Summary() const { return summary_; }

    // ---- kept between runs ----

    // Size and time of a file, as one number; 0 when it is missing.
    static uint64_t StampOf(const std::string& file);

    struct Beside {
        RECORD(Beside)
        std::string file;
        uint64_t stamp = 0;
    };
    // An asset: a source file as it is, or what a converter made of one.
    struct Item {
        RECORD(Item)
        std::string path, type, file, description;
        std::vector<std::string> parts;
        uint64_t stamp = 0;  // differs when the content may have changed
        uint64_t made = 0;   // StampOf(file) after it was written: a power cut can leave it empty
        std::string source;  // the file that error messages name
    };
    struct Source {
        RECORD(Source)
        uint64_t stamp = 0;
        std::vector<Beside> beside;
        std::vector<Item> items;
    };
    // A reference to another asset, checked while packing, and what was found.
    struct Reference {
        RECORD(Reference)
        std::string package, path, type;  // package: the one that the reference is in
        uint64_t answer = 0;
    };
    struct Check {
        RECORD(Check)
        uint64_t stamp = 0;  // the asset's; 0 if it has a fault, so that the next run reports it again
        std::vector<Reference> references;
        std::vector<std::string> needs;
    };
    struct PackedFile {
        RECORD(PackedFile)
        uint64_t contents = 0, made = 0;  // stamps of what is in it, and of the file after it was written
        std::string hash;
    };
    struct State {
        RECORD(State)
        uint64_t program = 0;
        std::string converters;
        OrderedMap<std::string, Source> sources;  // by file
        OrderedMap<std::string, Check> checks;    // by package and path
        OrderedMap<std::string, PackedFile> packages;
    };

private:
    friend class CheckReader;
    struct Place {  // where a source file is
        std::string package, path, file;
        uint64_t stamp = 0;
    };
    // The assets of one packed file. The built-in content has no name. The package "shared" has no file: bundles get copies of its assets.
    struct Package {
        std::string name;
        std::vector<Item> items;
        std::shared_ptr<AssetStore> index;  // for look-ups; its entries are in the order of `items`
        std::vector<std::string> order;
    };

    struct Found {
        Package* package = nullptr;
        size_t item = 0;
        const Item& operator*() const { return package->items[item]; }
        const Item* operator->() const { return &**this; }
        std::string Key() const { return package->name + ":" + package->items[item].path; }
    };

    struct Contents {  // of a packed file
        AssetStore::Index index;
        std::vector<Found> items;
        uint64_t stamp = 0;
    };

    static Place PlaceOf(const std::string& file, const std::string& path);
    void Scan();
    void Convert();
    void Index();
    void CheckAll();
    void Write();
    Contents Collect(Package& package);
    bool WritePackage(Package& package, const std::string& file);
    bool WriteBuiltIn(const std::string& file, AssetStore::Index index, const std::vector<Found>& items);

    Source ConvertOne(const Place& place, std::vector<std::string>& faults) const;
    const std::string& Content(const Item& item);
    Found Find(const Package& from, std::string_view path, const ClassInfo* type);
    uint64_t Answer(const Reference& reference);
    JsonValue Text(const Item& item);
    Asset<Object> Read(const Found& found, Check& check);
    Asset<Object> Read(const Found& found);  // loads the asset, for the check of others that refer to it
    void CheckItem(const Found& found);
    void AddFault(Check& check, std::string fault);  // check: that of the asset with the fault

    std::vector<std::string> roots_;
    std::string output_, converters_, summary_;
    std::vector<Place> places_;
    std::map<std::string, Package> packages_;
    std::unordered_map<std::string, std::string> contents_;  // by file
    std::unordered_map<std::string, JsonValue> texts_;       // by file
    std::unordered_map<std::string, Asset<Object>> read_;    // by Found::Key
    std::unordered_map<std::string, uint64_t> answers_;      // by package, type and path
    std::set<std::string> faults_;
    std::mutex lock_;  // for contents_, texts_, faults_ and state_.checks, which several threads use
    State state_, old_;
    std::atomic<size_t> written_ = 0;  // files
};

}  // namespace tools::pack

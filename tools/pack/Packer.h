// Packs content/ into the files that the program and the content server read, and reports inconsistent content.
//
//   content/UI/CardIcon.blueprint.json          built in, as "UI/CardIcon"
//   content/Bundles/songs/comets.engine3d/...   the bundle "comets.engine3d" with all below its folder, by name; a file
//                                               order.txt there may list the paths that come first, one a line
//   content/Bundles/stage_parts/SpinCalm.clip.json   goes into every bundle that leads to it, as "stage_parts/SpinCalm"
//   content/sound/...                           top folders in small letters belong to other tools
//
// Several roots of this form are laid over each other: what other tools make goes to a root of its own. The output is
// resources.engine3d and a folder bundles/, which a content server hands out file by file: the bundles by name, and "catalogue"
// with the name, hash and size of each in MessagePack. The catalogue's file changes only when a bundle does, so the sum of its
// bytes serves as entity tag and as version of all content.
#pragma once
#include <map>
#include <set>
#include <string>
#include <vector>

#include "engine/core/OrderedMap.h"
#include "engine/data/AssetStore.h"
#include "tools/pack/Converter.h"

class Packer {
public:
    // `converters`: any text that identifies the converters' version. When it changes, all of them run again.
    Packer(std::vector<std::string> roots, std::string output, std::string converters = "")
        : roots_(std::move(roots)), output_(std::move(output)), converters_(std::move(converters)) {}

    // False when there are faults; the output is then left as it was.
    bool Run();
    const std::set<std::string>& Faults() const { return faults_; }  // "file:line: what"
    const std::string& Summary() const { return summary_; }

    // ---- kept between runs ----

    // Size and time of a file, as one number; 0 when it is missing.
    static uint64_t StampOf(const std::string& file);

    struct Aside {
        RECORD(Aside)
        std::string file;
        uint64_t stamp = 0;
    };
    // An asset: a source file as it is, or what a converter made of one.
    struct Item {
        RECORD(Item)
        std::string path, type, file, description;
        std::vector<std::string> parts;
        uint64_t stamp = 0;   // of its content
        std::string source;   // for messages
    };
    struct Source {
        RECORD(Source)
        uint64_t stamp = 0;
        std::vector<Aside> beside;
        std::vector<Item> items;
    };
    // A reference to another asset, checked while packing, and what was found.
    struct Look {
        RECORD(Look)
        std::string package, path, type;  // from which package it was looked for
        uint64_t answer = 0;
    };
    struct Check {
        RECORD(Check)
        uint64_t stamp = 0;
        std::vector<Look> looks;
        std::vector<std::string> needs;
    };
    struct State {
        RECORD(State)
        uint64_t program = 0;
        std::string converters;
        OrderedMap<std::string, Source> sources;  // by file
        OrderedMap<std::string, Check> checks;    // by package and path
        OrderedMap<std::string, uint64_t> packages;
        OrderedMap<std::string, std::string> hashes;
    };

private:
    friend class CheckReader;
    struct Place {  // of a source file
        std::string package, path, file;
        uint64_t stamp = 0;
    };
    // Everything that goes into one file. The built-in content has no name; the part shared by bundles is called "shared".
    struct Package {
        std::string name;
        std::vector<Item> items;
        std::shared_ptr<AssetStore> index;  // for look-ups; its entries are the items
        std::vector<std::string> order;
    };

    struct Found {
        Package* package = nullptr;
        size_t item = 0;
        const Item& operator*() const { return package->items[item]; }
        const Item* operator->() const { return &**this; }
        std::string Key() const { return package->name + ":" + package->items[item].path; }
    };

    void Scan();
    void Convert();
    void Index();
    void CheckAll();
    void Write();
    bool WriteBuiltIn(const std::string& file, AssetStore::Index index, const std::vector<Found>& items);

    Source ConvertOne(const Place& place, std::vector<std::string>& faults) const;
    const std::string& Content(const Item& item);
    Found Find(const Package& from, std::string_view path, const ClassInfo* type);
    uint64_t Answer(const Look& look);
    JsonValue Text(const Item& item);
    Asset<Object> Read(const Found& found);  // loads the asset itself, for others that refer to it
    void CheckItem(const Found& found);

    std::vector<std::string> roots_;
    std::string output_, converters_, summary_;
    std::vector<Place> places_;
    std::map<std::string, Package> packages_;
    std::unordered_map<std::string, std::string> contents_;  // by file
    std::unordered_map<std::string, JsonValue> texts_;       // by file
    std::unordered_map<std::string, Asset<Object>> read_;    // by key
    std::unordered_map<std::string, uint64_t> answers_;      // to looks
    std::set<std::string> faults_;
    State state_, old_;
};

/*
 * Serves the built-in content by path on top of the one store that AssetStore::BuiltIn() gives. A
 * lookup first finds an entry of that store and then reads it, at once or through LoadingWork in
 * the background. Freeing is queued as work that runs later on the main thread, or earlier if
 * somebody waits for it. The list of loaded objects joins what the stores have read with what the
 * scenes hold. The store is asked for anew in each call, so a store set by Open counts from the
 * next call on.
 */
#include "engine/data/Resources.h"

#include "engine/core/Application.h"
#include "engine/core/MainQueue.h"
#include "engine/core/Scenes.h"
#include "engine/data/AssetStore.h"
#include "engine/data/Bundle.h"

namespace {

// Frees unused assets in the frame loop's next phase Results, or earlier if Wait is called.
class Clearing : public LoadingWork {
public:
    // Both the queued call and a waiting caller end here, and whoever comes first does the work.
    // The flag is set before the work starts, so a second call returns at once.
    void Wait() override {
        if (isDone) return;
        isDone = true;
        // Destroying a template may release more assets, so this repeats until nothing is released.
        for (bool hasDropped = true; hasDropped;) {
            hasDropped = AssetStore::BuiltIn().DropUnused(true);
            // The operator |= has no short circuit, so each open bundle is cleared in each round,
            // even if an earlier store has already dropped something.
            for (Bundle* bundle : Bundle::AllOpen()) hasDropped |= bundle->Store().DropUnused(false);
        }
        Application::GiveBackMemory();
    }
};

}  // namespace

namespace Resources {

Asset<Object> Get(std::string_view path, const ClassInfo* type) { return AssetStore::BuiltIn().Get(path, type, AssetStore::By::WholePath); }

std::vector<Asset<Object>> GetAll(std::string_view folder, const ClassInfo* type) {
    while (folder.ends_with('/')) folder.remove_suffix(1);
    AssetStore& store = AssetStore::BuiltIn();
    std::vector<std::pair<std::string_view, size_t>> found;
    for (size_t i = 0; i < store.Entries().size(); ++i) {
        const std::string_view path = store.Entries()[i].path;
        // The slash after the folder matters: for "UI/Kit", "UI/Kit/Button" is inside but
        // "UI/Kitchen" isn't. The size is compared first, which keeps the index in range.
        const bool isInside = folder.empty() || (path.size() > folder.size() && path.starts_with(folder) && path[folder.size()] == '/');
        if (isInside && (!type || store.Gives(i, *type))) found.emplace_back(path, i);
    }
    std::ranges::sort(found);
    std::vector<Asset<Object>> all;
    for (auto [path, entry] : found)
        for (Asset<Object>& asset : store.GetAll(entry, type)) all.push_back(std::move(asset));
    return all;
}

std::vector<Asset<Object>> GetParts(std::string_view path, const ClassInfo* type) {
    AssetStore& store = AssetStore::BuiltIn();
    const size_t entry = store.Find(path, type, AssetStore::By::WholePath);
    return entry == AssetStore::None ? std::vector<Asset<Object>>() : store.GetAll(entry, type);
}

std::shared_ptr<LoadingWork> BeginGet(std::string_view path, const ClassInfo* type) {
    AssetStore& store = AssetStore::BuiltIn();
    std::vector<size_t> entries;
    // For "UI/Icons#star" the entry is that of "UI/Icons"; without a "#", substr gets npos and
    // takes the whole path. Begin still gets the full path, so that the part can be picked at the
    // end. If nothing is found, the work starts with no entries.
    if (size_t entry = store.Find(path.substr(0, path.rfind('#')), type, AssetStore::By::WholePath); entry != AssetStore::None)
        entries.push_back(entry);
    return store.Begin(std::move(entries), std::string(path), type, AssetStore::By::WholePath);
}

std::optional<std::string> GetBytes(std::string_view path) {
    AssetStore& store = AssetStore::BuiltIn();
    const size_t entry = store.Find(path, nullptr, AssetStore::By::WholePath);
    if (entry == AssetStore::None) return std::nullopt;
    return std::string(store.Bytes(entry));
}

std::vector<Object*> AllLoaded() {
    GetAll("BuiltIn", nullptr);  // the engine's own assets always count as loaded
    std::vector<Object*> all = AssetStore::AllRead();
    for (SceneObject* top : Scenes::TopObjects())
        top->Walk(Search::All, [&](SceneObject& object) {
            all.push_back(&object);
            all.insert(all.end(), object.Components().begin(), object.Components().end());
            return false;
        });
    return all;
}

Loading<Object> FreeUnused() {
    auto work = std::make_shared<Clearing>();
    // The queued call shares ownership of the work, so the clearing happens even if the caller
    // drops the result.
    MainQueue::Post([work] { work->Wait(); });
    return Loading<Object>(work);
}

bool Open(const std::string& path) {
    auto store = AssetStore::Open(path, AssetStore::Check::Index);
    if (store) AssetStore::SetBuiltIn(store);
    return store != nullptr;
}

}  // namespace Resources

/*
 * Wraps an AssetStore as a bundle and keeps the list of open bundles. Lookups and reading go to
 * the store, while the constructor, Close and the destructor keep the list current. Opening in the
 * background makes only the store on another thread; the Bundle itself is made in
 * BundleLoading::Wait on the main thread, because its constructor changes the unlocked list.
 */
#include "engine/data/Bundle.h"

#include "engine/core/Log.h"
#include "engine/core/MainQueue.h"
#include "engine/core/Workers.h"
#include "engine/data/AssetStore.h"

DESCRIBE(Bundle)

namespace {

constexpr std::string_view SceneEnding = ".scene";

std::vector<Bundle*>& Open_() {
    static std::vector<Bundle*> open;
    return open;
}

}  // namespace

// Opens a bundle on another thread.
class BundleLoading : public LoadingWork, public std::enable_shared_from_this<BundleLoading> {
public:
    template <class OpenStore>
    static Loading<Bundle> Start(OpenStore openStore) {
        // The task holds a share of the work and hands it to the main queue, so the work lives
        // until Wait has run there, even if the caller drops its Loading. The post comes before
        // the store is returned, so Wait depends on opened_.Get() to deliver the finished store.
        auto work = std::make_shared<BundleLoading>();
        work->opened_ = Workers::Run([openStore = std::move(openStore), work]() mutable {
            auto store = openStore();
            MainQueue::Post([work = std::move(work)] { work->Wait(); });
            return store;
        });
        return Loading<Bundle>(work);
    }
    // Runs from the main queue or from a caller that waits, whichever is first; the later call
    // finds isDone set and does nothing. If the store is null, no bundle is made, but the work
    // still counts as done.
    void Wait() override {
        if (isDone) return;
        if (std::shared_ptr<AssetStore> store = opened_.Get()) result = Bundle::From(std::move(store));
        isDone = true;
        opened_ = {};
        pending_.reset();
    }

private:
    Workers::Result<std::shared_ptr<AssetStore>> opened_;
    std::optional<MainQueue::Pending> pending_{std::in_place};
};

Bundle::Bundle(std::shared_ptr<AssetStore> store) : store_(std::move(store)) {
    SetName(store_->Name());
    Open_().insert(Open_().begin(), this);
}

Bundle::~Bundle() { std::erase(Open_(), this); }

// Passes a failed opening on as null; the constructor itself needs a store.
Asset<Bundle> Bundle::From(std::shared_ptr<AssetStore> store) { return store ? Asset<Bundle>(new Bundle(std::move(store))) : nullptr; }

Asset<Bundle> Bundle::Open(const std::string& path) { return From(AssetStore::Open(path, AssetStore::Check::Contents)); }
Asset<Bundle> Bundle::FromBytes(std::string bytes) { return From(AssetStore::FromBytes(std::move(bytes))); }
Loading<Bundle> Bundle::OpenInBackground(const std::string& path) {
    return BundleLoading::Start([path] { return AssetStore::Open(path, AssetStore::Check::Contents); });
}
Loading<Bundle> Bundle::FromBytesInBackground(std::string bytes) {
    return BundleLoading::Start([bytes = std::move(bytes)]() mutable { return AssetStore::FromBytes(std::move(bytes)); });
}

// A second call does nothing. store_ stays set, so the index can still be read, and the
// destructor's erase then finds nothing to remove.
void Bundle::Close() {
    if (!IsAlive()) return;
    std::erase(Open_(), this);
    End();
    store_->DropAll();
}

// This is the list itself, not a copy: opening or closing a bundle while going through it
// invalidates iterators.
const std::vector<Bundle*>& Bundle::AllOpen() { return Open_(); }

std::vector<std::string> Bundle::AssetPaths() const {
    std::vector<std::string> paths;
    for (const auto& entry : store_->Entries())
        if (!entry.path.ends_with(SceneEnding)) paths.push_back(entry.path);
    return paths;
}

std::vector<std::string> Bundle::ScenePaths() const {
    std::vector<std::string> paths;
    for (const auto& entry : store_->Entries())
        if (entry.path.ends_with(SceneEnding)) paths.push_back(entry.path);
    return paths;
}

Asset<Object> Bundle::Get(std::string_view name, const ClassInfo* type) { return store_->Get(name, type, AssetStore::By::LastPartToo); }

// Gives is asked first, so entries that can't have the type aren't read.
std::vector<Asset<Object>> Bundle::GetAll(const ClassInfo* type) {
    std::vector<Asset<Object>> all;
    for (size_t i = 0; i < store_->Entries().size(); ++i)
        if (!type || store_->Gives(i, *type))
            for (Asset<Object>& asset : store_->GetAll(i, type)) all.push_back(std::move(asset));
    return all;
}

std::vector<Asset<Object>> Bundle::GetParts(std::string_view name, const ClassInfo* type) {
    const size_t entry = store_->Find(name, type, AssetStore::By::LastPartToo);
    return entry == AssetStore::None ? std::vector<Asset<Object>>() : store_->GetAll(entry, type);
}

// For "Hero#Run" the entry is looked up as "Hero", but the work gets the full name. If nothing
// fits, the work starts without entries.
std::shared_ptr<LoadingWork> Bundle::Begin(std::string_view name, const ClassInfo* type, bool all) {
    std::vector<size_t> entries;
    for (size_t i = 0; all && i < store_->Entries().size(); ++i)
        if (!type || store_->Gives(i, *type)) entries.push_back(i);
    if (const size_t one = all ? AssetStore::None : store_->Find(name.substr(0, name.rfind('#')), type, AssetStore::By::LastPartToo);
        one != AssetStore::None)
        entries.push_back(one);
    return store_->Begin(std::move(entries), std::string(name), type, AssetStore::By::LastPartToo);
}

// The copy stays valid after the bundle is gone. An empty asset gives an empty string, a missing
// one nullopt.
std::optional<std::string> Bundle::GetBytes(std::string_view name) {
    const size_t entry = store_->Find(name, nullptr, AssetStore::By::LastPartToo);
    if (entry == AssetStore::None) return std::nullopt;
    return std::string(store_->Bytes(entry));
}

bool Bundle::Contains(std::string_view name) const { return store_->Find(name, nullptr, AssetStore::By::LastPartToo) != AssetStore::None; }

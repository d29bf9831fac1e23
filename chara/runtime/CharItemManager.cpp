/*
 * Finds an item by its name in the list, loads the bundle of its model and keeps both for later
 * requests. LoadItem() first makes sure that the list is there, then LoadModel() takes the model
 * and its clips from the bundle, and the result goes into charItems_. Bundles are kept apart in
 * bundleHandles_, by model, because several items may share one. Without an instance, the static
 * methods do nothing or return an empty result.
 */
#include "chara/runtime/CharItemManager.h"

#include <algorithm>

#include "assets/AssetBundleDownloader.h"
#include "engine/core/Log.h"
#include "engine/data/AssetKinds.h"
#include "frame/data/GeneralUtility.h"

namespace Ovra {

using AssetBundles::AssetBundleManager;
using AssetBundles::AssetBundleTag;

namespace {

constexpr const char* ListName = "chara_item";

std::string BundleOf(const std::string& model) { return "chara_item_" + model; }

RoutineOf<Asset<Bundle>> Load(std::string name, bool showsProgress) {
    AssetBundleDownloader downloader(Wanted::Optional);
    if (showsProgress) downloader.UseDefaultProgress();
    downloader.IsProgressTouchOK = true;
    downloader.AddFile({name}, true, AssetBundles::CachePriority::Low, AssetBundleTag::Default);
    co_await downloader.Run();
    const auto* entry = downloader.Result[name];
    co_return entry ? entry->Asset : nullptr;
}

void Unload(const Asset<Bundle>& bundle) {
    if (bundle) AssetBundleManager::UnloadAssetBundle(bundle, AssetBundleTag::Default);
}

}  // namespace

void CharItemManager::OnWake() {
    GeneralUtility::onReturnTitle.Add(this, [] { Reset(); });
}

Routine CharItemManager::Init() {
    if (const auto manager = Instance()) co_await manager->StartRoutine(manager->LoadList());
}

Routine CharItemManager::LoadCharItemAsync(std::string item_id, bool progress_bar) {
    if (const auto manager = Instance()) co_await manager->StartRoutine(manager->LoadItem(std::move(item_id), progress_bar));
}

// Does nothing once the list has been read. After a missing bundle or bad JSON, hasList_ stays
// false, so the next LoadItem() tries again.
Routine CharItemManager::LoadList() {
    if (hasList_) co_return;
    co_await AssetBundleManager::InitDefaultSettings();
    const auto bundle = co_await Load(ListName, true);
    if (const auto text = bundle ? bundle->Get<TextAsset>(ListName) : nullptr) try {
            // The entries own their strings, so the bundle can be unloaded below. Bad JSON throws
            // before the assignment, which leaves the old list as it was.
            mstCharItemDataList_ = ReadCharItems(text->Text());
            hasList_ = true;
        } catch (const JsonError& error) {
            Log::Warning(std::string(ListName) + ": " + error.what());
        }
    Unload(bundle);
    co_await NextFrame();
}

Routine CharItemManager::LoadItem(std::string item_id, bool progress_bar) {
    co_await LoadList();
    Error.clear();
    const auto held = GetCharItem(item_id);
    // An item whose model failed is held without a blueprint. It doesn't count as loaded, so
    // asking for it again repeats the load.
    if (held && held->blueprint) co_return;
    const auto master = std::ranges::find(mstCharItemDataList_, item_id, &CharItemData::strId);
    if (master == mstCharItemDataList_.end()) {
        Error = item_id + " : は char_item リストに見つかりませんでした.";
        co_return;
    }
    const auto item = std::make_shared<CharItem>(*master);
    co_await LoadModel(item, progress_bar);
    if (held) Error.clear();  // it has failed twice: this story goes on without it. The next story has a new manager, and asks again
    // Stored even without a model, so that the next request for this name finds it in held and
    // knows that it is a repeat.
    charItems_[item_id] = item;
    co_await NextFrame();
}

Routine CharItemManager::LoadModel(std::shared_ptr<CharItem> item, bool progress_bar) {
    const std::string& model = item->data.bundleName;
    // Another item with the same model may have loaded the bundle already. A failed load isn't
    // stored, so a later call downloads it again.
    if (!bundleHandles_.Contains(model)) {
        if (const auto loaded = co_await Load(BundleOf(model), progress_bar)) bundleHandles_[model] = loaded;
    }
    const Asset<Bundle>* bundle = bundleHandles_.Find(model);
    if (bundle) item->blueprint = (*bundle)->Get<SceneObject>(model);
    if (item->blueprint) item->animationClips = (*bundle)->GetAll<Clip>();
    else Error = "LoadCharItem failed... : " + item->data.strId;
}

std::shared_ptr<CharItem> CharItemManager::GetCharItem(const std::string& item_id) {
    const auto manager = Instance();
    const auto* item = manager ? manager->charItems_.Find(item_id) : nullptr;
    return item ? *item : nullptr;
}

std::vector<std::string> CharItemManager::GetCharItemList() {
    std::vector<std::string> ids;
    if (const auto manager = Instance())
        for (const CharItemData& item : manager->mstCharItemDataList_) ids.push_back(item.strId);
    return ids;
}

void CharItemManager::UnloadCharItem(const std::string& item_id) {
    if (const auto manager = Instance(); manager && manager->charItems_.Remove(item_id)) manager->ReleaseUnusedBundles();
}

// Unloads the bundles whose model no item in charItems_ uses. If items A and B share a model,
// removing A keeps its bundle and then removing B unloads it.
void CharItemManager::ReleaseUnusedBundles() {
    // Goes backwards, so that removing an entry doesn't shift those still to be checked.
    for (size_t i = bundleHandles_.size(); i-- > 0;) {
        const auto& [model, bundle] = bundleHandles_.At(i);
        if (std::ranges::any_of(charItems_, [&](const auto& item) { return item.second->BundleName() == model; })) continue;
        Unload(bundle);
        // Passes a copy of the name, because model refers to the key inside the entry being
        // removed.
        bundleHandles_.Remove(std::string(model));
    }
}

void CharItemManager::UnloadCharItemAll() {
    if (const auto manager = Instance()) manager->charItems_.clear();
}

void CharItemManager::ReleaseBundleDataAll() {
    const auto manager = Instance();
    if (!manager) return;
    for (const auto& [model, bundle] : manager->bundleHandles_) Unload(bundle);
    manager->bundleHandles_.clear();
}

// hasList_ must be cleared together with the list. Otherwise LoadList() would return at once and
// names would be looked up in an empty list.
void CharItemManager::Exit() {
    UnloadCharItemAll();
    ReleaseBundleDataAll();
    if (const auto manager = Instance()) {
        manager->mstCharItemDataList_.clear();
        manager->hasList_ = false;
    }
}

}  // namespace Ovra

DESCRIBE(Ovra::CharItemManager)

/*
 * Turns requests for sprites into shared Data records and lets routines wait on them. Most
 * requests pass through Obtain, which hands out the cached record or makes a new one and starts
 * Load to fill it. The cache, the running load and the waiting routines share that record, so it
 * outlives its removal from the cache. `loaded` is the signal between them: Load sets it when it
 * ends, and removal sets it early. Attach puts the results into images. Download is a separate
 * path that works without Obtain and Load.
 */
#include "assets/SpriteAssetManager.h"

#include <algorithm>
#include <utility>

#include "assets/AssetBundleDownloader.h"
#include "engine/core/AtEnd.h"
#include "engine/core/FrameTime.h"
#include "engine/core/SceneObject.h"
#include "engine/toolkit/Image.h"

namespace Ovra {

using AssetBundles::AssetBundleTag;
using Manager = AssetBundles::AssetBundleManager;

namespace {

constexpr Color White{1, 1, 1, 1};
constexpr float LateFade = 0.15f;  // seconds in which a picture appears that comes after its image

// Both spellings of a bundle lead to one file name, and so to one BundleHold. Cache keys keep the
// caller's spelling.
std::string FileNameOf(std::string bundleName) {
    if (!bundleName.ends_with(Bundle::Extension)) bundleName += Bundle::Extension;
    return bundleName;
}

// Gives the first exact match, or null. The list must not contain null sprites, since each name is
// read unchecked.
Asset<Sprite> Named(const std::vector<Asset<Sprite>>& sprites, std::string_view name) {
    const auto found = std::ranges::find(sprites, name, [](const Asset<Sprite>& sprite) -> const std::string& { return sprite->Name(); });
    return found == sprites.end() ? nullptr : *found;
}

// Uses AssetBundleDownloader, which can show a progress bar. After an error, `use` isn't called.
Routine Download(std::string bundleName, bool useDefaultProgress, std::function<void(const std::vector<Asset<Sprite>>&)> use) {
    AssetBundleDownloader downloader(Wanted::Optional);
    if (useDefaultProgress) downloader.UseDefaultProgress();
    downloader.AddFile({FileNameOf(std::move(bundleName))}, true, AssetBundles::CachePriority::Low, AssetBundleTag::Downloader, "");
    co_await downloader.Run();
    // Leaves before Unload as well, because the result's file is only used after a success.
    if (downloader.Result.IsError()) co_return;
    // Exactly one file was added above, so its result is number 0.
    const AssetBundleDownloader::DownloadAsset& file = downloader.Result.DownloadList[0];
    co_await file.Asset->GetAllInBackground<Sprite>();
    use(file.Asset->GetAll<Sprite>());
    file.Unload();
}

}  // namespace

// Shared by all loads from one bundle. When the last load ends, the tag UISprite is removed from the bundle.
struct SpriteAssetManager::BundleHold {
    // Its own copy, since the destructor needs the name after the load that created the hold may
    // have ended.
    const std::string name;
    ~BundleHold() { Manager::UnloadAssetBundle(name, AssetBundleTag::UISprite); }
};

// The list is taken by value, so the routine keeps the records alive while it polls them. An empty
// list ends the wait at once; null entries aren't allowed.
Routine SpriteAssetManager::WaitFor(std::vector<SharedData> pictures) {
    co_await Until(
        [&] { return std::ranges::all_of(pictures, [](const SharedData& data) { return data->loaded || Manager::HasStalled(data->file); }); });
}

Routine SpriteAssetManager::WaitForAll(double longest) {
    const double late = FrameTime::RealTime() + longest;
    // Looks up the manager at each check, because the scene can end during the wait. Started at
    // time 100 with `longest` 5, it gives up once the clock has passed 105. Pictures requested
    // without caching aren't waited for.
    co_await Until([late] {
        const auto manager = Instance();
        return !manager || FrameTime::RealTime() > late ||
               std::ranges::all_of(manager->data_, [](const auto& entry) { return entry.second->loaded; });
    });
}

// Null can also mean that the picture is still loading, so it doesn't prove a failure.
Asset<Sprite> SpriteAssetManager::GetSpriteFromCache(const std::string& iKey) const {
    const auto data = data_.Find(iKey);
    return data && (*data)->loaded ? (*data)->sprite : nullptr;
}

std::vector<Asset<Sprite>> SpriteAssetManager::GetSpritesFromCache(const std::string& iKey) const {
    const auto data = data_.Find(iKey);
    return data && (*data)->loaded ? (*data)->sprites : std::vector<Asset<Sprite>>();
}

// ---- loading ----

std::shared_ptr<SpriteAssetManager::Data> SpriteAssetManager::Obtain(const std::string& bundleName, const std::string& assetPath, bool cache,
                                                                     bool force) {
    // For "song_jacket_1" and "jacket_1" the key is "jacket_1"; without an asset path it is
    // "song_jacket_1". The bundle isn't part of the first key, so equal asset paths share one
    // entry.
    const std::string& key = assetPath.empty() ? bundleName : assetPath;
    const auto found = data_.Find(key);
    // The entry may still be loading; the caller then joins that load instead of starting a second
    // one.
    if (found && !force) return *found;
    // A forced reload refills the same record, so those who already hold it get the new sprite
    // too.
    const auto data = found ? *found : std::make_shared<Data>();
    data->loaded = false;
    data->file = FileNameOf(bundleName);
    // An uncached record lives only as long as its load and its holders, and the next request for
    // it loads again.
    if (!found && cache) {
        MakeRoom();
        data_[key] = data;
    }
    // Comes after the insertion, so that Load finds its entry in the cache if it has to remove it.
    StartRoutine(Load(bundleName, assetPath, data));
    return data;
}

// Other routines wait until `loaded` is set, so it is set even after an error.
Routine SpriteAssetManager::Load(std::string bundleName, std::string assetPath, std::shared_ptr<Data> data) {
    // Declared first, so it is destroyed last: the sprite is stored and this load's hold released
    // before waiting routines see `loaded`. It covers each early co_return as well.
    const AtEnd done([&] { data->loaded = true; });
    const std::string& key = assetPath.empty() ? bundleName : assetPath;
    const std::string& file = data->file;
    // The map has only a weak pointer, so it doesn't keep the hold alive. If two pictures of one
    // bundle load at once, the second joins the first's hold, and the tag stays until both have
    // ended.
    std::shared_ptr<BundleHold> hold = bundleReferenceCounter_[file].lock();
    if (!hold) bundleReferenceCounter_[file] = hold = std::shared_ptr<BundleHold>(new BundleHold{file});

    // Must follow the taking of the hold; otherwise another load of this bundle could end now and
    // remove the tag.
    const auto load = Manager::LoadAssetBundleAsync(file, AssetBundleTag::UISprite);
    co_await load;
    // The key may belong to a newer record by now, if this one was removed and requested again;
    // that one must stay. After other errors the entry remains, loaded but without a sprite.
    if (load->GetErrorCode() == AssetBundles::AssetBundleErrorCode::HTTPError)  // removes the entry, since a new request may succeed
        if (const auto kept = data_.Find(key); kept && *kept == data) data_.Remove(key);
    const Asset<Bundle> bundle = load->GetAssetBundle();
    if (!bundle || data->isDropped) co_return;

    const std::string_view name = Manager::GetResourceName(assetPath);
    if (!name.empty()) {
        // Usually the picture's file has the sprite's name. Then the bundle's other pictures needn't be decoded.
        const auto picture = bundle->GetInBackground<Sprite>(name);
        co_await picture;
        data->sprite = picture.Get();
        if (!bundle || (data->sprite && data->sprite->Name() == name)) co_return;  // without a bundle: it was unloaded meanwhile
    }
    co_await bundle->GetAllInBackground<Sprite>();
    // The bundle can be unloaded during the wait, so it is checked again. If the quick attempt
    // gave a sprite of another name, the search below replaces it, with null if no name matches.
    std::vector<Asset<Sprite>> sprites = bundle ? bundle->GetAll<Sprite>() : std::vector<Asset<Sprite>>();
    if (name.empty()) data->sprites = std::move(sprites);
    else data->sprite = Named(sprites, name);
}

// If the cache is full, removes the oldest loaded entry. If all are still loading, the cache grows.
void SpriteAssetManager::MakeRoom() {
    // With 299 entries nothing happens; with 300 one goes, and the caller's new one makes it 300
    // again.
    if (data_.size() < CacheLimit) return;
    const auto oldest = std::ranges::find_if(data_, [](const auto& entry) { return entry.second->loaded; });
    // The key is copied, because the original is part of the entry that is being removed.
    if (oldest != data_.end()) data_.Remove(std::string(oldest->first));
}

SpriteAssetManager::SharedData SpriteAssetManager::GetFromCacheOrLoad(const std::string& iAssetBundleName, const std::string& iAssetPath,
                                                                      bool iCache) {
    return Obtain(iAssetBundleName, iAssetPath, iCache, false);
}

Routine SpriteAssetManager::LoadSpriteAsset(std::string iAssetBundleName, std::string iAssetPath, bool iCache, bool iForce) {
    co_await WaitFor({Obtain(iAssetBundleName, iAssetPath, iCache, iForce)});
}

Routine SpriteAssetManager::LoadAndCacheAllSpriteAsset(std::string iAssetBundleName, bool iUseDefaultProgress) {
    // The scene may end during the download, so the manager is held by a Ref and checked for each
    // sprite. Existing entries stay, even those still loading.
    return Download(std::move(iAssetBundleName), iUseDefaultProgress, [manager = Ref(this)](const std::vector<Asset<Sprite>>& sprites) {
        for (const Asset<Sprite>& sprite : sprites)
            if (manager && !manager->data_.Contains(sprite->Name()))
                manager->data_[sprite->Name()] = std::make_shared<Data>(Data{.sprite = sprite, .loaded = true});
    });
}

Routine SpriteAssetManager::LoadSpriteAsset(std::string iAssetBundleName, std::string iFileName, std::function<void(const Asset<Sprite>&)> iLoadEndCB,
                                            bool iUseDefaultProgress) {
    // The callback gets null if the bundle was loaded but has no sprite of that name.
    return Download(std::move(iAssetBundleName), iUseDefaultProgress,
                    [name = std::move(iFileName), callback = std::move(iLoadEndCB)](const auto& sprites) { callback(Named(sprites, name)); });
}

Routine SpriteAssetManager::LoadAllSpriteAsset(std::string iAssetBundleName, std::function<void(const std::vector<Asset<Sprite>>&)> iLoadEndCB,
                                               bool iUseDefaultProgress) {
    return Download(std::move(iAssetBundleName), iUseDefaultProgress, std::move(iLoadEndCB));
}

// ---- removal ----

static void Drop(SpriteAssetManager::Data& data) {
    // Must be read before `loaded` is overwritten. A record still loading becomes dropped, which
    // lets Load skip the decoding; a finished one doesn't.
    data.isDropped = !data.loaded;
    data.loaded = true;  // ends the waiting for it
}

void SpriteAssetManager::RemoveFromCache(const std::string& iKey) {
    const auto data = data_.Find(iKey);
    if (!data) return;
    Drop(**data);
    data_.Remove(iKey);
}

void SpriteAssetManager::RemoveFromCacheAll() {
    if (const auto manager = Instance()) manager->Clear();
}

void SpriteAssetManager::Clear() {
    // Waiting routines hold the records themselves, so emptying the map alone wouldn't release
    // them.
    for (const auto& [key, data] : data_) Drop(*data);
    data_.clear();
}

// ---- images ----

void SpriteAssetManager::AttachSprite(const std::string& iAssetBundleName, const std::string& iAssetPath, Image* iTarget, bool iCache) {
    StartRoutine(Attach(iAssetBundleName, iAssetPath, {iTarget}, {}, iCache));
}

void SpriteAssetManager::AttachSprites(const std::string& iAssetBundleName, const std::vector<Image*>& iTargets, std::vector<int> iIndexes,
                                       bool iCache) {
    StartRoutine(Attach(iAssetBundleName, {}, {iTargets.begin(), iTargets.end()}, std::move(iIndexes), iCache));
}

// An image whose colour other code changes meanwhile, as when a list shows something else there, keeps that colour.
static Routine FadeIn(std::vector<Ref<Image>> images) {
    for (const Ref<Image>& image : images) image->color.a = 0;
    for (float alpha = 0; !images.empty() && alpha < 1;) {
        co_await NextFrame();
        // `before` is the alpha written in the previous frame. A frame of 0.06 s adds 0.4, so the
        // steps are 0.4, 0.8 and, capped, 1.
        const float before = std::exchange(alpha, std::min(alpha + FrameTime::UnscaledDelta() / LateFade, 1.0f));
        // Must come before the new alpha is written. Exact comparison works, because the image
        // holds the very value stored last time. Only alpha is compared.
        std::erase_if(images, [=](const Ref<Image>& image) { return !image || image->color.a != before; });
        for (const Ref<Image>& image : images) image->color.a = alpha;
    }
}

// If the sprite is already loaded, the image has it when the call returns. Otherwise it fades in later.
Routine SpriteAssetManager::Attach(std::string bundleName, std::string assetPath, std::vector<Ref<Image>> targets, std::vector<int> indexes,
                                   bool cache) {
    const SharedData data = Obtain(bundleName, assetPath, cache, false);
    for (const Ref<Image>& target : targets)
        if (target) {
            // Removes the old picture, and lets the check after the wait recognise a sprite that
            // other code has set.
            target->sprite = nullptr;
            // Replaces what an earlier Attach left here, so that one will skip this image.
            target->Host()->GetOrAdd<SpriteAttachKey>()->awaited = data;
        }
    // Must be read before the wait, after which `loaded` is true in any case.
    const bool isLate = !data->loaded;
    std::vector<Ref<Image>> late;
    co_await Until([&] { return data->loaded; });
    for (size_t i = 0; i < targets.size(); ++i) {
        SpriteAttachKey* latest = targets[i] ? targets[i]->Host()->Get<SpriteAttachKey>() : nullptr;
        if (!latest || latest->awaited != data) continue;  // the image was destroyed, or waits for another sprite now
        // If the same picture was requested twice for this image, the second routine finds null
        // here and skips it.
        latest->awaited = nullptr;
        if (targets[i]->sprite) continue;  // other code has set a sprite meanwhile
        // With indexes {2} and two images, image 0 gets sprite 2 and image 1 gets sprite 1. A
        // negative index becomes huge and fails the range check below, which gives null.
        const size_t index = i < indexes.size() ? size_t(indexes[i]) : i;
        const Asset<Sprite> sprite = !assetPath.empty() ? data->sprite : index < data->sprites.size() ? data->sprites[index] : nullptr;
        targets[i]->sprite = sprite;
        if (!sprite) continue;
        // Also makes an image visible again that SpritePack::Paste had made transparent.
        targets[i]->color = White;
        if (isLate) late.push_back(targets[i]);
    }
    co_await FadeIn(std::move(late));
}

}  // namespace Ovra

DESCRIBE(Ovra::SpriteAssetManager)
DESCRIBE(Ovra::SpriteAttachKey)

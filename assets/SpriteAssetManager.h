// Loads the pictures of the current screen from bundles and caches them until the screen changes at the latest.
//
//   SpriteAssetManager::Instance()->AttachSprite("song_jacket_1", "jacket_1", jacket.Image);
//
// Bundle names may leave out their extension. An empty asset path means all sprites of the bundle.
#pragma once
#include <functional>
#include <memory>
#include <string>
#include <unordered_map>
#include <vector>

#include "engine/core/OrderedMap.h"
#include "engine/draw/Sprite.h"
#include "ui/core/SceneBehaviourSingleton.h"

class Image;

namespace Ovra {

class SpriteAssetManager : public Vyxo::SceneBehaviourSingleton<SpriteAssetManager> {
    COMPONENT(SpriteAssetManager, SceneBehaviour)
public:
    static constexpr size_t CacheLimit = 300;

    struct Data {
        Asset<Sprite> sprite;
        std::vector<Asset<Sprite>> sprites;  // all sprites of the bundle, if the asset path was empty
        bool loaded = false;                 // also true if the load failed or the cache dropped it: then there may be no sprite
        bool isDropped = false;              // removed from the cache while it was loading
        std::string file;
    };
    using SharedData = std::shared_ptr<const Data>;

    static Routine WaitFor(std::vector<SharedData> pictures);  // until each has loaded or stalled
    static Routine WaitForAll(double longest);                 // until all in the cache have loaded, but at most `longest` seconds
    bool IsExistCache(const std::string& iKey) const { return data_.Contains(iKey); }  // also while it is loading
    Asset<Sprite> GetSpriteFromCache(const std::string& iKey) const;                   // by asset path
    std::vector<Asset<Sprite>> GetSpritesFromCache(const std::string& iKey) const;     // by bundle name

    // Shows a sprite as soon as it is loaded; until then the image has none. If several are requested or set, the latest stays.
    void AttachSprite(const std::string& iAssetBundleName, const std::string& iAssetPath, Image* iTarget, bool iCache = true);
    // Image i shows the bundle's sprite number iIndexes[i]; without indexes, number i.
    void AttachSprites(const std::string& iAssetBundleName, const std::vector<Image*>& iTargets, std::vector<int> iIndexes = {}, bool iCache = true);

    // Returns at once; the result's sprite is set when it has loaded.
    SharedData GetFromCacheOrLoad(const std::string& iAssetBundleName, const std::string& iAssetPath, bool iCache = true);
    // Waits until the sprite has loaded or stalled. With iForce, a cached one is loaded again.
    Routine LoadSpriteAsset(std::string iAssetBundleName, std::string iAssetPath, bool iCache = true, bool iForce = false);
    // Caches each sprite of a bundle under the sprite's name.
    Routine LoadAndCacheAllSpriteAsset(std::string iAssetBundleName, bool iUseDefaultProgress = false);

    void RemoveFromCache(const std::string& iKey);
    static void RemoveFromCacheAll();  // does nothing in a scene without a SpriteAssetManager

    // These two bypass this manager's cache, and call the callback only if the bundle was loaded.
    static Routine LoadSpriteAsset(std::string iAssetBundleName, std::string iFileName, std::function<void(const Asset<Sprite>&)> iLoadEndCB,
                                   bool iUseDefaultProgress = false);
    static Routine LoadAllSpriteAsset(std::string iAssetBundleName, std::function<void(const std::vector<Asset<Sprite>>&)> iLoadEndCB,
                                      bool iUseDefaultProgress = false);

    void OnDestroyed() override { Clear(); }

private:
    struct BundleHold;

    std::shared_ptr<Data> Obtain(const std::string& bundleName, const std::string& assetPath, bool cache, bool force);
    Routine Load(std::string bundleName, std::string assetPath, std::shared_ptr<Data> data);
    Routine Attach(std::string bundleName, std::string assetPath, std::vector<Ref<Image>> targets, std::vector<int> indexes, bool cache);
    void MakeRoom();
    void Clear();

    OrderedMap<std::string, std::shared_ptr<Data>> data_;
    std::unordered_map<std::string, std::weak_ptr<BundleHold>> bundleReferenceCounter_;
};

// A component of an image's object: it holds the picture that the image waits for. An older picture that arrives late isn't shown.
class SpriteAttachKey : public SceneBehaviour {
    COMPONENT(SpriteAttachKey, SceneBehaviour)
public:
    SpriteAssetManager::SharedData awaited;
};

}  // namespace Ovra

// The pictures of the current screen, fetched from bundles and kept while the screen lasts.
//
//   SpriteAssetManager::Instance()->AttachSprite("song_jacket_1", "jacket_1", jacket.Image);
//
// Bundle names may leave out their ending. An empty asset path means all sprites of the bundle.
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
        std::vector<Asset<Sprite>> sprites;  // of a whole bundle
        bool loaded = false;   // or failed, or dropped while it was on its way: then there is no sprite
        bool isBreak = false;  // dropped
        std::string file;
    };
    using SharedData = std::shared_ptr<const Data>;

    static Routine WaitFor(std::vector<SharedData> pictures);  // until each has come, or stands still
    static Routine WaitForAll(double longest);                 // until all that were asked for have; real seconds
    bool IsExistCache(const std::string& iKey) const { return data_.Contains(iKey); }  // loaded or on its way
    Asset<Sprite> GetSpriteFromCache(const std::string& iKey) const;                   // by asset path
    std::vector<Asset<Sprite>> GetSpritesFromCache(const std::string& iKey) const;     // by bundle name

    // Shows a sprite as soon as it is there; until then the image has none. The last one asked for or put there wins.
    void AttachSprite(const std::string& iAssetBundleName, const std::string& iAssetPath, Image* iTarget, bool iCache = true);
    // Image i shows the bundle's sprite number iIndexes[i]; without indexes, number i.
    void AttachSprites(const std::string& iAssetBundleName, const std::vector<Image*>& iTargets, std::vector<int> iIndexes = {}, bool iCache = true);

    // The entry fills itself.
    SharedData GetFromCacheOrLoadoad(const std::string& iAssetBundleName, const std::string& iAssetPath, bool iCache = true);
    // Until it has loaded, or stands still; with force, again.
    Routine LoadSpriteAsset(std::string iAssetBundleName, std::string iAssetPath, bool iCache = true, bool iForce = false);
    // Caches each sprite of a bundle under its own name.
    Routine LoadAndCacheAllSpriteAsset(std::string iAssetBundleName, bool iUseDefaultProgress = false);

    void RemoveFromCache(const std::string& iKey);
    static void RemoveFromCacheAll();  // a scene without a manager has nothing to remove

    // Past the cache. The callback comes only if the bundle did.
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

// On an image's object: what it waits for. Anything older that arrives late is not for it.
class SpriteAttachKey : public SceneBehaviour {
    COMPONENT(SpriteAttachKey, SceneBehaviour)
public:
    SpriteAssetManager::SharedData awaited;
};

}  // namespace Ovra

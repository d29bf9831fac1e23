// The pictures of the current screen, fetched from bundles and kept while the screen lasts.
//
//   SpriteAssetManager::Instance()->AttachSprite("song_jacket_1", "jacket_1", jacket.Image);
//
// Bundle names may leave out their ending. An empty asset path means all sprites of the bundle.
#pragma once
#include <functional>
#include <memory>
#include <span>
#include <string>
#include <unordered_map>
#include <vector>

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
        bool loaded = false;   // or failed: then there is no sprite
        bool isBreak = false;  // dropped while it was on its way
    };
    using LoadAllCallback = std::function<void(const std::vector<Asset<Sprite>>&)>;

    bool IsLoading() const { return loadCount_ > 0; }
    bool IsExistCache(const std::string& iKey) const { return datas_.contains(iKey); }  // loaded or on its way
    Asset<Sprite> GetSpriteFromCache(const std::string& iKey) const;                    // by asset path
    std::vector<Asset<Sprite>> GetSpritesFromCache(const std::string& iKey) const;      // by bundle name

    // Shows a sprite as soon as it is there; until then the image is transparent. The last one asked for wins.
    void AttachSprite(const std::string& iAseetBundleName, const std::string& iAssetPath, Image* iTarget, bool iCache = true);
    // Image i shows the bundle's sprite number iIndexs[i], or i.
    void AttachSprites(const std::string& iAseetBundleName, std::span<Image* const> iTargets, std::span<const int> iIndexs = {},
                       bool iCache = true);

    // The entry fills itself; force loads again what is there.
    std::shared_ptr<const Data> GetFromCacheOrLoadoad(const std::string& iAseetBundleName, const std::string& iAssetPath, bool iCache = true,
                                                      bool iForce = false);
    Routine LoadSpriteAsset(std::string iAseetBundleName, std::string iAssetPath, bool iCache = true, bool iForce = false);
    // Caches each sprite of a bundle under its own name.
    Routine LoadAndCacheAllSpriteAsset(std::string iAseetBundleName, bool iUseDefaultProgress = false);

    void RemoveFromCache(const std::string& iKey);
    static void RemoveFromCacheAll();  // where a scene has no manager there is nothing to remove

    // Past the cache. The callback comes only if the bundle did.
    static Routine LoadSpriteAsset(std::string iAseetBundleName, std::string iFileName, std::function<void(const Asset<Sprite>&)> iLoadEndCB,
                                   bool iUseDefaultErrorProc = true, bool iUseDefaultProgress = false);
    static Routine LoadAllSpriteAsset(std::string iAseetBundleName, LoadAllCallback iLoadEndCB, bool iUseDefaultErrorProc = true,
                                      bool iUseDefaultProgress = false);

    void OnDestroyed() override;

private:
    std::unordered_map<std::string, std::shared_ptr<Data>> datas_;
    int loadCount_ = 0;
};

}  // namespace Ovra

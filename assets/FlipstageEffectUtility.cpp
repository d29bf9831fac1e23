#include "assets/FlipstageEffectUtility.h"

#include "assets/AssetBundleDownloader.h"
#include "engine/data/Resources.h"

namespace Ovra::FlipstageEffectUtility {

static FlipstageCreateTexture* Maker() {
    const auto manager = FlipstageEffectManager::Instance();
    return manager ? manager->CreateTexture() : nullptr;
}

FlipstageLayer GetPresetLayer(PresetLayer preset_layer) {
    const auto manager = FlipstageEffectManager::Instance();
    return manager ? manager->GetPresetLayer(preset_layer) : nullptr;
}

bool DestroyEffect(const std::shared_ptr<FlipstageEffectBase>& iEffect) {
    const auto manager = FlipstageEffectManager::Instance();
    return manager && iEffect && manager->DestroyEffect(iEffect->EffectID);
}

Asset<SceneObject> GetRootControl(std::string_view path) { return Resources::Get<SceneObject>(GetResourceProjectPath() + "/" + std::string(path)); }

Routine LoadRootControl(std::string iAssetBundleName, std::function<void(const Asset<SceneObject>&)> iLoadEndCB) {
    AssetBundleDownloader downloader(Wanted::Optional);
    downloader.UseDefaultProgress();
    downloader.AddFile({iAssetBundleName});
    co_await downloader.Run();
    if (downloader.Result.IsError()) co_return;
    for (const auto& loaded : downloader.Result.DownloadList) {
        if (!loaded.Asset || !loaded.FileName.starts_with(iAssetBundleName)) continue;
        const auto controls = loaded.Asset->GetAll<SceneObject>();
        if (controls.size() == 1) iLoadEndCB(controls.front());
        loaded.Unload();
        break;
    }
}

Asset<Texture> CreateCardTexture(std::span<const Asset<Sprite>> iCardSprites, int iStartIndex, float iScale) {
    const auto* maker = Maker();
    return maker ? maker->CreateCardTextureFromRenderTexture(iCardSprites, iStartIndex, iScale) : nullptr;
}
Asset<Texture> CreateCardBgTexture(std::span<const Asset<Sprite>> iCardSprites, float iScale) {
    const auto* maker = Maker();
    return maker ? maker->CreateCardBgTextureFromRenderTexture(iCardSprites, iScale) : nullptr;
}
Vector2 GetCardTextureSize() {
    const auto* maker = Maker();
    return maker ? maker->GetCardTextureSize() : Vector2();
}
Vector2 GetCardBgTextureSize() {
    const auto* maker = Maker();
    return maker ? maker->GetCardBgTextureSize() : Vector2();
}

void SetSkipEnable(bool isEnable) {
    if (const auto manager = FlipstageEffectManager::Instance()) manager->SetSkipEnable(isEnable);
}
void SetSkipControl(bool isSkip) {
    if (const auto manager = FlipstageEffectManager::Instance()) manager->SetSkipControl(isSkip);
}
bool IsSkipControl() {
    const auto manager = FlipstageEffectManager::Instance();
    return manager && manager->IsSkipControl();
}

}  // namespace Ovra::FlipstageEffectUtility

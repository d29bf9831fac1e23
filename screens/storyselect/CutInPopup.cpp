/*
 * Loads a bundle's sprites, opens the popup and hands it the sprites and options, then lets Appear
 * and Disappear fade the panel. The loading comes first, so the popup doesn't open before its
 * pictures are there.
 */
#include "screens/storyselect/CutInPopup.h"

#include "assets/SpriteAssetManager.h"
#include "engine/data/Resources.h"
#include "engine/toolkit/Image.h"
#include "frame/popups/PopupManager.h"
#include "story/flow/AdvTouchPopup.h"
#include "ui/controls/FitWidth.h"
#include "ui/core/Extensions.h"

namespace Ovra {

Routine CutInPopup::ShowPopup(std::string iAssetBundleName, bool iIsShowTouch, HiddenCallback iOnHiddenCallback, DestroyCallback iOnDestroyCallback,
                              std::function<void()> iAppearCallback) {
    std::vector<Asset<Sprite>> sprites;
    // The lambda writes to a local of this routine, which stays alive because the routine waits
    // here for the load.
    co_await SpriteAssetManager::LoadAllSpriteAsset(std::move(iAssetBundleName), [&](const std::vector<Asset<Sprite>>& loaded) { sprites = loaded; });
    const auto blueprint = Resources::Get<SceneObject>("Popup/Tutorial/CutInPopup");
    const auto popup = PopupManager::Instance()->ShowPopup(blueprint.Get(), std::move(iOnHiddenCallback), std::move(iOnDestroyCallback));
    if (!popup) co_return;
    // The cast is unchecked, so the blueprint's popup must be a CutInPopup.
    auto& picture = static_cast<CutInPopup&>(*popup);
    picture.sprites_ = std::move(sprites);
    picture.iIsShowTouch_ = iIsShowTouch;
    picture.appearCallback_ = std::move(iAppearCallback);
    co_await NextFrame();
}

Routine CutInPopup::Appear() {
    constexpr float fadeTime = 0.4f;
    // The wait comes before sprites_ is read, because ShowPopup sets the fields only after
    // PopupManager has returned the popup.
    co_await EndOfFrame();
    // With 3 images and 2 sprites, the first 2 images are set and the third keeps what it had;
    // surplus sprites are ignored.
    for (size_t i = 0; i < std::min(irParts.size(), sprites_.size()); ++i) irParts[i]->sprite = sprites_[i];
    Vyxo::GetGUI(this).SetAlpha(1);
    const auto panel = Vyxo::GetGUI(this, "BaseGroup/Panel");
    panel.SetActive(true);
    FitWidth(*panel.GO);
    panel.AnimFade(0, 1, fadeTime);
    co_await panel.WaitAnimation();
    if (iIsShowTouch_)
        AdvTouchPopup::ShowPopup(
            [self = Ref<CutInPopup>(this)](PopupAnswer) {
                if (self) self->Hidden();
                return true;
            },
            {});
    // Runs after the fade-in and, if a touch is asked for, after AdvTouchPopup was opened, without
    // waiting for the touch.
    if (appearCallback_) appearCallback_();
}

Routine CutInPopup::Disappear() {
    constexpr float fadeTime = 0.2f;
    const auto panel = Vyxo::GetGUI(this, "BaseGroup/Panel");
    panel.AnimFade(1, 0, fadeTime);
    co_await panel.WaitAnimation();
}

void CutInPopup::OnClick() {
    // With iIsShowTouch_ set, the callback of AdvTouchPopup does the closing instead.
    if (!iIsShowTouch_) Hidden();
}

}  // namespace Ovra

DESCRIBE(Ovra::CutInPopup, FIELDS(irParts), HANDLERS(OnClick))

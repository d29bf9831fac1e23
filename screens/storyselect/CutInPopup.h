// A popup that covers the screen with a picture, made of a bundle's sprites. A touch closes it.
#pragma once
#include <functional>
#include <vector>

#include "engine/draw/Sprite.h"
#include "frame/popups/PopupBase.h"

class Image;

namespace Ovra {

class CutInPopup : public PopupBase {
    COMPONENT(CutInPopup, PopupBase)
public:
    std::vector<Ref<Image>> irParts;  // the images that show the bundle's sprites, in the bundle's order

    // If iIsShowTouch is true, AdvTouchPopup opens over the picture and asks for a touch, which closes both.
    static Routine ShowPopup(std::string iAssetBundleName, bool iIsShowTouch, HiddenCallback iOnHiddenCallback, DestroyCallback iOnDestroyCallback,
                             std::function<void()> iAppearCallback);
    void OnClick();

    Routine Appear() override;
    Routine Disappear() override;

private:
    std::vector<Asset<Sprite>> sprites_;
    bool iIsShowTouch_ = false;
    std::function<void()> appearCallback_;
};

}  // namespace Ovra

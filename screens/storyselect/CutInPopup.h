// A picture over everything else, made of a bundle's sprites. It closes when it is touched.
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
    std::vector<Ref<Image>> irParts;  // each takes a sprite

    // With iIsShowTouch it shows the story scene's touch prompt, which has to be touched.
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

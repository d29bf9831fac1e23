// A card's art over the whole screen. A swipe takes its frame off and puts it on again.
#pragma once
#include "engine/draw/Sprite.h"
#include "frame/popups/PopupBase.h"
#include "ui/controls/VyxoSwipe.h"

namespace Ovra {

class CardPopup : public PopupBase {
    COMPONENT(CardPopup, PopupBase)
public:
    // Six parts with frame and six without; of an SSR card the two of its background.
    std::vector<Asset<Sprite>> ImageList;
    bool SSR = false;

    void OnClick() { Hidden(-1); }
    void OnSwipe(Vyxo::Components::VyxoSwipe::SwipeDirection iDirection);

    void Initialize() override;
    Routine Appear() override;
    void OnActiveStep() override;
    Routine Disappear() override;

private:
    void Refresh();

    bool mEnableFrame = true;
};

}  // namespace Ovra

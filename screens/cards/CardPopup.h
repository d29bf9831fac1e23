// A card's art over the whole screen. A swipe hides or shows its frame. If the idol is new to the player, her name and a line are
// shown, too.
#pragma once
#include "engine/draw/Sprite.h"
#include "frame/popups/PopupBase.h"
#include "ui/controls/VyxoSwipe.h"
#include "wire/Common.h"

namespace Ovra {

class CardPopup : public PopupBase {
    COMPONENT(CardPopup, PopupBase)
public:
    // Six parts with frame and six without; of an SSR card the two of its background.
    std::vector<Asset<Sprite>> ImageList;
    bool SSR = false;
    std::string Name, Words;  // both or none

    // None while the art isn't loaded.
    static Ref<CardPopup> Show(const Connection::CardStatus& iCard, bool iAwaking);
    static std::string WordsOf(const Connection::CardStatus& iCard, bool iAwaking);

    void OnClick() { Hidden(-1); }
    void OnSwipe(Vyxo::Components::VyxoSwipe::SwipeDirection iDirection);

    void Initialize() override;
    Routine Appear() override;
    void OnActiveStep() override;
    Routine Disappear() override;

private:
    void Refresh();

    bool enableFrame_ = true;
};

}  // namespace Ovra

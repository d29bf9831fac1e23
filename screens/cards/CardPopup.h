// Shows a card's picture over the whole screen. A swipe hides or shows its frame, except for SSR cards.
#pragma once
#include "engine/draw/Sprite.h"
#include "frame/popups/PopupBase.h"
#include "ui/controls/VyxoSwipe.h"
#include "wire/Common.h"

namespace Ovra {

class CardPopup : public PopupBase {
    COMPONENT(CardPopup, PopupBase)
public:
    // The picture's parts: six with the frame, then six without. For an SSR card, the two parts of its background.
    std::vector<Asset<Sprite>> ImageList;
    bool SSR = false;
    std::string Name, Words;  // the idol's name and what she says; set if the popup presents a new card

    // Returns null if the picture isn't loaded yet.
    static Ref<CardPopup> Show(const Connection::CardStatus& iCard, bool iAwaking);
    static std::string WordsOf(const Connection::CardStatus& iCard, bool iAwaking);

    void OnClick() { Hidden(); }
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

// A button with a click sound.
#pragma once
#include "ui/controls/VyxoButton.h"
#include "ui/core/SystemSounds.h"

namespace Ovra {

class OvraButton : public Vyxo::CustomGUI::VyxoButton {
    COMPONENT(OvraButton, VyxoButton)
public:
    SEType ClickSEType = SEType::Decide;

    void SetImage(const Asset<Sprite>& sprite, int index = 0);  // replaces this image of the button in all states

protected:
    void OnAcceptedClick() override;
};

}  // namespace Ovra

#include "home/scene/LumethHomeSkipButton.h"

#include "ui/controls/VyxoButton.h"

namespace Ovra::Lumeth::Home {

void LumethHomeSkipButton::OnWake() {
    button = Host()->Find("Button")->Get<Vyxo::CustomGUI::VyxoButton>();
    SetButtonActive(false);
}

void LumethHomeSkipButton::SetButtonActive(bool active) { button->Host()->SetActive(active); }

void LumethHomeSkipButton::SetListener(std::function<void()> action) {
    if (action) button->SetOnClickEvent(std::move(action));
    else button->ClearOnClickEvent();
}

}  // namespace Ovra::Lumeth::Home

DESCRIBE(Ovra::Lumeth::Home::LumethHomeSkipButton)

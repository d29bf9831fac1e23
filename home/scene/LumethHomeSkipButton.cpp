#include "home/scene/LumethHomeSkipButton.h"

#include "ui/controls/VyxoButton.h"
#include "ui/core/SoftShow.h"

namespace Ovra::Lumeth::Home {

void LumethHomeSkipButton::OnWake() {
    button = Host()->Find("Button")->Get<Vyxo::CustomGUI::VyxoButton>();
    button->Host()->SetActive(false);
}

void LumethHomeSkipButton::SetButtonActive(bool active) { ShowSoftly(button->Host(), active, 0.3f); }

void LumethHomeSkipButton::SetListener(std::function<void()> action) {
    if (action) button->SetOnClickEvent(std::move(action));
    else button->ClearOnClickEvent();
}

}  // namespace Ovra::Lumeth::Home

DESCRIBE(Ovra::Lumeth::Home::LumethHomeSkipButton)

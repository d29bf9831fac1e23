/*
 * Looks up its button on waking and hides it at once, so it stays unseen until SetButtonActive
 * shows it.
 */
#include "home/scene/LumethHomeSkipButton.h"

#include "ui/controls/VyxoButton.h"
#include "ui/core/SoftShow.h"

namespace Ovra::Lumeth::Home {

void LumethHomeSkipButton::OnWake() {
    button_ = Host()->Find("Button")->Get<Vyxo::CustomGUI::VyxoButton>();
    button_->Host()->SetActive(false);
}

// Needs OnWake to have run, as button_ is set there. The same holds for SetListener.
void LumethHomeSkipButton::SetButtonActive(bool active) { ShowSoftly(button_->Host(), active, 0.3f); }

void LumethHomeSkipButton::SetListener(std::function<void()> action) {
    if (action) button_->SetOnClickEvent(std::move(action));
    else button_->ClearOnClickEvent();
}

}  // namespace Ovra::Lumeth::Home

DESCRIBE(Ovra::Lumeth::Home::LumethHomeSkipButton)

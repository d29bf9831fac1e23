/*
 * Finds a button's badge and keeps it hidden until LumethUI is initialized, then shows or hides it
 * according to HasNews.
 */
#include "home/screen/LumethButtonBase.h"

#include "home/screen/LumethUI.h"

namespace Ovra::Lumeth::Home {

Routine LumethButtonBase::Start() {
    newBadge_ = Host()->Find("NewBadge");
    SetNewBadge(false);
    // Buttons may start before LumethUI exists, so the instance is tested first.
    co_await Until([] {
        const auto screen = LumethUI::Instance();
        return screen && screen->IsInitialized();
    });
    ShowNews();
}

void LumethButtonBase::SetNewBadge(bool value) {
    if (newBadge_) newBadge_->SetActive(value);
}

}  // namespace Ovra::Lumeth::Home

DESCRIBE(Ovra::Lumeth::Home::LumethButtonBase)

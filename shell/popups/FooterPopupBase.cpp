/*
 * Takes over the current view's type; without a current view, JumpViewType keeps its value.
 */
#include "shell/popups/FooterPopupBase.h"

#include "shell/views/ViewManager.h"

namespace Ovra {

void FooterPopupBase::Initialize() {
    if (const auto view = ViewManager::Instance()->CurrentView()) JumpViewType = view->ViewType;
}

}  // namespace Ovra

DESCRIBE(Ovra::FooterPopupBase, FIELDS(JumpViewType))

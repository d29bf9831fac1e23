#include "shell/popups/FooterPopupBase.h"

#include "frame/popups/PopupFade.h"
#include "shell/views/ViewManager.h"

namespace Ovra {

void FooterPopupBase::Initialize() {
    if (const auto view = ViewManager::Instance()->CurrentView()) JumpViewType = view->ViewType;
}

Routine FooterPopupBase::Appear() {
    co_await PopupBase::Appear();
    co_await PopupFade::In(this);
}

Routine FooterPopupBase::Disappear() {
    co_await PopupFade::Out(this);
}

}  // namespace Ovra

DESCRIBE(Ovra::FooterPopupBase, FIELDS(JumpViewType))

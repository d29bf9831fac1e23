// A popup that closes when it is touched.
#pragma once
#include "frame/popups/PopupBase.h"
#include "frame/popups/PopupManager.h"

namespace Ovra {

class AdvTouchPopup : public PopupBase {
    COMPONENT(AdvTouchPopup, PopupBase)
public:
    static Ref<AdvTouchPopup> ShowPopup(HiddenCallback onHidden, DestroyCallback onDestroyed);
    void OnClick() { Hidden(); }
};

}  // namespace Ovra

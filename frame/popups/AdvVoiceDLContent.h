// Asks whether to watch a story with voices. The callbacks get 1 for "without", 2 for "with" and 0 for "cancel". The button
// "without" is removed if the player's settings ask for voices.
#pragma once
#include "frame/popups/PopupManager.h"
#include "frame/popups/ViewPopupContentBase.h"

namespace Ovra {

class AdvVoiceDLContent : public ViewPopupContentBase {
    COMPONENT(AdvVoiceDLContent, ViewPopupContentBase)
public:
    static Ref<AdvVoiceDLContent> ShowPopup(HiddenCallback iOnHiddenCallback, DestroyCallback iOnDestroyCallback);
};

}  // namespace Ovra

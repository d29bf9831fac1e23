// Asks how to watch a story: 1 without voices, 2 with them. Title, texts and buttons are in its template; "without" goes
// for players whose settings ask for voices.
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

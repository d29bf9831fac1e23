// Asks whether to watch a story with voices. The button "without" is removed if the player's settings ask for voices.
#pragma once
#include "frame/popups/PopupManager.h"
#include "frame/popups/ViewPopupContentBase.h"

namespace Ovra {

class AdvVoiceDLContent : public ViewPopupContentBase {
    COMPONENT(AdvVoiceDLContent, ViewPopupContentBase)
public:
    static constexpr PopupAnswer WithoutVoices{1}, WithVoices{2};  // the answers, unless the player cancels

    static Ref<AdvVoiceDLContent> ShowPopup(HiddenCallback iOnHiddenCallback, DestroyCallback iOnDestroyCallback);
};

}  // namespace Ovra

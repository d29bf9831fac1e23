// Shows message popups for routines that wait until they close, and describes popups for errors.
#pragma once
#include "engine/core/Routine.h"
#include "frame/popups/PopupManager.h"

namespace Ovra {

// Ends when the popup has closed. Raises an error if there is no PopupManager, as between two scenes.
Routine ShowMessagePopupWaitDestroy(MessagePopupParam iParam);

// A small popup with the common title of error messages.
MessagePopupParam ErrorPopupParam(std::string message, std::vector<PopupButtonInfo> buttons);

}  // namespace Ovra

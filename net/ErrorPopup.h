// Message popups that a routine waits for.
#pragma once
#include "engine/core/Routine.h"
#include "frame/popups/PopupManager.h"

namespace Ovra {

// Ends when the popup has gone; at once, without any callback, when none can be opened.
Routine ShowMessagePopupWaitDestroy(MessagePopupParam iParam, HiddenCallback iOnHiddenCallback = {},
                                    DestroyCallback iOnDestroyCallback = {});

// A small popup with the title of all errors.
MessagePopupParam ErrorPopupParam(std::string message, std::vector<PopupButtonInfo> buttons);

}  // namespace Ovra
